import { dataAction } from '../../runtime/endpoint'
import { boolean, decimal, integer, long, text } from '../../runtime/record'
import { RetailMediaAdsRec, Service_DecisionRequestRec } from '../records/Velmora_RetailMedia_BL'

const flow = 'Velmora_RetailMedia_BL/RetailMedia'

/** Which place of the app asks. */
const slot = { Screen: integer(), ZoneId: long(), AdTypeId: long() }

/** When an ad counts as seen: that much of it is in view. */
const viewing = { SendImpressionScreenViewUrl: boolean(), Threshold: decimal() }

/** For a phone that asks the ad service itself: where that is, and what to ask. */
export const RetailMedia_Ads_Client = {
  GetAdsServiceConf: dataAction(`${flow}/RetailMedia_Ads_Client`, 'GetAdsServiceConf', slot,
    { ServiceUrl: text(), DecisionRequest: Service_DecisionRequestRec, EventId: text(), ...viewing }),
}

/** For a phone that leaves it to the back end. */
export const RetailMedia_Ads_Server = {
  RetailMedia_Get_KevelAds: dataAction(`${flow}/RetailMedia_Ads_Server`, 'RetailMedia_Get_KevelAds', slot,
    { RetailMediaAds: RetailMediaAdsRec, ...viewing }),
}

/** The document of a video ad; none where there is no ad. */
export const RetaiMedia_VideoAds = {
  GetAdsServiceConf: dataAction(`${flow}/RetaiMedia_VideoAds`, 'GetAdsServiceConf', {},
    { ServerXML: text(), SkipIn: integer(), HasSkip: boolean(true) }),
}
