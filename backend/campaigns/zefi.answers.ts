import { GetZefiSegment, GetZefiTierPrizes, GetZefiTiers } from '../../src/contracts/endpoints/zefi'
import { ZefiTier } from '../../src/contracts/records/tables'
import { ZefiSegmentsRec, ZefiTierPrizesRec, ZefiTierRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'

const { friend, fan, family } = ZefiTier

const tiers = [
  { Id: friend, Label: 'Friend', Color_Light: '#F199F2', Color_Dark: '#FEBBFF' },
  { Id: fan, Label: 'Fan', Color_Light: '#C6C700', Color_Dark: '#DFE005' },
  { Id: family, Label: 'Family', Color_Light: '#3A51F2', Color_Dark: '#566BFF' },
].map((tier, Order) => ZefiTierRec({ ...tier, Order, Is_Active: true, Color_Locked_Light: '#D3D5D6', Color_Locked_Dark: '#4C4F51' }))

const prizes = (
  [
    [friend, 'Coleções novas um dia antes de todos', 'New collections a day before everybody'],
    [friend, '10% em cartão no mês dos seus anos', '10% back in your birthday month'],
    [fan, 'Bainhas grátis em calças e saias', 'Free hems on trousers and skirts'],
    [fan, '15% em cartão em toda a nova coleção', '15% back on the whole new collection'],
    [family, '20% em cartão, também em saldos', '20% back, in the sales too'],
    [family, 'Entregas em casa grátis', 'Free home delivery'],
  ] as const
).map(([ZefiTierId, Label_PT, Label_EN], Order) =>
  ZefiTierPrizesRec({ Id: Order + 1, ZefiTierId, Label_PT, Label_EN, Order, Is_Active: true }),
)

/** Who has shopped there long enough has a tier. */
const zefiOf = accountPart('zefi', ({ daysWithCard }) =>
  daysWithCard > 30
    ? { ZefiTierId: friend as number, SpentAmount: 115.5, NextAmount: 84.5 }
    : { ZefiTierId: 0, SpentAmount: 0, NextAmount: 50 },
)

answer(GetZefiTiers, () => ({ List: tiers.map(ZefiTier => ({ ZefiTier })) }))
answer(GetZefiTierPrizes, () => ({ List: prizes.map(ZefiTierPrizes => ({ ZefiTierPrizes })) }))
answer(GetZefiSegment, (_, { account }) => {
  const segment = zefiOf(account)
  return {
    ZefiSegment: {
      ZefiSegments: ZefiSegmentsRec({ ...segment, FutureUpdateDate: addDays(today(), 98) }),
      ZefiTier: tiers.find(({ Id }) => Id === segment.ZefiTierId) ?? ZefiTierRec(),
    },
  }
})
