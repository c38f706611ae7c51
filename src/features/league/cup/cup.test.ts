// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../../../backend/runtime/cardholder'
import { phoneOf } from '../../../../backend/server'
import { state } from '../../../../backend/runtime/state'
import { letIn } from '../../../../tests/area'
import { Checkout, GetCupFixtureByID, GetTicketsFromSector, PayTickets, PutInCart } from '../../../contracts/endpoints/cup'
import { isDocumentNumber, isHolderName } from '../../../contracts/identityNumber'
import { BL_CupGameTicketRec } from '../../../contracts/records/SoccerLeague_CS'
import { transport } from '../../../runtime'

const once = () => ({ reference: crypto.randomUUID() })

/**
 * The second account from `letIn`. Tests act as its holder by setting `transport.send` to
 * `phoneOf(other)`.
 */
let other: Account
beforeEach(() => {
  ;[, other] = letIn()
})

const game = { GameId: 3011, DeviceId: 'phone' }
/**
 * The team follows from the game: 5 for 3012, otherwise 1. A refused choice comes back as an
 * outcome, not as an exception.
 */
const put = (Sector: number, Tickets: number, GameId = game.GameId) =>
  PutInCart({ ...game, GameId, TeamId: GameId === 3012 ? 5 : 1, Sector, Tickets }, once())
/**
 * Names the whole cart at once, matching holders to tickets by position. It needs at least as many
 * holders as there are tickets, or `holders[at]` is undefined and the helper throws.
 */
const name = async (...holders: [Name: string, CC: string][]) => {
  const { CupGameTicketList } = await Checkout.GetFixtures(game)
  return (
    await Checkout.UpdateTicketCart({
      ...game,
      BL_CupGameTicket: CupGameTicketList.map((row, at) =>
        BL_CupGameTicketRec({
          ...row,
          IsCitizenCard: true,
          Name: holders[at]![0],
          CC: holders[at]![1],
          IsNameValid: true,
          IsCCValid: true,
        }),
      ),
    })
  ).IsSuccess
}
/**
 * Reads the amount afresh just before paying, so a refusal in these tests doesn't come from an
 * outdated sum.
 */
const pay = async () => PayTickets({ ...game, Amount: (await Checkout.GetFixtures(game)).Amount }, once())
/**
 * Typed untidily on purpose, one with spaces and one in small letters. The cart is later expected
 * to return them as 132874564ZX7 and 118620937ZZ7.
 */
const rui: [string, string] = ['Rui Tavares', '13287456 4 ZX7'],
  ana: [string, string] = ['Ana Sousa', '118620937zz7']

// Two words are needed, and spaces around them don't count: "Ana S" passes within its padding,
// while "Anas" stays one word however many spaces follow.
test.each([
  ['Ana', false],
  [' Ana S ', true],
  ['Anas   ', false],
  ['     ', false],
])('"%s" names a holder: %s', (name, is) => expect(isHolderName(name)).toBe(is))
// ZX5 and ZX4 differ in their last digit alone, so a citizen's card is checked by more than its
// pattern. Small letters and spaces are accepted for both kinds of document.
test.each([
  ['12345678 9 ZX5', true, true],
  ['123456789zx5', true, true],
  ['12345678 9 ZX4', true, false],
  ['12345678', true, false],
  ['P482016', true, false],
  ['p 482016', false, true],
  ['P4', false, false],
])('%s is the number of a document, a citizen’s card: %s', (number, isCitizenCard, is) =>
  expect(isDocumentNumber(number, isCitizenCard)).toBe(is),
)

// Sector 3 is sold out, in 11 two places are left; of 3012 the cardholder has two tickets, and 151 is no game of the cup.
test.each([
  [1, 4, 3011, true],
  [1, 5, 3011, false],
  [1, 0, 3011, false],
  [3, 1, 3011, false],
  [11, 2, 3011, true],
  [11, 3, 3011, false],
  [99, 1, 3011, false],
  [1, 2, 3012, true],
  [1, 3, 3012, false],
  [1, 1, 151, false],
])('sector %i, %i tickets for game %i: %s', async (sector, tickets, id, is) =>
  expect(await put(sector, tickets, id)).toMatchObject({ Success: is, IsOutOfStock: !is }),
)

test('each ticket has a holder with a document of their own, and whoever asks learns only of the numbers they typed', async () => {
  await put(11, 2)
  expect((await GetTicketsFromSector({ GameId: game.GameId })).CupGameSector.find(({ Sector }) => Sector === 11)!.PlacesLeft).toBe(0)
  // The places are held but have no holders yet, so payment fails without the cart having expired.
  expect(await pay()).toMatchObject({ Success: false, IsExpired: false })
  // Refused in turn: the same person twice, a name of one word, and a number too short for a
  // citizen's card.
  expect([await name(rui, rui), await name(rui, ['Ana', ana[1]]), await name(rui, ['Ana Sousa', '1'])]).toEqual([false, false, false])
  expect(await name(rui, ana)).toBe(true)
  // The phone gets back what was typed, but nobody finds it where the programme remembers.
  expect((await Checkout.GetFixtures(game)).CupGameTicketList).toMatchObject([{ CC: '132874564ZX7' }, { CC: '118620937ZZ7' }])
  expect(JSON.stringify(state)).not.toMatch(/132874564|118620937/)
  const { TicketList } = await pay()
  expect(TicketList).toMatchObject([
    { Name: rui[0], Sector: '11', Seat: '1', Side: 'Monte Alvo' },
    { Name: ana[0], Seat: '2' },
  ])
  expect(JSON.stringify(TicketList)).not.toMatch(/13287456/)

  // From here on the other cardholder asks. Of two typed numbers they learn that Rui's is in use,
  // and without typing one they learn nothing.
  transport.send = phoneOf(other)
  const asked = async (...Typed: string[]) =>
    (await Checkout.CheckCCInUse({ GameId: game.GameId, Typed })).CupBlackList.map(({ ClientId }) => ClientId)
  expect([await asked(), await asked('123456789ZX5'), await asked('132874564ZX7', '123456789ZX5')]).toEqual([[], [], ['132874564ZX7']])
  await put(1, 1)
  // Rui already has a ticket for this game, so a different account can't name him for another.
  expect(await name(rui)).toBe(false)
})

test('only what is in the cart can be confirmed: neither a holder nor a sum of before', async () => {
  await put(1, 2)
  const before = await Checkout.GetFixtures(game)
  // Keeps both rows as they were before the deletion, now with valid holders, so that the removed
  // ticket is the reason for the refusal below.
  const [first, second] = before.CupGameTicketList.map((row, at) => ({ ...row, Name: [rui, ana][at]![0], CC: [rui, ana][at]![1] }))
  await Checkout.DeleteSelectedTicket({ CupGamesTicketsId: second!.TicketId })
  const nameAll = (...BL_CupGameTicket: (typeof before)['CupGameTicketList']) => Checkout.UpdateTicketCart({ ...game, BL_CupGameTicket })
  // One removed ticket makes the whole update fail; the remaining one alone is accepted.
  expect([await nameAll(first!, second!), await nameAll(first!)]).toEqual([{ IsSuccess: false }, { IsSuccess: true }])
  // This sum still covers two tickets while the cart holds one, and the mismatch is reported as
  // expired.
  expect(await PayTickets({ ...game, Amount: before.Amount }, once())).toMatchObject({ Success: false, IsExpired: true })
  // A choice that fails leaves what is held.
  expect(await put(3, 1)).toMatchObject({ IsOutOfStock: true })
  expect((await pay()).TicketList).toHaveLength(1)
})

test('a cart that ran out is empty, its places are free, and nobody takes a ticket out of another’s', async () => {
  // Takes the last two places of sector 11, so the other cardholder can succeed at the end only if
  // these were released.
  await put(11, 2)
  const [first] = (await Checkout.GetFixtures(game)).CupGameTicketList
  const mine = transport.send
  transport.send = phoneOf(other)
  expect(await Checkout.DeleteSelectedTicket({ CupGamesTicketsId: first!.TicketId })).toEqual({ IsSuccess: false })
  transport.send = mine
  // Emptying a cart by deleting its one ticket must also end the reservation on this phone.
  await put(1, 1, 3012)
  const last = { ...game, GameId: 3012 }
  await Checkout.DeleteSelectedTicket({ CupGamesTicketsId: (await Checkout.GetFixtures(last)).CupGameTicketList[0]!.TicketId })
  expect(await GetCupFixtureByID(last)).toMatchObject({ HasTicketsReservedToDeviceId: false })
  // Eleven minutes is just past the ten for which places are held. Faking `Date` alone leaves real
  // timers running for the awaited calls.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 })
  expect((await Checkout.GetFixtures(game)).CupGameTicketList).toEqual([])
  expect(await pay()).toMatchObject({ IsExpired: true })
  transport.send = phoneOf(other)
  expect(await put(11, 2)).toMatchObject({ Success: true })
  vi.useRealTimers()
})
