/*
 * Runs the back end in this process and checks what strangers, lost phones, other pages and open
 * phones may and may not do with an account. Each row of the table names who tries and what should
 * come of it, then gives an attempt and the value it has to return. An attempt mostly calls the
 * app's own endpoint functions, which go out through `transport.send`; whichever phone stands
 * there is the caller until it is replaced. Refusals are turned into plain values, so one outcome
 * can list several steps in order. The cases share the module's `state` and the clock, so what
 * precedes an attempt and what it puts back both matter.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { encryptPin } from '../src/contracts/encryptPin'
import { RefreshSettings, Setting } from '../src/contracts/endpoints/account'
import { ApplicationInfo_Create } from '../src/contracts/endpoints/support'
import { CreatePayVouchers } from '../src/contracts/endpoints/charity'
import { Get_Data_To_Open_IDM_Site_, SignIn } from '../src/contracts/endpoints/credentials'
import { Payments } from '../src/contracts/endpoints/merchants'
import { GetEncryptedWriter, GoTo_YearlyRecap } from '../src/contracts/endpoints/more'
import { GetQRCode } from '../src/contracts/endpoints/labs'
import { CreditMiles, HasValidMembership } from '../src/contracts/endpoints/miles'
import { GetParkAccesses, RegisterLicensePlate } from '../src/contracts/endpoints/parking'
import { Snake_Arena } from '../src/contracts/endpoints/snake'
import { OfferStamps } from '../src/contracts/endpoints/stamps'
import { ProductExperimentation_PlayChallenge } from '../src/contracts/endpoints/trials'
import { PaymentSettings } from '../src/contracts/endpoints/paymentCards'
import { GetRecoveryVouchers } from '../src/contracts/endpoints/purchases'
import { GetUserInformation } from '../src/contracts/endpoints/start'
import { IsAccountBlocked, RecoveryCode_ValidateFromEmail_IM, ResetPin, StartUnblockFlow } from '../src/contracts/endpoints/validation'
import { CheckPin, DemandProof, EndSession, GetOwnerChallenge } from '../src/contracts/endpoints/app'
import { GenerateCheckout_ } from '../src/contracts/endpoints/till'
import { thisRun, transport, versionOf } from '../src/runtime/endpoint'
import { letIn } from '../tests/area'
import { detailsOf } from './account/account.answers'
import { preferencesOf } from './account/preferences'
import { pages, readWriter } from './development/pages'
import { cardholders } from './programme/cardholders'
import { switches } from './development/switches'
import { sell } from './development/till'
import { paymentsOf } from './payments/payments'
import { openSale } from './payments/sales'
import { unblock } from './runtime/accounts'
import { digest, hash, newSecret } from './runtime/secrets'
import type { Account } from './runtime/cardholder'
import { state } from './runtime/state'
import { backEnd, phone, phoneOf } from './server'

let account: Account
/**
 * One back end serves the cases that don't build their own. The PIN is hashed once, because scrypt
 * is slow by design and a hash per case would add up.
 */
const server = backEnd(),
  pin = hash('2580')

beforeEach(() => {
  ;[account] = letIn()
  // Set before each case, since one of them empties the hash to get by without a PIN.
  account.PinHash = pin
})

/**
 * Turns a call into a word that can be compared: 'done' when it resolves, otherwise the name of
 * the error. A refused call therefore doesn't end the attempt, and later steps still run.
 */
const refusalOf = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    error => error.name as string,
  )
/**
 * A new reference for each call, so that two payments in a row count as two steps and not as one
 * sent again.
 */
const step = () => ({ reference: crypto.randomUUID() as string })

/** The answer first brings the session's mark, as the app's start does. */
async function tryPin(send: typeof transport.send, pin: string) {
  // The phone stays the caller after this returns. Several cases rely on that for the calls that
  // follow.
  transport.send = send
  await IsAccountBlocked()
  return (await CheckPin({ PinEncrypted: await encryptPin(pin) })).CanProceed
}

/**
 * Goes to the identity pages directly, without the app's transport, so that the line the request
 * comes from can be chosen.
 */
const giveIdentity = (what: string, payload: object, remoteAddress = '203.0.113.1') =>
  server.inject({ method: 'POST', url: `/identity/${what}`, payload, remoteAddress })

/**
 * Gives the status alone: 200 for the right password, 401 for a wrong one, 429 once there were too
 * many tries. The code challenge is a dummy, because nobody redeems the code here.
 */
const signIn = async (phone: string, password: string, from: string) =>
  (await giveIdentity('sign-in', { client_id: 'velmora-app', phone, password, code_challenge: 'x' }, from)).statusCode

const ask = async (url: string, headers: Record<string, string>, method: 'GET' | 'POST' = 'GET', payload?: string) =>
  (await server.inject({ method, url, headers, payload })).statusCode

// The first two entries of a row make up the test's name, the third runs, and the fourth is
// compared with its result by `toEqual`.
test.each<[who: string, what: string, attempt: () => Promise<unknown>, outcome: unknown]>([
  [
    'a stranger',
    'learns nothing after five guesses, not even from the right password, and stands in nobody’s way on another line',
    async () => {
      // One after the other, so that all the guesses have been counted before the right password
      // is tried.
      for (let tries = 0; tries < 30; tries++) await signIn(account.PhoneNumber, `guess ${tries}`, '2001:db8::1')
      // This address differs from the guessing one only in its fourth group, 00ff against 0000, so
      // the first 56 bits are equal and it counts as the same line: 429 even with the right
      // password. In the next one that group is 0100, which changes those 56 bits, and the
      // cardholder gets in with 200.
      const onSameLine = await signIn(account.PhoneNumber, 'saldo-em-dia', '2001:db8:0:ff::2')
      return [onSameLine, await signIn(account.PhoneNumber, 'saldo-em-dia', '2001:db8:0:100::1')]
    },
    [429, 200],
  ],
  [
    'a caller beside the proxy',
    'is counted as one, whoever they say they are',
    async () => {
      // The variable is set only while this back end is built. The other cases go on without a
      // proxy.
      vi.stubEnv('PROXY', '10.0.0.1')
      const server = backEnd()
      vi.unstubAllEnvs()
      const payload = { client_id: 'velmora-app', phone: '930000001', password: 'guess', code_challenge: 'x' }
      // Each request claims another origin in the left part of the header, while the part on the
      // right, next to the proxy, stays the same. If the left part counted, all six would get 401;
      // as one caller they have five tries and the sixth gets 429.
      const tries = ['192.0.2.1', '192.0.2.2', '192.0.2.3', '192.0.2.4', '192.0.2.5', '192.0.2.6'].map(other =>
        server.inject({
          method: 'POST',
          url: '/identity/sign-in',
          payload,
          remoteAddress: '10.0.0.1',
          headers: { 'x-forwarded-for': `${other}, 10.0.0.7` },
        }),
      )
      // `Promise.all` keeps the order of the calls, not that of the replies, so the 429 stands
      // last.
      return (await Promise.all(tries)).map(({ statusCode }) => statusCode)
    },
    [401, 401, 401, 401, 401, 429],
  ],
  [
    'a cardholder',
    'writes to support as nobody else',
    async () => {
      // The phone number is now another cardholder's card number. Its encrypted form is genuine
      // text from this back end that would name somebody else if it were accepted in the card's
      // field.
      detailsOf(account).MobilePhoneNumber = String(state.accounts[1]!.CardNumber)
      const {
        Encrypted_Name: nome,
        Encrypted_Email: email,
        Encrypted_Telemovel: telemovel,
        Encrypted_N_Cartao: infoDiag,
      } = await GetEncryptedWriter()
      // A second set for the same cardholder. Its name is just as genuine, but must not fit the
      // other fields of the first set.
      const { Encrypted_Name } = await GetEncryptedWriter()
      // Puts a message together as the support page gets it, with single fields swapped. Unchanged
      // it names the cardholder; a field moved to another place or taken from another set makes
      // `readWriter` throw.
      const read = (change = {}) => {
        try {
          return readWriter(btoa(JSON.stringify({ nome, email, telemovel, infoDiag, ...change }))).infoDiag
        } catch {
          return 'nobody'
        }
      }
      return [read(), read({ infoDiag: telemovel }), read({ nome: Encrypted_Name })]
    },
    [String(cardholders[0].CardNumber), 'nobody', 'nobody'],
  ],
  [
    'a stranger',
    'is stopped before a large body is read',
    () => ask(ApplicationInfo_Create.address, { 'content-type': 'application/json' }, 'POST', '['.repeat(2 ** 20)),
    403,
  ],
  [
    'a stranger’s page',
    'reads nothing and gives no orders under a name that means this machine',
    () => Promise.all(['/development/switches', '/hub/messages?after=0'].map(url => ask(url, { host: 'evil.example:8080' }))),
    [403, 403],
  ],
  [
    'a stranger',
    'gives no orders by a proxy on this machine',
    async () => {
      // Both requests name this machine as host. Only the forwarding header tells the second one
      // apart, and that alone turns 200 into 403.
      const host = 'localhost:8080'
      return [await ask('/development/switches', { host }), await ask('/development/switches', { host, 'x-forwarded-for': '203.0.113.9' })]
    },
    [200, 403],
  ],
  [
    'a stranger',
    'gets no stack for a date that isn’t one',
    async () => {
      // It has the shape of a date, but there is no month 0 and no day 0. The request is built by
      // hand to see the raw status, which has to be 400 and not a server error.
      const body = { version: versionOf(GetRecoveryVouchers), inputs: { TransactionDate: '0000-00-00', Brand: 'BREVANTA' } }
      const reply = await transport.send(GetRecoveryVouchers.address, {
        headers: { 'content-type': 'application/json' },
        method: 'POST',
        body: JSON.stringify(body),
      })
      return reply.status
    },
    400,
  ],
  [
    'a lost phone',
    'gets no new tries when the owner gives the right PIN elsewhere',
    async () => {
      const lost = phoneOf(account),
        own = phoneOf(account)
      const tries = []
      // The arguments run from left to right, so each wrong PIN on the lost phone is followed by
      // the right one on the owner's. Misses are counted per session, so those right PINs don't
      // clear them: in the third round the lost phone's third miss blocks the account, and then
      // even the owner's right PIN gives false.
      for (const pin of ['0001', '0002', '0003']) tries.push(await tryPin(lost, pin), await tryPin(own, '2580'))
      return [tries, await tryPin(lost, '2580'), (await IsAccountBlocked()).IsBlocked]
    },
    [[false, true, false, true, false, false], false, true],
  ],
  [
    'a lost phone',
    'takes no e-mailed code away from its owner',
    async () => {
      // The e-mail is printed to the console here. The spy catches it, so that the code can be
      // read from it.
      const letters = vi.spyOn(console, 'log').mockImplementation(() => {})
      const own = phoneOf(account)
      const ask = async (send: typeof transport.send) => {
        transport.send = send
        return StartUnblockFlow()
      }
      let lost = phoneOf(account),
        Token = 'kept on the phone'
      // The lost phone signed in last, so its session is the last entry. Only a digest of its
      // token is kept, so a known token is put in its place.
      Object.values(state.sessions).at(-1)!.Recovery = digest(Token)
      // It may lose its session too, and come back with the token.
      for (let codes = 0; codes < 21; codes++) {
        // A phone without a cookie, which gets the session back by the token alone. Each restore
        // replaces the token, so the new one has to be carried into the next round. `Phone` stays
        // the same in the session, and with it what is counted for that phone.
        transport.send = lost = phone(server)
        Token = (await GetUserInformation({ Token })).RecoverSessionToken
        await ask(lost)
      }
      const { ProcessNonce: Nonce } = await ask(own)
      // Read before the lost phone asks once more, since that could print another letter. The
      // owner's code has to outlive that request.
      const [Code] = /\d{6}/.exec(String(letters.mock.lastCall))!
      await ask(lost)
      transport.send = own
      letters.mockRestore()
      return (await RecoveryCode_ValidateFromEmail_IM({ Nonce, Code })).Success
    },
    true,
  ],
  [
    'a lost phone',
    'still asks for the PIN when its owner needs none any more on another one',
    async () => {
      const lost = phoneOf(account)
      transport.send = phoneOf(account)
      await IsAccountBlocked()
      await CheckPin({ PinEncrypted: await encryptPin('2580') })
      // Meant to be refused: `demandProof` notes in the run what the PIN is wanted for, and
      // `confirm` takes the purpose from there. Without this step the next PIN would prove no more
      // than the opening of the app, and the second attempt would fail as well.
      await refusalOf(RefreshSettings({ Setting: Setting.IsPinProtected, IsOn: false }))
      await CheckPin({ PinEncrypted: await encryptPin('2580'), IsProof: true })
      await RefreshSettings({ Setting: Setting.IsPinProtected, IsOn: false })
      const own = await GetUserInformation()
      transport.send = lost
      // Both are still signed in, but only the owner's phone opens without a PIN: the choice is
      // kept in the session, not in the account.
      return [own, await GetUserInformation()].map(({ IsSignedIn, IsPinNeeded }) => [IsSignedIn, IsPinNeeded])
    },
    [
      [true, false],
      [true, true],
    ],
  ],
  [
    'a lost phone',
    'whose owner has blocked the account stays shut when she signs out there and when the block is over, and its code no longer pays',
    async () => {
      const lost = phoneOf(account),
        own = phoneOf(account)
      transport.send = lost
      // Made before the block, so that there is a code that would otherwise still pay.
      const { CheckoutCode } = (await GenerateCheckout_()).Response
      for (const pin of ['0001', '0002', '0003']) await tryPin(own, pin)
      // `tryPin` has left the owner's phone as the caller, so this ends her session and not that
      // of the lost phone.
      await EndSession()
      transport.send = lost
      const { IsBlocked } = await IsAccountBlocked()
      // Lifting the block must not bring back what it had closed: the lost phone is still refused,
      // and `sell` finds nothing for the old code.
      unblock(account)
      return [IsBlocked, await refusalOf(GenerateCheckout_()), sell(CheckoutCode, 10)]
    },
    [true, 'Velmora_CS.NotAuthenticated', undefined],
  ],
  [
    'a lost phone',
    'pays nothing because its owner now pays with another one',
    async () => {
      const lost = phoneOf(account),
        pay = () => Payments({ QRCodeComerciante: openSale('9.99') }, step())
      paymentsOf(account).Preferences.IsActive = false
      // This reaches the lost phone, but not the one that signs in on the next line. The lost
      // phone can thus open without a PIN, which makes its refusal to pay the stricter check.
      for (const session of Object.values(state.sessions)) session.OpensWithoutPin = true
      transport.send = phoneOf(account)
      await IsAccountBlocked()
      await CheckPin({ PinEncrypted: await encryptPin('2580') })
      // Refused first, so that the PIN after it is given for this very change.
      await refusalOf(PaymentSettings.SetCustomerPreferences({ IsActive: true }))
      await CheckPin({ PinEncrypted: await encryptPin('2580'), IsProof: true })
      await PaymentSettings.SetCustomerPreferences({ IsActive: true })
      const own = (await pay()).Success
      transport.send = lost
      return [own, (await GetUserInformation()).IsSignedIn, await refusalOf(pay())]
    },
    [true, true, 'Velmora_CS.NotAuthenticated'],
  ],
  [
    'a lost phone',
    'does nothing more once its card is taken off or blocked, though the app stays open',
    async () => {
      const pay = () => refusalOf(Payments({ QRCodeComerciante: openSale('9.99') }, step()))
      preferencesOf(account).IsElectronicInvoiceOn = true
      // `isIn` looks at the account's orders at each call, so the open session is shut at once,
      // without being deleted.
      account.Orders.UnassociateCard = true
      const takenOff = await pay()
      account.Orders.UnassociateCard = false
      switches.IsAccountBlocked = true
      const blocked = [await pay(), (await GetQRCode()).Success]
      switches.IsAccountBlocked = false
      // The same phone pays again once both are undone. So the refusals came from the order and
      // the block, and not from a session that was lost on the way.
      return [takenOff, blocked, [await pay(), (await GetQRCode()).Success]]
    },
    ['Velmora_CS.NotAuthenticated', ['Velmora_CS.NotAuthenticated', false], ['done', true]],
  ],
  [
    'whoever knew the old password',
    'doesn’t come in with what it gave them just before it was changed',
    async () => {
      // The challenge is the SHA-256 digest of the verifier, as PKCE has it. The code could
      // therefore be redeemed, and only the change of password stands in its way.
      const CodeVerifier = newSecret(),
        form = { client_id: 'velmora-app', phone: account.PhoneNumber, password: 'saldo-em-dia', code_challenge: digest(CodeVerifier) }
      const { authorization_code: AuthorizationCode } = (await giveIdentity('sign-in', form)).json()
      // With a PIN, the next call would ask for a fresh proof. An account without one gets the
      // token for the password page directly.
      account.PinHash = ''
      const { Token: token } = await Get_Data_To_Open_IDM_Site_()
      const { statusCode } = await giveIdentity('password', { token, password: 'saldo-em-dia', new_password: 'outra-ainda' })
      return [statusCode, (await SignIn({ AuthorizationCode, CodeVerifier })).IsSuccess]
    },
    [200, false],
  ],
  [
    'whoever caught a PIN on its way',
    'opens nothing with it on another phone',
    async () => {
      await tryPin(phoneOf(account), '2580')
      // Encrypted while the first phone is the caller, so it carries the mark of that phone's
      // session. On the second phone the mark doesn't fit, although the PIN itself is right.
      const PinEncrypted = await encryptPin('2580')
      transport.send = phoneOf(account)
      return refusalOf(CheckPin({ PinEncrypted }))
    },
    'CommunicationError',
  ],
  [
    'whoever finds a PIN that has opened the app',
    'opens nothing more with it a minute later',
    async () => {
      transport.send = phoneOf(account)
      await IsAccountBlocked()
      const PinEncrypted = await encryptPin('2580')
      const open = () => refusalOf(CheckPin({ PinEncrypted }))
      // The same encrypted text works twice, so a call whose reply was lost can be repeated within
      // the minute.
      const inTime = [await open(), await open()]
      // Only `Date` is faked. With faked timers too, whatever waits for one in the back end would
      // hang. The real clock has to return before the next case.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 61_000 })
      const late = await open()
      vi.useRealTimers()
      return [inTime, late]
    },
    [['done', 'done'], 'Velmora_CS.NotAuthenticated'],
  ],
  [
    'whoever has another card',
    'isn’t told where somebody’s car is parked',
    async () => {
      // If there is no parked car, the plate becomes 'none' and the comparison fails with a
      // readable value, instead of the case ending in a type error.
      const [{ LicensePlate } = { LicensePlate: 'none' }] = (await GetParkAccesses()).ParkingAcessesTemp
      transport.send = phoneOf(state.accounts[1]!)
      // The same plate in another spelling: AB-12-CD becomes ab 12 cd. Registering it on the
      // second account must not bring up the first one's parking.
      await RegisterLicensePlate.ParkingLotPlate_Add({ LicensePlate: LicensePlate.replaceAll('-', ' ').toLowerCase() })
      return [LicensePlate, (await GetParkAccesses()).ParkingAcessesTemp]
    },
    ['AB-12-CD', []],
  ],
  [
    'another page of the browser',
    'opens nothing with the PIN that an app was given, whether that is closed or not',
    async () => {
      const { secret } = thisRun
      transport.send = phoneOf(account)
      await IsAccountBlocked()
      await CheckPin({ PinEncrypted: await encryptPin('2580'), IsProof: true })
      // The cookie stays and only the run's secret changes, as for a second page in the same
      // browser. `Run.Key` no longer matches, so nothing is open for it, not even with a proof
      // that is seconds old.
      thisRun.secret = newSecret()
      const another = [await refusalOf(GenerateCheckout_()), await ResetPin({ NewPinEncrypted: await encryptPin('3690') })]
      thisRun.secret = secret
      // With the first secret back, the app goes on: the refused calls haven't replaced the
      // session's run.
      return [another, await refusalOf(GenerateCheckout_())]
    },
    [['Velmora_CS.NotAuthenticated', { IsSuccess: false, InvalidIDMAccessToken: true }], 'done'],
  ],
  [
    'whoever has just blocked the account',
    'gets nothing more on a phone that is open, this one or another',
    async () => {
      // Both sign in before the block, so the second one is open without having missed a single
      // PIN. The block lies on the account and shuts it too.
      const open = phoneOf(account),
        other = phoneOf(account)
      for (const pin of ['0001', '0002', '0003']) await tryPin(open, pin)
      const here = await refusalOf(GenerateCheckout_())
      transport.send = other
      return [here, await refusalOf(GenerateCheckout_())]
    },
    ['Velmora_CS.NotAuthenticated', 'Velmora_CS.NotAuthenticated'],
  ],
  [
    'whoever has just blocked the account',
    'reads no page about its cardholder that is still open',
    async () => {
      // The page is fetched by its address and not injected, so this case has its own back end and
      // closes it at the end. Both read the same `state` in this process, so the block is seen
      // here too.
      const server = backEnd()
      await pages(server, 'public')
      const open = (transport.send = phoneOf(account))
      const { Out_Url } = await GoTo_YearlyRecap()
      // This class stands in the recap itself, so its absence means that the cardholder's data is
      // no longer shown, whatever the page says instead.
      const isShown = async () => (await (await fetch(Out_Url)).text()).includes('class="year"')
      const before = await isShown()
      for (const pin of ['0001', '0002', '0003']) await tryPin(open, pin)
      const after = await isShown()
      await server.close()
      return [before, after]
    },
    [true, false],
  ],
  [
    'an open phone',
    'gives nothing to anybody until the PIN is given again',
    () => {
      // Being open is not enough for any of these five calls. The payment is one cent above 50.00,
      // up to which the next case pays without a PIN.
      transport.send = phoneOf(account)
      return Promise.all([
        refusalOf(CreditMiles({ NIF: '234567899', MilesIdOption: 1, Name: 'Marta', Email: 'marta@velmora.example' }, step())),
        refusalOf(OfferStamps({ StampsBookCampaignId: 1, Stamps: 1, CountryCode: '00351', PhoneNumber: '918765432' }, step())),
        refusalOf(CreatePayVouchers({ OrganizationId: 1, IsToUseAccountBalance: true }, step())),
        refusalOf(Payments({ QRCodeComerciante: openSale('50.01') }, step())),
        refusalOf(Get_Data_To_Open_IDM_Site_()),
      ])
    },
    Array(5).fill('ProofNeeded'),
  ],
  [
    'an open phone',
    'pays no more to others in small sums than at once',
    async () => {
      const outcomes = []
      for (const session of Object.values(state.sessions)) session.OpensWithoutPin = true
      // The sums add up in `PaidWithoutPin`: 30.00, then 50.00, which still passes, then 50.01,
      // which needs the PIN. Opening the app anew doesn't set the sum back, because `letIn` clears
      // it only where the app opens with a PIN.
      for (const amount of ['30.00', '20.00', '0.01']) {
        // Opened anew each time, without a PIN.
        await GetUserInformation()
        outcomes.push(await refusalOf(Payments({ QRCodeComerciante: openSale(amount) }, step())))
      }
      return outcomes
    },
    ['done', 'done', 'ProofNeeded'],
  ],
  [
    'the PIN that opened the app',
    'pays and gives for five minutes, but doesn’t empty the account, and never opens a way in',
    async () => {
      await tryPin(transport.send, '2580')
      const pay = (amount = '60.00') => refusalOf(Payments({ QRCodeComerciante: openSale(amount) }, step()))
      // A PIN given at the opening proves what isn't listed in `waysIn`, so 60.00 passes twice
      // although it is above 50.00. The payment of 81.00, the password page and the bare demand
      // for a proof each want a PIN given for them.
      const outcomes = [
        await pay(),
        await pay(),
        await pay('81.00'),
        await refusalOf(Get_Data_To_Open_IDM_Site_()),
        await refusalOf(DemandProof()),
      ]
      // A proof holds for five minutes, so after six even the payment of 60.00 that has just
      // passed is refused.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 6 * 60_000 })
      outcomes.push(await pay())
      vi.useRealTimers()
      return outcomes
    },
    ['done', 'done', 'ProofNeeded', 'ProofNeeded', 'ProofNeeded', 'ProofNeeded'],
  ],
  [
    'who says no to the phone’s own question',
    'needs the PIN anew, however fresh the last one is',
    async () => {
      await IsAccountBlocked()
      await CheckPin({ PinEncrypted: await encryptPin('2580') })
      await refusalOf(DemandProof())
      await CheckPin({ PinEncrypted: await encryptPin('2580'), IsProof: true })
      const before = await refusalOf(DemandProof())
      // Asking for the challenge takes the fresh proof away. The same demand that passed a moment
      // ago is refused, so who then declines the phone's question can't go on with the earlier
      // PIN.
      await GetOwnerChallenge()
      return [before, await refusalOf(DemandProof())]
    },
    ['done', 'ProofNeeded'],
  ],
  [
    'an open phone',
    'gets no points for a game that nobody has played',
    async () => {
      // The campaign is loaded, but no game is begun, so there is nothing that the 100 points
      // could belong to.
      await Snake_Arena.GetCurrentSnakeCampaign()
      return (await Snake_Arena.AddPointAndLog({ Points: 100 }, step())).IsSuccess
    },
    false,
  ],
  [
    'an open phone',
    'finds neither a trial’s code nor a member’s tax number by trying',
    async () => {
      const play = (QRCode_Result: string) => ProductExperimentation_PlayChallenge({ ProductExperimentationID: 1, QRCode_Result }, step())
      // Twenty rounds of wrong guesses at both use up the tries. The right code and the member's
      // number then get the same no as a wrong one, so the answers give nothing away.
      for (let tries = 0; tries < 20; tries++) await Promise.all([play('guess'), HasValidMembership({ NIF: '501964843' })])
      return [(await play('https://velmora.example/prova/iogurte-5KX2')).Success, await HasValidMembership({ NIF: '234567899' })]
    },
    [false, { Success: false, HasMembership: false }],
  ],
])('%s %s', async (_, __, attempt, outcome) => expect(await attempt()).toEqual(outcome))
