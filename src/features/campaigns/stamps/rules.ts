import type { LocalStampBook } from '../../../localdb/entities'
import { countOf, type Of, say } from '../../../runtime'
import { isCardNumber } from '../../../services/forms'
import { GetNumberOfRedeemableAwards } from '../../../services/stamps'

export type StampBook = Of<typeof LocalStampBook>

export const stampsOf = (count: number) => countOf(count, ['selo', 'selos'], ['stamp', 'stamps'])

/** What a book is for, in both languages. Where editors name no award, the campaign's name tells one book from the others. */
export const awardOf = ({ AwardName, AwardName_EN, CampaignName, CampaignName_EN }: StampBook) =>
  AwardName ? ([AwardName, AwardName_EN] as const) : ([CampaignName, CampaignName_EN] as const)

/** How far a book is: the full ones, whose awards wait, and the stamps in the one that is being filled. */
export function progressOf({ StampsAvailable, StampsPerBook }: Pick<StampBook, 'StampsAvailable' | 'StampsPerBook'>) {
  const { NumberOfAwards: Full } = GetNumberOfRedeemableAwards([{ StampsAvailable, StampsPerBook }])
  const Collected = StampsAvailable - Full * StampsPerBook
  return { Full, Collected, Missing: Math.max(0, StampsPerBook - Collected) }
}

/** What follows the country's code: not the 0 that is dialled only at home. In Benin, Ivory Coast and Congo it is a part of the number. */
export const afterCode = (CountryCode: string, PhoneNumber: string) =>
  /^00(229|225|242)$/.test(CountryCode) ? PhoneNumber : PhoneNumber.replace(/^0/, '')

/** A national number has nine digits and begins with 9. */
export function phoneFault(CountryCode: string, PhoneNumber: string) {
  if (CountryCode === '00351')
    return /^9\d{8}$/.test(PhoneNumber) ? '' : say('São 9 algarismos, e o primeiro é um 9.', 'It has 9 digits and begins with 9.')
  return /^\d{4,14}$/.test(PhoneNumber) ? '' : say('Escreva o número completo.', 'Type the whole number.')
}

export const cardFault = (BrevantaCard: string) =>
  isCardNumber(BrevantaCard) ? '' : say('São os 13 algarismos do cartão.', 'It’s the card’s 13 digits.')
