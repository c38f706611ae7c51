/*
 * Draws the list of recent purchases, with the failed labs payments, the savings of the newest
 * month and a banner for what can be rated. The markup reads the answers of the sources that the
 * class holds. A short read gives the first picture; once the screen has settled, OnReady reads
 * the whole list and asks for a sync unless one was asked for within the last minute. A finished
 * sync comes back through OnSyncComplete to ReadAgain, which reads the list again and renews the
 * savings where the newest purchase has changed. askedAt and known live outside the class, so they
 * outlast a single opening of the screen.
 */
import { Arrival } from '../../app/frames/Arrival'
import { BottomBar } from '../../app/frames/BottomBar'
import { Layout } from '../../app/frames/layouts'
import { Face } from '../../blocks/FaceScale'
import { Get_BVT_LabsFailedTransactions } from '../../contracts/endpoints/purchases'
import { Context } from '../../contracts/records/tables'
import { TransactionsRec } from '../../contracts/records/Velmora_CS'
import { LocalInsignia, LocalSavings, LocalTransaction } from '../../localdb/entities'
import { sql } from '../../localdb/query'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import {
  addDays,
  clientVariables,
  countOf,
  type Day,
  formatMoney,
  GetFriendlyFormatByDate,
  isPortuguese,
  list,
  longDate,
  type Of,
  pause,
  record,
  say,
  screen,
  Source,
  sum,
  today,
} from '../../runtime'
import { Get_Savings_MS } from '../../services/account'
import { endFilter, ownBrand } from '../../services/brands'
import { CheckConnection } from '../../services/device'
import { failureText, SnackBar } from '../../services/messages'
import { syncInBackground, TriggerOfflineDataSync } from '../../sync/run'
import { Button, IconButton } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { FilterIcon, NextIcon } from '../../ui/icons'
import { settled } from '../../ui/Later'
import { LongList } from '../../ui/LongList'
import { stillConnecting } from '../../ui/Slow'
import { EmptyState, whenRead } from '../../ui/states'
import { NetworkStatusMessage, PurchasesStatusMessage } from '../../ui/StatusMessage'
import {
  CountTransactionsToRate,
  GetInsigniaWithRecoveryTransactions,
  GetLocalInsigniasWithTransactions,
  latestSavings,
  GetTransactions,
  recentDays,
} from './queries'
import { PurchaseScreen } from './flow'
import { BrevantaLabsMessage, TimelineCard_Custom, TimelineCard_CustomBvtLabs, type Purchase } from './TimelineCard_Custom'
import css from './Transactions.module.css'

const Page = 'Transactions'
const Log = logOf(Page)

/**
 * Passed as the row limit where the whole list is wanted; the source's own default of 0 serves the
 * first picture.
 */
const all = 1e6

/**
 * One line of the list. Either Purchase or Failed is set, and Date is copied from whichever it is,
 * so sorting and day headings needn't tell them apart.
 */
interface Row {
  Date: Day
  Purchase?: Purchase
  Failed?: Of<typeof TransactionsRec>
}

/** When the purchases were last asked for: who has just bought something looks for it here. */
let askedAt = 0
/**
 * In milliseconds. Opening the list again 59 seconds after the last request sends no new one, 61
 * seconds after does. As askedAt starts at 0, the first opening asks.
 */
const freshFor = 60_000

/** The payments that had failed when the phone last heard of them: they stand in the first picture, and push no row away from a finger. */
const known = clientVariables('FailedPayments', record({ FailedTransactions: list(TransactionsRec) }))

/**
 * The methods go into the markup as bare references (onClick={page.GoToRecovery}), so they count
 * on the base class to keep them bound to the page.
 */
class Transactions extends PurchaseScreen {
  /**
   * Starts at 0 purchases, which keeps the banner hidden until the count is read. The query called
   * inside is the imported one, not this field. Its date is worked out at each refresh, so a list
   * left open past midnight moves on with the day.
   */
  CountTransactionsToRate = new Source(this, { Purchases: 0 }, () => CountTransactionsToRate.first(addDays(today(), -recentDays)))
  /**
   * The brands with purchases in the recent days, with their ticks. Ticked reads this answer, and
   * so does the decision whether failed payments are shown.
   */
  GetLocalInsigniasWithTransactions = new Source(this, [], () => GetLocalInsigniasWithTransactions(addDays(today(), -recentDays)), {
    then: brands => endFilter(sql`TransactionsFilter`, brands, sql`LocalTransaction`),
  })
  /**
   * While this is empty, the header has no button for a missing purchase.
   */
  GetInsigniaWithRecoveryTransactions = new Source(this, [], GetInsigniaWithRecoveryTransactions)
  GetLocalSavings = new Source(this, [], latestSavings)
  /** Each time the list opens: what was bought, recovered or given back since has changed them. */
  Get_Savings = new Source<void>(this, undefined, () => Get_Savings_MS().then(() => this.GetLocalSavings.refresh()), {
    canWait: true,
    failsQuietly: true,
  })
  /** The last that the phone is asked for: all stands at once. The first picture needs few. */
  GetTransactions = new Source<Purchase[], [number]>(this, [], (limit = 0) => GetTransactions.limit(limit)(addDays(today(), -recentDays)))
  /**
   * Starts with the list kept from last time. The assignment inside the arrow both stores the new
   * list for the next opening and returns it as the answer; if the call fails, the assignment
   * isn't reached and the kept list stays.
   */
  Get_BVT_LabsFailedTransactions = new Source(
    this,
    known.FailedTransactions,
    async () => (known.FailedTransactions = (await Get_BVT_LabsFailedTransactions()).FailedTransactions),
    { failsQuietly: true },
  )

  /** They couldn't be read again: nobody should take what they have just bought for missing. */
  IsOutdated = false

  /** Newest first; of a day, the payments that failed. The labs store is the chain's own. */
  get Rows(): Row[] {
    // Failed payments belong to the chain's own brand: they show while no brand is ticked, or
    // while the own one is among those ticked.
    const isOwnShown = !this.Ticked.length || this.Ticked.some(({ Code_Upper }) => Code_Upper === ownBrand)
    const failed = isOwnShown ? this.Get_BVT_LabsFailedTransactions.answer.map((Failed): Row => ({ Date: Failed.Date, Failed })) : []
    const rows = this.GetTransactions.answer.map((Purchase): Row => ({ Date: Purchase.LocalTransaction.Date, Purchase }))
    // Days compare as texts. The failed ones are put in front and the sort is stable, so within a
    // day they stay above the purchases. With purchases of the 23rd and 22nd and a failure of the
    // 22nd, the order is 23rd, failure, 22nd. Without failures the order of the query stands.
    return failed.length ? [...failed, ...rows].sort((a, b) => (a.Date < b.Date ? 1 : a.Date > b.Date ? -1 : 0)) : rows
  }

  /** The brands that the list is narrowed to: nobody should miss a purchase that is only left out. */
  get Ticked() {
    // The ticks are the TransactionsFilter flags that the filter screen writes to LocalInsignia.
    return this.GetLocalInsigniasWithTransactions.answer
      .map(({ LocalInsignia }) => LocalInsignia)
      .filter(({ TransactionsFilter }) => TransactionsFilter)
  }

  /**
   * The number of the first row, or an empty text while there is none. ReadAgain compares it
   * before and after reading to learn whether something new has come.
   */
  get Newest() {
    return this.GetTransactions.answer[0]?.LocalTransaction.TransactionApiId ?? ''
  }

  OnReady() {
    this.onBack(this.OnAndroidBack)
    // The long read waits until the opening has settled. The sync comes after it and isn't waited
    // for, so the phone's own purchases stand in the list however slow the network is.
    this.after(settled, async () => {
      await this.GetTransactions.refresh(all)
      // What was on its way when somebody left the list has come elsewhere, perhaps.
      if (this.IsOutdated || Date.now() - askedAt > freshFor) void this.OnAppResumeFromBackground()
    })
  }

  /**
   * Also runs when the app comes back to the front, then without regard to freshFor. The time is
   * noted before the wait, so that reopening the list while the sync still runs doesn't count as
   * overdue.
   */
  async OnAppResumeFromBackground() {
    askedAt = Date.now()
    this.IsOutdated = !(await syncInBackground('Transactions'))
  }

  /**
   * Waits three seconds at most. If the sync has ended by then and the list is still outdated, the
   * failure is told; if it hasn't ended, the message says that it is still connecting. A late sync
   * goes on and sets IsOutdated when it ends.
   */
  LookAgain() {
    return this.busy(async () => {
      const hasEnded = await Promise.race([this.OnAppResumeFromBackground().then(() => true), pause(3000)])
      if (this.IsOutdated) SnackBar(hasEnded ? failureText() : stillConnecting())
    })
  }

  /**
   * The names may stand anywhere within the unit. The Balance that ReadAgain asks for doesn't
   * match, so it doesn't lead back here in a circle.
   */
  async OnSyncComplete({ SyncUnit }: { SyncUnit: string }) {
    if (/Transactions|DeviceOfflineData/.test(SyncUnit)) await this.ReadAgain()
  }

  /** Purchases that come while the list is open, over night perhaps, have saved something too, and the balance has it. */
  async ReadAgain() {
    this.IsOutdated = false
    // Must be taken before the refresh, which replaces the answer that Newest reads. This local
    // name hides the module's known.
    const known = this.Newest
    await Promise.all([
      this.GetTransactions.refresh(all),
      this.CountTransactionsToRate.refresh(),
      this.GetInsigniaWithRecoveryTransactions.refresh(),
    ])
    // With the same purchase on top there is nothing new to count, and the balance and savings are
    // left alone.
    if (this.Newest === known) return
    TriggerOfflineDataSync('Balance')
    await this.Get_Savings.refresh()
  }

  /** Opens at once: the purchase itself reads what the phone has, and asks for the rest. */
  GoToDetail({ LocalTransaction: { TransactionApiId, TransactionTypeId, TransactionTypeLabel }, InsigniaId }: Purchase) {
    return this.go('TransactionDetail', {
      TransactionId: TransactionApiId,
      InsigniaId,
      AccountTransactionTypeId: TransactionTypeId,
      TransactionTypeLabel,
    })
  }

  GoToFilters() {
    return this.go('TransactionsFilter')
  }
  GoToRatingArea() {
    return this.go('RatingArea', { IsFromTransactions: true })
  }
  GoToRecovery() {
    return this.go('TransactionRecoverySearch')
  }

  async GoToDashboardSavings() {
    Log({ Functionality: 'Dashboard' })
    await this.go('Dashboard', { IsFromTransactions: true })
  }

  /**
   * Back leads to the home page, whichever screen the list was opened from.
   */
  OnAndroidBack() {
    return this.go('HomePage', { FromMenuLink: true }, 'Fade')
  }
}

/**
 * Yesterday and later get the friendly form, earlier days the long date: on 23 December the 22nd
 * is friendly, the 21st is written out.
 */
const dayTitle = (date: Day) => (date >= addDays(today(), -1) ? GetFriendlyFormatByDate(date) : longDate(date))

/**
 * A heading stands where the day differs from the row before. The first row has no row before it,
 * so it gets one too. Failed payments are keyed by day and amount.
 */
const timelineRow = (page: Transactions, { Date, Purchase, Failed }: Row, before?: Row) => (
  <li key={Purchase?.LocalTransaction.TransactionApiId ?? `failed ${Date} ${Failed!.Amount}`} class={Failed ? css.failed : undefined}>
    {before?.Date !== Date && <h2>{dayTitle(Date)}</h2>}
    {Purchase ? (
      <TimelineCard_Custom purchase={Purchase} onClick={() => page.GoToDetail(Purchase)} />
    ) : (
      <>
        <TimelineCard_CustomBvtLabs purchase={Failed!} />
        <BrevantaLabsMessage />
      </>
    )}
  </li>
)

const example: Purchase = {
  LocalTransaction: LocalTransaction({ Amount: 64.12, TransactionTypeId: 1 }),
  StoreName: 'Brevanta Solum',
  InsigniaId: 1,
  ThumbnailPath: '',
  DarkThumbnailPath: '',
}

/**
 * Nine cards with a heading above places 0, 3 and 6: three days of three purchases, in the shape
 * of the real list.
 */
const skeleton = (
  <EasyPlaceholder>
    <ul class={css.timeline}>
      {Array.from({ length: 9 }, (_, at) => (
        <li key={at}>
          {at % 3 === 0 && <h2>Domingo, 20 de dezembro</h2>}
          <TimelineCard_Custom purchase={example} />
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

/** "Dez" or "Dezembro"; not capitalized, as the language writes it in a sentence. */
function MonthNumberToString(MonthNumber: number, ShortName = true, Capitalized = true, IsDevicePT = true): string {
  if (MonthNumber < 1 || MonthNumber > 12) return ''
  // Date counts months from 0, so 12 becomes 11, December. Naming the year and month alone gives
  // the first of the month, which exists in each.
  const month = new Date(2000, MonthNumber - 1).toLocaleString(IsDevicePT ? 'pt-PT' : 'en-GB', { month: 'long' })
  const name = ShortName ? month.slice(0, 3) : month
  return Capitalized ? name[0]!.toUpperCase() + name.slice(1) : name
}

/** What the newest month has saved: a column for each brand, in its colour. */
const savings = (parts: Transactions['GetLocalSavings']['answer'], onClick?: () => unknown) => {
  // The tallest column is 100: amounts of 10 and 5 give parts of 100 and 50. A brand at or below
  // zero gets no column but still counts in the total, so 3 and -1 show one column and a sum of 2.
  // There must be at least one part, which timeline checks before calling.
  const most = Math.max(...parts.map(({ LocalSavings }) => LocalSavings.Amount))
  // '2026-12' cut from its fifth character on is '12', hence "dezembro" in Portuguese and
  // "December" in English.
  const month = MonthNumberToString(Number(parts[0]!.LocalSavings.When.slice(5)), false, !isPortuguese(), isPortuguese())
  return (
    <button type="button" class={css.savings} onClick={onClick}>
      <span>
        <small>
          {say('Poupou em', 'Saved in')} {month}
        </small>
        <strong>{formatMoney(sum(parts.map(({ LocalSavings }) => LocalSavings.Amount)))}</strong>
        <em>
          {say('Ver a poupança', 'See your savings')}
          <NextIcon size={16} />
        </em>
      </span>
      <span class={css.chart} aria-hidden="true">
        {parts
          .filter(({ LocalSavings }) => LocalSavings.Amount > 0)
          .map(({ LocalSavings, LocalInsignia }) => (
            <i key={LocalSavings.Id} style={{ '--brand': LocalInsignia.Color, '--part': (100 * LocalSavings.Amount) / most }} />
          ))}
      </span>
    </button>
  )
}

const savingsToCome = (
  <EasyPlaceholder>
    {savings([{ LocalSavings: LocalSavings({ Amount: 12.5, When: '2026-12' }), LocalInsignia: LocalInsignia() }])}
  </EasyPlaceholder>
)

/** Leads to the purchases that wait for a rating. */
const TransactionsRateBanner = ({ Purchases, onClick }: { Purchases: number; onClick(): unknown }) => (
  <button type="button" class={css.rate} onClick={onClick}>
    <span class={css.faces}>
      {[5, 4, 3].map(rating => (
        <Face key={rating} rating={rating} size={36} />
      ))}
    </span>
    <span>
      {say('Como correu?', 'How did it go?')}
      <small>
        {say('Tem', 'You have')}{' '}
        {countOf(Purchases, ['compra por avaliar', 'compras por avaliar'], ['purchase to rate', 'purchases to rate'])}
      </small>
    </span>
    <NextIcon size={20} />
  </button>
)

/**
 * The savings stand in one of three ways: as read, as a placeholder while they are awaited, or not
 * at all once the request has ended without any. The list is keyed by the ticked brands, so
 * another choice builds it anew. For place 0 the row before is undefined, which gives the first
 * heading.
 */
const timeline = (page: Transactions) => (
  <>
    {page.GetLocalSavings.answer.length
      ? savings(page.GetLocalSavings.answer, page.GoToDashboardSavings)
      : // Until they first come their place is kept.
        !page.Get_Savings.isReady && page.Get_Savings.status !== 'failed' && savingsToCome}
    {page.CountTransactionsToRate.answer.Purchases > 0 && (
      <TransactionsRateBanner Purchases={page.CountTransactionsToRate.answer.Purchases} onClick={page.GoToRatingArea} />
    )}
    {page.Ticked.length > 0 && (
      <p class={css.scope}>
        {say('Só', 'Only')} {page.Ticked.map(({ Name }) => Name).join(', ')}
      </p>
    )}
    <LongList key={page.Ticked.map(({ Id }) => Id).join()} class={css.timeline} items={page.Rows} rowHeight={74}>
      {(row, place) => timelineRow(page, row, page.Rows[place - 1])}
    </LongList>
  </>
)

/** A payment that failed may stand on the phone before the purchases do: nobody should take it for all there is. */
const nothing = (page: Transactions) => (
  <Arrival
    tags={['Transactions', 'Insignias', 'Stores']}
    picture="/art/advantages/receipts.svg"
    title={say('As suas compras ainda não chegaram', 'Your purchases haven’t arrived yet')}
    skeleton={skeleton}
    OnArrival={page.ReadAgain}>
    {!page.Rows.length && (
      <EmptyState
        picture="/art/advantages/receipts.svg"
        title={say('Ainda não há compras', 'No purchases yet')}
        text={say(
          'Mostre o cartão na caixa: cada compra aparece aqui, com a fatura e o que poupou.',
          'Show your card at the till: each purchase appears here, with its invoice and what you saved.',
        )}
      />
    )}
  </Arrival>
)

/**
 * The strip on top appears without a connection, or when a sync has failed while purchases are on
 * show; the connection decides which message it holds. Timeline and empty state can stand
 * together, when there are failed payments but no purchases yet.
 */
export default screen(record({}), Transactions, page => (
  <Layout
    OnResume={page.OnAppResumeFromBackground}
    OnSyncComplete={page.OnSyncComplete}
    footer={<BottomBar Context={Context.purchases} />}
    header={
      <Header
        title={say('Compras', 'Purchases')}
        end={
          <div class={css.end}>
            {page.GetInsigniaWithRecoveryTransactions.answer.length > 0 && (
              <Button look="plain" onClick={page.GoToRecovery}>
                {say('Falta uma compra?', 'Missing one?')}
              </Button>
            )}
            <IconButton label={say('Escolher marcas', 'Choose brands')} onClick={page.GoToFilters}>
              <FilterIcon />
            </IconButton>
          </div>
        }
      />
    }>
    <NavigationLog Page={Page} />
    {(!CheckConnection() || (page.IsOutdated && page.GetTransactions.answer.length > 0)) && (
      <div class={css.offline}>{CheckConnection() ? <PurchasesStatusMessage onClick={page.LookAgain} /> : <NetworkStatusMessage />}</div>
    )}
    {whenRead(page.GetTransactions, skeleton, () => (
      <>
        {page.Rows.length > 0 && timeline(page)}
        {!page.GetTransactions.answer.length && nothing(page)}
      </>
    ))}
  </Layout>
))
