import { longestAddress } from '../platform/browser'
import { Velmora } from '../runtime'
import { openFromOutside } from './gate'

/** What an app link says: a destination after "Velmora/", a page of the online shop after "RedirectQenUrl:". */
export const readLink = (URL: string) => ({
  OutURL: /Velmora\/([^/?]+)/.exec(URL)?.[1] ?? '',
  OutRedirectQenUrl: /RedirectQenUrl:(.*)/.exec(URL)?.[1] ?? '',
})

/** A push's destination is what follows the last "/" of its address. */
export const pushDestination = (url: string) => url.slice(url.lastIndexOf('/') + 1)

/** An app link, or a code that the phone's camera read. */
export async function Handle_Push(URL: string) {
  // Whoever opens the app by its own address doesn't go where yesterday's link led.
  Velmora.DeepLinkDestination_Push = ''
  if (URL.length > longestAddress) return
  const { OutURL, OutRedirectQenUrl } = readLink(URL)
  if (OutRedirectQenUrl) {
    // Any link could carry any address: the shop's screen looks whose it is.
    Velmora.RedirectQenUrl = OutRedirectQenUrl
    await openFromOutside('BrevantaOnline')
  } else if (OutURL) await openFromOutside(OutURL)
}
