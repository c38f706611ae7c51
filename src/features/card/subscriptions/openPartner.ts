import { OpenInAppBrowserWrapper } from '../../../app/links'
import { openComing, whole } from '../../../platform/browser'

/** Partners send the addresses of their pages, and of nothing else: only a secure web page opens. */
const isPage = (address: string) => URL.canParse(whole(address)) && new URL(whole(address)).protocol === 'https:'

export const openPartner = (address: string) => isPage(address) && OpenInAppBrowserWrapper(address)

/** The same for an address that has yet to come: the tap itself opens its page. */
export const openComingPartner = (coming: Promise<string>) =>
  openComing(
    coming.then(address => (isPage(address) ? address : '')),
    'system',
  )
