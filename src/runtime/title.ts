import { focusOn, withoutRing } from './focusOn'
import type { Visit } from './visits'

// Where a screen reader goes on. No first picture waits for it.

/** What was pressed, and where it stood: the parts around it, from the inside out. Some of them stay when it goes. */
interface Press extends NonNullable<Visit['pressed']> {
  button: HTMLElement
  /** In which it stood. */
  sheet: HTMLDialogElement | null
  places: [around: Element, at: number][]
  /** The row that it belongs to, and those around that. */
  row: Element | null
  rows: Element[]
}

/** The newest, and the one that opened the sheet in which that was. */
let press: Press | undefined, opening: Press | undefined

/** The screen that was read last, its title, and the words that this had. */
let screen: HTMLElement | undefined, title: HTMLElement | null, words: string | null
let visit: Visit | undefined

/** Something on the screen has been read. */
let isRead = false

function readOn(part: HTMLElement | null) {
  isRead = true
  if (part) focusOn(part, { preventScroll: true })
}

/** It is neither gone nor on its way out. */
const isInView = () => screen!.isConnected && !screen!.ariaHidden

/** Neither the screen nor the cardholder has put the focus anywhere since the last press. */
const isFree = () => [document.body, press?.button].includes(document.activeElement as HTMLElement)

/** As they are spoken. */
const spokenIn = (title: Element | null) =>
  title && [...title.childNodes].map(part => ((part as Element).ariaHidden ? '' : part.textContent)).join('')

function noteTitle() {
  title = screen!.querySelector('h1')
  words = spokenIn(title)
  document.title = words ? `${words} · Velmora` : 'Velmora'
}

const buttonsOf = (part: ParentNode) => [...part.querySelectorAll<HTMLElement>('button, a')]
const nameOf = (button: Element) => button.ariaLabel ?? button.textContent

/** What the cardholder had pressed on this screen when they left it. Its name may say something new since, such as a setting. */
function leftAt({ pressed }: Visit) {
  if (!pressed) return
  const buttons = buttonsOf(screen!),
    there = buttons[pressed.at]
  const button =
    [there, ...buttons].find(button => button && nameOf(button) === pressed.name) ?? (buttons.length === pressed.among ? there : undefined)
  // iPhones before iOS 17.4 can't tell.
  if (!button || button.checkVisibility?.() === false) return
  if (!pressed.hasRing) withoutRing(button)
  return button
}

/** A screen has come in, and is read from its title on. Who comes back to one goes on where they left it. */
export function readFrom(element: HTMLElement, now: Visit, isBack: boolean) {
  changes.disconnect()
  const last = press?.sheet ? opening : press
  if (visit && last) {
    const { button, name, at, among, hasRing } = last
    // Whoever chose another place of the app in its bar isn't led back to that.
    visit.pressed = button.closest('nav') ? undefined : { name, at, among, hasRing }
  }
  screen = element
  visit = now
  press = opening = undefined
  isRead = false
  noteTitle()
  if (isFree()) readOn((isBack && leftAt(now)) || title)
  changes.observe(element, { childList: true, subtree: true, characterData: true })
}

let late: ReturnType<typeof setTimeout>
const changes = new MutationObserver(() => {
  if (!isInView()) return
  const last = title
  if (last !== screen!.querySelector('h1') || spokenIn(last) !== words) {
    noteTitle()
    // One that is spoken by itself leaves the focus where it is.
    if (isFree() && !(last === title && title?.closest('[role=status]'))) return readOn(title)
  }
  clearTimeout(late)
  // The screen's own steps go first.
  late = setTimeout(readAnswer, 100)
})

/** Where the button's row has left its list, one goes on at the next row that has a control, else at the one before. */
function nextRow({ row, rows }: Press, list: Element, place: number) {
  if (row?.isConnected || !rows.some(({ isConnected }) => isConnected)) return
  // The way past a list is no row.
  const controlOf = (row: Element | undefined) => row?.querySelector<HTMLElement>('summary, :not([data-way-past]) > button, a')
  const others = [...list.children]
  return controlOf(others.slice(place).find(controlOf) ?? others.slice(0, place).findLast(controlOf))
}

/** The last heading above the parts that stand in the button's place now. */
const headingOver = (parts: Element[], around: Element, sheet: Element | null) =>
  [...(sheet ?? screen!).querySelectorAll<HTMLElement>('h1, h2, h3')].findLast(
    heading =>
      heading.closest('dialog') === sheet &&
      !parts.includes(heading) &&
      around.compareDocumentPosition(heading) !== Node.DOCUMENT_POSITION_FOLLOWING,
  )

/**
 * What was pressed has gone. The words that stand in its place are the answer, else one goes on under the heading over it; a keyboard
 * goes back to the same button if that is there once more.
 */
function readAnswer() {
  if (!press || press.button.isConnected || !isInView()) return
  const { button, sheet, places, hasRing } = press
  // It has brought up a sheet, too, or closed its own: once that has gone, one goes on here.
  const isSheetInTheWay = sheet ? !sheet.open : document.querySelector('dialog[open]')
  if (isSheetInTheWay) return
  const [around, at] = places.find(([around]) => around.isConnected)!
  const parts = [...around.children].slice(at).flatMap(part => [part, ...part.querySelectorAll('*')]) as HTMLElement[]
  const row = nextRow(press, around, at)
  const answer = parts.find(part => part.matches('h2, h3, p:not([role]), ul')) ?? headingOver(parts, around, sheet) ?? title
  // A skeleton: the answer still comes.
  if (!row && answer?.closest('[inert]')) return
  const sameButton = hasRing && parts.find(part => part.matches('button') && part.textContent === button.textContent)
  if (isFree()) {
    if (row && !hasRing) withoutRing(row)
    readOn(row || sameButton || answer)
  }
  press = undefined
}

addEventListener(
  'click',
  ({ target }) => {
    const button = (target as Element).closest<HTMLElement>('button, a')
    if (!button) return
    const sheet = button.closest('dialog')
    if (!sheet) opening = undefined
    else if (!press?.sheet) opening = press
    const buttons = buttonsOf(document)
    const row = button.closest('li, details')
    press = {
      button,
      sheet,
      name: nameOf(button),
      at: buttons.indexOf(button),
      among: buttons.length,
      hasRing: button.matches(':focus-visible'),
      places: [],
      row,
      rows: [...(row?.parentElement!.children ?? [])],
    }
    for (let part: Element = button; part.parentElement; part = part.parentElement)
      press.places.push([part.parentElement, [...part.parentElement.children].indexOf(part)])
  },
  true,
)

addEventListener(
  'close',
  () =>
    // By then the sheet has let go of the focus.
    setTimeout(() => {
      if (!isInView()) return
      const isNew = !isRead
      // Whatever has the focus now, the screen's own step may have put it there.
      isRead ||= !document.querySelector('dialog[open]')
      if (!isFree()) return
      // A screen that came with a sheet or a question over it hasn't been read yet.
      if (isNew) return readOn(title)
      if (press?.sheet) press = opening
      if (!press?.button.isConnected) return readAnswer()
      // An iPhone gives no pressed button the focus, so that it can't come back to it by itself.
      if (!press.hasRing) withoutRing(press.button)
      readOn(press.button)
    }, 400),
  true,
)
