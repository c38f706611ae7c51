// The whole contract with the back end, also what this app doesn't read.

import { record, text } from '../../runtime/record'
import { asItCame } from './asItCame'

/** What the cardholder's invoices are made out with. */
export const BillingData_Rec = record({
  /** The tax number; an invoice may go without. */
  NIF: text(),
  Name: text(),
  Email: text(),
  Address: text(),
  PostalCode: text(),
  City: text(),
  /** In three letters. */
  CountryCode: text('PRT'),
})

export const InvoiceDataRec = asItCame
