import { Component, options, render, type ComponentChildren } from 'preact'
import type { screens } from '../app/screens'
import { backStep, beginSnapshots, followBackKey, hasPhoneMoved, keepSnapshot, nameAddress, returnTo } from './back'
import { prefersCalm } from './calm'
import { NotAuthenticated } from './errors'
import { declareScreens, fetchMovement, movement, type OtherScreens, screenOf, type ScreenFiles, type ScreensAtHand } from './parts'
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
  /** Fetches the table of all the other screens, which the start doesn't need. */
  others?: OtherScreens
  /** The screens that come with the first script. */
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

const endings = new Set<() => void>()

/** What was asked on this screen ends with it: the step runs once another one comes, unless the returned function is called before. */
export function onceLeft(step: () => void): () => void {
  endings.add(step)
  return () => endings.delete(step)
}

function runEndings() {
  for (const step of endings) {
    endings.delete(step)
    step()
  }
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
  if (current?.logic?.IsPassedOver) {
    behind = visits.slice(0, -1)
    // A link to where somebody is already opens it anew.
    if (behind.at(-1)?.name === name) behind = behind.slice(0, -1)
  }
  await show(ledOn(behind, name, inputs), transition, false)
}

/** Nobody goes back any further than to the newest `kept` screens, the one in view among them. */
export const forgetVisits = (kept = 0) => {
  visits = visits.slice(visits.length - kept)
  forgetLasting()
}

/** In development: the screen in view as its sources say now. */
export function replaceScreens(screens: ScreenFiles) {
  declareScreens(screens)
  forgetLasting()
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

/** Whoever comes back to this screen begins at its top, and whoever is there is led up: a list perhaps that shows something else now. */
export function showFromTop(name: ScreenName) {
  const visit = visits.findLast(visit => visit.name === name)
  delete visit?.scrolled
  const screen = lasting.get(name)
  if (!screen) return
  screen.positions = []
  if (screen === current) for (const part of screen.scrolled) part.scrollTo({ top: 0, behavior: prefersCalm() ? 'instant' : 'smooth' })
}

class Boundary extends Component<{ children: ComponentChildren }, { hasFailed?: boolean }> {
  override componentDidCatch(error: unknown) {
    this.setState({ hasFailed: true })
    forgetLasting()
    app.onCrash(error)
  }
  render() {
    return !this.state.hasFailed && this.props.children
  }
}

/** A screen on the page. Once the next one covers it, it is only a picture. */
export interface OpenScreen {
  visit: Visit
  element: HTMLElement
  logic?: Screen<any>
  /** How it came in: what rose from below goes down again. */
  came?: WayBack
  /** The parts of it that somebody has scrolled. */
  scrolled: Set<Element>
  /** How far they were, once a lasting screen is left. */
  positions?: [Element, left: number, top: number][]
}

/** The newest screen, and the one before until the newest has moved in over it. */
let current: OpenScreen | undefined, previous: OpenScreen | undefined

/** Screens that stay as they are left, and are put back on the page when they are opened again. */
const lasting = new Map<ScreenName, OpenScreen>()

const lasts = (screen: OpenScreen) => lasting.get(screen.visit.name) === screen

/** Whether the newest screen has come into view. Until then the one before is still seen. */
let isInView = false

/** What is drawn now belongs to the screen's first picture: whatever isn't seen in it can wait. */
export const isArriving = () => !isInView

/** Settles once the browser has painted what was drawn last: the moment for whatever that needn't wait for. */
export const pictured = () => new Promise<void>(done => requestAnimationFrame(() => setTimeout(done)))

let stopMoving = () => {}

/** Every way to a screen leads through here: it is the last of the `next` visits. */
async function show(next: Visit[], transition: WayBack, fromHistory: boolean) {
  const visit = next.at(-1)!,
    { name } = visit
  if (app.mayOpen?.(name) === false) throw new NotAuthenticated()
  const turn = ++newest
  const type = await fetchScreen(name, turn)
  // Another screen was asked for meanwhile.
  if (turn !== newest) return
  const inputs = type.inputs(visit.inputs)

  const from = visitInView()
  if (from && from === next.at(-2)) keepSnapshot(from)
  else returnTo(visit)
  makeWay()
  const isMoving = canMoveIn(transition)
  isInView = false
  if (visit !== from) runEndings()
  visits = next
  isFromHistory = fromHistory
  if (previous) rest(previous)

  const lasted = lasting.get(name)
  const screen: OpenScreen = lasted ?? { visit, element: document.createElement('div'), scrolled: new Set() }
  current = screen
  if (lasted) await reopen(lasted, inputs, transition !== 'Default')
  else await draw(screen, type.View, inputs, transition, isMoving)
  // Another screen may have taken its place.
  if (current !== screen) return

  const { element } = screen
  nameAddress(addressOf(name))
  if (fromHistory && !lasted && visit.scrolled) movement?.scrollAsLeft(element, visit.scrolled)
  element.style.translate = ''
  const covered = previous
  const arrived = () => {
    if (previous !== covered) return
    remove(covered)
    previous = undefined
  }
  if (covered && isMoving) stopMoving = movement!.moveIn(element, covered, transition, arrived)
  else arrived()
  setTimeout(() => {
    beginSnapshots()
    // A focus makes the browser lay the page out at once: it waits until nothing moves.
    const read = ({ readFrom }: typeof import('./title')) => turn === newest && readFrom(element, visit, fromHistory)
    if (turn === newest) import('./title').then(read, () => {})
    if (!movement && turn > 1) void fetchMovement()
  }, 300)
}

/** While its file takes long, the cardholder hears that. */
function fetchScreen(name: ScreenName, turn: number) {
  const slow = setTimeout(() => {
    const { waits, IsPassedOver } = current?.logic ?? {}
    if (turn === newest && !waits && !IsPassedOver && app.onSlow) onceLeft(app.onSlow())
  }, 2500)
  return Promise.resolve(screenOf(name)).finally(() => clearTimeout(slow))
}

/** The screen in view becomes the previous one. One that nobody has seen yet goes at once. */
function makeWay() {
  stopMoving()
  if (isInView) {
    remove(previous)
    previous = current
  } else remove(current)
  // The caret of an earlier tap would stay, unseen, and the browser look for a place for it in each picture.
  getSelection()?.removeAllRanges()
}

/** An iPhone's swipe has moved the page already. Over an open sheet, another one from below needn't rise. */
const canMoveIn = (transition: WayBack) =>
  !hasPhoneMoved &&
  movement?.canMove(transition) === true &&
  !(transition === 'SlideFromBottom' && previous?.element.querySelector('dialog[open]'))

/** Ends what goes on there, and remembers how far it was scrolled. */
function rest(screen: OpenScreen) {
  const parts = [...screen.scrolled]
  if (lasts(screen)) screen.positions = parts.map(part => [part, part.scrollLeft, part.scrollTop])
  else screen.visit.scrolled = parts.map(part => [part.className, part.scrollTop])
  screen.logic?.rest()
}

/** Takes a screen off the page. A lasting one lives on. */
function remove(screen?: OpenScreen) {
  if (!screen) return
  screen.element.remove()
  if (!lasts(screen)) return render(null, screen.element)
  closeSheets(screen)
  void pictured().then(screen.logic!.OnPutAway)
}

/** Before the next screen is drawn over the previous one: a picture has no open sheet and no keyboard. */
function freezePrevious() {
  if (!previous) return
  const { element } = previous
  if (element.contains(document.activeElement)) (document.activeElement as HTMLElement).blur()
  element.ariaHidden = 'true'
  closeSheets(previous)
}

/** An open sheet would stand over the next screen. The browser's own way to close it looks for the focus, and lays out the page for that. */
function closeSheets({ element }: OpenScreen) {
  for (const sheet of element.querySelectorAll('dialog[open]')) {
    const { parentNode, nextSibling } = sheet
    sheet.remove()
    sheet.removeAttribute('open')
    parentNode!.insertBefore(sheet, nextSibling)
  }
}

/** Nothing that was left goes on: whoever is let in next may be somebody else. */
function forgetLasting() {
  const screens = [...lasting.values()]
  lasting.clear()
  for (const screen of screens) if (screen !== current && screen !== previous) remove(screen)
}

async function reopen(screen: OpenScreen, inputs: object, isAsLeft: boolean) {
  freezePrevious()
  screen.element.ariaHidden = null
  if (previous === screen) previous = undefined
  else putBack(screen, isAsLeft)
  isInView = true
  screen.logic!.wake(inputs)
  // What it shows of its inputs is drawn.
  await Promise.resolve()
}

/** A lasting screen is on the page again, as it was left or at its top. What had moved in once doesn't move in again. */
function putBack({ element, positions }: OpenScreen, isAsLeft: boolean, isBehind = false) {
  element.style.filter = ''
  app.root.insertBefore(element, isBehind ? app.root.firstChild : null)
  for (const move of element.getAnimations({ subtree: true }))
    if (move.timeline === document.timeline && move.effect!.getComputedTiming().endTime !== Infinity) move.finish()
  // A card that moved in has its whole height now.
  if (isAsLeft) for (const [part, left, top] of positions!) part.scrollTo({ left, top, behavior: 'instant' })
}

/** The screen in view is being pulled away, and the one that it hides shows behind it, until the returned function is called. */
export function uncover() {
  const hidden = lasting.get(visits.at(-2)?.name as ScreenName)
  if (!hidden || previous) return () => {}
  putBack(hidden, true, true)
  hidden.element.style.filter = 'brightness(.7)'
  return () => {
    if (hidden !== current && hidden !== previous) hidden.element.remove()
  }
}

/** Draws a fresh screen over the previous one. */
async function draw(screen: OpenScreen, View: ScreenType<any>['View'], inputs: object, transition: WayBack, isMoving: boolean) {
  const { element, visit } = screen
  // What fades in takes the place of what stood there.
  screen.came = transition === 'Fade' ? previous?.came : transition
  const drawNow = (isComing = false) =>
    render(
      <Boundary>
        <View inputs={inputs} isComing={isComing} openScreen={screen} />
      </Boundary>,
      element,
    )
  const isLasting = app.lasting?.includes(visit.name)
  element.addEventListener('scroll', ({ target }) => screen.scrolled.add(target as Element), true)
  app.root.append(element)
  // What comes from below rises at once, and what it reads comes on the way.
  if (previous && transition !== 'SlideFromBottom' && (isMoving || isLasting)) {
    await drawWithData(screen, drawNow)
    // The first time that a place of the bar is opened, its images come with it.
    if (isLasting && !isMoving) await Promise.race([decodeImages(element), pause(120)])
  } else {
    if (isMoving) freezePrevious()
    drawNow()
  }
  if (current !== screen) return
  isInView = true
  if (isLasting) lasting.set(visit.name, screen)
}

/**
 * What a screen reads from the phone belongs to its first picture. The previous one stands until then, and the answers are drawn
 * together: first the screen's, then those of the blocks that came with them. Nobody waits longer than a tenth of a second.
 */
async function drawWithData(screen: OpenScreen, drawNow: (isComing?: boolean) => void) {
  const late = performance.now() + 100,
    { element } = screen
  element.hidden = true
  drawNow(true)
  await app.whenAnswered(late)
  if (current !== screen) return
  freezePrevious()
  element.hidden = false
  element.style.translate = '100%'
  let redraw: (() => void) | undefined = drawNow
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

/** Settles when its first images can be drawn. Outside the screen the browser would put them off. */
const decodeImages = (part: Element) =>
  Promise.allSettled(
    [...part.querySelectorAll('img')].slice(0, 16).map(image => {
      image.loading = 'eager'
      return image.decode()
    }),
  )

/** Starts the router. */
export function startRouter(options: RouterOptions) {
  app = options
  declareScreens(options.screens, options.others, options.atHand)
  followBackKey(
    () => void (backStep() ?? back)(),
    () => addressOf(screenInView()),
  )
}
