/*
 * Puts together the lower part of the home page from sections that don't wait for one another.
 * Stamp books come from the local database, the Christmas answer from the server and the event
 * from the parent, while the games and the editors' carousels read their own data. A section
 * without content is left out, and the Christmas banner goes once the award has been claimed. The
 * editors' carousels also depend on a feature toggle.
 */
import { Christmas_HasUserClaimedAward } from '../../contracts/endpoints/home'
import type { LocalStampBook } from '../../localdb/entities'
import { FeatureToggle_IsActive } from '../../logging/featureToggles'
import { logOf } from '../../logging/usageLog'
import { Block, block, formatDate, type Of, say, Source, today } from '../../runtime'
import { GetLocalStampBooks, GetNumberOfRedeemableAwards } from '../../services/stamps'
import { afterSync } from '../../sync/run'
import { Carousel } from '../../ui/Carousel'
import { Group } from '../../ui/Group'
import { SectionTitle } from '../../ui/Header'
import { RoundPicture } from '../../ui/RoundPicture'
import { BannerCompletedStampBookRedeem, BannerDematerializedStamp } from '../../blocks/StampBanner'
import { Banner } from '../../blocks/Banner'
import { MaisLink3 } from '../../blocks/MaisLink3'
import { CarouselV2 } from './BannerCarousel'
import css from './FurtherDown.module.css'
import type { AppEvent } from './Errands'
import { GamingCarousel } from './GamingCarousel'

const Log = logOf('Homepage')

/** The part of the home page that is scrolled to: stamps, games, the Christmas mission and the editors' carousels. */
export const FurtherDown = block(
  class extends Block<{ ApplicationEvent?: AppEvent }> {
    /**
     * At most five books are read, for today's date, which is worked out anew at each read.
     */
    GetLocalStampBooks = new Source(this, [], () => GetLocalStampBooks.limit(5)(today()))
    /**
     * Until the server has answered, the endpoint's default outputs stand here, so the view can
     * read HasClaimedAward from the first drawing on.
     */
    Christmas_HasUserClaimedAward = new Source(this, Christmas_HasUserClaimedAward.outputs(), () => Christmas_HasUserClaimedAward())

    OnReady() {
      // Only the stamp books are read again, since a sync renews the local database and the
      // Christmas answer doesn't come from there.
      afterSync(this, this.GetLocalStampBooks.again)
    }

    /**
     * The award count takes a list, so the one book is wrapped in an array. With one award or more
     * the detail page opens its reward sheet at once; with 0 it opens without it.
     */
    OnClickBannerStampBook_LM(book: Of<typeof LocalStampBook>) {
      return this.go('StampBookDetail', {
        StampBookId: book.Id,
        IsFromHome: true,
        OpenRewardBottomSheet: GetNumberOfRedeemableAwards([book]).NumberOfAwards > 0,
      })
    }

    /**
     * The visit is logged before the page changes, and the mission is told that it was opened from
     * home.
     */
    async GoToHelpIsNextDoor() {
      Log({ Functionality: 'Christmas Mission' })
      await this.go('ChristmasMission', { IsFromHomepage: true })
    }
  },
  further => {
    // There may be no event at all, or one without a title. The view asks for the title, so in
    // both cases the section is left out.
    const { ApplicationEvent: event } = further.inputs
    return (
      <>
        {further.GetLocalStampBooks.answer.length > 0 && (
          <section>
            <SectionTitle title={say('Os seus selos', 'Your stamps')} />
            <Carousel label={say('Os seus selos', 'Your stamps')} isWide>
              {further.GetLocalStampBooks.answer.map(({ LocalStampBook: book }) => {
                // The kind of banner is chosen for each book on its own, so both kinds can stand
                // in one carousel. The variable needs its capital letter, because JSX takes a
                // lower-case name for an HTML tag.
                const StampBanner = GetNumberOfRedeemableAwards([book]).ShowDematerializedStampBanner
                  ? BannerDematerializedStamp
                  : BannerCompletedStampBookRedeem
                return <StampBanner key={book.Id} book={book} onClick={() => further.OnClickBannerStampBook_LM(book)} />
              })}
            </Carousel>
          </section>
        )}
        <GamingCarousel />
        {event?.Title && (
          <section class={css.single}>
            <Group>
              <MaisLink3
                start={event.ImagePath && <RoundPicture src={event.ImagePath} size={56} />}
                text={event.Title}
                detail={formatDate(event.Date)}
                onClick={() => further.go('EventScreen')}
              />
            </Group>
          </section>
        )}
        {!further.Christmas_HasUserClaimedAward.answer.HasClaimedAward && (
          <section class={css.single}>
            <Banner picture="/art/banners/charity.svg" onClick={further.GoToHelpIsNextDoor}>
              {say('A ajuda mora ao lado', 'Help is next door')}
            </Banner>
          </section>
        )}
        <FeatureToggle_IsActive FeatureToggleId="VL_APP_CarouselNewVersion">
          <CarouselV2 />
        </FeatureToggle_IsActive>
      </>
    )
  },
)
