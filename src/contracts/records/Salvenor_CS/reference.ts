// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, integer, long, record, text } from '../../../runtime/record'

/** A row of a small table whose rows are fixed. */
export const staticRow = { Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() }

/** Who made and last changed a row. */
export const audit = { CreatedDate: dateTime(), CreatedBy: integer(), UpdatedDate: dateTime(), UpdatedBy: integer() }

export const ConfigRec = record({ Id: integer(), ConfigType: integer(), Value: text(), CreatedBy: integer(), CreatedAt: dateTime(),
  UpdatedBy: integer(), UpdatedAt: dateTime() })
export const CreateOrUpdate_ConfigRec = record({ ConfigTypeId: integer(), Value: text() })
export const ConfigTypeRec = record(staticRow)
export const ConfigConfigTypeRecord = record({ Config: ConfigRec, ConfigType: ConfigTypeRec })

export const DeviceTypeRec = record(staticRow)
export const GenderRec = record(staticRow)
export const KinshipRec = record(staticRow)

export const NaturalnessRec = record({ Id: long(), Nome: text(), ...audit })
export const NationalityRec = record({ Id: long(), Name: text(), ...audit })

/** What was done to a row. */
export const logType = { create: 1, update: 2, delete: 3 }
export const LogRec = record({ Id: long(), LogTypeId: integer(), Text: text(), CreatedDate: dateTime() })
export const LogTypeRec = record(staticRow)

export const iconSize = { fontSize_2x: '2x', fontSize_5x: '5x' }
export const IconNameRec = record({ Name: text() })
export const IconSizeRec = record({ Size: text() })

/** The plan's own software and the people who work with it. */
export const ApplicationRec = record({ Id: integer(), Name: text() })
export const EspaceRec = record({ Id: integer(), Name: text() })
export const EntityRec = record({ Id: integer(), Name: text(), Espace_Id: integer() })
export const EspaceEntityRecord = record({ Espace: EspaceRec, Entity: EntityRec })
export const UserRec = record({ Id: integer(), Name: text() })
export const UserUserRecord = record({ User: UserRec, User_Input: UserRec })
