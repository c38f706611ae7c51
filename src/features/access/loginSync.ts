import { pause } from '../../runtime'
import { syncInBackground, type SyncTag } from '../../sync/run'

/** What a phone needs first when somebody has come in, in one call. */
export const loginTags: SyncTag[] = [
  'AccountInfo',
  'Vouchers',
  'Carousels',
  'CarouselCoupons',
  'CarouselBanners',
  'Notifications',
  'ContextualHelp',
  'OperationsFlag',
  'Insignias',
  'Stores',
  'Balance',
]

/** Brings what the way in could use, and waits a moment for it. Whatever becomes of it, the way goes on: home shows what there is. */
export const syncOnTheWay = (...tags: SyncTag[]) => Promise.race([syncInBackground(...tags), pause(10_000)])
