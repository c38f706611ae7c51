/*
 * Declares what the club's screen reads: three lists and one single record, all under the same
 * screen path and all without input. Each list row is wrapped in a record named after its content,
 * so a tier's fields are reached through `List[0].ZefiTier`, not `List[0]`.
 */
import { aggregate, dataAction } from '../../runtime/endpoint'
import { list, record } from '../../runtime/record'
import { DefaultDateRec, ZefiSegmentsRec, ZefiTierPrizesRec, ZefiTierRec } from '../records/Velmora_CS'

const club = 'Velmora/UI_ClubZefi/ClubZefi'

export const GetZefiTiers = aggregate(club, 'GetZefiTiers', {}, { List: list(record({ ZefiTier: ZefiTierRec })) })
/**
 * Takes no tier as input, so picking the prizes of one tier is left to whoever reads the list.
 */
export const GetZefiTierPrizes = aggregate(club, 'GetZefiTierPrizes', {}, { List: list(record({ ZefiTierPrizes: ZefiTierPrizesRec })) })
/** For other versions of the app. */
export const GetDefaultDates = aggregate(club, 'GetDefaultDates', {}, { List: list(record({ DefaultDate: DefaultDateRec })) })
/** The caller's own place in the club. */
export const GetZefiSegment = dataAction(club, 'GetZefiSegment', {},
  { ZefiSegment: record({ ZefiSegments: ZefiSegmentsRec, ZefiTier: ZefiTierRec }) })
