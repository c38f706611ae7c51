/*
 * Holds the two catalogues of coupons that points can buy, and finds prizes by day or by id. The
 * number of the month picks the catalogue: an even month gives index 0, the first list, an odd one
 * the second. December (12) is thus followed by January (1) without a repeat at the turn of the
 * year. The store keeps only the id and the day of an exchange and builds the coupon from these
 * entries again, so a changed entry also changes coupons already bought, and a removed one takes
 * them out of the wallet.
 */
import type { Day } from '../../src/runtime/dates'
import type { Coupon } from './coupons.content'

/**
 * A coupon that points buy. It is valid from the day of the exchange on. Its words promise what the coupon says in the wallet, and name
 * the brand where that isn't the supermarket.
 */
export type Prize = Coupon & { points: number; words: string; english: string }

/** Two lists take turns, month by month. */
const lists: [Prize[], Prize[]] = [
  [
    { id: 801, points: 500, words: '5\u00A0€ em compras a partir de 30\u00A0€', english: '€5 back when you spend €30', brand: 'BREVANTA',
      euros: 5, picture: 'basket', title: ['Compras da semana', 'Weekly shop'], offer: ['em compras', 'back on your shopping'], least: 30,
      days: [0, 30] },
    { id: 802, points: 150, words: '1,20\u00A0€ em café e pastel de nata', english: '€1.20 back on coffee and a custard tart',
      brand: 'BREVANTA', euros: 1.2, picture: 'coffee', shelf: 'cafeteria', title: ['Pausa para café', 'Coffee break'],
      offer: ['em café e pastel de nata na cafetaria', 'back on coffee and a custard tart in the café'], days: [0, 30] },
    { id: 803, points: 200, words: '50% na segunda tablete de chocolate', english: '50% back on the second bar of chocolate',
      brand: 'BREVANTA', percent: 50, picture: 'chocolate', title: ['Chocolates', 'Chocolate'],
      offer: ['na segunda tablete', 'back on the second bar'], pieces: 2, onOne: true, days: [0, 15] },
    { id: 804, points: 1500, words: '10 cênt./l em combustível na Zovo, até 50\u00A0litros',
      english: '10\u00A0cents/l back on fuel at Zovo, up to 50\u00A0litres', brand: 'ZOVO', cents: 10, picture: 'fuel',
      title: ['Combustível', 'Fuel'], offer: ['em gasolina e gasóleo simples', 'back on standard petrol and diesel'], most: 50, days: [0, 30] },
    { id: 805, points: 120, words: '2\u00A0€ em pizzas frescas', english: '€2 back on fresh pizzas', brand: 'BREVANTA', euros: 2,
      picture: 'pizza', title: ['Pizzas frescas', 'Fresh pizzas'], offer: ['em pizzas frescas', 'back on fresh pizzas'], days: [0, 15] },
    { id: 806, points: 300, words: '25% em plantas e vasos na Tovelar', english: '25% back on plants and pots at Tovelar',
      brand: 'TOVELAR', percent: 25, picture: 'plants', title: ['Plantas e vasos', 'Plants and pots'],
      offer: ['em plantas de interior e vasos', 'back on house plants and pots'], days: [0, 30] },
  ],
  [
    { id: 811, points: 600, words: '6\u00A0€ em peixe fresco a partir de 20\u00A0€', english: '€6 back when you spend €20 on fresh fish',
      brand: 'BREVANTA', euros: 6, picture: 'fish', title: ['Peixe fresco', 'Fresh fish'], offer: ['em peixe fresco', 'back on fresh fish'],
      least: 20, days: [0, 30] },
    { id: 812, points: 100, words: '1\u00A0€ em fruta da época', english: '€1 back on seasonal fruit', brand: 'BREVANTA', euros: 1,
      picture: 'fruit', title: ['Fruta da época', 'Seasonal fruit'], offer: ['em fruta da época', 'back on seasonal fruit'], days: [0, 15] },
    { id: 813, points: 250, words: '20% em toalhas e roupa de cama na Tovelar', english: '20% back on towels and bed linen at Tovelar',
      brand: 'TOVELAR', percent: 20, picture: 'towels', title: ['Têxteis de casa', 'Home textiles'],
      offer: ['em toalhas e roupa de cama', 'back on towels and bed linen'], days: [0, 30] },
    { id: 814, points: 400, words: '10\u00A0€ em calçado a partir de 40\u00A0€ na Zefi', english: '€10 back when you spend €40 on shoes at Zefi',
      brand: 'ZEFI', euros: 10, picture: 'shoes', title: ['Calçado', 'Shoes'], offer: ['em calçado', 'back on shoes'], least: 40, days: [0, 30] },
    { id: 815, points: 180, words: '3\u00A0€ em lavagem automática na Zovo', english: '€3 back on a car wash at Zovo', brand: 'ZOVO', euros: 3,
      picture: 'carwash', title: ['Lavagem automática', 'Car wash'], offer: ['em qualquer programa de lavagem', 'back on any wash programme'],
      days: [0, 30] },
  ],
]

/** The prizes of a day's month. */
export const prizesOn = (day: Day) => lists[Number(day.slice(5, 7)) % 2]!

/**
 * Searches both lists whatever the month, because a bought coupon can outlive the month whose list
 * it came from: 801 bought on 2026-12-28 has days [0, 30] and runs into January, when the second
 * list is on offer. Finding a prize here therefore doesn't mean that it can be bought now; that is
 * for prizesOn to tell. An unknown id gives undefined, which the store skips. Ids have to differ
 * across both lists, since the first match wins.
 */
export const prizeOf = (id: number) => lists.flat().find(prize => prize.id === id)
