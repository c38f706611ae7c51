import { boolean, record, text } from '../../runtime/record'

/** What the labs store asks of whoever wants to come in. */
export const CanUseBRVLabsRec = record({
  HasValidCard: boolean(),
  IsBRVPayActive: boolean(),
  IsEletronicInvoiceOn: boolean(),
  ErrorMessage: text(),
  /** It couldn't be found out. */
  IsExceptionError: boolean(),
})
