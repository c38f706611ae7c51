/*
 * Lives through 64 days with a faked clock and keeps its own books beside the app's. Each day it
 * moves the date, syncs, compares last days with those noted the evening before, books what ended
 * or was renewed, and checks the balance. Then it acts: it waters, tops up, buys or claims a
 * coupon afterwards. At the end the purchases and savings are compared with what was noted on the
 * way.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { sell } from '../backend/development/till'
import { GetPointsAndStoreCoupons } from '../src/contracts/endpoints/couponStore'
import { Get_FoodFest } from '../src/contracts/endpoints/festival'
import { GetGamingCampaigns2 } from '../src/contracts/endpoints/games'
import { Get_Savings_LM } from '../src/contracts/endpoints/profile'
import { AssociateAudit, GetRecoveryVouchers, GetTransactionDetail } from '../src/contracts/endpoints/purchases'
import { GenerateCheckout_ } from '../src/contracts/endpoints/till'
import { Create_Subscriptions } from '../src/contracts/endpoints/topUp'
import { GetEnvSustainabilities, LOG_Watering } from '../src/contracts/endpoints/tree'
import { GetZefiSegment } from '../src/contracts/endpoints/zefi'
import { engine } from '../src/localdb/inMemory'
import { addDays, type Day, dayOf, sum, today } from '../src/runtime'
import { findBalance } from '../src/services/balance'
import { OfflineDataSync } from '../src/sync/run'
import { letIn } from './area'

/** Christmas, another year, and campaigns that end and come again. */
const days = Array.from({ length: 64 }, (_, number) => addDays('2026-12-14', number))

/**
 * Without a zone the time is read as local. Noon keeps well away from midnight, where a small
 * shift would change the day.
 */
const moveTo = (day: Day) => vi.setSystemTime(new Date(`${day}T12:00`))
// Only Date is faked. Timers go on for real, so whatever waits on them still ends.
vi.useFakeTimers({ toFake: ['Date'] })
moveTo(days[0]!)
afterAll(() => void vi.useRealTimers())

const sync = () => OfflineDataSync('AccountInfo', 'Vouchers', 'Balance', 'StampsBook', 'Transactions')
const read = async <T>(statement: string) => (await engine).database.selectObjects(statement) as T[]
const step = () => ({ reference: crypto.randomUUID() })

/** The last day of all that the app names one for, as the phone keeps it or a screen asks for it. */
async function lastDays() {
  // Parts of the balance count only while nothing of them is spent, so a purchase takes those it
  // touches out of the comparison.
  const kept = await read<{ what: string; until: Day }>(`
    select 'coupon ' || CouponId as what, DueDate as until from LocalVoucher where DueDate >= '${today()}'
    union select 'stamps ' || Id, EndDate from LocalStampBook
    union select 'top-up', TopUpEndDate from LocalTopUp
    union select 'balance ' || Code, substr(Date, 1, 10) from LocalAccountBalanceItemsDetail where AmountUseable = Amount`)
  // Points and club name the day on which something changes, so the last day is the one before: a
  // reset on 1 January gives 31 December.
  return new Map([
    ...kept.map(({ what, until }) => [what, until] as const),
    ...(await GetGamingCampaigns2()).GamingArea.map(({ Name, EndDate }) => [Name, EndDate] as const),
    ['festival', (await Get_FoodFest()).FoodFest.EndDate],
    ['points', addDays(dayOf((await GetPointsAndStoreCoupons()).NextPointsResetDate), -1)],
    ['club', addDays((await GetZefiSegment()).ZefiSegment.ZefiSegments.FutureUpdateDate, -1)],
  ])
}

/** With the two coupons that end first, and sometimes with the balance. */
async function buy(amount: number, balance: number, count = 2) {
  // Only coupons that have begun and not yet ended are chosen, both days included.
  const coupons = await read(`select CouponId from LocalVoucher where InsigniaId = 1 and CouponType = ''
    and StartDate <= '${today()}' and DueDate >= '${today()}' order by DueDate limit ${count}`)
  const { Response } = await GenerateCheckout_({ VouchersToUseListJSON: JSON.stringify(coupons) })
  const { saved, used } = sell(Response.CheckoutCode, amount, { balance })!
  // The purchase happens at the till, so the phone's table has it only after a sync. The query
  // below relies on that to find the newest entry.
  await sync()
  const [{ id }] = (await read(
    'select TransactionApiId as id from LocalTransaction order by Date desc, TransactionApiId desc limit 1',
  )) as [{ id: string }]
  return { id, amount, saved, used }
}

test('after two months every sum is right to the cent, and every last day was the last', async () => {
  letIn()
  const savings = async () => sum((await Get_Savings_LM()).Savings.map(({ Amount }) => Amount)),
    savedBefore = await savings()
  const wrong: string[] = [],
    bought: Awaited<ReturnType<typeof buy>>[] = []
  // The expected balance is carried along by hand from here. The empty map means that the first
  // day has nothing to compare.
  let balance = 42.85,
    before = new Map<string, Day>()

  for (const [number, day] of days.entries()) {
    moveTo(day)
    await sync()
    const now = await lastDays()
    // Until its last day a thing has to keep that date, and afterwards it must not. With 31
    // December as the end, the date must still be there on the 31st; on 1 January it has to be
    // gone or replaced by a new one. Days are written year first, so comparing them as text puts
    // them in order.
    for (const [what, until] of before)
      if (until >= day !== (now.get(what) === until)) wrong.push(`${day}: ${what} until ${until}, now ${now.get(what)}`)

    // True only on the first day after the end, because the map is replaced each evening.
    const hasEnded = (what: string) => before.has(what) && before.get(what)! < day
    if (hasEnded('top-up')) balance = sum([balance, 50])
    if (hasEnded('points')) expect((await GetPointsAndStoreCoupons()).Points).toBe(0)
    // This has to be asked before today's watering further down, which would count for the new
    // round.
    if (hasEnded('Salve o Planeta')) expect((await GetEnvSustainabilities()).Waterings).toBe(0)
    const ends = await read<{ Amount: number }>(`select Amount from LocalTransaction where Date = '${day}' and TransactionReason <> ''`)
    balance = sum([balance, ...ends.map(({ Amount }) => Amount)])
    // All of it can be spent, also on the day of a renewal.
    expect([day, await findBalance()]).toMatchObject([day, { Value: balance, Later: { Amount: 0 } }])

    await LOG_Watering()
    if (number === 1) {
      const TopUP_CreateSubscriptions = {
        Level: 'TOP5',
        Level_code: '5P',
        Amount: 50,
        Recurring: true,
        External_code: '',
        External_level_code: '',
      }
      expect((await Create_Subscriptions({ TopUP_CreateSubscriptions }, step())).Success).toBe(true)
      balance = sum([balance, 50])
      await sync()
    }
    if (number % 3 === 0) {
      // On day 3 this is 23.35 with 7.77 paid from the balance, on day 6 it is 26.35 with nothing
      // from it. The purchase on day 0 goes without coupons, which leaves it open for the claim on
      // day 15.
      const purchase = await buy(20.35 + number, number % 2 ? 7.77 : 0, number ? 2 : 0)
      balance = sum([balance, purchase.saved, -purchase.used])
      bought.push(purchase)
    }
    // The first one had no coupon: until its last day it can get one, which may be over by now.
    if (number === 15) {
      const [first] = bought as [(typeof bought)[number]]
      const receipt = { TransactionDate: days[0]!, InsigniaId: 1, AuditTrailNumber: first.id, TransactionValue: first.amount }
      const { ListVouchers } = await GetRecoveryVouchers({ ...receipt, Brand: 'BREVANTA' })
      // Picks coupons that were over before today, though they may still be claimed for the old
      // purchase.
      const Vouchers = ListVouchers.filter(({ DueDate }) => DueDate < day).map(({ VoucherId }) => VoucherId)
      const { IssuedBalance, NewTransactionId } = await AssociateAudit({ ...receipt, Vouchers: Vouchers.slice(0, 1) }, step())
      expect(IssuedBalance).toBeGreaterThan(0)
      balance = sum([balance, IssuedBalance])
      // The claim gives the purchase a new id. Changing the object in place updates the list too,
      // so the last loop asks for the new id and the higher saving.
      Object.assign(first, { id: NewTransactionId, saved: sum([first.saved, IssuedBalance]) })
      await sync()
    }
    // Noted after the day's purchases and claims, so that tomorrow's comparison sees only what the
    // change of date does.
    before = await lastDays()
  }

  // Deviations are gathered over all days and shown together, instead of ending the walk at the
  // first.
  expect(wrong).toEqual([])
  for (const { id, amount, saved, used } of bought)
    expect((await GetTransactionDetail({ TransactionApiId: id })).TransactionDetail).toMatchObject({
      Amount: amount,
      EarnedAmount: saved,
      UsedAmount: used,
    })
  expect(await savings()).toBe(sum([savedBefore, ...bought.map(({ saved }) => saved)]))
}, 60_000)
