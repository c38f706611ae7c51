/*
 * Builds, from the one table of offers, the level records, the badge records and the offer that
 * the app reads. Levels are numbered by their place in the table and badges by level and step, so
 * a new offer belongs at the end: put elsewhere, it renumbers those after it.
 */
import { TopUpBadgeImagesRec, TopUpLevelCodeRec } from '../../src/contracts/records/Velmora_CS'

/** What a top-up brings, from which amount on: "5P" is 5 % on every purchase for 30 days, "5" are 5 € at once. */
const offers = {
  TOP0: { least: 10, most: 150, steps: {} },
  TOP5: { least: 10, most: 150, steps: { 50: '5P' } },
  TOP10: { least: 10, most: 200, steps: { 100: '10P' } },
  TOP5EURO: { least: 10, most: 250, steps: { 50: '5', 100: '10', 150: '15', 200: '20', 250: '25' } },
  TOP5V2: { least: 10, most: 150, steps: { 20: '1P', 50: '2P', 100: '5P' } },
}
export type TopUpLevel = keyof typeof offers

const topUpLevels = Object.keys(offers).map((Label, at) => TopUpLevelCodeRec({ Id: at + 1, Label, Order: at + 1, Is_Active: true }))

/**
 * A badge ends one euro below the next start, the last one at `most`. TOP5V2 is the fifth level,
 * so it gets 50 (from 20 to 49), 51 (50 to 99) and 52 (100 to 150).
 */
export const topUpBadges = topUpLevels.flatMap(({ Id: TopUpLevelCodeId, Label: level }) => {
  const { steps, most } = offers[level as TopUpLevel]
  const starts = Object.keys(steps).map(Number)
  return Object.values<string>(steps).map((Winnings, at) => TopUpBadgeImagesRec({
    Id: TopUpLevelCodeId * 10 + at, Label: `${level} ${Winnings}`, Start: starts[at],
    End: starts[at + 1] ? starts[at + 1]! - 1 : most, Winnings, TopUpLevelCodeId,
  }))
})

export const isTopUpLevel = (name: string): name is TopUpLevel => Object.hasOwn(offers, name)

/** As the app gets it. */
export const topUpOffer = (Level: TopUpLevel) => {
  const { Id } = topUpLevels.find(({ Label }) => Label === Level)!
  const { least: Least, most: Most } = offers[Level]
  return { Level, Least, Most, Badges: topUpBadges.filter(({ TopUpLevelCodeId }) => TopUpLevelCodeId === Id) }
}
