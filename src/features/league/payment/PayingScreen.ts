import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { Balance } from '../../../localdb/documents'
import { clock, DoneBefore, type Endpoint, type InputsOf, NotConfirmed, say, Source } from '../../../runtime'
import { SnackBar, SnackBar_Hide } from '../../../services/messages'
import { lastOutcome, once } from '../../../services/once'
import { LeagueScreen, Log } from '../flow'
import type { Fixture } from '../match'

/** The payment step of every purchase: a bank card pays, and the invoice comes by e-mail. */
export abstract class PayingScreen<I extends { IsFromDeepLink: boolean; IsFromHomepage: boolean }> extends LeagueScreen<I> {
  abstract get Match(): Fixture
  abstract get PaymentCalls(): typeof FootballLeaguePayment.FootballLeague_Detail
  /** With them the card form brings the cardholder back. */
  abstract get CardFormInputs(): InputsOf<'NewPaymentMethod_Adyen'>
  abstract get Amount(): number
  /** On whose side the places are; empty where that makes no difference. */
  abstract get Side(): string

  GetPaymentMethods = new Source(
    this,
    FootballLeaguePayment.FootballLeague_Detail.GetPaymentMethods.outputs(),
    () => this.PaymentCalls.GetPaymentMethods(),
    { onDemand: true },
  )
  Balance = new Source(this, undefined, Balance.find)

  /** What is held waits until then, by this phone's clock. */
  HeldUntil = 0
  IsInPayment = false
  Open: 'selectCard' | 'confirm' | undefined = undefined
  /** The payment was sent, and nobody knows what became of it. */
  IsUnknown = false
  IsElectronicInvoiceOn = false
  EletronicInvoiceEmail = ''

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

  /** Whether there is a card is known before anybody is asked to pay. */
  async EnterPayment() {
    await this.GetPaymentMethods.refresh()
    this.IsInPayment = true
    this.ScrollToTop()
  }

  FootballLeague_ChangeUseBalance() {
    SnackBar(say('Os jogos são pagos com cartão bancário.', 'Matches are paid for by bank card.'))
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

  /** Whatever is tapped or lost, it is paid once. While nobody knows, the same button asks, and pays nothing. */
  Settle<I, O>(endpoint: Endpoint<I, O>, inputs: Partial<I>, next: (outcome: O) => unknown) {
    return this.busy(async () => {
      // What was said of an earlier try is over.
      SnackBar_Hide()
      try {
        const outcome = await (this.IsUnknown ? lastOutcome(endpoint) : once(endpoint, inputs))
        this.IsUnknown = false
        this.Open = undefined
        if (!outcome)
          return SnackBar(
            say(
              'Não ficou feito e não foi cobrado nada. Pode tentar outra vez.',
              'It wasn’t done and nothing was charged. You can try again.',
            ),
            6000,
          )
        await next(outcome)
      } catch (error) {
        if (error instanceof NotConfirmed) {
          this.IsUnknown = true
          return
        }
        if (!(error instanceof DoneBefore)) throw error
        // It was paid before the app was closed: what was bought says so better than a notice.
        this.Open = undefined
        await this.backTo('FootballLeague_Vouchers')
      }
    })
  }

  /** The card may have expired, or have been taken away on another phone: the cards are read again. */
  PaymentRefused() {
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
    const { CompetitionId, MatchWeekId } = this.Match,
      { IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.backTo('FootballLeague', { CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage })
  }
}
