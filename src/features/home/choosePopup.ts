import type { DataAppFeaturesRec } from '../../contracts/records/Velmora_Users_CS'
import type { Settings } from '../../localdb/settings'
import type { Of } from '../../runtime'

export type Popup = 'none' | 'Blocked' | 'Vouchers' | 'Notification' | 'Location' | 'Orbelle' | 'Ratings'

interface Situation {
  isBlocked: boolean
  hasNewCoupons: boolean
  settings: Pick<Settings, 'AskedPermission_Notification' | 'ShowLocationInApp' | 'ShowOrbellePopup'>
  /** What the back end wants to be offered at all. */
  features: Pick<Of<typeof DataAppFeaturesRec>, 'ShowVouchersPopup' | 'ShowLocationInApp' | 'ShowOrbellePopup'>
  /** Somebody wants to know how the app is liked. */
  hasRatings: boolean
  notifications: PermissionState
  geolocation: PermissionState
}

/** The one thing that the home page tells at this visit: trouble first, then what is good for the cardholder, then what is good for us. */
export function choosePopup({ isBlocked, hasNewCoupons, hasRatings, settings, features, notifications, geolocation }: Situation): Popup {
  if (isBlocked) return 'Blocked'
  if (hasNewCoupons && features.ShowVouchersPopup) return 'Vouchers'
  if (notifications === 'prompt' && !settings.AskedPermission_Notification) return 'Notification'
  if (geolocation === 'prompt' && features.ShowLocationInApp && settings.ShowLocationInApp) return 'Location'
  if (features.ShowOrbellePopup && settings.ShowOrbellePopup) return 'Orbelle'
  return hasRatings ? 'Ratings' : 'none'
}
