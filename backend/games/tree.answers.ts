/*
 * Answers the calls of a campaign in which a cardholder grows a tree by watering it and by keeping
 * paper-saving habits. Waterings belong to the campaign's round, while habits are read from the
 * account's preferences each time, so progress can also fall when a setting is switched off. Once
 * waterings and habits together reach `server.grownTree`, the tree can be ended, and it is then
 * added to a count that outlives the round. The total shown adds up that count over all accounts.
 */
import * as server from '../../src/contracts/endpoints/tree'
import { BehavioursRec, Sync_Selective_Env_SustainabilityRec } from '../../src/contracts/records/Velmora_Gaming_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { sum } from '../../src/runtime/numbers'
import { lastDay } from '../programme/dates'
import { accountPart, roundPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { addTo } from '../runtime/dataSets'
import { state } from '../runtime/state'
import { preferencesOf } from '../account/preferences'
import { gamesOf } from './games'
import { roundOf, runningCampaigns, termsOf } from './games.content'
import { plantedTrees, treeFacts, treeHabits } from './tree.content'

const campaign = () => runningCampaigns().find(({ place }) => place === 'saveThePlanet')

/**
 * Only the first round starts with waterings from the account's data; a later one starts with
 * none. They lie two days apart and end the day before yesterday: three of them fall 6, 4 and 2
 * days ago. So today is still free for watering.
 */
const treeOf = roundPart(
  'tree',
  () => roundOf(campaign()),
  ({ waterings }, round) => ({
    Started: '' as Day,
    Ended: '' as Day,
    Watered: Array.from({ length: round ? 0 : waterings }, (_, at) => addDays(today(), 2 * (at - waterings))),
  }),
)

/** Those that this cardholder's trees have brought, in all campaigns. */
const forestOf = accountPart('forest', () => ({ Planted: 0 }))

/**
 * The ids are positions in `treeHabits` counted from 1, so new habits belong at its end if the old
 * ids are to keep their meaning.
 */
const habitsOf = (account: Account) =>
  treeHabits.map((habit, at) => ({ ...habit, id: at + 1, isKept: preferencesOf(account)[habit.setting] }))

addTo(Sync_Selective_Env_SustainabilityRec, 'tree', account => ({
  Sync_Env_Sustainability: habitsOf(account).map(({ id, isKept }) =>
    BehavioursRec({ EnvSustainabilityId: campaign()?.id, EnvSustainabilityBehaviourID: id, Order: id, IsCompleted: isKept }),
  ),
}))

answer(server.GetEnvSustainabilities, (_, { account, say }) => {
  const running = campaign()
  if (!running) return {}
  const { Started, Ended, Watered } = treeOf(account)
  return {
    EnvironmentalSustainability: {
      Id: running.id,
      TermsAndConditions: termsOf(running, say),
      EndDate: lastDay(running.days[1]),
      PlantedTrees: plantedTrees + sum(state.accounts.map(other => forestOf(other).Planted)),
    },
    Behaviours: habitsOf(account).map(({ id, type, words, english, isKept }) => ({
      EnvironmentalSustainability_BehaviourList: { Id: id, TypeId: type, InstructionsPT: words, InstructionsEN: english },
      IsCompleted: isKept,
    })),
    Gimmicks: treeFacts.map(([TextPT, TextEN]) => ({ TextPT, TextEN })),
    Waterings: Watered.length,
    CanWater: !Ended && !Watered.includes(today()),
    HasStarted: Started !== '',
    HasEnded: Ended !== '',
  }
})
answer(server.StartEnvSustainability, (_, { account }) => {
  // A repeated start keeps the first day.
  treeOf(account).Started ||= today()
  return {}
})
answer(server.LOG_Watering, (_, { account }) => {
  const tree = treeOf(account),
    running = campaign()
  // One watering a day counts, and none after the end. A refused one gets the same empty answer as
  // an accepted one.
  if (!running || tree.Ended || tree.Watered.includes(today())) return {}
  tree.Watered.push(today())
  // This shared record makes `canPlay` false for this campaign for the rest of the day.
  gamesOf(account).Played[running.id] = today()
  return {}
})
answer(server.EndEnvSustainability, (_, { account }) => {
  // Two waterings and both habits make four steps; with one habit switched off again they make
  // three.
  const tree = treeOf(account),
    steps = tree.Watered.length + habitsOf(account).filter(({ isKept }) => isKept).length
  // `Ended` is what keeps a repeated call from planting the same tree twice.
  if (tree.Ended || steps < server.grownTree) return {}
  tree.Ended = today()
  forestOf(account).Planted++
  return {}
})
