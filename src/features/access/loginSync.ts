import type { SyncTag } from '../../sync/run'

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
