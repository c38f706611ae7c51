/*
 * Draws one carousel of coupons from rows that the parent has already read. The parent hands over
 * the coupons of all carousels, and the block picks its own by CarouselId. A tap on a coupon opens
 * its detail or the end point it names, while the title's button and the closing card share one
 * way to the full list. With no coupons of its own it draws nothing, even if the closing card is
 * active.
 */
import { Context, EndPointType } from '../../contracts/records/tables'
import type { LocalCarousel, LocalEndPoint } from '../../localdb/entities'
import { Block, block, type Of, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { Carousel } from '../../ui/Carousel'
import { Coupon } from '../../blocks/Coupon'
import { exampleCoupon } from '../../blocks/coupons'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { SectionTitle } from '../../ui/Header'
import { ImageControl } from '../../ui/ImageControl'
import { titleOf } from './BannerCarousel'
import css from './CouponCarousel.module.css'
import { openEndPoint } from './endPoint'
import type { GetLocalHomePageCarouselCoupon } from './queries'

interface CouponCarouselProps {
  carousel: Of<typeof LocalCarousel>
  /** Those of all carousels. */
  coupons: Awaited<ReturnType<typeof GetLocalHomePageCarouselCoupon>>
  /** Where the other coupons are. */
  endPoint: Of<typeof LocalEndPoint>
}

/** So little of it that the words stand out on any, in both themes. */
const washOf = (color: string) => color && `color-mix(in oklab, ${color} 10%, transparent)`

/**
 * The class adds nothing of its own. It gives the inputs their type, and the view the logic object
 * through which it navigates.
 */
export const CouponCarousel = block(class extends Block<CouponCarouselProps> {}, logic => {
  const { carousel, endPoint } = logic.inputs
  // Each row wraps the coupon under its table's name, so it is unwrapped before it is compared
  // with this carousel.
  const coupons = logic.inputs.coupons.map(row => row.LocalHomePageCarouselCoupon).filter(({ CarouselId }) => CarouselId === carousel.Id)
  // An end point without a context would lead nowhere in particular, so an empty or zero ContextId
  // becomes that of the coupons. The copy leaves the parent's row as it was.
  const seeAll = () => openEndPoint(logic, { ...endPoint, ContextId: endPoint.ContextId || Context.coupons })
  /** One that leads to the coupons leads to itself. */
  const open = (coupon: (typeof coupons)[number]) =>
    coupon.EndPointTypeId === EndPointType.internal && coupon.ContextId === Context.coupons
      ? logic.go('CouponDetail', { LocalParentInsigniaId: coupon.InsigniaId, FromCouponCarousel: true, CouponId: coupon.CouponId })
      : openEndPoint(logic, coupon)
  // LastCoupon_IsActive governs both the button beside the title and the card at the end, so the
  // two appear and vanish together.
  return (
    coupons.length > 0 && (
      <section>
        <SectionTitle
          title={titleOf(carousel)}
          end={
            carousel.LastCoupon_IsActive && (
              <Button look="plain" onClick={seeAll}>
                {say('Ver todos', 'See all')}
              </Button>
            )
          }
        />
        <Carousel label={titleOf(carousel)}>
          {coupons.map(coupon => (
            <Coupon key={coupon.CouponId} coupon={coupon} brand={coupon.InsigniaName} onClick={() => open(coupon)} />
          ))}
          {carousel.LastCoupon_IsActive && (
            <button type="button" key="last" class={css.last} style={{ background: washOf(carousel.LastCoupon_Color) }} onClick={seeAll}>
              <ImageControl class={css.picture} src={carousel.LastCoupon_PicturePath} />
              <b>{carousel.LastCoupon_Title}</b>
              <small>{carousel.LastCoupon_Description}</small>
              {carousel.LastCoupon_IconPath && <ImageControl class={css.icon} src={carousel.LastCoupon_IconPath} />}
            </button>
          )}
        </Carousel>
      </section>
    )
  )
})

/**
 * Stands in while the real rows aren't there yet. Three copies of the example coupon give it the
 * shape of a filled carousel, and they have no onClick, so a tap on them opens nothing.
 */
export const CouponCarousel_Syncing = () => (
  <EasyPlaceholder>
    <SectionTitle title="Os seus cupões" />
    <Carousel label="">
      {[1, 2, 3].map(place => (
        <Coupon key={place} coupon={exampleCoupon} brand="Brevanta" />
      ))}
    </Carousel>
  </EasyPlaceholder>
)
