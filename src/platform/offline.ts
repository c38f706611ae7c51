import { isInShell } from './shell'

/** Keeps the whole app on the phone, so that it starts without a network. The native shell has it already. */
export async function keepForOffline() {
  if (import.meta.env.DEV || isInShell()) return
  await navigator.serviceWorker?.register('/offline.js')
}
