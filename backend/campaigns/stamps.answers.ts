import { OfferStamps, RedeemStampBook } from '../../src/contracts/endpoints/stamps'
import { Sync_StampsBookCampaignRec, Sync_VouchersRec } from '../../src/contracts/records/Velmora_CS'
import { today, type Day } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { addTo } from '../runtime/dataSets'
import { allows, tooOften } from '../runtime/limits'
import { awardCoupon, stampBookOf, stampBooks, stampsFor } from './stamps.content'
import type { Account } from '../runtime/cardholder'
import { state } from '../runtime/state'
import type { BrandCode } from '../programme/brands'
import type { Line } from '../purchases/trolley'

export const stampsOf = accountPart('stampBooks', ({ stamps }) => ({
  /** By book. */
  Collected: { ...stamps } as Record<string, number>,
  Awards: [] as { Book: number; Day: Day }[],
}))

/** Whoever shows the card gets a purchase's stamps. */
export function collectStamps(account: Account, brand: BrandCode, lines: Line[]) {
  const { Collected } = stampsOf(account)
  for (const [book, stamps] of stampsFor(brand, lines)) Collected[book] = (Collected[book] ?? 0) + stamps
}

addTo(Sync_StampsBookCampaignRec, 'stampBooks', account => ({ Sync_StampsBookDetails: stampBooks(stampsOf(account).Collected) }))

const couponIdOf = (place: number) => 950_001 + place

/** An award waits among the coupons until it is fetched. */
addTo(Sync_VouchersRec, 'stampBooks', account => ({
  Sync_VouchersDetails: stampsOf(account).Awards.flatMap(({ Book, Day }, at) => {
    const book = stampBookOf(Book)
    return book ? awardCoupon(book, couponIdOf(at), Day) : []
  }),
}))

answer(RedeemStampBook, ({ StampsBookCampaignId }, { account, say }) => {
  const { Collected, Awards } = stampsOf(account),
    book = stampBookOf(Number(StampsBookCampaignId))
  const collected = Collected[book?.id ?? 0] ?? 0
  if (!book || collected < book.stamps)
    return {
      ErrorMessage: 'The book is not full',
      FriendlyErrorMessage: say('Ainda faltam selos para este prémio.', 'This reward still needs more stamps.'),
    }
  Collected[book.id] = collected - book.stamps
  Awards.push({ Book: book.id, Day: today() })
  const { CouponId, InsigniaId } = awardCoupon(book, couponIdOf(Awards.length - 1), today())
  return { Success: true, CouponId, InsigniaId }
})

answer(OfferStamps, ({ StampsBookCampaignId, Stamps, CountryCode, PhoneNumber, BrevantaCard }, caller) => {
  const { account, say } = caller
  const refuse = (FriendlyErrorMessage: string) => ({ FriendlyErrorMessage })
  const book = stampBookOf(Number(StampsBookCampaignId)),
    own = stampsOf(account).Collected
  if (!book || Stamps < 1 || (own[book.id] ?? 0) < Stamps)
    return refuse(say('Não tem tantos selos para oferecer.', 'You don’t have that many stamps to give.'))
  // Nobody finds out here, number by number, who has a card.
  if (!allows(`stamps of ${account.CardNumber}`, 10, 60)) return refuse(tooOften(say))
  const receiver = state.accounts.find(other =>
    BrevantaCard ? String(other.CardNumber) === BrevantaCard : other.PhoneNumber === PhoneNumber && other.PhoneCountryCode === CountryCode,
  )
  if (!receiver)
    return refuse(
      say(
        'Não encontrámos ninguém com este número. Confirme-o com quem vai receber.',
        'We found nobody with this number. Check it with the person you’re giving them to.',
      ),
    )
  if (receiver === account) return refuse(say('Este número é o seu.', 'This number is your own.'))
  const others = stampsOf(receiver).Collected
  own[book.id]! -= Stamps
  others[book.id] = (others[book.id] ?? 0) + Stamps
  caller.endProof()
  return { Success: true }
})
