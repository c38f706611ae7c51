/*
 * Sample inputs keyed by screen name; satisfies checks them against Examples and still keeps the
 * exact type of each entry.
 */
import { InformationType } from '../../contracts/records/tables'
import type { Examples } from '../../runtime'

export default {
  RelationshipsDetail: { RelationshipId: 5 },
  InformationDetail: { InformationTypeId: InformationType.termsAndConditions, Title: 'Termos e Condições' },
  PublicITab: { Title: 'Livro de Reclamações', Url: 'https://www.livroreclamacoes.pt' },
  PublicIframe: { Title: 'Acessibilidade', Source: '/publico/acessibilidade' },
} satisfies Examples
