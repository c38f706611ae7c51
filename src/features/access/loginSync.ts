import { CommunicationError, unhandled } from '../../runtime'
import { OfflineDataSync, type SyncTag } from '../../sync/run'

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
export const syncOnTheWay = (...tags: SyncTag[]) =>
  Promise.race([
    OfflineDataSync(...tags).catch((error: unknown) => {
      if (!(error instanceof CommunicationError)) return unhandled(error, 'OfflineDataSync')
    }),
    new Promise(done => setTimeout(done, 10_000)),
  ])
