/*
 * Runs the tree that a cardholder waters during the saveThePlanet campaign. The first reply puts
 * together the campaign's words, the habits and the state of the tree. The other three record the
 * start, a watering and the end in the same account part, which the app sees when it next asks for
 * the whole.
 */
import * as server from '../../src/contracts/endpoints/UI_SaveThePlanet'
import { today, type Day } from '../../src/runtime/dates'
import { accountPart } from '../accountPart'
import { answer } from '../answer'
import { preferencesOf } from '../preferences'
import { runningCampaigns, termsOf } from '../programme/games'
import { plantedTrees, treeFacts, treeHabits } from '../programme/tree'

/**
 * An empty day means that it hasn't happened yet. Watered holds a day once at most.
 */
const treeOf = accountPart('tree', () => ({ Started: '' as Day, Ended: '' as Day, Watered: [] as Day[] }))

answer(server.GetEnvSustainabilities, (_, { account, say }) => {
  // While no such campaign runs, the reply is empty and the app gets no tree to show.
  const campaign = runningCampaigns().find(({ place }) => place === 'saveThePlanet')
  if (!campaign) return {}
  const { Started, Ended, Watered } = treeOf(account), preferences = preferencesOf(account)
  return {
    EnvironmentalSustainability: { Id: campaign.id, TermsAndConditions: termsOf(campaign, say), PlantedTrees: plantedTrees },
    Behaviours: treeHabits.map(({ setting, words, english }, at) => ({ EnvironmentalSustainability_BehaviourList: { Id: at + 1, InstructionsPT: words, InstructionsEN: english }, IsCompleted: preferences[setting] })),
    Gimmicks: treeFacts.map(([TextPT, TextEN]) => ({ TextPT, TextEN })),
    Waterings: Watered.length,
    CanWater: !Ended && !Watered.includes(today()),
    HasStarted: Started !== '',
    HasEnded: Ended !== '',
  }
})
answer(server.StartEnvSustainability, (_, { account }) => {
  // `||=` keeps the first day, so starting again doesn't move it.
  treeOf(account).Started ||= today()
  return {}
})
answer(server.LOG_Watering, (_, { account }) => {
  const tree = treeOf(account)
  // The same condition as CanWater above: once a day, and not after the end. Change both together,
  // or the app will offer a watering that isn't counted.
  if (!tree.Ended && !tree.Watered.includes(today())) tree.Watered.push(today())
  return {}
})
answer(server.EndEnvSustainability, (_, { account }) => {
  // As with the start, the first day stays.
  treeOf(account).Ended ||= today()
  return {}
})
