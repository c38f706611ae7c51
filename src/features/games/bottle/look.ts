/*
 * The colours and the title that the bottle pages share; a missing or empty campaign name gives
 * the default title.
 */
import type { GamingCampaignRec } from '../../../contracts/records/games'
import { type Of, say } from '../../../runtime'

export const look = { ground: '#0C5A6B', disc: '#127589' }

export const title = (campaign?: Of<typeof GamingCampaignRec>) => campaign?.Name || say('Gira a Garrafa', 'Spin the bottle')
