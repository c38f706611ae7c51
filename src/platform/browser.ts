import { say } from '../runtime/texts'
import { askToConfirm } from './confirm'
import { followAppLink, shell } from './shell'

/** Inside the app these would run a script or read the phone's files. */
const refused = new Set(['javascript:', 'data:', 'blob:', 'file:', 'content:', 'intent:'])

/** Whoever writes "velmora.example/natal" means a web page, and "ajuda@velmora.example" a mail. */
export function whole(given: string) {
  const address = given.trim()
  if (/^[\w-]+(\.[\w-]+)+([/?#]|$)/.test(address)) return `https://${address}`
  return /^[\w.+-]+@[\w.-]+$/.test(address) ? `mailto:${address}` : address
}

/** Web pages, telephone numbers, mail, app stores and partners' apps may be opened. */
export const mayOpen = (address: string) => URL.canParse(whole(address)) && !refused.has(new URL(whole(address)).protocol)

/** No page of ours has a longer one. What is kept of it goes along with every call, and the back end reads no endless ones. */
export const longestAddress = 2000

let opened = { address: '', at: -Infinity }

/** Opens an address from outside the app: in the phone's own browser, or in a view that stands over the app. False when it is refused. */
export function openAddress(given: string, place: 'system' | 'inApp' = 'system'): boolean {
  if (!mayOpen(given)) return false
  const address = whole(given)
  // A double tap means one page.
  const at = performance.now()
  if (address === opened.address && at - opened.at < 1000) return true
  opened = { address, at }
  // A page of the app, as an editor's browser names it. Opened beside this one, the app would ask which of the two to use.
  if (address.startsWith(`${location.origin}/Velmora/`)) {
    followAppLink(address)
    return true
  }
  if (shell.openAddress) {
    shell.openAddress(address, place)
    return true
  }
  // Another app's address needs no page of its own.
  if (!/^https?:/i.test(address)) location.assign(address)
  else if (!openBeside(address)) void openWithTap(address)
  return true
}

function openBeside(address: string) {
  const page = open(address)
  if (page) page.opener = null
  return page !== null
}

/** An iPhone forgets the tap while answers come, and opens a second page only in one. In the app's place the page would end it. */
const openWithTap = (address: string) =>
  askToConfirm({
    title: say('A página está pronta', 'The page is ready'),
    message: say(`${new URL(address).host} abre ao lado da app.`, `${new URL(address).host} opens beside the app.`),
    cancel: say('Cancelar', 'Cancel'),
    confirm: say('Abrir', 'Open'),
    // Some browsers have room for one page only.
    onConfirm: () => openBeside(address) || location.assign(address),
  })

/**
 * The same for an address that has yet to come, within `busy`. An iPhone opens a second page only in the tap itself: it waits there,
 * where the address by itself would need another tap.
 */
export async function openComing(coming: Promise<string>, place: 'system' | 'inApp'): Promise<boolean> {
  const page = shell.openAddress ? null : open('')
  page?.document.write(`<meta name="color-scheme" content="light dark"><title>Velmora</title><p>${say('A abrir…', 'Opening…')}</p>`)
  const address = await coming.catch(error => {
    page?.close()
    throw error
  })
  if (!page) return openAddress(address, place)
  if (!mayOpen(address)) {
    page.close()
    return false
  }
  page.opener = null
  page.location.replace(whole(address))
  return true
}

/** A tap on markup that isn't ours: its links would put their pages in the app's place. False when it was on one that leads nowhere. */
export function openLink(tap: MouseEvent): boolean {
  const link = (tap.target as Element).closest('a')
  if (!link) return true
  tap.preventDefault()
  return openAddress(link.getAttribute('href') ?? '')
}

/** Whether the phone has this app. A browser doesn't tell. */
export const hasApp = async (name: string) => (await shell.hasApp?.(name)) ?? false

/** The first number of "+351 (210) 000 000 / 210 000 001", and of "210 000 000 (chamada para a rede fixa nacional)". */
export const call = (words: string) =>
  openAddress(`tel:${/(\+\d+\s*\()?\+?\d(\)?(\s*|[.-])\d)*/.exec(words)?.[0].replace(/[\s().-]/g, '') ?? ''}`)

/** Puts a text where it can be pasted from. False when the phone doesn't let it. */
export const copyText = (text: string) =>
  navigator.clipboard.writeText(text).then(
    () => true,
    () => false,
  )
