// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { barcode } from '../../../backend/runtime/barcode'
import { switches } from '../../../backend/development/switches'
import { sell } from '../../../backend/development/till'
import { state } from '../../../backend/runtime/state'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import { PaymentTypes } from '../../contracts/records/CreditCardPlugin_CS'
import { CustomerPreferencesRec, PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { GenerateCheckout_, PaymentsAuthorizations } from '../../contracts/endpoints/till'
import { InvalidSession, onUnhandled, transport } from '../../runtime'
import { VoucherExtended_SelectToUse } from '../../services/coupons'
import { notice, SnackBar_Hide } from '../../services/messages'
import { OfflineDataSync, TriggerOfflineDataSync } from '../../sync/run'
import { BottomSheet_Balance } from './BottomSheet_Balance'
import { activeCard, askAhead, missingToPay, paymentState } from './payment'
import UseCardCode from './UseCardCode'

const { go } = vi.hoisted(() => ({ go: vi.fn() }))
vi.mock(import('../../runtime/router'), async original => ({ ...(await original()), go }))

let calls: { name: string; inputs: any }[] = []

/** The first one compiles what draws them all. */
beforeAll(() => barcode('0'))

beforeEach(() => {
  Object.assign(switches, { Failing: '', IsCodeRefused: false })
  letIn()
  const { send } = transport
  transport.send = (address, request) => {
    // Whether the line carries is asked without a body.
    if (request.body) calls.push({ name: address.split(/Action/).at(-1)!, inputs: JSON.parse(request.body as string).inputs })
    return send(address, request)
  }
  calls = []
  // Vitest runs a function returned from beforeEach after the test, so a message left by one
  // doesn't show in the next.
  return SnackBar_Hide
})

test('a refused code is asked for anew, cards first and with the same coupons; its end leads home once', async () => {
  const VouchersToUseListJSON = '[{"CouponId":"101","VoucherId":"7"}]'
  switches.IsCodeRefused = true
  render(<UseCardCode.View inputs={UseCardCode.inputs({ VouchersToUseListJSON })} />, root)
  const retry = await find('section button')
  switches.IsCodeRefused = false
  // Drops the calls of the refused attempt, so that the checks below see what the tap on retry
  // sends.
  calls = []
  retry.click()
  await find('img')
  const names = calls.map(({ name }) => name)
  expect(names.filter(name => name === 'GenerateCheckout_')).toHaveLength(1)
  expect(names.indexOf('GenerateCheckout_')).toBeGreaterThan(names.indexOf('GetCustomerPreferencesAndCards_'))
  expect(calls.find(({ name }) => name === 'GenerateCheckout_')!.inputs).toEqual({ VouchersToUseListJSON })

  expect(go).not.toHaveBeenCalled()
  // The clock jumps five minutes and then stands still, while the timers go on as usual and find
  // the code past its end.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 5 * 60_000) // the phone slept
  await vi.waitFor(() => expect(go).toHaveBeenCalled())
  // Leaves time for further ticks, in which a second call of go would show up.
  await new Promise(done => setTimeout(done, 600))
  expect(go.mock.calls.map(([name]) => name)).toEqual(['HomePage'])
  vi.restoreAllMocks()
})

test.each([
  ['the code waits for no second answer about what pays', false, 1],
  ['whoever went elsewhere first may have changed the cards', true, 2],
])('%s', async (_, isElsewhere, questions) => {
  let leave = () => {}
  askAhead({ untilLeft: end => (leave = end) })
  leave()
  // One turn of the event loop between leaving and the code's screen is enough for the early
  // answer to be dropped; rendered in the same turn, the screen takes it over and one question
  // does for both.
  if (isElsewhere) await new Promise(done => setTimeout(done))
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await find('img')
  expect(calls.filter(({ name }) => name === 'GetCustomerPreferencesAndCards_')).toHaveLength(questions)
})

test.each([
  ['whoever paid and put the phone away learns that, and not that the code is over', 1, 'QrCodeConfirmation'],
  ['at the next till, days later, no purchase looks as if it were done', 48, 'HomePage'],
])('%s', async (_, hours, screen) => {
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  const code = await find('p [role=img]')
  // The label holds the code with spaces, which are taken out before it is sold at the till.
  sell(code.getAttribute('aria-label')!.replaceAll(' ', ''), 20)
  go.mockClear()
  // One hour is 3,600,000 ms and still leads to the confirmation; 48 hours are 172,800,000 ms, and
  // the same purchase is then passed over for the home page.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + hours * 3_600_000)
  await vi.waitFor(() => expect(go).toHaveBeenCalled())
  vi.restoreAllMocks()
  expect(go.mock.calls.map(([name]) => name)).toEqual([screen])
})

test('a code that ran out in a pocket says so once the phone is seen again', async () => {
  const seen = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await find('img')
  go.mockClear()
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60 * 60_000)
  // The code has been over for a while by now, but as long as the page is hidden the screen must
  // not leave.
  await new Promise(done => setTimeout(done, 600))
  expect(go).not.toHaveBeenCalled()
  // No visibilitychange is sent here: the screen has to notice by itself that it is seen again.
  seen.mockReturnValue('visible')
  await vi.waitFor(() => expect(notice.Message).toContain('já não é válido'))
  vi.restoreAllMocks()
})

test('a coupon that somebody with the same card has used since says so beside the code', async () => {
  await OfflineDataSync('Vouchers')
  const VouchersToUseListJSON = '[{"CouponId":"101"},{"CouponId":"102"}]'
  // A second code for the same card, holding coupon 101 alone; it plays the other person's phone.
  const { Response } = await GenerateCheckout_({ VouchersToUseListJSON: '[{"CouponId":"101"}]' })
  render(<UseCardCode.View inputs={UseCardCode.inputs({ VouchersToUseListJSON })} />, root)
  await find('img')
  // Sold after the screen has drawn its code, so both coupons were still unused when that code was
  // made.
  expect(sell(Response.CheckoutCode, 20)).toMatchObject({ coupons: 1 })
  document.dispatchEvent(new Event('visibilitychange'))
  expect((await find('li s')).textContent).toContain('fruta')
  expect(root.querySelectorAll('li s')).toHaveLength(1)
})

test('a link to the code brings the coupons that stand chosen on the phone', async () => {
  await OfflineDataSync('Vouchers')
  // Choosing works on the vouchers stored on the phone, which is why they are synced first.
  await VoucherExtended_SelectToUse('102', true)
  // No coupons are passed in, so the ones in the request must come from the phone's own choice.
  render(<UseCardCode.View inputs={UseCardCode.inputs({ IsFromDeepLink: true })} />, root)
  await find('img')
  const { inputs } = calls.find(({ name }) => name === 'GenerateCheckout_')!
  expect(JSON.parse(inputs.VouchersToUseListJSON)).toEqual([expect.objectContaining({ CouponId: '102' })])
})

test('no code stays that the till refuses since another phone has ended the session', async () => {
  const told = vi.fn()
  onUnhandled(told)
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await find('img')
  // Ends the sessions at the back end alone; the phone learns of it when the event below makes it
  // ask.
  state.sessions = {}
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith(expect.any(InvalidSession), 'UI_UseCard'))
})

test('whatever else fails, the code comes, and what pays follows by itself without another code', async () => {
  switches.Failing = 'GetRebateStatus_ GetCustomerPreferencesAndCards_ GetCardKUBalance_ PaymentsAuthorizations'
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await find('img')
  await vi.waitFor(() => expect(root.textContent).toContain('pague de outra forma'))
  switches.Failing = ''
  await vi.waitFor(() => expect(root.textContent).toContain('4417'))
  // The card's digits arrived without a new checkout, so the code that the till may be scanning
  // stays the same.
  expect(calls.filter(({ name }) => name === 'GenerateCheckout_')).toHaveLength(1)
})

test('a network that loses requests, and a back end that stumbles, only delay the code', async () => {
  const { send } = transport,
    never = new Promise<Response>(() => {})
  // Failures still to come, by action: one request for the cards and one for the code stay
  // unanswered, and the next for the code gets a 500.
  const left: [string, Response | Promise<Response>][] = [
    ['GetCustomerPreferencesAndCards_', never],
    ['GenerateCheckout_', never],
    ['GenerateCheckout_', new Response('', { status: 500 })],
  ]
  transport.send = async (address, request) => {
    const at = left.findIndex(([name]) => address.endsWith(name))
    // Taking the failure out of the list makes it strike once; with the two for GenerateCheckout_
    // used up, the third request gets through.
    return at < 0 ? send(address, request) : left.splice(at, 1)[0]![1]
  }
  // Just these two are faked, so Date and promises go on for real while the test runs through
  // eight seconds of waiting.
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] })
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await vi.advanceTimersByTimeAsync(8000)
  vi.useRealTimers()
  await find('img')
})

test('a network that carried nothing brings the code by itself once it does, and the screen stands still meanwhile', async () => {
  const { send } = transport
  let isDead = true
  transport.send = async (address, request) => {
    if (isDead) throw new TypeError('Failed to fetch')
    return send(address, request)
  }
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] })
  render(<UseCardCode.View inputs={UseCardCode.inputs()} />, root)
  await vi.advanceTimersByTimeAsync(4000)
  for (let second = 0; second < 12; second++) {
    expect(root.querySelector('section')!.textContent).toContain('Tentar novamente')
    // At seconds 0 and 6 the phone claims to be online although requests still fail; the screen
    // must keep its retry button through these attempts as well.
    if (second % 6 === 0) dispatchEvent(new Event('online'))
    await vi.advanceTimersByTimeAsync(1000)
  }
  isDead = false
  dispatchEvent(new Event('online'))
  vi.useRealTimers()
  await find('img')
})

const card = PaymentMethodDTS_ResponseRec({ CardNumber: '4417', IsActive: true })
test.each([
  ['a card', true, [card], { CanBrevantaPay: true }, '4417', 'pays'],
  ['an expired card', true, [card], { ActiveCardExpired: true }, '4417', 'expired'],
  ['a service that is down', true, [card], { ServiceUnavailable: true }, '4417', 'unavailable'],
  ['no answer', true, [card], {}, '4417', 'unavailable'],
  ['the service switched off', false, [card], {}, undefined, 'service'],
  ['no card chosen', true, [PaymentMethodDTS_ResponseRec()], {}, undefined, 'choice'],
  ['a meal card alone', true, [PaymentMethodDTS_ResponseRec({ Type: PaymentTypes.Food })], {}, undefined, 'card'],
])('the way to pay with %s', (_, IsActive, PaymentMethodsList, authorization, number, state) => {
  const preferences = { CustomerPreferences: CustomerPreferencesRec({ IsActive }), PaymentMethodsList }
  const active = activeCard(preferences)
  // An active card is judged by its authorization; without one missingToPay names what is lacking.
  // With payment switched off even a chosen card gives service, as activeCard then finds none.
  expect([active?.CardNumber, active ? paymentState(PaymentsAuthorizations.outputs(authorization)) : missingToPay(preferences)]).toEqual([
    number,
    state,
  ])
})

test('the dated parts of the balance stand once and go with it, and a failure is told only to who looks', async () => {
  const show = (HasUserOpenned: boolean) =>
    render(<BottomSheet_Balance HasUserOpenned={HasUserOpenned} IsShowPMDList OnClose={() => {}} />, root)
  const asked = () => vi.waitFor(() => expect(calls.map(({ name }) => name)).toContain('GetAccountBalancesDated'))
  // Counts the dated parts by a word in their text; undefined when there are none, as match then
  // gives null.
  const dated = () => root.textContent!.match(/até/g)?.length
  switches.Failing = 'GetAccountBalancesDated'
  // Asked for while the sheet is closed, so this failure must stay silent, which the check of the
  // notice in the loop confirms.
  show(false)
  await asked()
  switches.Failing = ''
  // Opened twice, so that parts added again instead of replaced would show as 4 instead of 2.
  for (let opening = 0; opening < 2; opening++) {
    calls = []
    show(true)
    await asked()
    await vi.waitFor(() => expect(dated()).toBe(2))
    expect(notice.IsVisible).toBe(false)
    show(false)
  }
  switches.Failing = 'GetAccountBalancesDated'
  show(true)
  await vi.waitFor(() => expect(notice.IsVisible).toBe(true))
  expect(dated()).toBe(2)
  switches.Failing = ''
  // With the balance emptied at the back end, the next sync has to take the dated parts away too.
  state.accounts[0]!.Balance = []
  TriggerOfflineDataSync('Balance')
  await vi.waitFor(() => expect(dated()).toBeUndefined())
})
