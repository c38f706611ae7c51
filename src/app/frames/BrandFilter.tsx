import type { ComponentChildren } from 'preact'
import { BrandSign } from '../../blocks/BrandSign'
import type { LocalInsignia } from '../../localdb/entities'
import { countOf, type Long, type Of, say, type Source } from '../../runtime'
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

interface BrandFilterProps<R extends Row> {
  /** The way back, and what the log hears. */
  start: ComponentChildren
  question: string
  hint?: string
  brands: Source<R[], any>
  /** While none is chosen, all are shown. */
  chosen: Long[]
  OnChoose(brand: R): unknown
  /** Shows what was chosen. */
  OnShow(): unknown
  /** Chooses none, and shows all. */
  OnShowAll(): unknown
  /** There is no brand to choose. */
  nothing: ComponentChildren
  children?: ComponentChildren
}

const skeleton = (
  <EasyPlaceholder count={7}>
    <ListItem start={<BrandSign />} title="Brevanta Bairro" isChosen={false} />
  </EasyPlaceholder>
)

/** The brands whose stores, coupons or purchases a list shows. */
export const BrandFilter = <R extends Row>(page: BrandFilterProps<R>) => (
  <Layout_Filters
    header={
      <Header
        title={say('Marcas', 'Brands')}
        start={page.start}
        end={
          page.chosen.length > 0 && (
            <Button look="plain" onClick={page.OnShowAll}>
              {say('Ver todas', 'Show all')}
            </Button>
          )
        }
      />
    }
    footer={
      page.brands.answer.length > 0 && (
        <Foot>
          <Button onClick={page.OnShow}>
            {say('Aplicar: ', 'Apply: ')}
            {page.chosen.length
              ? countOf(page.chosen.length, ['marca', 'marcas'], ['brand', 'brands'])
              : say('todas as marcas', 'all brands')}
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
                  isChosen={page.chosen.includes(row.LocalInsignia.Id)}
                  onClick={() => page.OnChoose(row)}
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
)
