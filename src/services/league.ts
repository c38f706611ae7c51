import { LocalFootballLeaguePopup } from '../localdb/entities'
import { GetLocalFootballLeaguePopup } from './queries'

/** The league's notice for this game was read. */
export const Create_FootballLeague_Popup = (GameId: string) => LocalFootballLeaguePopup.createOrUpdateAll([{ GameId }])

export const Check_ShowLigaPopup = async (GameId: string) => ({ Show_PopUp: !(await GetLocalFootballLeaguePopup(GameId)).length })
