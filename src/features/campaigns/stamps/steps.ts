/*
 * Redeeming a book's award and giving stamps away are each declared as a step over an endpoint.
 * The fields under keeps are what the step's texts and its see handler read later, so a value
 * those need has to be listed there. Both steps name the book's campaign id as their subject and
 * bring the stamp books up to date.
 */
import { step } from '../../../app/steps/step'
import { seeCoupon } from '../../../app/wonCoupon'
import { OfferStamps, RedeemStampBook } from '../../../contracts/endpoints/stamps'
import { go, integer, long, say, text } from '../../../runtime'
import { stampsOf } from './rules'

const untouched = () => say('Os selos continuam na sua caderneta.', 'The stamps are still in your book.')

export const RedeemAward = step(RedeemStampBook, {
  keeps: { StampsBookCampaignId: long(), Award: text() },
  about: ({ StampsBookCampaignId }) => String(StampsBookCampaignId),
  name: ({ Award }) => say(`Prémio da caderneta: ${Award}`, `Reward of your stamp book: ${Award}`),
  done: ({ Award }) => say(`O prémio é seu: ${Award}. Está nos seus cupões.`, `The reward is yours: ${Award}. It’s in your coupons.`),
  untouched,
  brings: ['StampsBook', 'Vouchers'],
  see: (_, coupon) => seeCoupon(coupon),
})

/**
 * Exported so that other code can thank in the same words as GiveStamps; stampsOf settles singular
 * and plural.
 */
export const given = (stamps: number) => say(`Ofereceu ${stampsOf(stamps)}. Que bom gesto!`, `You gave ${stampsOf(stamps)}. How kind!`)

/** To whom isn't kept. */
export const GiveStamps = step(OfferStamps, {
  keeps: { StampsBookCampaignId: long(), Stamps: integer() },
  about: ({ StampsBookCampaignId }) => String(StampsBookCampaignId),
  name: ({ Stamps }) => say(`Oferta de ${stampsOf(Stamps)}`, `Gift of ${stampsOf(Stamps)}`),
  done: ({ Stamps }) => given(Stamps),
  untouched,
  brings: ['StampsBook'],
  // The campaign id serves as the book's id here, so the detail screen opens on the same book.
  see: ({ StampsBookCampaignId }) => go('StampBookDetail', { StampBookId: StampsBookCampaignId }),
})
