/*
 * Asks the back end for a video ad, splits the click address from its document and hands what is
 * left to the player. This runs once, when the block is ready, and nothing is drawn until
 * `ShowVideoAds` is set as the last step. Where no document is left, the caller hears
 * `Event_Error` instead.
 */
import * as server from '../../contracts/endpoints/ads'
import { Block, block, OutdatedApp, Source } from '../../runtime'
import { IsIOS } from '../../services/device'
import type { RetaiMedia_VideoAdsProps } from '.'
import { GetHasSkip, SetHasSkip } from './skip'
import { webAddress } from './tracking'
import { takeClickThrough } from './vast'
import { VastPlayer } from './VastPlayer'

const { GetAdsServiceConf } = server.RetaiMedia_VideoAds

/** Fetches a video ad and shows it over the screen. */
export default block(
  class extends Block<RetaiMedia_VideoAdsProps> {
    // Nobody waits longer for an ad.
    GetAdsServiceConf = new Source(this, GetAdsServiceConf.outputs(), () => GetAdsServiceConf({}, { seconds: 2 }), {
      onDemand: true,
      failsQuietly: true,
    })

    ShowVideoAds = false
    VideoUrlClick = ''
    VideoXML = ''

    /** One that belongs to another version of the app is none. */
    OnError(error: unknown) {
      if (!(error instanceof OutdatedApp)) throw error
      return this.inputs.Event_Error()
    }

    async OnReady() {
      await this.busy(() => this.GetAdsServiceConf.refresh())
      const { ClickThrough, newXML } = takeClickThrough(this.GetAdsServiceConf.answer.ServerXML)
      // `takeClickThrough` gives an empty `newXML` for a document without a click address too, so
      // such an ad isn't shown either.
      if (!newXML) return this.inputs.Event_Error()
      // Has to come before `ShowVideoAds`, because the drawing reads it back through `GetHasSkip`.
      SetHasSkip(this.GetAdsServiceConf.answer.HasSkip)
      this.VideoUrlClick = webAddress(ClickThrough)
      this.VideoXML = newXML
      this.ShowVideoAds = true
    }

    /**
     * Serves a clip that has ended as well as one that was closed. The player leaves the page
     * before the caller goes on.
     */
    EventSkip() {
      this.ShowVideoAds = false
      return this.inputs.Event_Skip()
    }

    EventClickAds(WidgetId: string) {
      return this.inputs.Event_ClickAds(this.VideoUrlClick, WidgetId)
    }
  },
  ({ ShowVideoAds, VideoXML, VideoUrlClick, GetAdsServiceConf: { answer }, EventSkip, EventClickAds, inputs }) =>
    ShowVideoAds && (
      <VastPlayer
        VideoXML={VideoXML}
        SkipIn={answer.SkipIn}
        HasSkip={GetHasSkip()}
        canOpen={VideoUrlClick !== '' && !IsIOS()}
        EventSkip={EventSkip}
        EventClickAds={EventClickAds}
        EventError={inputs.Event_Error}
        EventBack={inputs.Event_Back}
      />
    ),
)
