/*
 * Lets the cardholder tick the brands whose stores are wanted. A tap is only logged here; the
 * choice reaches the database when `ApplyFilter` gets the chosen ids, writes them to
 * `StoresFilter` and goes back to `Stores`.
 */
import { BrandFilter } from '../../../app/frames/BrandFilter'
import { MenuIcon } from '../../../app/frames/headerIcons'
import type { LocalInsignia } from '../../../localdb/entities'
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

class FilterStores extends StoreScreen<Of<typeof Inputs>> {
  GetLocalInsignias = new Source(this, [], GetLocalInsignias)

  /** The log tells whether any brand is left, not which way this one went. */
  SwitchCheckInsignia({ Name }: Of<typeof LocalInsignia>, isAnyTicked: boolean) {
    Log({ Action: `${isAnyTicked ? 'select' : 'deselect'} brand`, Value: Name })
  }

  async ApplyFilter(chosen: Long[]) {
    // One statement sets both sides: of brands 1, 2 and 3 with 1 and 3 chosen, 2 loses its mark.
    // It is awaited before the way back, so that the new marks are there when `Stores` shows
    // again.
    await execute(sql`update LocalInsignia set StoresFilter = Id in ${chosen}`)
    showFromTop('Stores')
    await this.backTo('Stores')
  }
}

/**
 * `EmptyFilters` only hides the stored ticks. `StoresFilter` keeps them until `ApplyFilter` runs,
 * so whoever leaves without applying loses nothing.
 */
export default screen(Inputs, FilterStores, page => (
  <BrandFilter
    start={<MenuIcon />}
    question={say('De que marcas quer ver lojas?', 'Which brands’ stores do you want to see?')}
    brands={page.GetLocalInsignias}
    isTicked={brand => brand.StoresFilter && !page.inputs.EmptyFilters}
    OnTap={page.SwitchCheckInsignia}
    OnShow={page.ApplyFilter}
    nothing={<p>{say('As lojas ainda não chegaram ao telemóvel.', 'The stores haven’t reached your phone yet.')}</p>}>
    <NavigationLog Page={Page} />
  </BrandFilter>
))
