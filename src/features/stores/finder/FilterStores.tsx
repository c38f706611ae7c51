import { BrandFilter } from '../../../app/frames/BrandFilter'
import { MenuIcon } from '../../../app/frames/headerIcons'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Long, type Of, record, say, screen, showFromTop, Source } from '../../../runtime'
import { StoreScreen } from '../flow'
import { GetLocalInsignias } from './queries'

const Page = 'FilterStores'
const Log = logOf(Page)

const Inputs = record({
  /** Begins with no brand ticked, whatever was chosen before. */
  EmptyFilters: boolean(),
})

type Row = Awaited<ReturnType<typeof GetLocalInsignias>>[number]

class FilterStores extends StoreScreen<Of<typeof Inputs>> {
  GetLocalInsignias = new Source(this, [], GetLocalInsignias, {
    then: rows => {
      this.Selected = this.inputs.EmptyFilters
        ? []
        : rows.filter(({ LocalInsignia }) => LocalInsignia.StoresFilter).map(({ LocalInsignia }) => LocalInsignia.Id)
    },
  })
  Selected: Long[] = []

  SwitchCheckInsignia({ LocalInsignia: { Id, Name } }: Row) {
    this.Selected = this.Selected.includes(Id) ? this.Selected.filter(other => other !== Id) : [...this.Selected, Id]
    // The log tells whether any brand is left, not which way this one went.
    Log({ Action: `${this.Selected.length ? 'select' : 'deselect'} brand`, Value: Name })
  }

  ShowAll() {
    this.Selected = []
    return this.ApplyFilter()
  }

  /** While no brand is ticked, the stores of all are shown. */
  ApplyFilter() {
    return this.busy(async () => {
      await execute(sql`update LocalInsignia set StoresFilter = Id in ${[...this.Selected]}`)
      showFromTop('Stores')
      await this.backTo('Stores')
    })
  }
}

export default screen(Inputs, FilterStores, page => (
  <BrandFilter
    start={<MenuIcon LogPage={Page} />}
    question={say('De que marcas quer ver lojas?', 'Which brands’ stores do you want to see?')}
    brands={page.GetLocalInsignias}
    chosen={page.Selected}
    OnChoose={page.SwitchCheckInsignia}
    OnShow={page.ApplyFilter}
    OnShowAll={page.ShowAll}
    nothing={<p>{say('As lojas ainda não chegaram ao telemóvel.', 'The stores haven’t reached your phone yet.')}</p>}>
    <NavigationLog Page={Page} />
  </BrandFilter>
))
