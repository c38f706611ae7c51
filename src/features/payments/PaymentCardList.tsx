/*
 * Draws the cardholder's payment cards and lets them be preferred, renamed, deleted and added,
 * those on the server beside those in the phone's wallet. GetPaymentMethods comes first; once it
 * has answered, the wallet and the meal card's balance are read side by side without holding up
 * the list. Server cards live in the answer of GetPaymentMethods and are reached through Cards,
 * wallet cards in NFCCards. The screen function at the end picks between waiting, tutorial and
 * page, area picks between list and editing, and both hand the page's methods down as callbacks.
 */
import { BottomBar } from '../../app/frames/BottomBar'
import { MenuIcon, MenuIconBack } from '../../app/frames/headerIcons'
import { LayoutPayment } from '../../app/frames/layouts'
import { cardTitle, type PaymentCard } from '../../blocks/PaymentCard'
import { PaymentCardList as server } from '../../contracts/endpoints/paymentCards'
import { isMealCard, BrevantaPay_Filters, BrevantaPay_FiltersRec } from '../../contracts/records/CreditCardPlugin_CS'
import { Context } from '../../contracts/records/tables'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { askToConfirm } from '../../platform/confirm'
import { askWallet } from '../../platform/wallet'
import { boolean, cameFromHistory, long, type Of, record, say, screen, Source } from '../../runtime'
import { IsAndroid } from '../../services/device'
import { Introduction } from '../../services/introduction'
import { GetMessage, SnackBar } from '../../services/messages'
import { ReadQrCode } from '../../services/scanning'
import { Button, IconButton, Understood } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { readOn } from '../../ui/focus'
import { Header } from '../../ui/Header'
import { CardIcon, FilterIcon } from '../../ui/icons'
import { HelpIcon } from '../../ui/moreIcons'
import { LoadingFailed, whenRead } from '../../ui/states'
import { Tabs } from '../../ui/Tabs'
import { UseCard } from '../coupons'
import { BottomSheet_AddCard } from './BottomSheet_AddCard'
import css from './PaymentCardList.module.css'
import { EditCards, PaymentList, PaymentListSkeleton, ScanPurchase } from './PaymentList'
import { PaymentScreen } from './PaymentScreen'
import { PaymentTutorial } from './PaymentTutorial'
import { whatEnds } from './renewal'
import { newNames } from './rules'
import { GetNFCCards, LogMeaError, RegisterMeaWallet } from './wallet'

const Page = 'PaymentCardList'
const Log = logOf(Page)

const Inputs = record({ BackToPrevious: boolean(), SubscriptionId: long(), ComesFromGazetor: boolean(), IsFromDeeplink: boolean() })

/** The tabs as they stand until the back end has named them. */
const knownTabs = () => [
  BrevantaPay_FiltersRec({ Id: BrevantaPay_Filters.Cartoes, Label: say('Cartões', 'Cards'), Is_Active: true }),
  BrevantaPay_FiltersRec({ Id: BrevantaPay_Filters.Preferencias, Label: say('Preferências', 'Preferences'), Is_Active: true }),
]

/**
 * One field holds the open sheet, so two can't be open at once, and undefined means none. 'wallet'
 * also needs NFCCard, which BottomSheet_PreferencialWallet_Open sets first.
 */
type OpenSheet = 'addCard' | 'wallet' | 'information' | undefined

class PaymentCardList extends PaymentScreen<Of<typeof Inputs>> {
  /** A link may ask for it; not again when the cardholder comes back. Whoever comes to choose sees the cards. */
  Tutorial = new Introduction(this, 'IsShowPaymentTutorial', () => {
    // The choice comes before the link: with BackToPrevious and IsFromDeeplink both true, the
    // answer is set to false and the tutorial stays closed.
    if (this.ComesToChoose) this.Tutorial.answer = false
    else if (this.inputs.IsFromDeeplink && !cameFromHistory()) this.Tutorial.Open()
  })
  GetBrevantaPayFilters = new Source(this, { List: knownTabs() }, () => server.GetBrevantaPayFilters(), { failsQuietly: true })
  /**
   * Both follow-ups are started with void and not awaited, so a slow wallet can't delay the
   * balance, nor the other way round. The balance source is on demand, so this is what starts its
   * reading.
   */
  GetPaymentMethods = new Source(this, server.GetPaymentMethods.outputs(), () => server.GetPaymentMethods(), {
    then: () => {
      void this.run(this.ReadWallet)
      void this.run(this.GetCartaoKUBalance.again)
    },
    failsQuietly: true,
  })
  /** The meal card's service may take its time: whoever deletes a card doesn't wait for it. */
  GetCartaoKUBalance = new Source(this, server.GetCartaoKUBalance.outputs(), () => server.GetCartaoKUBalance(), {
    onDemand: true,
    then: () => this.AfterFetchKUBalance(),
    failsQuietly: true,
  })

  IsEditState = false
  /** What the cardholder has typed for each card. */
  Names: Record<string, string> = {}
  Open: OpenSheet = undefined
  /** The phone's wallet takes cards. */
  NFC_ShowAddOption = false
  /**
   * Kept apart from Cards because they are deleted and preferred through askWallet and not through
   * the server. Delete and EditCards recognise them by object identity, so hand on these very
   * objects, not copies.
   */
  NFCCards: PaymentCard[] = []
  /** The contactless card that was tapped. */
  NFCCard: PaymentCard | undefined = undefined

  /** Something waits for the card, such as a till or a subscription: it is one step back. */
  get ComesToChoose() {
    return this.inputs.BackToPrevious || this.inputs.ComesFromGazetor
  }

  get Cards() {
    return this.GetPaymentMethods.answer.PaymentMethodsList
  }
  /**
   * Builds a new answer around the new list, so HasFoodCard, CustomerPreferences and
   * CardKUPaymentId, which the page reads from the same answer, stay as they were.
   */
  set Cards(PaymentMethodsList: PaymentCard[]) {
    this.GetPaymentMethods.answer = { ...this.GetPaymentMethods.answer, PaymentMethodsList }
  }

  /** There were none. Whoever has just added the first one isn't told that there are none. */
  get IsUnknown() {
    // A failed reading alone isn't enough: with two cards still in Cards the result is false and
    // area leaves LoadingFailed out.
    return this.GetPaymentMethods.status === 'failed' && !this.Cards.length
  }

  get Balance() {
    const { status, isReady, answer } = this.GetCartaoKUBalance
    // Three things must hold: an answer is there, the status isn't failed, and the service
    // reported Success. A balance of 0 is returned as 0, and PaymentList shows it because it tests
    // for undefined.
    return isReady && status !== 'failed' && answer.Success ? answer.Balance : undefined
  }

  OnPutAway() {
    this.Open = undefined
    this.IsEditState = false
    if (this.Tutorial.isOpen) void this.Tutorial.Close()
  }

  /** The phone's wallet may take its time: nothing here waits for it. */
  async ReadWallet() {
    // RegisterMeaWallet is awaited before GetNFCCards asks for the cards. Off Android they aren't
    // asked for, so NFCCards stays empty and no wallet rows appear.
    this.NFC_ShowAddOption = await RegisterMeaWallet()
    if (IsAndroid()) this.NFCCards = await GetNFCCards()
  }

  AfterFetchKUBalance() {
    // Without a meal card no balance is expected, so its absence is no news. Balance is also
    // undefined for an answer whose Success is false.
    if (this.GetPaymentMethods.answer.HasFoodCard && this.Balance === undefined)
      SnackBar(
        say(
          'Não foi possível atualizar a informação do saldo do Cartão Kú Refeição, por favor tente novamente',
          'The balance of your Kú meal card couldn’t be updated, please try again',
        ),
      )
  }

  /** What the phone doesn't know of the preferences, the settings read for themselves. */
  async ChangeScreenView(Id: number) {
    if (Id !== BrevantaPay_Filters.Preferencias) return
    Log({ Functionality: 'PaymentPreferences' })
    const {
      status,
      answer: {
        CustomerPreferences: { IsActive, Preferences },
        HasFoodCard,
      },
    } = this.GetPaymentMethods
    // Turns a flag into 1 or 0 when the reading has succeeded and into 2, for not known,
    // otherwise. With status 'failed' an IsActive of false is therefore sent as 2, not as a 0 that
    // would pass for switched off.
    const known = (isOn: boolean) => (status === 'fetched' ? Number(isOn) : 2)
    await this.go('PaymentSettings', {
      BrevPayIsActive: known(IsActive),
      CardKUIsActive: known(Preferences.IfPossibleUseFoodCard),
      HasCartaoKu: HasFoodCard,
    })
  }

  Edit() {
    // Starts from the present aliases, keyed by PaymentMethodId, so that Save can compare what was
    // typed with what Cards holds. Wallet cards are left out because their names can't be edited.
    this.Names = Object.fromEntries(this.Cards.map(({ PaymentMethodId, Alias }) => [PaymentMethodId, Alias]))
    this.IsEditState = true
    // While editing, going back ends the editing. The function that onBack returns is kept so that
    // StopEditing can withdraw this again.
    this.#leaveEdit = this.onBack(this.StopEditing)
    Log({ Functionality: 'Edit' })
  }
  /**
   * Does nothing until Edit has run. Delete may call StopEditing from the plain list, after its
   * last card, and then there is no back handler to withdraw.
   */
  #leaveEdit = () => {}

  StopEditing() {
    this.#leaveEdit()
    this.IsEditState = false
  }

  Rename(id: string, name: string) {
    this.Names = { ...this.Names, [id]: name }
  }

  Save() {
    return this.busy(async () => {
      Log({ Functionality: 'Save' })
      const PatchList = newNames(this.Cards, this.Names)
      // With nothing changed no request is sent and editing just ends. When the server refuses,
      // editing goes on with the typed names still in place, so the cardholder can try again.
      if (PatchList.length && !(await this.Patch(PatchList))) return
      this.StopEditing()
    })
  }

  /**
   * Shared by Save and Prefer. It shows its own message on refusal, so callers need only stop when
   * it returns false.
   */
  async Patch(PatchList: ReturnType<typeof newNames>) {
    const { IsSuccess, PaymentMethodsList } = await server.Card_PatchList({ PatchList, PaymentMethodsList_: this.Cards })
    // A refusal may come without the cards: they are still there.
    if (IsSuccess || PaymentMethodsList.length) this.Cards = PaymentMethodsList
    if (!IsSuccess) SnackBar(say('Não foi possível guardar. Tente novamente.', 'That couldn’t be saved. Please try again.'))
    return IsSuccess
  }

  /** Payments are charged to this card from now on. */
  Prefer({ PaymentMethodId, Alias }: PaymentCard) {
    return this.busy(async () => {
      // One entry is sent, with the alias unchanged. The flag of the card preferred before isn't
      // cleared here: which card is active now comes from the list that Patch stores.
      if (!(await this.Patch([{ PaymentMethodId, Alias, IsActive: true }]))) return
      // Its row has become the card up there.
      readOn(document.querySelector('h2'))
      SnackBar(
        say(
          'Passa a pagar com este cartão, também os carregamentos automáticos',
          'You’ll pay with this card from now on, automatic top-ups included',
        ),
      )
    })
  }

  Delete(card: PaymentCard) {
    return this.busy(async () => {
      // WhatFollows is awaited while the message is built, so the question is asked once the
      // consequences are known.
      const isSure = await askToConfirm({
        title: say('Apagar este cartão?', 'Delete this card?'),
        message: `${cardTitle(card)}, ${card.CardNumber}. ${await this.WhatFollows(card)}`,
        cancel: GetMessage('CancelText'),
        confirm: say('Apagar', 'Delete'),
      })
      if (!isSure) return
      await (this.NFCCards.includes(card) ? this.Card_DeleteNFC(card) : this.Card_Delete(card))
      // Both lists must be empty: with one wallet card left there is still something to edit.
      if (!this.Cards.length && !this.NFCCards.length) this.StopEditing()
    })
  }

  /** What goes on being charged goes to the card that takes its place, or ends with the last one. */
  async WhatFollows(card: PaymentCard) {
    // Two are enough to tell whether a usable card remains. With A valid, a meal card, and B
    // expired, first is A and another is undefined, so deleting A leaves nothing to pay with.
    // Deleting B passes that test by and, unless B is the active card, says that it can no longer
    // pay.
    const [first, another] = this.Cards.filter(other => !isMealCard(other) && !other.isExpired)
    if (card === first && !another)
      return `${say('Fica sem cartão para pagar com a app.', 'You will have no card left to pay with in the app.')} ${await whatEnds()}`
    // If the card is itself first, the test above has made sure that another exists; if not, first
    // can take over. Either way the promise of another card holds.
    if (card.IsActive && first)
      return say(
        'Passa a pagar com outro dos seus cartões, também os carregamentos automáticos, se os tiver.',
        'From now on you’ll pay with another of your cards, automatic top-ups included.',
      )
    return card.isExpired
      ? say('Já não serve para pagar.', 'It can no longer pay.')
      : say('Pode voltar a adicioná-lo.', 'You can add it again.')
  }

  /**
   * Success alone doesn't decide what is said. The list is filtered, read again, and then searched
   * for the card: refused but absent from the fresh list shows no message, and a card still listed
   * there shows one even after Success.
   */
  async Card_Delete({ PaymentMethodId }: PaymentCard) {
    const { Success } = await server.Delete_ClientPaymentCard({ PaymentMethodId })
    // It is gone, also where the others can't be read now.
    if (Success) this.Cards = this.Cards.filter(card => card.PaymentMethodId !== PaymentMethodId)
    // Another card may have taken its place.
    await this.GetPaymentMethods.refresh()
    if (this.Cards.some(card => card.PaymentMethodId === PaymentMethodId))
      SnackBar(say('Não foi possível apagar o cartão. Tente novamente.', 'The card couldn’t be deleted. Please try again.'))
  }

  async Card_DeleteNFC({ PaymentMethodId }: PaymentCard) {
    const { Success, ErrorMessage } = await askWallet('deleteMeaCard', PaymentMethodId)
    if (!Success) {
      LogMeaError('DeleteMeaCard', ErrorMessage)
      SnackBar(say('Não foi possível apagar o cartão. Tente novamente.', 'The card couldn’t be deleted. Please try again.'))
    }
    // Read again after a refusal too, so the rows show what the wallet really holds.
    this.NFCCards = await GetNFCCards()
  }

  BottomSheet_NewCard_Open() {
    this.Open = 'addCard'
    Log({ Functionality: 'AddNewCard', Action: 'open' })
  }

  BottomSheet_NewCard_Close() {
    this.Open = undefined
    Log({ Functionality: 'AddNewCard', Action: 'close' })
  }

  Close() {
    this.Open = undefined
  }

  ToogleInfoClick() {
    this.Open = 'information'
    Log({ Functionality: 'ShowKuInformation', Action: 'open' })
  }

  BottomSheet_PreferencialWallet_Open(card: PaymentCard) {
    this.NFCCard = card
    this.Open = 'wallet'
  }

  PreferNFCCard() {
    return this.busy(async () => {
      // The assertion holds because the button for this sits in the sheet that opens after NFCCard
      // is set.
      const { Success, ErrorMessage } = await askWallet('setAsDefaultForContactlessPayments', this.NFCCard!.PaymentMethodId)
      if (!Success) LogMeaError('SetAsDefaultForContactlessPayments', ErrorMessage)
      SnackBar(
        Success
          ? say('Passa a pagar por aproximação com este cartão', 'Contactless payments use this card from now on')
          : say('Não foi possível alterar. Tente novamente.', 'That couldn’t be changed. Please try again.'),
      )
      // After a failure the sheet stays open for another try.
      if (Success) this.BottomSheet_NewCard_Close()
    })
  }

  /** The meal card pays without the phone too: whoever comes back from lunch reads what is left. Where nobody answers, what was read stands. */
  async AfterSynchronisation() {
    if (!this.GetPaymentMethods.answer.HasFoodCard) return
    // Calls the server directly and not through the source, so a failure skips AfterFetchKUBalance
    // and its message. The catch turns it into undefined, and a balance of 12 read before stays
    // 12.
    const balance = await server.GetCartaoKUBalance().catch(() => undefined)
    if (balance?.Success) this.GetCartaoKUBalance.answer = balance
  }

  async PayWithQRCode() {
    const { IsSuccess, ScanResult } = await ReadQrCode()
    Log({ Functionality: 'PayWithQRCode' })
    // A scan that fails is logged like the others but leads nowhere.
    if (IsSuccess) await this.go('Payment', { QRCodeContent: ScanResult }, 'SlideFromBottom')
  }

  TutorialBegin() {
    this.Tutorial.Open()
    Log({ Functionality: 'Tutorial', Action: 'start' })
  }

  TutorialCarouselOnItemChange(Index: number) {
    Log({ Functionality: 'Tutorial', Action: 'swipe', Value: `screen ${Index}` })
  }

  async GoToStores() {
    Log({ Functionality: 'Tutorial', Value: 'where can I pay' })
    await this.Tutorial.Close()
    await this.go('Stores', { OnlyShowStoresWithPayments: true, OnlyShowStoresWithParkingLot: false })
  }
}

/**
 * An Id that isn't listed here gives undefined, and area then draws the tab with its label alone.
 */
const tabIcons: Record<number, typeof CardIcon> = {
  [BrevantaPay_Filters.Cartoes]: CardIcon,
  [BrevantaPay_Filters.Preferencias]: FilterIcon,
}

function area(page: PaymentCardList) {
  // The wallet cards go in twice, once among the rows and once as fixed. Both hold the same
  // objects, which is what lets EditCards tell them apart.
  if (page.IsEditState)
    return (
      <EditCards
        cards={[...page.Cards, ...page.NFCCards]}
        fixed={page.NFCCards}
        names={page.Names}
        OnRename={page.Rename}
        OnDelete={page.Delete}
      />
    )
  // filter makes a new array, so sort doesn't reorder the stored answer. The marked tab is the
  // first that isn't Preferences, since that one opens another screen: in the order Preferences,
  // Cards the place is 1. OnSelect looks its Place up in this same sorted list.
  const tabs = page.GetBrevantaPayFilters.answer.List.filter(({ Is_Active }) => Is_Active).sort((a, b) => a.Order - b.Order)
  return (
    <>
      <Tabs
        isPill
        label={say('Pagamentos', 'Payments')}
        place={tabs.findIndex(({ Id }) => Id !== BrevantaPay_Filters.Preferencias)}
        OnSelect={({ Place }) => page.ChangeScreenView(tabs[Place]!.Id)}
        tabs={tabs.map(({ Id, Label }) => {
          const Sign = tabIcons[Id]
          return (
            <>
              {Sign && <Sign size={20} />}
              {Label}
            </>
          )
        })}
      />
      {page.IsUnknown ? (
        <LoadingFailed of={page.GetPaymentMethods} />
      ) : (
        whenRead(page.GetPaymentMethods, <PaymentListSkeleton />, ({ CustomerPreferences }) => (
          <PaymentList
            isSwitchedOff={!CustomerPreferences.IsActive}
            OnPreferences={() => page.ChangeScreenView(BrevantaPay_Filters.Preferencias)}
            methods={page.Cards}
            wallet={page.NFCCards}
            balance={page.Balance}
            OnAddCardClickEvent={page.BottomSheet_NewCard_Open}
            ToogleInfoClick={page.ToogleInfoClick}
            OnPrefer={page.Prefer}
            OnDelete={page.Delete}
            Operation_SetPreferentialNFCCard={page.BottomSheet_PreferencialWallet_Open}
          />
        ))
      )}
      <ScanPurchase onClick={page.PayWithQRCode} />
    </>
  )
}

export default screen(Inputs, PaymentCardList, page => {
  const { Tutorial, IsEditState, Open, NFCCard, Close } = page
  // Until it is known whether the tutorial opens, the footer stands alone, so the list doesn't
  // appear and then give way to it.
  if (!Tutorial.isReady) return <LayoutPayment footer={<BottomBar Context={Context.paymentCards} />} />
  if (Tutorial.isOpen)
    return (
      <LayoutPayment>
        <PaymentTutorial
          isAsked={Tutorial.isAsked}
          OnFinish={Tutorial.Close}
          OnItemChange={page.TutorialCarouselOnItemChange}
          GoToStores={page.GoToStores}
        />
      </LayoutPayment>
    )
  // The three sheets are in the tree all the time and open through isOpen. The wallet sheet must
  // therefore bear an NFCCard that is still undefined, which is why its title tests for one.
  return (
    <LayoutPayment
      OnSyncComplete={page.AfterSynchronisation}
      footer={<BottomBar Context={Context.paymentCards} />}
      header={
        <Header
          title={say('Pagar', 'Pay')}
          start={IsEditState ? <MenuIconBack BackEvent={page.StopEditing} /> : page.ComesToChoose && <MenuIcon />}
          end={
            IsEditState ? (
              <Button look="plain" onClick={page.Save}>
                {say('Guardar', 'Save')}
              </Button>
            ) : (
              <>
                <IconButton label={say('Como pagar com a app', 'How to pay with the app')} onClick={page.TutorialBegin}>
                  <HelpIcon />
                </IconButton>
                {page.Cards.length + page.NFCCards.length > 0 && (
                  <Button look="plain" onClick={page.Edit}>
                    {say('Editar', 'Edit')}
                  </Button>
                )}
              </>
            )
          }
        />
      }>
      <NavigationLog Page={Page} />
      {!IsEditState && <UseCard />}
      <div class={css.page}>{area(page)}</div>
      <BottomSheet_AddCard
        isOpen={Open === 'addCard'}
        OnClose={page.BottomSheet_NewCard_Close}
        ComesFromGazetor={page.inputs.ComesFromGazetor}
        SubscriptionId={page.inputs.SubscriptionId}
        CardKUPaymentId={page.GetPaymentMethods.answer.CardKUPaymentId}
        HasNFCCards={page.NFCCards.length > 0}
        HasNFCCapabilities={page.NFC_ShowAddOption}
      />
      <ConfirmSheet
        isOpen={Open === 'information'}
        OnClose={Close}
        picture="/art/help/pay.svg"
        title={say('Cartão Preferencial', 'Preferred card')}
        text={say(
          'É deste cartão que sai o que paga com a app. O cartão refeição pode pagar primeiro a alimentação: escolha nas preferências.',
          'What you pay with the app is charged to this card. Your meal card can pay for food first: choose that in the preferences.',
        )}
        footer={<Understood onClick={Close} />}
      />
      <ConfirmSheet
        isOpen={Open === 'wallet'}
        OnClose={page.BottomSheet_NewCard_Close}
        picture="/art/help/pay.svg"
        title={NFCCard ? `${cardTitle(NFCCard)}, ${NFCCard.CardNumber}` : ''}
        text={say('Pague encostando o telemóvel ao terminal.', 'Pay by holding your phone to the terminal.')}
        footer={
          <>
            <Button onClick={() => page.go('NFC_Payment', { PaymentMethodId: NFCCard!.PaymentMethodId })}>
              {say('Pagar agora', 'Pay now')}
            </Button>
            <Button look="plain" onClick={page.PreferNFCCard}>
              {say('Usar sempre este cartão', 'Always use this card')}
            </Button>
          </>
        }
      />
    </LayoutPayment>
  )
})
