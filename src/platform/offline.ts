import { pause } from '../runtime/pause'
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

/** Settles when the newest version is on the phone, or after some seconds, whatever the browser does: the next page tries again. */
export const fetchNewestVersion = () => Promise.race([fetchVersion().catch(() => {}), pause(8000)])

async function fetchVersion() {
  const kept = await navigator.serviceWorker?.getRegistration()
  await kept?.update()
  const coming = kept?.installing
  if (coming)
    await new Promise<void>(done =>
      coming.addEventListener('statechange', () => {
        if (coming.state !== 'installed') done()
      }),
    )
}
