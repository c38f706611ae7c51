import { BrandFilter } from '../../../app/frames/BrandFilter'
import { MenuIcon } from '../../../app/frames/headerIcons'
import type { LocalInsignia } from '../../../localdb/entities'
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

class FilterCoupons extends CouponScreen<Of<typeof Inputs>> {
  GetInsignias = new Source(this, [], () => GetInsignias(today(), this.inputs.IsDiscardedView))

  IsTicked({ Id, CouponsFilter }: Of<typeof LocalInsignia>) {
    return this.inputs.IsDiscardedView ? this.inputs.Brands.includes(Id) : CouponsFilter
  }

  /** A brand's choice holds for the brands under it. Who looks for something in the archive misses no coupon in the wallet. */
  async Show(chosen: Long[]) {
    if (this.inputs.IsDiscardedView) {
      showFromTop('ArchivedCoupons')
      return this.backTo('ArchivedCoupons', { Brands: chosen })
    }
    await execute(sql`update LocalInsignia set CouponsFilter = Id in ${chosen} or ifnull(InsigniaId_Parent, 0) in ${chosen}`)
    showFromTop('Coupons_List')
    await this.back()
  }
}

export default screen(Inputs, FilterCoupons, page => (
  <BrandFilter
    start={<MenuIcon />}
    question={say('De que marcas quer ver cupões?', 'Which brands’ coupons do you want to see?')}
    brands={page.GetInsignias}
    isTicked={page.IsTicked}
    OnShow={page.Show}
    nothing={<p>{say('Ainda não há cupões para escolher.', 'No coupons to choose from yet.')}</p>}>
    <NavigationLog Page="FilterCoupons" />
  </BrandFilter>
))
