import { BrandFilter } from '../../../app/frames/BrandFilter'
import { MenuIcon } from '../../../app/frames/headerIcons'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, list, type Long, long, type Of, record, say, screen, showFromTop, Source, today } from '../../../runtime'
import { CouponScreen } from '../flow'
import { GetInsignias } from './queries'

const Inputs = record({
  /** The brands of the archived coupons, instead of the wallet's. */
  IsDiscardedView: boolean(),
  /** Those that are ticked there. */
  Brands: list(long()),
})

type Row = Awaited<ReturnType<typeof GetInsignias>>[number]

class FilterCoupons extends CouponScreen<Of<typeof Inputs>> {
  GetInsignias = new Source<Row[]>(this, [], () => GetInsignias(today(), this.inputs.IsDiscardedView), {
    then: rows => {
      this.Chosen = rows
        .filter(({ LocalInsignia: { Id, CouponsFilter } }) =>
          this.inputs.IsDiscardedView ? this.inputs.Brands.includes(Id) : CouponsFilter,
        )
        .map(({ LocalInsignia }) => LocalInsignia.Id)
    },
  })
  Chosen: Long[] = []

  SwitchCheckInsignia({ LocalInsignia: { Id } }: Row) {
    this.Chosen = this.Chosen.includes(Id) ? this.Chosen.filter(other => other !== Id) : [...this.Chosen, Id]
  }

  /**
   * A brand's choice holds for the brands under it. All of them are no filter: brands that are new tomorrow show too.
   * Who looks for something in the archive misses no coupon in the wallet.
   */
  Show() {
    return this.busy(async () => {
      const chosen = this.Chosen.length === this.GetInsignias.answer.length ? [] : [...this.Chosen]
      if (this.inputs.IsDiscardedView) {
        showFromTop('ArchivedCoupons')
        return this.backTo('ArchivedCoupons', { Brands: chosen })
      }
      await execute(sql`update LocalInsignia set CouponsFilter = Id in ${chosen} or ifnull(InsigniaId_Parent, 0) in ${chosen}`)
      showFromTop('Coupons_List')
      await this.back()
    })
  }

  ShowAll() {
    this.Chosen = []
    return this.Show()
  }
}

export default screen(Inputs, FilterCoupons, page => (
  <BrandFilter
    start={<MenuIcon />}
    question={say('De que marcas quer ver cupões?', 'Which brands’ coupons do you want to see?')}
    brands={page.GetInsignias}
    chosen={page.Chosen}
    OnChoose={page.SwitchCheckInsignia}
    OnShow={page.Show}
    OnShowAll={page.ShowAll}
    nothing={<p>{say('Ainda não há cupões para escolher.', 'No coupons to choose from yet.')}</p>}>
    <NavigationLog Page="FilterCoupons" />
  </BrandFilter>
))
