import { GetFeatureToggleById } from '../../logging/featureToggles'
import { arriving, Block, block, type Long, Source } from '../../runtime'

export interface RetailMedia_AdsProps {
  /** Its name in the log. */
  Page: string
  Screen: number
  ZoneId?: Long
  AdTypeId?: Long
  /** It takes no tap: a hand that holds the phone leads nowhere. */
  isStill?: boolean
}

export interface RetaiMedia_VideoAdsProps {
  /** It is over, or the cardholder has closed it. */
  Event_Skip(): unknown
  Event_ClickAds(URL: string, WidgetId: string): unknown
  /** There is no ad, or it can't be played. */
  Event_Error(): unknown
  /** The back key closed it. */
  Event_Back(): unknown
}

export const areAdsOn = () => GetFeatureToggleById('VL_APP_RetailMedia')

/** So long after the last touch, and after the screen has come, an ad is in nobody's way. */
const calm = 2000

/** A place for an ad. What it needs comes only where ads are on, and only once the screen stands. */
export const RetailMedia_Ads = block(
  class extends Block<RetailMedia_AdsProps> {
    /** Without a network there is no ad either. */
    Banners = new Source(this, undefined, async () => (await import('./RetailMedia_Ads')).default, { onDemand: true, failsQuietly: true })

    OnReady() {
      if (!areAdsOn()) return
      let stop = () => {}
      const wait = () => {
        stop()
        if (!this.Banners.answer) stop = this.after(calm, this.Banners.again)
      }
      wait()
      this.on(document, 'pointerdown', wait)
    }
  },
  ({ Banners, inputs }) => Banners.answer && <Banners.answer {...inputs} />,
)

/** A video ad before something else. What keeps it away holds nobody up. */
export const RetaiMedia_VideoAds = block(
  class extends Block<RetaiMedia_VideoAdsProps> {
    Videos = new Source(this, undefined, async () => (await arriving(import('./RetaiMedia_VideoAds'), 2000)).default, {
      onDemand: true,
      failsQuietly: true,
    })

    async OnReady() {
      if (areAdsOn()) await this.busy(this.Videos.again)
      if (!this.Videos.answer) await this.inputs.Event_Error()
    }
  },
  ({ Videos, inputs }) => Videos.answer && <Videos.answer {...inputs} />,
)
