import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout_Filters } from '../../../app/frames/layouts'
import { signOf } from '../../../blocks/BrandSign'
import { LocalInsignia } from '../../../localdb/entities'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, countOf, type Of, record, say, screen, Source, today } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Switch } from '../../../ui/fields'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { ImageControl } from '../../../ui/ImageControl'
import { whenRead } from '../../../ui/states'
import { CouponScreen } from '../flow'
import css from './FilterCoupons.module.css'
import { last } from './last'
import { GetInsignias } from './queries'

/** The brands of the archived coupons, instead of the wallet's. */
const Inputs = record({ IsDiscardedView: boolean() })

type Row = Awaited<ReturnType<typeof GetInsignias>>[number]

/** A brand's choice holds for the brands under it. While none is ticked, all are shown: so the switches begin. */
const asShown = (rows: Row[], isTicked: (row: Row) => boolean) => {
  const isFree = !rows.some(isTicked)
  return rows.map(row => ({ ...row, LocalInsignia: { ...row.LocalInsignia, CouponsFilter: isFree || isTicked(row) } }))
}

class FilterCoupons extends CouponScreen<Of<typeof Inputs>> {
  GetInsignias = new Source(this, [], async () =>
    asShown(await GetInsignias(today(), this.inputs.IsDiscardedView), ({ LocalInsignia }) =>
      this.inputs.IsDiscardedView ? last.ArchivedBrands.includes(LocalInsignia.Id) : LocalInsignia.CouponsFilter,
    ),
  )

  get Ticked() {
    return this.GetInsignias.answer.filter(({ LocalInsignia }) => LocalInsignia.CouponsFilter)
  }
  get IsAll() {
    return this.Ticked.length % this.GetInsignias.answer.length === 0
  }

  SwitchCheckInsignia(row: Row) {
    this.GetInsignias.answer = this.GetInsignias.answer.map(other =>
      other === row
        ? { ...row, LocalInsignia: LocalInsignia({ ...row.LocalInsignia, CouponsFilter: !row.LocalInsignia.CouponsFilter }) }
        : other,
    )
  }

  /**
   * All or none is no filter: brands that are new tomorrow show too. Who
   * looks for something in the archive misses no coupon in the wallet.
   */
  Show() {
    return this.busy(async () => {
      const ticked = this.IsAll ? [] : this.Ticked.map(row => row.LocalInsignia.Id)
      if (this.inputs.IsDiscardedView) last.ArchivedBrands = ticked
      else await execute(sql`update LocalInsignia set CouponsFilter = Id in ${ticked} or ifnull(InsigniaId_Parent, 0) in ${ticked}`)
      await this.back()
    })
  }
}

const buttonText = ({ IsAll, Ticked }: FilterCoupons) =>
  IsAll
    ? say('Mostrar todas as marcas', 'Show all brands')
    : `${say('Mostrar', 'Show')} ${countOf(Ticked.length, ['marca', 'marcas'], ['brand', 'brands'])}`

const skeleton = (
  <EasyPlaceholder>
    <Group>
      {[1, 2, 3].map(at => (
        <Switch key={at} label="Brevanta" isOn={false} onClick={() => {}} />
      ))}
    </Group>
  </EasyPlaceholder>
)

export default screen(Inputs, FilterCoupons, page => (
  <Layout_Filters
    header={<Header title={say('Marcas', 'Brands')} start={<MenuIcon />} />}
    footer={
      page.GetInsignias.answer.length > 0 && (
        <Foot>
          <Button onClick={page.Show}>{buttonText(page)}</Button>
        </Foot>
      )
    }>
    <NavigationLog Page="FilterCoupons" />
    <div class={css.brands}>
      <h2>{say('De que marcas quer ver cupões?', 'Which brands’ coupons do you want to see?')}</h2>
      {whenRead(page.GetInsignias, skeleton, rows =>
        rows.length ? (
          <Group>
            {rows.map(row => (
              <Switch
                key={row.LocalInsignia.Id}
                label={row.LocalInsignia.Name}
                detail={row.Includes && `${say('Inclui', 'Includes')} ${row.Includes.replaceAll(',', ', ')}`}
                start={<ImageControl class={css.sign} src={signOf(row.LocalInsignia)} />}
                isOn={row.LocalInsignia.CouponsFilter}
                onClick={() => page.SwitchCheckInsignia(row)}
              />
            ))}
          </Group>
        ) : (
          <p>{say('Ainda não há cupões para escolher.', 'No coupons to choose from yet.')}</p>
        ),
      )}
    </div>
  </Layout_Filters>
))
