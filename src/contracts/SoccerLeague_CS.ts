/*
 * Describes a competition by its `Id` alone, a `long`.
 */
import { long, record } from '../runtime/record'

export const CompetitionRec = record({ Id: long() })
