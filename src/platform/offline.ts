import { isOnline } from './network'
import { isInShell } from './shell'

/** This run has seen that the copy is there whole. */
let isWhole = false

/**
 * Keeps the whole app on the phone, so that it starts without a network. A copy that was cut short goes on at the next visit with
 * a network. The native shell has it already.
 */
export async function keepForOffline() {
  if (import.meta.env.DEV || isInShell() || isWhole || !isOnline()) return
  await navigator.serviceWorker?.register('/offline.js').then(
    copy => {
      isWhole = copy.active !== null
    },
    () => {},
  )
}

/**
 * What the cardholder has archived, chosen and placed lies on the phone alone:
 * asks the browser not to clear it by itself. Some ask the cardholder.
 */
export const keepData = () => navigator.storage?.persist?.().catch(() => false)

/**
 * Where the newest version is. At "/" the phone opens the one that it keeps, until the next has come whole: on a poor line that takes
 * minutes. The network has it at once. Where that gives no answer, the old one goes on.
 */
export const newestPage = () =>
  fetch('/index.html', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(8000) }).then(
    ({ ok }) => (ok ? '/index.html' : '/'),
    () => '/',
  )
