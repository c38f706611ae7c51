/*
 * Sells airline miles for card balance: a list of options, a sheet with the price, a sheet in two
 * steps for the member's tax number and the invoice, then a receipt. The class keeps the state,
 * and the functions below it draw from the page they are given. `Open` and `Step` say which sheet
 * stands and how far it is, while `Chosen` leads through `Option` to the miles and the price that
 * the sheets, the purchase and the receipt share. Therefore the list must not be read anew between
 * choosing an option and closing the receipt, and `OnSyncComplete` holds back for that.
 */
import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { OpenInAppBrowserWrapper } from '../../../app/links'
import { once } from '../../../app/steps/once'
import { ChangeStatusBarByHex, ChangeStatusBarColor } from '../../../app/theme'
import { GeneralFeedback } from '../../../blocks/GeneralFeedback'
import { GetBillingData } from '../../../contracts/endpoints/account'
import * as server from '../../../contracts/endpoints/miles'
import { BillingData_Rec } from '../../../contracts/records/Velmora_Accounts_CS'
import { MilesRotaRec } from '../../../contracts/records/Velmora_CS'
import { isTaxNumber } from '../../../contracts/taxNumber'
import { LocalAccountInfo } from '../../../localdb/entities'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, formatMoney, locale, type Of, record, roundTo, say, Screen, screen, shortMoney, Source, Velmora } from '../../../runtime'
import { findBalance, moreLater, noBalance } from '../../../services/balance'
import { digits, emailFault, taxNumberFault } from '../../../services/forms'
import { SnackBar } from '../../../services/messages'
import { GetLocalAccountInfo } from '../../../services/queries'
import { TriggerOfflineDataSync } from '../../../sync/run'
import { Button } from '../../../ui/Button'
import { ColourGround } from '../../../ui/ColourGround'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Facts } from '../../../ui/Facts'
import { Figure } from '../../../ui/Figure'
import { FormField } from '../../../ui/FormField'
import { Header } from '../../../ui/Header'
import { ClockIcon, NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Ticket } from '../../../ui/Paper'
import { RoundPicture } from '../../../ui/RoundPicture'
import { Sheet } from '../../../ui/Sheet'
import { BalanceStatusMessage } from '../../../ui/StatusMessage'
import { EmptyState, whenRead } from '../../../ui/states'
import { Tabs } from '../../../ui/Tabs'
import { Horizon, Sky } from './drawings'
import { Miles_ItemOption } from './Miles_ItemOption'
import css from './MilesStore.module.css'
import { BuyMiles, milesOf } from './steps'

const Page = 'MilesStore'
const Log = logOf(Page)

const Inputs = record({ IsFromHome: boolean() })

class MilesStore extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_More'
  }

  /**
   * The account and the billing data arrive in either order, so both call `FillInvoice`, which
   * works out the fields again from whatever both sources hold by then.
   */
  GetLocalAccountInfo = new Source(this, LocalAccountInfo(), async () => (await GetLocalAccountInfo.first()).LocalAccountInfo, {
    then: () => this.FillInvoice(),
  })
  /** What the cardholder wants on every invoice. Without it they type it here. */
  GetBillingData = new Source(this, BillingData_Rec(), async () => (await GetBillingData()).BillingData, {
    then: () => this.FillInvoice(),
    failsQuietly: true,
    canWait: true,
  })
  /** A new phone has none until the first synchronisation ends. */
  LocalBalance = new Source(this, undefined, findBalance)
  GetMilesRota = new Source(this, server.GetMilesRota.outputs(), () => server.GetMilesRota())

  /** How the balance was brought up to date here. */
  Sync: 'asked' | 'failed' | undefined = undefined
  /**
   * The place of the open tab: 0 shows the options and 1 the conditions. The drawing code tests it
   * as a truth value, so the options have to stay first.
   */
  Tab = 0
  /** The chosen option, by its id. */
  Chosen = 0
  /**
   * A single field for all the sheets, so that two can't be open at once. Moving from the price to
   * the tax number just replaces the value, and undefined closes whichever is open.
   */
  Open: 'giveMiles' | 'price' | 'nif' | undefined = undefined
  /** In the sheet: 1 who gets the miles, 2 whose invoice it is. */
  Step = 1
  /**
   * The tax number of whoever gets the miles, which may differ from `NIF_Invoice`. It outlives a
   * closed sheet, so that reopening finds it typed, and is emptied once a purchase is finished.
   */
  NIF = ''
  Name = ''
  Email = ''
  NIF_Invoice = ''
  /** What is wrong with a field, once the cardholder wanted to go on. */
  Errors: { NIF?: string; Name?: string; Email?: string; NIF_Invoice?: string } = {}
  /**
   * Shows the receipt in place of the store. While it is true, a synchronisation leaves the list
   * of options alone, because the receipt still reads its miles and price from there.
   */
  IsTransactionCompleted = false

  get Options() {
    return this.GetMilesRota.answer.List.map(({ MilesRota }) => MilesRota)
  }
  /**
   * Before a choice, or when the id has gone from the list, this is an empty record and not
   * undefined. The sheets are drawn even while closed and read `Miles` and `Prices` from it.
   */
  get Option() {
    return this.Options.find(({ Id }) => Id === this.Chosen) ?? MilesRotaRec()
  }
  /**
   * Counts as 0 while no balance has been read. The drawing code therefore looks at the balance
   * itself before it shows the options, or they would all be measured against 0.
   */
  get Money() {
    return this.LocalBalance.answer?.Value ?? 0
  }

  /**
   * Needs both: the stored balance comes from a synchronisation that succeeded, and none has
   * failed since on this screen. A failure here overrules an older success until the next attempt
   * starts or one completes.
   */
  get IsBalanceToday() {
    return this.LocalBalance.answer?.LastSyncSuccess && this.Sync !== 'failed'
  }

  OnReady() {
    this.PaintStatusBar()
  }

  PaintStatusBar() {
    return Velmora.IsThemeDark ? ChangeStatusBarColor(false) : ChangeStatusBarByHex('#F1FBE3', false)
  }

  /** Nothing changes under somebody's fingers. */
  FillInvoice() {
    // Only the second step shows these fields. Late billing data may still fill them during the
    // first step, but not once somebody can be typing in them.
    if (this.Open === 'nif' && this.Step === 2) return
    const account = this.GetLocalAccountInfo.answer,
      billing = this.GetBillingData.answer
    // An empty name or e-mail in the billing data falls back to the account's, each by itself: a
    // billing name can stand beside the account's e-mail.
    this.Name = billing.Name || account.Name
    this.Email = billing.Email || account.Email
    // A stored number that isn't valid is left out. The field is optional when empty, but a wrong
    // number in it would stop the cardholder at the last step.
    this.NIF_Invoice = isTaxNumber(billing.NIF) ? billing.NIF : ''
  }

  ReloadSyncBalance() {
    // Puts the progress text where the warning stood. It stays until `OnSyncComplete` or
    // `OnSyncError` sets `Sync` again, so one of them has to follow.
    this.Sync = 'asked'
    TriggerOfflineDataSync('Balance')
  }

  /** Whoever comes back to the open store finds today's prices, and pays none that they haven't seen. */
  async OnSyncComplete({ IsBalanceUpdated }: { IsBalanceUpdated: boolean }) {
    // Cleared before the early return: a synchronisation that brought no new balance has ended
    // too, and the progress text must go.
    this.Sync = undefined
    if (!IsBalanceUpdated) return
    await this.LocalBalance.refresh()
    // Looked at after the wait for the balance, as a sheet may have opened meanwhile. `Option` is
    // looked up in the current list, so a new one could change the price under an open sheet or on
    // the receipt.
    if (!this.Open && !this.IsTransactionCompleted) await this.GetMilesRota.refresh()
  }

  OnSyncError() {
    // Makes `IsBalanceToday` false even where the stored balance came from a good synchronisation,
    // which brings up the message that offers another try.
    this.Sync = 'failed'
  }

  OnClickBannerMiles() {
    Log({ Functionality: 'know more', ActionType: 'screenView' })
    this.Open = 'giveMiles'
  }

  Choose(Id: number) {
    // The id is kept and not the option itself. It has to be set for the price sheet, which finds
    // its miles and price through `Option`.
    this.Chosen = Id
    this.Open = 'price'
  }

  CloseSheet() {
    // Leaves `Chosen`, the typed fields and `Step` as they are. `BottomSheet1_Price_Next` sets the
    // step back when the tax number is asked for again.
    this.Open = undefined
  }

  BottomSheet1_Price_Next() {
    this.Open = 'nif'
    this.Step = 1
    this.Errors = {}
    // The sheet has to stand first.
    this.after(500, () => document.getElementById('Input_NifMiles')?.focus())
    Log({ Functionality: 'MilesStoreBottomSheet', ActionType: 'screenView' })
  }

  /** Only a member gets miles: the airline is asked before anything else is. */
  async BottomSheet2_1_NIF_Next() {
    // Replaces the whole object, so faults from an earlier try go as well. An empty result means
    // that the number is well formed, not yet that it belongs to a member.
    this.Errors = { NIF: taxNumberFault(this.NIF) }
    if (this.Errors.NIF) return
    await this.busy(async () => {
      const { Success, HasMembership } = await server.HasValidMembership({ NIF: this.NIF })
      // No success means that nobody knows whether this is a member. The sheet stays on the first
      // step with the number in it, and the field isn't marked as wrong.
      if (!Success)
        return SnackBar(
          say(
            'Não foi possível confirmar o membro. Tente novamente daqui a pouco.',
            'The member couldn’t be confirmed. Try again in a moment.',
          ),
        )
      if (HasMembership) this.Step = 2
      else this.RefuseMember()
    })
  }

  /**
   * Called from the check in the first step and also from the purchase, which can still find that
   * there is no membership. By then the second step is showing, so `Step` goes back to where the
   * `NIF` field and its fault can be seen.
   */
  RefuseMember() {
    this.Step = 1
    this.Errors = { NIF: say('Este NIF não é de um membro Miles&Rota.', 'This tax number doesn’t belong to a Miles&Rota member.') }
  }

  BottomSheet2_2_NIFInvoice_Next() {
    // Everything is copied before the first wait, so the purchase carries what stood on the sheet
    // when the button was tapped. `Miles` and `Prices` go along with the option's id.
    const { NIF, Chosen: MilesIdOption, Name, Email, NIF_Invoice } = this
    const { Miles, Prices } = this.Option
    // A name of spaces counts as missing. An empty invoice number gives '' at once and passes,
    // while a typed one has to be a proper tax number.
    this.Errors = {
      Name: Name.trim() ? '' : say('Escreva o nome para a fatura.', 'Type the name for the invoice.'),
      Email: emailFault(Email),
      NIF_Invoice: NIF_Invoice && taxNumberFault(NIF_Invoice),
    }
    // The keys are there even when nothing is wrong, with empty values, so the values are tested
    // and not the number of keys.
    if (Object.values(this.Errors).some(Boolean)) return
    return this.busy(async () => {
      // Two endings without a purchase are told apart here. Without a membership the sheet stays
      // open and returns to the first step; otherwise it closes, a message explains that nothing
      // was exchanged, and the balance is synchronised.
      const outcome = await once(BuyMiles, { NIF, MilesIdOption, Name, Email, NIF_Invoice, Miles, Prices }, ({ HasMembership }) => {
        if (!HasMembership) return this.RefuseMember()
        this.Open = undefined
        SnackBar(
          say(
            'A troca não foi feita e o saldo continua no cartão. Veja quanto pode usar agora.',
            'Nothing was exchanged and your balance is untouched. See how much you can use now.',
          ),
          6000,
        )
        // `Open` is already undefined here, so when the new balance arrives `OnSyncComplete` may
        // read the options again too.
        this.ReloadSyncBalance()
      })
      if (outcome) this.Complete()
    })
  }

  Complete() {
    this.Open = undefined
    this.IsTransactionCompleted = true
    // Takes the price off on the phone, so that the receipt doesn't wait for a synchronisation:
    // 12.35 less 10 leaves 2.35. Rounding removes the remainders of binary fractions, as in 0.3 -
    // 0.1 = 0.19999999999999998. `noBalance` comes first in the spread, so that it only fills in
    // what the answer lacks.
    this.LocalBalance.answer = { ...noBalance, ...this.LocalBalance.answer, Value: roundTo(2, this.Money - this.Option.Prices) }
    ChangeStatusBarByHex(Velmora.IsThemeDark ? '#292C2D' : '#DFF0F3', Velmora.IsThemeDark)
  }

  /**
   * Clears the option and the recipient for the next purchase but keeps the invoice fields. The
   * list is read again at the end, since it was held still during the purchase.
   */
  async FinishedTransactionOnClick() {
    this.IsTransactionCompleted = false
    this.Chosen = 0
    this.NIF = ''
    this.PaintStatusBar()
    await this.GetMilesRota.refresh()
  }

  /**
   * The three places lead to the same address: `Tab` only decides what is logged. For the
   * registration it is logged as the action, for the other two as the functionality.
   */
  OpenAvelinMilesLink(Tab: 'Avelin registration' | 'Conditions' | 'Give miles') {
    Log(
      Tab === 'Avelin registration' ? { Functionality: 'MilesStoreBottomSheet', Action: Tab } : { Functionality: Tab, Action: 'know more' },
    )
    OpenInAppBrowserWrapper(import.meta.env.VITE_MILES_ADDRESS)
  }
}

/**
 * Every row gets the largest number of miles in the list as `most`, so all are measured on one
 * scale. An empty list shows a message instead, without the banner for giving miles.
 */
const options = (page: MilesStore) =>
  page.Options.length ? (
    <>
      <ul class={css.passes}>
        {page.Options.map(option => (
          <li key={option.Id}>
            <Miles_ItemOption
              option={option}
              most={Math.max(...page.Options.map(({ Miles }) => Miles))}
              balance={page.Money}
              onClick={() => page.Choose(option.Id)}
            />
          </li>
        ))}
      </ul>
      <div class={css.give}>
        <ListItem
          start={<RoundPicture src="/art/miles/give.svg" />}
          title={say('Ofereça milhas', 'Give miles')}
          detail={say('Basta o NIF de um membro Miles&Rota', 'All it takes is a Miles&Rota member’s tax number')}
          end={<NextIcon size={20} />}
          onClick={page.OnClickBannerMiles}
        />
      </div>
    </>
  ) : (
    <EmptyState
      picture="/art/advantages/miles.svg"
      title={say('Sem milhas de momento', 'No miles at the moment')}
      text={say('Volte em breve para ver as próximas ofertas.', 'Come back soon for the next offers.')}
    />
  )

/**
 * A function, so that `say` runs when the tab is drawn and not once when the module loads. The
 * texts also serve as keys in the list, so no two may be the same.
 */
const rules = () => [
  say(
    'As milhas são pagas com o saldo em cartão e vão para a conta Miles&Rota de quem escolher.',
    'Miles are paid with your card balance and go to the Miles&Rota account that you choose.',
  ),
  say('Quem as recebe tem de ser membro do programa da Avelin.', 'The person who gets them has to be a member of Avelin’s programme.'),
  say(
    'O saldo carregado há menos de 1\u00A0hora ainda não conta.',
    'Balance that you topped up less than 1\u00A0hour ago doesn’t count yet.',
  ),
  say('Depois de creditadas, as milhas não voltam a ser saldo.', 'Once credited, miles can’t be turned back into balance.'),
]

const conditions = (page: MilesStore) => (
  <section class={css.rules}>
    <ul>
      {rules().map(rule => (
        <li key={rule}>{rule}</li>
      ))}
    </ul>
    <Button look="soft" onClick={() => page.OpenAvelinMilesLink('Conditions')}>
      {say('Conhecer o Miles&Rota', 'Discover Miles&Rota')}
    </Button>
  </section>
)

/**
 * Numbers for the placeholder alone: with `most` at 2000 and a balance of 5, it stands for half of
 * the largest offer at twice the money there is.
 */
const example = MilesRotaRec({ Miles: 1000, Prices: 10 })
const skeleton = (
  <EasyPlaceholder>
    <ul class={css.passes}>
      {[1, 2, 3, 4].map(at => (
        <li key={at}>
          <Miles_ItemOption option={example} most={2000} balance={5} onClick={() => {}} />
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

/**
 * Ties a form field to the page by one name, which has to exist both on the page and in `Errors`.
 * What is spread from here can be overridden by props written after it.
 */
const field = (page: MilesStore, name: keyof MilesStore['Errors']) => ({
  value: page[name],
  fault: page.Errors[name],
  isChecked: true,
  OnChange({ Value }: { Value: string }) {
    page[name] = Value
    // Typing takes away the fault of this field alone; the others keep theirs until the button
    // checks them all again.
    page.Errors = { ...page.Errors, [name]: '' }
  },
})

/** "234 567 899", on one line. */
const spaced = (number: string) => number.replace(/(?<=^(?:.{3})+)(?=.)/g, '\u00a0')

/** Who gets the miles, then whose invoice it is. */
function member(page: MilesStore) {
  const { Option } = page
  // Title, fields, footer and the button's method all follow from this one value, so they can't
  // get out of step. The button has `Step` as its key and is therefore a new one in the second
  // step.
  const isLast = page.Step === 2
  const next = isLast ? page.BottomSheet2_2_NIFInvoice_Next : page.BottomSheet2_1_NIF_Next
  const title = isLast ? say('Dados para a fatura', 'For the invoice') : say('Quem recebe as milhas?', 'Who gets the miles?')
  return (
    <Sheet
      isOpen={page.Open === 'nif'}
      title={title}
      OnClose={page.CloseSheet}
      footer={
        <>
          <Button key={page.Step} onClick={next}>
            {isLast ? say(`Trocar ${shortMoney(Option.Prices)}`, `Exchange ${shortMoney(Option.Prices)}`) : say('Avançar', 'Continue')}
          </Button>
          {!isLast && (
            <Button look="plain" onClick={() => page.OpenAvelinMilesLink('Avelin registration')}>
              {say('Registar-se na Avelin Miles&Rota', 'Join Avelin Miles&Rota')}
            </Button>
          )}
        </>
      }>
      {isLast ? (
        <div class={css.form}>
          <Facts facts={[[milesOf(Option.Miles), say(`para o NIF ${spaced(page.NIF)}`, `to tax number ${spaced(page.NIF)}`)]]} />
          <FormField name="Input_Name" label={say('Nome', 'Name')} autocomplete="name" autocapitalize="words" {...field(page, 'Name')} />
          <FormField name="Input_Email" label="E-mail" type="email" autocomplete="email" {...field(page, 'Email')} />
          <FormField
            name="Input_NifInvoice"
            label={say('NIF (opcional)', 'Tax number (optional)')}
            inputMode="numeric"
            autocomplete="off"
            mask={digits(9)}
            {...field(page, 'NIF_Invoice')}
          />
        </div>
      ) : (
        <div class={css.form}>
          <FormField
            name="Input_NifMiles"
            label={say('NIF do membro Miles&Rota', 'Miles&Rota member’s tax number')}
            inputMode="numeric"
            autocomplete="off"
            mask={digits(9)}
            {...field(page, 'NIF')}
            hint={say(
              `As ${milesOf(Option.Miles)} vão para a conta com este NIF.`,
              `The ${milesOf(Option.Miles)} go to the account with this number.`,
            )}
          />
        </div>
      )}
    </Sheet>
  )
}

/**
 * These stand beside the store and the receipt, not inside either, and `isOpen` decides which is
 * seen. The price sheet works out what would be left just as `Complete` does, so the two amounts
 * agree.
 */
const sheets = (page: MilesStore) => (
  <>
    <ConfirmSheet
      isOpen={page.Open === 'price'}
      title={say('Trocar saldo por milhas', 'Exchange balance for miles')}
      picture="/art/advantages/miles.svg"
      figure={milesOf(page.Option.Miles)}
      text={say('do programa Avelin Miles&Rota', 'of the Avelin Miles&Rota programme')}
      OnClose={page.CloseSheet}
      footer={<Button onClick={page.BottomSheet1_Price_Next}>{say('Continuar', 'Continue')}</Button>}>
      <Facts
        facts={[
          [say('Paga com o saldo em cartão', 'You pay with your card balance'), shortMoney(page.Option.Prices)],
          [say('Fica com', 'You keep'), formatMoney(roundTo(2, page.Money - page.Option.Prices))],
        ]}
      />
    </ConfirmSheet>
    {member(page)}
    <ConfirmSheet
      isOpen={page.Open === 'giveMiles'}
      title={say('Ofereça milhas', 'Give miles')}
      picture="/art/miles/give.svg"
      OnClose={page.CloseSheet}
      text={say(
        'Escolha as milhas e escreva o NIF de quem as vai receber, que tem de ser membro Miles&Rota.',
        'Choose the miles and type the tax number of the person who gets them, who has to be a Miles&Rota member.',
      )}
      footer={
        <>
          <Button onClick={page.CloseSheet}>{say('Escolher milhas', 'Choose miles')}</Button>
          <Button look="plain" onClick={() => page.OpenAvelinMilesLink('Give miles')}>
            {say('Conhecer o Miles&Rota', 'Discover Miles&Rota')}
          </Button>
        </>
      }
    />
  </>
)

/**
 * `Money` is already reduced by `Complete` and mustn't have the price taken off again. `Option`
 * and `NIF` are still those of the purchase, because they are cleared only when the button here is
 * tapped.
 */
const done = ({ Option, NIF, Money, FinishedTransactionOnClick }: MilesStore) => (
  <GeneralFeedback
    class={css.done}
    picture={<Sky />}
    title={say('Boa viagem!', 'Have a good trip!')}
    text={say(
      `As milhas já estão na conta Miles&Rota com o NIF ${spaced(NIF)}.`,
      `The miles are in the Miles&Rota account with the number ${spaced(NIF)}.`,
    )}
    footer={<Button onClick={FinishedTransactionOnClick}>{say('Concluir', 'Done')}</Button>}>
    <div class={css.bought} data-theme="light">
      <Ticket isRow>
        <p>
          <small>{say('Milhas', 'Miles')}</small>
          <b>{Option.Miles.toLocaleString(locale())}</b>
        </p>
        <p>
          <small>{say('Do saldo em cartão', 'From your balance')}</small>
          <b>{shortMoney(Option.Prices)}</b>
        </p>
      </Ticket>
    </div>
    <p>
      {say('Fica com ', 'You have ')}
      <b>{formatMoney(Money)}</b>
      {say('', ' left')}
    </p>
  </GeneralFeedback>
)

export default screen(Inputs, MilesStore, page => {
  // `isReady` keeps the warning about an old balance away until the balance has been read. The
  // options wait for the balance as well as for the list, and the placeholder stands until both
  // are there.
  const { isReady, answer: balance } = page.LocalBalance
  const later = balance && moreLater(balance.Later)
  return (
    <Layout OnSyncComplete={page.OnSyncComplete} OnSyncError={page.OnSyncError}>
      <NavigationLog Page={Page} />
      {page.IsTransactionCompleted ? (
        done(page)
      ) : (
        <ColourGround class={css.store}>
          <Header title={say('Loja de milhas', 'Miles store')} start={<MenuIcon />} />
          <div class={css.sky}>
            <Horizon />
            <p>{say('Saldo em cartão', 'Card balance')}</p>
            <Figure>{balance ? formatMoney(balance.Value) : '…'}</Figure>
            {later && (
              <p>
                <ClockIcon size={18} />
                {later}
              </p>
            )}
            {page.Sync === 'asked' ? (
              <p role="status">{say('A atualizar o saldo', 'Updating your balance')}</p>
            ) : (
              isReady && !page.IsBalanceToday && <BalanceStatusMessage onClick={page.ReloadSyncBalance} />
            )}
          </div>
          <div class={css.tabs}>
            <Tabs
              label={say('Loja de milhas', 'Miles store')}
              tabs={[say('Milhas', 'Miles'), say('Condições', 'Terms')]}
              place={page.Tab}
              OnSelect={({ Place }) => {
                page.Tab = Place
              }}
            />
          </div>
          {page.Tab ? conditions(page) : whenRead(page.GetMilesRota, skeleton, () => (balance ? options(page) : skeleton))}
        </ColourGround>
      )}
      {sheets(page)}
    </Layout>
  )
})
