/*
 * Plays a shop's till: a page posts a code and an amount, and sell turns them into a purchase on
 * the account whose session shows that code. It first checks everything, then works out goods and
 * savings, and only then uses up the code and coupons, moves the balance and records the purchase.
 * All of it happens in the shared state, so the order of the steps matters. The result goes back
 * to the page, or a 404 when there is no sale.
 */
import type { FastifyInstance } from 'fastify'
import { AccountTransactionType } from '../../src/contracts/records/tables'
import { Sync_TransactionsDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { now, today } from '../../src/runtime/dates'
import { roundTo } from '../../src/runtime/numbers'
import { billingOf } from '../account/billing'
import { collectStamps } from '../campaigns/stamps.answers'
import { creditPurchase, spend, useableBalance } from '../card/balance'
import { couponStoreOf, ownCouponsOf } from '../coupons/store'
import { brandOf, type BrandCode } from '../programme/brands'
import { stores } from '../programme/stores'
import type { Voucher } from '../coupons/coupons.content'
import { savingsOf, shelfOf, total } from '../coupons/savings'
import { countForChallenges } from '../purchases/challenges'
import { goods } from '../purchases/goods.content'
import { purchasesPartOf } from '../purchases/purchases'
import { trolleyOf } from '../purchases/trolley'
import { catchUp } from '../runtime/due'
import { type Session, state } from '../runtime/state'
import { topUpSaving } from '../card/topUp'

/** Whoever has chosen a coupon has come for what it is for, and for so much of it that it counts. */
const wantedFor = (coupons: Voucher[], brand: BrandCode) =>
  new Map(
    coupons.map(voucher => {
      // A coupon without conditions asks for one piece, and a shelf the brand doesn't have counts
      // with a price of 1.
      const { pieces = 1, least = 0 } = voucher.coupon,
        [, , price = 1] = goods[brand].find(([shelf]) => shelf === shelfOf(voucher)) ?? []
      // For a coupon that needs 2 pieces and at least 10 €, at 3.50 € each, 10 / 3.5 rounds up to
      // 3, so 3 pieces are wanted. Of two coupons for the same shelf, the later one decides.
      return [shelfOf(voucher), Math.max(pieces, Math.ceil(least / price))]
    }),
  )

/**
 * A purchase in one of the programme's own shops, paid with the code that a phone
 * shows: once, with the coupons that were chosen for it and what a top-up promises. So much of it comes off the balance, if there is
 * so much.
 */
export function sell(code: string, amount: number, { store = 'B3030', balance = 0 } = {}) {
  // Serves twice: as the test that finds the session, and below to get the checkout itself. An
  // expired code is like an unknown one.
  const shown = ({ Checkouts }: Session) => Checkouts?.find(({ CheckoutCode, Until }) => CheckoutCode === code && Until > now())
  const session = Object.values(state.sessions).find(shown)
  const account = state.accounts.find(({ CardNumber }) => CardNumber === session?.CardNumber)
  // Written as !(amount > 0) so that NaN, which an unreadable amount becomes, is refused as well.
  // Nothing has been changed up to here.
  if (!session || !account || !(amount > 0) || !stores.some(({ RentalStoreID }) => RentalStoreID === store)) return undefined
  catchUp(account)
  const { CouponIds } = shown(session)!,
    { Paid } = purchasesPartOf(account)
  const chosen = ownCouponsOf(account).filter(({ CouponId }) => CouponIds.includes(CouponId)),
    brand = brandOf(store)
  // No other kind of purchase has an 8 after its day. As texts the numbers sort like the sales.
  const TransactionApiId = `${today().replaceAll('-', '')}8${10_000 + Paid.length}${store.slice(1)}`
  const lines = trolleyOf(brand, amount, TransactionApiId, wantedFor(chosen, brand))
  const savings = savingsOf(chosen, { brand, day: today(), lines, CardNumber: account.CardNumber })
  // Only coupons that savingsOf returns count as used. One that was chosen but is missing there
  // isn't marked as used.
  const taken = [...savings.keys()]
  // A top-up gives its share of what is left to pay.
  const loaded = brand === 'BREVANTA' ? topUpSaving(account, amount - total(savings)) : 0
  // For 40 € with 4 € off by coupons, the top-up is reckoned on 36 €. Rounding removes the tiny
  // fractions that sums of decimals leave.
  const saved = roundTo(2, total(savings) + loaded)
  // Taking the checkout out of the session is what makes a code good for one sale only.
  session.Checkouts = session.Checkouts!.filter(({ CheckoutCode }) => CheckoutCode !== code)
  couponStoreOf(account).Used.push(...taken.map(({ CouponId }) => CouponId))
  // The smallest of the three limits holds: 30 € asked for, a purchase of 23.40 € and 12 € useable
  // give 12 €. If spend refuses, the sale goes on with nothing from the balance.
  const wished = roundTo(2, Math.min(balance, amount, useableBalance(account))),
    used = spend(account, wished) ? wished : 0
  // Comes after spend, so whatever this credits can't help to pay for the same purchase.
  creditPurchase(account, saved)
  collectStamps(account, brand, lines)
  // Amount is the full price, before coupons and balance; what those took off is kept beside the
  // row, as saved and used.
  const row = Sync_TransactionsDetailsRec({
    Date: today(),
    Amount: amount,
    RetailStoreId: store,
    TransactionTypeId: AccountTransactionType.compra,
    TransactionTypeLabel: 'Compra',
    PosID: '007',
    TransactionApiId,
  })
  // The push is handed over as a callback, so countForChallenges starts before the purchase stands
  // in Paid. Each push also moves the next TransactionApiId on: with 3 purchases its counter is
  // 10003, then 10004.
  countForChallenges(account, () => Paid.push({ code, store, saved, used, row, lines, taken, NIF: billingOf(account).NIF }))
  return { coupons: taken.length, saved, used, lines }
}

/** The till for whoever tries the app: type in what the phone shows. */
export async function shopTill(server: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return

  server.get('/development/till', (_, reply) =>
    reply.type('text/html')
      .send(`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>The till</title>
    <link rel="icon" href="/art/velmora.svg"><body style="font:18px system-ui;text-align:center;padding:24px;color-scheme:light dark">
    <h1>The till</h1><form><p><label>Code on the phone<br><input name="code" inputmode="numeric" required></label>
    <p><label>Purchase in €<br><input name="amount" value="23.40" required></label>
    <p><label>Of it from the balance, in €<br><input name="balance" value="0"></label><p><button>Sell</button></form><output></output>
    <script type="module">
      document.forms[0].onsubmit = async event => {
        event.preventDefault()
        const body = JSON.stringify(Object.fromEntries(new FormData(event.target)))
        const reply = await fetch('/development/till', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
        const { coupons, saved, used, lines } = await reply.json()
        const bought = lines?.map(({ pieces, name, paid }) => pieces + ' x ' + name + ' (' + paid + ' €)').join(', ')
        document.querySelector('output').textContent = reply.ok ? 'Sold: ' + bought + '. Coupons used: ' + coupons + ', saved: ' + saved + ' €, paid with the balance: ' + used + ' €' : 'Nobody has this code now.'
      }
    </script>`),
  )

  // The form sends texts, hence the conversions; blanks or dashes in a code are dropped, so "123
  // 456" becomes "123456". The form names no store, and undefined lets sell fall back to its
  // default.
  server.post<{ Body: { code: string; amount: string | number; store?: string; balance?: string | number } }>(
    '/development/till',
    async ({ body }, reply) =>
      sell(String(body.code).replaceAll(/\D/g, ''), Number(body.amount), { store: body.store, balance: Number(body.balance ?? 0) }) ??
      reply.code(404).send({ message: 'Nobody has this code now' }),
  )
}
