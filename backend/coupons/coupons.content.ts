import { CouponType, SavingType } from '../../src/contracts/records/couponCodes'
import { Sync_VouchersDetailRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { brands, type BrandCode } from '../programme/brands'
import type { Cardholder } from '../programme/cardholders'
import { countedFrom, timesAgain } from '../programme/dates'

/** What a coupon takes off: a percentage, euros, cents a litre of fuel, or a surprise of up to so many euros. */
type Saving = { percent: number } | { euros: number } | { cents: number } | { surprise: [least: number, most: number] }

export type Coupon = Saving & {
  /** The cardholder's marks hang on it: give a new coupon a new number. */
  id: number
  brand: BrandCode
  /** A picture of public/art/coupons/. */
  picture: string
  /** The goods that it is for, where the picture doesn't say; "basket" is everything. */
  shelf?: string
  title: string
  /** The text goes on with the conditions that stand below. */
  offer: string
  terms?: string
  /** First and last day, counted from the day on which it is offered. */
  days: [from: number, until: number]
  only?: keyof typeof keptFor
  /** It counts from so many euros on; of fuel, litres. */
  least?: number
  /** It takes off so many euros at most; of fuel, on so many litres. */
  most?: number
  /** It counts from so many pieces on. */
  pieces?: number
  /** It makes one piece cheaper, however many there are. */
  onOne?: boolean
}

const coupons: Coupon[] = [
  { id: 101, brand: 'BREVANTA', percent: 25, picture: 'fruit', title: 'Fruta fresca', offer: 'em toda a fruta fresca', days: [-3, 5] },
  { id: 102, brand: 'BREVANTA', euros: 3, picture: 'bread', title: 'Padaria', offer: 'em compras de padaria', least: 10, days: [-3, 7] },
  { id: 103, brand: 'BREVANTA', percent: 10, picture: 'milk', title: 'Leite e bebidas vegetais',
    offer: 'em leite e bebidas vegetais', days: [-3, 8] },
  { id: 104, brand: 'BREVANTA', percent: 20, picture: 'fish', title: 'Peixe fresco',
    offer: 'em todo o peixe fresco da peixaria', days: [-2, 0] },
  { id: 105, brand: 'BREVANTA', percent: 30, picture: 'coffee', title: 'Café', offer: 'em cápsulas e café moído', days: [-5, 9] },
  { id: 106, brand: 'BREVANTA', percent: 50, picture: 'detergent', title: 'Detergentes da roupa',
    offer: 'na segunda embalagem de detergente da roupa', pieces: 2, onOne: true, days: [-1, 6] },
  { id: 107, brand: 'BREVANTA', percent: 25, picture: 'wine', title: 'Vinhos', offer: 'em vinhos do Douro e do Alentejo',
    terms: 'Venda proibida a menores de 18\u00A0anos. Beba com moderação.', days: [-4, 12] },
  { id: 108, brand: 'BREVANTA', percent: 15, picture: 'cheese', title: 'Queijos portugueses',
    offer: 'em queijos portugueses ao corte', days: [-3, 4] },
  { id: 109, brand: 'BREVANTA', euros: 0.5, picture: 'eggs', title: 'Ovos',
    offer: 'em ovos de galinhas criadas ao ar livre', days: [-6, 3] },
  { id: 110, brand: 'BREVANTA', percent: 20, picture: 'meat', title: 'Talho', offer: 'em carne de bovino nacional', days: [-1, 1] },
  { id: 111, brand: 'BREVANTA', percent: 25, picture: 'vegetables', title: 'Legumes da época',
    offer: 'em legumes da época', days: [-3, 5] },
  { id: 112, brand: 'BREVANTA', euros: 1, picture: 'yogurt', title: 'Iogurtes',
    offer: 'na compra de 8 iogurtes', pieces: 8, days: [-8, 10] },
  { id: 113, brand: 'BREVANTA', percent: 50, picture: 'chocolate', title: 'Chocolates', offer: 'na segunda tablete', pieces: 2,
    onOne: true, days: [-2, 14] },
  { id: 114, brand: 'BREVANTA', percent: 10, picture: 'water', title: 'Água', offer: 'em garrafões e embalagens de água', days: [-9, 0] },
  { id: 115, brand: 'BREVANTA', percent: 20, picture: 'pasta', title: 'Massas e arroz', offer: 'em massas e arroz', days: [-4, 11] },
  { id: 116, brand: 'BREVANTA', euros: 2, picture: 'olives', title: 'Azeite', offer: 'em azeite virgem extra de 75\u00A0cl', days: [-1, 13] },
  { id: 117, brand: 'BREVANTA', percent: 30, picture: 'gelado', title: 'Gelados', offer: 'em caixas de gelado', days: [-2, 16] },
  { id: 118, brand: 'BREVANTA', percent: 40, picture: 'shampoo', title: 'Cuidados do cabelo',
    offer: 'em champôs e amaciadores', days: [-5, 6] },
  { id: 119, brand: 'BREVANTA', euros: 1.5, picture: 'pizza', title: 'Pizzas frescas', offer: 'em pizzas frescas', days: [-3, 2] },
  { id: 120, brand: 'BREVANTA', percent: 20, picture: 'pets', title: 'Cão e gato',
    offer: 'em alimentação para cão e gato', days: [-7, 18] },
  { id: 121, brand: 'BREVANTA', percent: 50, picture: 'toys', title: 'Brinquedos', offer: 'em brinquedos assinalados',
    days: [-10, 3], only: 'natal' },
  { id: 122, brand: 'BREVANTA', euros: 2, picture: 'natal', title: 'Bolo-rei', offer: 'em bolo-rei e bolo-rainha',
    days: [-10, 4], only: 'natal' },
  { id: 123, brand: 'BREVANTA', euros: 10, picture: 'basket', title: 'Compras grandes', offer: 'em compras', least: 100, days: [-2, 5] },
  { id: 124, brand: 'BREVANTA', surprise: [1, 15], picture: 'basket', title: 'Cupão-surpresa',
    offer: 'em compras', least: 20, days: [-1, 9] },
  { id: 125, brand: 'BREVANTA', percent: 10, picture: 'basket', title: 'Em toda a loja', offer: 'em toda a loja',
    most: 10, days: [0, 3], only: 'app' },
  { id: 126, brand: 'BREVANTA', percent: 15, picture: 'books', title: 'Papelaria', offer: 'em cadernos, lápis e mochilas', days: [6, 20] },
  { id: 127, brand: 'BREVANTA', euros: 1, picture: 'coffee', shelf: 'cafeteria', title: 'Pequeno-almoço',
    offer: 'em café e pastel de nata na cafetaria', days: [-2, 6], only: 'app' },
  { id: 128, brand: 'BREVANTA', percent: 30, picture: 'fish', shelf: 'cod', title: 'Bacalhau', offer: 'em bacalhau graúdo e especial',
    days: [-8, 2], only: 'natal' },
  { id: 129, brand: 'BREVANTA', percent: 20, picture: 'cheese', shelf: 'slices', title: 'Charcutaria',
    offer: 'em fiambre, presunto e queijo fatiados', days: [3, 10] },
  { id: 130, brand: 'BREVANTA', euros: 5, picture: 'basket', title: 'Entrega em casa', offer: 'em encomendas online', least: 50,
    only: 'online', days: [-12, 22] },
  { id: 131, brand: 'BREVANTA', percent: 15, picture: 'vegetables', shelf: 'organic', title: 'Biológicos',
    offer: 'em frutas e legumes de agricultura biológica', days: [2, 15] },
  { id: 132, brand: 'BREVANTA', euros: 4, picture: 'detergent', title: 'Limpeza da casa',
    offer: 'em produtos de limpeza', least: 20, days: [-3, 8] },
  { id: 133, brand: 'BREVANTA', percent: 20, picture: 'bread', shelf: 'pastry', title: 'Pastelaria',
    offer: 'em bolos e croissants da pastelaria', days: [-2, 7] },
  { id: 134, brand: 'BREVANTA', euros: 3, picture: 'shampoo', shelf: 'creams', title: 'Farmácia e bem-estar',
    offer: 'em cremes e protetores', least: 15, days: [-6, 12] },
  { id: 135, brand: 'BREVANTA', percent: 25, picture: 'towels', title: 'Cozinha',
    offer: 'em panos, aventais e toalhas de mesa', days: [-1, 19] },
  { id: 136, brand: 'BREVANTA', percent: 10, picture: 'fish', shelf: 'frozen', title: 'Congelados',
    offer: 'em peixe e marisco congelados', days: [-4, 6] },
  { id: 137, brand: 'BREVANTA', euros: 1, picture: 'cheese', shelf: 'freshCheese', title: 'Queijo fresco',
    offer: 'em queijo fresco e requeijão', days: [-3, 3] },
  { id: 138, brand: 'BREVANTA', percent: 30, picture: 'pasta', shelf: 'tins', title: 'Conservas',
    offer: 'em atum, sardinha e leguminosas', days: [-5, 17] },
  { id: 139, brand: 'BREVANTA', percent: 15, picture: 'water', shelf: 'juice', title: 'Sumos e refrigerantes',
    offer: 'em sumos e refrigerantes', days: [-2, 9] },
  { id: 140, brand: 'BREVANTA', euros: 2, picture: 'plants', title: 'Flores', offer: 'em ramos e arranjos', days: [-9, -1] },

  { id: 201, brand: 'BAIRRO', euros: 1, picture: 'bread', title: 'Pão do dia', offer: 'em compras de padaria', least: 5, days: [-1, 2] },
  { id: 202, brand: 'BAIRRO', percent: 10, picture: 'fruit', title: 'Fruta', offer: 'em toda a fruta', days: [-3, 5] },
  { id: 203, brand: 'BAIRRO', euros: 2, picture: 'basket', title: 'Compras do bairro', offer: 'em compras', least: 15, days: [-5, 0] },
  { id: 204, brand: 'BAIRRO', percent: 20, picture: 'pizza', title: 'Pronto a comer', offer: 'em refeições prontas', days: [-2, 9] },
  { id: 205, brand: 'BAIRRO', percent: 15, picture: 'gelado', title: 'Sobremesas', offer: 'em gelados e sobremesas', days: [-3, 7] },

  { id: 301, brand: 'DARODEZ', percent: 20, picture: 'baby', title: 'Fraldas', offer: 'em fraldas e toalhitas', days: [-4, 12] },
  { id: 302, brand: 'DARODEZ', euros: 5, picture: 'baby', shelf: 'porridge', title: 'Leites e papas',
    offer: 'em compras de leites e papas', least: 30,
    terms: 'Não inclui leites para lactentes dos 0 aos 6\u00A0meses.', days: [-4, 12] },
  { id: 303, brand: 'DARODEZ', percent: 15, picture: 'toys', title: 'Primeiros brinquedos',
    offer: 'em brinquedos até aos 3\u00A0anos', days: [-1, 17] },
  { id: 304, brand: 'DARODEZ', percent: 25, picture: 'shampoo', title: 'Banho do bebé',
    offer: 'em produtos de banho e higiene', days: [5, 19] },

  { id: 401, brand: 'ZEFI', percent: 20, picture: 'shirt', title: 'Nova coleção', offer: 'na nova coleção', days: [-2, 10] },
  { id: 402, brand: 'ZEFI', euros: 10, picture: 'shoes', title: 'Calçado', offer: 'em calçado', least: 40, days: [-6, 8] },
  { id: 403, brand: 'ZEFI', percent: 50, picture: 'shirt', title: 'Leve duas', offer: 'na segunda peça de valor igual ou inferior',
    pieces: 2, onOne: true, days: [-1, 4] },
  { id: 404, brand: 'ZEFI', surprise: [5, 20], picture: 'shirt', shelf: 'basket', title: 'Cabide-surpresa',
    offer: 'em compras', least: 40, days: [-1, 6] },
  { id: 405, brand: 'ZEFI', percent: 30, picture: 'shoes', title: 'Ténis',
    offer: 'em ténis', days: [0, 5], only: 'app' },
  { id: 406, brand: 'ZEFI', euros: 5, picture: 'shirt', shelf: 'children', title: 'Roupa de criança',
    offer: 'em roupa de criança', least: 25, days: [4, 18] },
  { id: 407, brand: 'ZEFI', percent: 15, picture: 'towels', title: 'Casa Zefi', offer: 'em mantas, toalhas e almofadas', days: [-4, 13] },

  { id: 501, brand: 'TOVELAR', percent: 15, picture: 'plants', title: 'Plantas', offer: 'em plantas de interior e vasos', days: [-3, 14] },
  { id: 502, brand: 'TOVELAR', percent: 20, picture: 'lamp', title: 'Iluminação', offer: 'em candeeiros e lâmpadas LED', days: [-7, 7] },
  { id: 503, brand: 'TOVELAR', percent: 25, picture: 'towels', title: 'Têxteis de casa',
    offer: 'em toalhas e roupa de cama', days: [-2, 0] },
  { id: 504, brand: 'TOVELAR', euros: 10, picture: 'tools', title: 'Ferramentas', offer: 'em ferramentas', least: 60, days: [-9, 21] },
  { id: 505, brand: 'TOVELAR', euros: 2, picture: 'plants', shelf: 'garden', title: 'Horta em casa',
    offer: 'em sementes, terra e adubos', least: 10, days: [7, 28] },
  { id: 506, brand: 'TOVELAR', percent: 10, picture: 'lamp', shelf: 'basket', title: 'Em toda a loja',
    offer: 'em toda a loja', days: [-1, 2], only: 'app' },

  { id: 601, brand: 'ZOVO', cents: 8, picture: 'fuel', title: 'Combustível',
    offer: 'em gasolina e gasóleo simples', most: 60, days: [-3, 4] },
  { id: 602, brand: 'ZOVO', cents: 12, picture: 'fuel', title: 'Depósito cheio', offer: 'em abastecimentos',
    least: 40, most: 60, days: [-1, 11] },
  { id: 603, brand: 'ZOVO', cents: 10, picture: 'fuel', title: 'Fim de semana', offer: 'em combustíveis aditivados', most: 60,
    only: 'weekend', days: [-1, 6] },
  { id: 604, brand: 'ZOVO', euros: 3, picture: 'carwash', title: 'Lavagem automática',
    offer: 'em qualquer programa de lavagem', days: [-5, 15] },
  { id: 701, brand: 'ZOVOCAFE', euros: 0.7, picture: 'coffee', title: 'Café da viagem', offer: 'em café e bebidas quentes', days: [-2, 8] },
]

function saving(coupon: Saving) {
  if ('percent' in coupon) return { Type: SavingType.Percentage, Amount: coupon.percent, symbol: 'percent' }
  if ('cents' in coupon) return { Type: SavingType.EurosALitre, Amount: coupon.cents / 100, symbol: 'fuel' }
  if ('surprise' in coupon) return { Type: SavingType.Euros, Amount: coupon.surprise[1], symbol: 'surprise' }
  return { Type: SavingType.Euros, Amount: coupon.euros, symbol: 'euro' }
}

const keptFor = {
  app: CouponType.AppExclusive,
  natal: CouponType.XmasExclusive,
  weekend: CouponType.WeekendOnly,
  online: CouponType.OnlineOnly,
}

/** What the cardholder reads, each sum on one line: the conditions are the very ones that the till looks at, and stand beside what the coupon is for. */
function words(coupon: Coupon) {
  const { offer, terms, least, most } = coupon
  const [amount, saving] = 'cents' in coupon ? ['litros', 'litros'] : ['€', '€ de desconto']
  return {
    Description: [
      offer,
      least && ` a partir de ${least}\u00a0${amount}`,
      most && `, até ${most}\u00a0${saving}`,
      'surprise' in coupon && ': descubra quanto na caixa',
    ]
      .filter(Boolean)
      .join(''),
    DescriptionMessage: 'surprise' in coupon ? `Entre ${coupon.surprise.join('\u00a0€ e ')}\u00a0€, sorteados para si.` : terms,
  }
}

/** A coupon as the phone gets it, its days counted from this one. What stands behind it stays here. */
export function voucher(coupon: Coupon, day: Day) {
  const { id, brand, picture, title, days, only } = coupon,
    { symbol, ...amount } = saving(coupon)
  const sent = Sync_VouchersDetailRec({
    CouponId: String(id),
    VoucherId: String(29_900_000_000 + id),
    ...amount,
    IsVariableValue: 'surprise' in coupon,
    CouponType: only && keptFor[only],
    CouponTitle: title,
    ...words(coupon),
    StartDate: addDays(day, days[0]),
    DueDate: addDays(day, days[1]),
    IsRebateAuthorized: true,
    InsigniaId: brands[brand].id,
    DiscountPath: `/art/coupons/${picture}.svg`,
    Discont_SymbolImagePath: `/art/symbols/${symbol}.svg`,
  })
  return { ...sent, coupon }
}
export type Voucher = ReturnType<typeof voucher>

/** What belongs on the Christmas table isn't offered at Easter. */
export const isInSeason = ({ only }: Coupon, day = today()) => only !== 'natal' || day.slice(5) >= '11-25' || day.slice(5) <= '01-06'

/** One that comes again is another one: it can be used again, and nobody has chosen or archived it yet. */
export const couponsOf = ({ coupons: own }: Pick<Cardholder, 'coupons'>) =>
  coupons
    .filter(({ id }) => own === 'all' || own.includes(id))
    .map(coupon => {
      const [, last] = coupon.days
      return { ...voucher({ ...coupon, id: coupon.id + 1000 * timesAgain(last) }, countedFrom(last)), coupon }
    })
