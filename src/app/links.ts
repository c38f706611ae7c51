import { call, openAddress } from '../platform/browser'
import { sayItDidNotOpen } from '../services/messages'

/** Opens an address in the phone's own browser. False when it isn't one that may be opened. */
export const OpenInAppBrowserWrapper = (Url: string) => openAddress(Url, 'system')

/** Opens a link of our content over the app, or in the phone's own browser. */
export function OpenUrlView(Url: string, place: 'system' | 'inApp' = 'inApp') {
  if (!openAddress(Url, place)) sayItDidNotOpen()
}

export const CallToSupportWrapper = () => call(import.meta.env.VITE_SUPPORT_NUMBER)
