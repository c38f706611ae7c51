import { aggregate, dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, dateTime, integer, list, long, record, text } from '../../runtime/record'
import { SnakeCampaignsTimeFramesRec, SnakeSymbolRec, SnakeTimeFrameMultipliersRec } from '../records/games'

export const GetSnakeCampaignInformation = dataAction('Velmora/UI_Snake/Snake', 'GetSnakeCampaignInformation', {}, {
  SnakeTimeFrame: SnakeCampaignsTimeFramesRec,
  /** The campaign that runs: not every way to the game names it. */
  GamingCampaignId: long(),
  /** How much each fruit counts now: twice or three times. */
  IsX2: boolean(),
  IsX3: boolean(),
  SnakeMultipliersList: list(SnakeTimeFrameMultipliersRec),
  /** A coupon of the store can be had with the points there are. */
  HasCouponAvailable: boolean(),
  Points: long(),
  /** In this campaign, whatever they were spent on. */
  Caught: integer(),
  /** When the points end. */
  NextPointsResetDate: dateTime(),
  TermsConditionsText: text(),
})

/** What the end of a game says about the points. */
export const Get_Snake_Ending_PopUp_Points = serverAction('Velmora', 'Get_Snake_Ending_PopUp_Points', {},
  { SnakeEndingPopUpPoints: text() })

const arena = (screen: string) => ({
  GetCurrentSnakeCampaign: dataAction(`Velmora/UI_Snake/${screen}`, 'GetCurrentSnakeCampaign', {}, {
    LogoPath: text(), SnakeSymbol: list(SnakeSymbolRec), User_Multiplier: integer(), Points: integer(),
    SnakePath: text(), CampaignName: text(),
  }),
  /** What each fruit is worth. */
  GetSnakeTimeFrameSymbolsBySnakeCampaignId: aggregate(`Velmora/UI_Snake/${screen}`, 'GetSnakeTimeFrameSymbolsBySnakeCampaignId', {},
    { List: list(record({ SymbolImagePath: text(), Tokens: integer() })) }),
  /** Credits what one game has earned. */
  AddPointAndLog: doneOnce(serverAction(`Velmora/UI_Snake/${screen}`, 'AddPointAndLog',
    { Points: integer(), Description: integer(), Campaign: text(), GamingCampaignId: long() },
    { IsSuccess: boolean(), ErrorMessage: text() })),
})
export type ArenaCalls = ReturnType<typeof arena>
export const Snake_Arena = arena('Snake_Arena')
export const Snake_Arena_Swipe = arena('Snake_Arena_Swipe')
