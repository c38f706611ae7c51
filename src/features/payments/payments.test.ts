/*
 * Checks the payment rules that need no screen, mostly as tables of input and result, and then the
 * parts that talk to the phone: the wallet, the receiver for unlocking and the named events. The
 * phone is played by fakes put on the shared shell object. Tests that need one missing delete it,
 * so what a test leaves on the shell matters to those after it.
 */
import { expect, test, vi } from 'vitest'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { shell } from '../../platform/shell'
import { RegisterBroadcastReceiver } from '../../services/sharedNames'
import { askWallet, type Wallet } from '../../platform/wallet'
import { CreateEventListener, DispatchEvent, RemoveListener } from './namedEvents'
import { decodeTerms, FormatCreditCard, formSteps, isActivated, MaskDate, newNames, priceOf, pushKind, withoutAccents } from './rules'
import { CompleteDigitization } from './wallet'

// The steps come in the order in which they are to be taken: 201 with confirm rests before it
// adds. A status as text and an operation in other letters mean nothing, and neither does a
// message that is no object.
test.each([
  [{ status: 201, operation: 'confirm' }, ['rests', 'adds']],
  [{ status: 200, operation: 'confirm' }, ['rests']],
  [{ status: 201, operation: 'associate' }, ['rests']],
  [{ status: 422, operation: 'preConfirm' }, ['fails', 'works']],
  [{ status: 300 }, ['fails']],
  [{ status: '201', operation: 'Confirm' }, []],
  ['confirm', []],
  [null, []],
])('the card form says %j', (message, steps) => expect(formSteps(message)).toEqual(steps))

// 19 digits are cut to 16, and two digits stay as typed. A lone 3 can't begin a month of two
// digits and becomes 03, while 1 may still become 12. "12 / " loses its separator, so that it can
// be deleted. The two encoded texts end as the same word, one through UTF-8 and one through the
// older encoding.
test.each([
  [FormatCreditCard, '1234567890123456789', '1234 5678 9012 3456'],
  [FormatCreditCard, '12a', '12a'],
  [FormatCreditCard, '12 34x5', '1234 5'],
  [MaskDate, '3', '03'],
  [MaskDate, '1', '1'],
  [MaskDate, '12 / 25', '12 / 25'],
  [MaskDate, '12 / ', '12'],
  [withoutAccents, 'João Gonçalves', 'Joao Goncalves'],
  [decodeTerms, 'Q29uZGnDp8O1ZXM=', 'Condições'],
  [decodeTerms, 'Q29uZGnn9WVz', 'Condições'],
])('%o makes of %j', (mask, typed, shown) => expect(mask(typed)).toBe(shown))

// A separator goes where another follows: "1.234,50" becomes "1234,50", then 1234.5. "1.234" keeps
// its point, but three digits after it are no cents, so it gives 0.
test.each([
  ['23.40', 23.4],
  ['23,4\u00A0€', 23.4],
  ['1234', 1234],
  ['1.234,50', 1234.5],
  ['1,234.50', 1234.5],
  ['1.234', 0],
  ['2 x 10.50', 0],
  ['', 0],
])('a merchant’s %j is %d €', (SaleAmount, price) => expect(priceOf(SaleAmount)).toBe(price))

// A card without an id counts as the one asked for. Names of fields are ignored, so "active" with
// the value "no" proves nothing.
test.each([
  [{ id: '1', state: 'ACTIVE' }, true],
  [{ token: { status: 'active since today' } }, true],
  [{ id: '1', state: 'INACTIVE' }, false],
  [{ id: '1', isActive: false, active: 'no' }, false],
  [{ id: '2', state: 'ACTIVE' }, false],
])('the wallet tells %j of card 1', (card, isActive) => expect(isActivated(card, '1')).toBe(isActive))

// For encryptedData it is enough that the field is there, even empty. The text "null" is
// unreadable although a status comes with it, since that is checked first.
test.each([
  [{ mea_data: '{"encryptedData":""}' }, 'wallet'],
  [{ mea_token_status: 'SUSPENDED' }, 'wallet'],
  [{ mea_data: '{"amount":5}' }, 'transaction'],
  [{ title: 'Natal' }, 'transaction'],
  [{ mea_data: '{"encrypted' }, 'unreadable'],
  [{ mea_data: 'null', mea_token_status: 'ACTIVE' }, 'unreadable'],
])('the push %j is for the %s', (push, kind) => expect(pushKind(push)).toBe(kind))

// The first name is trimmed and sent; the second is blank, the third is the same once trimmed, and
// the fourth wasn't typed at all.
test('only names that changed are sent, as the cards stand now', () => {
  const cards = ['Casa', 'Férias', 'Antigo', 'Novo'].map((Alias, at) =>
    PaymentMethodDTS_ResponseRec({ PaymentMethodId: String(at), Alias, IsActive: at === 0 }),
  )
  expect(newNames(cards, { 0: ' Dia a dia ', 1: '  ', 2: 'Antigo ' })).toEqual([
    { PaymentMethodId: '0', Alias: 'Dia a dia', IsActive: true },
  ])
})

/**
 * The ids count the ways by position, so a row shows which of them was picked.
 */
const card = (...types: string[]) => ({
  data: { id: '1', digitizationAuthenticationMethods: types.map((type, at) => ({ id: `way ${at}`, type })) },
})
const byText = 'TEXT_TO_CARDHOLDER_NUMBER'

// Of two ways by text the first is taken. A refusal can still bring one, "way 0", but Success
// stays false.
test.each([
  ['yes', card('CALL', byText, byText), { Success: true, ErrorCode: 0, Value_id: 'way 1' }],
  ['yes', card('CALL', byText.toLowerCase()), { Success: false, ErrorCode: 0, Value_id: '' }],
  ['yes', { state: 'OK' }, { Success: false, ErrorCode: 0, Value_id: '' }],
  ['no', card(byText), { Success: false, ErrorCode: 1, Value_id: 'way 0' }],
  ['no', 'Declined', { Success: false, ErrorCode: 1, Value_id: '', ErrorMessage: 'Declined' }],
])('the wallet takes a card in with a %s and %j', async (end, answer, expected) => {
  shell.wallet = {
    completeDigitization: (success, failure) => {
      ;(end === 'yes' ? success : failure)(answer)
    },
  } as Partial<Wallet> as Wallet
  expect(await CompleteDigitization('', '', '', '')).toMatchObject(expected)
})

// The first answer stands, so the late failure changes nothing. The fake has no getCards, as an
// older wallet might not.
test('a wallet that is missing, too old or answers twice raises nothing', async () => {
  shell.wallet = {
    initialize: (success, failure) => {
      success(1)
      failure('late')
    },
  } as Partial<Wallet> as Wallet
  const ends = [await askWallet('initialize'), await askWallet('getCards')]
  delete shell.wallet
  expect([...ends, await askWallet('initialize')].map(({ Success }) => Success)).toEqual([true, false, false])
})

test('only a phone that is unlocked runs the step for it', () => {
  const step = vi.fn()
  vi.spyOn(console, 'info').mockReturnValue()
  expect(() => RegisterBroadcastReceiver(step)).toThrow()
  // Tells of every action that it is asked to listen for, at once; the step must still run just
  // once.
  shell.intents = { register: (actions, hear) => actions.forEach(action => hear({ action })), unregister: vi.fn() }
  RegisterBroadcastReceiver(step)
  delete shell.intents
  expect(step).toHaveBeenCalledOnce()
})

test('the first step under an event’s name stays, until it is removed', () => {
  const heard: string[] = [],
    steps = ['first', 'second'].map(name => (data: string) => heard.push(`${name} ${data}`))
  for (const step of steps) CreateEventListener('card', step)
  // The second step was never taken in, so removing it must leave the first in place.
  RemoveListener('card', steps[1]!)
  DispatchEvent('card', 'a')
  RemoveListener('card', steps[0]!)
  expect(() => DispatchEvent('card', 'b')).toThrow('Event listener "card" doesn\'t exist.')
  expect(heard).toEqual(['first a'])
})
