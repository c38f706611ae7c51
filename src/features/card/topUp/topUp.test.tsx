// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { wholeBalance } from '../../../../backend/card/balance'
import type { Account } from '../../../../backend/runtime/cardholder'
import { switches } from '../../../../backend/development/switches'
import { phoneOf } from '../../../../backend/server'
import { paymentsOf } from '../../../../backend/payments/payments'
import { state } from '../../../../backend/runtime/state'
import { preferencesOf } from '../../../../backend/account/preferences'
import { runningTopUp, topUpSaving } from '../../../../backend/card/topUp'
import { letIn } from '../../../../tests/area'
import { find, root } from '../../../../tests/page'
import { badgeFor, Cancel_Subscriptions, Create_Subscriptions, Edit_Subscriptions, GetTopUp } from '../../../contracts/endpoints/topUp'
import { UserPreferences } from '../../../localdb/documents'
import { Settings_Change } from '../../../localdb/settings'
import { addDays, addMinutes, forgetOwnVariables, now, onUnhandled, sum, today, transport } from '../../../runtime'
import { findBalance } from '../../../services/balance'
import { OfflineDataSync } from '../../../sync/run'
import { whatEnds } from '../../payments/renewal'
import TopUp from './TopUp'

/**
 * vi.mock is moved above the imports, so the mock it uses has to be created by vi.hoisted to exist
 * by then.
 */
const { go } = vi.hoisted(() => ({ go: vi.fn() }))
// Only go is replaced and the rest of the router stays real. The tests can then read where the
// screen wanted to lead without leaving it.
vi.mock(import('../../../runtime/router'), async original => ({ ...(await original()), go }))

/**
 * Assigned anew before each test by letIn. The second account is needed where someone else looks
 * at the same top-up.
 */
let account: Account, other: Account

beforeEach(async () => {
  // IsPaymentCardExpired isn't reset here, so the tests that turn it on turn it off again
  // themselves.
  Object.assign(switches, { TopUpLevel: '', IsPaymentRefused: false, Content: '' })
  ;[account, other] = letIn()
  // With the tutorial on, its pages would come before the buttons that most tests tap. The test of
  // an offer without badges turns it back on.
  await Settings_Change(row => {
    row.IsShowTopUpTutorial = false
  })
})

/** Taps on the screen, or in its open sheet. */
const tap = (text: string, place: 'screen' | 'sheet' = 'screen') =>
  vi.waitFor(() => {
    // Closed sheets stay in the document and repeat labels of the screen, such as 'Carregar 50 €'.
    // The place therefore decides which button is meant: one in an open dialog, or one outside any
    // dialog.
    const buttons = [...root.querySelectorAll('button')].filter(button =>
      place === 'sheet' ? button.closest('dialog')?.open : !button.closest('dialog'),
    )
    // Amounts and dates contain no-break spaces, which \s matches too, so tests can write plain
    // ones. The text need only begin the label.
    const button = buttons.find(button => button.textContent!.replace(/\s/g, ' ').startsWith(text))
    // Throwing makes waitFor try again until the button is there and enabled. The click comes
    // after this check, so it happens once.
    if (!button || button.disabled) throw new Error(`${text} is missing in ${root.textContent}`)
    button.click()
  })
/**
 * Without a value the screen opens as it stands; with one it starts from that amount, as after
 * coming back from the card form.
 */
const open = (ValueSelected = 0) =>
  render(<TopUp.View inputs={{ IsFromMore: false, IsFromOutSide: true, IsRecurrent: true, ValueSelected }} />, root)

// Each row holds the level, the amount, how the first promise begins and the money given on top.
// An empty promise means that neither a discount nor a gift may be mentioned: TOP5 brings nothing
// at 45 € and 5% at 50 €.
test.each([
  ['TOP0', 50, '', 0],
  ['TOP5', 45, '', 0],
  ['TOP5', 50, 'Terá 5% de desconto', 0],
  ['TOP10', 100, 'Terá 10% de desconto', 0],
  ['TOP5EURO', 145, 'Recebe 10 € de oferta', 10],
  ['TOP5EURO', 250, 'Recebe 25 € de oferta', 25],
  ['TOP5V2', 50, 'Terá 2% de desconto', 0],
])(
  '%s: what the confirmation of %i € says is booked, and its renewal is changed, switched off, on and cancelled',
  async (TopUpLevel, amount, promise, gift) => {
    switches.TopUpLevel = TopUpLevel
    const before = wholeBalance(account)
    // Asks again on each call, because the running top-up changes between the steps.
    const renewal = () => {
      const { Amount, Recurring } = runningTopUp(account)!
      return [Amount, Recurring]
    }
    open(amount)
    await tap(`Carregar ${amount} €`)
    const lines = await find('dialog[open] ul')
    const said = lines.textContent!.replace(/\s/g, ' ')
    expect(promise ? said.startsWith(promise) : !/Terá|Recebe/.test(said)).toBe(true)
    await tap(`Carregar ${amount} €`, 'sheet')
    // The gift is booked together with the amount: 145 € on TOP5EURO raises the balance by 155 €.
    await vi.waitFor(() => expect(wholeBalance(account)).toBe(sum([before, amount, gift])))
    expect(renewal()).toEqual([amount, true])
    // On a purchase of 100 € the saving in euros equals the percentage, so the number in the
    // promise can be compared directly. A gift doesn't match the pattern and counts as 0.
    expect(topUpSaving(account, 100)).toBe(Number(/^Terá (\d+)/.exec(promise)?.[1] ?? 0))

    // Unmounting first makes the next open start with a new screen, which then finds the running
    // top-up and shows its summary.
    render(null, root)
    open()
    await tap('Alterar renovação')
    const slider = await find<HTMLInputElement>('input[type=range]')
    slider.valueAsNumber = 60
    // Setting the value in code fires no event, so the screen hears of the new amount only through
    // this one.
    slider.dispatchEvent(new Event('input'))
    await tap('Carregar 60 €')
    // Only where 60 € bring a discount.
    expect((await find('dialog[open] ul')).textContent!.includes('maior desconto')).toBe(['TOP5', 'TOP5V2'].includes(TopUpLevel))
    await tap('Confirmar', 'sheet')
    await tap('Ver resumo')
    expect(renewal()).toEqual([60, true])

    // The first way to switch off: edit the renewal, take away the tick and confirm. The sheet is
    // the one for confirming, in its switched-off form.
    await tap('Alterar renovação')
    await tap('Renovar a cada 30 dias')
    await tap('Desativar renovação')
    await tap('Desativar renovação', 'sheet')
    if (!promise.startsWith('Terá')) {
      // Nothing ends and nothing renews: there is no top-up any more that would keep the next one waiting.
      await tap('Concluir')
      render(null, root)
      open()
      await tap(`Carregar`)
      expect([runningTopUp(account), wholeBalance(account)]).toEqual([undefined, sum([before, amount, gift])])
      return
    }
    await tap('Ver resumo')
    expect(renewal()).toEqual([60, false])

    // Two buttons bear the same words. The first tap is on the summary and leads to the form, and
    // the second is on the form and opens the sheet.
    await tap('Ativar renovação')
    await tap('Ativar renovação')
    await tap('Confirmar', 'sheet')
    await tap('Ver resumo')
    expect(renewal()).toEqual([60, true])

    // The second way to switch off, straight from the summary through the cancellation sheet.
    await tap('Desativar renovação')
    await tap('Desativar renovação', 'sheet')
    await tap('Ver resumo')
    expect(renewal()).toEqual([60, false])
    // After all these changes the balance is still what the first load made it, so none of them
    // charged anything.
    expect(wholeBalance(account)).toBe(sum([before, amount, gift]))
  },
)

test('payments that are turned on though an answer got lost aren’t called failed', async () => {
  const { Preferences } = paymentsOf(account)
  // The food card preference is set beforehand to show that turning payments on leaves it alone.
  Object.assign(Preferences, { IsActive: false, Preferences: { IfPossibleUseFoodCard: true } })
  for (const session of Object.values(state.sessions)) session.Run!.ProvenUntil = addMinutes(now(), 5)
  const { send } = transport
  // The first answer is turned into a network failure and later ones pass through unchanged, so
  // two calls mean that one retry was enough.
  const lose = vi.fn((answer: Response) => answer).mockRejectedValueOnce(new TypeError('Failed to fetch') as never)
  // The request is sent first and only its answer is dropped. The backend has therefore already
  // turned payments on when the screen sees a failure.
  transport.send = (to, request) => (to.includes('SetCustomerPreferences') ? send(to, request).then(lose) : send(to, request))
  const failures = vi.fn()
  onUnhandled(failures)
  open(50)
  await tap('Pagar com a app')
  await vi.waitFor(() => expect(root.textContent).toContain('Alterar'))
  expect([lose.mock.calls.length, failures.mock.calls]).toEqual([2, []])
  expect(Preferences).toMatchObject({ IsActive: true, Preferences: { IfPossibleUseFoodCard: true } })
  onUnhandled(() => {})
})

/**
 * Each call gets its own random reference, as separate attempts from separate phones would.
 */
const create = (inputs: Awaited<ReturnType<typeof wish>>) => Create_Subscriptions(inputs, { reference: crypto.randomUUID() })
/**
 * Asks for the offer of the moment and writes its level and badge into the request, as the screen
 * does with what it has shown. A wish made before the offer changes thus still carries the old
 * promise. An amount without a badge has an empty Level_code.
 */
const wish = async (Amount: number, Recurring = true) => {
  const { Offer } = await GetTopUp()
  return {
    TopUP_CreateSubscriptions: {
      Level: Offer.Level,
      Level_code: badgeFor(Offer, Amount)?.Winnings ?? '',
      Amount,
      Recurring,
      External_code: '',
      External_level_code: '',
    },
  }
}

// The running top-up takes precedence over the welcome: the first button to be found has to be
// that of the summary.
test('on a new phone, whoever changes a renewal isn’t welcomed first', async () => {
  await create(await wish(50))
  render(<TopUp.View inputs={{ IsFromMore: false, IsFromOutSide: false, IsRecurrent: false, ValueSelected: 0 }} />, root)
  await tap('Alterar renovação')
  await tap('Carregar 50 € a')
})

test('the discount of a running top-up stands before its badge has been looked up', async () => {
  await create(await wish(50))
  const stands = () => vi.waitFor(() => expect(root.textContent).toContain('para aproveitar'))
  const { send } = transport
  transport.send = async (to, request) => {
    // The lookup is held back until the days left are on the screen. If they depended on its
    // answer, each would wait for the other and the test would fail.
    if (to.includes('GetTopUpBadgeImageById')) await stands()
    return send(to, request)
  }
  open()
  await stands()
})

test('an offer without badges is told and taken like any other', async () => {
  // 'none' leaves the offer without badges although the level is TOP5, so the tutorial and the
  // form have to do without a best one.
  Object.assign(switches, { TopUpLevel: 'TOP5', Content: 'none' })
  await Settings_Change(row => {
    row.IsShowTopUpTutorial = true
  })
  open()
  await tap('Saltar')
  await find('input[type=range]')
})

test('nothing is charged for another offer than was shown, an impossible amount, a refused card, or twice from two phones', async () => {
  const before = wholeBalance(account)
  // Made while the first offer stands, and used again below after the level has changed.
  const promised = await wish(50)
  const refused = async (inputs: typeof promised) => expect((await create(inputs)).ErrorMessage).not.toBe('')
  switches.TopUpLevel = 'TOP10'
  await refused(promised)
  switches.TopUpLevel = ''
  // Each wish is made from the current offer, so the amount is the only thing wrong with it. The
  // limits belong to the level: TOP5EURO takes 250 € above, while 151 € is refused here.
  for (const amount of [-50, 0, 9, 151]) await refused(await wish(amount))
  switches.IsPaymentRefused = true
  // The level is back to the one of the promise, so the refusal now comes from the card.
  await refused(promised)
  switches.IsPaymentRefused = false
  expect(wholeBalance(account)).toBe(before)
  // Both start before either has ended, and the backend has to let exactly one through. The
  // balance then rises by 50 once.
  const phones = await Promise.all([create(promised), create(promised)])
  expect(phones.filter(({ Success }) => Success)).toHaveLength(1)
  expect(wholeBalance(account)).toBe(sum([before, 50]))
})

test('a top-up without a discount keeps nobody from the next one, and the phone knows from when on each can be spent', async () => {
  // Neither renews nor brings a discount, so the second isn't kept waiting by the first. Together
  // they are the 75 € that have to wait below.
  for (const amount of [30, 45]) expect((await create(await wish(amount, false))).Success).toBe(true)
  await OfflineDataSync('Balance')
  expect(await findBalance()).toMatchObject({ Value: 42.85, Later: { Amount: 75, From: expect.stringMatching(/T/) } })
  // An hour and a second later the 75 € join the 42.85 € without another sync, which makes 117.85
  // €. Only Date is faked, so that timers and promises go on running.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_601_000 })
  expect(await findBalance()).toMatchObject({ Value: 117.85, Later: { Amount: 0 } })
  vi.useRealTimers()
})

test('whoever adds a card while they change the renewal finds the change as it was', async () => {
  await create(await wish(50))
  // Opening with 80 € while 50 € are running leads straight into the change, not to the summary.
  open(80)
  await tap('Carregar 80 €')
  await tap('Confirmar', 'sheet')
  await vi.waitFor(() => expect(runningTopUp(account)!.Amount).toBe(80))
})

test('whoever gets invoices on paper is asked once, and goes on to the card form with either answer', async () => {
  paymentsOf(account).Methods = []
  preferencesOf(account).IsElectronicInvoiceOn = false
  // The preference is written to the phone as well as to the backend, so that both agree before
  // the screen opens.
  await UserPreferences.write(preferencesOf(account))
  // Expects exactly one call, so go has to be cleared before the next one is checked. The first
  // time the question was put, the second time it no longer is.
  const leadsOn = (asked: boolean) =>
    vi.waitFor(() => {
      const inputs = expect.objectContaining({ IsShowPopUp: asked, HasEletronicInvoice: true, TopUp_ValueSelected: 50 })
      expect(go).toHaveBeenCalledExactlyOnceWith('NewPaymentMethod_Adyen_TopUp', inputs, undefined)
    })
  open(50)
  await tap('Cartão')
  await tap('Ativar', 'sheet')
  await leadsOn(true)
  expect(preferencesOf(account).IsElectronicInvoiceOn).toBe(true)
  go.mockClear()
  await tap('Cartão')
  await leadsOn(false)
})

test('whoever adds the card that a renewal lacks comes back to the renewal as it stands', async () => {
  await create(await wish(80))
  paymentsOf(account).Methods = []
  go.mockClear()
  open()
  await tap('Cartão')
  await vi.waitFor(() => expect(go).toHaveBeenCalled())
  // The amount is taken from what was handed to the card form, as the form would give it back on
  // return. Opening with it has to show the summary, not the start of a change.
  const { TopUp_ValueSelected } = go.mock.lastCall![1]
  render(null, root)
  open(TopUp_ValueSelected)
  await tap('Alterar renovação')
})

test('what was loaded is read in peace: the question about invoices comes to who goes on', async () => {
  forgetOwnVariables()
  preferencesOf(account).IsElectronicInvoiceOn = false
  await UserPreferences.write(preferencesOf(account))
  // Looks at open sheets only, because the closed invoice sheet is in the document all along.
  const asks = () => [...root.querySelectorAll('dialog')].some(sheet => sheet.open && sheet.textContent!.includes('fatura'))
  open(50)
  await tap('Renovar a cada 30 dias')
  await tap('Carregar')
  await tap('Carregar', 'sheet')
  await vi.waitFor(() => expect(root.textContent).toContain('no cartão'))
  expect(runningTopUp(account)!.Recurring).toBe(false)
  // Checked while the result is on the screen: the question may come only after 'Concluir'.
  expect(asks()).toBe(false)
  await tap('Concluir')
  await vi.waitFor(() => expect(asks()).toBe(true))
})

test('whoever takes away what pays reads before which renewal ends with it, and which discount', async () => {
  await create(await wish(50))
  // No-break spaces and word joiners are turned into plain spaces, so that the pattern can be
  // written with ordinary ones.
  expect((await whatEnds()).replaceAll(/[\u00a0\u2060]/g, ' ')).toMatch(/50 € não se renova.*5% de desconto acabam/)
  await Cancel_Subscriptions({}, { reference: crypto.randomUUID() })
  // Once the renewal is cancelled, taking the card away ends nothing more, and an empty text says
  // so.
  expect(await whatEnds()).toBe('')
})

test('a renewal that the card refuses is told, until the next top-up', async () => {
  await create(await wish(60))
  const before = wholeBalance(account)
  switches.IsPaymentRefused = true
  // Moving the end to today makes the renewal due. It is attempted when the top-up is next asked
  // for, here by GetTopUp, and the refused card leaves the balance as it was.
  runningTopUp(account)!.EndDate = today()
  const { IsInResume_, RefusedRenewal } = await GetTopUp()
  expect([IsInResume_, RefusedRenewal, wholeBalance(account)]).toEqual([false, { Amount: 60, EndDate: today() }, before])
  expect(account.Notifications[0]!.Body[0]).toContain('60 €')
  open()
  // The first round is refused and the second goes through, so the same button has to be usable
  // again after a failure. The successful load also clears the refused renewal, whose Amount goes
  // back to 0.
  for (const isRefused of [true, false]) {
    switches.IsPaymentRefused = isRefused
    await tap('Carregar 60 €')
    await tap('Carregar 60 €', 'sheet')
  }
  await vi.waitFor(() => expect(wholeBalance(account)).toBe(sum([before, 60])))
  expect((await GetTopUp()).RefusedRenewal.Amount).toBe(0)
})

test('a card that expires before the next renewal isn’t said to pay it', async () => {
  await create(await wish(50))
  // The two dates lie on either side of the card's last valid day: a renewal on 30 September can
  // still be paid, one on 1 October can't.
  for (const [EndDate, pays] of [
    ['2029-09-30', true],
    ['2029-10-01', false],
  ] as const) {
    runningTopUp(account)!.EndDate = EndDate
    open()
    await vi.waitFor(() => expect(root.textContent).toContain(pays ? 'Paga cada carregamento' : 'expira antes da próxima renovação'))
    render(null, root)
  }
  switches.IsPaymentCardExpired = true
  open()
  await vi.waitFor(() => expect(root.textContent).toContain('Este cartão expirou.'))
  switches.IsPaymentCardExpired = false
})

test('a top-up loads again on its day while it renews, a renewal needs a valid card, and another person’s can’t be changed', async () => {
  await create(await wish(50))
  const before = wholeBalance(account)
  runningTopUp(account)!.EndDate = today()
  // Nothing runs on its own at the end of a period. Reading the top-up is what renews it, so this
  // line comes before the check of the balance.
  expect(runningTopUp(account)!.EndDate).toBe(addDays(today(), 30))
  expect(wholeBalance(account)).toBe(sum([before, 50]))
  // Without Recurring the same date ends the top-up. That isn't a refusal, so no refused renewal
  // is reported.
  Object.assign(runningTopUp(account)!, { EndDate: today(), Recurring: false })
  expect(runningTopUp(account)).toBeUndefined()
  expect((await GetTopUp()).RefusedRenewal.Amount).toBe(0)

  await create(await wish(50))
  switches.IsPaymentCardExpired = true
  const renew = async (IsRecurrent: boolean) =>
    (await Edit_Subscriptions({ ValueSelected: 50, IsRecurrent }, { reference: crypto.randomUUID() })).Success
  // An expired card prevents only turning the renewal on; it can still be turned off.
  expect([await renew(true), await renew(false)]).toEqual([false, true])
  switches.IsPaymentCardExpired = false

  // From here on the requests come from the other person's phone. Both accounts see the same
  // running top-up, yet this one may neither edit nor cancel it, and the last line makes sure that
  // the refusals changed nothing.
  transport.send = phoneOf(other)
  expect(runningTopUp(other)!.Recurring).toBe(true)
  expect((await Edit_Subscriptions({ ValueSelected: 50 }, { reference: crypto.randomUUID() })).Success).toBe(false)
  expect((await Cancel_Subscriptions({}, { reference: crypto.randomUUID() })).Success).toBe(false)
  expect(runningTopUp(other)!.Recurring).toBe(true)
})
