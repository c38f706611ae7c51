// @vitest-environment happy-dom
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { switches } from '../../../backend/development/switches'
import { cardholders } from '../../../backend/programme/cardholders'
import { digest, newSecret } from '../../../backend/runtime/secrets'
import { state } from '../../../backend/runtime/state'
import { phone } from '../../../backend/server'
import { letIn } from '../../../tests/area'
import { signedIn, SubmitPin_ } from '../../app/session'
import { encryptPin } from '../../contracts/encryptPin'
import { UpdatePin_ } from '../../contracts/endpoints/app'
import { IsAccountBlocked } from '../../contracts/endpoints/validation'
import { LocalUserInfo } from '../../localdb/entities'
import { GetLocalUserInfo } from '../../localdb/settings'
import { CommunicationError, onUnhandled, transport } from '../../runtime'
import { OptionList } from '../../ui/OptionList'
import BrevantaCredentialsLogin from './BrevantaCredentialsLogin'
import { PinEntry } from '../../blocks/PinEntry'
import { isCardNumber } from '../../services/forms'
import { Velmora_MCS } from '../../services/variables'
import { phoneCountries } from './phoneCountries'
import { refusedSign } from '../../services/app'
import { PinBlocked } from './PinBlocked'
import RecoveryAndValidationPin from './RecoveryAndValidationPin'
import { pinFlowMessage, stepAfterSignIn } from './rules'
import Step1_2_TermsAndConditions from './Step1_2_TermsAndConditions'

/**
 * vi.mock calls are lifted above the imports, so their factories could not reach ordinary
 * constants; vi.hoisted makes these two mocks before them. By default loadScript resolves at once.
 */
const { go, loadScript } = vi.hoisted(() => ({ go: vi.fn(), loadScript: vi.fn(async () => {}) }))
// The rest of the router stays real. Tests read from the calls of go where the app would have
// gone.
vi.mock(import('../../runtime/router'), async original => ({ ...(await original()), go }))
vi.mock(import('../../runtime/parts'), async original => ({ ...(await original()), preload: vi.fn() }))
vi.mock(import('../../sync/run'), async original => ({ ...(await original()), OfflineDataSync: vi.fn() }))
vi.mock(import('../../platform/loadScript'), () => ({ loadScript }))

const root = document.body.appendChild(document.createElement('div'))
// One go serves the whole file: without the clearing, a navigation from an earlier test could
// satisfy a later expectation. The transport is renewed for each test too.
beforeEach(() => {
  go.mockClear()
  transport.send = phone()
})
// Rendering null unmounts the screen, and the real clock comes back even when a test with fake
// timers has failed halfway.
afterEach(() => {
  render(null, root)
  vi.useRealTimers()
})

// The second column is the refused sign itself, and an empty one means that the name is accepted:
// 'Ana, Rui' gives ','. The backslashes are escaped, so the name a\b holds a single one.
test.each([
  ['Ana Maria', ''],
  ['Conceição', ''],
  ['J. P. (Zé_1) @casa', ''],
  ['Ana-Maria', ''],
  ["D'Arc", ''],
  ['Ana, Rui', ','],
  ['a\\b', '\\'],
  ['[Ana]', '['],
  ['Ana?', '?'],
])('may %s be a name?', (name, sign) => expect(refusedSign(name)).toBe(sign))

test('nobody accepts terms that are empty', async () => {
  // The switch belongs to a module that other tests share, so it is put back when the test
  // finishes, whether it passes or fails.
  switches.Content = 'wordless'
  onTestFinished(() => void (switches.Content = ''))
  render(<Step1_2_TermsAndConditions.View inputs={{}} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain('Não foi possível mostrar isto'))
  // This counts only after the wait above: before the message is there, a missing button would
  // prove nothing.
  expect(root.textContent).not.toContain('Aceitar')
})

test('a card number has 13 digits, the first of them no 0', () => {
  // After the good number come one with 12 digits, one that begins with 0 and one with 14 digits.
  expect(['2610004829107', '261000482910', '0610004829107', '26100048291070'].map(isCardNumber)).toEqual([true, false, false, false])
})

// With a PIN, the forgotten flag goes straight into IsPinConfiguration; without one it plays no
// part, and the name decides. 'Undefined' counts as no name, just like the empty one.
// toMatchObject lets further inputs pass, such as IsFromPinRecovery.
test.each([
  [true, 'Marta', false, 'RecoveryAndValidationPin', { IsPinConfiguration: false }],
  [true, 'Marta', true, 'RecoveryAndValidationPin', { IsPinConfiguration: true }],
  [false, 'Marta', true, 'FirstPinConfiguration', {}],
  [false, 'Undefined', false, 'Step1_UserName_V2', {}],
  [false, '', false, 'Step1_UserName_V2', {}],
])('after the password (PIN: %s, name: %s, forgotten: %s) comes %s', (HasPin, name, isForgotten, screen, inputs) =>
  expect(stepAfterSignIn(HasPin, name, isForgotten)).toMatchObject([screen, inputs]),
)

// Each happen changes the backend after letIn and before the page is drawn, so the page meets that
// state from its start. Only the block that still stands asks for another PIN.
test.each([
  ['stands', () => (state.accounts[0]!.IsPinBlocked = true), true],
  ['was lifted on another phone', () => {}, false],
  ['ended with the session when another phone chose a PIN', () => (state.sessions = {}), false],
])('a block that %s: is another PIN to be chosen after the password?', async (_, happen, IsPinForgotten) => {
  letIn()
  happen()
  render(<PinBlocked />, root)
  await vi.waitFor(() => expect(root.querySelector('dialog[open]')).toBeTruthy())
  // The buttons are looked up once the dialog is open, and by their exact words: another label
  // would make the click throw.
  const ways = [...root.querySelectorAll<HTMLElement>('dialog button')]
  ways.find(({ textContent }) => textContent === 'Entrar com a palavra-passe')!.click()
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('BrevantaCredentialsLogin', { IsPinForgotten }, undefined))
})

test('support has lifted the block: whoever comes back from the call gives the PIN', async () => {
  const [account] = letIn()
  account.IsPinBlocked = true
  render(<PinBlocked />, root)
  await vi.waitFor(() => expect(root.querySelector('dialog[open]')).toBeTruthy())
  // The order is given while the page already stands, and the visibilitychange plays the return
  // from the phone call.
  account.Orders.UnblockNumber = true
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('Splash', {}, 'None'))
})

test('another cardholder signs in, and nothing of the former one stays', async () => {
  const marta = { VirtualCardNumber: 2610004829107, LogId: '', RecoverSessionToken: 'a' }
  await signedIn(marta)
  await LocalUserInfo.create(LocalUserInfo({ PhoneNumber: '912345678' }))
  await signedIn(marta)
  // The same cardholder signing in twice keeps the row, which shows that the emptiness at the end
  // comes from the change of person.
  expect(await GetLocalUserInfo()).toHaveLength(1)
  // Another window may have written this.
  Velmora_MCS.VirtualCardNumber = 2610007315206
  // The variable already holds the newcomer's number here, so comparing with it alone would notice
  // no change. The former cardholder's row has to go all the same.
  await signedIn({ VirtualCardNumber: 2610007315206, LogId: '', RecoverSessionToken: 'b' })
  expect(await GetLocalUserInfo()).toEqual([])
})

test.each([
  ['the same cardholder', cardholders[0], true],
  ['another one, who has a PIN elsewhere', cardholders[1]!, false],
])('where a PIN was forgotten %s signs in: is another PIN to be chosen?', async (_, person, IsPinConfiguration) => {
  const accounts = letIn()
  // Every account has a PIN, so both cases lead to RecoveryAndValidationPin and differ only in
  // IsPinConfiguration.
  for (const account of accounts) account.PinHash = 'kept'
  await signedIn({ VirtualCardNumber: accounts[0].VirtualCardNumber, LogId: '', RecoverSessionToken: '' })
  // The sign-in carries only the digest of the verifier; the verifier itself is handed over later,
  // together with the code, and the two have to belong together.
  const code_verifier = newSecret()
  const form = { client_id: 'velmora-app', phone: person.PhoneNumber, password: person.Password, code_challenge: digest(code_verifier) }
  const headers = { 'content-type': 'application/json' }
  const reply = await transport.send('/identity/sign-in', { method: 'POST', headers, body: JSON.stringify(form) })
  const { authorization_code } = await reply.json()
  // The widget is replaced by one that succeeds as soon as it is opened, with the code that the
  // backend has just given. The class sits inside a global of the same name, as in the real kit.
  vi.stubGlobal('BrevantaCredentials', {
    BrevantaCredentials: class {
      constructor(_: string, __: string, { onSuccess }: { onSuccess(answer: object): void }) {
        Object.assign(this, { open: () => onSuccess({ authorization_code, code_verifier }) })
      }
    },
  })
  render(<BrevantaCredentialsLogin.View inputs={{ IsPinForgotten: true }} />, root)
  const way = expect.objectContaining({ IsPinConfiguration })
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('RecoveryAndValidationPin', way, undefined))
})

test('an accepted PIN ends the block that the phone still knew of', async () => {
  letIn()
  await UpdatePin_({ NewPinEncrypted: await encryptPin('2580') })
  // Only this local row says that the PIN is blocked; the test never blocks the account itself.
  // SubmitPin_ has to turn the flag back to false.
  await LocalUserInfo.create(LocalUserInfo({ UserProfile_BlockedWrongPin: true }))
  expect((await SubmitPin_('2580')).CanProceed).toBe(true)
  expect((await GetLocalUserInfo.first()).LocalUserInfo.UserProfile_BlockedWrongPin).toBe(false)
})

test('whoever takes too long over another PIN says once more who they are, and is still signed in', async () => {
  letIn()
  await IsAccountBlocked() // brings the session's mark, with which PINs travel
  render(<RecoveryAndValidationPin.View inputs={RecoveryAndValidationPin.inputs({ IsPinConfiguration: true })} />, root)
  // Each round waits for its title, or the digits could land in the entry before it. Both rounds
  // type 3690, so the repetition agrees with the choice.
  for (const title of ['Escolha outro PIN', 'Repita o PIN']) {
    await vi.waitFor(() => expect(root.textContent).toContain(title))
    for (const key of '3690') document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  }
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('Step2_1_1_PinRecovery', { IsBackToPinValidationEntryApp: true }, undefined))
})

test('support finds a new PIN in the log under the words it knows', () => {
  // The two spaces before "from" belong to the text and must stay.
  expect([true, false].map(pinFlowMessage)).toEqual([
    'Reconfiguration PIN - Confirmation Pin  from Pin recovery',
    'Reconfiguration PIN - Confirmation Pin',
  ])
})

test('a country is found by its name, with or without accents, and by its code', () => {
  const OnSelect = vi.fn()
  render(<OptionList label="País" options={phoneCountries()} value="" OnSelect={OnSelect} />, root)
  const search = root.querySelector('input')!
  // Of the four that are called Guiné none is chosen for somebody.
  for (const text of ['portugal', 'sao tome', 'guine', '+351', '00351']) {
    search.value = text
    // Setting the value from a script fires no event, so the input event is sent by hand. act lets
    // the list be drawn anew before Enter picks from it.
    void act(() => {
      search.dispatchEvent(new Event('input', { bubbles: true }))
    })
    search.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
  }
  // Five searches give four choices, because 'guine' chooses nothing. Both ways of writing the
  // code, +351 and 00351, find Portugal.
  expect(OnSelect.mock.calls.map(([{ Value }]) => Value)).toEqual(['🇵🇹', '🇸🇹', '🇵🇹', '🇵🇹'])
})

test('the fourth digit hands the PIN in once; a failure, a phone that was put away or a hand that typed on leaves an empty one to try again', async () => {
  const OnPin = vi.fn(async () => 'PIN errado')
  // The first PIN meets a plain error after 100 ms. setTimeout is looked up when the PIN is handed
  // in, by which time the clock is a fake one.
  OnPin.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 100, new Error('offline'))))
  const unhandled = vi.fn()
  onUnhandled(unhandled)
  render(<PinEntry title="Olá" text="Introduza o seu PIN" OnPin={OnPin} />, root)
  const type = (keys: string) => {
    for (const key of keys) document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  }
  // A busy machine would be too slow for this hand.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  // These two digits are dropped when the visibility changes. Of the next six keys the first four
  // make 2580, and the 99 that follows must not begin another PIN.
  type('25')
  document.dispatchEvent(new Event('visibilitychange'))
  type('258099')
  await vi.advanceTimersByTimeAsync(50)
  type('25')
  // With fake timers waitFor moves the clock on at each check, so the error that is due after 100
  // ms arrives here.
  await vi.waitFor(() => expect(unhandled).toHaveBeenCalled())
  // Were the 25 typed during the wait to join this 80, 2580 would be handed in a second time. The
  // list at the end has no such call.
  type('80')
  await vi.advanceTimersByTimeAsync(600)
  type('1')
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Backspace', bubbles: true }))
  type('3690')
  await vi.waitFor(() => expect(root.textContent).toContain('PIN errado'))
  // Typed right after the refusal, this digit must not count: otherwise the next PIN would begin
  // with 0258.
  type('0')
  await vi.advanceTimersByTimeAsync(600)
  OnPin.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 600, new CommunicationError('no answer'))))
  type('2580')
  await vi.waitFor(() => expect(root.textContent).toContain('não é do PIN'))
  // Whoever has waited for the answer types at once.
  type('2581')
  expect(OnPin.mock.calls.flat()).toEqual(['2580', '3690', '2580', '2581'].map(PinCode => ({ PinCode })))
})

// The columns are the seconds until the script has loaded, the number of openings that fail, and
// the navigations expected in the end.
test.each([
  ['comes late', 0, 3, []],
  ['takes half a minute to load', 30, 0, []],
  ['never works', 0, 8, [['IncidentScreen', { IsErrorScreen: true, ErrorCode: 'Credentials SDK failed to load' }, undefined]]],
])('the login waits for its widget, which %s', async (_, seconds, attempt, opened) => {
  // The fake clock has to be in place before the promise below sets its timeout, or the half
  // minute would pass in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const loaded = new Promise<void>(done => setTimeout(done, seconds * 1000))
  loadScript.mockClear().mockReturnValue(loaded)
  let attempts = 0
  // This step is attached before the screen is drawn, so the global exists by the time the
  // screen's own wait for the same promise ends.
  void loaded.then(() =>
    vi.stubGlobal('BrevantaCredentials', {
      BrevantaCredentials: class {
        open() {
          // The count is compared before it goes up: with 3, the first three openings throw and
          // the fourth works.
          if (attempts++ < attempt) throw new Error('not yet')
        }
      },
    }),
  )
  render(<BrevantaCredentialsLogin.View inputs={{ IsPinForgotten: false }} />, root)
  await vi.waitFor(() => expect(loadScript.mock.calls.length).toBeGreaterThan(1))
  // Forty seconds leave room for the half minute of loading and for the attempts after it.
  await vi.advanceTimersByTimeAsync(40_000)
  expect(go.mock.calls).toEqual(opened)
  // The three cases make 4, 1 and 8 attempts: the ninth, which would work in the last case, is
  // never made.
  expect(attempts).toBe(Math.min(attempt + 1, 8))
})
