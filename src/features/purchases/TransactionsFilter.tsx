/*
 * Lets the user tick the brands whose purchases the list shows. BrandFilter draws the brands that
 * the query finds and hands the chosen ids to Show, which stores them in LocalInsignia and goes
 * back. The list reads its filter from those same flags, so nothing is passed between the two
 * screens.
 */
import { BrandFilter } from '../../app/frames/BrandFilter'
import { MenuIcon } from '../../app/frames/headerIcons'
import type { LocalInsignia } from '../../localdb/entities'
import { sql } from '../../localdb/query'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { addDays, type Long, type Of, record, say, screen, showFromTop, Source, today } from '../../runtime'
import { EmptyState } from '../../ui/states'
import { PurchaseScreen } from './flow'
import { GetLocalInsigniasWithTransactions, recentDays } from './queries'

const Page = 'TransactionsFilter'
const Log = logOf(Page)

/** The brands whose purchases are listed; while none is ticked, all are. */
class TransactionsFilter extends PurchaseScreen {
  /**
   * Worked out once, when the screen is made.
   */
  MinTransactionDate = addDays(today(), -recentDays)
  GetLocalInsigniasWithTransactions = new Source(this, [], () => GetLocalInsigniasWithTransactions(this.MinTransactionDate))

  /**
   * Logs the tap and stores nothing: the choice reaches the database in Show.
   */
  SwitchCheckInsignia({ Name }: Of<typeof LocalInsignia>) {
    Log({ Action: 'select brand', Value: Name })
  }

  async Show(chosen: Long[]) {
    // One statement sets the flag on the chosen brands and clears it on the others. With none
    // chosen, each flag is cleared and the list shows all.
    await execute(sql`update LocalInsignia set TransactionsFilter = Id in ${chosen}`)
    showFromTop('Transactions')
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
    start={<MenuIcon LogAction="close" />}
    question={say('De que marcas quer ver compras?', 'Which brands’ purchases do you want to see?')}
    hint={say('As marcas em que comprou nos últimos 30\u00A0dias.', 'The brands you bought at in the last 30\u00A0days.')}
    brands={page.GetLocalInsigniasWithTransactions}
    isTicked={brand => brand.TransactionsFilter}
    OnTap={page.SwitchCheckInsignia}
    OnShow={page.Show}
    nothing={nothing()}>
    <NavigationLog Page={Page} />
  </BrandFilter>
))
