import { InformationType } from '../../contracts/records/tables'
import type { Examples } from '../../runtime/router'

export default {
  RelationshipsDetail: { RelationshipId: 5 },
  InformationDetail: { InformationTypeId: InformationType.termsAndConditions, Title: 'Termos e Condições' },
} satisfies Examples
