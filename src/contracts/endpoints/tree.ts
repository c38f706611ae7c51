import { dataAction, serverAction } from '../../runtime/endpoint'
import { boolean, integer, list, record } from '../../runtime/record'
import {
  EnvironmentalSustainability_BehaviourRec, EnvironmentalSustainability_GimmickRec, EnvironmentalSustainabilityRec,
} from '../records/games'

/** The steps in which the tree grows: one for each habit, and one for each watering. */
export const grownTree = 10

const screen = 'Velmora/UI_SaveThePlanet/SaveThePlanet'

export const GetEnvSustainabilities = dataAction(screen, 'GetEnvSustainabilities', {}, {
  EnvironmentalSustainability: EnvironmentalSustainabilityRec,
  /** The habits that help the tree. */
  Behaviours: list(record({ EnvironmentalSustainability_BehaviourList: EnvironmentalSustainability_BehaviourRec, IsCompleted: boolean() })),
  Gimmicks: list(EnvironmentalSustainability_GimmickRec),
  /** How often the tree was watered, and whether it can be again today. */
  Waterings: integer(),
  CanWater: boolean(),
  HasStarted: boolean(),
  HasEnded: boolean(),
})
export const StartEnvSustainability = serverAction(screen, 'StartEnvSustainability',
  { IS_EletronicInvoice_ON: boolean(), IS_CouponsEmail_ON: boolean() }, {})
/** Once a day; what comes after it changes nothing. */
export const LOG_Watering = serverAction(screen, 'LOG_Watering', {}, {})
/** Of a tree that is fully grown, and of no other. */
export const EndEnvSustainability = serverAction(screen, 'EndEnvSustainability', {}, {})
