import type { VNode } from 'preact'
import { Block, block, say, type Visit, visitInView } from '../runtime'
import { settled } from './Later'
import css from './LongList.module.css'

const scrollerOf = (element: Element): Element =>
  !element.parentElement || getComputedStyle(element).overflowY === 'auto' ? element : scrollerOf(element.parentElement)

interface RoomProps {
  height: number
  isAbove?: boolean
  /** So many pixels of it are to be filled. */
  OnNear(pixels: number): unknown
}

/** The room of the rows that aren't drawn yet tells when it comes near the screen, and again while it stays near. */
class Emptiness extends Block<RoomProps> {
  #room!: Element
  #watching?: IntersectionObserver

  Attach(room: Element | null) {
    if (room) this.#room = room
  }
  OnReady() {
    this.after(settled, this.Watch)
  }
  OnParametersChanged() {
    if (this.#watching) this.Watch()
  }
  OnDestroy() {
    this.#watching?.disconnect()
  }

  Watch() {
    this.#watching?.disconnect()
    this.#watching = new IntersectionObserver(
      ([entry]) => {
        const { isIntersecting, boundingClientRect: room, rootBounds: near } = entry!
        if (isIntersecting) this.inputs.OnNear(this.inputs.isAbove ? room.bottom - near!.top : near!.bottom - room.top)
      },
      { root: scrollerOf(this.#room), rootMargin: '1200px 0px' },
    )
    this.#watching.observe(this.#room)
  }
}

export const Room = block(Emptiness, ({ inputs: { height }, Attach }) => (
  <li ref={Attach} hidden={height <= 0} aria-hidden="true" style={{ height: `${height}px` }} />
))

interface LongListProps<T> {
  class?: string
  items: T[]
  /** Roughly how many pixels a row takes. */
  rowHeight: number
  /** Draws an item as an `<li>` with a key. */
  children(item: T, place: number): VNode
}

/** So many rows are drawn together, and left alone while others come. */
const size = 10
const wholeGroups = (rows: number) => size * Math.ceil(rows / size)

class GroupLogic extends Block<Pick<LongListProps<any>, 'items' | 'children'> & { from: number }> {}
const Group = block(GroupLogic, ({ inputs: { items, from, children } }) => (
  <>{items.slice(from, from + size).map((item, at) => children(item, from + at))}</>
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
  /** The rows from here to there are drawn: at first those that fill the screen. */
  From = wholeGroups(this.#place + 1) - size
  To = this.From + wholeGroups(innerHeight / this.inputs.rowHeight + (this.From && size))
  /** From now on the browser may skip rows. Before, it would only guess how high the first ones are. */
  IsSettled = false
  /** Its rows come for ever, and a keyboard wants to get past them. */
  IsInTheWay = false

  OnReady() {
    this.after(settled, this.Settle)
  }

  Settle() {
    this.#keepHeights()
    this.IsSettled = true
    this.IsInTheWay = this.inputs.items.length > 2 * size && this.#after() !== undefined
  }

  /**
   * A row that was never skipped yet has to say how high it is, or the list would jump. So has one that leaves the page with
   * its screen: the browser forgets what it knew of it.
   */
  #keepHeights() {
    const rows = ([...this.#list.children].slice(1, -1) as HTMLElement[]).filter(row => !row.style.containIntrinsicHeight)
    const heights = rows.map(row => {
      const { paddingTop, paddingBottom } = getComputedStyle(row)
      return row.getBoundingClientRect().height - parseFloat(paddingTop) - parseFloat(paddingBottom)
    })
    rows.forEach((row, at) => {
      row.style.containIntrinsicHeight = `auto ${heights[at]}px`
    })
  }

  Attach(list: Element | null) {
    if (!list) return
    this.#list = list
    const row = this.#visit?.row
    if (!row) return
    delete this.#visit!.row
    const drawn = list.children[1 + this.#place - this.From]
    if (drawn) scrollerOf(list).scrollTop += drawn.getBoundingClientRect().top - row.top
  }

  OnDestroy() {
    if (!this.#visit || this.#visit === visitInView()) return
    if (this.IsSettled) this.#keepHeights()
    const { top: edge } = scrollerOf(this.#list).getBoundingClientRect()
    const rows = [...this.#list.children].slice(1)
    const at = rows.findIndex(row => row.getBoundingClientRect().bottom > edge)
    const place = this.From + at,
      { items, children } = this.inputs
    if (at < 0 || !(place in items)) return
    this.#visit.row = { place, key: children(items[place], place).key, top: rows[at]!.getBoundingClientRect().top }
    delete this.#visit.scrolled
  }

  /** What a keyboard comes to after the last row. */
  #after() {
    const list = this.#list
    return [...(list.closest('dialog, #app > *') ?? list).querySelectorAll<HTMLElement>('button:enabled, a, input')].find(
      control =>
        list.compareDocumentPosition(control) === Node.DOCUMENT_POSITION_FOLLOWING && control.checkVisibility({ visibilityProperty: true }),
    )
  }

  SkipOver() {
    this.#after()?.focus()
  }

  DrawBefore(pixels: number) {
    this.From = Math.max(0, this.From - wholeGroups(pixels / this.inputs.rowHeight))
  }
  DrawAfter(pixels: number) {
    this.To += wholeGroups(pixels / this.inputs.rowHeight)
  }
}

const LongRows = block(
  Rows,
  ({
    inputs: { items, rowHeight, children, class: look = '' },
    From,
    To,
    IsSettled,
    IsInTheWay,
    Attach,
    SkipOver,
    DrawBefore,
    DrawAfter,
  }) => {
    const from = From < items.length ? From : 0
    const groups = Array.from({ length: (wholeGroups(Math.min(To, items.length)) - from) / size }, (_, at) => from + at * size)
    return (
      <>
        {IsInTheWay && (
          <button type="button" class={`spoken ${css.skip}`} onClick={SkipOver}>
            {say('Passar a lista à frente', 'Go past the list')}
          </button>
        )}
        <ul ref={Attach} class={IsSettled ? `${css.rows} ${look}` : look} style={{ '--likely': `${rowHeight}px` }}>
          <Room isAbove height={from * rowHeight} OnNear={DrawBefore} />
          {groups.map(from => (
            <Group key={from} from={from} items={items}>
              {children}
            </Group>
          ))}
          <Room height={(items.length - To) * rowHeight} OnNear={DrawAfter} />
        </ul>
      </>
    )
  },
)

/**
 * A list of any length. Its rows are drawn as they come near the screen, the browser skips those that have left it, and who
 * opens a row and comes back finds the list where it was:
 *
 *     <LongList items={coupons} rowHeight={104}>{coupon => <li key={coupon.Id}><CouponListItem coupon={coupon} /></li>}</LongList>
 *
 * Everything above it scrolls with it. While its rows are being read, show a skeleton in its place.
 */
export const LongList = <T,>(props: LongListProps<T>) => <LongRows {...props} />
