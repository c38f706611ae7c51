// The whole contract with the back end, also what this app doesn't read.

import { binary, long, record, text, words } from '../../runtime/record'

export const District_CSRec = record({ District: text() })
export const Municipality_CSRec = record({ Municipality: text() })

const organization = { Id: long(), Name: words(), District: text(), Municipality: text(), Description: words(), Description_EN: words() }

/** An organisation as the search lists it. */
export const Organization_CSRec = record(organization)
/** The same in full, with what it buys with the vouchers. */
export const OrganizationRec = record({ ...organization, Purpose: words(), Purpose_EN: words() })
export const FileStrcRec = record({ OriginalFileName: text(), Binary: binary(), MineType: text() })
