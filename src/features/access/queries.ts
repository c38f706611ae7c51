/*
 * Looks up the terms and conditions in the phone's local database by their information type.
 */
import { InformationType } from '../../contracts/records/tables'
import { LocalInformation } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'

export const GetLocalTerms = query(
  { LocalInformation },
  () => sql`from LocalInformation where InformationTypeId = ${InformationType.termsAndConditions}`,
  1,
)
