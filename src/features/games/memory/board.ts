import { GamingAwardRec, type MGBoardRec, type MemoryGame_FunModeRec } from '../../../contracts/records/games'
import type { Of } from '../../../runtime'

export type Card = Of<typeof MGBoardRec>

/** A new board: two cards of each picture, which share its number. */
export function deal(pictures: string[], random = Math.random): Card[] {
  const cards = pictures.flatMap((ImgSource, at) => [1, 2].map(() => ({ Id: at + 1, ImgSource })))
  for (let last = cards.length - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1))
    ;[cards[last], cards[other]] = [cards[other]!, cards[last]!]
  }
  return cards
}

/** The prize that a result wins, nothing if it took too many turns, and the campaign's word for that, if it has one. */
export function MemoryGame_Get_Award(GamingAwardList: Of<typeof GamingAwardRec>[], Flips: number) {
  const prizes = GamingAwardList.filter(({ IsNoReward }) => !IsNoReward)
  return {
    GamingAward: prizes.find(({ MaxFlips }) => Flips <= MaxFlips),
    /** The one that was missed by the least. */
    CompensationAward: prizes.at(-1),
    NoReward: GamingAwardList.find(({ IsNoReward }) => IsNoReward) ?? GamingAwardRec({ IsNoReward: true }),
  }
}

export const MemoryGame_Get_FunMode = (FunModeList: Of<typeof MemoryGame_FunModeRec>[]) =>
  FunModeList[Math.floor(Math.random() * FunModeList.length)]
