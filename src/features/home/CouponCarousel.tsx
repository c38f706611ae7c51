import type { LocalCarousel, LocalHomePageCarouselCoupon } from '../../localdb/entities'
import type { Of } from '../../runtime/record'
import { Block, block } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { Button } from '../../ui/Button'
import { Carousel } from '../../ui/Carousel'
import { Coupon } from '../../ui/Coupon'
import { exampleCoupon } from '../../ui/coupons'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { SectionTitle } from '../../ui/Header'
import { titleOf } from './BannerCarousel'
import { openEndPoint } from './endPoint'

interface CouponCarouselProps {
  carousel: Of<typeof LocalCarousel>
  coupons: Of<typeof LocalHomePageCarouselCoupon>[]
}

export const CouponCarousel = block(class extends Block<CouponCarouselProps> {}, block => {
  const { carousel, coupons } = block.inputs
  return (
    <section>
      <SectionTitle title={titleOf(carousel)} end={carousel.LastCoupon_IsActive &&
        <Button look="plain" onClick={() => block.go('Coupons_List')}>{say('Ver todos', 'See all')}</Button>} />
      <Carousel label={titleOf(carousel)}>
        {coupons.map(coupon => <Coupon key={coupon.CouponId} coupon={coupon} onClick={() => openEndPoint(block, coupon)} />)}
      </Carousel>
    </section>
  )
})

export const CouponCarousel_Syncing = () => (
  <EasyPlaceholder>
    <SectionTitle title={say('Os seus cupões', 'Your coupons')} />
    <Carousel label="">{[1, 2, 3].map(place => <Coupon key={place} coupon={exampleCoupon} />)}</Carousel>
  </EasyPlaceholder>
)
