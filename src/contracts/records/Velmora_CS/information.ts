import { integer, long, markup, record, words } from '../../../runtime/record'

export const Sync_InformationDetailRec = record({
  InformationId: long(),
  InformationTypeId: integer(),
  Details: markup(),
  Title: words(),
  DetailsEN: markup(),
  TitleEN: words(),
})
