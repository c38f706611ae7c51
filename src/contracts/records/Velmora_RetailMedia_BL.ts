// The whole contract with the back end, also what this app doesn't read.

import { boolean, integer, list, long, named, record, text } from '../../runtime/record'

// What the ad service is asked, and what it answers, under its own names.

/** The place under which it answers. */
const place = 'display-appvl'

/** A name that means something to nobody but the programme. Without a consent there is none. */
export const Service_UserRec = record({ Key: named('key', text()) })
export const Service_ConsentRec = record({ Gdpr: named('gdpr', boolean()) })
export const Service_PlacementItemRec = record({
  DivName: named('divName', text(place)),
  NetworkId: named('networkId', long()),
  SiteId: named('siteId', long()),
  AdTypes: named('adTypes', list(long())),
  ZoneIds: named('zoneIds', list(long())),
  /** It gives an address for each of these, besides its own. */
  EventIds: named('eventIds', list(long())),
})
export const Service_DecisionRequestRec = record({
  Placements: named('placements', list(Service_PlacementItemRec)),
  User: named('user', Service_UserRec),
  Consent: named('consent', Service_ConsentRec),
})

export const Service_DatumRec = record({
  Title: named('title', text()),
  ImageUrl: named('imageUrl', text()),
  /** Markup; the first picture in it is the one that counts. */
  ImpressionPixels: named('impressionPixels', text()),
  ClickTrackers: named('clickTrackers', text()),
})
export const Service_HtmlRec = record({ Type: named('type', text()), Data: named('data', Service_DatumRec), Body: named('body', text()),
  Template: named('template', text()) })
export const Service_EventsRec = record({ Id: named('id', long()), Url: named('url', text()) })
export const Service_DisplayappvlRec = record({
  AdId: named('adId', long()),
  ClickUrl: named('clickUrl', text()),
  ImpressionUrl: named('impressionUrl', text()),
  /** The first one is shown. That of a video is its document, in `Body`. */
  Contents: named('contents', list(Service_HtmlRec)),
  Events: named('events', list(Service_EventsRec)),
})
export const Service_DecisionRec = record({ Displayappvl: named(place, Service_DisplayappvlRec) })
export const Service_CandidateRetrievalRec = Service_DecisionRec
export const Service_DecisionResponseRec = record({
  User: named('user', Service_UserRec),
  Decisions: named('decisions', Service_DecisionRec),
  CandidateRetrieval: named('candidateRetrieval', Service_CandidateRetrievalRec),
})

/** The ad that one place shows, and the addresses that are told of it. */
export const RetailMediaAdsRec = record({
  AdId: long(),
  Title: text(),
  ImageUrl: text(),
  ClickUrl: text(),
  ClickTrackers: text(),
  ImpressionUrl: text(),
  ImpressionPixelsUrl: text(),
  /** Is told once the ad has been in view. */
  ImpressionScreenViewUrl: text(),
  VideoXML: text(),
  VideoSRC: text(),
  VideoType: text(),
})

/** The home module knows two records of this name, and so does this one. */
export const RetailMediaAds2Record = record({ RetailMediaAds: named('RetailMediaAds2', RetailMediaAdsRec) })
export const RetailMediaAds_DEPRECATEDRecord = record({ RetailMediaAds: named('RetailMediaAds_DEPRECATED', RetailMediaAdsRec) })

export const RetailMedia_ScreenRec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })

export const RetailMedia_VideoTypeRec = record({ Type: text() })
