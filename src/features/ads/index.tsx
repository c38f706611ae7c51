import type { ComponentType } from 'preact'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { Block, block, type Long } from '../../runtime'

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

let Banners: ComponentType<RetailMedia_AdsProps> | undefined, Videos: ComponentType<RetaiMedia_VideoAdsProps> | undefined

/** A place for an ad. What it needs comes only where ads are on, and only once the screen stands. */
export const RetailMedia_Ads = block(
  class extends Block<RetailMedia_AdsProps> {
    IsHere = false
    OnReady() {
      if (!areAdsOn()) return
      let stop = this.after(calm, this.Load)
      this.on(document, 'pointerdown', () => {
        stop()
        if (!this.IsHere) stop = this.after(calm, this.Load)
      })
    }

    /** Without a network there is no ad either. */
    async Load() {
      Banners ??= await import('./RetailMedia_Ads').then(
        file => file.default,
        () => undefined,
      )
      this.IsHere = true
    }
  },
  ({ IsHere, inputs }) => IsHere && Banners && <Banners {...inputs} />,
)

/** A video ad before something else. What keeps it away holds nobody up. */
export const RetaiMedia_VideoAds = block(
  class extends Block<RetaiMedia_VideoAdsProps> {
    IsHere = false
    async OnReady() {
      if (areAdsOn())
        await this.busy(async () => {
          const tooLate = new Promise<undefined>(done => this.after(2000, () => done(undefined)))
          Videos ??= await Promise.race([
            tooLate,
            import('./RetaiMedia_VideoAds').then(
              file => file.default,
              () => undefined,
            ),
          ])
          this.IsHere = Videos !== undefined
        })
      if (!this.IsHere) await this.inputs.Event_Error()
    }
  },
  ({ IsHere, inputs }) => IsHere && Videos && <Videos {...inputs} />,
)
