import { integer, long, record, text } from '../../../runtime/record'

export const Sync_InformationDetailRec = record({
  InformationId: long(),
  InformationTypeId: integer(),
  Details: text(),
  Title: text(),
  DetailsEN: text(),
  TitleEN: text(),
})
