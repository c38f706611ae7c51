import { AppError, CommunicationError, OutdatedApp, PartLost, ScreenMissing } from './errors'
import type { ScreenName } from './router'
import type { ScreenType } from './screen'

// Whatever of the app is fetched only when it is needed comes through here: screens, and parts that a step imports.

const ask = (address: string) => fetch(address, { method: 'HEAD', cache: 'no-store' })

let hasFailed = false

/** iPhones and Firefox remember a file that didn't come for as long as the page stands. There a second try fails too, with a network. */
async function isGivenUp() {
  const isSecond = hasFailed
  hasFailed = true
  return (
    isSecond &&
    ask('/').then(
      () => true,
      () => false,
    )
  )
}

/** For a part of the app that is imported when it is needed: without a network, or with one that hangs, it fails like a call. */
export const arriving = <T>(part: Promise<T>, patience = 20_000) =>
  new Promise<T>((done, fail) => {
    const late = setTimeout(() => fail(new CommunicationError('A part of the app doesn’t come')), patience)
    part
      .then(done, async cause =>
        fail(cause instanceof AppError ? cause : new ((await isGivenUp()) ? PartLost : CommunicationError)(String(cause), { cause })),
      )
      .finally(() => clearTimeout(late))
  })

interface ScreenFile {
  default: ScreenType<any>
}
export type ScreenFiles = Record<string, () => Promise<ScreenFile>>
export type OtherScreens = () => Promise<{ screens: ScreenFiles }>
export type ScreensAtHand = Partial<Record<ScreenName, ScreenType<any>>>

let files: ScreenFiles, others: OtherScreens | undefined
let atHand: ScreensAtHand = {}

/** Where the screens' files are, and the screens that are here already. */
export function declareScreens(screens: ScreenFiles, rest?: OtherScreens, here?: ScreensAtHand) {
  files = screens
  others = rest
  atHand = { ...here }
}

async function fileOf(name: ScreenName) {
  const load = files[name] ?? (await others!().catch(fetchAgain<Awaited<ReturnType<OtherScreens>>>)).screens[name]!
  return load().catch(fetchAgain<ScreenFile>)
}

/** A screen that is here already opens within the tap: an import takes a turn of its own, behind whatever the page is drawing. */
export const screenOf = (name: ScreenName) => atHand[name] ?? load(name)

/** Fetches a screen that is likely to come next. A failure shows when it is opened. */
export const preload = (name: ScreenName) => Promise.allSettled([screenOf(name)])

async function load(name: ScreenName) {
  try {
    return (atHand[name] = (await arriving(fileOf(name))).default)
  } catch (cause) {
    throw cause instanceof CommunicationError ? new ScreenMissing(cause.message, { cause }) : cause
  }
}

/**
 * The browser remembers for the whole visit that a file didn't come. Under another address it asks for it again.
 * One that is gone has left with its version.
 */
export async function fetchAgain<T>(failure: unknown): Promise<T> {
  const address = /https?:\S+\.js/.exec(String(failure))?.[0]
  // An iPhone doesn't say which file it was. All of a version go together, this one too.
  const { status } = await ask(address ?? import.meta.url).catch(() => {
    throw failure
  })
  if (status === 404) throw new OutdatedApp(`${address ?? import.meta.url} is gone`)
  if (!address) throw failure
  return import(/* @vite-ignore */ `${address}?${Date.now()}`)
}
