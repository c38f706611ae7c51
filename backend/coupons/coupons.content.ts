/*
 * Holds the coupons of all brands and turns them, for a given day, into the records and texts that
 * the phone reads. `couponsOf` picks a cardholder's coupons by their number, moves each to its
 * present round and lets `voucher` work out days, saving and pictures. The texts come later,
 * through `inWords`, because they hang on the reader's language. Until then each voucher carries
 * its entry of the table, from which the conditions are written.
 */
import { CouponType, SavingType } from '../../src/contracts/records/couponCodes'
import { Sync_VouchersDetailRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { brands, type BrandCode } from '../programme/brands'
import type { Cardholder } from '../programme/cardholders'
import { countedFrom, timesAgain } from '../programme/dates'
import type { Say, Words } from '../runtime/sessions'

/** What a coupon takes off: a percentage, euros, cents a litre of fuel, or a surprise of up to so many euros. */
type Saving = { percent: number } | { euros: number } | { cents: number } | { surprise: [least: number, most: number] }

/**
 * The one key that a coupon has of `Saving` decides more than the sum: with `cents`, `least` and
 * `most` are litres, with the others they are euros, and the texts change along with it.
 */
export type Coupon = Saving & {
  /** The cardholder's marks hang on it: give a new coupon a new number. */
  id: number
  /**
   * Has to be a key of `brands`, from which the voucher takes its InsigniaId.
   */
  brand: BrandCode
  /** A picture of public/art/coupons/. */
  picture: string
  /** The goods that it is for, where the picture doesn't say; "basket" is everything. */
  shelf?: string
  /**
   * Words are a pair, Portuguese first and English second, and are handed to `say` in that order.
   */
  title: Words
  /** The text goes on with the conditions that stand below. */
  offer: Words
  /**
   * Shown as a message of its own, below the description. A surprise coupon shows its range there
   * instead, so terms on one wouldn't be read; no coupon in the table has both.
   */
  terms?: Words
  /** First and last day, counted from the day on which it is offered. */
  days: [from: number, until: number]
  /**
   * A new kind needs its entry in `keptFor` first, since the type is taken from there. In this
   * module only "natal" does more than set the CouponType: it also ties the coupon to the season
   * and cuts its last day.
   */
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

/**
 * Days are offsets, so the table never grows old: [-3, 5] has begun three days before the day it
 * is counted from, [6, 20] is still to come, and [-9, -1] is over the day before. Numbers have to
 * stay below 1000, because `couponsOf` adds a thousand for each round. Each brand has a hundred of
 * its own, which helps the reader; the code here draws nothing from it.
 */
const coupons: Coupon[] = [
  { id: 101, brand: 'BREVANTA', percent: 25, picture: 'fruit', title: ['Fruta fresca', 'Fresh fruit'],
    offer: ['em toda a fruta fresca', 'back on all fresh fruit'], days: [-3, 5] },
  { id: 102, brand: 'BREVANTA', euros: 3, picture: 'bread', title: ['Padaria', 'Bakery'],
    offer: ['em compras de padaria', 'back on bakery purchases'], least: 10, days: [-3, 7] },
  { id: 103, brand: 'BREVANTA', percent: 10, picture: 'milk', title: ['Leite e bebidas vegetais', 'Milk and plant drinks'],
    offer: ['em leite e bebidas vegetais', 'back on milk and plant drinks'], days: [-3, 8] },
  { id: 104, brand: 'BREVANTA', percent: 20, picture: 'fish', title: ['Peixe fresco', 'Fresh fish'],
    offer: ['em todo o peixe fresco da peixaria', 'back on all fresh fish from the fish counter'], days: [-2, 0] },
  { id: 105, brand: 'BREVANTA', percent: 30, picture: 'coffee', title: ['Café', 'Coffee'],
    offer: ['em cápsulas e café moído', 'back on coffee capsules and ground coffee'], days: [-5, 9] },
  { id: 106, brand: 'BREVANTA', percent: 50, picture: 'detergent', title: ['Detergentes da roupa', 'Laundry detergent'],
    offer: ['na segunda embalagem de detergente da roupa', 'back on the second pack of laundry detergent'], pieces: 2, onOne: true,
    days: [-1, 6] },
  { id: 107, brand: 'BREVANTA', percent: 25, picture: 'wine', title: ['Vinhos', 'Wine'],
    offer: ['em vinhos do Douro e do Alentejo', 'back on wines from the Douro and the Alentejo'],
    terms: ['Venda proibida a menores de 18\u00A0anos. Beba com moderação.', 'Not for sale to under-18s. Drink in moderation.'],
    days: [-4, 12] },
  { id: 108, brand: 'BREVANTA', percent: 15, picture: 'cheese', title: ['Queijos portugueses', 'Portuguese cheese'],
    offer: ['em queijos portugueses ao corte', 'back on Portuguese cheese cut to order'], days: [-3, 4] },
  { id: 109, brand: 'BREVANTA', euros: 0.5, picture: 'eggs', title: ['Ovos', 'Eggs'],
    offer: ['em ovos de galinhas criadas ao ar livre', 'back on free-range eggs'], days: [-6, 3] },
  { id: 110, brand: 'BREVANTA', percent: 20, picture: 'meat', title: ['Talho', 'Butcher’s'],
    offer: ['em carne de bovino nacional', 'back on Portuguese beef'], days: [-1, 1] },
  { id: 111, brand: 'BREVANTA', percent: 25, picture: 'vegetables', title: ['Legumes da época', 'Seasonal vegetables'],
    offer: ['em legumes da época', 'back on seasonal vegetables'], days: [-3, 5] },
  { id: 112, brand: 'BREVANTA', euros: 1, picture: 'yogurt', title: ['Iogurtes', 'Yogurt'],
    offer: ['na compra de 8 iogurtes', 'back on 8 yogurts'], pieces: 8, days: [-8, 10] },
  { id: 113, brand: 'BREVANTA', percent: 50, picture: 'chocolate', title: ['Chocolates', 'Chocolate'],
    offer: ['na segunda tablete', 'back on the second bar'], pieces: 2, onOne: true, days: [-2, 14] },
  { id: 114, brand: 'BREVANTA', percent: 10, picture: 'water', title: ['Água', 'Water'],
    offer: ['em garrafões e embalagens de água', 'back on large bottles and packs of water'], days: [-9, 0] },
  { id: 115, brand: 'BREVANTA', percent: 20, picture: 'pasta', title: ['Massas e arroz', 'Pasta and rice'],
    offer: ['em massas e arroz', 'back on pasta and rice'], days: [-4, 11] },
  { id: 116, brand: 'BREVANTA', euros: 2, picture: 'olives', title: ['Azeite', 'Olive oil'],
    offer: ['em azeite virgem extra de 75\u00A0cl', 'back on 75\u00A0cl extra virgin olive oil'], days: [-1, 13] },
  { id: 117, brand: 'BREVANTA', percent: 30, picture: 'gelado', title: ['Gelados', 'Ice cream'],
    offer: ['em caixas de gelado', 'back on tubs of ice cream'], days: [-2, 16] },
  { id: 118, brand: 'BREVANTA', percent: 40, picture: 'shampoo', title: ['Cuidados do cabelo', 'Hair care'],
    offer: ['em champôs e amaciadores', 'back on shampoos and conditioners'], days: [-5, 6] },
  { id: 119, brand: 'BREVANTA', euros: 1.5, picture: 'pizza', title: ['Pizzas frescas', 'Fresh pizzas'],
    offer: ['em pizzas frescas', 'back on fresh pizzas'], days: [-3, 2] },
  { id: 120, brand: 'BREVANTA', percent: 20, picture: 'pets', title: ['Cão e gato', 'Dogs and cats'],
    offer: ['em alimentação para cão e gato', 'back on dog and cat food'], days: [-7, 18] },
  { id: 121, brand: 'BREVANTA', percent: 50, picture: 'toys', title: ['Brinquedos', 'Toys'],
    offer: ['em brinquedos assinalados', 'back on selected toys'], days: [-10, 3], only: 'natal' },
  { id: 122, brand: 'BREVANTA', euros: 2, picture: 'natal', title: ['Bolo-rei', 'Bolo-rei'],
    offer: ['em bolo-rei e bolo-rainha', 'back on bolo-rei and bolo-rainha'], days: [-10, 4], only: 'natal' },
  { id: 123, brand: 'BREVANTA', euros: 10, picture: 'basket', title: ['Compras grandes', 'Big shops'],
    offer: ['em compras', 'back on your shopping'], least: 100, days: [-2, 5] },
  { id: 124, brand: 'BREVANTA', surprise: [1, 15], picture: 'basket', title: ['Cupão-surpresa', 'Surprise coupon'],
    offer: ['em compras', 'back on your shopping'], least: 20, days: [-1, 9] },
  { id: 125, brand: 'BREVANTA', percent: 10, picture: 'basket', title: ['Tudo no Brevanta', 'Everything at Brevanta'],
    offer: ['em tudo no Brevanta', 'back on everything at Brevanta'], most: 10, days: [0, 3], only: 'app' },
  { id: 126, brand: 'BREVANTA', percent: 15, picture: 'books', title: ['Papelaria', 'Stationery'],
    offer: ['em cadernos, lápis e mochilas', 'back on notebooks, pencils and school bags'], days: [6, 20] },
  { id: 127, brand: 'BREVANTA', euros: 1, picture: 'coffee', shelf: 'cafeteria', title: ['Pequeno-almoço', 'Breakfast'],
    offer: ['em café e pastel de nata na cafetaria', 'back on coffee and a custard tart in the café'], days: [-2, 6], only: 'app' },
  { id: 128, brand: 'BREVANTA', percent: 30, picture: 'fish', shelf: 'cod', title: ['Bacalhau', 'Salt cod'],
    offer: ['em bacalhau graúdo e especial', 'back on large and extra-large salt cod'], days: [-8, 2], only: 'natal' },
  { id: 129, brand: 'BREVANTA', percent: 20, picture: 'cheese', shelf: 'slices', title: ['Charcutaria', 'Deli'],
    offer: ['em fiambre, presunto e queijo fatiados', 'back on sliced ham, cured ham and cheese'], days: [3, 10] },
  { id: 130, brand: 'BREVANTA', euros: 5, picture: 'basket', title: ['Entrega em casa', 'Home delivery'],
    offer: ['em encomendas online', 'back on online orders'], least: 50, only: 'online', days: [-12, 22] },
  { id: 131, brand: 'BREVANTA', percent: 15, picture: 'vegetables', shelf: 'organic', title: ['Biológicos', 'Organic'],
    offer: ['em frutas e legumes de agricultura biológica', 'back on organic fruit and vegetables'], days: [2, 15] },
  { id: 132, brand: 'BREVANTA', euros: 4, picture: 'detergent', title: ['Limpeza da casa', 'House cleaning'],
    offer: ['em produtos de limpeza', 'back on cleaning products'], least: 20, days: [-3, 8] },
  { id: 133, brand: 'BREVANTA', percent: 20, picture: 'bread', shelf: 'pastry', title: ['Pastelaria', 'Pastries'],
    offer: ['em bolos e croissants da pastelaria', 'back on cakes and croissants from the bakery'], days: [-2, 7] },
  { id: 134, brand: 'BREVANTA', euros: 3, picture: 'shampoo', shelf: 'creams', title: ['Farmácia e bem-estar', 'Pharmacy and well-being'],
    offer: ['em cremes e protetores solares', 'back on creams and sun care'], least: 15, days: [-6, 12] },
  { id: 135, brand: 'BREVANTA', percent: 25, picture: 'towels', title: ['Cozinha', 'Kitchen'],
    offer: ['em panos, aventais e toalhas de mesa', 'back on tea towels, aprons and tablecloths'], days: [-1, 19] },
  { id: 136, brand: 'BREVANTA', percent: 10, picture: 'fish', shelf: 'frozen', title: ['Congelados', 'Frozen fish'],
    offer: ['em peixe e marisco congelados', 'back on frozen fish and seafood'], days: [-4, 6] },
  { id: 137, brand: 'BREVANTA', euros: 1, picture: 'cheese', shelf: 'freshCheese', title: ['Queijo fresco', 'Fresh cheese'],
    offer: ['em queijo fresco e requeijão', 'back on fresh cheese and requeijão'], days: [-3, 3] },
  { id: 138, brand: 'BREVANTA', percent: 30, picture: 'pasta', shelf: 'tins', title: ['Conservas', 'Tins'],
    offer: ['em atum, sardinha e leguminosas', 'back on tuna, sardines and pulses'], days: [-5, 17] },
  { id: 139, brand: 'BREVANTA', percent: 15, picture: 'water', shelf: 'juice', title: ['Sumos e refrigerantes', 'Juices and soft drinks'],
    offer: ['em sumos e refrigerantes', 'back on juices and soft drinks'], days: [-2, 9] },
  { id: 140, brand: 'BREVANTA', euros: 2, picture: 'plants', title: ['Flores', 'Flowers'],
    offer: ['em ramos e arranjos', 'back on bouquets and arrangements'], days: [-9, -1] },

  { id: 201, brand: 'BAIRRO', euros: 1, picture: 'bread', title: ['Pão do dia', 'Today’s bread'],
    offer: ['em compras de padaria', 'back on bakery purchases'], least: 5, days: [-1, 2] },
  { id: 202, brand: 'BAIRRO', percent: 10, picture: 'fruit', title: ['Fruta', 'Fruit'], offer: ['em toda a fruta', 'back on all fruit'],
    days: [-3, 5] },
  { id: 203, brand: 'BAIRRO', euros: 2, picture: 'basket', title: ['Compras do bairro', 'Local shopping'],
    offer: ['em compras', 'back on your shopping'], least: 15, days: [-5, 0] },
  { id: 204, brand: 'BAIRRO', percent: 20, picture: 'pizza', title: ['Pronto a comer', 'Ready to eat'],
    offer: ['em refeições prontas', 'back on ready meals'], days: [-2, 9] },
  { id: 205, brand: 'BAIRRO', percent: 15, picture: 'gelado', title: ['Sobremesas', 'Desserts'],
    offer: ['em gelados e sobremesas', 'back on ice cream and desserts'], days: [-3, 7] },

  { id: 301, brand: 'DARODEZ', percent: 20, picture: 'baby', title: ['Fraldas', 'Nappies'],
    offer: ['em fraldas e toalhitas', 'back on nappies and wipes'], days: [-4, 12] },
  { id: 302, brand: 'DARODEZ', euros: 5, picture: 'baby', shelf: 'porridge', title: ['Leites e papas', 'Baby milk and cereal'],
    offer: ['em compras de leites e papas', 'back on baby milk and cereal'], least: 30,
    terms: ['Não inclui leites para lactentes dos 0 aos 6\u00A0meses.', 'Infant milk for babies up to 6\u00A0months isn’t included.'],
    days: [-4, 12] },
  { id: 303, brand: 'DARODEZ', percent: 15, picture: 'toys', title: ['Primeiros brinquedos', 'First toys'],
    offer: ['em brinquedos até aos 3\u00A0anos', 'back on toys for children up to 3'], days: [-1, 17] },
  { id: 304, brand: 'DARODEZ', percent: 25, picture: 'shampoo', title: ['Banho do bebé', 'Baby’s bath'],
    offer: ['em produtos de banho e higiene', 'back on bath and hygiene products'], days: [5, 19] },

  { id: 401, brand: 'ZEFI', percent: 20, picture: 'shirt', title: ['Nova coleção', 'New collection'],
    offer: ['na nova coleção', 'back on the new collection'], days: [-2, 10] },
  { id: 402, brand: 'ZEFI', euros: 10, picture: 'shoes', title: ['Calçado', 'Shoes'], offer: ['em calçado', 'back on shoes'], least: 40,
    days: [-6, 8] },
  { id: 403, brand: 'ZEFI', percent: 50, picture: 'shirt', title: ['Leve duas', 'Take two'],
    offer: ['na segunda peça de valor igual ou inferior', 'back on the second item of equal or lower price'], pieces: 2, onOne: true,
    days: [-1, 4] },
  { id: 404, brand: 'ZEFI', surprise: [5, 20], picture: 'shirt', shelf: 'basket', title: ['Cabide-surpresa', 'Surprise hanger'],
    offer: ['em compras', 'back on your shopping'], least: 40, days: [-1, 6] },
  { id: 405, brand: 'ZEFI', percent: 30, picture: 'shoes', title: ['Ténis', 'Trainers'], offer: ['em ténis', 'back on trainers'], days: [0, 5],
    only: 'app' },
  { id: 406, brand: 'ZEFI', euros: 5, picture: 'shirt', shelf: 'children', title: ['Roupa de criança', 'Children’s clothes'],
    offer: ['em roupa de criança', 'back on children’s clothes'], least: 25, days: [4, 18] },
  { id: 407, brand: 'ZEFI', percent: 15, picture: 'towels', title: ['Casa Zefi', 'Zefi Home'],
    offer: ['em mantas, toalhas e almofadas', 'back on blankets, towels and cushions'], days: [-4, 13] },

  { id: 501, brand: 'TOVELAR', percent: 15, picture: 'plants', title: ['Plantas', 'Plants'],
    offer: ['em plantas de interior e vasos', 'back on house plants and pots'], days: [-3, 14] },
  { id: 502, brand: 'TOVELAR', percent: 20, picture: 'lamp', title: ['Iluminação', 'Lighting'],
    offer: ['em candeeiros e lâmpadas LED', 'back on lamps and LED bulbs'], days: [-7, 7] },
  { id: 503, brand: 'TOVELAR', percent: 25, picture: 'towels', title: ['Têxteis de casa', 'Home textiles'],
    offer: ['em toalhas e roupa de cama', 'back on towels and bed linen'], days: [-2, 0] },
  { id: 504, brand: 'TOVELAR', euros: 10, picture: 'tools', title: ['Ferramentas', 'Tools'], offer: ['em ferramentas', 'back on tools'],
    least: 60, days: [-9, 21] },
  { id: 505, brand: 'TOVELAR', euros: 2, picture: 'plants', shelf: 'garden', title: ['Horta em casa', 'Grow your own'],
    offer: ['em sementes, terra e adubos', 'back on seeds, soil and fertiliser'], least: 10, days: [7, 28] },
  { id: 506, brand: 'TOVELAR', percent: 10, picture: 'lamp', shelf: 'basket', title: ['Tudo na Tovelar', 'Everything at Tovelar'],
    offer: ['em tudo na Tovelar', 'back on everything at Tovelar'], days: [-1, 2], only: 'app' },

  { id: 601, brand: 'ZOVO', cents: 8, picture: 'fuel', title: ['Combustível', 'Fuel'],
    offer: ['em gasolina e gasóleo simples', 'back on standard petrol and diesel'], most: 60, days: [-3, 4] },
  { id: 602, brand: 'ZOVO', cents: 12, picture: 'fuel', title: ['Depósito cheio', 'Full tank'], offer: ['em abastecimentos', 'back on fuel'],
    least: 40, most: 60, days: [-1, 11] },
  { id: 603, brand: 'ZOVO', cents: 10, picture: 'fuel', title: ['Fim de semana', 'Weekend'],
    offer: ['em combustíveis aditivados', 'back on premium fuels'], most: 60, only: 'weekend', days: [-1, 6] },
  { id: 604, brand: 'ZOVO', euros: 3, picture: 'carwash', title: ['Lavagem automática', 'Car wash'],
    offer: ['em qualquer programa de lavagem', 'back on any wash programme'], days: [-5, 15] },
  { id: 701, brand: 'ZOVOCAFE', euros: 0.7, picture: 'coffee', title: ['Café da viagem', 'Coffee for the road'],
    offer: ['em café e bebidas quentes', 'back on coffee and hot drinks'], days: [-2, 8] },
]

/**
 * Finds out by its key what kind of saving a coupon has. Type and Amount go into the voucher as
 * they are, while `symbol` only names the picture. Whatever is none of the first three is taken
 * for euros, so a new kind of saving needs its own line above the last one.
 */
function saving(coupon: Saving) {
  if ('percent' in coupon) return { Type: SavingType.Percentage, Amount: coupon.percent, symbol: 'percent' }
  // The table has cents, the record euros: 8 cents a litre become 0.08.
  if ('cents' in coupon) return { Type: SavingType.EurosALitre, Amount: coupon.cents / 100, symbol: 'fuel' }
  // The most that it can bring stands as the Amount, 15 for [1, 15]. `voucher` sets
  // IsVariableValue beside it, which tells this 15 from a fixed one.
  if ('surprise' in coupon) return { Type: SavingType.Euros, Amount: coupon.surprise[1], symbol: 'surprise' }
  return { Type: SavingType.Euros, Amount: coupon.euros, symbol: 'euro' }
}

/**
 * The keys are the words that `only` may hold, the values what the phone gets as CouponType.
 * Renaming a key means renaming it in the table too, and "natal" also in the two checks of the
 * season.
 */
const keptFor = {
  app: CouponType.AppExclusive,
  natal: CouponType.XmasExclusive,
  weekend: CouponType.WeekendOnly,
  online: CouponType.OnlineOnly,
}

/** What the cardholder reads, each sum on one line: the conditions are the very ones that the till looks at, and stand beside what the coupon is for. */
function words(coupon: Coupon, say: Say) {
  // Where no shelf is given, the picture's name is the shelf. That decides about " on them" below:
  // coupon 404 shows a shirt but counts for the whole basket, and so says `shelf: 'basket'`.
  const { title, offer, terms, least, most, picture, shelf = picture } = coupon
  // The space between number and unit doesn't break, so a sum never falls apart at the end of a
  // line. `amount` gives litres for a fuel coupon and euros for the others, as `least` and `most`
  // are meant.
  const euros = (sum: number) => say(`${sum}\u00a0€`, `€${sum}`),
    amount = (count: number) => ('cents' in coupon ? `${count}\u00a0${say('litros', 'litres')}` : euros(count))
  // Parts without a condition come out as undefined, false or an empty text and are dropped before
  // joining; the others bring their own space or comma. Coupon 102 reads "back on bakery purchases
  // when you spend €10 on them", 602 "back on fuel from 40 litres, up to 60 litres", and 124 gets
  // the message "Between €1 and €15, picked at random." Nothing is written for `pieces`, `onOne`
  // or `only`: there the offer itself has to say it, as 112 does with its 8 yogurts.
  return {
    CouponTitle: say(...title),
    Description: [
      say(...offer),
      least && ` ${say('a\u00A0partir de', 'cents' in coupon ? 'from' : 'when you spend')} ${amount(least)}`,
      least && !('cents' in coupon) && shelf !== 'basket' && say('', ' on them'),
      most && say(`, até ${amount(most)}${'cents' in coupon ? '' : ' de desconto'}`, `, up to ${amount(most)}`),
      'surprise' in coupon && say('. Descubra quanto na caixa', '. Find out how much at the till'),
    ]
      .filter(Boolean)
      .join(''),
    DescriptionMessage:
      'surprise' in coupon
        ? `${say('Entre', 'Between')} ${coupon.surprise.map(euros).join(say(' e ', ' and '))}, ${say('sorteados para si', 'picked at random')}.`
        : say(...(terms ?? ['', ''])),
  }
}

/** A coupon, its days counted from this one. The phone gets it `inWords`; what stands behind it stays here. */
export function voucher(coupon: Coupon, day: Day) {
  // `symbol` is split off here so that only Type and Amount are spread into the record. `day` is
  // the day that the offsets count from, which needn't be today: `couponsOf` hands in the start of
  // the present round.
  const { id, brand, picture, days, only } = coupon,
    { symbol, ...amount } = saving(coupon)
  // Counted from the 10th of a month, coupon 101 with [-3, 5] runs from the 7th to the 15th. The
  // end goes through `lastOf`, as a Christmas coupon may have to stop sooner. CouponType is
  // undefined for a coupon without `only`.
  const sent = Sync_VouchersDetailRec({
    CouponId: String(id),
    VoucherId: String(29_900_000_000 + id),
    ...amount,
    IsVariableValue: 'surprise' in coupon,
    CouponType: only && keptFor[only],
    StartDate: addDays(day, days[0]),
    DueDate: lastOf(coupon, day),
    IsRebateAuthorized: true,
    InsigniaId: brands[brand].id,
    DiscountPath: `/art/coupons/${picture}.svg`,
    Discont_SymbolImagePath: `/art/symbols/${symbol}.svg`,
  })
  // The coupon goes along because `inWords` writes the texts from it, and the record alone no
  // longer has `least`, `most` or the offer.
  return { ...sent, coupon }
}
/**
 * Taken from what `voucher` returns, so a field added there is known to everyone who handles
 * vouchers.
 */
export type Voucher = ReturnType<typeof voucher>

/**
 * Gives new objects and leaves the vouchers untouched, so the same ones can be put into another
 * language. The texts are spread last and so replace whatever the record had in those fields. The
 * coupon is still in the result.
 */
export const inWords = (vouchers: Voucher[], say: Say) => vouchers.map(own => ({ ...own, ...words(own.coupon, say) }))

/** What belongs on the Christmas table isn't offered at Easter. */
const season = { from: '11-25', until: '01-06' }
/**
 * The season runs over the end of the year, so one of the two comparisons is enough: 12-24 passes
 * the first, 01-03 the second, 04-05 neither. Month and day compare rightly as text because both
 * have two digits. `couponsOf` doesn't ask this, so whoever offers coupons has to.
 */
export const isInSeason = ({ only }: Coupon, day: Day) => only !== 'natal' || day.slice(5) >= season.from || day.slice(5) <= season.until

/** A coupon's last day. */
function lastOf({ only, days: [, last] }: Coupon, day: Day) {
  // The season's end is sought in the year in which it comes next: for a day up to 6 January that
  // is the same year, for a later one the year after. From 30 December it is therefore the January
  // that is a week away, and not the one long past.
  const due = addDays(day, last),
    year = Number(day.slice(0, 4)),
    end = `${day.slice(5) <= season.until ? year : year + 1}-${season.until}`
  // Only Christmas coupons are cut. Coupon 122 lasts four days: counted from 5 January it would
  // end on the 9th and stops on the 6th, counted from 30 December it ends on 3 January as it would
  // anyway.
  return only === 'natal' && due > end ? end : due
}

/** As they are on a day. One that comes again is another one: it can be used again, and nobody has chosen or archived it yet. */
export const couponsOf = ({ coupons: own }: Pick<Cardholder, 'coupons'>, day = today()) =>
  coupons
    .filter(({ id }) => own === 'all' || own.includes(id))
    .map(coupon => {
      // The last offset alone decides when a coupon comes again, so changing `until` in the table
      // also shifts its rounds and with them the numbers that the phone gets.
      const [, last] = coupon.days
      // Each round adds a thousand: coupon 101 goes out as 101, then 1101, then 2101, and its
      // VoucherId moves along. Marks kept under the old number so don't touch the new one.
      // `voucher` is given a copy with the raised number, but the entry of the table is put back
      // as `coupon` at the end: there `coupon.id` stays 101, the number that a cardholder's own
      // list holds.
      return { ...voucher({ ...coupon, id: coupon.id + 1000 * timesAgain(last, day) }, countedFrom(last, day)), coupon }
    })
