import { once, openOne } from '../../../app/steps/once'
import type { Step } from '../../../app/steps/step'
import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { clock, type InputsOf, type Long, say, Source } from '../../../runtime'
import { findBalance } from '../../../services/balance'
import { SnackBar } from '../../../services/messages'
import { celebrate } from '../../../ui/celebrate'
import { Log, MatchScreen } from '../flow'
import type { Fixture } from '../match'

/** What stops a purchase, or asks something on the way. */
type Popup = 'OutOfStock' | 'VouchersExpired' | 'VouchersStillReserved' | 'NotAllVouchersAvailable' | 'NotTogether' | 'LoseAllVouchers'

interface Purchase {
  GameId: string
  IsFromDeepLink: boolean
  IsFromHomepage: boolean
}

/** Every purchase: places are held for some minutes, a bank card pays for them, and the invoice comes by e-mail. */
export abstract class PayingScreen<I extends Purchase, O extends { Success: boolean; IsExpired: boolean }> extends MatchScreen<I> {
  abstract get Match(): Fixture
  /** The step that pays. */
  abstract get Payment(): Step<{}, O, { GameId: Long; Match: string; Amount: number }>
  abstract get PaymentCalls(): typeof FootballLeaguePayment.FootballLeague_Detail
  /** With them the card form brings the cardholder back. */
  abstract get CardFormInputs(): InputsOf<'NewPaymentMethod_Adyen'>
  abstract get Amount(): number
  /** On whose side the places are; empty where that makes no difference. */
  abstract get Side(): string
  /** The time is over. */
  abstract CloseVouchersExpired(): unknown
  /** The cardholder goes back, and others may have the places. */
  abstract LoseAllVouchers(): unknown
  abstract ShowBought(outcome: O): void

  GetPaymentMethods = new Source(
    this,
    FootballLeaguePayment.FootballLeague_Detail.GetPaymentMethods.outputs(),
    () => this.PaymentCalls.GetPaymentMethods(),
    { onDemand: true },
  )
  Balance = new Source(this, undefined, findBalance)

  /** What is held waits until then, by this phone's clock. */
  HeldUntil = 0
  IsInPayment = false
  Popup: Popup | undefined = undefined
  Open: 'selectCard' | 'confirm' | undefined = undefined
  /** It is paid, and what was bought stands there. */
  IsInConfirmation = false
  IsElectronicInvoiceOn = false
  EletronicInvoiceEmail = ''

  /** Who plays whom. */
  get MatchName() {
    return `${this.Match.TeamHomeLabel} – ${this.Match.TeamAwayLabel}`
  }
  /** The card that pays; none while the pay service can't charge one. */
  get Card() {
    const { CanBrevantaPay, ActiveCard } = this.GetPaymentMethods.answer
    return CanBrevantaPay ? ActiveCard : undefined
  }
  get CanPay() {
    return this.Card !== undefined && this.IsElectronicInvoiceOn
  }

  HoldFor(SecondsLeft: number) {
    this.HeldUntil = clock() + 1000 * SecondsLeft
  }

  /** While the places are being held, the cards are read. Where that fails, the way to the payment asks once more. */
  AskForCards() {
    return this.GetPaymentMethods.refresh().then(
      () => true,
      () => false,
    )
  }

  /** Whether there is a card is known before anybody is asked to pay. */
  async EnterPayment(areCardsRead?: Promise<boolean>) {
    if (!(await areCardsRead)) await this.GetPaymentMethods.refresh()
    this.IsInPayment = true
    this.ScrollToTop()
  }

  FootballLeague_HasEletronicInvoice(invoice: { HasEletronicInvoice: boolean; Email: string }) {
    this.IsElectronicInvoiceOn = invoice.HasEletronicInvoice
    this.EletronicInvoiceEmail = invoice.Email
  }

  async FootballLeague_ActivatedBrevantaPay() {
    Log({ Functionality: 'UseBrevantaPay', Value: 'on' })
    await this.GetPaymentMethods.refresh()
  }

  async FootballLeague_SelectCardCardChanged() {
    await this.GetPaymentMethods.refresh()
    this.BottomSheet_Close()
  }

  AdicionarCartaoBancarioOnClick() {
    return this.go('NewPaymentMethod_Adyen', { ...this.CardFormInputs, IsFromFootballLeague: true })
  }

  BottomSheet_Close() {
    const closed = this.Open
    this.Open = undefined
    if (closed) Log({ Functionality: closed === 'confirm' ? 'ConfirmPayment' : 'ChangeBankCards', Action: 'close' })
  }

  Pay() {
    return this.busy(async () => {
      const outcome = await once(this.Payment, { ...this.Game, Amount: this.Amount, Match: this.MatchName }, ({ IsExpired }) => {
        this.Open = undefined
        if (!IsExpired) return this.PaymentRefused()
        this.Popup = 'VouchersExpired'
      })
      if (!outcome) return
      this.Open = undefined
      this.ShowBought(outcome)
      this.IsInConfirmation = true
      this.ScrollToTop()
      void celebrate()
    })
  }

  /** Nobody knows yet whether it is paid. */
  IsUnsettled() {
    return openOne(this.Payment, this.Game) !== undefined
  }

  /** A payment that runs is the back end's to judge. */
  CountdownFinished() {
    if (!this.isBusy && !this.IsUnsettled()) this.Popup = 'VouchersExpired'
  }

  CancelarLoseAllVouchers() {
    this.Popup = undefined
    Log({ Functionality: 'CancelLoseAllVouchers', Action: 'close' })
  }

  /** The card may have expired, or have been taken away on another phone: the cards are read again. */
  PaymentRefused(): unknown {
    SnackBar(
      say(
        'O pagamento foi recusado e não foi cobrado nada. Pode escolher outro cartão.',
        'The payment was refused and nothing was charged. You can choose another card.',
      ),
      6000,
    )
    return this.GetPaymentMethods.refresh()
  }

  async ConcluirOnClick() {
    Log({ Functionality: 'SuccessScreen', Action: 'Finish' })
    await this.ToMatch()
  }

  ToMatch() {
    const { Id, CompetitionId, MatchWeekId } = this.Match,
      { IsFromDeepLink, IsFromHomepage } = this.inputs
    // Where the match couldn't be read, the list stands as it was left.
    return this.backTo('FootballLeague', { ...(Id !== 0 && { CompetitionId, MatchWeekId }), IsFromDeepLink, IsFromHomepage })
  }
}
