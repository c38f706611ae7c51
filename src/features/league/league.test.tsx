// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { gameOf } from '../../../backend/league/league'
import { kickOffOf } from '../../../backend/league/league.content'
import type { Account } from '../../../backend/runtime/cardholder'
import { switches } from '../../../backend/development/switches'
import { phoneOf } from '../../../backend/server'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import { GetTicketsByGameId, PutInCart } from '../../contracts/endpoints/cup'
import { FootballLeague_LandingPage } from '../../contracts/endpoints/fans'
import * as server from '../../contracts/endpoints/league'
import { Settings_Change } from '../../localdb/settings'
import { nullMoment, transport } from '../../runtime'
import FootballLeague_AC_Detail from './cup/FootballLeague_AC_Detail'
import FootballLeague from './FootballLeague'
import LandingPage from './FootballLeague_LandingPage'
import FootballLeague_Detail_Voucher from './vouchers/FootballLeague_Detail_Voucher'
import FootballLeague_Detail_Membership_Voucher from './vouchers/FootballLeague_Detail_Membership_Voucher'
import { purchaseScreen, saleOf } from './sale'
import { Check_ShowLigaPopup, Create_FootballLeague_Popup } from './vouchers/notice'
import { withQrCodes } from './tickets/tickets'

const once = () => ({ reference: crypto.randomUUID() })

let other: Account
// Switches, storage and the clock outlive a single test, so they are reset here. Otherwise a
// refused card or a faked date would carry over into the next one.
beforeEach(() => {
  ;[, other] = letIn()
  Object.assign(switches, { IsPaymentRefused: false, IsMatchDay: false, Content: '' })
  localStorage.clear()
  vi.useRealTimers()
})

const phone = { DeviceId: 'phone' }
/**
 * Reserves as the device "phone". A screen shows these places as its own only if `localStorage`
 * holds the same `DeviceId`; without it they count as held on another phone.
 */
const reserve = (GameId: number, Vouchers: number, MemberVouchers = 0) =>
  server.ReserveVouchers({ ...phone, GameId, Vouchers, MemberVouchers }, once())
const stateOf = (GameId: number) => server.purchases.FootballLeague_Detail.GetFixtures({ ...phone, GameId })
/**
 * Asks for the reserved amount first and then pays exactly that, so a failure comes from the
 * reservation or the card and not from a wrong sum.
 */
const pay = async (GameId: number) => server.PayVouchers({ ...phone, GameId, Amount: (await stateOf(GameId)).Reservation.Amount }, once())

/**
 * The sale ends two hours before kick-off, which leaves room between "ended" and "over" in the
 * table below.
 */
const sale = {
  StartSelling_Date: '2026-12-20T10:00:00.000Z',
  EndSelling_Date: '2026-12-26T16:00:00.000Z',
  MatchDate: '2026-12-26T18:00:00.000Z',
}
/**
 * A match without dates for its sale: it stays "soon" up to the second before `MatchDate` and is
 * "over" from then on.
 */
const unset = { StartSelling_Date: nullMoment, EndSelling_Date: nullMoment }
// Midnight stands for an hour that isn't set, so such a match lasts through its day. At 20:00 a
// kick-off at 17:30 is 2.5 hours ago and not over, while one at 15:00 is 5 hours ago and over.
test.each([
  ['that has just been played', '2027-01-16T17:30', false],
  ['of this afternoon', '2027-01-16T15:00', true],
  ['whose hour nobody has set', '2027-01-16T00:00', false],
  ['of yesterday, without its hour', '2027-01-15T00:00', true],
  ['that was put off and has no new day', nullMoment, false],
])('at eight in the evening the tickets for a match %s are over: %s, %s', (_, MatchDate, isOver) => {
  // Neither this moment nor those in the table name a time zone, so both are read as local time
  // and the outcome doesn't depend on where the test runs.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-16T20:00') })
  expect(server.isOver({ MatchDate: new Date(MatchDate).toISOString() })).toBe(isOver)
})

// Both ends of the sale still belong to it: 10:00:00 and 16:00:00 are "open", one second outside
// is not. Being sold out counts only within that window; before it the match is "soon", after it
// "ended".
test.each([
  ['2026-12-20T09:59:59.000Z', false, 'soon'],
  ['2026-12-20T10:00:00.000Z', false, 'open'],
  ['2026-12-26T16:00:00.000Z', false, 'open'],
  ['2026-12-26T16:00:00.000Z', true, 'soldOut'],
  ['2026-12-20T09:59:59.000Z', true, 'soon'],
  ['2026-12-26T16:00:01.000Z', true, 'ended'],
  ['2026-12-26T18:00:00.000Z', true, 'over'],
  ['2026-12-26T17:59:59.000Z', false, 'soon', unset],
  ['2026-12-26T18:00:00.000Z', false, 'over', unset],
])('at %s, sold out: %s, the match is %s', (moment, IsSoldOut, state, dates = sale) =>
  expect(saleOf({ ...sale, ...dates, IsSoldOut }, moment)).toBe(state),
)

// The two answers are independent: `CanBuy` adds `_Membership` to the screen's name, and a match
// without tickets adds `_Voucher`.
test.each([
  [true, true, 'FootballLeague_Detail_Membership'],
  [true, false, 'FootballLeague_Detail_Membership_Voucher'],
  [false, true, 'FootballLeague_Detail'],
  [false, false, 'FootballLeague_Detail_Voucher'],
])('member %s, ticket %s: bought on %s', (CanBuy, IsTicket, screen) => expect(purchaseScreen({ CanBuy, IsTicket })).toBe(screen))

// Of 153 the cardholder has one already, of 191 all four; 152 is sold out, 154 not yet sold, 141 played; of 163 two are left; 161
// has a side for each team, and 3011 is the cup's.
test.each([
  [153, 3, 0, { Vouchers: 3, Amount: 36 }],
  [153, 9, 0, { Vouchers: 3 }, 'IsNotAllAvailable'],
  [163, 3, 0, { Vouchers: 2 }, 'IsNotAllAvailable'],
  [162, 3, 0, { Vouchers: 3 }, 'IsNotTogether'],
  [151, 1, 5, { Vouchers: 1, MemberVouchers: 1, Amount: 18 }],
  [153, 1, 1, { Vouchers: 1, MemberVouchers: 0, Amount: 12 }, 'IsNotAllAvailable'],
  [191, 1, 0, {}, 'IsOutOfStock'],
  [152, 1, 0, {}, 'IsOutOfStock'],
  [154, 1, 0, {}, 'IsOutOfStock'],
  [141, 1, 0, {}, 'IsOutOfStock'],
  [153, -2, 0, {}, 'IsOutOfStock'],
  [161, 1, 0, {}, 'IsOutOfStock'],
  [3011, 1, 0, {}, 'IsOutOfStock'],
])('of match %i, %i vouchers and %i places of a member are asked for', async (game, vouchers, members, held, ...flags) => {
  // What remains beside the reservation are flags. Comparing the names of those that are set also
  // catches one raised without need: five member places for 151 are cut to one with no flag, at 12
  // + 6 = 18.
  const { Reservation, ...outcome } = await reserve(game, vouchers, members)
  expect(Reservation).toMatchObject(held)
  expect(
    Object.entries(outcome)
      .filter(([, is]) => is)
      .map(([name]) => name),
  ).toEqual(flags)
})

test('only what is held in time is paid, from a card that pays, and nobody else can let it go', async () => {
  // Nothing has been reserved yet, and paying for nothing counts as expired.
  expect(await pay(153)).toMatchObject({ Success: false, IsExpired: true })
  await reserve(153, 2)
  const mine = transport.send
  transport.send = phoneOf(other)
  // The other account sends the same device and match, yet the reservation has to survive, as the
  // payments below still find it.
  await server.purchases.FootballLeague_Detail.RemoveReserverdTickets({ ...phone, GameId: '153' })
  transport.send = mine
  switches.IsPaymentRefused = true
  // A refused card doesn't cost the cardholder their places: the answer isn't "expired", and the
  // same reservation is paid further down.
  expect(await pay(153)).toMatchObject({ Success: false, IsExpired: false })
  switches.IsPaymentRefused = false
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 })
  expect(await pay(153)).toMatchObject({ IsExpired: true })
  // Back in real time the reservation is valid again, so the late attempt to pay didn't erase it.
  // The 3 are one voucher bought earlier and two reserved.
  vi.useRealTimers()
  expect(await stateOf(153)).toMatchObject({ VouchersBoughtReserved: 3 })
  expect((await pay(153)).VoucherList).toHaveLength(2)
  // Still 3 after paying: the two moved from reserved to bought and aren't counted twice.
  expect(await stateOf(153)).toMatchObject({ VouchersBoughtReserved: 3, NumberOfVouchersReservedToDeviceId: 0 })
})

test('a member has one place of their own on all their phones, and the last places aren’t sold out for whoever holds them', async () => {
  await reserve(151, 0, 1)
  // The member's place is already held on the first phone, so this one gets just the voucher, at
  // 12.
  const elsewhere = await server.ReserveVouchers({ DeviceId: 'another phone', GameId: 151, Vouchers: 1, MemberVouchers: 1 }, once())
  expect(elsewhere.Reservation).toMatchObject({ MemberVouchers: 0, Amount: 12 })
  expect(await stateOf(151)).toMatchObject({ CanBuyMember: true })

  // Takes both remaining places of 163. Their holder must still see the match as available, while
  // the other account sees it sold out.
  await reserve(163, 2)
  const isSoldOut = async () =>
    (await server.FootballLeague.GetFixtures({ CompetitionId: 1, MatchWeekId: 16 })).GetFixturesList.find(({ Id }) => Id === 163)!.IsSoldOut
  expect(await isSoldOut()).toBe(false)
  transport.send = phoneOf(other)
  expect(await isSoldOut()).toBe(true)
})

test('between two seasons nobody waits for matches', async () => {
  const { send } = transport
  // Replaces the answer to `GetCompetition` alone, with no competition in it; other requests still
  // reach the backend.
  transport.send = (address, request) => (address.endsWith('GetCompetition') ? Promise.resolve(Response.json({})) : send(address, request))
  render(<FootballLeague.View inputs={FootballLeague.inputs()} />, root)
  await vi.waitFor(() => {
    // The first visit begins with a tutorial, which stands in its place.
    ;[...root.querySelectorAll('button')].find(button => button.textContent === 'Saltar')?.click()
    expect(root.textContent).toContain('Ainda não há jogos marcados')
  })
})

/**
 * Opens the member's voucher screen for match 151 with nothing chosen, so the numbers it shows
 * come from reservations or from taps.
 */
const openAsMember = () =>
  render(
    <FootballLeague_Detail_Membership_Voucher.View
      inputs={{
        GameId: '151',
        TeamID: 0,
        IsFromAddCardAndCardAdded: false,
        IsToGoOn: false,
        Vouchers: 0,
        MemberVouchers: 0,
        IsFromDeepLink: false,
        IsFromHomepage: false,
      }}
    />,
    root,
  )

test('whoever leaves the question about what they hold open has all of it chosen', async () => {
  // Makes the screen the same phone that `reserve` uses; otherwise the places would count as held
  // elsewhere.
  localStorage.setItem('DeviceId', phone.DeviceId)
  await reserve(151, 3, 1)
  openAsMember()
  const question = (await find('dialog[open]')) as HTMLDialogElement
  // Closes the dialog without using either of its buttons.
  question.close()
  await new Promise(done => setTimeout(done, 20))
  expect((await find('[aria-label="Vouchers já reservados"] output')).textContent).toBe('3')
  // Three vouchers at 12 and the member's place at 6 make 42. The `\s` also matches a non-breaking
  // space between number and word.
  expect((await find('footer p')).textContent).toMatch(/^4\svouchers42/)
})

// The member's place costs 6 and a voucher 12. After letting go, the count and the sum must both
// be 0, with no place turned into a voucher.
test('a member who lets go of what they hold isn’t left with a dearer place', async () => {
  localStorage.setItem('DeviceId', phone.DeviceId)
  await reserve(151, 2, 1)
  openAsMember()
  ;(await find('dialog[open] footer button:last-child')).click()
  await vi.waitFor(() => expect(root.querySelector('[aria-label="Vouchers já reservados"]')).toBeNull())
  expect((await find('footer p')).textContent).toMatch(/^0\svouchers0/)
})

test('whoever pays for fewer places than they wished, and goes back, has those chosen', async () => {
  localStorage.setItem('DeviceId', phone.DeviceId)
  await reserve(151, 2)
  // The screen is opened with a wish for 4 while 2 are held. Going on pays for the 2, and the way
  // back must show 2, not the earlier 4.
  render(<FootballLeague_Detail_Voucher.View inputs={{ ...FootballLeague_Detail_Voucher.inputs(), GameId: '151', Vouchers: 4 }} />, root)
  ;(await find('dialog[open] footer button')).click()
  await vi.waitFor(() => expect(root.querySelector('h1')!.textContent).toBe('Pagamento'))
  ;(await find('header [aria-label="Voltar"]')).click()
  expect((await find('[aria-label="Número de vouchers"] output')).textContent).toBe('2')
})

test('whose places ran out while the question about them stood there hears it, and isn’t asked to pay', async () => {
  localStorage.setItem('DeviceId', phone.DeviceId)
  await reserve(151, 2)
  render(<FootballLeague_Detail_Voucher.View inputs={{ ...FootballLeague_Detail_Voucher.inputs(), GameId: '151' }} />, root)
  // The button is fetched while the reservation is still valid, then tapped after the clock has
  // moved 11 minutes, past the 10 that places are held.
  const goOn = await find('dialog[open] footer button')
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 })
  goOn.click()
  await find('dialog[open][aria-label="O tempo acabou"]')
})

test('whose places ran out while a card was added hears it, and still wishes as many', async () => {
  // Nothing is reserved here, so coming back from adding a card finds no places, just as if they
  // had run out. The 3 in the inputs is the wish that has to remain.
  render(
    <FootballLeague_Detail_Voucher.View
      inputs={{ ...FootballLeague_Detail_Voucher.inputs(), GameId: '151', IsFromAddCardAndCardAdded: true, Vouchers: 3 }}
    />,
    root,
  )
  const news = (await find('dialog[open]')) as HTMLDialogElement
  expect(news.getAttribute('aria-label')).toBe('O tempo acabou')
  news.close()
  expect((await find('[aria-label="Número de vouchers"] output')).textContent).toBe('3')
})

test('what waits for payment on the cardholder’s other phone isn’t called theirs, nor sold out', async () => {
  await server.ReserveVouchers({ DeviceId: 'another', GameId: 153, Vouchers: 2 }, once())
  render(<FootballLeague_Detail_Voucher.View inputs={{ ...FootballLeague_Detail_Voucher.inputs(), GameId: '153' }} />, root)
  // Picks the footer that has a sum directly in it, not one of a dialog.
  const goOn = await find('footer:has(> p) button')
  expect(root.textContent).toContain('Já tem 1. Tem 2 por pagar noutro telemóvel.')
  // With the one already bought, three more reach the limit of four, and this happens after the
  // screen has loaded. The tap therefore fails, and the reason must be the other phone, not a
  // sold-out match.
  await server.ReserveVouchers({ DeviceId: 'another', GameId: 153, Vouchers: 3 }, once())
  goOn.click()
  await vi.waitFor(() => expect(root.textContent).toContain('Estão reservados noutro telemóvel'))
  expect(root.querySelector('dialog[open][aria-label^=Esgotaram]')).toBeNull()
})

test('cup tickets that wait on the cardholder’s other phone aren’t called theirs', async () => {
  // Four is the most that one cardholder may have for a game of the cup, so nothing is left for
  // this phone to choose.
  await PutInCart({ DeviceId: 'another', GameId: 3011, TeamId: 1, Sector: 19, Tickets: 4 }, once())
  render(<FootballLeague_AC_Detail.View inputs={{ ...FootballLeague_AC_Detail.inputs(), GameId: '3011' }} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain('Estão reservados noutro telemóvel'))
})

test.each([
  ['that is gone', 'none', 'Este jogo não está à venda'],
  ['of which nobody may have a place', 'worthless', 'Este jogo não está à venda'],
  ['without a date', 'undated', 'Data por marcar'],
])('a match %s says so', async (_, content, words) => {
  switches.Content = content
  render(<FootballLeague_Detail_Voucher.View inputs={{ ...FootballLeague_Detail_Voucher.inputs(), GameId: '151' }} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain(words))
  // A missing date is checked on the voucher screen alone; the other two cases must show the same
  // words on the cup's screen.
  if (content === 'undated') return
  render(<FootballLeague_AC_Detail.View inputs={{ ...FootballLeague_AC_Detail.inputs(), GameId: '3011' }} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain(words))
})

// Four places is the limit. With one held elsewhere three remain: two vouchers and the member's
// place, 2 × 12 + 6 = 30. With none elsewhere it is three and one, 3 × 12 + 6 = 42.
test.each([
  ['some are held on another phone', 1, '2', /^3\svouchers30/],
  ['all are vouchers', 0, '3', /^4\svouchers42/],
])('a member’s own place takes one from those who come along: %s', async (_, elsewhere, left, sum) => {
  // The stored `DeviceId` was cleared and isn't set here, so this reservation belongs to a
  // different phone than the screen's.
  if (elsewhere) await reserve(151, elsewhere)
  openAsMember()
  const tap = async (group: string, label: string) => {
    ;(await find(`[aria-label="${group}"] [aria-label="${label}"]`)).click()
    // Gives the screen time to render, so that the next tap works on the new count.
    await new Promise(done => setTimeout(done, 20))
  }
  await find('[aria-label=Vouchers]')
  await tap('Lugar de sócio', 'Menos um')
  // Fills up to the limit with vouchers first. Adding the member's place afterwards must then take
  // one of them away, not exceed the limit.
  for (let count = elsewhere; count < 4; count++) await tap('Vouchers', 'Mais um')
  await tap('Lugar de sócio', 'Mais um')
  expect((await find('[aria-label=Vouchers] output')).textContent).toBe(left)
  expect((await find('footer p')).textContent).toMatch(sum)
})

test('a match says on its day what to do, before it, at the show and while it is played', async () => {
  const kickOff = Date.parse(kickOffOf(gameOf(153)!))
  // `hours` is counted from kick-off, negative before it: -1.5 is an hour and a half earlier.
  const hears = async (hours: number, IsMatchDay: boolean, words: string) => {
    vi.useFakeTimers({ toFake: ['Date'], now: kickOff + hours * 3_600_000 })
    Object.assign(switches, { IsMatchDay })
    // Unmounts the previous screen. Without this, Preact would keep the mounted one and its state
    // instead of opening it afresh at the new time.
    render(null, root)
    render(<LandingPage.View inputs={{ GameId: '153', IsFromDeepLink: false, IsFromHomepage: false }} />, root)
    await vi.waitFor(() => expect(root.textContent).toContain(words))
  }
  await hears(-1.5, false, 'É hoje!')
  await hears(-0.5, true, 'Faça parte da festa')
  await hears(0.5, false, 'Bom jogo!')
})

test('a week is the one that the league opens on until its last sale ends', async () => {
  const [last] = (await server.FootballLeague.GetFixtures({ CompetitionId: 1, MatchWeekId: 15 })).GetFixturesList.slice(-1)
  const weekAt = async (moment: number) => {
    vi.useFakeTimers({ toFake: ['Date'], now: moment })
    return (await server.FootballLeague.GetMatchWeek({ CompetitionId: 1 })).CurrentMatchWeek
  }
  // The boundary is exact: one millisecond before the last sale ends the week is still 15, at that
  // moment it is 16.
  const end = Date.parse(last!.EndSelling_Date)
  expect([await weekAt(end - 1), await weekAt(end)]).toEqual([15, 16])
})

test('a voucher is good until its match is over, and nobody begins the next season with some', async () => {
  const codes = async () => (await server.GetVouchersByGameId({ GameId: 191 })).VoucherList.map(({ Code }) => Code)
  const kickOff = kickOffOf(gameOf(191)!),
    bought = await codes()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(kickOff) })
  // `kickOffOf` depends on the current date, so it is asked again at kick-off: match and codes
  // must still be the same.
  expect([kickOffOf(gameOf(191)!), await codes()]).toEqual([kickOff, bought])
  vi.setSystemTime(Date.parse(kickOff) + 7 * 86_400_000)
  // A week later the same match number has a later kick-off, and the vouchers of the earlier one
  // must not count for it. ISO times compare correctly as text.
  expect(kickOffOf(gameOf(191)!) > kickOff).toBe(true)
  expect(await codes()).toEqual([])
})

test('a ticket whose seat was moved shows the new one, beside the code that the phone has', async () => {
  const { TicketList } = await GetTicketsByGameId({ CupGameId: 3012 })
  const [bought] = await withQrCodes(TicketList)
  const Seat = '99'
  // Only the seat may differ from the first result, so the QR code has to be the same although the
  // ticket's data changed.
  expect((await withQrCodes(TicketList.map(ticket => ({ ...ticket, Seat }))))[0]).toEqual({ ...bought, Seat })
})

test('whoever waits for a sale sees it begin', async () => {
  const { StartSelling_Date } = (await stateOf(154)).GetFixturesList[0]!
  await Settings_Change(row => {
    row.IsShowFootballLeague = false
  })
  render(<FootballLeague.View inputs={FootballLeague.inputs()} />, root)
  const isClosed = () => expect(root.textContent).toMatch('ainda não estão disponíveis')
  await vi.waitFor(isClosed)
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(StartSelling_Date) })
  // Nothing renders the screen again from outside, so it must notice the new time itself. That may
  // take longer than the one second `waitFor` allows by default, hence 3000.
  await vi.waitFor(() => expect(isClosed).toThrow(), 3000)
})

test('a match is rated from 1 to 5, by whoever had a place', async () => {
  const rate = async (GameId: number, Rating: number) =>
    (await FootballLeague_LandingPage.CreateRating({ Source: { GameId, Rating, Comment: '' } })).IsSuccess
  // 0 and 6 lie outside the range, and for 142 the cardholder had no place. The valid rating of
  // 141 comes last, which shows that refused attempts don't use it up.
  expect([await rate(141, 0), await rate(141, 6), await rate(142, 4), await rate(141, 4)]).toEqual([false, false, false, true])
  expect(await FootballLeague_LandingPage.Has_UserRated({ GameId: 141 })).toEqual({ HasRated: true })
})

test('the notice of a match is shown until it was read', async () => {
  // Matches are told apart by their text, not their number: reading the notice of "12" leaves that
  // of "012" unread.
  expect(await Check_ShowLigaPopup('012')).toEqual({ Show_PopUp: true })
  await Create_FootballLeague_Popup('12')
  // Marking the same notice a second time must be harmless.
  await Create_FootballLeague_Popup('12')
  expect([await Check_ShowLigaPopup('12'), await Check_ShowLigaPopup('012')]).toEqual([{ Show_PopUp: false }, { Show_PopUp: true }])
})
