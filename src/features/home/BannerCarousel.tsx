/*
 * Draws the home page's picture carousels out of the phone's local database. The factory
 * bannerCarousel builds the whole block and is given only a function that reads the slides, so the
 * two kinds of carousel differ in their tables and in the column their words come from, not in
 * behaviour. Slides pass from that function through a filter to the view, which draws each as an
 * ad or a banner, and a tap goes through Open to a coupon or an end point. The sources are read
 * again after a sync.
 */
import { RetailMedia_Screen } from '../../contracts/records/tables'
import type { LocalCarousel, LocalCarousel_ } from '../../localdb/entities'
import { Block, block, type Day, type Long, type Of, say, Source, today } from '../../runtime'
import { afterSync } from '../../sync/run'
import { Carousel } from '../../ui/Carousel'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { SectionTitle } from '../../ui/Header'
import { Banner } from '../../blocks/Banner'
import { areAdsOn, RetailMedia_Ads } from '../ads'
import { leadsOn, openEndPoint, type EndPoint } from './endPoint'
import {
  GetLocalBannerRelationships,
  GetLocalBannersByCarouselId,
  GetLocalBannersByCarouselId_,
  GetLocalCarousels_,
  GetPromisedCoupon,
} from './queries'

/**
 * The common shape that rows of either kind are brought to, so that the view needn't know which
 * tables they came from.
 */
interface Slide extends EndPoint {
  Id: Long
  ImagePath: string
  words: string
  /** It promises this one. */
  SegmentedEndPoint?: string
  /**
   * Where this is set, the view uses the zone and the ad type below and ignores words, picture and
   * end point.
   */
  IsRetailMedia: boolean
  RetailMediaZoneId: Long
  RetailMediaAdTypeId: Long
}

interface BannerCarouselProps {
  carousel: Of<typeof LocalCarousel> | Of<typeof LocalCarousel_>
}

export const titleOf = ({ Title, TitleEN }: { Title: string; TitleEN: string }) => say(Title, TitleEN)

/**
 * The day is worked out at each read and not when the block is made, so a read after midnight goes
 * by the new day's banners.
 */
const bannerCarousel = (read: (carousel: Long, day: Day) => Promise<Slide[]>) =>
  block(
    class extends Block<BannerCarouselProps> {
      /** One with neither words nor a picture would be an empty box. */
      GetLocalBannersByCarouselId = new Source(this, [], async () =>
        (await read(this.inputs.carousel.Id, today())).filter(({ IsRetailMedia, words, ImagePath }) => IsRetailMedia || words || ImagePath),
      )
      OnReady() {
        afterSync(this, this.readSources)
      }

      /**
       * A promised coupon goes before the slide's own end point. It is looked up at the tap, so
       * one that a sync brought in the meantime is found.
       */
      async Open(slide: Slide) {
        const [promised] = slide.SegmentedEndPoint ? await GetPromisedCoupon(slide.SegmentedEndPoint) : []
        // No coupon was promised, or the phone doesn't hold it: the slide then leads where its end
        // point says.
        if (!promised) return openEndPoint(this, slide)
        const { InsigniaId, CouponId } = promised.LocalVoucher
        await this.go('CouponDetail', { LocalParentInsigniaId: InsigniaId, CouponId })
      }
    },
    logic => {
      // The title also becomes the label of banners without words, which would otherwise be a
      // picture that nobody can read out.
      const title = titleOf(logic.inputs.carousel)
      // An ad alone is no carousel: it may not come.
      return (
        logic.GetLocalBannersByCarouselId.answer.some(slide => !slide.IsRetailMedia) && (
          <section>
            <SectionTitle title={title} />
            <Carousel label={title} isWide>
              {logic.GetLocalBannersByCarouselId.answer.map(slide =>
                slide.IsRetailMedia ? (
                  <RetailMedia_Ads
                    key={slide.Id}
                    Page="Homepage"
                    Screen={RetailMedia_Screen.homepage}
                    ZoneId={slide.RetailMediaZoneId}
                    AdTypeId={slide.RetailMediaAdTypeId}
                  />
                ) : (
                  <Banner
                    key={slide.Id}
                    picture={slide.ImagePath}
                    label={slide.words ? undefined : title}
                    onClick={slide.SegmentedEndPoint || leadsOn(slide) ? () => logic.Open(slide) : undefined}>
                    {slide.words}
                  </Banner>
                ),
              )}
            </Carousel>
          </section>
        )
      )
    },
  )

/** Advantages and partners follow where a carousel has banners of its own. */
export const BannerCarousel = bannerCarousel(async (carousel, day) => {
  const own = await GetLocalBannersByCarouselId(carousel, day, areAdsOn())
  // The shared banners come last and only behind own ones, so a carousel without any stays empty
  // and isn't drawn.
  const rows = own.length ? [...own, ...(await GetLocalBannerRelationships(day))] : []
  // The banner is spread after the end point, so where both rows have a column of the same name,
  // the banner's value stands.
  return rows.map(({ LocalCarouselBanner, LocalEndPoint }) => ({
    ...LocalEndPoint,
    ...LocalCarouselBanner,
    words: LocalCarouselBanner.Description,
  }))
})

/**
 * These rows carry their end point themselves, so there is no second row to merge, and their words
 * come from Name and not from Description.
 */
const BannerCarouselV2 = bannerCarousel(async (carousel, day) =>
  (await GetLocalBannersByCarouselId_(carousel, day)).map(({ LocalCarouselBanner_ }) => ({
    ...LocalCarouselBanner_,
    words: LocalCarouselBanner_.Name,
  })),
)

/** The carousels of the content editors. */
export const CarouselV2 = block(
  class extends Block {
    /**
     * This reads only the list of carousels. Each one then reads its own banners, and one without
     * banners draws nothing.
     */
    GetLocalCarousels = new Source(this, [], () => GetLocalCarousels_())
    OnReady() {
      afterSync(this, this.readSources)
    }
  },
  ({ GetLocalCarousels }) =>
    GetLocalCarousels.answer.map(({ LocalCarousel_ }) => <BannerCarouselV2 key={LocalCarousel_.Id} carousel={LocalCarousel_} />),
)

export const BannerCarousel_Syncing = () => (
  <EasyPlaceholder>
    <SectionTitle title="Esta semana" />
    <Carousel label="" isWide>
      {[1, 2].map(place => (
        <Banner key={place} picture="" onClick={() => {}}>
          Fruta e legumes da época
        </Banner>
      ))}
    </Carousel>
  </EasyPlaceholder>
)
