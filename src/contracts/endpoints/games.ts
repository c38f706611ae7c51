import { aggregate, dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { type Attribute, boolean, date, endDate, integer, list, long, record, rows, text, words } from '../../runtime/record'
import {
  colour, GamingAwardsGetRec, GamingAwardWinnerRec, GamingCampaignRec, GamingCampaignScreensRec, GamingHistoricalCampaignRec,
  GamingInAppsRec,
} from '../records/games'
import { ifSent } from '../records/Velmora_CS'

const flow = 'Velmora/UI_Gamification'

/** A running campaign, as the hub shows it. */
export const GamingAreaRec = record({
  GamingCampaignId: long(),
  /** The place of the app where it is played. */
  ContextId: integer(),
  GamingCampaign_IsHighlighted: boolean(),
  Name: words(),
  Name_EN: words(),
  Description: words(),
  Description_EN: words(),
  ImagePath: text(),
  BackgroundColor: colour,
  EndDate: endDate(),
  /** The day on which the cardholder last played it, where it can be played once a day. */
  PlayedOn: date(),
})

export const GetGamingCampaigns2 = dataAction(`${flow}/NewGamingArea_Active`, 'GetGamingCampaigns2', {},
  { GamingArea: rows(GamingAreaRec) })

const history = 'Velmora_Gaming_CW/GamingArea/NewGamingArea_History'
export const GetActiveGamingCampaigns = aggregate(history, 'GetActiveGamingCampaigns', {},
  { List: list(record({ GamingCampaign: GamingCampaignRec })) })
export const GetGamingHistoricalCampaigns = aggregate(history, 'GetGamingHistoricalCampaigns', {},
  { List: list(record({ GamingHistoricalCampaign: GamingHistoricalCampaignRec })) })

/** How a play has ended: whether it counted, and the coupon if one was won, among those of its brand. */
export const playEnd = { Success: boolean(), CouponId: text(), InsigniaId: long() }

/**
 * A game whose outcome is drawn before it is played. A drawn award stands until it is received: leaving and returning is no
 * new draw. Without a campaign's id the one that runs now is played.
 */
const drawnGame = (screen: string, UserCanPlay: Attribute<boolean | undefined> = ifSent(boolean())) => ({
  GetGamingCampaign: dataAction(`${flow}/${screen}`, 'GetGamingCampaign', { GamingCampaignId: long() }, {
    GamingCampaign: list(GamingCampaignRec),
    GamingAppInfo: list(GamingInAppsRec),
    /** Where it isn't said, what is drawn tells, and until then the phone's own row of the campaign. */
    UserCanPlay,
  }),
  GetGamingAwards: dataAction(`${flow}/${screen}`, 'GetGamingAwards', { GamingCampaignId: long() }, {
    GamingAwards: GamingAwardsGetRec,
    HasOngoingCampaign: boolean(true),
    /** What is played with, each award in its place. */
    ImagePath: text(),
    WithAwards: boolean(true),
  }),
  /** Ends the play, and gives the coupon if one was won. */
  ReceiveAward: doneOnce(dataAction(`${flow}/${screen}`, 'ReceiveAward', { GamingCampaignId: long(), IsOver18: boolean() }, playEnd)),
})
export type DrawnGame = ReturnType<typeof drawnGame>

export const Roulette = drawnGame('Roulette')
/** The phone has no row of its campaign. */
export const Roulette_QRCode = drawnGame('Roulette_QRCode', boolean())
export const SpinDaBottle = drawnGame('SpinDaBottle')

/** A campaign at rest. */
const restingCampaign = (screen: string) => dataAction(`${flow}/${screen}`, 'GetCampaign', {}, {
  GamingCampaign: GamingCampaignRec,
  GamingAppInfo: GamingInAppsRec,
  Screen: GamingCampaignScreensRec,
})
export const SpinDaBottle_NoPlays = { GetCampaign: restingCampaign('SpinDaBottle_NoPlays') }
export const SlotMachine_NoPlays = { GetCampaign: restingCampaign('SlotMachine_NoPlays') }

export const GetActiveSlotCampaign = aggregate(`${flow}/SlotMachine`, 'GetActiveSlotCampaign', {}, {
  List: list(record({ GamingCampaign: GamingCampaignRec, CanPlay: boolean() })),
})

export const GetSlotMachineCampaign = dataAction(`${flow}/SlotMachine_Play`, 'GetSlotMachineCampaign', {}, {
  GamingCampaign: GamingCampaignRec,
  GamingAppInfo: GamingInAppsRec,
  WinnerPrize: ifSent(GamingAwardWinnerRec),
  /** The signs of a reel, each award in its place. */
  ImagePath: text(),
  WithAwards: boolean(),
})

export const RedeemAwardWithVoucher = doneOnce(serverAction(`${flow}/SlotMachine_Play`, 'RedeemAwardWithVoucher',
  { GamingCampaignId: long(), GamingCampaignTypeId: integer(), LastSyncHashCoupons: text() }, playEnd))
