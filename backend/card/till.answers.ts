/*
 * Serves the phone while its owner stands at the till. It makes a short-lived code with a barcode,
 * and remembers it in the session with the coupons chosen for it. The phone then asks about that
 * code until a paid purchase carries it, and meanwhile learns which of its coupons have been used.
 * Balance that runs out on a certain day is listed here too.
 */
import { GetAccountBalancesDated } from '../../src/contracts/endpoints/balance'
import * as till from '../../src/contracts/endpoints/till'
import { addMinutes, formatDate, isNullDate, now } from '../../src/runtime/dates'
import { answer } from '../runtime/answer'
import { useableBalance } from './balance'
import { barcode } from '../runtime/barcode'
import { balanceOf } from '../runtime/cardholder'
import { couponStoreOf, ownCouponsOf } from '../coupons/store'
import { switches } from '../development/switches'
import { purchasesPartOf, storeName } from '../purchases/purchases'
import { randomDigits } from '../runtime/secrets'

answer(till.GetRebateStatus_, (_, { account }) => ({ CanUseRebate: useableBalance(account) > 0 }))

/**
 * Used both for when the session drops a code and for what the phone is told, so the two agree.
 */
const CodeExpirationMinute = 5

answer(till.GenerateCheckout_, async ({ VouchersToUseListJSON }, { account, session, say }) => {
  // The choice arrives as JSON text, and no text means no coupons. It is only used to filter the
  // account's own and used coupons below, so an id that belongs to neither is silently dropped.
  const chosen = VouchersToUseListJSON ? till.VouchersToUse.read(JSON.parse(VouchersToUseListJSON)) : []
  if (switches.IsAccountBlocked) return { IsBlockedAccount: true }
  if (switches.IsCodeRefused)
    return { ErrorMessage: say('Não foi possível gerar o código. Tente novamente.', 'Your code couldn’t be made. Please try again.') }
  // The code comes whatever else was sent along.
  const CouponIds = [...ownCouponsOf(account).map(({ CouponId }) => CouponId), ...couponStoreOf(account).Used].filter(id =>
    chosen.some(({ CouponId }) => CouponId === id),
  )
  const CheckoutCode = randomDigits(16)
  // A question whose answer is slow to come goes again: whichever answer the phone shows, the till takes its code.
  session.Checkouts = (session.Checkouts ?? []).filter(({ Until }) => Until > now())
  // Noted before the barcode is drawn, which is waited for: the code is already known to the
  // session when the answer leaves.
  session.Checkouts.push({ CheckoutCode, Until: addMinutes(now(), CodeExpirationMinute), CouponIds })
  return {
    WasCodeGenerated: true,
    Response: { CheckoutCode, RandomCode: randomDigits(4), CodeExpirationMinute },
    Barcode: Buffer.from(await barcode(CheckoutCode)).toString('base64'),
  }
})

answer(till.GetCheckoutPurchase, ({ CheckoutCode }, { account, session }) => {
  // The test for an empty code keeps a question without one from matching a purchase that has none
  // either.
  const purchase = purchasesPartOf(account).Paid.find(({ code }) => CheckoutCode && code === CheckoutCode)
  if (purchase) return { IsDone: true, Amount: purchase.row.Amount, SavedAmount: purchase.saved, RetailStoreName: storeName(purchase) }
  const { Used } = couponStoreOf(account),
    waiting = session.Checkouts?.find(checkout => checkout.CheckoutCode === CheckoutCode)
  // Not paid yet. A code that the session no longer holds gives an empty list.
  return { UsedCouponIds: waiting?.CouponIds.filter(id => Used.includes(id)) ?? [] }
})

// Lists only parts with a real end date and something left in them; the date is written into both
// descriptions.
answer(GetAccountBalancesDated, (_, { account }) => ({
  LocalAccountBalanceItems: balanceOf(account)
    .filter(({ Until, Value }) => !isNullDate(Until) && Value > 0)
    .map(({ Code, Description, DescriptionEN, Value, Until }) => ({
      Id: 0,
      Code,
      Value,
      Description: `${Description}, até ${formatDate(Until)}`,
      DescriptionEN: `${DescriptionEN}, until ${formatDate(Until)}`,
    })),
}))
