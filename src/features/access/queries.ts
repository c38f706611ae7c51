import { InformationType } from '../../contracts/tables'
import { LocalInformation } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'

export const GetLocalTerms = query({ LocalInformation }, () => sql`from LocalInformation where InformationTypeId = ${InformationType.termsAndConditions}`, 1)
