import { originOf } from '../../../app/destinations'
import { Layout } from '../../../app/frames/layouts'
import { follow, once } from '../../../app/steps/once'
import type { Step } from '../../../app/steps/step'
import { TopUpPayment } from '../../../contracts/endpoints/payments'
import * as server from '../../../contracts/endpoints/topUp'
import { hasExpiredBy } from '../../../contracts/records/CreditCardPlugin_CS'
import { type DataStructure_UserPreferencesRec, UserPreferences } from '../../../localdb/documents'
import { logOf } from '../../../logging/usageLog'
import { addDays, boolean, clientVariables, integer, type Of, record, say, Screen, screen, Source, today } from '../../../runtime'
import { findBalance } from '../../../services/balance'
import { Introduction } from '../../../services/introduction'
import { SnackBar } from '../../../services/messages'
import { LoadingFailed } from '../../../ui/states'
import { amountFoot, amountPanel } from './amount'
import { CardSkeleton, head } from './head'
import { result, welcome } from './results'
import { sheets } from './sheets'
import { ChangeRenewal, EndRenewal, Load } from './steps'
import { summary, summaryFoot } from './summary'
import { TopUp_OnboardingTutorial } from './TopUp_OnboardingTutorial'

const Log = logOf('Top-Up')

const Inputs = record({
  IsFromMore: boolean(),
  /** Back from the card form: the amount and the renewal stand as they were chosen. */
  IsFromOutSide: boolean(),
  IsRecurrent: boolean(),
  /** In whole euros; 0 for what the offer begins with. */
  ValueSelected: integer(),
})

const visitor = clientVariables('TopUp', record({ HasUserAlreadyEnter: boolean(), IsInvoiceAsked: boolean() }))

/** What the amount is chosen for: a top-up now, or the renewals of the one there is. */
type Task = 'load' | 'activate' | 'edit'

export class TopUp extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_TopUp'
  }

  Tutorial = new Introduction(this, 'IsShowTopUpTutorial', isOpen => {
    if (isOpen) Log({ Page: 'TopUp', Functionality: 'Tutorial', ActionType: 'screenView' })
  })
  GetTopUp = new Source(this, server.GetTopUp.outputs(), () => server.GetTopUp(), { then: () => this.FetchTopUp() })
  /** Stands until the back end's own arrives. */
  LocalBalance = new Source(this, undefined, findBalance)
  GetBalanceDetails = new Source(this, server.GetBalanceDetails.outputs(), () => server.GetBalanceDetails())
  GetLocalData_UserPreferences = new Source(this, undefined, UserPreferences.find, { failsQuietly: true })
  /** Whoever adds a card may be asked about their invoices first. */
  GetPaymentMethods = new Source(this, TopUpPayment.GetPaymentMethods.outputs(), () => TopUpPayment.GetPaymentMethods(), {
    after: this.GetLocalData_UserPreferences,
  })

  IsInEmptyState = !this.inputs.IsFromOutSide && !visitor.HasUserAlreadyEnter
  /** How the last step ended; it fills the screen until it is read. */
  Result: 'loaded' | 'changed' | 'cancelled' | undefined = undefined
  Task: Task = 'load'
  /** Only a panel names its amount to the card form. */
  IsPanelLeft = this.inputs.IsFromOutSide && this.inputs.ValueSelected > 0
  ValueSelected = this.inputs.ValueSelected
  #untouched = 0
  IsRecurrent = this.inputs.IsRecurrent
  /** The slider says the new amount itself. */
  IsAtSlider = false
  Open: 'selectCard' | 'confirm' | 'cancel' | 'terms' | undefined = undefined
  IsShowPopUpElectronicInvoiceConfirm = false
  /** The cardholder was on the way to the card form when it opened. */
  IsCardNext = false

  get Offer() {
    return this.GetTopUp.answer.Offer
  }
  get Subscription() {
    return this.GetTopUp.answer.ActiveSubscription
  }
  /** What the last payment brought. */
  get Badge() {
    return this.Offer.Badges.find(({ Id }) => Id === this.Subscription.BadgeId)
  }
  /** The last day of its discount, where it brought one. */
  get DiscountUntil() {
    return this.Badge && server.isDiscount(this.Badge.Winnings) ? addDays(this.Subscription.EndDate, -1) : undefined
  }
  get IsInSummary() {
    return this.GetTopUp.answer.IsInResume_ && this.Task === 'load'
  }
  get Amount() {
    const {
      Offer: { Badges, Least, Most },
      RefusedRenewal,
    } = this.GetTopUp.answer
    return Math.min(Math.max(this.ValueSelected || RefusedRenewal.Amount || (Badges[0]?.Start ?? 50), Least), Most)
  }
  get Winnings() {
    return server.badgeFor(this.Offer, this.Amount)?.Winnings ?? ''
  }
  /** The card that pays; none while the pay service can't charge one. */
  get Card() {
    const { CanBrevantaPay, ActiveCard } = this.GetPaymentMethods.answer
    return CanBrevantaPay ? ActiveCard : undefined
  }

  /** Whatever it can do today, the card no longer pays on the day of the next renewal. */
  get IsCardToExpire() {
    const { Recurring, IsOfAnother, EndDate } = this.Subscription
    const renews = this.IsInSummary ? Recurring && !IsOfAnother : this.IsRecurrent || this.Task === 'activate'
    const next = this.GetTopUp.answer.IsInResume_ ? EndDate : addDays(today(), 30)
    const { ActiveCard } = this.GetPaymentMethods.answer
    return renews && (ActiveCard.isExpired || hasExpiredBy(next, ActiveCard))
  }

  OnReady() {
    follow(this, [Load, ChangeRenewal, EndRenewal], this.ReadAgain)
    this.onBack(() => this.Leave(this.Result === 'changed' ? 'go back' : 'close'))
  }

  /** Back from the card form, a change of the renewal goes on where it was left. */
  FetchTopUp() {
    if (this.IsPanelLeft && this.GetTopUp.answer.IsInResume_ && !this.Subscription.IsOfAnother)
      this.Task = this.Subscription.Recurring ? 'edit' : 'activate'
    this.IsPanelLeft = false
  }

  TopUp_OpenTutorial() {
    this.Tutorial.Open()
    Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
  }

  TopUp_OnboardingTutorialSwipe(ItemIndex: number) {
    Log({
      Functionality: 'Tutorial',
      Action: 'Swipe',
      Value: `screen ${ItemIndex}`,
      ActionType: 'screenView',
    })
  }

  Enter() {
    this.IsInEmptyState = false
    visitor.HasUserAlreadyEnter = true
  }

  RangeSliderOnValueChange(Amount: number) {
    this.ValueSelected = Amount
  }

  /** The browser sets the amount at the first touch: a finger that goes on to scroll leaves it as it was. */
  RangeSliderOnTouch() {
    this.#untouched = this.ValueSelected
  }

  RangeSliderOnScroll() {
    this.ValueSelected = this.#untouched
  }

  SwitchIsRecurrentOnChange() {
    this.IsRecurrent = !this.IsRecurrent
    Log({
      Functionality: 'TopUpScreen',
      Action: 'automaticRenewal',
      Value: this.IsRecurrent ? 'on' : 'off',
    })
  }

  async ActivatedBrevantaPay() {
    await this.GetPaymentMethods.refresh()
    Log({ Functionality: 'UseBrevantaPay', Value: 'on' })
  }

  async SelectCard_CardChanged() {
    await this.GetPaymentMethods.refresh()
    this.Open = undefined
  }

  /** Once, and only who gets their invoices on paper. */
  AskForInvoice() {
    if (visitor.IsInvoiceAsked || this.GetLocalData_UserPreferences.answer?.IsElectronicInvoiceOn !== false) return false
    visitor.IsInvoiceAsked = true
    this.TogglePopUpElectronicInvoiceConfirm(true)
    return true
  }

  TogglePopUpElectronicInvoiceConfirm(isOpen: boolean) {
    this.IsShowPopUpElectronicInvoiceConfirm = isOpen
    Log({ Functionality: 'PopUpElectronicInvoiceConfirm', Action: 'open' })
  }

  /** Either answer leads on to where the cardholder was going. */
  async CloseInvoice(settings?: Of<typeof DataStructure_UserPreferencesRec>) {
    if (settings) {
      this.GetLocalData_UserPreferences.answer = settings
      SnackBar(say('Fatura eletrónica ativada', 'Electronic invoices are on'))
    }
    this.TogglePopUpElectronicInvoiceConfirm(false)
    await (this.IsCardNext ? this.GoToCardForm(true) : this.Leave('close'))
  }

  AdicionarCartaoBancarioOnClick() {
    this.Open = undefined
    this.IsCardNext = this.AskForInvoice()
    if (!this.IsCardNext) return this.GoToCardForm(false)
  }

  GoToCardForm(IsShowPopUp: boolean) {
    return this.go('NewPaymentMethod_Adyen_TopUp', {
      IsShowPopUp,
      HasEletronicInvoice: this.GetLocalData_UserPreferences.answer?.IsElectronicInvoiceOn,
      IsFromHomepage: !this.inputs.IsFromMore,
      IsRecurrent: this.IsRecurrent,
      TopUp_ValueSelected: this.IsInSummary ? 0 : this.Amount,
    })
  }

  /** The panel begins with what the top-up has now. An edit may end the renewal, an activation begins it. */
  ChangeRenewal(task: Exclude<Task, 'load'>) {
    // On a new phone too: whoever has a top-up needs no welcome.
    this.Enter()
    this.ValueSelected = Math.trunc(this.Subscription.Amount)
    this.IsRecurrent = this.Subscription.Recurring
    this.Task = task
    if (task === 'activate') Log({ Functionality: 'Summary screen', Action: 'Automatic Renewal', Value: 'activate' })
    Log({ Functionality: 'Edit screen', ActionType: 'screenView' })
  }

  OpenConfirmation() {
    this.Open = 'confirm'
    if (this.Task !== 'load')
      Log({
        Functionality: 'Edit screen',
        Action: this.Task === 'edit' ? 'Edit renewal' : 'Activate renewal',
      })
  }

  CloseSheet() {
    const Functionality = { confirm: 'Confirmation BottomSheet', cancel: 'Cancel BottomSheet', selectCard: '', terms: '' }[
      this.Open ?? 'terms'
    ]
    this.Open = undefined
    if (Functionality) Log({ Functionality, Action: 'go back' })
  }

  Confirm() {
    const {
      Amount,
      IsRecurrent,
      Offer: { Level },
      Winnings: Level_code,
    } = this
    if (this.Task === 'load') {
      const TopUP_CreateSubscriptions = { Level, Level_code, Amount, Recurring: IsRecurrent, External_code: '', External_level_code: '' }
      return this.Book(Load, { TopUP_CreateSubscriptions, Amount }, () => {
        this.Result = 'loaded'
      })
    }
    const Recurring = this.Task === 'activate' || IsRecurrent
    return this.Book(ChangeRenewal, { ValueSelected: Amount, IsInEdit: this.Task === 'edit', IsRecurrent: Recurring }, () => {
      this.Renewal({ Amount, Recurring })
      this.Result = 'changed'
    })
  }

  CancelRenovation() {
    return this.Book(EndRenewal, {}, () => {
      this.Renewal({ Recurring: false })
      this.Result = 'cancelled'
    })
  }

  /** The screen's own copy takes what the back end has booked. Without a renewal and without a discount nothing is left to sum up. */
  Renewal(booked: { Amount?: number; Recurring: boolean }) {
    this.GetTopUp.answer = {
      ...this.GetTopUp.answer,
      IsInResume_: booked.Recurring || this.DiscountUntil !== undefined,
      ActiveSubscription: { ...this.Subscription, ...booked },
    }
  }

  Book<I, O extends { Success: boolean; Message?: string; ErrorMessage?: string }, K>(
    step: Step<I, O, K>,
    given: Partial<I & K>,
    next: () => void,
  ) {
    return this.busy(async () => {
      const outcome = await once(step, given, ({ Message, ErrorMessage }) => {
        this.Open = undefined
        SnackBar(
          Message || ErrorMessage || say('Não ficou feito e não foi cobrado nada.', 'It didn’t go through, and nothing was charged.'),
          6000,
        )
        return this.ReadAgain()
      })
      if (!outcome) return
      this.Open = undefined
      next()
    })
  }

  /** Another phone, or an earlier step, may have changed what there is. */
  async ReadAgain() {
    this.Task = 'load'
    await Promise.all([this.GetTopUp.refresh(), this.GetBalanceDetails.refresh(), this.GetPaymentMethods.refresh()])
  }

  /** From a result to the top-up as it stands now. */
  async SeeSummary() {
    const wasCancelled = this.Result === 'cancelled'
    this.Task = 'load'
    this.Result = undefined
    if (!wasCancelled) await this.GetBalanceDetails.refresh()
    Log({ Functionality: wasCancelled ? 'Cancel Screen' : 'Success screen', Action: 'next' })
  }

  /** What was loaded is read in peace: the question comes to who has done so and goes on. */
  Close() {
    if (this.Result !== 'loaded' || !this.AskForInvoice()) return this.Leave('close')
  }

  async Leave(Action: string) {
    Log({
      Functionality: this.Result === 'cancelled' ? 'Cancel screen' : this.Result ? 'Success screen' : 'Summary screen',
      Action,
    })
    await this.backTo(originOf(this.inputs) ?? 'HomePage')
  }
}

/** One thing at a time fills the screen. */
function content(page: TopUp) {
  if (!page.GetTopUp.isReady)
    return (
      <>
        {head(page)}
        {page.GetTopUp.status === 'failed' ? <LoadingFailed of={page.GetTopUp} onClick={page.ReadAgain} /> : <CardSkeleton />}
      </>
    )
  if (page.Tutorial.isOpen)
    return (
      <TopUp_OnboardingTutorial
        offer={page.Offer}
        isAsked={page.Tutorial.isAsked}
        OnSwipe={page.TopUp_OnboardingTutorialSwipe}
        OnFinish={page.Tutorial.Close}
      />
    )
  if (page.Result) return result(page, page.Result)
  if (page.IsInSummary)
    return (
      <>
        {head(page)}
        {summary(page)}
      </>
    )
  return page.IsInEmptyState ? (
    welcome(page)
  ) : (
    <>
      {head(page)}
      {amountPanel(page)}
    </>
  )
}

function foot(page: TopUp) {
  if (!page.GetTopUp.isReady || page.Tutorial.isOpen || page.Result) return
  if (page.IsInSummary) return summaryFoot(page)
  return !page.IsInEmptyState && amountFoot(page)
}

export default screen(Inputs, TopUp, page => (
  <Layout IsStatusBarRed={!page.Tutorial.isOpen} OnSyncComplete={page.GetBalanceDetails.again} footer={foot(page)}>
    {content(page)}
    {sheets(page)}
  </Layout>
))
