/*
 * Remembers on the phone, by GameId, that the league's notice was read.
 */
import { LocalFootballLeaguePopup } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'

/**
 * One row is enough, as its presence alone counts.
 */
const GetLocalFootballLeaguePopup = query(
  { LocalFootballLeaguePopup },
  (game: string) => sql`from LocalFootballLeaguePopup where GameId = ${game}`,
  1,
)

/** The league's notice for this game was read. */
export const Create_FootballLeague_Popup = (GameId: string) => LocalFootballLeaguePopup.createOrUpdateAll([{ GameId }])

/**
 * No row gives length 0, so Show_PopUp is true.
 */
export const Check_ShowLigaPopup = async (GameId: string) => ({ Show_PopUp: !(await GetLocalFootballLeaguePopup(GameId)).length })
