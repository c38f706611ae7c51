/*
 * Drives the whole back end in this process, with the app's own endpoint functions as the client.
 * Their calls go through `transport.send`, here a `phone()` that keeps one cookie and injects each
 * request into a server. The cookie leads to the session, while `thisRun.secret` stands for the
 * open page, for which a PIN has to be given. So a test plays another phone by replacing
 * `transport.send`, and another page by replacing the secret. These objects and `state` are shared
 * across the module, so the tests have to run one after another; several also read or change
 * `state` directly.
 */
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { encryptPin } from '../src/contracts/encryptPin'
import { GetUserInformation, GetVersionControl_OperationFlags } from '../src/contracts/endpoints/start'
import { Get_Data_To_Open_IDM_Site_, SignIn } from '../src/contracts/endpoints/credentials'
import { GetUnreadNotifications } from '../src/contracts/endpoints/home'
import { DeleteNotificationBy_Id, Get_NotificationList } from '../src/contracts/endpoints/notifications'
import { GenerateCheckout_ } from '../src/contracts/endpoints/till'
import {
  GetTermsAndConditions,
  IsAccountBlocked,
  RecoverPinByCardNumber,
  RecoveryCode_ValidateFromEmail_IM,
  ResetPin,
  StartUnblockFlow,
} from '../src/contracts/endpoints/validation'
import {
  CheckOwner,
  CheckPin,
  EndSession,
  GetOwnerChallenge,
  Send_GeoLocationLM,
  UnblockPinAccountByUserInfoGet,
  UpdatePin_,
} from '../src/contracts/endpoints/app'
import { SetProfileBiometric, UpdateUserProfile } from '../src/contracts/endpoints/profile'
import { UserInfoStructRec, UserProfileRec } from '../src/contracts/records/Velmora_CS'
import { antiForgery, proof, thisRun, transport, versionOf, type Endpoint } from '../src/runtime/endpoint'
import { InvalidSession, NotAuthenticated, ProofNeeded } from '../src/runtime/errors'
import { sell } from './development/till'
import { answers } from './runtime/answer'
import { appHeaders } from './runtime/headers'
import { demo, newAccount, type Account } from './runtime/cardholder'
import { couponStoreOf, ownCouponsOf } from './coupons/store'
import { digest, hash, newSecret } from './runtime/secrets'
import { backEnd, phone } from './server'
import { keepState, save, state } from './runtime/state'

/**
 * The same object that stands in `state.accounts`, so what a test changes here holds for the back
 * end at once.
 */
let account: Account

// Accounts and phone begin anew, but sessions stay from test to test. Whoever wants the session of
// the present test therefore takes the last entry of `state.sessions`.
beforeEach(() => {
  state.accounts = [(account = newAccount())]
  transport.send = phone()
})

/**
 * For addresses and bodies that the endpoint functions wouldn't send themselves. The `x-run`
 * header has to carry the secret of the open page, since a session's `Run` is known by the digest
 * of that secret.
 */
const post = (address: string, body: object) =>
  transport.send(address, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-run': thisRun.secret },
    body: JSON.stringify(body),
  })

/** What the login widget reports. */
async function authorize({ PhoneNumber, Password } = demo) {
  // The verifier stays here and only its digest goes out. `SignIn` has to show the verifier itself
  // later, so an authorization code is of no use without it.
  const CodeVerifier = newSecret()
  const reply = await post('/identity/sign-in', {
    client_id: 'velmora-app',
    phone: PhoneNumber,
    password: Password,
    code_challenge: digest(CodeVerifier),
  })
  // A refusal gives an empty code instead of failing, so that a test can look at the status alone.
  return { status: reply.status, AuthorizationCode: reply.ok ? ((await reply.json()).authorization_code as string) : '', CodeVerifier }
}

/**
 * Signs in with the phone number and password of `demo`, whatever `account` holds by then. A test
 * that changes the number has to call `authorize` itself.
 */
const signIn = async () => SignIn({ ...(await authorize()) })
/**
 * Encrypts anew at each call, and that matters: the same digits encrypted twice are two attempts,
 * whereas the same encrypted text sent twice is one attempt that is repeated. Tests of repetition
 * therefore keep the encrypted text and call `CheckPin` themselves.
 */
const checkPin = async (pin: string) => CheckPin({ PinEncrypted: await encryptPin(pin) })
const resetPin = async (pin: string) => ResetPin({ NewPinEncrypted: await encryptPin(pin) })

/** The page is another one, which knows nothing of the last. */
function openAnew() {
  // The cookie stays in `transport.send`, so the session goes on, but a PIN given under the former
  // secret no longer counts.
  thisRun.secret = newSecret()
  return GetUserInformation()
}

/** A cardholder with a PIN who has just opened the app. */
async function openApp() {
  // Puts the PIN in place directly, without `UpdatePin_`. Opening anew after the sign-in leaves a
  // session in which the PIN still has to be given; the token returned can restore that session on
  // a phone without the cookie.
  account.PinHash = hash('2580')
  const { RecoverSessionToken } = await signIn()
  await openAnew()
  return RecoverSessionToken
}

test('every endpoint that the app declares is answered', () => {
  // Walks from the modules through their exports, and through objects that group endpoints, until
  // something has an `address`. Endpoints are functions, so functions have to be looked into as
  // well as objects.
  const addresses = (part: unknown): string[] => {
    if (typeof part !== 'object' && typeof part !== 'function') return []
    return 'address' in part! ? [(part as Endpoint).address] : Object.values(part!).flatMap(addresses)
  }
  const declared = addresses(import.meta.glob('../src/contracts/endpoints/**/*.ts', { eager: true }))
  // Without this, a walk that found nothing would pass the next line, as an empty list has no
  // unanswered address.
  expect(declared).toContain(GenerateCheckout_.address)
  expect(declared.filter(address => !answers.has(address))).toEqual([])
})

test('a long answer travels compressed', async () => {
  // Injected directly, because the encoding of the raw answer is what counts. No session is needed
  // for this endpoint.
  const { headers } = await backEnd().inject({
    method: 'POST',
    url: GetTermsAndConditions.address,
    headers: { 'accept-encoding': 'gzip, deflate, br, zstd' },
    payload: { version: versionOf(GetTermsAndConditions), inputs: {} },
  })
  expect(headers['content-encoding']).toBe('br')
})

test('public pages are set in the app’s type', async () => {
  const { payload } = await backEnd().inject('/publico/acessibilidade')
  expect(payload).toMatch(/<style>@font-face { font-family: Figtree/)
})

test('a cardholder signs in once, chooses a PIN, and gives it at every start', async () => {
  expect(await GetUserInformation()).toMatchObject({ IsSignedIn: false })
  const identity = await authorize()
  // The attempt with a wrong verifier uses up the code: the next line brings the right verifier
  // and is refused as well. That is why `signIn` then fetches a new code.
  expect(await SignIn({ ...identity, CodeVerifier: newSecret() })).toMatchObject({ IsSuccess: false })
  expect(await SignIn(identity)).toMatchObject({ IsSuccess: false })
  const { RecoverSessionToken: Token, ...begun } = await signIn()
  expect(begun).toMatchObject({ IsSuccess: true, HasPin: false })
  const NewPinEncrypted = await encryptPin('2580')
  // Just after the sign-in there is no PIN yet, so none is asked for. Choosing one also opens the
  // app for this page: the checkout below works without `CheckPin`.
  expect(await UpdatePin_({ NewPinEncrypted })).toEqual({ IsSuccess: true })
  // Its answer got lost.
  expect(await UpdatePin_({ NewPinEncrypted })).toEqual({ IsSuccess: true })
  // Encrypted afresh, the same PIN is a new request and not the repetition of a lost one, so it
  // doesn't get the earlier answer.
  expect(await UpdatePin_({ NewPinEncrypted: await encryptPin('2580') })).toEqual({ IsSuccess: false })
  expect(await GenerateCheckout_()).toMatchObject({ WasCodeGenerated: true })

  expect(await openAnew()).toMatchObject({ IsSignedIn: true, IsPinBlocked: false })
  // The cookie still says who it is, but the new page has had no PIN: `NotAuthenticated`, where a
  // missing session would give `InvalidSession`.
  await expect(GenerateCheckout_()).rejects.toThrow(NotAuthenticated)
  expect(await checkPin('2580')).toMatchObject({ CanProceed: true })
  expect(await GenerateCheckout_()).toMatchObject({ WasCodeGenerated: true })

  await EndSession()
  await expect(GenerateCheckout_()).rejects.toThrow(InvalidSession)
  // Ending the session ends its recovery token too; otherwise the token would bring back what the
  // cardholder has closed.
  await expect(GetUserInformation({ Token })).rejects.toThrow(InvalidSession)
})

test('after five wrong passwords the sixth has to wait', async () => {
  // A number of its own keeps these failures apart from the number with which the other tests sign
  // in.
  account.PhoneNumber = '961112223'
  // The sixth password is the right one. It gets 429 all the same, so the limit has to come before
  // the password is looked at, and has to count tries that are still under way.
  const tries = await Promise.all(['a', 'b', 'c', 'd', 'e', demo.Password].map(Password => authorize({ ...account, Password })))
  expect(tries.map(({ status }) => status)).toEqual([401, 401, 401, 401, 401, 429])
})

test('the third wrong PIN blocks the account, however many come at once', async () => {
  await openApp()
  // Encrypted beforehand, so that the four checks start together. If each check read the count
  // before another had written it, the right PIN in fourth place could still get through.
  const pins = await Promise.all(['1111', '2222', '3333', '2580'].map(encryptPin))
  const attempts = await Promise.all(pins.map(PinEncrypted => CheckPin({ PinEncrypted })))
  // Nor does it help to send the last one again, as a phone does whose answer got lost.
  attempts.push(await CheckPin({ PinEncrypted: pins[3]! }))
  expect(attempts.map(({ CanProceed }) => CanProceed)).toEqual([false, false, false, false, false])
  expect(await checkPin('2580')).toEqual({ CanProceed: false, RemainingAttempts: 0, IsAccountBlocked: true })
  expect(await GetUserInformation()).toMatchObject({ IsPinBlocked: true })
  // Holding the phone is no proof.
  expect(await UnblockPinAccountByUserInfoGet()).toEqual({ IsSuccess: false })
  expect(await resetPin('1111')).toEqual({ IsSuccess: false, InvalidIDMAccessToken: true })
})

test('a wrong PIN whose answer got lost comes again, and counts once', async () => {
  await openApp()
  const PinEncrypted = await encryptPin('1111')
  // Three tries less one leaves 2, and each of the three answers says so. Encrypting '1111' again
  // below makes a second attempt, which leaves 1.
  const answers = await Promise.all([1, 2, 3].map(() => CheckPin({ PinEncrypted })))
  expect(answers).toEqual(Array(3).fill({ CanProceed: false, RemainingAttempts: 2, IsAccountBlocked: false }))
  expect(await checkPin('1111')).toMatchObject({ RemainingAttempts: 1 })
})

test('only a key that came with fresh proof opens the app in place of the PIN', async () => {
  await openApp()
  // No key has been registered for this cardholder, so there is nothing to sign and the options
  // are empty.
  expect(await GetOwnerChallenge()).toEqual({ Options: '' })
  await checkPin('2580')
  // The PIN given at the start opens the app but isn't the proof that a new key requires.
  // Otherwise whoever picks up an open phone could add a key of their own.
  await expect(GetOwnerChallenge({ IsNewKey: true })).rejects.toThrow(ProofNeeded)
  await expect(SetProfileBiometric({ UseBiometric: true, NewKey: '{}' })).rejects.toThrow(ProofNeeded)
  await openAnew()
  expect(await CheckOwner({ Signed: '{}' })).toEqual({ CanProceed: false })
  await expect(GenerateCheckout_()).rejects.toThrow(NotAuthenticated)
})

test('an open phone changes neither PIN nor e-mail address until the PIN is given again, not even just after a sign-in', async () => {
  account.PinHash = hash('2580')
  await signIn()
  await checkPin('2580')
  // Functions, because each change is tried several times. The first encrypts its PIN at each
  // call, so that no try passes for the repetition of an earlier one.
  const changes = [
    async () => UpdatePin_({ NewPinEncrypted: await encryptPin('3690') }),
    () =>
      UpdateUserProfile({
        UserProfile: UserProfileRec({ Name: 'Marta', UserInfo: UserInfoStructRec({ UserProfile_Email: 'outra@velmora.example' }) }),
      }),
  ]
  for (const change of changes) await expect(change()).rejects.toThrow(ProofNeeded)
  // Where another PIN is ordered, the old one isn't asked for, and whoever knows it gets nowhere.
  account.Orders.ResetPin = true
  await expect(changes[0]!()).rejects.toThrow(InvalidSession)
  await expect(checkPin('2580')).rejects.toThrow(InvalidSession)
  account.Orders.ResetPin = false
  // Takes the place of the dialogue that asks for the PIN. `IsProof` marks the check as given for
  // a change; after a 428 the app asks here and then calls the endpoint again.
  const asked = vi
    .spyOn(proof, 'ask')
    .mockImplementation(async () => (await CheckPin({ PinEncrypted: await encryptPin('2580'), IsProof: true })).CanProceed)
  for (const change of changes.toReversed()) await change()
  // The PIN that was given for the one says nothing about the other.
  expect(asked.mock.calls).toEqual([['Mudar contactos e sair nos outros telemóveis'], ['Mudar a segurança da conta']])
  // Only `Date` is moved, since real timers may be needed for the requests to finish. Six minutes
  // on, the proof for changing the PIN has lapsed, so it is asked for again, and a refusal there
  // leaves the PIN as it is.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 6 * 60_000 })
  asked.mockResolvedValueOnce(false)
  await expect(changes[0]!()).rejects.toThrow(ProofNeeded)
  vi.useRealTimers()
  expect(account.Email).toBe('outra@velmora.example')
  expect(await checkPin('3690')).toMatchObject({ CanProceed: true })
  // A line break in an address could add a header to an e-mail, here a further recipient, so the
  // whole profile is refused.
  const broken = UserProfileRec({ Name: 'Marta', UserInfo: UserInfoStructRec({ UserProfile_Email: 'a@b.example\nBcc: c@d.example' }) })
  expect(await UpdateUserProfile({ UserProfile: broken })).toMatchObject({ Success: false })
  asked.mockRestore()
})

/** The e-mail that a step sends. */
async function letterOf<T>(step: () => Promise<T>) {
  // Here the back end writes its letters to the console. The code is the first run of six digits
  // in the first thing logged, so a step must not log anything else before it. Without a letter,
  // `Code` is empty.
  const console = vi.spyOn(globalThis.console, 'log').mockImplementation(() => {})
  const answer = await step()
  const [Code = ''] = /\d{6}/.exec(String(console.mock.calls[0]?.[0])) ?? []
  console.mockRestore()
  return { ...answer, Code }
}

test('another PIN or password ends the sessions on other phones, and leaves this one', async () => {
  // Signs in on a second phone and gives back a question: is that phone still signed in? Cookie
  // jar, anti-forgery token and page secret are shared by the module and belong to one phone at a
  // time, so they have to be put back, or the calls that follow would come from the wrong phone.
  const elsewhere = async () => {
    const here = transport.send,
      { token } = antiForgery,
      { secret } = thisRun
    transport.send = phone()
    await openApp()
    const other = transport.send
    transport.send = here
    antiForgery.token = token
    thisRun.secret = secret
    return async () => {
      transport.send = other
      const { IsSignedIn } = await GetUserInformation()
      transport.send = here
      return IsSignedIn
    }
  }
  await signIn()
  let isOtherIn = await elsewhere()
  await UpdatePin_({ NewPinEncrypted: await encryptPin('3690') })
  expect(await isOtherIn()).toBe(false)
  // The first of the other phones is out by now, so the change of password needs a new one to show
  // its effect.
  isOtherIn = await elsewhere()
  const { Token: token } = await Get_Data_To_Open_IDM_Site_()
  // The token and both passwords stay the same at each call. This is how the second call is known
  // as a repetition and gets 200, although the old password no longer holds.
  const change = () => post('/identity/password', { token, password: demo.Password, new_password: 'outra-palavra' })
  expect((await change()).status).toBe(200)
  // Who hears nothing of it asks again, with the password of before.
  expect((await change()).status).toBe(200)
  expect(await isOtherIn()).toBe(false)
  expect(await GenerateCheckout_()).toMatchObject({ WasCodeGenerated: true })
})

test('of two new passwords that come at the same time one counts, and the other is refused', async () => {
  await signIn()
  const { Token: token } = await Get_Data_To_Open_IDM_Site_()
  const replies = await Promise.all(
    ['natal-em-casa', 'ano-novo-vida'].map(new_password => post('/identity/password', { token, password: demo.Password, new_password })),
  )
  // Either may win, so the statuses are compared as a set. Both bring the old password, but they
  // ask for different new ones, so the second can't pass as a repetition of the first.
  expect(new Set(replies.map(({ status }) => status))).toEqual(new Set([200, 401]))
})

test('an e-mailed code lifts the block, once', async () => {
  await openApp()
  for (const pin of ['1111', '2222', '3333']) await checkPin(pin)
  const { ProcessNonce: Nonce, EmailAddressMasked, Code } = await letterOf(StartUnblockFlow)
  expect(EmailAddressMasked).toBe('m•••a@velmora.example')

  // Five digits can never equal a code of six, so this is surely wrong. Neither this try nor the
  // one with a foreign nonce uses up the real code.
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code: '12345' })).toMatchObject({ Success: false, IsWrongCode: true })
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce: newSecret(), Code })).toMatchObject({ Success: false })
  // Eleven minutes on, the code has lapsed. That refusal doesn't destroy it: with the real clock
  // back, the same code is accepted.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 })
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })).toMatchObject({ Success: false })
  vi.useRealTimers()
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })).toMatchObject({ Success: true })
  // Its answer was lost, perhaps.
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })).toMatchObject({ Success: true })
  // Too short a PIN is refused without spending the permission that the code gave, so the next
  // line can still succeed.
  expect(await resetPin('369')).toMatchObject({ IsSuccess: false })
  expect(await resetPin('3690')).toMatchObject({ IsSuccess: true })
  await openAnew()
  expect(await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })).toMatchObject({ Success: false })
  expect(await checkPin('3690')).toMatchObject({ CanProceed: true })
})

test('the card number says who it is, for three tries; only the code that follows allows a new PIN', async () => {
  await openApp()
  account.Orders.ResetPin = true
  await GetVersionControl_OperationFlags()
  expect(await RecoverPinByCardNumber({ CardNumber: 2610004829108 })).toMatchObject({ Success: false, RemainingAttempts: 2 })
  const { Success, ProcessNonce: Nonce, Code } = await letterOf(() => RecoverPinByCardNumber({ CardNumber: demo.CardNumber }))
  // The right card number only gets the code sent. Until that code comes back, a new PIN is
  // refused just as it would be without any recovery.
  expect([Success, await resetPin('3690')]).toEqual([true, { IsSuccess: false, InvalidIDMAccessToken: true }])
  await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })
  expect(await resetPin('3690')).toMatchObject({ IsSuccess: true })
  for (const CardNumber of [1, 2, 3]) await RecoverPinByCardNumber({ CardNumber })
  // Even the right number is refused after three wrong ones; otherwise the limit would not stop
  // anyone from trying numbers until one fits.
  expect(await RecoverPinByCardNumber({ CardNumber: demo.CardNumber })).toMatchObject({ Success: false, RemainingAttempts: 0 })
})

test('nobody is flooded with codes', async () => {
  // A card number of its own, so that the codes sent here don't count against the cardholder of
  // the other tests.
  account.CardNumber = 2610004829999
  await openApp()
  // The list is wrapped in an object because `letterOf` spreads the answer, and a spread array
  // would lose its methods. Of six requests at once, five get a code.
  const sent = await letterOf(async () => ({ each: await Promise.all(Array.from({ length: 6 }, () => StartUnblockFlow())) }))
  expect(sent.each.filter(({ IsEmailUnblockFlow }) => IsEmailUnblockFlow)).toHaveLength(5)
})

test('the till takes the coupons of its cardholder only', async () => {
  await signIn()
  const [own] = ownCouponsOf(account)
  const ask = (...ids: string[]) => GenerateCheckout_({ VouchersToUseListJSON: JSON.stringify(ids.map(CouponId => ({ CouponId }))) })
  // One coupon is the cardholder's and '1' is not. The checkout is still made, but it keeps the
  // first alone.
  await ask(own!.CouponId, '1')
  expect(Object.values(state.sessions).at(-1)!.Checkouts).toMatchObject([{ CouponIds: [own!.CouponId] }])
  // Two phones show one each, or the same question came twice: the till takes either, once.
  const codes = await Promise.all([ask(), ask()])
  // Each code is sold twice in a row, which gives true and false for the first code and the same
  // for the second. So selling one code doesn't void the other, and neither can be sold again.
  const sold = codes.flatMap(({ Response: { CheckoutCode } }) => [sell(CheckoutCode, 10), sell(CheckoutCode, 10)])
  expect(sold.map(Boolean)).toEqual([true, false, true, false])
})

test('behind a proxy the session’s cookie still travels encrypted only, and no sibling of the host can set it', async () => {
  vi.stubEnv('NODE_ENV', 'production')
  const reply = await backEnd().inject({ method: 'POST', url: EndSession.address, payload: { version: versionOf(EndSession), inputs: {} } })
  // Undone before the expectation, so that a failure there doesn't leave the following tests in
  // production. Browsers accept the `__Host-` prefix only with `Secure`, the path `/` and no
  // domain, which is what keeps other hosts of the same domain from setting this cookie.
  vi.unstubAllEnvs()
  expect(reply.cookies).toMatchObject([{ name: '__Host-session', path: '/', secure: true, httpOnly: true }])
})

test('in production the app’s pages reach nothing on this machine', () => {
  vi.stubEnv('NODE_ENV', 'production')
  const { 'Content-Security-Policy': policy, ...headers } = appHeaders('.')['/*']
  vi.unstubAllEnvs()
  expect(policy).not.toContain('localhost')
  expect(headers).toHaveProperty('Strict-Transport-Security')
})

test('a page from elsewhere gives the back end no orders', async () => {
  const server = backEnd()
  // Without an origin the header is left out altogether, as in a request that no page has made.
  const order = async (origin?: string, url = '/development/orders/UnblockNumber') =>
    (await server.inject({ method: 'POST', url, headers: { host: 'localhost:8080', ...(origin && { origin }) } })).statusCode
  // `%64` is an escaped `d`, so the second address leads to the same route as the first and has to
  // be refused as well. A check of the unescaped text alone would miss it.
  expect([
    await order('https://evil.example'),
    await order('https://evil.example', '/%64evelopment/orders/UnblockNumber'),
    await order('http://localhost:8080'),
    await order(),
  ]).toEqual([403, 403, 200, 200])
})

test('a phone that lost its cookie restores the session, once', async () => {
  const Token = await openApp()
  await checkPin('1111')
  // A new phone has no cookie, which is the same as having lost it. The token brings back the
  // session but not the PIN, and the wrong try from before still counts: 2 left become 1.
  transport.send = phone()
  const { RecoverSessionToken } = await GetUserInformation({ Token })
  await expect(GenerateCheckout_()).rejects.toThrow(NotAuthenticated)
  expect(await checkPin('1111')).toMatchObject({ RemainingAttempts: 1 })
  expect(await checkPin('2580')).toMatchObject({ CanProceed: true })

  transport.send = phone()
  await expect(GetUserInformation({ Token })).rejects.toThrow(InvalidSession)
  // A token restores only a session that the back end still has. The new one was never used, yet
  // it fails as well once the sessions are gone.
  state.sessions = {}
  await expect(GetUserInformation({ Token: RecoverSessionToken })).rejects.toThrow(InvalidSession)
})

test('card and account come from the session, whatever the inputs name', async () => {
  // Blocked, and with numbers of its own, so that an answer taken from the inputs would differ
  // from one taken from the session: `IsBlocked` would be true, and the position would land here.
  const other = { ...newAccount(), CardNumber: 1, VirtualCardNumber: 2, PhoneNumber: '961112223', IsPinBlocked: true }
  state.accounts.push(other)
  await signIn()
  expect(await IsAccountBlocked({ PhoneNumber: 961112223 })).toEqual({ IsBlocked: false })
  await Send_GeoLocationLM({ VirtualCardNumber: 2, Latitude: 41.15 })
  expect([account.LastPosition.Latitude, other.LastPosition.Latitude]).toEqual([41.15, 0])
})

test('a cardholder reads and deletes their own notifications only', async () => {
  const other = { ...newAccount(), CardNumber: 1 }
  state.accounts.push(other)
  await signIn()
  // Has to come before the list: fetching the list marks the notifications as read, though the
  // list returned still shows them as they were. That is why the count matches the list first and
  // is 0 afterwards.
  const { UnreadNotifications } = await GetUnreadNotifications()
  const { NotificationList } = await Get_NotificationList()
  expect(NotificationList.filter(({ Is_read }) => !Is_read)).toHaveLength(UnreadNotifications)
  expect(await GetUnreadNotifications()).toEqual({ UnreadNotifications: 0 })

  const [theirs, mine] = [other.Notifications[0]!.Id, account.Notifications[0]!.Id]
  expect(await DeleteNotificationBy_Id({ NotificationId: theirs })).toMatchObject({ Success: false })
  expect(await DeleteNotificationBy_Id({ NotificationId: mine })).toMatchObject({ Success: true })
  // Both accounts begin with equally many notifications, so the length of the one list serves for
  // both: unchanged for the other cardholder, one less for this one.
  expect([other.Notifications.length, account.Notifications.length]).toEqual([NotificationList.length, NotificationList.length - 1])
})

test('the back office can take the card off the phone', async () => {
  const Token = await openApp()
  account.Orders.UnassociateCard = true
  // The order stands until the phone has cleared its data and says so.
  await GetVersionControl_OperationFlags()
  expect(await GetUserInformation({ Token })).toMatchObject({ IsSignedIn: false })
  expect(await GetVersionControl_OperationFlags()).toMatchObject({ OperationsFlagsBackOffice: { UnassociateCard: true, ResetPin: false } })
  await expect(checkPin('2580')).rejects.toThrow(InvalidSession)
  // This is how the phone says that it has cleared its data. Until then the flag stays true
  // however often it is fetched; afterwards a new sign-in doesn't bring the order back.
  await EndSession()
  expect(await GetVersionControl_OperationFlags()).toMatchObject({ OperationsFlagsBackOffice: { UnassociateCard: false } })
  expect(await signIn()).toMatchObject({ IsSuccess: true })
  expect(await GetVersionControl_OperationFlags()).toMatchObject({ OperationsFlagsBackOffice: { UnassociateCard: false } })
})

test('a card that is taken off a lost phone stays on the next one, at the first sign-in', async () => {
  await signIn()
  const lost = transport.send
  // Given between the two sign-ins, so it concerns the phone that was signed in by then. The later
  // one sees no order, while the lost one still finds it waiting.
  account.Orders.UnassociateCard = true
  transport.send = phone()
  await signIn()
  expect(await GetVersionControl_OperationFlags()).toMatchObject({ OperationsFlagsBackOffice: { UnassociateCard: false } })
  transport.send = lost
  expect(await GetVersionControl_OperationFlags()).toMatchObject({ OperationsFlagsBackOffice: { UnassociateCard: true } })
})

test('a call that does not fit is refused, and says why', async () => {
  await signIn()
  const { address } = GenerateCheckout_
  const version = versionOf(GenerateCheckout_)
  // Address, body, expected status and a pattern for the message. The version is compared before
  // the inputs are read, so the bodies that test the inputs need the right one. The 100,000
  // brackets exceed the limit of 65,536 bytes and are refused before anything parses them; the `0`
  // in the last message is the place in the list.
  const refused: [string, unknown, number, RegExp][] = [
    ['/screenservices/Velmora/ActionNothing', {}, 409, /Nobody answers/],
    [address, null, 409, /different declarations/],
    [address, { version: 'old', inputs: {} }, 409, /different declarations/],
    [address, { version, inputs: { VouchersToUseListJSON: 5 } }, 400, /VouchersToUseListJSON is no text/],
    [address, { version, inputs: { VouchersToUseListJSON: '[{' } }, 400, /JSON/],
    [address, { version, inputs: { VouchersToUseListJSON: '['.repeat(100_000) } }, 413, /too large/],
    [address, { version, inputs: { VouchersToUseListJSON: '[{"CouponId":5}]' } }, 400, /0.CouponId is no text/],
  ]
  for (const [address, body, status, reason] of refused) {
    const reply = await post(address, body as object)
    expect([reply.status, (await reply.json()).message]).toEqual([status, expect.stringMatching(reason)])
  }
  // None of the refused calls has left a checkout behind.
  expect(Object.values(state.sessions).at(-1)!.Checkouts).toBeUndefined()
})

test('the programme goes on after a restart, and has what is new in it', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'velmora-')), 'state.json')
  keepState(file, false)
  Object.assign(state.accounts[0]!, { UserName: 'Marta', Points: 5 })
  couponStoreOf(state.accounts[0]!).Bought.push({ PrizeId: 7, Day: '2026-12-22' })
  save()
  // Makes the file look as if it had been saved before `Points` existed. On loading, the missing
  // field gets the value of a new account, 1240 and not the 5 from above, while the name and the
  // coupon bought are kept.
  writeFileSync(file, readFileSync(file, 'utf8').replace('"Points":', '"Former":'))
  keepState(file, false)
  expect(state.accounts[0]).toMatchObject({ UserName: 'Marta', Points: 1240 })
  expect(couponStoreOf(state.accounts[0]!).Bought).toEqual([{ PrizeId: 7, Day: '2026-12-22' }])
  writeFileSync(file, '{')
  const warning = vi.spyOn(console, 'error').mockImplementation(() => {})
  keepState(file, false)
  // The warning names the file to which the unreadable state was moved. Its content has to be
  // there unchanged, so that beginning anew loses nothing.
  const [, aside] = /begins anew.* in (.*)\.$/.exec(warning.mock.lastCall![0])!
  expect(readFileSync(aside!, 'utf8')).toBe('{')
  warning.mockRestore()
})
