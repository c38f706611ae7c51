/*
 * Sample inputs by screen name; `satisfies` checks them against `Examples` and keeps their own
 * type.
 */
import type { Examples } from '../../runtime'

export default {
  StoresDetail: { StoreId: 30301 },
  TurnTicket: { Queue: 'peixaria', SelectedInsigniaCode: 'BREVANTA', SelectedRetailStoreId: 'B3030' },
  TurnTicket_List: { SelectedInsigniaCode: 'BREVANTA', SelectedRetailStoreId: 'B3030' },
} satisfies Examples
