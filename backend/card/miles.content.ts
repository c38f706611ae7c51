/*
 * Turns pairs of miles and price into records; Id and Order come from the position, so a new row
 * belongs at the end.
 */
import { MilesRotaRec } from '../../src/contracts/records/Velmora_CS'

const offers: [miles: number, price: number][] = [[1000, 10], [2000, 20], [4000, 38], [10_000, 90]]

/** Airline miles for card balance. */
export const milesOptions = offers.map(([Miles, Prices], at) =>
  MilesRotaRec({ Id: at + 1, Label: `${Miles} milhas`, Order: at + 1, Is_Active: true, Miles, Prices, ArticleCode: `MR${Miles}`,
    ArticleFamily: 'MILES', OperationCode: 'CREDIT' }))
