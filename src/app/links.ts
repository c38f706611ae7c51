import { call, openAddress } from '../platform/browser'

/** Opens an address in the phone's own browser. False when it isn't one that may be opened. */
export const OpenInAppBrowserWrapper = (Url: string) => openAddress(Url, 'system')

/** Opens a link of our content over the app. */
export const OpenUrlView = (Url: string) => openAddress(Url, 'inApp')

export const CallToSupportWrapper = () => call(import.meta.env.VITE_SUPPORT_NUMBER)
