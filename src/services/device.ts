import { device } from '../platform/device'
import { isOnline, networkType } from '../platform/network'
import { askPermission } from '../platform/permissions'
import { isInShell } from '../platform/shell'

export const IsIOS = () => device().Platform === 'iOS'
export const IsAndroid = () => device().Platform === 'Android'

/** `IsAvailable` is false in a browser, which knows little of its phone. */
export const GetDeviceInfoStructure = () => ({
  ...device(),
  IsAvailable: isInShell(),
  ConnectionType: networkType(),
  ScreenResolution: [screen.width, screen.height].map(length => Math.trunc(length * devicePixelRatio)).join('x'),
})

/** The language tag that the phone is set to. */
export const GetAutomaticLocale = () => navigator.language

export const CheckConnection = isOnline

/** Whether the app may know the position; asks the cardholder the first time. */
export const CheckLocationPermissions = () => askPermission('geolocation')
