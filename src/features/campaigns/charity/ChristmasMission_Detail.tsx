/*
 * Lets a cardholder give vouchers to one charity, moving through three states on a single screen:
 * the organisation, the donation form and the thanks. IsInDonation and Given decide which state
 * shows, and foot, header and body all read them. The voucher counts give Total, and Total with
 * the local balance, the payment methods and the cardholder's wish gives Payer, which drives the
 * form, the confirmation sheet and the request alike. The donation itself runs through the Donate
 * step. A failed one refreshes the payment methods and starts a synchronisation, so that Payer is
 * worked out from fresh facts.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { follow, once } from '../../../app/steps/once'
import { ChangeStatusBarColor } from '../../../app/theme'
import { Choice } from '../../../blocks/Choice'
import { GeneralFeedback } from '../../../blocks/GeneralFeedback'
import { CardName } from '../../../blocks/PaymentCard'
import { ChooseCard, PayWithCard } from '../../../blocks/PayWithCard'
import { ChristmasMissionPayment } from '../../../contracts/endpoints/payments'
import { Get_OrganizationById, mostVouchers, voucherValues } from '../../../contracts/endpoints/charity'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, countOf, formatMoney, integer, long, type Of, record, say, screen, shortMoney, Source } from '../../../runtime'
import { findBalance, moreLater, noBalance } from '../../../services/balance'
import { GetDeviceInfoStructure } from '../../../services/device'
import { SnackBar } from '../../../services/messages'
import { TriggerOfflineDataSync, type SyncEnd } from '../../../sync/run'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Facts } from '../../../ui/Facts'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { StoreIcon } from '../../../ui/icons'
import { QuantityInput } from '../../../ui/QuantityInput'
import { RoundPicture } from '../../../ui/RoundPicture'
import { whenRead } from '../../../ui/states'
import { Steps } from '../../../ui/Steps'
import { Words } from '../../../ui/Words'
import { Ball } from './Ball'
import css from './ChristmasMission_Detail.module.css'
import { clearFilters, MissionScreen } from './flow'
import { canBalancePay, payerOf, regionOf, totalOf } from './rules'
import { Donate } from './steps'

const Page = 'Christmas Mission'
const Log = logOf(Page)

/**
 * Donate's see opens this screen with OrganizationId alone, so the other inputs have to make sense
 * when nobody gives them.
 */
const Inputs = record({
  OrganizationId: long(),
  /** How many vouchers of 1 and of 5 euros. */
  FirstVouchersSelected: integer(),
  SecondVouchersSelected: integer(),
  /** Back from the card form, perhaps with a new card. */
  IsFromBrevantaPay: boolean(),
  IsFromAddCardAndCardAdded: boolean(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
})

class ChristmasMission_Detail extends MissionScreen<Of<typeof Inputs>> {
  /**
   * Starts from the inputs, so that counts written by GoToAddCard are there again when the screen
   * is built anew. The order is fixed: place 0 is the first voucher value, place 1 the second, as
   * in voucherValues.
   */
  Counts: [number, number] = [this.inputs.FirstVouchersSelected, this.inputs.SecondVouchersSelected]
  IsInDonation = this.inputs.IsFromBrevantaPay
  /** What was given, once it is. */
  Given = 0
  /**
   * Needs both flags: whoever comes back without a new card starts with the balance again, if it
   * covers the total.
   */
  IsToUseBankCard = this.inputs.IsFromBrevantaPay && this.inputs.IsFromAddCardAndCardAdded
  /**
   * One field for both sheets, so at most one of them is open.
   */
  Open: 'selectCard' | 'confirm' | undefined = undefined

  Get_OrganizationById = new Source(
    this,
    Get_OrganizationById.outputs(),
    () => Get_OrganizationById({ OrganizationId: this.inputs.OrganizationId }),
    { then: () => this.Get_OrganizationOnAfterFetch() },
  )
  /**
   * Read again after each event that may change the cards: the pay service turned on, another card
   * chosen, a donation failed. CanBrevantaPay feeds Payer, so old facts here would offer a payment
   * that can't be made.
   */
  GetPaymentMethods = new Source(this, ChristmasMissionPayment.GetPaymentMethods.outputs(), () =>
    ChristmasMissionPayment.GetPaymentMethods(),
  )
  /** What it can pay now. */
  LocalBalance = new Source(this, noBalance, async () => (await findBalance()) ?? noBalance)

  get Organization() {
    return this.Get_OrganizationById.answer.Organization
  }
  get IsInSuccess() {
    return this.Given > 0
  }
  /**
   * Counts of 3 and 2 come to 3 × 1 + 2 × 5 = 13 euros.
   */
  get Total() {
    return totalOf(this.Counts)
  }
  get CanBalancePay() {
    return canBalancePay(this.Total, this.LocalBalance.answer)
  }
  /**
   * Worked out on each reading and never stored. With a total of 13 and a confirmed balance of 10
   * the answer is 'card' if the service can charge one, otherwise undefined, and then both Give
   * buttons are disabled.
   */
  get Payer() {
    return payerOf(this.Total, {
      balance: this.LocalBalance.answer,
      wantsCard: this.IsToUseBankCard,
      hasCard: this.GetPaymentMethods.answer.CanBrevantaPay,
    })
  }
  /**
   * For the usage log only: counts of 3 and 2 give "1€: 3 | 5€: 2". The labels are fixed text and
   * don't follow voucherValues.
   */
  get CountText() {
    return `1€: ${this.Counts[0]} | 5€: ${this.Counts[1]}`
  }

  /**
   * The screen opens with the balance the phone already has. This synchronisation may bring a
   * newer one, which arrives through the layout's OnSyncComplete and SyncComplete.
   */
  OnInitialize() {
    TriggerOfflineDataSync('Balance_Smart')
  }

  OnReady() {
    ChangeStatusBarColor(false)
    this.onBack(this.GoBack)
    // A donation can also be reported done from here, without CreatePayVouchers waiting for it.
    // The amount is the one kept with the donation, because the counts on this screen may be
    // different by then, or zero.
    follow(this, [Donate], (isDone, { Amount }) => isDone && this.Thank(Amount), this.inputs)
  }

  async SyncComplete({ IsBalanceUpdated }: Pick<SyncEnd, 'IsBalanceUpdated'>) {
    if (IsBalanceUpdated) await this.LocalBalance.refresh()
  }

  /** A link may name nobody: then the cardholder chooses. */
  Get_OrganizationOnAfterFetch() {
    if (!this.Organization.Id) return this.backTo('ChristmasMission', { IsFromDeepLink: this.inputs.IsFromDeepLink }, 'None')
  }

  Step1AdvanceOnClick() {
    Log({ Functionality: 'Charity page', Action: 'Advance' })
    this.IsInDonation = true
    Log({ Functionality: 'Donation', ActionType: 'screenView' })
  }

  /** More than the balance goes to the bank card, and stays there until the balance is chosen again. */
  ValueChanged(kind: 0 | 1, Value: number) {
    // Has to be asked before Counts is replaced, while the next line but one needs the new Total.
    // With a balance of 10, going from 10 to 11 euros turns to the bank card; taking that voucher
    // away again gives 10 but leaves the bank card chosen.
    const isLess = Value < this.Counts[kind]
    this.Counts = kind ? [this.Counts[0], Value] : [Value, this.Counts[1]]
    if (!isLess && this.Total > this.LocalBalance.answer.Value) this.IsToUseBankCard = true
    Log({
      ...(isLess
        ? { Functionality: 'Donation', Action: 'Remove voucher' }
        : { Functionality: 'Donations', Action: kind ? 'add voucher' : 'Add voucher' }),
      Value: this.CountText,
    })
  }

  ChangeUseBalance() {
    // A tap does nothing while the balance can't cover the total, so the wish for the card isn't
    // lost to a means that can't pay.
    if (this.CanBalancePay) this.IsToUseBankCard = false
  }
  ChangeUseBankCard() {
    this.IsToUseBankCard = true
  }

  async ActivatedBrevantaPay() {
    await this.GetPaymentMethods.refresh()
    Log({ Functionality: 'UseBrevantaPay', Value: 'on' })
  }

  async SelectCardCardChanged() {
    // The sheet closes only after the new list is read, so the form behind it already names the
    // chosen card.
    await this.GetPaymentMethods.refresh()
    this.CloseSheet()
  }

  /** This screen opens again with what is chosen now, with a new card or without. */
  GoToAddCard() {
    const {
      inputs: { OrganizationId, IsFromHomepage, IsFromDeepLink },
      Counts: [FirstVouchersSelected, SecondVouchersSelected],
    } = this
    // Has to come before go: these are the values the field initialisers read when the screen
    // opens again. IsFromBrevantaPay makes it open on the donation and not on the organisation.
    this.keepInputs({ FirstVouchersSelected, SecondVouchersSelected, IsFromBrevantaPay: true })
    return this.go('NewPaymentMethod_Adyen', {
      IsFromChristmasMission: true,
      FirstVouchersSelected,
      SecondVouchersSelected,
      OrganizationId,
      IsFromHomepage,
      IsFromDeepLink,
    })
  }

  DoarOnClick() {
    Log({ Functionality: 'Donation', Action: 'Donate', Value: this.CountText })
    this.Open = 'confirm'
  }

  CloseSheet() {
    // Logged before Open is cleared, since Open tells which sheet is closing. A failed donation
    // and Thank clear Open themselves and so log no close.
    Log({
      Functionality: this.Open === 'confirm' ? 'Confirmation BottomSheet' : 'ChangeBankCards',
      Action: 'close',
    })
    this.Open = undefined
  }

  CreatePayVouchers() {
    // Everything is read once, before the work begins. A synchronisation or a changed count during
    // the call can then alter neither what is sent nor the amount that is thanked for.
    const {
      Payer,
      Counts,
      Total: Amount,
      Organization: { Name: Organization },
      inputs: { OrganizationId },
    } = this
    return this.busy(async () => {
      // Each voucher value is paired with the count at the same place, zeros included: counts of 3
      // and 0 send 3 of the first value and 0 of the second. IsToUseAccountBalance is false for an
      // undefined Payer too, which the disabled button keeps from getting here.
      const given = {
        ChristmasMissonHistory: voucherValues.map((VoucherValue, at) => ({ VoucherValue, NoVouchersBought: Counts[at]! })),
        IsToUseAccountBalance: Payer === 'balance',
        DeviceId: GetDeviceInfoStructure().DeviceId,
        OrganizationId,
        Organization,
        Amount,
      }
      const outcome = await once(Donate, given, ({ ErrorMessage }) => {
        this.Open = undefined
        SnackBar(ErrorMessage, 6000)
        TriggerOfflineDataSync('Balance')
        // The card may have expired, or have been taken away on another phone.
        return this.GetPaymentMethods.refresh()
      })
      // Without an outcome Given stays 0 and the form remains, its counts untouched, ready for
      // another try.
      if (outcome) this.Thank(Amount)
    })
  }

  /**
   * Reached from CreatePayVouchers and from follow, perhaps for the same donation; a second call
   * with the same amount changes nothing. The amount must be above zero, because IsInSuccess is
   * read from it.
   */
  Thank(amount: number) {
    this.Open = undefined
    this.Given = amount
  }

  async ConcluirOnClick() {
    Log({ Functionality: 'Success Screen', Action: 'Finish' })
    // Only a finished donation empties the search. GoBack from the organisation leaves it as it
    // was.
    clearFilters()
    const { IsFromDeepLink, IsFromHomepage } = this.inputs
    await this.backTo('ChristmasMission', { IsFromDeepLink, IsFromHomepage, IsShowActiveFilters: false }, 'Default')
  }

  /** The donation leads back to the organisation, that to the search as it was. */
  GoBack() {
    // After the thanks, back does the same as the Done button, so nobody lands on a form still
    // filled with vouchers already given.
    if (this.IsInSuccess) return this.ConcluirOnClick()
    if (this.IsInDonation) {
      // Stays on this screen and keeps Counts, so Continue shows the same vouchers again.
      this.IsInDonation = false
      return
    }
    const { IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.backTo('ChristmasMission', { IsFromDeepLink, IsFromHomepage })
  }
}

const euros = (kind: 0 | 1) => shortMoney(voucherValues[kind])
const vouchers = (count: number) => countOf(count, ['vale', 'vales'], ['voucher', 'vouchers'])

const organization = ({ Organization }: ChristmasMission_Detail) => (
  <>
    <img class={css.picture} src="/art/campaigns/charity-house.svg" alt="" />
    <section class={css.about}>
      <h2>{Organization.Name}</h2>
      <p class={css.place}>
        <StoreIcon size={20} />
        {regionOf(Organization)}
      </p>
      <p>
        <Words pt={Organization.Description} en={Organization.Description_EN} />
      </p>
      <p>
        <Words pt={Organization.Purpose} en={Organization.Purpose_EN} />
      </p>
    </section>
  </>
)

/**
 * Holds no count of its own: the input starts from the page's and reports back through
 * ValueChanged. The limit of mostVouchers applies to each kind separately, not to both together.
 */
const ChristmasMission_Voucher = ({ page, kind }: { page: ChristmasMission_Detail; kind: 0 | 1 }) => (
  <li class={css.ticket}>
    <span class={css.stub}>
      <Ball place={kind ? 0 : 1}>{euros(kind)}</Ball>
    </span>
    <div class={css.count}>
      <p>
        {shortMoney(page.Counts[kind] * voucherValues[kind])}
        <small>{vouchers(page.Counts[kind])}</small>
      </p>
      <QuantityInput
        label={say(`Vales de ${euros(kind)}`, `Vouchers of ${euros(kind)}`)}
        InitialValue={page.Counts[kind]}
        MinValue={0}
        MaxValue={mostVouchers}
        ValueChangedEvent={({ Value }) => page.ValueChanged(kind, Value)}
      />
    </div>
  </li>
)

function balanceDetail({
  CanBalancePay,
  LocalBalance: {
    answer: { Value, Later, LastSyncSuccess },
  },
}: ChristmasMission_Detail) {
  // Comes first because an unconfirmed balance also makes CanBalancePay false, and the text below
  // would then blame the amount.
  if (!LastSyncSuccess) return say('Não conseguimos confirmar o saldo', 'We couldn’t confirm your balance')
  const now = CanBalancePay
    ? formatMoney(Value)
    : say(`${formatMoney(Value)}, não chega para esta doação`, `${formatMoney(Value)}, not enough for this donation`)
  // An empty text from moreLater is dropped, so no stray full stop follows the balance.
  return [now, moreLater(Later)].filter(Boolean).join('. ')
}

/**
 * The bank card counts as chosen whenever the balance doesn't pay, also when Payer is undefined:
 * that is where a card can be added or the pay service turned on.
 */
const donation = (page: ChristmasMission_Detail) => (
  <>
    <section class={css.to}>
      <RoundPicture src="/art/campaigns/charity-house.svg" size={56} />
      <div>
        <h2>{page.Organization.Name}</h2>
        <small>{page.Organization.Municipality}</small>
      </div>
    </section>
    <ul class={css.tickets}>
      <ChristmasMission_Voucher page={page} kind={0} />
      <ChristmasMission_Voucher page={page} kind={1} />
    </ul>
    <section class={css.pay}>
      <h2>{say('Como quer pagar?', 'How would you like to pay?')}</h2>
      <Choice
        title={say('Saldo em cartão', 'Card balance')}
        detail={balanceDetail(page)}
        isChosen={page.Payer === 'balance'}
        onClick={page.ChangeUseBalance}
      />
      <Choice title={say('Cartão bancário', 'Bank card')} isChosen={page.Payer !== 'balance'} onClick={page.ChangeUseBankCard}>
        {whenRead(
          page.GetPaymentMethods,
          <EasyPlaceholder>
            <p>Cartão</p>
          </EasyPlaceholder>,
          cards => (
            <PayWithCard
              cards={cards}
              calls={ChristmasMissionPayment}
              OnChoose={() => {
                page.Open = 'selectCard'
              }}
              OnAddCard={page.GoToAddCard}
              OnActivated={page.ActivatedBrevantaPay}
              OnRetry={() => page.GetPaymentMethods.refresh()}
            />
          ),
        )}
      </Choice>
    </section>
  </>
)

function confirmation(page: ChristmasMission_Detail) {
  const sheet = { isOpen: page.Open === 'confirm', OnClose: page.CloseSheet }
  // A kind without vouchers yields false in place of a row. Counts of 3 and 0 leave one row, for
  // the three vouchers of the first value.
  const rows = ([0, 1] as const).map(
    kind =>
      page.Counts[kind] > 0 &&
      ([`${vouchers(page.Counts[kind])} ${say('de', 'of')} ${euros(kind)}`, shortMoney(page.Counts[kind] * voucherValues[kind])] as [
        string,
        string,
      ]),
  )
  return (
    <ConfirmSheet
      {...sheet}
      title={say('Confirmar doação', 'Confirm your donation')}
      figure={shortMoney(page.Total)}
      text={
        <>
          {say('para', 'for')} {page.Organization.Name}
        </>
      }
      footer={
        <Button disabled={!page.Payer} onClick={page.CreatePayVouchers}>
          {say('Doar', 'Give')} {shortMoney(page.Total)}
        </Button>
      }>
      <Facts
        facts={[
          ...rows,
          [
            say('Paga com', 'You pay with'),
            page.Payer === 'balance' ? (
              say('Saldo em cartão', 'Card balance')
            ) : (
              <CardName key="card" card={page.GetPaymentMethods.answer.ActiveCard} />
            ),
          ],
        ]}
      />
    </ConfirmSheet>
  )
}

/**
 * Shows Given and not Total, since a donation reported by follow needn't match the counts on the
 * screen.
 */
const thanks = (page: ChristmasMission_Detail) => (
  <GeneralFeedback
    class={css.thanks}
    picture={<RoundPicture src="/art/campaigns/charity-thanks.svg" size={220} />}
    title={say('Obrigado!', 'Thank you!')}
    text={say(
      `${page.Organization.Name} vai receber a sua doação de ${shortMoney(page.Given)}.`,
      `${page.Organization.Name} will receive your donation of ${shortMoney(page.Given)}.`,
    )}
    footer={
      <Button look="white" onClick={page.ConcluirOnClick}>
        {say('Concluir', 'Done')}
      </Button>
    }
  />
)

const skeleton = (
  <EasyPlaceholder>
    <div class={css.coming} />
    <div class={css.about}>
      <h2>Associação de Apoio</h2>
      <p>Um lar para 24 crianças</p>
    </div>
  </EasyPlaceholder>
)

function foot(page: ChristmasMission_Detail) {
  // Nothing to press until the organisation is read, and the thanks bring their own button.
  if (!page.Get_OrganizationById.isReady || page.IsInSuccess) return
  if (!page.IsInDonation)
    return (
      <Foot>
        <Button onClick={page.Step1AdvanceOnClick}>{say('Avançar', 'Continue')}</Button>
      </Foot>
    )
  // Total needs its own check: at zero vouchers any confirmed balance of 0 or more covers it, and
  // Payer would be 'balance'.
  return (
    <Foot>
      <Button disabled={!page.Total || !page.Payer} onClick={page.DoarOnClick}>
        {say('Doar', 'Give')} {page.Total > 0 && shortMoney(page.Total)}
      </Button>
    </Foot>
  )
}

/**
 * Success is asked before the organisation's state, so the thanks don't wait for that reading.
 * Both sheets stand outside the steps and open by page.Open alone.
 */
export default screen(Inputs, ChristmasMission_Detail, page => (
  <Layout_Blank
    OnSyncComplete={page.SyncComplete}
    footer={foot(page)}
    header={
      !page.IsInSuccess && <Header title={say('Missão de Natal', 'Christmas mission')} start={<MenuIconBack BackEvent={page.GoBack} />} />
    }>
    <NavigationLog Page={Page} Functionality="Charity page" />
    {!page.IsInSuccess && (
      <div class={css.steps}>
        <Steps steps={2} place={page.IsInDonation ? 1 : 0} />
      </div>
    )}
    {page.IsInSuccess
      ? thanks(page)
      : whenRead(page.Get_OrganizationById, skeleton, () => (page.IsInDonation ? donation(page) : organization(page)))}
    <ChooseCard
      isOpen={page.Open === 'selectCard'}
      cards={page.GetPaymentMethods.answer.PaymentMethodsList}
      calls={ChristmasMissionPayment}
      OnClose={page.CloseSheet}
      OnCardChanged={page.SelectCardCardChanged}
      OnAddCard={page.GoToAddCard}
    />
    {confirmation(page)}
  </Layout_Blank>
))
