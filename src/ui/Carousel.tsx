import type { ComponentChildren } from 'preact'
import { Block, block, isArriving, pictured } from '../runtime'
import css from './Carousel.module.css'
import { settled } from './Later'
import { rows } from './rows'

interface CarouselProps {
  label: string
  /** One at a time, with a glimpse of the next: for banners. */
  isWide?: boolean
  children: ComponentChildren
}

class Rail extends Block<CarouselProps> {
  /** The screen's first picture has only what is in view. */
  IsWhole = !isArriving()
  /** Nothing in it takes the focus: the row itself does, so that a keyboard can scroll it. */
  IsStop = false
  #rail!: Element

  Attach(rail: Element | null) {
    if (rail) this.#rail = rail
  }

  OnReady() {
    this.after(this.IsWhole ? 0 : settled, this.Complete)
  }

  async Complete() {
    this.IsWhole = true
    await pictured()
    this.IsStop = !this.#rail.querySelector('button, a, input')
  }

  /** Browsers leave what has the keyboard where it is while a corner of it is in view: nobody could read it. */
  Reveal({ target, currentTarget }: FocusEvent) {
    const rail = currentTarget as Element,
      item = (target as Element).matches(':focus-visible') && (target as Element).closest('li')
    if (!item) return
    const place = item.getBoundingClientRect(),
      view = rail.getBoundingClientRect()
    if (place.left < view.left || place.right > view.right) rail.scrollLeft += place.left - view.left
  }

  get Items() {
    const items = rows(this.inputs.children)
    return this.IsWhole ? items : items.slice(0, this.inputs.isWide ? 2 : 3)
  }
}

/** A row that is swiped sideways, from edge to edge of the screen. */
export const Carousel = block(Rail, ({ inputs, Items, IsStop, Attach, Reveal }) => (
  <ul
    ref={Attach}
    class={inputs.isWide ? `${css.rail} ${css.wide}` : css.rail}
    aria-label={inputs.label}
    tabIndex={IsStop ? 0 : undefined}
    onFocusIn={Reveal}>
    {Items}
  </ul>
))
