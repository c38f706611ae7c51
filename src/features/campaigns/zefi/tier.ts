import { ZefiTier } from '../../../contracts/records/tables'
import type { ZefiSegmentsRec } from '../../../contracts/records/Velmora_CS'
import { formatDate, type Of, say, shortMoney } from '../../../runtime'

type Segment = Of<typeof ZefiSegmentsRec>

export const tierNames = { [ZefiTier.friend]: 'Friend', [ZefiTier.fan]: 'Fan', [ZefiTier.family]: 'Family' } as Record<number, string>

export type ClubPopup = 'fan' | 'family' | 'keep'

/** What a cardholder can learn about the next step: each tier leads to the one above it, the highest wants to be kept. */
export const popupFor = (ZefiTierId: number): ClubPopup =>
  ZefiTierId === ZefiTier.family ? 'keep' : ZefiTierId === ZefiTier.fan ? 'family' : 'fan'

/** How much of the strip is filled: each tier reached is a half, and what was spent since is a part of the next one. */
export function progress({ ZefiTierId, SpentAmount, NextAmount }: Pick<Segment, 'ZefiTierId' | 'SpentAmount' | 'NextAmount'>) {
  const reached = Math.max(0, ZefiTierId - 1),
    whole = SpentAmount + NextAmount
  return Math.min(1, (reached + (whole > 0 ? SpentAmount / whole : 0)) / 2)
}

export function keepFamily({ NextAmount, FutureUpdateDate }: Pick<Segment, 'NextAmount' | 'FutureUpdateDate'>) {
  if (NextAmount <= 0) return say('Já garantiu o patamar Family na próxima atualização.', 'Your Family tier is safe at the next update.')
  const amount = shortMoney(NextAmount),
    day = formatDate(FutureUpdateDate)
  return say(
    `Faltam ${amount} para se manter no patamar Family na próxima atualização. Visite-nos ${day && `até ao dia ${day} `}para continuar a usufruir das vantagens no Club ZEFI.`,
    `You need ${amount} more to stay in the Family tier at the next update. Visit us ${day && `by ${day} `}to keep enjoying Club ZEFI’s benefits.`,
  )
}
