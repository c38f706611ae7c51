// The whole contract with the back end, also what this app doesn't read.

import { boolean, decimal, integer, long, record, text } from '../../../runtime/record'
import { audit, staticRow } from './reference'

/** What a plan is made of, and what its price depends on. */

const plan = { Id: long(), Name: text(), Network: text(), NetworkPlus: text() }
export const HealthPlan_CreateOrUpdateRec = record(plan)
export const HealthPlanOBSOLETERec = record({ ...plan, ...audit })
export const HealthPlanInfo_CreateRec = record({ Id: long(), HealthPlanId: long(), Description: text() })
export const HealthPlanInfoRec = record({ Id: long(), HealthPlanId: long(), Description: text(), ...audit })
export const HealthPlanConstructor_CreateOrUpdateRec = record({ Id: long(), LevelId: long(), IsActive: boolean() })
export const HealthPlanConstructorRec = record({ Id: long(), LevelId: long(), ...audit, IsActive: boolean() })

export const Levels_CreateOrUpdateRec = record({ Id: long(), Name: text(), Value: decimal(), IsActive: boolean() })
export const LevelRec = record({ Id: long(), Name: text(), Value: decimal(), ...audit, IsActive: boolean() })

export const AgeRange_CreateOrUpdateRec = record({ Id: long(), MinAge: integer(), MaxAge: integer(), IsActive: boolean() })
export const AgeRangeRec = record({ Id: long(), MinAge: integer(), MaxAge: integer(), ...audit, IsActive: boolean() })
export const LevelsAge_CreateOrUpdateRec = record({ Id: long(), LevelId: long(), AgeRangeId: long(), Value: decimal() })
export const LevelsAge_RelRec = record({ Id: long(), LevelId: long(), AgeRangeId: long(), Value: decimal(), ...audit })

/** `NumberOfMemberSelector` is a row of `AritmeticSelector`. */
const levelMembers = { Id: long(), LevelId: long(), Discount: decimal(), NumberOfMembers: integer(), NumberOfMemberSelector: integer() }
export const LevelsMembers_CreateOrUpdateRec = record(levelMembers)
export const LevelsMember_RelRec = record({ ...levelMembers, ...audit })
export const AritmeticSelectorRec = record(staticRow)

export const Members_CreateOrUpdateRec = record({ Id: long(), Name: text(), Age: text(), IsActive: boolean() })
export const MembersRec = record({ Id: long(), Name: text(), Age: text(), ...audit, IsActive: boolean() })

export const YearFractionsRec = record({ Id: integer(), Label: text(), NumberMonths: integer(), Order: integer(), Is_Active: boolean() })
export const YearFractionsDiscount_CreateOrUpdateRec = record({ Id: long(), YearFractionId: integer(),
  Discount: decimal(), IsActive: boolean() })
export const YearFractionsDiscountRec = record({ Id: long(), YearFractionId: integer(), Discount: decimal(),
  ...audit, IsActive: boolean() })

export const Case_CreateOrUpdateRec = record({ Id: long(), LevelId: long(), YearFractionId: integer(),
  HasCampaignDiscount: boolean(), IsActive: boolean() })
export const CaseRec = record({ Id: long(), LevelId: long(), YearFractionId: integer(), HasCampaignDiscount: boolean(),
  ...audit, IsActive: boolean() })
export const CaseMembers_CreateOrUpdateRec = record({ Id: long(), CaseId: long(), MembersId: long() })
export const CaseMembers_RelRec = record({ Id: long(), CaseId: long(), MembersId: long(), ...audit })
