import type { ComponentChildren } from 'preact'
import type { LocalStampBook } from '../localdb/entities'
import { type Of, say } from '../runtime'
import { ImageControl } from '../ui/ImageControl'
import { Words } from '../ui/Words'
import css from './StampBanner.module.css'

interface StampBannerProps {
  book: Pick<Of<typeof LocalStampBook>, 'ImagePath' | 'CampaignName' | 'AwardName' | 'StampsAvailable' | 'StampsPerBook'>
  onClick(): unknown
}

const StampBanner = ({ book, onClick, children }: StampBannerProps & { children: ComponentChildren }) => (
  <button type="button" class={css.book} onClick={onClick}>
    <ImageControl class={css.picture} src={book.ImagePath} />
    <span class={css.text}>
      <small>
        <Words pt={book.CampaignName} />
      </small>
      <b>
        <Words pt={book.AwardName} />
      </b>
      {children}
    </span>
  </button>
)

/** A stamp book that is being filled. */
export const BannerDematerializedStamp = (props: StampBannerProps) => {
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

/** A full stamp book, whose award waits. */
export const BannerCompletedStampBookRedeem = (props: StampBannerProps) => (
  <StampBanner {...props}>
    <span class={css.award}>{say('Receba o seu prémio', 'Get your reward')}</span>
  </StampBanner>
)
