import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout_Filters } from '../../../app/frames/layouts'
import { BrandSign } from '../../../blocks/BrandSign'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Long, type Of, record, say, screen, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { Lead } from '../../../ui/Lead'
import { ListItem } from '../../../ui/ListItem'
import { whenRead } from '../../../ui/states'
import { StoreScreen } from '../flow'
import css from './FilterStores.module.css'
import { GetLocalInsignias } from './queries'

const Page = 'FilterStores'
const Log = logOf(Page)

const Inputs = record({
  /** Begins with no brand ticked, whatever was chosen before. */
  EmptyFilters: boolean(),
})

class FilterStores extends StoreScreen<Of<typeof Inputs>> {
  GetLocalInsignias = new Source(this, [], GetLocalInsignias, {
    then: rows => {
      this.Selected = this.inputs.EmptyFilters
        ? []
        : rows.filter(({ LocalInsignia }) => LocalInsignia.StoresFilter).map(({ LocalInsignia }) => LocalInsignia.Id)
      this.IsFilterEnable = !this.inputs.EmptyFilters
    },
  })
  Selected: Long[] = []
  IsFilterEnable = false

  SwitchCheckInsignia(Id: Long, Name: string) {
    this.Selected = this.Selected.includes(Id) ? this.Selected.filter(other => other !== Id) : [...this.Selected, Id]
    this.IsFilterEnable = this.Selected.length > 0
    // The log tells whether any brand is left, not which way this one went.
    Log({ Action: `${this.IsFilterEnable ? 'select' : 'deselect'} brand`, Value: Name })
  }

  /** While no brand is ticked, the stores of all are shown. */
  ApplyFilter() {
    return this.busy(async () => {
      await execute(sql`update LocalInsignia set StoresFilter = Id in ${[...this.Selected]}`)
      await this.backTo('Stores')
    })
  }
}

const skeleton = (
  <EasyPlaceholder count={7}>
    <ListItem start={<BrandSign />} title="Brevanta Bairro" isChosen={false} />
  </EasyPlaceholder>
)

export default screen(Inputs, FilterStores, page => (
  <Layout_Filters
    header={<Header title={say('Marcas', 'Brands')} start={<MenuIcon LogPage={Page} />} />}
    footer={
      <Foot>
        <Button disabled={!page.IsFilterEnable} onClick={page.ApplyFilter}>
          {say('Aplicar', 'Apply')}
        </Button>
      </Foot>
    }>
    <NavigationLog Page={Page} />
    <div class={css.brands}>
      <Lead title={say('De que marcas quer ver lojas?', 'Which brands’ stores do you want to see?')} picture="/art/help/stores.svg" />
      {whenRead(page.GetLocalInsignias, skeleton, rows => (
        <ul>
          {rows.map(({ LocalInsignia }) => (
            <li key={LocalInsignia.Id}>
              <ListItem
                start={<BrandSign brand={LocalInsignia} />}
                title={LocalInsignia.Name}
                isChosen={page.Selected.includes(LocalInsignia.Id)}
                onClick={() => page.SwitchCheckInsignia(LocalInsignia.Id, LocalInsignia.Name)}
              />
            </li>
          ))}
        </ul>
      ))}
    </div>
  </Layout_Filters>
))
