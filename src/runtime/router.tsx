import { Component, options, render, type ComponentChildren } from 'preact'
import type { screens } from '../app/screens'
import { backStep, beginPictures, followBackKey, hasPhoneMoved, keepPicture, nameAddress, returnTo } from './back'
import { NotAuthenticated } from './errors'
import {
  declareScreens,
  fetchMovement,
  movement,
  type OtherScreens,
  screenOf,
  type ScreenFiles,
  type ScreensAtHand,
  whenLate,
} from './parts'
import { pause } from './pause'
import type { Screen, ScreenType } from './screen'
import { type Visit, ledBack, ledOn } from './visits'

/** Names and inputs are read off the one table of screens, as types alone: no import runs in a circle. */
type Screens = typeof screens
export type ScreenName = keyof Screens
export type InputsOf<N extends ScreenName> = Screens[N] extends () => Promise<{ default: ScreenType<infer I> }>
  ? Partial<I>
  : Record<string, unknown>

/** What an area's `examples.ts` gives its screens, so that each can be looked at by itself. `null`: it leads on at once. */
export type Examples = { [N in ScreenName]?: InputsOf<N> | null }

/** How a screen comes in. The way back slides from the left: `back` and `backTo` know it. */
export type Transition = 'Default' | 'SlideFromRight' | 'SlideFromTop' | 'SlideFromBottom' | 'Fade' | 'None'
export type WayBack = Transition | 'SlideFromLeft'

interface RouterOptions {
  screens: ScreenFiles
  /** Where the rest of them stands, for a start that needn't know it. */
  others?: OtherScreens
  /** Those that needn't be fetched. */
  atHand?: ScreensAtHand
  /** Whether this screen may stand there now, whoever asks for it. Without this, each may. */
  mayOpen?(name: ScreenName): boolean
  /** These stay as they are left, and go on when they are opened again. */
  lasting?: ScreenName[]
  root: Element
  /** The back key with nothing left to go back to. */
  onExit(): void
  /** A tap leads to a screen that takes long to come, and no veil says so. The returned step runs once one does. */
  onSlow?(): () => void
  /** A screen could not be drawn: nothing stands there now. */
  onCrash(error: unknown): void
  /** Settles when the phone has answered what the screens have asked it, or at this time. */
  whenAnswered(late: number): Promise<unknown>
}

let app: RouterOptions
let visits: Visit[] = []
let newest = 0
let isFromHistory = false

export const visitInView = () => visits.at(-1)
export const screenInView = () => visitInView()?.name

const leaving = new Set<() => void>()

/** What was asked on this screen ends with it: the step runs once another one comes, unless the returned function is called before. */
export function onceLeft(step: () => void): () => void {
  leaving.add(step)
  return () => leaving.delete(step)
}

const addressOf = (name = 'Splash') => `/Velmora/${name}`

/** Whether the screen in view was reached by going back. */
export const cameFromHistory = () => isFromHistory

/**
 * Opens a screen, a fresh one even when it is already showing. The newest call wins, so a double tap opens one.
 * It leads on: the way back from there leads here. To return somewhere, say `back` or `backTo`.
 */
export async function go<N extends ScreenName>(name: N, inputs: InputsOf<N> | {} = {}, transition: Transition = 'Default') {
  let behind = visits
  if (place?.logic?.IsPassedOver) {
    behind = visits.slice(0, -1)
    // A link to where somebody is already opens it anew.
    if (behind.at(-1)?.name === name) behind = behind.slice(0, -1)
  }
  await show(ledOn(behind, name, inputs), transition, false)
}

/** Nobody goes back any further than to the newest `kept` screens, the one in view among them. */
export const forgetVisits = (kept = 0) => {
  visits = visits.slice(visits.length - kept)
  forgetPlaces()
}

/** In development: the screen in view as its sources say now. */
export function replaceScreens(screens: ScreenFiles) {
  declareScreens(screens)
  forgetPlaces()
  void show(visits, 'None', isFromHistory)
}

/** Opens the screen before, with the inputs it had. */
export async function back(steps = 1, transition: WayBack = 'SlideFromLeft') {
  if (visits.length <= steps) return app.onExit()
  await show(visits.slice(0, -steps), transition, true)
}

/**
 * Goes back to a screen by its name: a detail to its list, a finished form to where it began. If the cardholder came by
 * there, it opens as it was, with the inputs that are given now in place of its old ones. If not, since a link led here
 * perhaps, it takes the place of the screen that is left. Either way nobody comes back here. Without a name it is the screen before.
 */
export async function backTo<N extends ScreenName>(to?: N, inputs: InputsOf<N> | {} = {}, transition: WayBack = 'SlideFromLeft') {
  const [next, isThere] = ledBack(visits, to, inputs)
  await show(next, transition, isThere)
}

/** This list shows something else from now on: whoever comes back to it begins at its top. */
export function showFromTop(name: ScreenName) {
  const visit = visits.findLast(visit => visit.name === name)
  delete visit?.row
  delete visit?.scrolled
  const stood = lasting.get(name)
  if (stood) stood.positions = []
}

class Boundary extends Component<{ children: ComponentChildren }, { hasFailed?: boolean }> {
  override componentDidCatch(error: unknown) {
    this.setState({ hasFailed: true })
    forgetPlaces()
    app.onCrash(error)
  }
  render() {
    return !this.state.hasFailed && this.props.children
  }
}

/** Where a screen stands. Once it is left, it is only a picture. */
export interface Place {
  visit: Visit
  element: HTMLElement
  logic?: Screen<any>
  /** How it came in: what rose from below goes down again. */
  came?: WayBack
  /** What can be scrolled in it and was. */
  scrolled: Set<Element>
  /** How far, when it was left. */
  positions?: [Element, left: number, top: number][]
}

/** The newest, and the one before until the newest has come in. */
let place: Place | undefined, former: Place | undefined

const lasting = new Map<ScreenName, Place>()

const lasts = (one: Place) => lasting.get(one.visit.name) === one

/** Ends what goes on there, and remembers how far it was scrolled. */
function leave(left?: Place) {
  if (!left) return
  const parts = [...left.scrolled]
  if (lasts(left)) left.positions = parts.map(part => [part, part.scrollLeft, part.scrollTop])
  else left.visit.scrolled = parts.map(part => [part.className, part.scrollTop])
  left.logic?.rest()
}

/** Takes away what the last screen has left. */
function takeAway(left?: Place) {
  if (!left) return
  left.element.remove()
  if (!lasts(left)) return render(null, left.element)
  closeSheets(left)
  void pictured().then(left.logic!.OnPutAway)
}

/** An open sheet would stand over the next screen. The browser's own way to close it looks for the focus, and lays out the page for that. */
function closeSheets({ element }: Place) {
  for (const sheet of element.querySelectorAll('dialog[open]')) {
    const { parentNode, nextSibling } = sheet
    sheet.remove()
    sheet.removeAttribute('open')
    parentNode!.insertBefore(sheet, nextSibling)
  }
}

/** Nothing that was left goes on: whoever is let in next may be somebody else. */
function forgetPlaces() {
  const left = [...lasting.values()]
  lasting.clear()
  for (const one of left) if (one !== place && one !== former) takeAway(one)
}

let stopMoving = () => {}

/** Whether the newest screen has come into view. Until then the picture of the one before stands there. */
let isInView = false

/** What is drawn now belongs to the screen's first picture: whatever isn't seen in it can wait. */
export const isArriving = () => !isInView

/** Settles once what was drawn last stands there: the moment for whatever that picture needn't wait for. */
export const pictured = () => new Promise<void>(done => requestAnimationFrame(() => setTimeout(done)))

/** Its file takes too long, and the cardholder has heard that. When it comes all the same it opens, unless they do something else. */
function openLate(name: ScreenName, open: () => unknown) {
  const turn = newest
  const forget = () => {
    if (turn === newest) newest++
  }
  addEventListener('pointerdown', forget, { capture: true, once: true })
  void whenLate(name)
    .then(
      () => turn === newest && open(),
      () => {},
    )
    .finally(() => removeEventListener('pointerdown', forget, true))
}

/** Every way to a screen leads through here. */
async function show(next: Visit[], transition: WayBack, fromHistory: boolean) {
  const visit = next.at(-1)!,
    { name } = visit
  if (app.mayOpen?.(name) === false) throw new NotAuthenticated()
  const turn = ++newest
  const slow = setTimeout(() => {
    const { waits, IsPassedOver } = place?.logic ?? {}
    if (turn === newest && !waits && !IsPassedOver && app.onSlow) onceLeft(app.onSlow())
  }, 2500)
  const { View, inputs } = await Promise.resolve(screenOf(name))
    .catch(error => {
      if (turn === newest) openLate(name, () => show(next, transition, fromHistory))
      throw error
    })
    .finally(() => clearTimeout(slow))
  if (turn !== newest) return
  const given = inputs(visit.inputs)
  const left = visitInView()
  if (left && left === next.at(-2)) keepPicture(left)
  else returnTo(visit)
  stopMoving()
  if (isInView) {
    takeAway(former)
    former = place
  } else takeAway(place)
  // A sheet rises at once, and what it reads comes on the way. Where one is open already, the new one needn't rise.
  const isSheet = transition === 'SlideFromBottom'
  const isMoving = !hasPhoneMoved && movement?.canMove(transition) && !(isSheet && former?.element.querySelector('dialog[open]'))
  // The caret of an earlier tap would stay, unseen, and the browser look for a place for it in each picture.
  getSelection()?.removeAllRanges()
  isInView = false
  if (visit !== visitInView())
    for (const step of leaving) {
      leaving.delete(step)
      step()
    }
  visits = next
  isFromHistory = fromHistory
  leave(former)

  const stood = lasting.get(name)
  const now = (place = stood ?? { visit, element: document.createElement('div'), scrolled: new Set() })
  const { element } = now
  if (stood) {
    silence()
    element.ariaHidden = null
    if (former === stood) former = undefined
    else putBack(stood, transition !== 'Default')
    isInView = true
    stood.logic!.wake(given)
    // What it shows of its inputs is drawn.
    await Promise.resolve()
  } else {
    // What fades in takes the place of what stood there.
    now.came = transition === 'Fade' ? former?.came : transition
    const draw = (isComing = false) =>
      render(
        <Boundary>
          <View inputs={given} isComing={isComing} place={now} />
        </Boundary>,
        element,
      )
    const isToStay = app.lasting?.includes(name)
    element.addEventListener('scroll', ({ target }) => now.scrolled.add(target as Element), true)
    app.root.append(element)
    if (former && !isSheet && (isMoving || isToStay)) {
      await drawWhole(now, draw)
      // The first time that a place of the bar is opened, its pictures come with it.
      if (isToStay && !isMoving) await Promise.race([pictures(element), pause(120)])
    } else {
      if (isMoving) silence()
      draw()
    }
    if (place === now) {
      isInView = true
      if (isToStay) lasting.set(name, now)
    }
  }
  // Another screen may have taken its place.
  if (place !== now) return
  nameAddress(addressOf(name))
  if (fromHistory && !stood && visit.scrolled) movement?.scrollAsLeft(element, visit.scrolled)
  element.style.translate = ''
  const old = former
  const arrived = () => {
    if (former !== old) return
    takeAway(old)
    former = undefined
  }
  if (old && isMoving) stopMoving = movement!.moveIn(element, old, transition, arrived)
  else arrived()
  setTimeout(() => {
    beginPictures()
    // A focus makes the browser lay the page out at once: it waits until nothing moves.
    const read = ({ readFrom }: typeof import('./title')) => turn === newest && readFrom(element, visit, fromHistory)
    if (turn === newest) import('./title').then(read, () => {})
    if (!movement && turn > 1) void fetchMovement()
  }, 300)
}

/** Settles when its first pictures can be drawn. Outside the screen the browser would put them off. */
const pictures = (part: Element) =>
  Promise.allSettled(
    [...part.querySelectorAll('img')].slice(0, 16).map(picture => {
      picture.loading = 'eager'
      return picture.decode()
    }),
  )

/** Before another screen is drawn over the last one: that is a picture now, without a sheet or a keyboard. */
function silence() {
  if (!former) return
  const { element } = former
  if (element.contains(document.activeElement)) (document.activeElement as HTMLElement).blur()
  element.ariaHidden = 'true'
  closeSheets(former)
}

/** The screen in view is being pulled away, and the one that it hides shows behind it, until the returned function is called. */
export function uncover() {
  const hidden = lasting.get(visits.at(-2)?.name as ScreenName)
  if (!hidden || former) return () => {}
  putBack(hidden, true, true)
  hidden.element.style.filter = 'brightness(.7)'
  return () => {
    if (hidden !== place && hidden !== former) hidden.element.remove()
  }
}

/** A place that was left stands again as it was, or at its top. What had moved in once doesn't move in again. */
function putBack({ element, positions }: Place, isAsLeft: boolean, isBehind = false) {
  element.style.filter = ''
  app.root.insertBefore(element, isBehind ? app.root.firstChild : null)
  for (const move of element.getAnimations({ subtree: true }))
    if (move.timeline === document.timeline && move.effect!.getComputedTiming().endTime !== Infinity) move.finish()
  // A card that moved in has its whole height now.
  if (isAsLeft) for (const [part, left, top] of positions!) part.scrollTo({ left, top, behavior: 'instant' })
}

/**
 * What a screen reads from the phone belongs to its first picture. The old one stands until then, and the answers are drawn
 * together: first the screen's, then those of the blocks that came with them. Nobody waits longer than a tenth of a second.
 */
async function drawWhole(now: Place, draw: (isComing?: boolean) => void) {
  const late = performance.now() + 100,
    { element } = now
  element.hidden = true
  draw(true)
  await app.whenAnswered(late)
  if (place !== now) return
  silence()
  element.hidden = false
  element.style.translate = '100%'
  let redraw: (() => void) | undefined = draw
  options.debounceRendering = step => {
    redraw = step
  }
  try {
    for (let round = 0; redraw && round < 2; round++) {
      const step = redraw
      redraw = undefined
      step()
      await app.whenAnswered(late)
    }
  } finally {
    options.debounceRendering = undefined
    redraw?.()
  }
}

/** Starts the router. */
export function startRouter(options: RouterOptions) {
  app = options
  declareScreens(options.screens, options.others, options.atHand)
  followBackKey(
    () => void (backStep() ?? back)(),
    () => addressOf(screenInView()),
  )
}
