/*
 * Shows what is needed to exchange or return a purchase: the days left, a barcode and the facts of
 * the purchase, which can be shared as a PDF. The purchase is read after its local row, while the
 * limit and the barcode come from a separate call, so either part can show first. The days left
 * then decide the page: barcode and share button while there is time, a stamp when it is too late,
 * or a sheet leading back when there is no date at all.
 */
import type { ComponentChildren } from 'preact'
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout_Blank } from '../../app/frames/blank'
import { BrandSign } from '../../blocks/BrandSign'
import { GetReturnReceipt } from '../../contracts/endpoints/purchases'
import { LocalTransactionDetail } from '../../localdb/entities'
import { NavigationLog } from '../../logging/NavigationLog'
import { shareFile } from '../../platform/files'
import {
  addDays,
  countOf,
  type Day,
  daysBetween,
  formatDate,
  formatMoney,
  isNullDate,
  nullDate,
  type Of,
  record,
  say,
  screen,
  Source,
  text,
  today,
} from '../../runtime'
import { makePdf } from '../../services/documents'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Facts } from '../../ui/Facts'
import { Foot } from '../../ui/Foot'
import { ShareIcon } from '../../ui/moreIcons'
import { Receipt } from '../../ui/Paper'
import { whenRead } from '../../ui/states'
import { Digits } from '../../ui/Words'
import { PurchaseScreen } from './flow'
import { readDetail } from './opening'
import { GetLocalTransactionById } from './queries'
import css from './TransactionReturnReceipt.module.css'

const Inputs = record({ TransactionId: text() })

/** So many calendar days are left to take something back. On the limit's own day it is too late. */
export const daysToReturn = (DateLimitToReturn: Day, day = today()) => daysBetween(day, DateLimitToReturn)

class TransactionReturnReceipt extends PurchaseScreen<Of<typeof Inputs>> {
  GetLocalTransactionById = new Source(this, undefined, async () => (await GetLocalTransactionById(this.inputs.TransactionId))[0])
  GetLocalTransactionDetailsByTransactionApiId = new Source(this, LocalTransactionDetail(), () => readDetail(this.inputs.TransactionId), {
    after: this.GetLocalTransactionById,
  })
  GetReturnReceipt = new Source(
    this,
    { DateLimitToReturn: nullDate, Barcode: '' },
    () => GetReturnReceipt({ TransactionId: this.inputs.TransactionId }),
    { failsQuietly: true },
  )

  get Purchase() {
    return this.GetLocalTransactionDetailsByTransactionApiId.answer
  }
  /**
   * Tells a purchase that is still on its way from one that failed. After a failure the facts are
   * left out, where a placeholder would promise something that isn't coming.
   */
  get IsPurchaseComing() {
    const { isReady, status } = this.GetLocalTransactionDetailsByTransactionApiId
    return !isReady && status !== 'failed'
  }

  get DateLimitToReturn() {
    return this.GetReturnReceipt.answer.DateLimitToReturn
  }
  get DaysLeft() {
    return daysToReturn(this.DateLimitToReturn)
  }
  /**
   * Strictly more than zero: with a limit of 10 March, 9 March leaves 1 day and is in time, while
   * 10 March leaves 0 and is not.
   */
  get IsReturnPossible() {
    return this.GetReturnReceipt.isReady && this.DaysLeft > 0
  }
  get HasNoLimit() {
    // The source starts out with nullDate as well, so without isReady the sheet about the missing
    // date would open before the back end had answered.
    return this.GetReturnReceipt.isReady && isNullDate(this.DateLimitToReturn)
  }

  /**
   * Plain strings, because Share puts the same list into the PDF. `seen` dresses them up for the
   * screen.
   */
  get Facts(): [string, string][] {
    const { TransactionDate, Amount, DocumentId, CardNumber } = this.Purchase
    return [
      [say('Data da compra', 'Bought on'), formatDate(TransactionDate)],
      [say('Valor', 'Amount'), formatMoney(Amount)],
      [say('Documento', 'Document'), DocumentId],
      [say('Número de Cartão', 'Card number'), CardNumber],
    ]
  }

  Share() {
    // Reads the purchase, the limit and the barcode as they stand. The button that calls it needs
    // both a possible return and a TransactionApiId, so all three have been read by then.
    return this.busy(async () =>
      shareFile(
        await makePdf([
          {
            name: `${say('troca', 'return')}-${this.inputs.TransactionId}`,
            title: say('Troca e devolução', 'Exchange and return'),
            figure: this.Purchase.RetailStoreName,
            text: `${say('Trocar ou devolver antes de', 'Exchange or return before')} ${formatDate(this.DateLimitToReturn)}`,
            facts: this.Facts,
            code: { picture: this.GetReturnReceipt.answer.Barcode, text: this.inputs.TransactionId },
          },
        ]),
      ),
    )
  }
}

/**
 * The card number is found by its value, since the labels change with the language. The first test
 * passes over empty values: an empty DocumentId would otherwise match an empty CardNumber and be
 * wrapped in Digits.
 */
const seen = (page: TransactionReturnReceipt) =>
  page.Facts.map(([name, value]): [string, ComponentChildren] => [
    name,
    value && value === page.Purchase.CardNumber ? <Digits>{value}</Digits> : value,
  ])

const limit = (page: TransactionReturnReceipt) => {
  const date = (
    <b>
      {say('antes de', 'before')} {formatDate(page.DateLimitToReturn)}
    </b>
  )
  // With 12 days left this shows the count; on the limit's day or later, the stamp. A missing date
  // has to be told apart from a past one: without the HasNoLimit test it would be stamped as too
  // late, with nullDate printed as the limit. The sheet speaks for that case.
  return page.IsReturnPossible ? (
    <>
      <strong class={css.left}>{countOf(page.DaysLeft, ['dia', 'dias'], ['day', 'days'])}</strong>
      <p class={css.until}>
        {say('para trocar ou devolver,', 'to exchange or return,')} {date}
      </p>
    </>
  ) : (
    !page.HasNoLimit && (
      <>
        <strong class={css.stamp}>{say('Fora do prazo', 'Too late')}</strong>
        <p class={css.until}>
          {say('Podia trocar ou devolver', 'You could exchange or return it')} {date}
        </p>
      </>
    )
  )
}

/**
 * Built once, when the module loads, so the date fits the 27 days above it as counted from that
 * day: loaded on 1 March, it says 28 March.
 */
const coming = (
  <EasyPlaceholder>
    <div class={css.coming}>
      <strong class={css.left}>27 dias</strong>
      <p class={css.until}>para trocar ou devolver, antes de {formatDate(addDays(today(), 27))}</p>
    </div>
  </EasyPlaceholder>
)

/**
 * The barcode and the share button hang on the same test, so past the limit neither is offered.
 * The button waits for the purchase too, as its facts go into the PDF. Closing the sheet and
 * pressing its button both go back, so nobody stays on a page without a date.
 */
export default screen(Inputs, TransactionReturnReceipt, page => (
  <Layout_Blank
    header={<HeaderMenuIcon title={say('Troca e devolução', 'Exchange and return')} />}
    footer={
      page.IsReturnPossible && (
        <Foot>
          <Button disabled={!page.Purchase.TransactionApiId} onClick={page.Share}>
            <ShareIcon />
            {say('Partilhar talão', 'Share the receipt')}
          </Button>
        </Foot>
      )
    }>
    <NavigationLog Page="TransactionReturnReceipt" />
    <div class={css.page}>
      <Receipt>
        <BrandSign brand={page.GetLocalTransactionById.answer?.LocalInsignia} size={56} />
        <h2 class={css.store}>{page.Purchase.RetailStoreName}</h2>
        {whenRead(page.GetReturnReceipt, coming, () => limit(page))}
        {page.IsReturnPossible && (
          <figure class={css.code} data-theme="light">
            <img
              src={`data:image/svg+xml;base64,${page.GetReturnReceipt.answer.Barcode}`}
              alt={say('Código de barras para o balcão', 'Barcode for the counter')}
            />
            <figcaption>{page.inputs.TransactionId}</figcaption>
          </figure>
        )}
        {page.Purchase.TransactionApiId ? (
          <Facts facts={seen(page)} />
        ) : (
          page.IsPurchaseComing && (
            <div class={css.facts}>
              <EasyPlaceholder>
                <Facts facts={seen(page)} />
              </EasyPlaceholder>
            </div>
          )
        )}
      </Receipt>
    </div>
    <ConfirmSheet
      isOpen={page.HasNoLimit}
      picture="/art/purchases/unknown.svg"
      title={say(
        'Data de devolução inválida. Tente novamente mais tarde por favor.',
        'There is no valid return date. Please try again later.',
      )}
      OnClose={() => page.back()}
      footer={<Button onClick={() => page.back()}>{say('Fechar', 'Close')}</Button>}
    />
  </Layout_Blank>
))
