import { Sync_StampsBookDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { brands, type BrandCode } from '../programme/brands'
import { voucher } from '../coupons/coupons.content'

interface StampBook {
  id: number
  name: string
  about: string
  award: string
  /** A picture of public/art/stamps/. */
  picture: string
  stamps: number
  brands: BrandCode[]
  /** First and last day, counted from today. */
  days: [from: number, until: number]
}

const books: StampBook[] = [
  { id: 1, name: 'Cozinha de sempre', about: '1 selo por cada 10 € em compras', award: 'Frigideira de 24 cm', picture: 'pans', stamps: 30, brands: ['BREVANTA', 'BAIRRO'], days: [-60, 32] },
  { id: 2, name: 'Casa macia', about: '1 selo por cada 15 € em compras', award: 'Toalha de banho', picture: 'towels', stamps: 20, brands: ['TOVELAR', 'BREVANTA'], days: [-40, 51] },
  { id: 3, name: 'À nossa', about: '1 selo por cada garrafa de vinho português', award: 'Dois copos de vidro', picture: 'glasses', stamps: 12, brands: ['BREVANTA', 'BAIRRO'], days: [-12, 46] },
]

const conditions = ({ name, about, award, stamps }: StampBook) => `
<h3>${name}</h3>
<ul>
<li>${about}, sempre que mostra o cartão.</li>
<li>Com ${stamps} selos recebe: ${award}.</li>
<li>Os selos aparecem na app até 24 horas depois da compra.</li>
<li>Pode oferecer selos a outro cartão. Não se trocam por dinheiro.</li>
<li>Limitado ao stock existente. Depois do fim da campanha tem 15 dias para pedir o prémio.</li>
</ul>`.replaceAll('\n', '')

export const stampBookOf = (id: number) => books.find(book => book.id === id)

/** What a full book gives: a coupon that pays the whole award. */
export const awardCoupon = ({ award, name, picture, brands: [brand] }: StampBook, id: number, day: Day) => ({
  ...voucher({ id, brand: brand!, percent: 100, picture: 'basket', title: award, offer: `${award}: o seu prémio de «${name}»`, days: [0, 45] }, day),
  DiscountPath: `/art/stamps/${picture}.svg`,
})

/** `collected` holds stamps by book. */
export const stampBooks = (collected: Record<string, number>, day = today()) => books.map(book => {
  const StampsAvailable = collected[book.id] ?? 0
  return Sync_StampsBookDetailsRec({
    Id: book.id,
    CampaignName: book.name,
    Conditions: conditions(book),
    LMCampaignType: 'Stamps',
    Description: book.about,
    ImagePath: `/art/stamps/${book.picture}.svg`,
    StartDate: addDays(day, book.days[0]),
    EndDate: addDays(day, book.days[1]),
    StampsAvailable,
    StampsPerBook: book.stamps,
    AwardsAvailable: Math.floor(StampsAvailable / book.stamps),
    AwardName: book.award,
    IsDematerialized: true,
    InsigniaIds: book.brands.map(code => brands[code].id).join(),
  })
})
