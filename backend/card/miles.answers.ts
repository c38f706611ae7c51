/*
 * Tells whether a tax number belongs to a miles member, and sells miles for card balance. Both
 * requests draw on the same limit for each card before a number is looked at. A sale then checks
 * the member, the option and the invoice details, and takes the price off the card last.
 */
import { randomUUID } from 'node:crypto'
import { isEmail } from '../../src/contracts/email'
import { CreditMiles, GetMilesRota, HasValidMembership } from '../../src/contracts/endpoints/miles'
import { isTaxNumber } from '../../src/contracts/taxNumber'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { allows } from '../runtime/limits'
import { spend } from './balance'
import { milesOptions } from './miles.content'

answer(GetMilesRota, () => ({ List: milesOptions.slice(0, 10).map(MilesRota => ({ MilesRota })) }))

/** People are members here, and companies aren't: their numbers begin with 5. */
const isMember = (number: string) => isTaxNumber(number) && !number.startsWith('5')

/** Nobody finds out here, number by number, who is one. */
const mayAsk = ({ CardNumber }: Account) => allows(`miles members asked for by ${CardNumber}`, 20, 60)

answer(HasValidMembership, ({ NIF }, { account }) => (mayAsk(account) ? { Success: true, HasMembership: isMember(NIF) } : {}))

answer(CreditMiles, ({ NIF, MilesIdOption, Name, Email, NIF_Invoice }, caller) => {
  const { account } = caller
  // Says nothing about the number: it hasn't been checked yet, and without Success nothing was
  // bought.
  if (!mayAsk(account)) return { HasMembership: true }
  const HasMembership = isMember(NIF)
  const option = milesOptions.find(({ Id }) => Id === MilesIdOption)
  // The tax number for the invoice may be left out, but one that is given has to be valid.
  const isInvoiceRight = Name.trim() !== '' && isEmail(Email) && (NIF_Invoice === '' || isTaxNumber(NIF_Invoice))
  // `spend` must stay last: it takes the money as it answers, and the checks before it keep a
  // faulty request from being charged.
  if (!HasMembership || !option || !isInvoiceRight || !spend(account, option.Prices)) return { HasMembership }
  return { Success: true, HasMembership, TransactionIdentifier: randomUUID().slice(0, 8).toUpperCase() }
})
