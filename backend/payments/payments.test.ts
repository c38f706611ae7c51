/*
 * Calls the payment endpoints as a phone does, then checks the answers and the state behind them.
 * Before each test letIn supplies two accounts, and transport.send decides whose phone is calling:
 * replacing it with phoneOf(...) makes the following calls come from another one. The tests lean
 * on the cards that the first account starts with: card-1 is active, card-2 is the meal card and
 * card-3 has expired.
 */
import { beforeEach, expect, test } from 'vitest'
import { BrevantaPayAuth_, Payments } from '../../src/contracts/endpoints/merchants'
import { NewPaymentMethod_Ku, PaymentCardList } from '../../src/contracts/endpoints/paymentCards'
import { GenerateCheckout_ } from '../../src/contracts/endpoints/till'
import { Get_Savings_LM } from '../../src/contracts/endpoints/profile'
import { PaymentMethodDTS_ResponseRec } from '../../src/contracts/records/CreditCardPlugin_IS'
import { today } from '../../src/runtime/dates'
import { transport } from '../../src/runtime/endpoint'
import { sum } from '../../src/runtime/numbers'
import { letIn } from '../../tests/area'
import type { Account } from '../runtime/cardholder'
import { gamesOf } from '../games/games'
import { addMethod, paymentsOf } from './payments'
import { openSale, saleFor } from './sales'
import { phoneOf } from '../server'
import { sell } from '../development/till'

let account: Account, other: Account

beforeEach(() => {
  ;[account, other] = letIn()
})

const { Card_PatchList, Delete_ClientPaymentCard, GetPaymentMethods } = PaymentCardList
const active = () =>
  paymentsOf(account)
    .Methods.filter(({ IsActive }) => IsActive)
    .map(({ PaymentMethodId }) => PaymentMethodId)

// A row holds the title, the patches, the expected success and the name that the first card has
// afterwards. The refused rows expect 'Dia a dia', the name it had before.
test.each([
  [
    'two names, of which the last stands',
    [
      { PaymentMethodId: 'card-1', IsActive: true, Alias: 'Casa' },
      { PaymentMethodId: 'card-1', IsActive: true, Alias: 'Férias' },
    ],
    true,
    'Férias',
  ],
  ['a name that is too long', [{ PaymentMethodId: 'card-1', IsActive: true, Alias: 'Treze letras!' }], false, 'Dia a dia'],
  ['an expired card to pay with', [{ PaymentMethodId: 'card-3', IsActive: true, Alias: 'Antigo' }], false, 'Dia a dia'],
  ['the meal card to pay everything with', [{ PaymentMethodId: 'card-2', IsActive: true, Alias: 'Refeição' }], false, 'Dia a dia'],
  ['a card of somebody else', [{ PaymentMethodId: 'theirs', IsActive: true, Alias: 'Casa' }], false, 'Dia a dia'],
])('the cardholder sends %s', async (_, PatchList, IsSuccess, name) => {
  // The card really exists, in the other account, so the last row is refused for its owner and not
  // for an unknown id.
  paymentsOf(other).Methods.push(PaymentMethodDTS_ResponseRec({ PaymentMethodId: 'theirs', Type: 'BANK' }))
  const { PaymentMethodsList, ...answer } = await Card_PatchList({ PatchList })
  expect(answer).toEqual({ IsSuccess, IsLastOperationSuccess: IsSuccess })
  expect(PaymentMethodsList[0]!.Alias).toBe(name)
  expect(active()).toEqual(['card-1'])
})

test('a card that goes leaves no expired one to pay', async () => {
  expect(await Delete_ClientPaymentCard({ PaymentMethodId: 'card-1' })).toEqual({ Success: true })
  // What is left is the meal card and the expired one. Neither may take over, so no card is
  // active.
  expect(active()).toEqual([])
})

test('a new meal card takes the place of the old one only when its issuer knows it', async () => {
  const { Delete_Add_CardKu } = NewPaymentMethod_Ku
  // The number has its 16 digits, so the PIN alone decides between refusal and success.
  const replace = (Card_Pin: string) => Delete_Add_CardKu({ Card_Number: '0047221083651190', Card_Pin, PaymentMethodId: 'card-2' })
  expect(await replace('0000')).toEqual({ Success: false })
  expect(await GetPaymentMethods()).toMatchObject({ CardKUPaymentId: 'card-2' })
  expect(await replace('1234')).toEqual({ Success: true })
  const meals = paymentsOf(account).Methods.filter(({ Type }) => Type === 'KU')
  // toMatchObject also compares the length of arrays, so this proves that the old meal card is
  // gone.
  expect(meals).toMatchObject([{ CardNumber: '1190' }])
})

test('nobody finds out the PIN of a meal card by trying', async () => {
  const replace = (Card_Pin: string) =>
    NewPaymentMethod_Ku.Delete_Add_CardKu({ Card_Number: '0047221083651190', Card_Pin, PaymentMethodId: 'card-2' })
  // Ten refusals use up the ten tries. The PIN after them would be accepted, so it is the limit
  // that turns it down.
  for (let tries = 0; tries < 10; tries++) await replace('0000')
  expect(await replace('1234')).toEqual({ Success: false })
})

test('a sale is paid once, at the merchant’s price, and by one cardholder', async () => {
  const sale = openSale('23.40')
  // The request claims 0.01, but the server takes just the identifier from it and charges the
  // 23.40 it has kept. A new reference each time makes the second call a request of its own, not a
  // repeat of the first.
  const pay = () =>
    Payments({ QRCodeComerciante: { ...sale, Sale: { ...sale.Sale, SaleAmount: '0.01' } } }, { reference: crypto.randomUUID() })
  // The second call finds paidWith already set and gives the same card back without charging
  // again.
  expect([await pay(), await pay()]).toMatchObject(Array(2).fill({ Success: true, PaidWith: { CardNumber: '4417' } }))
  expect(saleFor(account, sale.QRCodeIdentifier)).toMatchObject({ sale: { Sale: { SaleAmount: '23.40' } } })
  transport.send = phoneOf(other)
  // The sale now has a payer, so saleFor finds nothing for another cardholder.
  expect(await pay()).toMatchObject({ Success: false, IsSaleGone: true })
})

test('no card pays that the phone hasn’t shown, whatever another phone does meanwhile', async () => {
  // Doesn't become active yet, because card-1 can still pay.
  addMethod(account, { Type: 'BANK', CardNumber: '4412', CardValidity: '04-2031' })
  const sale = openSale('23.40'),
    thisPhone = transport.send
  const pay = () => Payments({ QRCodeComerciante: sale }, { reference: crypto.randomUUID() })
  // Sets ShownCard of this phone's session to card-1.
  expect((await BrevantaPayAuth_()).ActiveCard.PaymentMethodId).toBe('card-1')
  transport.send = phoneOf(account)
  // The card ending in 4412 becomes active in the account, while this phone still has card-1 as
  // the one it has shown.
  await Delete_ClientPaymentCard({ PaymentMethodId: 'card-1' })
  transport.send = thisPhone
  // card-1 is looked up by its id and no longer found, so nothing is charged, rather than 4412
  // without a word. Showing the authorization again makes 4412 the shown card, and then the same
  // sale can be paid.
  expect((await pay()).Success).toBe(false)
  expect((await BrevantaPayAuth_()).ActiveCard.CardNumber).toBe('4412')
  expect((await pay()).Success).toBe(true)
})

test('a won coupon is valid once', async () => {
  gamesOf(account).Won.push({ Award: 'fiveEuros', Day: today() })
  // A new checkout code for each purchase, so that the second refusal comes from the used coupon
  // and not from a used code.
  const pay = async (amount: number, coupons: { CouponId: string }[]) =>
    sell((await GenerateCheckout_({ VouchersToUseListJSON: JSON.stringify(coupons) })).Response.CheckoutCode, amount)
  const won = [{ CouponId: '900001' }]
  const savings = async () => sum((await Get_Savings_LM()).Savings.map(({ Amount }) => Amount)),
    before = await savings()
  expect([await pay(30, won), await pay(30, won)]).toMatchObject([
    { coupons: 1, saved: 5 },
    { coupons: 0, saved: 0 },
  ])
  // The savings grow by 5 once, not by 10.
  expect(await savings()).toBe(sum([before, 5]))
})
