import { toChildArray, type ComponentChildren } from 'preact'
import { Block, block } from '../runtime/screen'
import css from './Carousel.module.css'
import { settled } from './Later'

interface CarouselProps {
  label: string
  /** One at a time, with a glimpse of the next: for banners. */
  isWide?: boolean
  children: ComponentChildren
}

class Rail extends Block<CarouselProps> {
  /** The screen's first picture has only what is in view. */
  IsWhole = false
  OnReady() { this.after(settled, () => { this.IsWhole = true }) }

  get Items() {
    const items = toChildArray(this.inputs.children)
    return this.IsWhole ? items : items.slice(0, this.inputs.isWide ? 2 : 3)
  }
}

/** A row that is swiped sideways, from edge to edge of the screen. */
export const Carousel = block(Rail, ({ inputs, Items }) => (
  <ul class={inputs.isWide ? `${css.rail} ${css.wide}` : css.rail} aria-label={inputs.label} tabIndex={0}>
    {Items.map((child, place) => <li key={typeof child === 'object' ? child.key ?? place : place}>{child}</li>)}
  </ul>
))
