import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout_Filters } from '../../app/frames/layouts'
import { BrandSign } from '../../blocks/BrandSign'
import { sql } from '../../localdb/query'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { addDays, countOf, record, say, Screen, screen, Source, today } from '../../runtime'
import { showStoring } from '../../services/storing'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Foot } from '../../ui/Foot'
import { Header } from '../../ui/Header'
import { ListItem } from '../../ui/ListItem'
import { EmptyState, whenRead } from '../../ui/states'
import { GetLocalInsigniasWithTransactions, recentDays } from './queries'
import css from './TransactionsFilter.module.css'

const Page = 'TransactionsFilter'
const Log = logOf(Page)

type Row = Awaited<ReturnType<typeof GetLocalInsigniasWithTransactions>>[number]

/** The brands whose purchases are listed; while none is ticked, all are. */
class TransactionsFilter extends Screen {
  override get flow() {
    return 'UI_Transactions'
  }

  MinTransactionDate = addDays(today(), -recentDays)
  GetLocalInsigniasWithTransactions = new Source<Row[]>(this, [], () => GetLocalInsigniasWithTransactions(this.MinTransactionDate))

  get Ticked() {
    return this.GetLocalInsigniasWithTransactions.answer.filter(({ LocalInsignia }) => LocalInsignia.TransactionsFilter)
  }

  OnReady() {
    this.onBack(this.OnBackEvent)
  }

  /** Kept at once, so that it holds by whatever way the cardholder leaves. */
  async SwitchCheckInsignia({ LocalInsignia: brand }: Row) {
    const rows = this.GetLocalInsigniasWithTransactions.answer.map(row =>
      row.LocalInsignia.Id === brand.Id
        ? { LocalInsignia: { ...row.LocalInsignia, TransactionsFilter: !row.LocalInsignia.TransactionsFilter } }
        : row,
    )
    await showStoring(this.GetLocalInsigniasWithTransactions, rows, () =>
      execute(sql`update LocalInsignia set TransactionsFilter = Id in ${this.Ticked.map(({ LocalInsignia }) => LocalInsignia.Id)}`),
    )
    Log({ Action: 'select brand', Value: brand.Name })
  }

  async OnBackEvent() {
    Log({ Action: 'close' })
    await this.back()
  }
}

const skeleton = (
  <EasyPlaceholder count={5}>
    <ListItem start={<BrandSign />} title="Brevanta" isChosen={false} />
  </EasyPlaceholder>
)

export default screen(record({}), TransactionsFilter, page => (
  <Layout_Filters
    header={<Header title={say('Marcas', 'Brands')} start={<MenuIconBack BackEvent={page.OnBackEvent} />} />}
    footer={
      <Foot>
        <Button onClick={page.OnBackEvent}>
          {page.Ticked.length
            ? `${say('Ver compras de', 'Show purchases of')} ${countOf(page.Ticked.length, ['marca', 'marcas'], ['brand', 'brands'])}`
            : say('Ver todas as compras', 'Show all purchases')}
        </Button>
      </Foot>
    }>
    <NavigationLog Page={Page} />
    <div class={css.brands}>
      {whenRead(page.GetLocalInsigniasWithTransactions, skeleton, rows =>
        rows.length ? (
          <>
            <h2>{say('De que marcas quer ver compras?', 'Which brands’ purchases do you want to see?')}</h2>
            <p>{say('As marcas em que comprou nos últimos 30 dias.', 'The brands you bought at in the last 30 days.')}</p>
            <ul>
              {rows.map(row => (
                <li key={row.LocalInsignia.Id}>
                  <ListItem
                    start={<BrandSign brand={row.LocalInsignia} />}
                    title={row.LocalInsignia.Name}
                    isChosen={row.LocalInsignia.TransactionsFilter}
                    onClick={() => page.SwitchCheckInsignia(row)}
                  />
                </li>
              ))}
            </ul>
          </>
        ) : (
          <EmptyState
            picture="/art/advantages/receipts.svg"
            title={say('Nada para escolher', 'Nothing to choose from')}
            text={say('Não há compras nos últimos 30 dias.', 'There are no purchases in the last 30 days.')}
          />
        ),
      )}
    </div>
  </Layout_Filters>
))
