import { BillingData_Rec } from '../../src/contracts/records/Velmora_Accounts_CS'
import { accountPart } from '../runtime/accountPart'

/** What the cardholder wants on the invoices. */
export const billingOf = accountPart('billing', person =>
  BillingData_Rec({
    NIF: person.daysWithCard > 30 ? '234567899' : '',
    Name: person.Name,
    Email: person.Email,
    Address: person.AccountAddress,
    PostalCode: person.PostalCode,
    City: person.City,
  }),
)
