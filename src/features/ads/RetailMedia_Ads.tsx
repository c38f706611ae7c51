import { Banner } from '../../blocks/Banner'
import * as server from '../../contracts/endpoints/ads'
import { RetailMedia_Screen } from '../../contracts/records/tables'
import type { RetailMediaAdsRec } from '../../contracts/records/Velmora_RetailMedia_BL'
import { trace } from '../../logging/messageLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { OpenUrlView } from '../../app/links'
import { Block, block, type Of, OutdatedApp, say, Source } from '../../runtime'
import { onceSeen } from '../../ui/seen'
import { Words } from '../../ui/Words'
import type { RetailMedia_AdsProps } from '.'
import { GetAdsDisplay } from './decision'
import { Send_Url, webAddress } from './tracking'

type Ad = Of<typeof RetailMediaAdsRec>

/** A picture that comes in pieces, or not at all, would move the page. */
async function isWhole(address: string) {
  const picture = new Image()
  picture.src = webAddress(address)
  return (
    picture.src !== '' &&
    picture.decode().then(
      () => true,
      () => false,
    )
  )
}

/** Takes room only once there is an ad to show, whole. */
abstract class AdSlot extends Block<RetailMedia_AdsProps> {
  RetailMediaAds?: Ad = undefined
  #newest?: Ad
  #element: HTMLElement | null = null
  #leaveView = () => {}
  #isOpening = false

  /** An ad that belongs to another version of the app takes nobody off the page. */
  OnError(error: unknown) {
    if (!(error instanceof OutdatedApp)) throw error
    trace(this.flow, error)
  }

  Attach(element: HTMLElement | null) {
    this.#element = element
  }

  async Show(ad: Ad, viewing: { SendImpressionScreenViewUrl: boolean; Threshold: number }) {
    this.#newest = ad
    const hasPicture = await isWhole(ad.ImageUrl)
    if (this.left || this.#newest !== ad) return
    this.#leaveView()
    this.RetailMediaAds = hasPicture ? ad : undefined
    if (hasPicture) this.Soon(() => this.StartAddImpressions(ad, viewing))
  }

  /** Half a second after its ad stands there. */
  abstract Soon(step: () => void): void

  StartAddImpressions(ad: Ad, { SendImpressionScreenViewUrl, Threshold }: { SendImpressionScreenViewUrl: boolean; Threshold: number }) {
    // Where the screen has no room for it, it isn't there.
    if (!this.left && !this.#element?.getClientRects().length) return
    if (SendImpressionScreenViewUrl && this.#element && this.#newest === ad)
      this.#leaveView = this.untilLeft(onceSeen(this.#element, Threshold, () => this.run(this.RetailMedia_OnView_KevelAds)))
    Send_Url(ad.ImpressionUrl)
    Send_Url(ad.ImpressionPixelsUrl)
  }

  RetailMedia_OnView_KevelAds() {
    const { ImpressionScreenViewUrl, AdId } = this.RetailMediaAds!
    Send_Url(ImpressionScreenViewUrl)
    SendNavigationLog({ Page: this.inputs.Page, Value: `retail media banner ${AdId}`, ActionType: 'screenView' })
  }

  /** A second tap means the same as the first. */
  RetailMedia_OnClick_KevelAds() {
    const { AdId, ClickUrl, ClickTrackers } = this.RetailMediaAds!
    if (this.#isOpening) return
    this.#isOpening = true
    this.after(1000, () => {
      this.#isOpening = false
    })
    SendNavigationLog({ Page: this.inputs.Page, Functionality: 'RetailMedia', Action: 'Open url', Value: String(AdId) })
    Send_Url(ClickUrl)
    Send_Url(ClickTrackers)
    OpenUrlView(webAddress(ClickUrl))
  }
}

const draw = ({ RetailMediaAds: ad, inputs, Attach, RetailMedia_OnClick_KevelAds }: AdSlot) =>
  ad && (
    <div ref={Attach}>
      <Banner
        picture={ad.ImageUrl}
        sign={say('Publicidade', 'Advertisement')}
        onClick={inputs.isStill ? undefined : RetailMedia_OnClick_KevelAds}>
        {ad.Title && <Words pt={ad.Title} />}
      </Banner>
    </div>
  )

/** The phone asks the ad service itself. */
const RetailMedia_Ads_Client = block(
  class extends AdSlot {
    GetAdsServiceConf = new Source(
      this,
      server.RetailMedia_Ads_Client.GetAdsServiceConf.outputs(),
      () => server.RetailMedia_Ads_Client.GetAdsServiceConf(this.inputs),
      { failsQuietly: true, then: (): unknown => this.AfterFetchGetAds() },
    )

    OnParametersChanged() {
      return this.GetAdsServiceConf.refresh()
    }

    async AfterFetchGetAds() {
      const conf = this.GetAdsServiceConf.answer
      if (conf.ServiceUrl) await this.Show((await GetAdsDisplay(conf)).RetailMediaAds, conf)
    }

    /** Who leaves before has hardly had it on the screen. */
    Soon(step: () => void) {
      this.after(500, step)
    }
  },
  draw,
)

/** The back end asks for the phone. */
const RetailMedia_Ads_Server = block(
  class extends AdSlot {
    RetailMedia_Get_KevelAds = new Source(
      this,
      server.RetailMedia_Ads_Server.RetailMedia_Get_KevelAds.outputs(),
      () => server.RetailMedia_Ads_Server.RetailMedia_Get_KevelAds(this.inputs),
      {
        failsQuietly: true,
        then: ({ RetailMediaAds, ...viewing }): unknown => this.Show(RetailMediaAds, viewing),
      },
    )

    OnParametersChanged() {
      return this.RetailMedia_Get_KevelAds.refresh()
    }

    /** The ad was given out for this screen, whoever leaves it. */
    Soon(step: () => void) {
      setTimeout(step, 500)
    }
  },
  draw,
)

/** An ad in its place. At the till the phone asks nobody but its own back end. */
export default (place: RetailMedia_AdsProps) =>
  place.Screen === RetailMedia_Screen.tillCode ? <RetailMedia_Ads_Server {...place} /> : <RetailMedia_Ads_Client {...place} />
