import { toChildArray, type ComponentChildren } from 'preact'
import css from './Carousel.module.css'

interface CarouselProps {
  label: string
  /** One at a time, with a glimpse of the next: for banners. */
  isWide?: boolean
  children: ComponentChildren
}

/** A row that is swiped sideways, from edge to edge of the screen. */
export const Carousel = ({ label, isWide, children }: CarouselProps) => (
  <ul class={isWide ? `${css.rail} ${css.wide}` : css.rail} aria-label={label} tabIndex={0}>
    {toChildArray(children).map((child, place) => <li key={typeof child === 'object' ? child.key ?? place : place}>{child}</li>)}
  </ul>
)
