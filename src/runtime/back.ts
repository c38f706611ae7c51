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
 * In a browser each press of the back key takes one entry of the page's history, and passes over those that were made without a touch.
 * So that presses in a row don't leave the app, every touch fills the history up again to so many entries.
 */
const enough = 10
/** The entry in which the app stands now, and the last one, to which the browser's forward key would lead. */
let entry = 0,
  lastEntry = 0
let isLeaving = false
/** Since the last touch the key has led back, maybe to a new entry. */
let isByKey = false
/** Firefox, which names no vendor, takes all entries at once in which nobody has touched anything, and soon there would be none left. */
const passesOver = globalThis.navigator?.vendor === ''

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
    history.pushState(entry + 1, '')
    lastEntry = ++entry
  })

let isPassing = false

/**
 * What a frame has led through stays in the history when it has gone, and each of its pages would take a press. So the app goes on from the
 * entry before them. An older browser can't find it: there they get one above them.
 */
export function passFrame() {
  // Whoever has left it by the key stands before them already.
  if (isByKey || entry < lastEntry) return
  const { navigation } = globalThis as Partial<typeof globalThis>
  if (!navigation) return void addEntry()
  const before = navigation.entries()[navigation.currentEntry!.index - 1]
  if (entry < 2 || !before?.sameDocument) return
  isPassing = true
  // Some browsers call it off and get there all the same. Where they don't, one press of the key does nothing.
  navigation.traverseTo(before.key).committed!.catch(() => {})
}

/** Whoever swipes from an iPhone's edge has seen the page move already: the screen doesn't move once more. */
export let hasPhoneMoved = false

/** An iPhone shows whoever swipes back the page as it was when the last entry was made. */
const showsPictures = globalThis.navigator?.vendor?.startsWith('Apple')

/** The screen in view is about to lead on. */
export const keepPicture = () => {
  if (showsPictures) addEntry()
}

/** The page in view has this address. */
export const nameAddress = (address: string) => unlessRefused(() => history.replaceState(entry, '', address))

/** The phone's back key comes as the shell's "backbutton" event, or as a step back in the browser's history. */
export function followBackKey(press: () => void, address: () => string) {
  document.addEventListener('backbutton', press)
  entry = lastEntry = Number(history.state)
  // Whoever has touched nothing yet comes back here once, too.
  if (!entry) addEntry()
  addEventListener(
    'click',
    () => {
      hasPhoneMoved = isByKey = false
      while (!showsPictures && entry < enough && addEntry());
    },
    true,
  )
  addEventListener('popstate', event => {
    const { state, hasUAVisualTransition } = event
    hasPhoneMoved = hasUAVisualTransition
    const isBack = Number(state) < entry
    entry = Number(state)
    if (isLeaving) {
      isLeaving = false
      return history.back()
    }
    // The next press takes this one.
    if (isBack && (passesOver || !entry)) addEntry()
    nameAddress(address())
    if (isPassing) {
      isPassing = false
      // Nobody has pressed a key.
      return event.stopImmediatePropagation()
    }
    isByKey = isBack
    if (isBack) press()
  })
}

/** The page before the app comes back. Where there is none, the next press of the back key leaves. */
export function leavePage() {
  isLeaving = entry > 0
  // Of a long visit the browser has forgotten the first entries.
  const behind = history.length - 1 - (lastEntry - entry)
  history.go(-Math.min(entry, behind) || -1)
}
