import type { ComponentChildren } from 'preact'
import { BrandSign } from '../../blocks/BrandSign'
import type { LocalInsignia } from '../../localdb/entities'
import { Block, block, countOf, type Long, type Of, say, type Source } from '../../runtime'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Foot } from '../../ui/Foot'
import { Header } from '../../ui/Header'
import { ListItem } from '../../ui/ListItem'
import { whenRead } from '../../ui/states'
import css from './BrandFilter.module.css'
import { Layout_Filters } from './layouts'

interface Row {
  LocalInsignia: Of<typeof LocalInsignia>
  /** The brands under it, for which its choice holds too. */
  Includes?: string
}

interface BrandFilterProps {
  /** The way back, and what the log hears. */
  start: ComponentChildren
  question: string
  hint?: string
  brands: Source<Row[], any>
  /** Whether a brand is ticked as one comes. */
  isTicked(brand: Row['LocalInsignia']): boolean
  /** A brand was tapped: only the log hears it. */
  OnTap?(brand: Row['LocalInsignia'], isAnyTicked: boolean): unknown
  /** Keeps the choice, and shows what it leaves. None chosen means all. */
  OnShow(chosen: Long[]): Promise<unknown>
  /** There is no brand to choose. */
  nothing: ComponentChildren
  children?: ComponentChildren
}

/** Nothing is narrowed before somebody says so: whoever goes back leaves all as it was. */
class Choice extends Block<BrandFilterProps> {
  Ticked?: Long[] = undefined

  get Chosen() {
    const { brands, isTicked } = this.inputs
    return this.Ticked ?? brands.answer.filter(({ LocalInsignia }) => isTicked(LocalInsignia)).map(({ LocalInsignia }) => LocalInsignia.Id)
  }

  Tap({ LocalInsignia: brand }: Row) {
    const others = this.Chosen.filter(Id => Id !== brand.Id)
    this.Ticked = others.length < this.Chosen.length ? others : [...others, brand.Id]
    this.inputs.OnTap?.(brand, this.Ticked.length > 0)
  }

  /** All of them are no filter: brands that are new tomorrow show too. */
  Show() {
    return this.Keep(this.Chosen.length === this.inputs.brands.answer.length ? [] : [...this.Chosen])
  }

  ShowAll() {
    return this.Keep([])
  }

  Keep(chosen: Long[]) {
    return this.busy(() => this.inputs.OnShow(chosen))
  }
}

const skeleton = (
  <EasyPlaceholder count={7}>
    <ListItem start={<BrandSign />} title="Brevanta Bairro" isChosen={false} />
  </EasyPlaceholder>
)

/** The brands whose stores, coupons or purchases a list shows. */
export const BrandFilter = block(Choice, ({ inputs: page, Chosen, Tap, Show, ShowAll }) => (
  <Layout_Filters
    header={
      <Header
        title={say('Marcas', 'Brands')}
        start={page.start}
        end={
          Chosen.length > 0 && (
            <Button look="plain" onClick={ShowAll}>
              {say('Ver todas', 'Show all')}
            </Button>
          )
        }
      />
    }
    footer={
      page.brands.answer.length > 0 && (
        <Foot>
          <Button onClick={Show}>
            {say('Aplicar: ', 'Apply: ')}
            {Chosen.length ? countOf(Chosen.length, ['marca', 'marcas'], ['brand', 'brands']) : say('todas as marcas', 'all brands')}
          </Button>
        </Foot>
      )
    }>
    {page.children}
    <div class={css.brands}>
      <h2>{page.question}</h2>
      {page.hint && <p>{page.hint}</p>}
      {whenRead(page.brands, skeleton, rows =>
        rows.length ? (
          <ul>
            {rows.map(row => (
              <li key={row.LocalInsignia.Id}>
                <ListItem
                  start={<BrandSign brand={row.LocalInsignia} />}
                  title={row.LocalInsignia.Name}
                  detail={row.Includes && `${say('Inclui', 'Includes')} ${row.Includes.replaceAll(',', ', ')}`}
                  isChosen={Chosen.includes(row.LocalInsignia.Id)}
                  onClick={() => Tap(row)}
                />
              </li>
            ))}
          </ul>
        ) : (
          page.nothing
        ),
      )}
    </div>
  </Layout_Filters>
))
