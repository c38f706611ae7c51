import { isInShell } from './shell'

/** Keeps the whole app on the phone, so that it starts without a network. The native shell has it already. */
export async function keepForOffline() {
  if (import.meta.env.DEV || isInShell()) return
  await navigator.serviceWorker?.register('/offline.js')
}

/** Settles when the newest version is on the phone: the next page comes from it. */
export async function fetchNewestVersion() {
  const kept = await navigator.serviceWorker?.getRegistration()
  await kept?.update()
  const coming = kept?.installing
  if (coming) await new Promise<void>(done => coming.addEventListener('statechange', () => { if (coming.state !== 'installed') done() }))
}
