/*
 * Shows one movement as a receipt, with what can follow from it: invoice, return receipt, coupon
 * recovery and rating. The detail comes from what the phone knows, and a successful network check
 * refreshes it. Until a detail has come, the row from the list or an example fills the receipt; if
 * none comes, the list's row or an explanation stays, with a button to try again. Coupon recovery
 * waits for the network check, because it needs both its outcome and the refreshed detail. The
 * rating runs on three shared fields: the step, the chosen score and whether that score was sent.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { follow } from '../../app/steps/once'
import { BrandSign } from '../../blocks/BrandSign'
import { Badge_Label } from '../../blocks/labels'
import { Face } from '../../blocks/FaceScale'
import * as server from '../../contracts/endpoints/purchases'
import { isPurchase, isReturn } from '../../contracts/movements'
import { AccountTransactionType } from '../../contracts/records/tables'
import { RatingLogRec } from '../../contracts/records/Velmora_Logs_CS'
import { LocalTransactionDetail } from '../../localdb/entities'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import {
  boolean,
  CommunicationError,
  dayOf,
  formatMoney,
  integer,
  long,
  longDate,
  type Of,
  record,
  say,
  screen,
  Source,
  text,
} from '../../runtime'
import { RecoveryCoupons_Check } from './recovery/recovery'
import { failureText, GetMessage } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Figure } from '../../ui/Figure'
import { readOn } from '../../ui/focus'
import { Header } from '../../ui/Header'
import { NextIcon, RetryIcon, TicketIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { ReceiptIcon, ReturnIcon } from '../../ui/moreIcons'
import { Receipt } from '../../ui/Paper'
import { EmptyState, whenRead } from '../../ui/states'
import { PurchaseScreen } from './flow'
import { isRecovered, readKnown, TransactionNetworkStatus } from './opening'
import { GetBrandById, GetLocalPostTransactionRatingCampaigns, GetLocalTransactionById, GetLocalTransactionsByApiId } from './queries'
import { campaignOf } from './ratings/campaigns'
import { logRating, ratePurchase } from './ratings/rate'
import { RatingFeedbackLayout, type Feedback } from './ratings/RatingFeedbackLayout'
import { NormalizeRating, RatingScale } from './ratings/RatingScale10'
import { RecoverCoupons } from './recovery/steps'
import { TransactionDetailsByType } from './TransactionDetailsByType'
import css from './TransactionDetail.module.css'

const Page = 'TransactionDetail'
const Log = logOf(Page)

const Inputs = record({
  TransactionId: text(),
  InsigniaId: long(),
  AccountTransactionTypeId: integer(AccountTransactionType.compra),
  IsRecoveredTransaction: boolean(),
  TransactionTypeLabel: text(),
})

type Detail = Of<typeof LocalTransactionDetail>

/**
 * Where the rating stands: choosing a score, being thanked, or giving reasons in a sheet. The
 * numbers are only compared for equality, so their order carries no meaning.
 */
const steps = { rate: 1, thanks: 2, reasons: 3 }

class TransactionDetail extends PurchaseScreen<Of<typeof Inputs>> {
  /**
   * The query gives a list, of which the first row counts. With no row the answer is undefined,
   * and the getters below test for that.
   */
  GetLocalTransactionById = new Source(this, undefined, async () => (await GetLocalTransactionById(this.inputs.TransactionId))[0])
  GetLocalInsigniaExtendedById = new Source(this, undefined, async () => (await GetBrandById(this.inputs.InsigniaId))[0])
  GetLocalPostTransactionRatingCampaigns = new Source(this, [], GetLocalPostTransactionRatingCampaigns)
  /**
   * The answer is a record from the start, so getters can read its fields at any time. Whether a
   * purchase has really come is told by its TransactionApiId, which the screen tests.
   */
  GetLocalTransactionDetailsByTransactionApiId = new Source<Detail>(this, LocalTransactionDetail(), () => this.ReadDetail())
  /** What the phone knows stands, until the back end has told what is new. */
  TransactionNetworkStatus = new Source(this, { ErrorMessage: '', AuditRetour: '' }, () => this.ReadNews(), { failsQuietly: true })
  /**
   * Has to come after the network status: ValidateRecovery reads that source's status and answer,
   * and also the date and amount of the detail that the check refreshes.
   */
  CanRecoveryCoupons = new Source(this, false, () => this.ValidateRecovery(), { after: this.TransactionNetworkStatus, failsQuietly: true })
  GetRatingLogsByTransactionId = new Source(
    this,
    { List: [] },
    () => server.GetRatingLogsByTransactionId({ TransactionId: this.inputs.TransactionId }),
    { failsQuietly: true },
  )
  GetRatingCampaignInfo = new Source(
    this,
    undefined,
    async () => (await server.GetRatingCampaignInfo({ TransactionId: this.inputs.TransactionId })).ActiveCampaign,
    { failsQuietly: true },
  )
  /**
   * On demand, because the options depend on the score: SubmitEvaluation asks for them after a
   * score has been sent. The score is read when the call is made, not when the source is built.
   */
  GetFeedbackOptions = new Source(
    this,
    undefined,
    () => server.GetFeedbackOptions({ TransactionId: this.inputs.TransactionId, CurrentSelectedRating: this.CurrentSelectedRating }),
    { onDemand: true, failsQuietly: true },
  )

  RatingPopupStep = steps.rate
  /**
   * Zero means that no score is chosen. It hides the submit button and, for a purchase that was
   * rated before, the whole rating section.
   */
  CurrentSelectedRating = 0
  /** The score is with the store. */
  IsRated = false
  /**
   * Copied from the inputs into a field of its own, because ReadDetail may find out later that the
   * purchase was recovered.
   */
  IsRecoveredTransaction = this.inputs.IsRecoveredTransaction

  get Detail() {
    return this.GetLocalTransactionDetailsByTransactionApiId.answer
  }
  /** What the list of purchases told of it: that stands also where the rest never came. */
  get Listed() {
    const row = this.GetLocalTransactionById.answer
    // Once the back end has answered with an error message, the row no longer stands in for the
    // detail, and `unknown` shows that message instead.
    if (!row || this.TransactionNetworkStatus.answer.ErrorMessage) return
    // `Date` is the row's field here and hides the global Date inside this getter.
    const { Amount, Date, TransactionReason: ReasonCodeDesc, TransactionTypeId } = row.LocalTransaction
    // The row has a day without a time, so noon in UTC is added: 2026-03-04 becomes
    // 2026-03-04T12:00:00.000Z. Noon falls on the same local day in zones from UTC-12 to just
    // below UTC+12, where midnight would slip to the day before anywhere west of Greenwich.
    return LocalTransactionDetail({
      Amount,
      ReasonCodeDesc,
      UsedOrbelleToPay: TransactionTypeId === AccountTransactionType.compraOrbelle,
      TransactionDate: `${Date}T12:00:00.000Z`,
      RetailStoreName: row.LocalStore.Name,
    })
  }
  get Brand() {
    return this.GetLocalInsigniaExtendedById.answer
  }
  /**
   * Goes by the kind passed to the screen, so it holds before anything has been read.
   */
  get IsPurchase() {
    return isPurchase(this.inputs.AccountTransactionTypeId)
  }

  /** The campaign in force, as the back end says; until it does, as the phone has it. */
  get Campaign() {
    const active = this.GetRatingCampaignInfo.answer
    // An active campaign without an ID counts as none. The phone's own campaigns are then searched
    // by the brand's Code_Upper, which is undefined until the brand has been read.
    return active?.ID ? active : campaignOf(this.GetLocalPostTransactionRatingCampaigns.answer, this.Brand?.LocalInsignia.Code_Upper)
  }

  /** Nobody is asked twice. */
  get IsToRate() {
    // Either sign is enough: a score on the purchase's own row or an entry in the rating logs.
    // With no Rating on the row but one log, the purchase counts as rated.
    const isRated =
      (this.GetLocalTransactionById.answer?.LocalTransaction.Rating ?? 0) > 0 || this.GetRatingLogsByTransactionId.answer.List.length > 0
    // The last test keeps the section in place for somebody who is rating right now. Without it, a
    // refreshed row or log that holds the new score would take the thanks off the screen.
    return (
      this.IsPurchase &&
      (this.Brand?.LocalInsigniaExtended.HasPostTransactionRating ?? false) &&
      (!isRated || this.CurrentSelectedRating > 0)
    )
  }

  OnReady() {
    this.onBack(this.BackOnClick)
    // Its coupons may come after the cardholder has gone back here.
    follow(this, [RecoverCoupons], () => this.GetLocalTransactionDetailsByTransactionApiId.refresh(), {
      AuditTrailNumber: this.inputs.TransactionId,
    })
  }

  async ReadDetail(): Promise<Detail> {
    const { TransactionId, AccountTransactionTypeId } = this.inputs
    const detail = await readKnown(TransactionId)
    // Without a DocumentId there is nothing to look for, so `earlier` stays undefined and
    // isRecovered gets no earlier id. Where several rows are found, only the first one counts.
    const [earlier] = detail.DocumentId ? await GetLocalTransactionsByApiId(detail.DocumentId, TransactionId) : []
    // `||=` can turn the flag on but never off: once it is true, isRecovered is not asked again
    // and a later refresh leaves it standing.
    this.IsRecoveredTransaction ||= isRecovered(earlier?.LocalTransactionDetail.TransactionApiId, TransactionId, AccountTransactionTypeId)
    return detail
  }

  /**
   * The bare TransactionNetworkStatus below is the imported call, while the field of that name is
   * the source that runs this method. A refusal is an ordinary answer that carries its
   * ErrorMessage; an Exception is thrown, so that the source fails.
   */
  async ReadNews() {
    const {
      Success,
      Exception,
      ErrorMessage,
      Response: { AuditRetour },
    } = await TransactionNetworkStatus(this.inputs.TransactionId)
    // Back online, it is asked for again.
    if (Exception) throw new CommunicationError('The purchase didn’t come')
    // Awaited so that the check ends only when the detail has been read again. Otherwise
    // ValidateRecovery could work with the old date and amount, and the screen could report a
    // purchase missing that is just arriving.
    if (Success) await this.GetLocalTransactionDetailsByTransactionApiId.refresh()
    return { ErrorMessage, AuditRetour }
  }

  /** A purchase that was put right before gets no more coupons. */
  async ValidateRecovery() {
    const { TransactionId: AuditTrailNumber, InsigniaId } = this.inputs
    const { TransactionDate, Amount: TransactionValue } = this.Detail,
      { status, answer } = this.TransactionNetworkStatus
    // The tests run in this order so that each can spare the next: a check that didn't get through
    // or an AuditRetour with any text ends it without a call, and RecoveryCoupons_Check is asked
    // before the back end has to validate the purchase. An AuditRetour of spaces alone counts as
    // empty.
    if (status !== 'fetched' || answer.AuditRetour.trim() || !(await RecoveryCoupons_Check(InsigniaId)).CanRecovery) return false
    return (await server.ValidateRecovery({ TransactionDate: dayOf(TransactionDate), InsigniaId, AuditTrailNumber, TransactionValue }))
      .CanRecoveryCupon
  }

  BackOnClick() {
    return this.backTo('Transactions')
  }

  GoToInvoice() {
    return this.go('TransactionShowInvoice', { TransactionId: this.inputs.TransactionId })
  }

  GoToReturnReceipt() {
    return this.go('TransactionReturnReceipt', { TransactionId: this.inputs.TransactionId })
  }

  /**
   * Takes the day, store and amount from Detail, which holds nothing useful until it has been
   * read. The row that calls this is drawn by `whole`, so a TransactionApiId has come by then.
   */
  GoToCouponRecovery() {
    const { TransactionId: AuditTrailNumber, InsigniaId } = this.inputs
    return this.go('CouponRecovery', {
      Date: dayOf(this.Detail.TransactionDate),
      InsigniaId,
      Store: this.Detail.RetailStoreName,
      AuditTrailNumber,
      TransactionValue: this.Detail.Amount,
    })
  }

  SetStep(Step: number) {
    this.RatingPopupStep = Step
  }

  DialOnClick(DialNumber: number) {
    // A score that was sent is final: later taps on the scale neither change it nor get logged.
    if (this.IsRated) return
    this.CurrentSelectedRating = DialNumber
    Log({
      Functionality: 'RateTransaction',
      Action: 'select rating',
      Value: `${this.inputs.TransactionId} ${DialNumber}`,
    })
  }

  /** An opinion can't be taken back: a tap beside the receipt's rows sends none. Where the score asks for reasons, they may follow. */
  SubmitEvaluation() {
    return this.busy(async () => {
      // Set before the options are fetched, so that the scale and the button are already locked
      // during that wait.
      this.IsRated = await this.Rate()
      // A score that didn't get through is cleared. The submit button goes with it, and the scale
      // is open for a new choice.
      if (!this.IsRated) {
        this.CurrentSelectedRating = 0
        return
      }
      // Awaited because the next test reads the answer. Without Morefeedback the options are never
      // asked for, their answer stays undefined and the rating ends at once.
      if (this.Campaign.Morefeedback) await this.GetFeedbackOptions.refresh()
      if (this.GetFeedbackOptions.answer?.HasFeedbackForGivenRating) this.SetStep(steps.reasons)
      else this.EndRating()
    })
  }

  /**
   * Built anew on each read, so it carries the score and campaign of that moment.
   */
  get Rating() {
    return RatingLogRec({ TransactionId: this.inputs.TransactionId, CampaignId: this.Campaign.ID, Rating: this.CurrentSelectedRating })
  }

  /**
   * The feedback is spread last, so its Rating wins over the selected one: with 3 selected and a
   * feedback of 2, 2 is sent. Without feedback the spread adds nothing.
   */
  Rate(feedback?: Feedback) {
    return ratePurchase(server.RatingLog_Create, { ...this.Rating, ...feedback })
  }

  async SendFeedback(feedback: Feedback) {
    // If the feedback isn't accepted, the step stays at reasons and the sheet stays open.
    if (!(await this.Rate(feedback))) return
    // The face in the thanks is drawn from this field, so it has to take over the score that went
    // with the reasons.
    this.CurrentSelectedRating = feedback.Rating
    this.EndRating(feedback)
  }

  /**
   * Also runs when the sheet is closed without reasons, as the score itself was sent before. Going
   * back to the rate step closes the sheet at once; the thanks follow after the delay.
   */
  EndRating(feedback?: Feedback) {
    this.SetStep(steps.rate)
    logRating({ ...this.Rating, ...feedback }, this.Detail.RetailStoreId, this.Campaign.CampaignName)
    this.after(1000, () => this.SetStep(steps.thanks))
  }
}

/**
 * The scale is drawn in the reasons step too, so the chosen score stays visible behind the sheet,
 * with its button disabled by IsRated.
 */
const rating = (page: TransactionDetail) => (
  <section class={css.rating}>
    {page.RatingPopupStep === steps.thanks ? (
      <>
        <Face rating={NormalizeRating(page.CurrentSelectedRating, page.Campaign.ScaleMaximumRating)} />
        <h2 ref={readOn}>{say('Obrigado pela sua opinião!', 'Thank you for your feedback!')}</h2>
      </>
    ) : (
      <>
        <h2>{say('Como correu esta compra?', 'How was this purchase?')}</h2>
        <p>{page.Campaign.Description}</p>
        <RatingScale
          Rating={page.CurrentSelectedRating}
          ScaleMaximumRating={page.Campaign.ScaleMaximumRating}
          OnRatingChange={({ NewRating }) => page.DialOnClick(NewRating)}
        />
        {page.CurrentSelectedRating > 0 && (
          <Button disabled={page.IsRated} onClick={page.SubmitEvaluation}>
            {say('Avaliar com', 'Rate it')} {page.CurrentSelectedRating}
          </Button>
        )}
      </>
    )}
  </section>
)

/**
 * Serves the full detail, the list's row and the example alike. With isComing only the facts
 * become a placeholder, for when the upper part is already real.
 */
const receipt = (page: TransactionDetail, detail: Detail, isComing = false) => {
  const { inputs, Brand } = page
  // The balance lines go before those of the movement's kind. An amount of zero puts false in
  // place of its line: EarnedAmount 3.85 gives a line, UsedAmount 0 gives false.
  const facts = (
    <TransactionDetailsByType
      {...detail}
      AccountTransactionTypeId={inputs.AccountTransactionTypeId}
      TransactionReason={detail.ReasonCodeDesc}
      before={[
        detail.EarnedAmount > 0 && [
          say('Ganhou em saldo', 'Added to your balance'),
          <strong class={css.won}>+{formatMoney(detail.EarnedAmount)}</strong>,
        ],
        detail.UsedAmount > 0 && [say('Pagou com saldo', 'Paid with balance'), formatMoney(detail.UsedAmount)],
      ]}
    />
  )
  // The brand's name comes first; until the brand is read, or where it is unknown, the store's
  // name takes its place.
  return (
    <Receipt>
      <BrandSign brand={Brand?.LocalInsignia} size={56} />
      <h2 class={css.brand}>{Brand?.LocalInsignia.Name ?? detail.RetailStoreName}</h2>
      <Figure>{formatMoney(detail.Amount)}</Figure>
      <p class={css.date}>{longDate(dayOf(detail.TransactionDate), '')}</p>
      {inputs.AccountTransactionTypeId !== AccountTransactionType.compra && <p class={css.date}>{inputs.TransactionTypeLabel}</p>}
      {page.IsRecoveredTransaction && <Badge_Label isGreen>{say('Compra recuperada', 'Recovered purchase')}</Badge_Label>}
      {isComing ? (
        <div class={css.coming}>
          <EasyPlaceholder>{facts}</EasyPlaceholder>
        </div>
      ) : (
        facts
      )}
    </Receipt>
  )
}

/**
 * Each row hangs on its own source: the invoice on the detail's URL, the return receipt on the
 * kind and the brand, the coupons on ValidateRecovery. Rows can therefore join one by one while
 * the receipt is already showing.
 */
const whole = (page: TransactionDetail, detail: Detail) => (
  <>
    {receipt(page, detail)}
    {page.IsToRate && rating(page)}
    <ul class={css.more}>
      {detail.TransactionUrlPdf && (
        <li>
          <ListItem
            start={<ReceiptIcon />}
            title={say('Ver a fatura', 'See the invoice')}
            end={<NextIcon size={20} />}
            onClick={page.GoToInvoice}
          />
        </li>
      )}
      {page.IsPurchase && page.Brand?.LocalInsignia.CanReturnReceipt && (
        <li>
          <ListItem
            start={<ReturnIcon />}
            title={say('Talão de troca e devolução', 'Exchange and return receipt')}
            end={<NextIcon size={20} />}
            onClick={page.GoToReturnReceipt}
          />
        </li>
      )}
      {page.CanRecoveryCoupons.answer && (
        <li>
          <ListItem
            start={<TicketIcon />}
            title={say('Recuperar cupões', 'Recover coupons')}
            detail={say('Esqueceu-se de algum?', 'Did you forget one?')}
            end={<NextIcon size={20} />}
            onClick={page.GoToCouponRecovery}
          />
        </li>
      )}
    </ul>
    <RatingFeedbackLayout
      Page="TransactionDetail"
      isOpen={page.RatingPopupStep === steps.reasons}
      options={page.GetFeedbackOptions.answer?.ActiveCampaign.Campaign_MoreFeedback ?? []}
      Rating={page.CurrentSelectedRating}
      ScaleMaximumRating={page.Campaign.ScaleMaximumRating}
      OnSend={page.SendFeedback}
      OnClose={() => page.EndRating()}
    />
  </>
)

/**
 * Fills the placeholder. Its card number and earned amount are also lent to a receipt made from
 * the list's row, which has neither, so that those lines already take up their room.
 */
const example = LocalTransactionDetail({
  Amount: 64.12,
  RetailStoreName: 'Brevanta Solum',
  CardNumber: '2610004829107',
  TransactionDate: '2026-12-20T12:00:00.000Z',
  EarnedAmount: 3.85,
})

/**
 * One refresh retries both reads, because ReadNews refreshes the detail itself when the check
 * succeeds.
 */
const again = ({ TransactionNetworkStatus }: TransactionDetail) => (
  <Button look="soft" onClick={() => TransactionNetworkStatus.refresh()}>
    {GetMessage('TryAgainText')}
  </Button>
)

const listed = (page: TransactionDetail, detail: Detail) => (
  <>
    {receipt(page, detail)}
    <EmptyState picture={<RetryIcon />} title={say('O resto ainda não chegou', 'The rest hasn’t arrived yet')} text={failureText()}>
      {again(page)}
    </EmptyState>
  </>
)

/**
 * What the back end said comes before the general advice to open the purchase online.
 */
const unknown = (page: TransactionDetail) => (
  <EmptyState
    picture="/art/advantages/receipts.svg"
    title={say('Não temos esta compra no telemóvel', 'This purchase isn’t on your phone')}
    text={
      page.TransactionNetworkStatus.answer.ErrorMessage ||
      say(
        'Abra-a uma vez com Internet. Depois fica aqui, mesmo sem ligação.',
        'Open it once with a connection. After that it stays here, even offline.',
      )
    }>
    {again(page)}
  </EmptyState>
)

/** What the list told of it stands at once. */
const coming = (page: TransactionDetail) =>
  page.Listed ? (
    receipt(page, { ...page.Listed, CardNumber: example.CardNumber, EarnedAmount: example.EarnedAmount }, true)
  ) : (
    <EasyPlaceholder>{receipt(page, example)}</EasyPlaceholder>
  )

/**
 * A kind that is neither purchase nor return gets the general word, so the header has a title for
 * each number.
 */
const titleOf = (type: number) =>
  isPurchase(type) ? say('Compra', 'Purchase') : isReturn(type) ? say('Devolução', 'Return') : say('Movimento', 'Transaction')

export default screen(Inputs, TransactionDetail, page => (
  <Layout header={<Header title={titleOf(page.inputs.AccountTransactionTypeId)} start={<MenuIconBack BackEvent={page.BackOnClick} />} />}>
    <NavigationLog Page={Page} />
    <div class={css.purchase}>
      {whenRead(page.GetLocalTransactionDetailsByTransactionApiId, coming(page), detail => {
        // A detail that is there wins whatever the network check says, so a purchase kept on the
        // phone shows in full offline.
        if (detail.TransactionApiId) return whole(page, detail)
        // Only a check that has ended may declare the detail missing. Before that, an empty detail
        // may still be filled by ReadNews.
        if (!/fetched|failed/.test(page.TransactionNetworkStatus.status)) return coming(page)
        return page.Listed ? listed(page, page.Listed) : unknown(page)
      })}
    </div>
  </Layout>
))
