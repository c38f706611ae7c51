import { BrandFilter } from '../../app/frames/BrandFilter'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { sql } from '../../localdb/query'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { addDays, record, say, screen, showFromTop, Source, today } from '../../runtime'
import { showStoring } from '../../services/storing'
import { EmptyState } from '../../ui/states'
import { PurchaseScreen } from './flow'
import { GetLocalInsigniasWithTransactions, recentDays } from './queries'

const Page = 'TransactionsFilter'
const Log = logOf(Page)

type Row = Awaited<ReturnType<typeof GetLocalInsigniasWithTransactions>>[number]

/** The brands whose purchases are listed; while none is ticked, all are. */
class TransactionsFilter extends PurchaseScreen {
  MinTransactionDate = addDays(today(), -recentDays)
  GetLocalInsigniasWithTransactions = new Source<Row[]>(this, [], () => GetLocalInsigniasWithTransactions(this.MinTransactionDate))

  get Ticked() {
    return this.GetLocalInsigniasWithTransactions.answer.filter(({ LocalInsignia }) => LocalInsignia.TransactionsFilter)
  }

  OnReady() {
    this.onBack(this.OnBackEvent)
  }

  /** Kept at once, so that it holds by whatever way the cardholder leaves. */
  Keep(isTicked: (brand: Row['LocalInsignia']) => boolean) {
    showFromTop('Transactions')
    const rows = this.GetLocalInsigniasWithTransactions.answer.map(({ LocalInsignia: brand }) => ({
      LocalInsignia: { ...brand, TransactionsFilter: isTicked(brand) },
    }))
    return showStoring(this.GetLocalInsigniasWithTransactions, rows, () =>
      execute(sql`update LocalInsignia set TransactionsFilter = Id in ${this.Ticked.map(({ LocalInsignia }) => LocalInsignia.Id)}`),
    )
  }

  async SwitchCheckInsignia({ LocalInsignia: brand }: Row) {
    await this.Keep(other => other.TransactionsFilter !== (other.Id === brand.Id))
    Log({ Action: 'select brand', Value: brand.Name })
  }

  async ShowAll() {
    await this.Keep(() => false)
    await this.OnBackEvent()
  }

  async OnBackEvent() {
    Log({ Action: 'close' })
    await this.back()
  }
}

const nothing = () => (
  <EmptyState
    picture="/art/advantages/receipts.svg"
    title={say('Nada para escolher', 'Nothing to choose from')}
    text={say('Não há compras nos últimos 30\u00A0dias.', 'There are no purchases in the last 30\u00A0days.')}
  />
)

export default screen(record({}), TransactionsFilter, page => (
  <BrandFilter
    start={<MenuIconBack BackEvent={page.OnBackEvent} />}
    question={say('De que marcas quer ver compras?', 'Which brands’ purchases do you want to see?')}
    hint={say('As marcas em que comprou nos últimos 30\u00A0dias.', 'The brands you bought at in the last 30\u00A0days.')}
    brands={page.GetLocalInsigniasWithTransactions}
    chosen={page.Ticked.map(({ LocalInsignia }) => LocalInsignia.Id)}
    OnChoose={page.SwitchCheckInsignia}
    OnShow={page.OnBackEvent}
    OnShowAll={page.ShowAll}
    nothing={nothing()}>
    <NavigationLog Page={Page} />
  </BrandFilter>
))
