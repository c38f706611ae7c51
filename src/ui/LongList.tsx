import type { VNode } from 'preact'
import { Block, block, pictured, type Visit, visitInView } from '../runtime'
import { settled } from './Later'
import css from './LongList.module.css'
import { withWaysPast } from './WayPast'

const scrollerOf = (element: Element): Element =>
  !element.parentElement || getComputedStyle(element).overflowY === 'auto' ? element : scrollerOf(element.parentElement)

interface LongListProps<T> {
  class?: string
  items: T[]
  /** Roughly how many pixels a row takes. */
  rowHeight: number
  /** A keyboard gets past the list after so many rows: fewer where each has several buttons. */
  wayPastEach?: number
  /** The page has moved, with the list in it. */
  OnScroll?(): unknown
  /** Draws an item as an `<li>` with a key. */
  children(item: T, place: number): VNode
}

/** So many rows are drawn together, and left alone while others come. */
const size = 10
const wholeGroups = (rows: number) => size * Math.ceil(rows / size)

/** So many pixels of rows stand ready beyond the screen: more than a hard flick takes. */
const ahead = 15_000

class GroupLogic extends Block<Pick<LongListProps<any>, 'items' | 'wayPastEach' | 'children'> & { from: number; OnDrawn(): void }> {
  OnReady() {
    this.inputs.OnDrawn()
  }
}
const Group = block(GroupLogic, ({ inputs: { items, from, wayPastEach, children } }) => (
  <>
    {withWaysPast(
      items.slice(from, from + size).map((item, at) => children(item, from + at)),
      items.length,
      from,
      wayPastEach,
    )}
  </>
))

/** Where the row that was left stands now: others may have come or gone above it. */
function rowInView({ place, key }: NonNullable<Visit['row']>, { items, children }: LongListProps<any>) {
  const near = Array.from({ length: 4 * size }, (_, step) => place + (step % 2 ? 1 : -1) * Math.ceil(step / 2))
  return near.find(at => at in items && children(items[at], at).key === key) ?? place
}

class Rows extends Block<LongListProps<any>> {
  readonly #visit = visitInView()
  readonly #place = this.#visit?.row ? rowInView(this.#visit.row, this.inputs) : 0
  #list!: Element
  #scroller!: Element
  #isSettled = false
  #isDrawing = false
  /** The row that stays in its place while others come above it. */
  #held?: { row: Element; top: number }
  /** How far the page was scrolled for that, and when somebody else has scrolled it. */
  #top = 0
  #movedAt = 0
  /** The rows from here to there are drawn: at first those that fill the screen. */
  From = wholeGroups(this.#place + 1) - size
  To = this.From + wholeGroups(innerHeight / this.inputs.rowHeight + (this.From && size))

  OnReady() {
    this.after(settled, () => {
      this.#isSettled = true
      this.on(this.#scroller, 'scroll', this.Follow)
      return this.DrawOn()
    })
  }
  OnParametersChanged() {
    if (this.From >= this.inputs.items.length) this.From = 0
    if (this.#isSettled) return this.DrawOn()
  }

  Follow() {
    if (this.#scroller.scrollTop !== this.#top) this.#movedAt = performance.now()
    void this.inputs.OnScroll?.()
    return this.DrawOn()
  }

  /** The others follow a few at a time, so that no tap waits for them. The list ends where they do: nobody scrolls into an empty page. */
  async DrawOn() {
    if (this.#isDrawing) return
    this.#isDrawing = true
    while (!this.left && this.#drawMore()) await pictured()
    this.#isDrawing = false
  }

  get #drawn() {
    return [...this.#list.children].filter(row => !row.matches('[data-way-past]')) as HTMLElement[]
  }

  #drawMore() {
    this.#letSkip()
    const { top, bottom } = this.#list.getBoundingClientRect()
    const isShort = this.To < this.inputs.items.length && bottom < ahead
    if (isShort) this.To += 2 * size
    const isShortAbove = this.From > 0 && top > -ahead
    // What holds the rows in their places would stop a page that moves.
    if (isShortAbove && performance.now() - this.#movedAt > 200) {
      const row = this.#list.children[0]!
      this.#held = { row, top: row.getBoundingClientRect().top }
      this.From = Math.max(0, this.From - 2 * size)
    }
    return isShort || isShortAbove
  }

  /** Rows that have come above don't move what is in view. Not every browser sees to that. */
  Hold() {
    if (!this.#held) return
    const { row, top } = this.#held
    this.#held = undefined
    this.#scroller.scrollTop += row.getBoundingClientRect().top - top
    this.#top = this.#scroller.scrollTop
  }

  /** The browser may skip a row once that has stood in a picture: then it is known how high it is, and the list doesn't jump. */
  #letSkip() {
    const rows = this.#drawn.filter(row => !row.style.contentVisibility)
    const heights = rows.map(row => {
      const { paddingTop, paddingBottom } = getComputedStyle(row)
      return row.getBoundingClientRect().height - parseFloat(paddingTop) - parseFloat(paddingBottom)
    })
    rows.forEach(({ style }, at) => {
      style.contentVisibility = 'var(--out-of-view)'
      style.containIntrinsicHeight = `auto ${heights[at]}px`
    })
  }

  Attach(list: Element | null) {
    if (!list) return
    this.#list = list
    this.#scroller = scrollerOf(list)
    const row = this.#visit?.row
    if (!row) return
    delete this.#visit!.row
    const drawn = this.#drawn[this.#place - this.From]
    if (drawn) this.#scroller.scrollTop += drawn.getBoundingClientRect().top - row.top
  }

  OnDestroy() {
    if (!this.#visit || this.#visit === visitInView()) return
    const { top: edge } = this.#scroller.getBoundingClientRect()
    const rows = this.#drawn
    const at = rows.findIndex(row => row.getBoundingClientRect().bottom > edge)
    const place = this.From + at,
      { items, children } = this.inputs
    if (at < 0 || !(place in items)) return
    this.#visit.row = { place, key: children(items[place], place).key, top: rows[at]!.getBoundingClientRect().top }
    delete this.#visit.scrolled
  }
}

const LongRows = block(Rows, ({ inputs: { items, wayPastEach, children, class: look = '' }, From, To, Attach, Hold }) => {
  const groups = Array.from({ length: (wholeGroups(Math.min(To, items.length)) - From) / size }, (_, at) => From + at * size)
  return (
    <ul ref={Attach} class={`${css.rows} ${look}`}>
      {groups.map(from => (
        <Group key={from} from={from} items={items} wayPastEach={wayPastEach} OnDrawn={Hold}>
          {children}
        </Group>
      ))}
    </ul>
  )
})

/**
 * A list of any length. Its rows are drawn well before they come to the screen, the browser skips those that aren't on it, and who
 * opens a row and comes back finds the list where it was:
 *
 *     <LongList items={coupons} rowHeight={104}>{coupon => <li key={coupon.Id}><CouponListItem coupon={coupon} /></li>}</LongList>
 *
 * Everything above it scrolls with it. While its rows are being read, show a skeleton in its place.
 */
export const LongList = <T,>(props: LongListProps<T>) => <LongRows {...props} />
