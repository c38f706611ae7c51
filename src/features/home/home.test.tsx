// @vitest-environment happy-dom
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { switches } from '../../../backend/development/switches'
import { letIn } from '../../../tests/area'
import { GetLocalRatingsByScreen } from '../../app/frames/queries'
import { CouponType } from '../../contracts/records/couponCodes'
import { UpdateLocal_CarouselQuickActions, UpdateLocal_CarouselQuickActions_byQA } from '../../sync/appliers'
import { onSync } from '../../sync/run'
import { AppFeatures, Balance } from '../../localdb/documents'
import { CarouselType, Context, EndPointType } from '../../contracts/records/tables'
import {
  LocalCampaignRating,
  LocalCarousel,
  LocalCarouselBanner,
  LocalCarouselQuickActions,
  LocalContextualHelp,
  LocalDataSyncControl,
  LocalEndPoint,
  LocalInsignia,
  LocalVoucher,
  LocalVoucherExtended,
} from '../../localdb/entities'
import { addDays, backStep, nullDate, today, transport } from '../../runtime'
import { notice } from '../../services/messages'
import { Velmora_MCS } from '../../services/variables'
import { openEndPoint } from './endPoint'
import { HomeHeader } from './HomeHeader'
import { HomepagePopups } from './HomepagePopups'
import HomePage from './HomePage'
import NotificationsList from './NotificationsList'
import { GetLocalBannerRelationships, GetLocalBannersByCarouselId, GetLocalCarouselQuickActionsByDates } from './queries'
import { QuickActions_SaveUserOptions } from './quickActions'
import QuickActionsSetup from './QuickActionsSetup'

/**
 * Vitest lifts the vi.mock calls above the imports, so the functions they use have to be hoisted
 * as well. openAddress answers true, and keeps doing so after clearAllMocks, which only forgets
 * the calls.
 */
const { go, exitApp, openAddress } = vi.hoisted(() => ({ go: vi.fn(), exitApp: vi.fn(), openAddress: vi.fn(() => true) }))
// Only go is replaced; the rest of the router stays real, so the screens run as usual and the
// tests read from the calls where they would have led.
vi.mock(import('../../runtime/router'), async original => ({ ...(await original()), go }))
vi.mock(import('../../runtime/parts'), async original => ({ ...(await original()), preload: vi.fn() }))
vi.mock(import('../../platform/shell'), async original => ({ ...(await original()), exitApp }))
// choosePopup asks for notifications or the location only at 'prompt', so with 'denied' neither
// question can get in front of the popups tested here.
vi.mock(import('../../platform/permissions'), async original => ({ ...(await original()), permissionState: async () => 'denied' as const }))
// Home has the app kept for offline use two seconds later, when its test may be over.
vi.mock('../../platform/offline')
vi.mock(import('../../platform/browser'), async original => ({ ...(await original()), openAddress }))

/** The phone is offline: all that the page shows is its own. A synchronisation of the test before may have brought a help card. */
beforeEach(() => {
  // A TypeError is what fetch rejects with when the network fails. It is set before each test, so
  // a test that needs answers has to arrange them itself.
  transport.send = () => Promise.reject(new TypeError('offline'))
  return LocalContextualHelp.deleteAll()
})

/**
 * All tests share this element and the local database. Rows that one test writes are still there
 * for the next, which is why most set-ups replace whole tables instead of adding to them.
 */
const root = document.body.appendChild(document.createElement('div'))
afterEach(() => {
  // Unmounting lets the components clean up after themselves before the next test renders into the
  // same element.
  render(null, root)
  vi.clearAllMocks()
})

// Title, end point, expected calls of go, expected calls of openAddress. Both lists are compared
// in every row, so a banner that took both ways would fail too. In the stamp book's row StampId 3
// has to arrive as StampBookId 3.
test.each([
  [
    'a place of the app',
    { EndPointTypeId: EndPointType.internal, ContextId: Context.parking, EndPointAddress: '' },
    [['ParkingLotHomePage', expect.objectContaining({ IsFromHomepage: true })]],
    [],
  ],
  [
    'a partner',
    { EndPointTypeId: EndPointType.internal, ContextId: Context.relationships, EndPointAddress: '', RelationshipId: 12 },
    [['RelationshipsDetail', expect.objectContaining({ RelationshipId: 12, IsFromHome: true })]],
    [],
  ],
  [
    'a stamp book',
    { EndPointTypeId: EndPointType.internal, ContextId: Context.stampBooks, EndPointAddress: '', RelationshipId: 0, StampId: 3 },
    [['StampBookDetail', expect.objectContaining({ StampBookId: 3 })]],
    [],
  ],
  [
    'an address',
    { EndPointTypeId: EndPointType.external, ContextId: 0, EndPointAddress: 'https://velmora.example/natal' },
    [],
    [['https://velmora.example/natal', 'inApp']],
  ],
])('a banner leads to %s', (_, endPoint, screens, addresses) => {
  // A bare object with go is enough, as openEndPoint uses nothing else of the logic. Nothing is
  // awaited: GoToEndPointType_Internal runs up to its call of go before it first yields, so the
  // call is there on the next line.
  void openEndPoint({ go } as any, endPoint)
  expect([go.mock.calls, openAddress.mock.calls]).toEqual([screens, addresses])
})

test('a carousel has up to five of its own banners of today, and four partners follow', async () => {
  // Both queries need this row: the partners' query joins the end point, and the other drops a
  // banner without one unless it is an ad.
  await LocalEndPoint.create(LocalEndPoint({ Id: 1 }))
  await LocalCarousel.createOrUpdateAll(
    [
      [1, 'banners'],
      [2, 'partnerships'],
      [3, 'banners'],
    ].map(([Id, type]) => LocalCarousel({ Id: Id as number, CarouselTypeId: CarouselType[type as keyof typeof CarouselType] })),
  )
  // The last digit of the description becomes the ranking, so 'own 4' is ranked 4. Those ending in
  // 0 would come first if a filter let them through.
  const banner = (Description: string, CarouselId: number, EndDate = '2026-12-25') =>
    LocalCarouselBanner({
      Description,
      CarouselId,
      EndPointId: 1,
      Ranking: Number(Description.slice(-1)),
      StartDate: '2026-12-01',
      EndDate,
    })
  // 'over 0' ended the day before, 'ad 0' is an ad while ads are off, and 'another 1' belongs to
  // carousel 3. The others are written from 6 down to 1, so the right order can only come from the
  // ranking. 'own 3' has nullDate as its end and must count as open-ended.
  await LocalCarouselBanner.createOrUpdateAll([
    banner('over 0', 1, '2026-12-21'),
    { ...banner('ad 0', 1), IsRetailMedia: true },
    banner('another 1', 3),
    ...[6, 5, 4, 3, 2, 1].flatMap(place => [banner(`own ${place}`, 1, place === 3 ? nullDate : undefined), banner(`partner ${place}`, 2)]),
  ])
  // Six banners qualify on each side; the limits of 5 and 4 cut off 'own 6', 'partner 5' and
  // 'partner 6'.
  const rows = [...(await GetLocalBannersByCarouselId(1, '2026-12-22', false)), ...(await GetLocalBannerRelationships('2026-12-22'))]
  expect(rows.map(({ LocalCarouselBanner }) => LocalCarouselBanner.Description)).toEqual([
    'own 1',
    'own 2',
    'own 3',
    'own 4',
    'own 5',
    'partner 1',
    'partner 2',
    'partner 3',
    'partner 4',
  ])
})

test('where the editors have no carousels, the rest of the page comes', async () => {
  await LocalCarousel.deleteAll()
  letIn()
  switches.Content = 'none'
  // This runs even when an expectation fails, so the switch doesn't stay at 'none' for the tests
  // that follow.
  onTestFinished(() => void (switches.Content = ''))
  void act(() => render(<HomePage.View inputs={HomePage.inputs()} />, root))
  await vi.waitFor(() => expect(root.textContent).toMatch('Há um Brevanta novo em Tavira'))
})

/**
 * Looked up anew at each call, since the page may not have rendered it yet or may have rendered it
 * again.
 */
const sheet = () => root.querySelector<HTMLDialogElement>('dialog[aria-label="Que cupões quer usar?"]')
const useCard = () => [...root.querySelectorAll('button')].find(button => button.textContent === 'Usar cartão')!.click()

/** The first page of a run takes its time on a busy machine. */
const sheetOpens = () => vi.waitFor(() => expect(sheet()?.open).toBe(true))

/** Home on a phone with so many coupons; the first tap comes before it has read them. */
async function openHome(coupons: number, version = '1', daysAway = 0) {
  // daysAway sets how long ago the last synchronisation was: 0 is today, 120 is about four months
  // back.
  Velmora_MCS.LastSyncDay = addDays(today(), -daysAway)
  await LocalDataSyncControl.createOrUpdate(LocalDataSyncControl({ Id: 1, LastSyncVouchersGUID: version, LastSyncInsigniaGUID: version }))
  await LocalInsignia.createOrUpdate(LocalInsignia({ Id: 1 }))
  // The ids count up from '0' as strings, and each coupon is valid today only. No coupons empties
  // the table.
  await LocalVoucher.replaceAll(
    Array.from({ length: coupons }, (_, at) => LocalVoucher({ CouponId: `${at}`, InsigniaId: 1, StartDate: today(), DueDate: today() })),
  )
  void act(() => render(<HomePage.View inputs={HomePage.inputs()} />, root))
  // Nothing is awaited between rendering and this tap, so the button has to be there in the first
  // rendering; otherwise the click throws.
  useCard()
}

test('one tap, however early, leads to the coupons, also where one is still chosen', async () => {
  // openHome(2) makes the coupons '0' and '1', so this choice belongs to one that is on the phone.
  await LocalVoucherExtended.replaceAll([{ CouponId: '1', SelectedToUse: true }])
  await openHome(2)
  await sheetOpens()
  expect(go).not.toHaveBeenCalled()
})

test('without coupons it leads to the code, and a double tap opens it once', async () => {
  await openHome(0)
  useCard()
  await vi.waitFor(() => expect(go).toHaveBeenCalled())
  // The whole list of calls is compared, so a second opening by the second tap would fail here.
  expect(go.mock.calls).toEqual([['UseCardCode', { IsFromHome: true }, 'SlideFromBottom']])
  // toBe(false) also asks that the sheet exists: without it the value would be undefined.
  expect(sheet()?.open).toBe(false)
})

// Title, coupons on the phone, the GUID put in for both last synchronisations, days since the last
// one, expected words. One coupon left after 20 days gets other words than none after 120.
test.each([
  ['new', 0, '', 0, 'Os seus cupões estão a chegar'],
  ['used again after months', 0, '1', 120, 'Os seus cupões estão a chegar'],
  ['used again while one coupon is left', 1, '1', 20, 'Ainda há cupões a chegar'],
])('on a phone that is %s, and whose coupons are still on their way, it says so', async (_, coupons, version, daysAway, words) => {
  await openHome(coupons, version, daysAway)
  await sheetOpens()
  await vi.waitFor(() => expect(sheet()!.textContent).toMatch(words))
})

test('coupons that didn’t come at the start are asked for again where somebody waits for them', async () => {
  let underWay = 0
  // Counts the synchronisations that are running: one up at the start, one down at the end,
  // whether it worked or failed. At 0 no earlier attempt is left that could bring the coupons by
  // itself.
  const stop = onSync({ start: () => underWay++, complete: () => underWay--, error: () => underWay-- })
  await openHome(0, '1', 120)
  await sheetOpens()
  // Whoever has asked by then got nothing: the sheet, home itself, and the test before on a slow machine.
  await vi.waitFor(() => expect([underWay, root.querySelector('[data-new]')]).toEqual([0, null]))
  stop()
  // Closes the sheet the way the back key does, so that the next tap opens it afresh.
  void act(() => void backStep()!())
  // Has to come before the tap: a request sent while the phone is still offline would fail like
  // the first one.
  letIn()
  useCard()
  await vi.waitFor(() => expect(sheet()!.querySelectorAll('li').length).toBeGreaterThan(1))
})

test('another day’s balance is being brought up to date, and says so where that failed', async () => {
  // The last synchronisation succeeded, but 400 days ago, so it is the day alone that makes this
  // balance old.
  await Balance.write({ Value: 6.2, InSync: false, LastSyncSuccess: true, Day: addDays(today(), -400) })
  const says = async (words: string, header: { IsSyncing: boolean }) => {
    // The header is rendered into the same root each time, so it is updated and not mounted anew.
    // The words have to follow IsSyncing both ways.
    void act(() => render(<HomeHeader {...header} />, root))
    await vi.waitFor(() => expect(root.textContent).toMatch(words))
  }
  await says('A atualizar o saldo', { IsSyncing: true })
  await says('Saldo por atualizar', { IsSyncing: false })
  await says('A atualizar o saldo', { IsSyncing: true })
})

test('a new coupon that has ended overnight is news no more, nor is one in the archive; a help card comes alone', async () => {
  await LocalVoucherExtended.replaceAll([{ CouponId: '9', Discarded: true }])
  // They end today, in five days and in nine. The last one is discarded above, so
  // GetLocalVouchersNotSeen leaves it out on both days.
  await LocalVoucher.replaceAll(
    [0, 5, 9].map(days => ({
      CouponId: `${days}`,
      CouponType: CouponType.AppExclusive,
      Description: `for ${days}`,
      DueDate: addDays(today(), days),
    })),
  )
  // choosePopup passes over new coupons while this feature is off.
  await AppFeatures.change(features => {
    features.ShowVouchersPopup = true
  })
  render(<HomepagePopups />, root)
  await vi.waitFor(() => expect(root.textContent).toMatch('for 0'))
  // Only Date is faked, one day ahead; the real timers go on, as vi.waitFor needs them. The coupon
  // due today now ended yesterday, and the one for five days still has four.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60 * 1000 })
  // Rendering nothing first makes the popups mount anew and read the coupons for the new day,
  // instead of keeping what they had.
  render(null, root)
  render(<HomepagePopups />, root)
  await vi.waitFor(() => expect(root.textContent).toMatch('for 5'))
  expect(root.textContent).not.toMatch('for 0')
  expect(root.textContent).not.toMatch('for 9')
  await LocalContextualHelp.replaceAll([{ ContextId: Context.home, Title: 'Boas-vindas', IsActive: true, EndDate: addDays(today(), 9) }])
  render(null, root)
  render(<HomepagePopups />, root)
  await vi.waitFor(() => expect(root.textContent).toMatch('Boas-vindas'))
  expect(root.textContent).not.toMatch('for 5')
  vi.useRealTimers()
})

test('a request to rate the app that is meant for home stands there, whatever other screen it names', async () => {
  await LocalCampaignRating.replaceAll([
    { Id: 1, Screen: 'Dashboard' },
    { Id: 2, IsHomepage: true },
  ])
  // Rating 2 is found for HomePage by its flag although it names no screen, rating 1 only by the
  // name of its screen.
  const asking = async (screen: string) => (await GetLocalRatingsByScreen(screen)).map(row => row.LocalCampaignRating.Id)
  expect([await asking('HomePage'), await asking('Dashboard'), await asking('')]).toEqual([[2], [1], []])
})

test('the back key closes a sheet first; then it takes two presses within two seconds to leave', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  // Moves the clock on from the press before, goes back once, and tells whether the sheet is open,
  // whether the notice shows and how often the app was left.
  const press = (secondsLater: number) => {
    vi.setSystemTime(Date.now() + secondsLater * 1000)
    void act(() => void backStep()!())
    document.dispatchEvent(new Event('backbutton'))
    return [sheet()?.open, notice.IsVisible, exitApp.mock.calls.length]
  }
  await openHome(1)
  await sheetOpens()
  // The first press only closes the sheet, the second shows the notice. The third comes 2.1
  // seconds later, too late to leave, and counts as a first one again; the fourth follows within
  // 1.9 seconds and leaves.
  expect([press(5), press(3), press(2.1), press(1.9)]).toEqual([
    [false, false, 0],
    [false, true, 0],
    [false, true, 0],
    [false, true, 1],
  ])
  vi.useRealTimers()
})

test('a notification that is deleted already leaves the list too', async () => {
  // The list of the test's back end itself, so that taking a row out below changes what the back
  // end knows while the page still shows it.
  const [{ Notifications }] = letIn()
  render(<NotificationsList.View inputs={{}} />, root)
  const titles = () => [...root.querySelectorAll('summary b')].map(title => title.textContent)
  await vi.waitFor(() => expect(root.querySelector('[inert]')).toBeNull())
  const [first, ...others] = titles()
  const place = Notifications.findIndex(({ Title }) => Title[0] === first)
  Notifications.splice(place, 1)
  // The first button belongs to the first notification, the one that the back end has just lost.
  // The row has to go although there is nothing left to delete.
  root.querySelector<HTMLElement>('details button')!.click()
  await vi.waitFor(() => expect(titles()).toEqual(others))
})

test('the cardholder’s quick actions stay where they were put, and renamed ones follow', async () => {
  const action = (QuickActionId: number, Name: string) => LocalCarouselQuickActions({ QuickActionId, Name })
  // Places and names come in separate lists and meet by QuickActionId.
  const place = (QuickActionId: number, QuickActionPosition: number) => ({
    QuickActionId,
    QuickActionPosition,
    CarouselId: 1,
    CarouselQuickActionsId: 1,
  })
  const shown = async () => (await GetLocalCarouselQuickActionsByDates(today())).map(row => row.LocalCarouselQuickActions.Name)
  // The places may come first.
  await UpdateLocal_CarouselQuickActions([place(2, 2), place(1, 1)])
  expect(await shown()).toEqual([])
  // Jogos has no place yet. The query wants a position above 0, so it stays out.
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas'), action(2, 'Selos'), action(3, 'Jogos')])
  expect(await shown()).toEqual(['Lojas', 'Selos'])
  // The cardholder's order puts Jogos first and Lojas second; Selos is no longer chosen.
  expect(await QuickActions_SaveUserOptions([action(3, 'Jogos'), action(1, 'Lojas')])).toEqual({ Success: true, ErrorMessage: '' })
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas perto'), action(3, 'Jogos'), action(4, 'Milhas')])
  // The back office now wants Milhas first, but the saved choice wins: Milhas stays out, and only
  // the new name of Lojas comes through.
  await UpdateLocal_CarouselQuickActions([place(4, 1), place(1, 2)])
  expect(await shown()).toEqual(['Jogos', 'Lojas perto'])
  // One that is withdrawn doesn't come back with an older choice, and finds its place when it is sent again.
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas')])
  // Jogos is no longer on offer, so saving it doesn't show it. The old name handed in for Lojas
  // doesn't replace the current one either.
  await QuickActions_SaveUserOptions([action(3, 'Jogos'), action(1, 'Lojas perto')])
  expect(await shown()).toEqual(['Lojas'])
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas'), action(3, 'Jogos')])
  expect(await shown()).toEqual(['Jogos', 'Lojas'])
})

test('a quick action that the back office has fixed stays at its place while others pass it', async () => {
  // Only the second one, Selos, can't be moved.
  const actions = ['Lojas', 'Selos', 'Jogos'].map((Name, at) =>
    LocalCarouselQuickActions({ QuickActionId: at + 1, Name, AllowsPersonalization: at !== 1 }),
  )
  await UpdateLocal_CarouselQuickActions_byQA(actions)
  await QuickActions_SaveUserOptions(actions)
  render(<QuickActionsSetup.View inputs={{ IsFromDeepLink: false }} />, root)
  // Only buttons directly inside a list item are names; those for moving are left out.
  const names = () => [...root.querySelectorAll('main li > button')].map(item => item.textContent)
  await vi.waitFor(() => expect(names()).toEqual(['Lojas', 'Selos', 'Jogos']))
  // The tap picks Lojas. act finishes the rendering, so the button for moving it can be found on
  // the next line.
  void act(() => root.querySelector<HTMLElement>('main li > button')!.click())
  void act(() => root.querySelector<HTMLElement>('[aria-label="Lojas: um lugar para a frente"]')!.click())
  // Lojas goes from the first place to the third in one step and Jogos takes the first. Changing
  // places with its neighbour would have moved Selos.
  expect(names()).toEqual(['Jogos', 'Selos', 'Lojas'])
})
