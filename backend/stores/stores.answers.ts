/*
 * Answers store lookups by id from the programme's list; an unknown id leaves `StoreDetail`
 * undefined.
 */
import { GetStoreById } from '../../src/contracts/endpoints/stores'
import { stores } from '../programme/stores'
import { answer } from '../runtime/answer'

for (const endpoint of Object.values(GetStoreById))
  answer(endpoint, ({ StoreId }) => ({ StoreDetail: stores.find(({ Id }) => Id === StoreId) }))
