/*
 * Keeps each cardholder's stamps and the rewards they were exchanged for. Purchases add stamps,
 * RedeemStampBook turns a full book into an award, and OfferStamps moves stamps to another
 * account. Both data sets at the top read the same account part, so the app sees the new counts
 * and the award's coupon when it next syncs.
 */
import { CheckStampsReceiver, OfferStamps, RedeemStampBook } from '../../src/contracts/endpoints/stamps'
import { Sync_StampsBookCampaignRec, Sync_VouchersRec } from '../../src/contracts/records/Velmora_CS'
import { today, type Day } from '../../src/runtime/dates'
import type { Of } from '../../src/runtime/record'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { addTo } from '../runtime/dataSets'
import { allows, tooOften } from '../runtime/limits'
import { awardCoupon, stampBookOf, stampBooks, stampsFor } from './stamps.content'
import type { Account } from '../runtime/cardholder'
import type { Caller } from '../runtime/sessions'
import { state } from '../runtime/state'
import type { BrandCode } from '../programme/brands'
import type { Line } from '../purchases/trolley'

/**
 * The starting stamps are copied, so collecting doesn't change the object they came from. Awards
 * only ever grows here, and the coupon Ids rely on that.
 */
export const stampsOf = accountPart('stampBooks', ({ stamps }) => ({
  /** By book. */
  Collected: { ...stamps } as Record<string, number>,
  Awards: [] as { Book: number; Day: Day }[],
}))

/** Whoever shows the card gets a purchase's stamps. */
export function collectStamps(account: Account, brand: BrandCode, lines: Line[]) {
  const { Collected } = stampsOf(account)
  // A book without stamps yet has no entry, hence the 0.
  for (const [book, stamps] of stampsFor(brand, lines)) Collected[book] = (Collected[book] ?? 0) + stamps
}

addTo(Sync_StampsBookCampaignRec, 'stampBooks', account => ({ Sync_StampsBookDetails: stampBooks(stampsOf(account).Collected) }))

/**
 * The place in Awards makes the Id: the first is 950001, the third 950003. Removing an award would
 * give the later ones other Ids.
 */
const couponIdOf = (place: number) => 950_001 + place

/** An award waits among the coupons until it is fetched. */
addTo(Sync_VouchersRec, 'stampBooks', account => ({
  Sync_VouchersDetails: stampsOf(account).Awards.flatMap(({ Book, Day }, at) => {
    // An award whose book is no longer found gives no coupon, but it still holds its place, so the
    // others keep their Ids.
    const book = stampBookOf(Book)
    return book ? awardCoupon(book, couponIdOf(at), Day) : []
  }),
}))

answer(RedeemStampBook, ({ StampsBookCampaignId }, { account, say }) => {
  const { Collected, Awards } = stampsOf(account),
    book = stampBookOf(Number(StampsBookCampaignId))
  // An unknown book reads as 0 here and is refused by the next condition.
  const collected = Collected[book?.id ?? 0] ?? 0
  if (!book || collected < book.stamps)
    return {
      ErrorMessage: 'The book is not full',
      FriendlyErrorMessage: say('Ainda faltam selos para este prémio.', 'This reward still needs more stamps.'),
    }
  // Only the price of the book is taken: with 23 stamps and a book of 20, 3 stay for the next one.
  Collected[book.id] = collected - book.stamps
  Awards.push({ Book: book.id, Day: today() })
  // Must follow the push: the last place is now this award's, so the reply names the same coupon
  // Id that the data set will send.
  const { CouponId, InsigniaId } = awardCoupon(book, couponIdOf(Awards.length - 1), today())
  return { Success: true, CouponId, InsigniaId }
})

/** Who is given stamps, or why nobody is. */
function receiverOf({ CountryCode, PhoneNumber, BrevantaCard }: Of<typeof CheckStampsReceiver.inputs>, { account, say }: Caller) {
  // Nobody finds out here, number by number, who has a card.
  if (!allows(`stamps of ${account.CardNumber}`, 20, 60)) return { fault: tooOften(say) }
  // A card number, if given, decides alone. Otherwise the phone number and its country code must
  // both match, since the same number can exist in two countries.
  const receiver = state.accounts.find(other =>
    BrevantaCard ? String(other.CardNumber) === BrevantaCard : other.PhoneNumber === PhoneNumber && other.PhoneCountryCode === CountryCode,
  )
  if (!receiver)
    return {
      fault: say(
        'Não encontrámos ninguém com este número. Confirme-o com quem vai receber.',
        'We found nobody with this number. Check it with the person you’re giving them to.',
      ),
    }
  return receiver === account ? { fault: say('Este número é o seu.', 'This number is your own.') } : { receiver }
}

// The check moves nothing. No message means that the receiver was found.
answer(CheckStampsReceiver, (given, caller) => ({ FriendlyErrorMessage: receiverOf(given, caller).fault }))

answer(OfferStamps, ({ StampsBookCampaignId, Stamps, ...given }, caller) => {
  // `given` keeps the fields that name the receiver, in the form that receiverOf takes.
  const book = stampBookOf(Number(StampsBookCampaignId)),
    own = stampsOf(caller.account).Collected
  // One's own stamps are checked first, so an offer that can't be met ends before any search for
  // the receiver, and says nothing about whether that number has a card.
  if (!book || Stamps < 1 || (own[book.id] ?? 0) < Stamps)
    return { FriendlyErrorMessage: caller.say('Não tem tantos selos para oferecer.', 'You don’t have that many stamps to give.') }
  // Looked up again, even if the app has just used CheckStampsReceiver: the earlier answer isn't
  // relied on.
  const { receiver, fault } = receiverOf(given, caller)
  if (!receiver) return { FriendlyErrorMessage: fault }
  const others = stampsOf(receiver).Collected
  // Nothing is awaited between taking and giving, so no other request sees stamps that are in
  // neither book. Giving 5 of 12 to somebody with none leaves 7 and 5.
  own[book.id]! -= Stamps
  others[book.id] = (others[book.id] ?? 0) + Stamps
  return { Success: true }
})
