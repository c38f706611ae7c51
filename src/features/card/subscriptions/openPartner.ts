import { OpenInAppBrowserWrapper } from '../../../app/links'

/** Partners send the addresses of their pages, and of nothing else: only a secure web page opens. */
export const openPartner = (address: string) =>
  URL.canParse(address) && new URL(address).protocol === 'https:' && OpenInAppBrowserWrapper(address)
