import { Context, GamingCampaignType } from '../../src/contracts/records/tables'
import { BehavioursRec, Gaming_CampaignsRec } from '../../src/contracts/records/Velmora_Gaming_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'

/** In the order in which the home page shows them. Each has its picture in public/art/games/: dark, with room for light words on its left. */
const campaigns: { id: number; type: keyof typeof GamingCampaignType; picture: string; place: keyof typeof Context }[] = [
  { id: 1, type: 'rouletteEAN', picture: 'wheel', place: 'roulette' },
  { id: 2, type: 'memoryGame', picture: 'memory', place: 'memoryGame' },
  { id: 3, type: 'spinDaBottle', picture: 'bottle', place: 'spinDaBottle' },
  { id: 4, type: 'scratchCard', picture: 'scratch', place: 'scratchCard' },
  { id: 5, type: 'slotMachine', picture: 'slots', place: 'slotMachine' },
]

/** One play a day and campaign: `played` tells the day of the last one. */
export const gamingCampaigns = (played: Record<string, Day>, day = today()) => campaigns.map(({ id, type, picture, place }, at) => Gaming_CampaignsRec({
  GamingCampaignId: id,
  GamingCampaignTypeId: GamingCampaignType[type],
  ContextId: Context[place],
  BannerImagePath: `/art/games/${picture}.svg`,
  CanPlay: played[id] !== day,
  EAN: String(2_900_000_000_000 + id),
  ShowCarousel: true,
  Order: at + 1,
}))

/** The tasks of the sustainability tree; one was done every other day. */
export const sustainabilityTasks = (done: number, day = today()) => Array.from({ length: 8 }, (_, at) => BehavioursRec({
  EnvSustainabilityId: 1,
  EnvSustainabilityBehaviourID: at + 1,
  EAN: 2_910_000_000_001 + at,
  Order: at + 1,
  IsCompleted: at < done,
  CompletedAt: at < done ? `${addDays(day, 2 * (at - done))}T18:30:00.000Z` : undefined,
}))
