// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../../backend/runtime/cardholder'
import { ownCouponsOf } from '../../../backend/coupons/store'
import { gamesOf } from '../../../backend/games/games'
import { runningCampaigns, type Award } from '../../../backend/games/games.content'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import { claim } from '../../app/steps/once'
import { settle } from '../../app/steps/settle'
import { seeCoupon } from '../../app/wonCoupon'
import { GetGamingCampaigns2, Roulette, SpinDaBottle } from '../../contracts/endpoints/games'
import { colour } from '../../contracts/records/games'
import { GamingCampaignType } from '../../contracts/records/tables'
import { LocalGamingCampaigns } from '../../localdb/entities'
import { addDays, go, record, Screen, screen, startRouter, text, today, transport } from '../../runtime'
import { CheckCanPlay_All_GamificationV2 } from '../../services/gaming'
import { OfflineDataSync, syncInBackground, TriggerOfflineDataSync } from '../../sync/run'
import { turnTo } from './frame/DrawnGame'
import { endOf } from './slots/reels'
import MemoryGame from './memory/MemoryGame'
import { ForThePrize } from './memory/variables'
import { playOf } from './steps'
import Wheel from './wheel/Roulette'
import StoreWheel from './wheel/Roulette_QRCode'

let account: Account, other: Account
beforeEach(() => {
  ;[account, other] = letIn()
})

/**
 * Coupons with an id up to 900000 are left out, so what the account holds besides its prizes
 * doesn't change the count.
 */
const wonBy = (owner: Account) => ownCouponsOf(owner).filter(({ CouponId }) => Number(CouponId) > 900_000).length
const drawn = async () => (await Roulette.GetGamingAwards()).GamingAwards.GamingAwardWinner?.Title
/**
 * Each call gets a reference of its own and so is a new attempt; whoever passes the same one twice
 * repeats the same attempt.
 */
const receive = (IsOver18 = false, game = Roulette, reference: string = crypto.randomUUID()) =>
  game.ReceiveAward({ IsOver18 }, { reference })

test('what is drawn stands until it is received, and gives one coupon to its owner, once a day', async () => {
  const first = await drawn()
  // The first read has made a draw. Writing another over it shows that later reads give what is
  // stored and don't draw anew.
  gamesOf(account).Drawn[1] = 'gelado'
  expect([first, await drawn(), await drawn()]).toEqual([expect.any(String), 'Um gelado', 'Um gelado'])
  const reference = crypto.randomUUID()
  // The first two share a reference, as when a reply is lost and the request sent again: both
  // succeed, but there is one coupon. The third is a new attempt on the same day and is refused.
  const received = [await receive(false, Roulette, reference), await receive(false, Roulette, reference), await receive()]
  expect([...received.map(({ Success }) => Success), wonBy(account), wonBy(other)]).toEqual([true, true, false, 1, 0])
  expect(ownCouponsOf(account).map(({ CouponId }) => CouponId)).toContain(received[0]!.CouponId)
  const played = (await GetGamingCampaigns2()).GamingArea.filter(({ PlayedOn }) => PlayedOn === today())
  expect(played.map(({ GamingCampaignId }) => Number(GamingCampaignId))).toEqual([1])
  expect(await Roulette.GetGamingAwards()).toMatchObject({ WithAwards: false, HasOngoingCampaign: true })
  // Moving the play to yesterday has the same effect as waiting for tomorrow: a turn is free
  // again.
  gamesOf(account).Played[1] = addDays(today(), -1)
  expect(await Roulette.GetGamingAwards()).toMatchObject({ WithAwards: true })
})

test('what was drawn in time is received after the campaign’s end, and takes no other day’s play', async () => {
  const campaign = runningCampaigns().find(({ id }) => id === 1)!,
    { days } = campaign
  await drawn()
  gamesOf(account).Drawn[1] = 'gelado'
  gamesOf(account).DrawnOn[1] = addDays(today(), -1)
  // The days count from today, so the campaign now ended yesterday, on the day of the draw.
  campaign.days = [-12, -1]
  expect([(await Roulette.ReceiveAward({ GamingCampaignId: 1 }, { reference: crypto.randomUUID() })).Success, wonBy(account)]).toEqual([
    true,
    1,
  ])
  // The campaign must run again before the next read. That read still offers an award, so the
  // prize received above counted for yesterday and not for today.
  campaign.days = days
  expect(await Roulette.GetGamingAwards()).toMatchObject({ WithAwards: true })
})

// Each row gives the draw, whether the player is of age, and the coupons expected. The two rows
// with wine differ in age alone.
test.each<[string, Award, boolean, number]>([
  ['another turn is no prize', 'again', true, 0],
  ['who isn’t of age gets nothing', 'wine', false, 0],
  ['a turn may win nothing', 'nothing', true, 0],
  ['an adult gets it', 'wine', true, 1],
])('%s', async (_, award, IsOver18, coupons) => {
  // The draw is written straight into the account, so chance has no part in the outcome.
  gamesOf(account).Drawn[3] = award
  await receive(IsOver18, SpinDaBottle)
  expect(wonBy(account)).toBe(coupons)
})

// inkOn reads six digits after a sign and takes anything else for black. An unconverted "#fff"
// would therefore get white words on white; as "#ffffff" it gets dark ones.
test('a colour without its sign or with three digits is one, and white words never stand on none', () => {
  expect(['#F0D272', ' f0d272 ', '#fff', 'amarelo', ''].map(text => colour.read(text))).toEqual(['#F0D272', '#f0d272', '#ffffff', '', ''])
})

// Campaign 9 is yet to begin, and 3 is the one that SpinDaBottle plays above.
test('nobody plays a campaign that hasn’t begun, or another game’s', async () => {
  for (const GamingCampaignId of [9, 3])
    expect(await Roulette.GetGamingAwards({ GamingCampaignId })).toMatchObject({ HasOngoingCampaign: false, WithAwards: false })
})

// Each end is the first angle that shows the wanted place after at least five full turns. From -12
// that means 1788 or more: 1800 for 0°, and for -90°, which is 270°, not 1710 but 2070.
test.each([
  [-12, 0, 1800],
  [-12, -90, 2070],
  [1800, 0, 3600],
  [22, 45, 1845],
])('from %i° a turn that ends at %i° goes on to %i°', (from, angle, end) => {
  expect(turnTo(from, angle)).toBe(end)
})

// A prize shows one and the same sign throughout; a turn without a prize shows three that differ.
test.each([
  [{ CustomId: 4, IsNoReward: false }, 1],
  [{ CustomId: 1, IsNoReward: false }, 1],
  [{ CustomId: 6, IsNoReward: true }, 3],
])('the reels stop on %o with %i different signs', (award, different) => {
  expect(new Set(endOf(award)).size).toBe(different)
})

const tap = async (text: string) =>
  (
    await vi.waitFor(() => {
      // The whole text must match, so "Rodar" doesn't find "Rodar outra vez". A disabled button is
      // waited for until it can be pressed.
      const button = [...root.querySelectorAll('button')].find(({ textContent, disabled }) => textContent === text && !disabled)
      if (!button) throw new Error(`no ${text} in ${root.textContent}`)
      return button
    })
  ).click()

/** The wheel stands on a prize, which doesn't get through until the network is back. */
function win() {
  // Every media query matches, the wish for less movement too, so move() returns at once and the
  // wheel needs no animation.
  globalThis.matchMedia = (() => ({ matches: true })) as never
  // Only where the DOM has no showModal of its own. The tests look for dialog[open], so setting
  // the property is enough.
  HTMLDialogElement.prototype.showModal ??= function () {
    this.open = true
  }
  gamesOf(account).Drawn[1] = 'gelado'
  const { send } = transport
  // Only the receiving fails. The campaign and the draw still come, so the wheel can be played and
  // just its end stays open.
  transport.send = async (address, request) => {
    if (address.endsWith('ReceiveAward')) throw new Error('no network')
    return send(address, request)
  }
  // The network has to be back before settle runs, or the open step would fail once more.
  return () => {
    transport.send = send
    return settle()
  }
}

test('whom the campaign lets play no more is offered no turn, whatever is drawn', async () => {
  const { send } = transport
  transport.send = async (address, request) => {
    const reply = await send(address, request)
    if (!address.endsWith('GetGamingCampaign')) return reply
    // The draw is there first.
    await new Promise(done => setTimeout(done, 50))
    // The old reply serves as the options, which keeps its status and headers while the body says
    // that the user can't play. The draw still holds an award, so a screen that went by the draw
    // alone would offer a turn.
    return new Response(JSON.stringify({ ...(await reply.json()), UserCanPlay: false }), reply)
  }
  render(<StoreWheel.View inputs={{}} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain('Passe por cá noutro dia'))
})

test('a prize that doesn’t get through is no win yet, and arrives by itself', async () => {
  const getBack = win()
  render(<Wheel.View inputs={{ GamingCampaignId: 1 }} />, root)
  await tap('Rodar')
  // Play stops waiting after a while and clears IsSpinning. Only then does Waiting return the open
  // step, and the title sent with it turns the call into this one.
  await vi.waitFor(() => expect(root.textContent).toContain('O prémio está guardado'))
  expect([root.querySelector('dialog[open]'), wonBy(account)]).toEqual([null, 0])
  await getBack()
  // Play was still waiting for the step's end. Now that it has one, Show opens the sheet with the
  // award that was kept.
  expect((await find('dialog[open]')).textContent).toContain('Um gelado')
  expect(wonBy(account)).toBe(1)
})

test('a turn without a prize promises none while its end is on its way, whatever editors call it', async () => {
  // The send taken here is the one that win() has just put in, so ReceiveAward goes on failing
  // beneath the change below. getBack removes both at once.
  const getBack = win(),
    { send } = transport
  transport.send = async (address, request) => {
    const reply = await send(address, request)
    if (!address.endsWith('GetGamingAwards')) return reply
    const answer = await reply.json()
    // The title is there to mislead: nameOf empties it for a turn without reward, so IsUnclaimed
    // stays false and the call doesn't speak of a safe prize.
    Object.assign(answer.GamingAwards.GamingAwardWinner, { IsNoReward: true, Title: 'Sem prémio' })
    return new Response(JSON.stringify(answer), reply)
  }
  render(<Wheel.View inputs={{ GamingCampaignId: 1 }} />, root)
  await tap('Rodar')
  await vi.waitFor(() => expect(root.textContent).toContain('Por hoje é tudo'))
  await getBack()
})

test('whoever comes back to a game whose prize is on its way finds it there, and no other turn', async () => {
  const getBack = win()
  // Opens a step as a play would and leaves it, before the screen is there. Its title is what
  // marks a prize as on its way.
  claim(playOf(Roulette), { GamingCampaignId: 1, Title: 'Um gelado' }).leave()
  render(null, root)
  render(<Wheel.View inputs={{ GamingCampaignId: 1 }} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain('O prémio está guardado'))
  // While a prize is unclaimed, insteadOfPlay puts a note where the button would be.
  expect(root.textContent).not.toContain('Rodar')
  await getBack()
  // The end of an earlier visit's play opens no sheet: PlayEnded reads the sources again, and they
  // say that today's turn is used.
  await vi.waitFor(() => expect(root.textContent).toContain('Passe por cá noutro dia'))
})

test('a game for the prize goes on for whoever leaves and comes back, and its turns count on with other cards', async () => {
  globalThis.matchMedia = (() => ({ matches: true })) as never
  await LocalGamingCampaigns.replaceAll([{ GamingCampaignId: 2, GamingCampaignTypeId: GamingCampaignType.memoryGame, CanPlay: true }])
  const open = async () => {
    // Taking the old screen down first means that whatever the new one still knows was kept
    // outside it.
    render(null, root)
    render(<MemoryGame.View inputs={{ GamingCampaignId: 2, IsFromDeepLink: false }} />, root)
    ;(await find('dialog[open] footer button')).click()
    await vi.waitFor(() => expect(root.textContent).toContain('A valer'))
  }
  const turns = () => root.querySelector('p b')!.textContent
  // This counts cards, not pairs, so one pair found gives 2.
  const found = () => root.querySelectorAll('[aria-label$="par encontrado"]').length
  await open()
  const pictures = [...root.querySelectorAll('[aria-label^="Carta"] span + span img')].map(picture => picture.getAttribute('src'))
  // Cards are numbered from 1, places in the list from 0. If the first picture comes again at
  // place 5, its partner is card 6.
  for (const card of [1, pictures.lastIndexOf(pictures[0]!) + 1]) (await find(`[aria-label^="Carta ${card},"]`)).click()
  await vi.waitFor(() => expect([turns(), found()]).toEqual(['1', 2]))
  await open()
  await vi.waitFor(() => expect([turns(), found()]).toEqual(['1', 2]))
  ;(await find('[aria-label="Baralhar de novo"]')).click()
  ;(await find('dialog[open] footer button + button')).click()
  // Shuffling lays out new cards but keeps the turn already used; otherwise it would be a way to
  // start the count again.
  await vi.waitFor(() => expect([turns(), found()]).toEqual(['1', 0]))
})

test.each([
  ['too many turns', 31, 'Foi por pouco!'],
  ['a prize, where the campaign allows it', 7, 'Parabéns, ganhou!'],
])('after %s, a second game for the prize begins at nought', async (_, Flips, end) => {
  const screens = { MemoryGame: async () => ({ default: MemoryGame }) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  const { id } = runningCampaigns().find(({ type }) => type === 'memoryGame')!
  // Two cards with one Id make a single pair. The first already lies open, so a tap on card 2 ends
  // the game.
  const MGBoard = [1, 1].map(Id => ({ Id, ImgSource: '' }))
  Object.assign(ForThePrize, { Day: today(), Flips, MGBoard, Turned: [0], Found: [] })
  // The phone has to know the campaign before the screen opens.
  await OfflineDataSync('Vouchers')
  await go('MemoryGame', {}, 'None')
  ;(await find('dialog[open] footer button')).click()
  ;(await find('[aria-label^="Carta 2,"]')).click()
  await vi.waitFor(() => expect(root.querySelector('dialog[open]')?.textContent).toContain(end), 4000)
  // The back end forgets today's play, and the sync tells the phone. Without both there would be
  // no second game on the same day.
  delete gamesOf(account).Played[id]
  await syncInBackground('Vouchers')
  // The screen asks the phone next, and is answered first.
  await new Promise(done => setTimeout(done))
  await CheckCanPlay_All_GamificationV2()
  ;(await find('dialog[open] footer button:last-child')).click()
  await new Promise(done => setTimeout(done, 50))
  // It still says that while it slides out.
  expect(root.textContent).toContain(end)
  // Turns and time begin again, while the game is still one for the prize.
  await vi.waitFor(() => expect(root.textContent).toContain('0 jogadas0:00 tempoA valer'))
})

test('a prize that the phone has opens without a network', async () => {
  // This screen shows nothing but the id it was given, so the page's text proves which coupon was
  // opened.
  const Opened = screen(record({ CouponId: text() }), class extends Screen<{ CouponId: string }> {}, ({ inputs }) => inputs.CouponId)
  const screens = { CouponDetail: async () => ({ default: Opened }) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  gamesOf(account).Drawn[1] = 'gelado'
  const won = await receive()
  // The coupon must reach the phone while there is still a network; from the next line on every
  // request fails.
  await OfflineDataSync('Vouchers')
  transport.send = () => Promise.reject(new TypeError('Failed to fetch'))
  await seeCoupon(won)
  expect(root.textContent).toBe(won.CouponId)
})

test('a game that stays open over night can be played on the next day', async () => {
  const screens = { MemoryGame: async () => ({ default: MemoryGame }) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  const { id } = runningCampaigns().find(({ type }) => type === 'memoryGame')!
  gamesOf(account).Played[id] = today()
  await OfflineDataSync('Vouchers')
  await go('MemoryGame', {}, 'None')
  await vi.waitFor(() => expect(root.textContent).toContain('Hoje já jogou pelo prémio'))
  // The real time is read once, before the mock takes over, so the clock stands still exactly 24
  // hours ahead.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000)
  // The end of a sync leads a GameScreen to TurnToNewDay, which compares the day the screen was
  // made with today.
  TriggerOfflineDataSync('Vouchers')
  await vi.waitFor(() => expect(root.textContent).toContain('Hoje joga por um prémio'))
  vi.restoreAllMocks()
})

test('a game for the prize wins it also when its campaign ends before the last pair is found', async () => {
  const screens = { MemoryGame: async () => ({ default: MemoryGame }) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  const campaign = runningCampaigns().find(({ type }) => type === 'memoryGame')!,
    { days } = campaign
  const MGBoard = [1, 1].map(Id => ({ Id, ImgSource: '' }))
  Object.assign(ForThePrize, { Day: today(), Flips: 7, MGBoard, Turned: [0], Found: [] })
  await OfflineDataSync('Vouchers')
  await go('MemoryGame', {}, 'None')
  ;(await find('dialog[open] footer button')).click()
  campaign.days = [-12, -1]
  TriggerOfflineDataSync('Vouchers')
  // The last pair may be turned only once the phone itself no longer lists the game; before that
  // the test would prove nothing about an ended campaign.
  await vi.waitFor(async () => expect((await CheckCanPlay_All_GamificationV2()).Out_CanPlayMemoryGame).toEqual([]))
  await new Promise(done => setTimeout(done, 50))
  ;(await find('[aria-label^="Carta 2,"]')).click()
  await vi.waitFor(() => expect(root.textContent).toContain('Parabéns, ganhou!'), 4000)
  // Later tests need the campaign running again.
  campaign.days = days
})

test('a prize that stands there over night leaves the next day its turn', async () => {
  const getBack = win()
  // A router is needed here, since TurnToNewDay goes back to the game's start and so navigates.
  startRouter({
    screens: { Roulette: async () => ({ default: Wheel }) },
    root,
    onExit: vi.fn(),
    onCrash: vi.fn(),
    whenAnswered: async () => {},
  })
  await go('Roulette', { GamingCampaignId: 1 }, 'None')
  await tap('Rodar')
  await vi.waitFor(() => expect(root.textContent).toContain('O prémio está guardado'))
  await getBack()
  await find('dialog[open]')
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000)
  // An open sheet keeps IsOver false, so this sync leaves the screen and its prize alone although
  // the day has changed.
  await OfflineDataSync('Vouchers')
  // Closing runs TurnToNewDay once more. With the sheet gone and yesterday's result still there,
  // IsOver is true and the game opens afresh.
  await tap('Fechar')
  // The tap is the check: it fails unless a button for a new turn can be pressed.
  await tap('Rodar')
  vi.restoreAllMocks()
})
