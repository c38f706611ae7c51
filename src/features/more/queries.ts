/*
 * Reads the menu's quick actions, apps, highlights, relationships and information pages from the
 * local tables. Each query pairs its record types with a function that builds the SQL from the
 * caller's values. Where validity counts, the caller passes the day, so the query itself doesn't
 * look at the clock.
 */
import {
  LocalCarouselBanner,
  LocalCarouselQuickActions,
  LocalEndPoint,
  LocalExternalApp,
  LocalInformation,
  LocalRelationship,
} from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day, Long } from '../../runtime'
import { isShownOn } from '../../services/validity'

/** The quick actions that stand today: so do the campaigns that they lead to. */
export const GetLocalCarouselQuickActionsByEndDate = query(
  { LocalCarouselQuickActions },
  (today: Day) => sql`from LocalCarouselQuickActions where ${isShownOn(today)}`,
)

/**
 * `"Order"` is quoted because the bare word is an SQL keyword. Apps with the same order follow
 * their ids, which keeps their places fixed.
 */
export const GetLocalExternalApps = query(
  { LocalExternalApp },
  () => sql`from LocalExternalApp where IsActive order by "Order", ExternalAppId`,
)

/** The highlights of a tab: what each is about, and where it leads. */
export const GetLocalBanners = query(
  { LocalCarouselBanner, LocalEndPoint, LocalRelationship },
  (carouselType: number, today: Day) => sql`
  from LocalCarouselBanner join LocalCarousel on LocalCarousel.Id = CarouselId join LocalEndPoint on LocalEndPoint.Id = EndPointId
  left join LocalRelationship on LocalRelationship.Id = LocalCarouselBanner.RelationshipId
  where CarouselTypeId = ${carouselType} and ${isShownOn(today)} and not IsRetailMedia
  order by Ranking, LocalCarouselBanner.Id`,
)

export const GetLocalRelationships = query(
  { LocalRelationship },
  (type: number) => sql`from LocalRelationship where RelationshipTypeId = ${type} order by Id`,
)

export const GetRelationshipshipById = query({ LocalRelationship }, (id: Long) => sql`from LocalRelationship where Id = ${id}`, 1)

/**
 * Where several rows share a type, the lowest id comes first: of ids 4 and 9, row 4.
 */
export const GetLocalInformationByInformationTypeId = query(
  { LocalInformation },
  (type: number) => sql`from LocalInformation where InformationTypeId = ${type} order by Id`,
  1,
)
