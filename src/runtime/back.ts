import type { Visit } from './visits'

/** What the back key does now: the newest step answers, a sheet before its screen. */
const steps: (() => unknown)[] = []

export function onBack(step: () => unknown): () => void {
  steps.push(step)
  return () => {
    const place = steps.indexOf(step)
    if (place >= 0) steps.splice(place, 1)
  }
}

export const backStep = () => steps.at(-1)

/**
 * A browser's back key takes an entry of the page's history, and passes over those that were made without a touch: the second of
 * two presses in a row would leave the app. So every touch makes up for what the presses before it took.
 */
const ready = 10
let standing = 0
/** Entries after the standing one lead forward, up to this one. */
let newest = 0
let isLeaving = false

/** Browsers take only so many entries and addresses within some seconds, and refuse the next. The screens go on without them. */
function unlessRefused(write: () => void) {
  try {
    write()
    return true
  } catch {
    return false
  }
}

const addEntry = () =>
  unlessRefused(() => {
    history.pushState(standing + 1, '')
    newest = ++standing
  })

/** Whoever swipes from an iPhone's edge has seen the page move already: the screen doesn't move once more. */
export let hasPhoneMoved = false

function makeReady() {
  hasPhoneMoved = false
  while (standing < ready && addEntry());
}

/**
 * An iPhone keeps a snapshot of the page with each entry, taken when the next one is made, and shows it to whoever swipes back. No entry
 * is made while the PIN is typed and its keys light up: they come once there is a screen behind it.
 */
const keepsSnapshots = globalThis.navigator?.vendor?.startsWith('Apple')
const hasEntries = () => standing > 1

/** The screen in view is about to lead on: a swipe back shows it. */
export function keepSnapshot(visit: Visit) {
  if (!keepsSnapshots || !hasEntries() || hasPhoneMoved) return
  makeReady()
  visit.entry = standing
  addEntry()
}

/** An arrow on the screen has led back here: the entries since then go too, or the next swipe would show this very screen. */
export function returnTo({ entry = standing }: Visit) {
  const steps = entry - standing
  if (steps >= 0) return
  standing = entry
  history.go(steps)
}

/** A screen stands in view. */
export function beginSnapshots() {
  if (keepsSnapshots && !hasEntries() && navigator.userActivation?.hasBeenActive) makeReady()
}

/** The page in view has this address. */
export const nameAddress = (address: string) => unlessRefused(() => history.replaceState(standing, '', address))

/** The phone's back key comes as the shell's "backbutton" event, or as a step back in the browser's history. */
export function followBackKey(press: () => void, address: () => string) {
  document.addEventListener('backbutton', press)
  standing = newest = Number(history.state)
  // Whoever has touched nothing yet comes back here once, too.
  if (!standing) addEntry()
  addEventListener(
    'click',
    () => {
      if (!keepsSnapshots || hasEntries()) makeReady()
    },
    true,
  )
  addEventListener('popstate', event => {
    const { state, hasUAVisualTransition } = event
    // Nobody has pressed anything: the app itself has returned there.
    if (Number(state) === standing) return event.stopImmediatePropagation()
    hasPhoneMoved = hasUAVisualTransition
    const isBack = Number(state) < standing
    standing = Number(state)
    if (isLeaving) {
      isLeaving = false
      return history.back()
    }
    if (isBack && !standing) addEntry()
    nameAddress(address())
    if (isBack) press()
  })
}

/** The page before the app comes back. Where there is none, the next press of the back key leaves. */
export function leavePage() {
  isLeaving = standing > 0
  // Of a long visit the browser has forgotten the first entries.
  const behind = history.length - 1 - (newest - standing)
  history.go(-Math.min(standing, behind) || -1)
}
