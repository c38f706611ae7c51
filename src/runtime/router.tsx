import { Component, options, render, type ComponentChildren } from 'preact'
import type { screens } from '../app/screens'
import { backStep, followBackKey, keepPicture, nameAddress, passFrame } from './back'
import { prefersCalm } from './calm'
import { NotAuthenticated } from './errors'
import { canMove, moveIn, type Movement } from './movement'
import { declareScreens, type OtherScreens, screenOf, type ScreenFiles, type ScreensAtHand } from './parts'
import type { Screen, ScreenType } from './screen'
import { noteScrolled, scrollAsLeft } from './scrolled'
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
  for (const visit of [visits.findLast(visit => visit.name === name), lasting.get(name)?.visit]) delete visit?.scrolled
  if (screenInView() !== name) return
  for (const part of current!.scrolled) part.scrollTo({ top: 0, behavior: prefersCalm() ? 'instant' : 'smooth' })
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

/** A screen on the page, or a lasting one that rests until it is opened again. */
export interface OpenScreen {
  visit: Visit
  element: HTMLElement
  logic?: Screen<any>
  /** The parts of it that somebody has scrolled. */
  scrolled: Set<Element>
}

/** The newest screen. */
let current: OpenScreen | undefined
/** Those that were left, and still cover the newest one until that comes in. */
let left: OpenScreen[] = []

/** Screens that stay as they are left, and are put back on the page when they are opened again. */
const lasting = new Map<ScreenName, OpenScreen>()

const lasts = (screen: OpenScreen) => lasting.get(screen.visit.name) === screen

/** Nothing that was left goes on: whoever is let in next may be somebody else. */
function forgetLasting() {
  const screens = [...lasting.values()]
  lasting.clear()
  for (const { element } of screens) if (!element.isConnected) render(null, element)
}

/** The screen that the cardholder sees: the newest one, as soon as it has come in. */
let seen: OpenScreen | undefined
export const screenSeen = () => seen

/** What is drawn now belongs to the screen's first picture: whatever isn't seen in it can wait. */
export const isArriving = () => !current || current !== seen

/** Settles once the browser has painted what was drawn last: the moment for whatever that needn't wait for. */
export const pictured = () => new Promise<void>(done => requestAnimationFrame(() => setTimeout(done)))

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
  if (from && from === next.at(-2)) keepPicture()
  const hasFrame = current?.element.querySelector('iframe')
  if (current) leave(current)
  if (visit !== from) runEndings()
  visits = next
  isFromHistory = fromHistory

  const rested = lasting.get(name)
  // The bottom bar and the way back find it as it was left. Any other way begins at its top.
  if (rested) reopen(rested, visit, inputs, transition !== 'Default')
  else {
    draw(type.View, visit, inputs)
    // What rises from below does so at once. Else what the screen reads from the phone belongs to its first picture.
    if (transition !== 'SlideFromBottom') await drawTogether(performance.now() + 100)
    if (turn !== newest) return
  }
  nameAddress(addressOf(name))
  // Nobody comes back to it.
  if (hasFrame && !next.includes(from!)) passFrame()
  // What rose from below goes down again, also where something has faded into its place.
  visit.came ??= transition === 'Fade' ? from?.came : transition
  comeIn(transition === 'SlideFromLeft' && from?.came === 'SlideFromBottom' ? 'SlideToBottom' : transition)
  // A focus makes the browser lay the page out at once: it waits until nothing moves.
  const { element } = current!
  const read = ({ readFrom }: typeof import('./title')) => turn === newest && readFrom(element, visit, fromHistory)
  setTimeout(() => turn === newest && import('./title').then(read, () => {}), 300)
}

/** While its file takes long, the cardholder hears that. */
function fetchScreen(name: ScreenName, turn: number) {
  const slow = setTimeout(() => {
    const { waits, IsPassedOver } = current?.logic ?? {}
    if (turn === newest && !waits && !IsPassedOver && app.onSlow) onceLeft(app.onSlow())
  }, 2500)
  return Promise.resolve(screenOf(name)).finally(() => clearTimeout(slow))
}

/** Draws a fresh screen, behind the one in view. */
function draw(View: ScreenType<any>['View'], visit: Visit, inputs: object) {
  const screen: OpenScreen = { visit, element: document.createElement('div'), scrolled: new Set() }
  const { element, scrolled } = screen
  current = screen
  if (app.lasting?.includes(visit.name)) lasting.set(visit.name, screen)
  element.addEventListener('scroll', ({ target }) => scrolled.add(target as Element), true)
  app.root.append(element)
  render(
    <Boundary>
      <View inputs={inputs} openScreen={screen} />
    </Boundary>,
    element,
  )
  if (isFromHistory) scrollAsLeft(element, visit)
}

/** What the phone has answered the screen is drawn in one go, and then what it has answered the blocks that came with that. */
async function drawTogether(late: number) {
  const drawings: (() => void)[] = []
  const draw = () => drawings.splice(0).forEach(step => step())
  options.debounceRendering = step => drawings.push(step)
  await app.whenAnswered(late)
  draw()
  await app.whenAnswered(late)
  options.debounceRendering = undefined
  draw()
}

/** Puts a lasting screen back on the page, as it was left or at its top. */
function reopen(screen: OpenScreen, visit: Visit, inputs: object, isAsLeft: boolean) {
  const { element, visit: last } = screen
  current = screen
  left = left.filter(other => other !== screen)
  element.ariaHidden = null
  app.root.append(element)
  // What had moved in once doesn't move in again.
  for (const move of element.getAnimations({ subtree: true }))
    if (move.timeline === document.timeline && move.effect!.getComputedTiming().endTime !== Infinity) move.finish()
  if (isAsLeft) scrollAsLeft(element, last)
  screen.visit = visit
  screen.logic!.wake(inputs)
}

/** Ends what goes on there. From now on it is only a picture, without a keyboard. */
function leave(screen: OpenScreen) {
  const { element, visit, scrolled, logic } = screen
  noteScrolled(element, visit, scrolled)
  logic?.rest()
  current = undefined
  // One that led on before anybody saw it.
  if (screen !== seen && left.length) return remove(screen)
  if (element.contains(document.activeElement)) (document.activeElement as HTMLElement).blur()
  // The caret of an earlier tap would stay, unseen, and the browser look for a place for it in each picture.
  getSelection()?.removeAllRanges()
  element.ariaHidden = 'true'
  left.push(screen)
}

/** The newest screen takes the place of those that cover it. */
function comeIn(transition: Movement) {
  const covering = left,
    last = covering.at(-1)
  left = []
  seen = current
  if (!last) return
  // Over an open sheet, another one from below needn't rise.
  const isThere = transition === 'SlideFromBottom' && last.element.querySelector('dialog[open]')
  closeSheets(last)
  const end = () => covering.forEach(remove)
  if (!isThere && canMove(transition)) void moveIn(current!.element, last.element, transition).then(end)
  else end()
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

/** Takes a screen off the page. A lasting one lives on. */
function remove(screen: OpenScreen) {
  // It was opened again meanwhile.
  if (screen === current) return
  screen.element.remove()
  if (!lasts(screen)) return render(null, screen.element)
  void pictured().then(() => screen.logic!.OnPutAway?.())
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
