// @vitest-environment happy-dom
import { render, type ComponentChild } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { letIn } from '../../tests/area'
import { GenerateCheckout_ } from '../contracts/endpoints/till'
import { OperationsFlagsBackOfficeRec, Sync_AppVersionRec } from '../contracts/records/Velmora_CS'
import { Context } from '../contracts/records/tables'
import { LocalCampaignRating } from '../localdb/entities'
import { NavigationLog } from '../logging/NavigationLog'
import { SendNavigationLog } from '../logging/usageLog'
import {
  backStep,
  CommunicationError,
  integer,
  NotAuthenticated,
  onUnhandled,
  record,
  Screen,
  screen,
  serverAction,
  Source,
  Velmora,
} from '../runtime'
import { transport } from '../runtime/endpoint'
import { notice, SnackBar_Hide } from '../services/messages'
import { TriggerOfflineDataSync } from '../sync/run'
import { whenRead } from '../ui/states'
import { Handle_Push, pushDestination, readLink } from './appLinks'
import { handleError } from './commonHandler'
import { linkedPlace, placeOf } from './destinations'
import { firstScreen } from './firstScreen'
import { beginDay, enter, lockOut, openFromOutside } from './gate'
import { Layout_Blank } from './frames/blank'
import { MenuIconBack } from './frames/headerIcons'
import { Layout, Layout_PinNew } from './frames/layouts'
import { Onboarding, OnboardingPageContent } from './frames/Onboarding'
import { ChangeStatusBarByHex } from './theme'

/**
 * vi.mock is lifted above the imports, so its factories can run before ordinary constants exist.
 * vi.hoisted lifts these two mocks along with them.
 */
const { go, ratings } = vi.hoisted(() => ({ go: vi.fn(), ratings: vi.fn() }))
// The rest of the router stays real. The screen in view is fixed, so code that asks for it finds
// one other than HomePage throughout these tests.
vi.mock(import('../runtime/router'), async original => ({ ...(await original()), go, screenInView: () => 'HatTrick' }))
vi.mock(import('../logging/usageLog'), async original => ({ ...(await original()), SendNavigationLog: vi.fn() }))
// Replaces the whole module without taking over the original, so the rating query is the only one
// there is here.
vi.mock('./frames/queries', () => ({ GetLocalRatingsByScreen: ratings }))
vi.mock(import('../sync/run'), async original => ({ ...(await original()), TriggerOfflineDataSync: vi.fn() }))

// The gate, the mocks and the waiting destination live in modules and outlast a test, so each test
// starts outside with nothing waiting. The gate's day isn't reset, but beginDay looks at it only
// after enter has set it.
beforeEach(() => {
  sessionStorage.clear()
  go.mockClear()
  lockOut()
  Velmora.DeepLinkDestination_Push = ''
})

test.each([
  ['https://velmora.example/Velmora/Stores?x=1', 'Stores', ''],
  ['https://velmora.example/Velmora/HomePage/Detail', 'HomePage', ''],
  ['https://velmora.example/velmora/Stores', '', ''],
  ['https://velmora.example/Velmora/?x=1&to=Velmora/Stores', 'Stores', ''],
  [
    'app:Velmora/More RedirectQenUrl:https://loja.velmora.example/a?b=c/d',
    'More RedirectQenUrl:https:',
    'https://loja.velmora.example/a?b=c/d',
  ],
])('an app link: %s', (link, OutURL, OutRedirectQenUrl) => {
  expect(readLink(link)).toEqual({ OutURL, OutRedirectQenUrl })
})

// Locked is a real screen but one of those in outside, and a link to it leads home. 'constructor'
// is there because every plain object inherits that key: a look-up that counted inherited names
// would take it for a screen.
test('a destination names one of our screens, in any case, or leads home', () => {
  expect(
    [
      pushDestination('https://velmora.example/Velmora/stores?x=1'),
      'STAMPBOOKLIST',
      'ScratchCard_GamePlay',
      'Locked',
      '',
      'constructor',
    ].map(name => linkedPlace(name)[0]),
  ).toEqual(['Stores', 'StampBookList', 'ScratchCard_GamePlay', 'HomePage', 'HomePage', 'HomePage'])
  // What follows the question mark becomes inputs by name. objectContaining leaves room for
  // further inputs of the screen.
  expect(linkedPlace('TurnTicket?Queue=talho&SelectedRetailStoreId=B3030')).toEqual([
    'TurnTicket',
    expect.objectContaining({ Queue: 'talho', SelectedRetailStoreId: 'B3030' }),
  ])
  // A highlight stands for an advantage, and may lead to a stamp book.
  expect([placeOf(Context.stampBooks, { RelationshipId: 2 }), placeOf(Context.stampBooks, { RelationshipId: 2, StampBookId: 7 })]).toEqual([
    ['StampBookList', expect.anything()],
    ['StampBookDetail', expect.objectContaining({ StampBookId: 7 })],
  ])
})

/**
 * The cardholder that every row starts from: signed in, with a PIN that is needed and blocked. A
 * row overrides just the fields it names.
 */
const known = {
  AppVersion: Sync_AppVersionRec(),
  IsSignedIn: true,
  IsSessionOver: false,
  IsPinNeeded: true,
  IsPinBlocked: true,
  Orders: OperationsFlagsBackOfficeRec(),
}
const order = (name: string) => OperationsFlagsBackOfficeRec({ [name]: true })
// The rows also show what goes first. The old version is signed out as well, yet leads to Locked,
// and a session that is over leads to IncidentScreen although IsSignedIn is false as for a new
// phone.
test.each([
  ['a known cardholder', {}, 'PinValidationEntryApp', { IsPinBlocked: true }],
  ['one who wants no PIN', { IsPinNeeded: false }, 'HomePage', {}],
  ['an unblocked one', { Orders: order('UnblockNumber') }, 'PinValidationEntryApp', { IsPinBlocked: false }],
  ['one whose PIN was reset', { Orders: order('ResetPin') }, 'Step2_1_1_PinRecovery', {}],
  ['one whose card was taken off', { Orders: order('UnassociateCard') }, 'Step1_2_TermsAndConditions', {}],
  ['a new phone', { IsSignedIn: false }, 'Step1_2_TermsAndConditions', {}],
  ['one whose session is over', { IsSignedIn: false, IsSessionOver: true }, 'IncidentScreen', { IsInvalidSession: true }],
  ['an old version', { IsSignedIn: false, AppVersion: Sync_AppVersionRec({ Locked: true }) }, 'Locked', { Locked: true }],
])('%s starts at the right screen', (_, start, name, inputs) => {
  expect(firstScreen({ ...known, ...start })).toEqual([name, expect.objectContaining(inputs)])
})

test('a link that no call could carry leaves nothing behind', async () => {
  // One link for each of the two fields that Handle_Push could have filled, both of them too long.
  for (const kind of ['Velmora/', 'RedirectQenUrl:']) await Handle_Push(`velmora://${kind}${'x'.repeat(70_000)}`)
  expect([Velmora.DeepLinkDestination_Push, Velmora.RedirectQenUrl]).toEqual(['', ''])
})

test('a link before the PIN waits, and opens once the cardholder is in', async () => {
  await openFromOutside('Stores')
  // openFromOutside has only stored the destination: beginDay returns at once while nobody is
  // inside. enter then goes straight to it, and 'exactly once' shows that home isn't opened on the
  // way.
  expect(go).not.toHaveBeenCalled()
  await enter()
  expect(go).toHaveBeenCalledExactlyOnceWith('ContextRedirection', { DeepLinkDestination: 'Stores' }, 'None')
})

test('who comes back to the open app on another day gives the PIN, and a link waits for it', async () => {
  // Only Date is faked, so promises and timers go on as usual while the calendar moves.
  vi.useFakeTimers({ toFake: ['Date'] })
  await enter()
  go.mockClear()
  await beginDay()
  expect(go).not.toHaveBeenCalled()
  vi.setSystemTime(Date.now() + 24 * 60 * 60 * 1000)
  // beginDay finds another day than the one enter kept, locks out and goes to Splash, as no
  // service worker controls the page here. After that hasEntered() is false, so the destination
  // stays stored for the next enter.
  await openFromOutside('Stores')
  expect(go).toHaveBeenCalledExactlyOnceWith('Splash', {}, 'None')
  await enter()
  expect(go).toHaveBeenLastCalledWith('ContextRedirection', { DeepLinkDestination: 'Stores' }, 'None')
  vi.useRealTimers()
})

test('whoever has given the PIN again is not led out by what was refused before', async () => {
  await enter()
  await handleError(new NotAuthenticated(), 'page')
  expect(go).toHaveBeenLastCalledWith('Splash', {}, 'None')
  let answer!: (reply: Response) => void
  // Stays open until answer is called, so lockOut and enter can happen while handleError is still
  // waiting for the back end.
  vi.spyOn(transport, 'send').mockReturnValue(new Promise(done => (answer = done)))
  const late = handleError(new NotAuthenticated(), 'page')
  lockOut()
  await enter()
  go.mockClear()
  // Says that the session isn't open, but it was asked about the entry before lockOut. It must not
  // lead out whoever has come in since.
  answer(Response.json({ IsOpen: false }))
  await late
  expect(go).not.toHaveBeenCalled()
})

test('where the back end cannot say whether the PIN still holds, the app asks for it', async () => {
  await enter()
  await handleError(new NotAuthenticated(), 'page')
  go.mockClear()
  vi.spyOn(transport, 'send').mockResolvedValue(Response.json({ kind: 'OutdatedApp' }, { status: 409 }))
  await handleError(new NotAuthenticated(), 'page')
  expect(go).toHaveBeenCalledExactlyOnceWith('Splash', {}, 'None')
})

test('whoever is outside again gets nothing from the back end either', async () => {
  letIn()
  // Has to succeed first, or the rejection after lockOut would prove nothing about the lock.
  await GenerateCheckout_()
  lockOut()
  await expect(GenerateCheckout_()).rejects.toThrow(NotAuthenticated)
})

test('a link that doesn’t come leads home after the PIN, and is forgotten', async () => {
  Velmora.DeepLinkDestination_Push = 'Stores'
  // Fails the first move only, the one to ContextRedirection. leadHome then makes the second. The
  // destination was emptied before the failing move, so it isn't tried again at the next enter.
  go.mockRejectedValueOnce(new CommunicationError('Its file hangs'))
  await enter()
  expect([go.mock.calls.map(([name]) => name), Velmora.DeepLinkDestination_Push]).toEqual([['ContextRedirection', 'HomePage'], ''])
})

// The first two frames open the waiting destination themselves on resuming; Layout_PinNew calls
// the screen's OnResume instead. Whichever happens, it must be the only thing that does.
test.each([
  ['Layout', Layout, 'ContextRedirection'],
  ['Layout_Blank', Layout_Blank, 'ContextRedirection'],
  ['Layout_PinNew', Layout_PinNew, 'OnResume'],
])('back in the foreground with a push waiting, %s', async (_, Frame, outcome) => {
  await enter()
  go.mockClear()
  Velmora.DeepLinkDestination_Push = 'Stores'
  const root = document.createElement('div')
  const OnResume = vi.fn()
  render(<Frame OnResume={OnResume} />, root)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect([go.mock.calls[0]?.[0], OnResume.mock.calls.length && 'OnResume']).toContain(outcome))
  render(null, root)
  // The frame is gone by now. If its listener were still there, this second event would bring the
  // sum below to 2.
  document.dispatchEvent(new Event('visibilitychange'))
  expect(go.mock.calls.length + OnResume.mock.calls.length).toBe(1)
})

test('back in the foreground a screen with the phone’s data gets news of the card, once the cardholder has come in', async () => {
  const root = document.createElement('div')
  render(<Layout OnSyncComplete={() => {}} />, root)
  const sync = vi.mocked(TriggerOfflineDataSync)
  for (const [comeIn, calls] of [
    [() => {}, []],
    [enter, [['Balance', 'StampsBook', 'Vouchers']]],
  ] as const) {
    await comeIn()
    // enter starts a synchronisation of its own, for 'DeviceOfflineData'. Clearing it leaves only
    // what the frame asks for on resuming.
    sync.mockClear()
    document.dispatchEvent(new Event('visibilitychange'))
    await vi.waitFor(() => expect(sync.mock.calls).toEqual(calls))
  }
  render(null, root)
})

test('the status bar follows what its frame says, and keeps what the screen has painted since', async () => {
  const bar = document.head.appendChild(document.createElement('meta'))
  bar.name = 'theme-color'
  const root = document.createElement('div')
  const painted = (colour: string) => vi.waitFor(() => expect(bar.content).toBe(colour))
  render(<Layout IsStatusBarRed />, root)
  await painted('#EB0203')
  render(<Layout />, root)
  await painted('#FFFFFF')
  // Painted by the screen itself, between two renders of its frame. The next render changes only
  // the footer and says nothing new about the bar, so this colour has to stay.
  ChangeStatusBarByHex('#F1FBE3', false)
  render(<Layout footer="Pagar" />, root)
  // A colour that stays the same gives waitFor nothing to wait for, so a turn of the timers gives
  // the effects time to run.
  await new Promise(done => setTimeout(done))
  expect(bar.content).toBe('#F1FBE3')
  render(null, root)
})

test('back online, the phone catches up, also where the cardholder leaves before the screen has done its part', async () => {
  await enter()
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const send = vi.spyOn(transport, 'send').mockRejectedValue(new TypeError('Failed to fetch'))
  const root = document.createElement('div')
  // Never settles, like a screen still busy with its part when the cardholder leaves.
  const NetworkStatusChange = vi.fn(() => new Promise(() => {}))
  render(<Layout NetworkStatusChange={NetworkStatusChange} />, root)
  window.dispatchEvent(new Event('offline'))
  await vi.waitFor(() => expect(NetworkStatusChange).toHaveBeenCalledWith({ IsOnline: false }))
  // enter has already asked for 'DeviceOfflineData' once; only what being online again brings may
  // count below.
  vi.mocked(TriggerOfflineDataSync).mockClear()
  onLine.mockReturnValue(true)
  window.dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(NetworkStatusChange).toHaveBeenCalledWith({ IsOnline: true }))
  expect(TriggerOfflineDataSync).not.toHaveBeenCalled()
  // Until here the frame has been waiting for the screen's handler. Taking it down ends the wait,
  // and the phone catches up without the screen.
  render(null, root)
  await vi.waitFor(() => expect(TriggerOfflineDataSync).toHaveBeenCalledExactlyOnceWith('DeviceOfflineData'))
  onLine.mockRestore()
  send.mockRestore()
})

test('the back key returns from a tutorial to the page where it was asked for; from one that came by itself it leaves', async () => {
  const OnFinish = vi.fn()
  const root = document.createElement('div')
  render(<Onboarding pages={[]} OnFinish={OnFinish} />, root)
  expect(backStep()).toBeUndefined()
  // The new key makes Preact mount a fresh tutorial instead of updating the first one.
  render(<Onboarding key="asked" pages={[]} isAsked OnFinish={OnFinish} />, root)
  await backStep()!()
  expect(OnFinish).toHaveBeenCalledOnce()
  render(null, root)
})

// An undefined LogAction lets the default 'go back' stand, while an empty string turns the log
// off. The two must not be treated alike.
test.each([
  [undefined, ['go back']],
  ['', []],
])('the header’s icon logs its tap under the name of its screen, unless the way back logs itself: %o', async (LogAction, actions) => {
  const BackEvent = vi.fn()
  const Page = screen(record({}), class extends Screen {}, () => (
    <Layout header={<MenuIconBack LogAction={LogAction} BackEvent={BackEvent} />}>
      <NavigationLog Page="UnblockAccountEmail" IsLoggedInArea={false} />
    </Layout>
  ))
  const root = document.createElement('div')
  render(<Page.View inputs={{}} />, root)
  // Drops whatever rendering the page has logged, so that only the tap is counted.
  vi.mocked(SendNavigationLog).mockClear()
  root.querySelector('button')!.click()
  await vi.waitFor(() => expect(BackEvent).toHaveBeenCalledOnce())
  expect(vi.mocked(SendNavigationLog).mock.calls).toEqual(
    actions.map(Action => [{ Page: 'UnblockAccountEmail', IsLoggedInArea: false, Action }]),
  )
  render(null, root)
})

test('a screen reader hears the page that the button of a tutorial turns to', () => {
  const root = document.createElement('div')
  const pages = ['Cupões', 'Folhetos'].map(title => <OnboardingPageContent key={title} picture="" title={title} />)
  render(<Onboarding pages={pages} OnFinish={() => {}} />, root)
  root.querySelector('button')!.click()
  // An element with role=status is a live region: a screen reader speaks its new text although the
  // focus stays on the button.
  return vi.waitFor(() => expect(root.querySelector('[role=status]')!.textContent).toBe('Folhetos'))
})

test('nothing asks for a rating during a game, over a step that can be taken, or on another screen', async () => {
  await enter()
  // Loaded before the timers are faked, so the stepped clock below doesn't have to wait for an
  // import.
  await import('./frames/APP_CampaignRating')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const campaign = LocalCampaignRating({ Id: 4, Title: 'Gosta da app?' })
  // Answers one query with the campaign; after that the empty default applies again. That is why
  // it is called a second time further down.
  const isDue = () => ratings.mockResolvedValueOnce([{ LocalCampaignRating: campaign }])
  ratings.mockResolvedValue([])
  isDue()
  const root = document.createElement('div')
  const asked = async (frame: ComponentChild) => {
    render(frame, root)
    // Thirty steps of 100 ms make 3 seconds, with a turn for promises and renders after each step.
    for (let tenths = 0; tenths < 30; tenths++) await vi.advanceTimersByTimeAsync(100)
    return root.textContent
  }
  expect(await asked(<Layout_Blank IsInUse />)).toBe('')
  expect(await asked(<Layout_Blank footer="Pagar" />)).toBe('Pagar')
  render(null, root)
  // A newly mounted frame stands for the next screen. The campaign queued for the one before must
  // not turn up here.
  expect(await asked(<Layout_Blank />)).toBe('')
  render(null, root)
  isDue()
  expect(await asked(<Layout_Blank IsInUse />)).toBe('')
  // Nothing is unmounted between this line and the one before: on the same screen the campaign
  // appears once IsInUse is gone.
  expect(await asked(<Layout_Blank />)).toContain(campaign.Title)
  render(null, root)
  vi.useRealTimers()
})

/**
 * Gives a function, so each call gets a new Response: a body can be read only once, and the test
 * below asks several times.
 */
const reply = (status: number, answer: object) => async () => new Response(JSON.stringify(answer), { status })
/**
 * Without a message the field is undefined and JSON.stringify leaves it out, which makes the
 * refusal without a word.
 */
const refusal = (message?: string) => reply(403, { kind: 'Velmora.RemoteError', message })
/**
 * A TypeError is how fetch reports that no answer came at all; the TimeoutError below is what an
 * elapsed AbortSignal.timeout gives.
 */
const lost = async () => Promise.reject(new TypeError('Failed to fetch'))
const late = async () => Promise.reject(new DOMException('The operation timed out', 'TimeoutError'))

test.each([
  ['the service fails', reply(500, { message: 'The back end failed' }), 'Não conseguimos contactar o nosso serviço.'],
  ['a hotel’s network answers in its place', async () => new Response('<h1>Wi-Fi</h1>'), 'Não conseguimos contactar o nosso serviço.'],
  ['the answer isn’t as declared', reply(200, { Rows: 'none' }), 'Não conseguimos contactar o nosso serviço.'],
  ['the line hangs', late, 'Não conseguimos contactar o nosso serviço.'],
  ['the service refuses and says why', refusal('Em manutenção <b>até</b> às 22h'), 'Em manutenção <b>até</b> às 22h'],
  ['the service refuses without a word', refusal(), 'Não conseguimos contactar o nosso serviço.'],
  ['there is no network', lost, 'Parece que está sem Internet.'],
])('where %s, the page says so of what it reads, and a notice only of what somebody taps', async (_, send, words) => {
  onUnhandled(handleError)
  const asked = vi.spyOn(transport, 'send').mockImplementation(send)
  // Compared by identity, so only the row that passes `lost` itself counts as offline. The event
  // in the next line tells listeners of the state that the getter now reports.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(send !== lost)
  dispatchEvent(new Event(send === lost ? 'offline' : 'online'))
  const ask = serverAction('Velmora', 'Ask', {}, { Rows: integer() })
  const Page = screen(
    record({}),
    class extends Screen {
      /**
       * The same action is asked in two ways: by this source as the page reads, and by Save when
       * somebody taps. Only the second may raise a notice.
       */
      Rows = new Source(this, undefined, () => ask())
      Save() {
        return ask()
      }
    },
    page => (
      <>
        {whenRead(page.Rows, 'Um momento', () => 'Tudo')}
        <button onClick={page.Save}>Guardar</button>
      </>
    ),
  )
  const root = document.createElement('div')
  render(<Page.View inputs={{}} />, root)
  const says = () => vi.waitFor(() => expect(root.textContent).toContain(words))
  await says()
  asked.mockClear()
  // The first button belongs to what whenRead shows for the failed read, and asks again. Guardar
  // comes after it in the page and is found below as the last one.
  root.querySelector('button')!.click()
  await vi.waitFor(() => expect(asked).toHaveBeenCalled())
  await says()
  // Nothing tells that a notice isn't coming, so the test gives it 20 ms before it looks.
  await new Promise(done => setTimeout(done, 20))
  expect(notice.IsVisible).toBe(false)
  ;[...root.querySelectorAll('button')].at(-1)!.click()
  await vi.waitFor(() => expect(notice).toMatchObject({ IsVisible: true, Message: expect.stringContaining(words) }))
  // The notice is shared by the whole app and would still be visible when the next row checks that
  // none is.
  SnackBar_Hide()
  render(null, root)
  vi.restoreAllMocks()
  // Comes after the getter is restored, so a listener that reads navigator.onLine gets the real
  // value again.
  dispatchEvent(new Event('online'))
})
