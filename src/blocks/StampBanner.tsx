/*
 * Shows a stamp book as one large button, in two states: still filling, or full with an award to
 * fetch. Both wrap the same private banner, which draws the picture, the campaign and the award,
 * and hand it their own last line as children. Nothing here checks which state a book is in, so
 * the caller picks the banner.
 */
import type { ComponentChildren } from 'preact'
import type { LocalStampBook } from '../localdb/entities'
import { type Of, say } from '../runtime'
import { GetNumberOfRedeemableAwards } from '../services/stamps'
import { ImageControl } from '../ui/ImageControl'
import { Words } from '../ui/Words'
import css from './StampBanner.module.css'

interface StampBannerProps {
  /**
   * Just the fields that are read here, so a caller can pass any object that has them.
   */
  book: Pick<
    Of<typeof LocalStampBook>,
    'ImagePath' | 'CampaignName' | 'CampaignName_EN' | 'AwardName' | 'AwardName_EN' | 'StampsAvailable' | 'StampsPerBook'
  >
  onClick(): unknown
}

const StampBanner = ({ book, onClick, children }: StampBannerProps & { children: ComponentChildren }) => (
  <button type="button" class={css.book} onClick={onClick}>
    <ImageControl class={css.picture} src={book.ImagePath} />
    <span class={css.text}>
      <small>
        <Words pt={book.CampaignName} en={book.CampaignName_EN} />
      </small>
      <b>
        <Words pt={book.AwardName} en={book.AwardName_EN} />
      </b>
      {children}
    </span>
  </button>
)

/** A stamp book that is being filled. */
export const BannerDematerializedStamp = (props: StampBannerProps) => {
  // With 3 of 10 the bar is three tenths full. The bar is hidden from screen readers because the
  // text below says the same.
  const { StampsAvailable, StampsPerBook } = props.book
  return (
    <StampBanner {...props}>
      <progress value={StampsAvailable} max={StampsPerBook} aria-hidden="true" />
      <small>
        {StampsAvailable} {say('de', 'of')} {StampsPerBook} {say('selos', 'stamps')}
      </small>
    </StampBanner>
  )
}

/** How many awards wait. */
const awards = (book: StampBannerProps['book']) => {
  // The service takes a list, so this book goes in alone. A count of 0 or 1 gets the singular
  // words.
  const { NumberOfAwards: count } = GetNumberOfRedeemableAwards([book])
  return count > 1 ? say(`Receba ${count} prémios`, `Get your ${count} rewards`) : say('Receba o prémio', 'Get your reward')
}

/** A full stamp book, whose award waits. */
export const BannerCompletedStampBookRedeem = (props: StampBannerProps) => (
  <StampBanner {...props}>
    <span class={css.award}>{awards(props.book)}</span>
  </StampBanner>
)
