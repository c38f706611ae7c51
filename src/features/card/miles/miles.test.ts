// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { holdBack, wholeBalance } from '../../../../backend/card/balance'
import { letIn } from '../../../../tests/area'
import { CreditMiles } from '../../../contracts/endpoints/miles'

/**
 * The order that succeeds as it stands. Each refused case below changes one field of it, or the
 * waiting balance.
 */
const wish = { NIF: '234567899', MilesIdOption: 2, Name: 'Marta', Email: 'marta@velmora.example', NIF_Invoice: '' }

test.each([
  ['a member, paid with what ends first', {}, 0, true, { CARD: 22.3, SEASON: 0.55 }],
  ['somebody who is no member', { NIF: '501964843' }, 0, false, undefined],
  ['no option', { MilesIdOption: 9 }, 0, false, undefined],
  ['an invoice without a name', { Name: ' ' }, 0, false, undefined],
  ['more than the balance', { MilesIdOption: 4 }, 0, false, undefined],
  ['balance that isn’t ready yet', {}, 30, false, undefined],
])('miles for %s', async (_, inputs, waiting, Success, left) => {
  const [account] = letIn()
  holdBack(account, waiting)
  expect((await CreditMiles({ ...wish, ...inputs }, { reference: crypto.randomUUID() })).Success).toBe(Success)
  // A refusal must leave the whole balance untouched, and what is still waiting counts in it.
  if (left) expect(Object.fromEntries(account.Balance.map(({ Code, Value }) => [Code, Value]))).toEqual(left)
  else expect(wholeBalance(account)).toBe(42.85)
})
