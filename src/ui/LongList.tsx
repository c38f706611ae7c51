import type { VNode } from 'preact'
import { Block, block } from '../runtime/screen'
import { settled } from './Later'

interface LongListProps<T> {
  class?: string
  items: T[]
  /** Roughly how many pixels a row takes: the room of those that aren't drawn yet. */
  rowHeight: number
  /** Draws an item as an `<li>` with a key. */
  children(item: T, place: number): VNode
}

const scrollerOf = (element: Element | null): Element | null =>
  (!element || getComputedStyle(element).overflowY === 'auto' ? element : scrollerOf(element.parentElement))

class Rows extends Block<LongListProps<any>> {
  /** The first picture shows these. */
  Drawn = 10
  IsSettled = false
  #watching?: IntersectionObserver

  OnReady() { this.after(settled, () => { this.IsSettled = true }) }

  /** The room of the rows to come tells when it comes near. Each time it is a new one, so that it tells again while it stays near. */
  Watch(room: Element | null) {
    this.#watching?.disconnect()
    if (!room) return
    this.#watching = new IntersectionObserver(([entry]) => {
      if (entry!.isIntersecting) this.Drawn += 5 + Math.ceil((entry!.rootBounds!.bottom - entry!.boundingClientRect.top) / this.inputs.rowHeight)
    }, { root: scrollerOf(room), rootMargin: '1200px 0px' })
    this.#watching.observe(room)
  }
}

const LongRows = block(Rows, ({ inputs: { items, rowHeight, children, class: look }, Drawn, IsSettled, Watch }) => (
  <ul class={look}>
    {items.slice(0, Drawn).map(children)}
    {items.length > Drawn && <li key={`${IsSettled} ${Drawn}`} ref={IsSettled ? Watch : undefined} aria-hidden="true" style={{ height: (items.length - Drawn) * rowHeight }} />}
  </ul>
))

/** A list of any length: its rows are drawn as they come near the screen. Give them `content-visibility: auto`, and the browser skips those that have left it. */
export const LongList = <T,>(props: LongListProps<T>) => <LongRows {...props} />
