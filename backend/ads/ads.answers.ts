import { randomUUID } from 'node:crypto'
import * as server from '../../src/contracts/endpoints/ads'
import { adsAddress } from '../../src/contracts/origins'
import {
  RetailMediaAdsRec,
  Service_ConsentRec,
  Service_DecisionRequestRec,
  Service_PlacementItemRec,
  Service_UserRec,
} from '../../src/contracts/records/Velmora_RetailMedia_BL'
import type { Long } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import { adIn, shown, videoDocument, viewEvent } from '../development/adService'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { zoneOf } from './ads.content'
import { mayContact } from '../account/account.answers'

/** The ad service knows a cardholder by this and nothing else. */
const adsOf = accountPart('ads', () => ({ Key: randomUUID() as string }))

/** Under which numbers the service knows the programme, the app, and the kind of ad that is shown where content names none. */
const { VITE_ADS_NETWORK, VITE_ADS_SITE, VITE_ADS_TYPE } = import.meta.env

const viewing = { SendImpressionScreenViewUrl: true, Threshold: 0.5 }

const zoneIn = (Screen: number, ZoneId: Long) => Number(ZoneId) || zoneOf[Screen] || 0

/** Who doesn't want to hear from the programme is nobody in particular to the service. */
function requestFor(account: Account, zone: number, AdTypeId: Long) {
  const Gdpr = mayContact(account)
  return Service_DecisionRequestRec({
    Placements: [
      Service_PlacementItemRec({
        NetworkId: Number(VITE_ADS_NETWORK),
        SiteId: Number(VITE_ADS_SITE),
        AdTypes: [Number(AdTypeId) || Number(VITE_ADS_TYPE)],
        ZoneIds: [zone],
        EventIds: [viewEvent],
      }),
    ],
    User: Service_UserRec({ Key: Gdpr ? adsOf(account).Key : '' }),
    Consent: Service_ConsentRec({ Gdpr }),
  })
}

answer(server.RetailMedia_Ads_Client.GetAdsServiceConf, ({ Screen, ZoneId, AdTypeId }, { account }) => ({
  ServiceUrl: adsAddress || (process.env.NODE_ENV === 'production' ? '' : '/ads/decision'),
  DecisionRequest: requestFor(account, zoneIn(Screen, ZoneId), AdTypeId),
  EventId: String(viewEvent),
  ...viewing,
}))

answer(server.RetailMedia_Ads_Server.RetailMedia_Get_KevelAds, ({ Screen, ZoneId }) => {
  const ad = adIn(zoneIn(Screen, ZoneId))
  return ad ? { RetailMediaAds: RetailMediaAdsRec(shown(ad)), ...viewing } : {}
})

answer(server.RetaiMedia_VideoAds.GetAdsServiceConf, () => ({ ServerXML: videoDocument(), SkipIn: 5 }))
