// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { billingOf } from '../../../backend/account/billing'
import { switches } from '../../../backend/development/switches'
import type { Account } from '../../../backend/runtime/cardholder'
import { phoneOf } from '../../../backend/server'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import {
  AccountInfo_MSRec,
  Fetch_GetPreferences,
  GetBillingData,
  GetDocId,
  RefreshSettings,
  SaveBillingData,
  Set_ContactsPreferences,
  Setting,
  Update_AccountInfo_MDM,
} from '../../contracts/endpoints/account'
import { GetUserInformation } from '../../contracts/endpoints/start'
import { RemoveOrAddPoints, Send_GeoLocationLM } from '../../contracts/endpoints/app'
import { isEmail } from '../../contracts/email'
import { isTaxNumber } from '../../contracts/taxNumber'
import { isTelephone } from '../../contracts/telephone'
import { ActivateBetaStatus } from '../../contracts/endpoints/profile'
import { UserPreferences } from '../../localdb/documents'
import { LocalMapMarker } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { GetLocalSettings } from '../../localdb/settings'
import * as toggles from '../../logging/featureToggles'
import { nullDate, ProofNeeded, transport } from '../../runtime'
import { digits, emailFault, postalCode, telephone, wholeAddresses } from '../../services/forms'
import { notice } from '../../services/messages'
import { OfflineDataSync } from '../../sync/run'
import AccountDetails from './AccountDetails'
import AccountManagement from './AccountManagement'
import BetaProgram from './BetaProgram'
import BillingData from './BillingData'
import Communications from './Communications'
import { isUnderage } from './rules'

/**
 * The back end's own record of the cardholder. Tests use it to look at, or change, what is stored
 * there without passing through an endpoint.
 */
let account: Account
beforeEach(() => {
  ;[account] = letIn()
})

// Quoted names and addresses in brackets count as valid. The refused ones differ from a good
// address by one detail each, such as a single letter after the last dot, or a line break at the
// end.
test.each([
  ['ana.maria@correio.pt', true],
  ['"ana maria"@correio.pt', true],
  ['ana@[192.168.0.1]', true],
  ['ana@correio', false],
  ['ana@correio.p', false],
  ['ana..maria@correio.pt', false],
  ['.ana@correio.pt', false],
  [' ana@correio.pt', false],
  ['ana@correio.pt\n', false],
  ['', false],
])('is "%s" an e-mail address?', (text, is) => {
  expect(isEmail(text)).toBe(is)
  // The form has to agree with the contract on each row, or it would let through what the back end
  // refuses, or the reverse.
  expect(emailFault(text) === '').toBe(is)
})

// The masks also run on unfinished and pasted text. “4450 - 2129” has eight digits, and the postal
// code keeps the first seven. Portugal's prefix is dropped in each of its spellings, another
// country's stays as part of the number, and the invisible direction marks around a pasted number
// go.
test.each([
  [postalCode, '4450212', '4450-212'],
  [postalCode, '4450', '4450'],
  [postalCode, ' 4450 - 2129', '4450-212'],
  [telephone, '\u202A+351 912-345-678\u202C', '912 345 678'],
  [telephone, '(+351) 912345678', '912 345 678'],
  [telephone, '00351912345678', '912 345 678'],
  [telephone, '351 912 345 678', '912 345 678'],
  [telephone, '+44 7911 123456', '447 911 123 456'],
  [telephone, '9123', '912 3'],
  [digits(9), 'PT 234 567 899', '234567899'],
  [digits(2), '123', '12'],
])('%o makes of "%s"', (mask, typed, shown) => expect(mask(typed)).toBe(shown))

test('the usual domains are offered once somebody gets there, and something always', () => {
  // Before the @ there is still one entry, so the list isn't empty even for no text. A usual
  // domain typed in full gives one entry fewer than another domain, 7 against 8.
  expect(['', 'ana', 'ana@', 'ana@sapo.pt', 'ana@correio.pt'].map(text => wholeAddresses(text).length)).toEqual([1, 1, 8, 7, 8])
})

// The last digit checks the others. For 234567899 the first eight, weighted from 9 down to 2, add
// up to 200; divided by 11 that leaves 2, and 11 − 2 is the final 9. For 100000010 the sum is 11,
// nothing is left over, and the digit is 0. The fourth row swaps the first two digits, which makes
// the sum 201 and the digit 8.
test.each([
  ['234567899', true],
  ['100000010', true],
  ['234567898', false],
  ['324567899', false],
  ['034567899', false],
  ['23456789', false],
  ['23456789a', false],
])('is %s a tax number?', (number, is) => expect(isTaxNumber(number)).toBe(is))

// Nine digits, or 351 and nine more, or a foreign number with its prefix. Ten digits are refused,
// and so is 351 with only eight behind it.
test.each([
  ['912345678', true],
  ['351912345678', true],
  ['447911123456', true],
  ['91234567', false],
  ['9123456789', false],
  ['35191234567', false],
])('is %s a telephone number?', (number, is) => expect(isTelephone(number)).toBe(is))

// Someone born on 23-12-2008 turns 18 on the very day asked about and is no longer under age; one
// day later still is. An unknown birthday doesn't count as under age.
test.each([
  ['2009-01-01', true],
  ['2008-12-24', true],
  ['2008-12-23', false],
  [nullDate, false],
])('born on %s, is somebody under age on 23-12-2026?', (birthday, is) => expect(isUnderage(birthday, '2026-12-23')).toBe(is))

test('an address changes at once, but where somebody is reached only with the PIN', async () => {
  const kept = { Email: 'marta.almeida@velmora.example', MobilePhoneNumber: '912345678', DocId: (await GetDocId()).Doc_Id }
  // Starts from the contact details as they stand, so each call differs from them only by its
  // change.
  const save = (change: object) => Update_AccountInfo_MDM({ AccountInfo: AccountInfo_MSRec({ ...kept, ...change }) })
  expect(await save({ City: 'Porto' })).toMatchObject({ Success: true })
  // The refusal comes as a thrown ProofNeeded and not as Success: false, so a caller can tell
  // “give the PIN” from “this is wrong”.
  for (const change of [{ Email: 'outra@velmora.example' }, { MobilePhoneNumber: '961112223' }, { PhoneNumber: '222010455' }])
    await expect(save(change)).rejects.toThrow(ProofNeeded)
  const { BillingData } = await GetBillingData()
  expect(await SaveBillingData({ BillingData: { ...BillingData, City: 'Porto' } })).toMatchObject({ Success: true })
  // For invoices the tax number is protected as well, while the town again changes freely.
  for (const change of [{ Email: 'outra@velmora.example' }, { NIF: '100000010' }])
    await expect(SaveBillingData({ BillingData: { ...BillingData, ...change } })).rejects.toThrow(ProofNeeded)
  // Malformed values are turned down as such, with no PIN asked for, although the same fields need
  // one when they are well formed.
  for (const change of [{ Email: 'a@b.example\nBcc: c@d.example' }, { MobilePhoneNumber: '9123456789' }])
    expect(await save(change)).toMatchObject({ Success: false })
})

test('the app opens without the PIN only for who has given it to say so', async () => {
  await expect(RefreshSettings({ Setting: Setting.IsPinProtected, IsOn: false })).rejects.toThrow(ProofNeeded)
  // The refused call must leave the setting untouched, not merely throw.
  expect(await GetUserInformation()).toMatchObject({ IsPinNeeded: true })
})

test('only who was asked to joins the beta programme', async () => {
  const [asked, other] = letIn()
  const join = async (account: typeof asked) => {
    // The endpoints speak for whichever account transport.send belongs to, so this has to be set
    // before the call.
    transport.send = phoneOf(account)
    // The answer and the stored flag together: a refusal must not leave the account marked as a
    // tester.
    return [(await ActivateBetaStatus()).IsSuccess, account.IsActiveBetaTester]
  }
  // The two run one after the other, as they share the one transport.
  expect([await join(asked), await join(other)]).toEqual([
    [true, true],
    [false, false],
  ])
})

test('a choice of beta mode outlives a synchronisation that was under way', async () => {
  await OfflineDataSync('AccountInfo')
  const { send } = transport
  // Does nothing until the held-back call below puts its own release here.
  let arrive = () => {}
  // This answer is older than the choice, and comes after it.
  transport.send = async (...call) => {
    // Put back at once, so only the first call is held and the choice made on the screen goes
    // through normally.
    transport.send = send
    // Fetched now, before the choice is made, which is what makes this answer the older one.
    const answer = await send(...call)
    await new Promise<void>(done => {
      arrive = done
    })
    return answer
  }
  const run = OfflineDataSync('AccountInfo')
  // The real send is back in place once the synchronisation has made its call. Only then is it
  // certain that the run began before the choice.
  await vi.waitFor(() => expect(transport.send).toBe(send))
  render(<BetaProgram.View inputs={{}} />, root)
  ;(await find('[role=switch]')).click()
  ;(await find('dialog[open] footer button')).click()
  // The choice has to be on the phone before the old answer is let go, or there would be nothing
  // for it to overwrite.
  await vi.waitFor(async () => expect((await GetLocalSettings()).IsActiveBetaTester).toBe(true))
  arrive()
  await run
  // Checked after the run has ended, when the old answer has had its chance to be written.
  expect((await GetLocalSettings()).IsActiveBetaTester).toBe(true)
})

test('less paper earns points while it lasts, whatever the phone says', async () => {
  const [{ Points }] = letIn()
  // The phone merely claims that both are on. That claim must earn nothing, or the sums below
  // would be off.
  await RemoveOrAddPoints({ IS_EletronicInvoice_ON: true, IS_CouponsEmail_ON: true })
  // Measured against the points at the start, not against the step before.
  const pointsAfter = async (IsOn: boolean) => {
    await RefreshSettings({ Setting: Setting.IsElectronicInvoiceOn, IsOn })
    return Number((await RemoveOrAddPoints()).TotalPoints) - Points
  }
  // Turning it on earns 100, turning it on again adds nothing, and turning it off takes the 100
  // back.
  expect([await pointsAfter(true), await pointsAfter(true), await pointsAfter(false)]).toEqual([100, 100, 0])
})

test('one consent changes, and what another phone changed meanwhile stays', async () => {
  // With the toggle off, the screen would leave for AccountManagement as soon as it opened.
  vi.spyOn(toggles, 'GetFeatureToggleById').mockReturnValue(true)
  const consents = async () => (await Fetch_GetPreferences()).Response
  const before = await consents()
  render(<Communications.View inputs={{}} />, root)
  const [sms] = [await find('[role=switch]')]
  // Plays the other phone. The screen has already read its answer and still believes that e-mail
  // is on.
  await Set_ContactsPreferences({ ContactPreferences: { Channels: { ...before.Channels, Allows_email: false }, Partners: [] } })
  sms.click()
  const dialog = await find('dialog[open]')
  // The tap has only opened the question, so the stored consent is still what it was.
  expect(await consents()).toMatchObject({ Channels: { Allows_mobile_phone: true } })
  dialog.querySelector<HTMLElement>('footer button')!.click()
  // Both changes have to be there: SMS off from this screen, and e-mail off from the other phone,
  // which a save built from the screen's old answer would have turned on again.
  await vi.waitFor(async () =>
    expect((await consents()).Channels).toEqual({ ...before.Channels, Allows_email: false, Allows_mobile_phone: false }),
  )
  // Both calls sent an empty list of partners, and that must not clear them.
  expect((await consents()).Partners).toEqual(before.Partners)
})

test('coupons by e-mail leave the consents as they were once they are off again, whatever else was changed meanwhile', async () => {
  const channels = async () => (await Fetch_GetPreferences()).Response.Channels
  const set = async (change: object) =>
    Set_ContactsPreferences({ ContactPreferences: { Channels: { ...(await channels()), ...change }, Partners: [] } })
  await set({ Allows_email: false, Allows_address: true })
  const before = await channels()
  // Moves two consents at once: e-mail goes on and the letters go off.
  await RefreshSettings({ Setting: Setting.IsVouchersByEmail, IsOn: true })
  // A change that has nothing to do with coupons, made in between. It must survive when the other
  // two go back.
  await set({ Allows_mobile_phone: false })
  // Its answer got lost: it comes again as it was, and by then the letters are back.
  const noMail = { ContactPreferences: { Channels: { ...(await channels()), Allows_email: false }, Partners: [] } }
  // The message was put together while the letters were off, so it says Allows_address: false both
  // times. The first sending turns e-mail off and brings the letters back. The second finds them
  // on and must not read its old false as a wish to stop them.
  for (const _ of ['sent', 'sent again']) await Set_ContactsPreferences(noMail)
  expect(await channels()).toEqual({ ...before, Allows_mobile_phone: false })
})

// The number is the switch's place on the page, counted from 0: SMS, e-mail, coupons by post.
test.each([
  ['post', 2, 'Allows_address', true],
  ['no e-mail', 1, 'Allows_email', false],
] as const)(
  'whoever wants %s gets no coupons by e-mail, and both places where that is chosen say the same',
  async (_, place, channel, isOn) => {
    vi.spyOn(toggles, 'GetFeatureToggleById').mockReturnValue(true)
    const { UserPreferences: settings } = await RefreshSettings({ Setting: Setting.IsVouchersByEmail, IsOn: true })
    // The phone has to start with the setting on, or the wait for false below could be met before
    // anything happened.
    await UserPreferences.write(settings)
    render(<Communications.View inputs={{}} />, root)
    await find('[role=switch]')
    root.querySelectorAll<HTMLElement>('[role=switch]')[place]!.click()
    ;(await find('dialog[open] footer button')).click()
    // This is the phone's own copy, which follows through the synchronisation that confirming the
    // channel sets off.
    await vi.waitFor(async () => expect((await UserPreferences.read()).IsVouchersByEmail).toBe(false))
    const allows = async () => (await Fetch_GetPreferences()).Response.Channels[channel]
    expect(await allows()).toBe(isOn)
    // And the other way round: coupons by e-mail turned on in the settings take the channel back,
    // so post goes off, or e-mail goes on.
    await RefreshSettings({ Setting: Setting.IsVouchersByEmail, IsOn: true })
    expect(await allows()).toBe(!isOn)
  },
)

test('whoever takes their position back is forgotten where they were, on the phone and at the back end', async () => {
  // Stands for a permission already given, so that the switch for the position is on and can be
  // turned off.
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
  await Send_GeoLocationLM({ Latitude: 41.15, Longitude: -8.6 })
  // The phone's half of the position: the marker that shows the cardholder on the map.
  await LocalMapMarker.createOrUpdate(LocalMapMarker({ Id: -1, Latitude: 41.15, IsMe: true }))
  render(<AccountManagement.View inputs={AccountManagement.inputs()} />, root)
  ;(await find('[role=switch][aria-checked=true]')).click()
  await vi.waitFor(async () => expect(await query({ LocalMapMarker }, () => sql`from LocalMapMarker where IsMe`)()).toEqual([]))
  // Not waited for, so the back end must have forgotten the position by the time the phone's
  // marker is gone. A latitude of 0 is the emptied value.
  expect(account.LastPosition.Latitude).toBe(0)
})

test('who changes one of their details on a phone that stood open keeps what another phone has changed', async () => {
  const kept = { Email: 'marta.almeida@velmora.example', MobilePhoneNumber: '912345678', DocId: (await GetDocId()).Doc_Id }
  await OfflineDataSync('AccountInfo')
  // Makes the first save fail, to show that a failed attempt says so and loses nothing of what was
  // typed.
  switches.Failing = 'GetDocId'
  render(<AccountDetails.View inputs={{ FromAccountManagement: true, IsFromHome: false }} />, root)
  const edit = await find('footer button:not(:disabled)')
  await Update_AccountInfo_MDM({ AccountInfo: AccountInfo_MSRec({ ...kept, City: 'Porto' }) })
  edit.click()
  const field = (name: string) => root.querySelector<HTMLInputElement>(`[name=${name}]`)!
  // The phone synchronised before the town changed, so Porto can only come from a fresh read when
  // the form opens.
  await vi.waitFor(() => expect(field('AccountCity')?.value).toBe('Porto'))
  // Once more, while the form stands open.
  await Update_AccountInfo_MDM({ AccountInfo: AccountInfo_MSRec({ ...kept, City: 'Faro' }) })
  field('AccountAddress').value = 'Rua Nova 1'
  // Setting the value from code fires no event, and without one the form wouldn't learn of the new
  // street.
  field('AccountAddress').dispatchEvent(new Event('input', { bubbles: true }))
  // The first is the sheet's.
  const save = () => root.querySelectorAll<HTMLElement>('footer button')[2]!.click()
  save()
  await vi.waitFor(() => expect(notice.Message).toMatch('Ainda não foi guardado'))
  switches.Failing = ''
  save()
  // The typed street and the town that changed while the form stood open have to end up together.
  await vi.waitFor(() => expect(root.textContent).toMatch(/Rua Nova 1.*Faro/))
  // The identity card's number must come through a save in which nobody touched it.
  expect((await GetDocId()).Doc_Id).toBe(kept.DocId)
  // The identity card's number, which the phone doesn't keep, changes too.
  await Update_AccountInfo_MDM({ AccountInfo: AccountInfo_MSRec({ ...kept, DocId: '12345678' }) })
  // After a save the same place in the footer holds the button that opens the form, so this click
  // opens it and the next one saves.
  save()
  await vi.waitFor(() => expect(field('AccountCity')).toBeTruthy())
  save()
  await vi.waitFor(() => expect(root.textContent).toContain('12345678'))
  expect((await GetDocId()).Doc_Id).toBe('12345678')
})

test('a new town saved on a phone that stood open leaves the tax number that another phone has changed', async () => {
  render(<BillingData.View inputs={{ IsFromHomepage: false }} />, root)
  const town = await find<HTMLInputElement>('[name=City]')
  const { BillingData: before } = await GetBillingData()
  // Written straight into the back end's record, since the endpoint would ask for the PIN to
  // change a tax number.
  billingOf(account).NIF = '100000010'
  town.value = 'Porto'
  town.dispatchEvent(new Event('input', { bubbles: true }))
  // The first is the sheet's.
  root.querySelectorAll<HTMLElement>('footer button')[1]!.click()
  // Compared as a whole, so a save that sent back the old tax number, or dropped some other field,
  // would fail here.
  await vi.waitFor(async () => expect((await GetBillingData()).BillingData).toEqual({ ...before, NIF: '100000010', City: 'Porto' }))
})
