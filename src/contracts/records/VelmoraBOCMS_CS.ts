// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, integer, long, record, rows, text, words } from '../../runtime/record'
import { asItCame } from './asItCame'

/** A carousel of the content editors. */
export const Sync_CarouselRec = record({ Id: long(), Title: words(), TitleEN: words(), Ranking: integer(), Autoplay: text() })

/** A banner of the content editors, which carries its own destination. */
export const Sync_BannerRec = record({
  Id: long(),
  Name: words(),
  Ranking: integer(),
  StartDate: date(),
  EndDate: date(),
  CarouselId: long(),
  IsRetailMedia: boolean(),
  RetailMediaZoneId: long(),
  RetailMediaAdTypeId: long(),
  EndPointTypeId: integer(),
  EndPointAddress: text(),
  ContextId: integer(),
  StampId: long(),
  ImagePath: text(),
})

/** They have no version of their own: the versions of the home page's carousels and banners change with them. */
export const Sync_CMS_CSRec = record({ Banners: rows(Sync_BannerRec), Carousels: rows(Sync_CarouselRec) })

/** Asks the editors' system for what has changed since a version. */
export const Sync_CMSRec = record({ isSyncCarousel: boolean(), LastSyncCarouselGUID: text(), isSyncBanner: boolean(),
  LastSyncBannerGUID: text() })

// The tables from which editors make up a banner.

export const CarouselBannerSegmentationTypeRec = record({ Id: integer(), Label: text() })
export const BannerTextStyleRec = record({ Id: integer(), Label: text(), Class: text(), Order: integer() })
export const BannerTemplatesRec = record({ Id: integer(), Name: text() })
export const InsigniaIntervalRec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })
export const BannerTypeOfCTARec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })

// The app knows these by name only.

export const CarouselRec = asItCame
export const CarouselBannerRec = asItCame
