// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, decimal, integer, long, named, record, text } from '../../runtime/record'

/** What the front office of the health plan reports by e-mail, each form its own. */

export const Email_CallMeRec = record({ Name: text(), Email: text(), PhoneNumber: text(), IsMarketing: boolean() })
export const Email_ClientContactFormRec = record({ Name: text(), PhoneNumber: text(), Email: text(), Subject: text(),
  Message: text(), NIF: integer() })

/** `Brevanta` is the number of the loyalty card. */
const person = { Name: text(), Email: text(), PhoneNumber: text(), Brevanta: text(), NIF: integer(),
  BirthDate: date(), IsMarketing: boolean() }
export const Email_JoinMeNowRec = record({ ...person, Level: text() })
export const ClientInfo_SimulatorRec = record(person)

/** The e-mail service wraps the same two forms under names of its own. */
export const Email_JoinMeNow2Record = record({ Email_JoinMeNow: named('Email_JoinMeNow2', Email_JoinMeNowRec) })
export const Email_ClientContactForm2Record = record({ Email_ClientContactForm: named('Email_ClientContactForm2',
  Email_ClientContactFormRec) })

/** An offer, as a simulation shows it. */
export const HealthPlanRec = record({ LevelId: long(), Value: decimal(), Description: text(), IsFree: boolean(), DescritpionIsFree: text(),
  Network: text(), NetworkPlus: text() })
export const SimulatorInfoRec = record({ HealthPlan: HealthPlanRec, NumOfPeople: text(), AllAges: text() })
export const Email_SimulatorRec = record({ ClientInfo_Simulator: ClientInfo_SimulatorRec, SimulatorInfo: SimulatorInfoRec })
export const AgeRangeNrOfMembersRec = record({ AgeRangeId: long(), NumberOfMembers: integer() })
export const Age_StructRec = record({ Age: integer() })
