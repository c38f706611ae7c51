import type { VNode } from 'preact'
import { Block, block, cameFromHistory, isArriving, pictured, visitInView } from '../runtime'
import { settled } from './Later'
import css from './LongList.module.css'
import { withWaysPast } from './WayPast'

interface LongListProps<T> {
  class?: string
  items: T[]
  /** Roughly how many pixels a row takes. */
  rowHeight: number
  /** A keyboard gets past the list after so many rows: fewer where each has several buttons. */
  wayPastEach?: number
  /** Draws an item as an `<li>` with a key. */
  children(item: T, place: number): VNode
}

/** So many rows are drawn together, and left alone while others come. */
const size = 10

/** How far down the screen was that somebody comes back to. */
const leftAt = () => (isArriving() && cameFromHistory() ? Math.max(0, ...(visitInView()?.scrolled ?? []).map(({ top }) => top)) : 0)

const Group = block(
  class extends Block<Pick<LongListProps<any>, 'items' | 'wayPastEach' | 'children'> & { from: number }> {},
  ({ inputs: { items, from, wayPastEach, children } }) => (
    <>
      {withWaysPast(
        items.slice(from, from + size).map((item, at) => children(item, from + at)),
        items.length,
        from,
        wayPastEach,
      )}
    </>
  ),
)

class Rows extends Block<LongListProps<any>> {
  /** At first those that fill the screen. Whoever comes back finds those down to where they were. */
  Groups = Math.ceil((leftAt() + innerHeight) / this.inputs.rowHeight / size)
  #isDrawing = false

  OnReady() {
    this.#isDrawing = false
    return this.DrawOn()
  }
  OnParametersChanged() {
    return this.DrawOn()
  }

  get Needed() {
    return Math.ceil(this.inputs.items.length / size)
  }

  /** The others follow a few at a time, so that no tap waits for them. */
  async DrawOn() {
    if (this.#isDrawing) return
    this.#isDrawing = true
    await this.pause(settled)
    while (!this.left && this.Groups < this.Needed) {
      this.Groups += 2
      await pictured()
    }
    this.#isDrawing = false
  }
}

const LongRows = block(Rows, ({ inputs: { items, wayPastEach, children, class: look = '' }, Groups, Needed }) => (
  <ul class={`${css.rows} ${look}`}>
    {Array.from({ length: Math.min(Groups, Needed) }, (_, at) => (
      <Group key={at} from={at * size} items={items} wayPastEach={wayPastEach}>
        {children}
      </Group>
    ))}
  </ul>
))

/**
 * A list of any length: the first rows stand at once, and the others soon after.
 *
 *     <LongList items={coupons} rowHeight={104}>{coupon => <li key={coupon.Id}><CouponListItem coupon={coupon} /></li>}</LongList>
 *
 * Everything above it scrolls with it. While its rows are being read, show a skeleton in its place.
 */
export const LongList = <T,>(props: LongListProps<T>) => <LongRows {...props} />
