import { observable } from 'mobx'
import { line, transport } from '../runtime/endpoint'
import { pause } from '../runtime/pause'
import { shell } from './shell'

const network = observable({ isOnline: true })
let isWatched = false
let nextCheck: ReturnType<typeof setTimeout> | undefined
const followers = new Set<(isOnline: boolean) => void>()

/** Any answer counts, also a refusal. */
export const reachesBackEnd = (seconds = 5) =>
  transport.send('/screenservices/', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(seconds * 1000) }).then(
    () => true,
    () => false,
  )

/** Some phones say for good that they are offline. That alone must not lock the app, so a real request decides. */
async function check() {
  clearTimeout(nextCheck)
  const isOnline = navigator.onLine || (await reachesBackEnd()) || navigator.onLine
  if (!isOnline) nextCheck = setTimeout(check, 5000)
  if (isOnline === network.isOnline) return
  network.isOnline = isOnline
  for (const follow of followers) follow(isOnline)
  // A phone that still calls itself offline tells nobody.
  if (isOnline && !navigator.onLine) dispatchEvent(new Event('online'))
}

let isSought = false,
  foundAt = -Infinity,
  wait = 0

/**
 * In a tunnel, deep in a shop or with a train's own network, a phone mostly calls itself online all the time, and nobody says when it
 * carries something again. So that is asked, and what couldn't be read comes by itself then, as after any other lost network.
 */
async function findLine() {
  if (isSought || !network.isOnline) return
  isSought = true
  if (Date.now() - foundAt > 120_000) wait = 3000
  let questions = 0
  do {
    await pause(wait)
    questions++
  } while (document.hidden || !(await reachesBackEnd(10)))
  // Where calls keep failing though the line carries, they are tried less and less often: at a till soon again, a broken service seldom.
  wait = questions === 1 ? Math.min(2 * wait, 30_000) : 3000
  isSought = false
  foundAt = Date.now()
  dispatchEvent(new Event('online'))
}

function watch() {
  if (isWatched) return
  isWatched = true
  line.lost = findLine
  addEventListener('online', check)
  addEventListener('offline', async () => {
    await check()
    // A last request may get through while the network goes: it is asked once more.
    if (network.isOnline) nextCheck = setTimeout(check, 3000)
  })
  void check()
}

/** Views that ask follow each change. */
export function isOnline(): boolean {
  watch()
  return network.isOnline
}

/** Asks again now. */
export async function testNetwork(): Promise<boolean> {
  watch()
  await check()
  return network.isOnline
}

/** Tells each change between online and offline, until the returned function is called. */
export function onNetworkChange(step: (isOnline: boolean) => void): () => void {
  watch()
  followers.add(step)
  return () => followers.delete(step)
}

/** "wifi", "4g" ...; empty where the browser doesn't say. */
export function networkType(): string {
  if (shell.networkType) return shell.networkType()
  const { connection } = navigator as { connection?: { type?: string; effectiveType?: string } }
  return connection?.type ?? connection?.effectiveType ?? ''
}
