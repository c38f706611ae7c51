/*
 * Shows one partner's offer from the JSON that came with it and takes the cardholder on to join.
 * The button's way depends on the offer: a sheet that leads to the energy partner, a payment by
 * card, or simply the partner's address. Open holds which sheet is showing, and the methods steer
 * the page by setting it. For a payment by card JoinOnClick reads the cards and preferences first,
 * Pay then switches payment on if need be and asks for leave to charge, and GoToGazetor opens the
 * newspaper's page last.
 */
import { Layout } from '../../../app/frames/layouts'
import { Story, StoryTitle } from '../../../app/frames/Story'
import { UpdateDeviceSystemToken } from '../../../app/session'
import { LastDigits } from '../../../blocks/PaymentCard'
import { MiniCard } from '../../../blocks/MiniCard'
import { SubscriptionPayment } from '../../../contracts/endpoints/payments'
import { GenerateGazetorAuth, PaymentsSubscriptionURL_Step2 } from '../../../contracts/endpoints/subscriptions'
import { SubscriptionDynamicRec } from '../../../contracts/records/subscriptions'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { pushToken } from '../../../platform/push'
import { boolean, fromJSON, long, type Of, record, say, Screen, screen, Source, text } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { Button, IconButton } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { ListItem } from '../../../ui/ListItem'
import { HelpIcon } from '../../../ui/moreIcons'
import { SafeHtml } from '../../../ui/SafeHtml'
import { Sheet } from '../../../ui/Sheet'
import { BottomSheet_SubscriptionZovo } from './BottomSheet_SubscriptionZovo'
import { openPartner } from './openPartner'
import css from './subscriptions.module.css'

const Page = 'SubscriptionsDynamic'
const Log = logOf(Page)

const Inputs = record({
  /** The page's content, a `SubscriptionDynamicRec`. */
  JSONSubscription: text(),
  SubscriptionId: long(),
  /** Back from the card form: the way to pay stands open again. */
  ShowBottomSheetOpen: boolean(),
  IsFromHomepage: boolean(),
})

class SubscriptionsDynamic extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_More'
  }

  /**
   * Content that can't be parsed gives an empty record, so the page comes up without a title
   * instead of failing.
   */
  SubscriptionDynamic = fromJSON(SubscriptionDynamicRec, this.inputs.JSONSubscription)
  /**
   * This and the preferences below are on demand, since they matter just to offers paid by card;
   * JoinOnClick refreshes both before a sheet shows them.
   */
  GetPaymentMethods = new Source(this, SubscriptionPayment.GetPaymentMethods.outputs(), () => SubscriptionPayment.GetPaymentMethods(), {
    onDemand: true,
  })
  GetCustomerPreferences = new Source(
    this,
    SubscriptionPayment.GetCustomerPreferences.outputs(),
    () => SubscriptionPayment.GetCustomerPreferences(),
    { onDemand: true },
  )

  /**
   * One field for the four sheets, so no two can be open together; undefined means that none is.
   */
  Open: 'terms' | 'joinZovo' | 'payWithCard' | 'addCard' | undefined = undefined

  async OnReady() {
    // Goes the same way as a tap, so for an offer paid by card the cards are read anew, and one
    // that was just added leads to payWithCard rather than addCard.
    if (this.inputs.ShowBottomSheetOpen) await this.JoinOnClick()
  }

  HelpOnClick() {
    this.Open = 'terms'
  }
  BottomSheetsClose() {
    this.Open = undefined
  }
  BackEvent() {
    return this.back()
  }

  /** A button whose name the editors have left out still leads on. Where they name no way to join, there is none. */
  get ButtonName() {
    // Uses the same three conditions as JoinOnClick; a new way to join has to be added to both, or
    // its button won't show.
    const { PageButton, IsBottomSheetZovo, IsBPayGazetor, PageButtonUrl } = this.SubscriptionDynamic
    return (IsBottomSheetZovo || IsBPayGazetor || PageButtonUrl) && (PageButton || say('Continuar', 'Continue'))
  }

  JoinOnClick() {
    const { IsBottomSheetZovo, IsBPayGazetor, PageButtonUrl } = this.SubscriptionDynamic
    // The order decides where an offer has several of these set: the sheet comes before the card,
    // and PageButtonUrl counts when neither flag is set.
    if (IsBottomSheetZovo) {
      this.Open = 'joinZovo'
      return
    }
    if (IsBPayGazetor)
      return this.busy(async () => {
        // Both answers have to be in before a sheet opens: the cards choose between the two
        // sheets, and the preferences decide whether the sheet warns that payment is off.
        await Promise.all([this.GetPaymentMethods.refresh(), this.GetCustomerPreferences.refresh()])
        this.Open = this.GetPaymentMethods.answer.HasBankCard ? 'payWithCard' : 'addCard'
      })
    if (!openPartner(PageButtonUrl))
      SnackBar(
        say(
          'Não foi possível abrir a página do parceiro. Tente novamente mais tarde.',
          'The partner’s page couldn’t be opened. Try again later.',
        ),
      )
  }

  /** The chain's pay service charges the card. Where it is off the sheet says that it will be switched on, also for the till. */
  get IsPayOff() {
    // False also when the preferences couldn't be read, so it doesn't prove that payment is on;
    // Pay checks IsSuccess separately for that.
    const { IsSuccess, CustomerPreferences } = this.GetCustomerPreferences.answer
    return IsSuccess && !CustomerPreferences.IsActive
  }

  /** The newspaper gets leave to charge the card, and goes on by itself. Refused, nothing opens. */
  Pay() {
    return this.busy(async () => {
      // Read before the refresh below can change it: it tells whether the sheet had shown the
      // notice about switching payment on when the button was tapped.
      const wasTold = this.IsPayOff
      if (!this.GetCustomerPreferences.answer.IsSuccess) await this.GetCustomerPreferences.refresh()
      // The refresh has just shown that payment is off. The sheet now says so and its button reads
      // differently, and a second tap goes on with the cardholder knowing it.
      if (this.IsPayOff && !wasTold) return
      const {
        IsSuccess: isKnown,
        CustomerPreferences: { Preferences },
      } = this.GetCustomerPreferences.answer
      // A phone without a push token can still subscribe: a failure becomes an empty string, and
      // the update is skipped.
      const DeviceId = await pushToken().catch(() => '')
      if (DeviceId) await UpdateDeviceSystemToken(DeviceId)
      // Both preferences always travel: what isn't known can't be sent back.
      if (isKnown && this.IsPayOff) {
        await SubscriptionPayment.SetCustomerPreferences({ IsActive: true, IfPossibleUseCardFood: Preferences.IfPossibleUseFoodCard })
        // Read back, because the check below goes by what the service now says and not by the
        // request having been sent.
        await this.GetCustomerPreferences.refresh()
      }
      // Leave to charge isn't asked for while the preferences are unknown or payment is still off;
      // both cases end in the same message as a refusal.
      const { IsSuccess } = isKnown && !this.IsPayOff ? await GenerateGazetorAuth() : { IsSuccess: false }
      if (!IsSuccess)
        return SnackBar(
          say(
            'O cartão não foi aceite. Escolha outro ou tente novamente daqui a pouco.',
            'The card wasn’t accepted. Choose another one, or try again in a moment.',
          ),
          5000,
        )
      await this.GoToGazetor()
    })
  }

  async GoToGazetor() {
    const { Success, URL } = await PaymentsSubscriptionURL_Step2()
    // The address has to be there and also be a secure page. Otherwise the sheet stays open and
    // the cardholder can try again.
    if (!Success || !openPartner(URL))
      return SnackBar(
        say('Não foi possível abrir o Gazetor. Não foi cobrado nada.', 'Gazetor couldn’t be opened. Nothing was charged.'),
        5000,
      )
    this.Open = undefined
  }

  async GoToPaymentCardList() {
    const {
      inputs: { SubscriptionId },
      SubscriptionDynamic: { IsBPayGazetor },
    } = this
    Log({ Functionality: 'SubscriptionBottomSheet', Action: 'change card' })
    this.BottomSheetsClose()
    // The two flags are opposites: an offer paid by card sends ComesFromGazetor true and
    // BackToPrevious false.
    await this.go('PaymentCardList', { SubscriptionId, BackToPrevious: !IsBPayGazetor, ComesFromGazetor: IsBPayGazetor })
  }

  GoToNewPaymentMethod() {
    return this.go('NewPaymentMethod_Adyen', { ComesFromGazetor: true, SubscriptionId: this.inputs.SubscriptionId })
  }
}

const sheets = (page: SubscriptionsDynamic) => (
  <>
    <Sheet isOpen={page.Open === 'terms'} title={say('Termos e condições', 'Terms and conditions')} OnClose={page.BottomSheetsClose}>
      <SafeHtml HtmlText={page.SubscriptionDynamic.PageTerms} />
    </Sheet>
    <BottomSheet_SubscriptionZovo isOpen={page.Open === 'joinZovo'} OnClose={page.BottomSheetsClose} />
    <Sheet
      isOpen={page.Open === 'payWithCard'}
      title={say('Pagar com cartão', 'Pay by card')}
      OnClose={page.BottomSheetsClose}
      footer={
        <Button onClick={page.Pay}>
          {page.IsPayOff ? say('Ligar e subscrever', 'Turn on and subscribe') : say('Subscrever', 'Subscribe')}
        </Button>
      }>
      <Group>
        {page.SubscriptionDynamic.PagePrice && (
          <ListItem title={say('Subscrição', 'Subscription')} end={<b>{page.SubscriptionDynamic.PagePrice}</b>} />
        )}
        <ListItem
          start={<MiniCard />}
          title={
            <>
              {say('Cartão', 'Card')} <LastDigits>{page.GetPaymentMethods.answer.LastFourDigits}</LastDigits>
            </>
          }
          end={
            <Button look="plain" onClick={page.GoToPaymentCardList}>
              {say('Alterar', 'Change')}
            </Button>
          }
        />
      </Group>
      {page.IsPayOff && (
        <div class={css.told}>
          <Callout>
            {say(
              'O pagamento com a app está desligado. Para subscrever tem de o ligar, e o cartão passa a pagar também na caixa.',
              'Paying with the app is turned off. Subscribing turns it on, and the card will then pay at the till too.',
            )}
          </Callout>
        </div>
      )}
    </Sheet>
    <ConfirmSheet
      isOpen={page.Open === 'addCard'}
      title={say('Falta um cartão', 'You need a card')}
      picture="/art/help/pay.svg"
      text={say(
        'A subscrição é paga com um cartão bancário. Adicione um e continue aqui.',
        'The subscription is paid by bank card. Add one and continue here.',
      )}
      OnClose={page.BottomSheetsClose}
      footer={<Button onClick={page.GoToNewPaymentMethod}>{say('Adicionar cartão', 'Add card')}</Button>}
    />
  </>
)

export default screen(Inputs, SubscriptionsDynamic, page => {
  const { PageTitle, PageImage, PageTerms, PagePresentation } = page.SubscriptionDynamic
  return (
    <Layout
      footer={
        page.ButtonName && (
          <Foot>
            <Button onClick={page.JoinOnClick}>{page.ButtonName}</Button>
          </Foot>
        )
      }>
      <NavigationLog Page={Page} />
      <Story
        picture={PageImage}
        isPictureLarge
        BackEvent={page.BackEvent}
        end={
          PageTerms && (
            <IconButton label={say('Termos e condições', 'Terms and conditions')} onClick={page.HelpOnClick}>
              <HelpIcon />
            </IconButton>
          )
        }>
        <StoryTitle title={PageTitle} lead={<SafeHtml HtmlText={PagePresentation} />} />
      </Story>
      {sheets(page)}
    </Layout>
  )
})
