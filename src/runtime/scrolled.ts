import type { Visit } from './visits'

const partsLike = (screen: Element, look: string) => [...screen.getElementsByClassName(look)]

/** Remembers how far the parts of a screen are scrolled. */
export function noteScrolled(screen: Element, visit: Visit, parts: Iterable<Element>) {
  visit.scrolled = [...parts].map(part => ({
    look: part.className,
    place: partsLike(screen, part.className).indexOf(part),
    left: part.scrollLeft,
    top: part.scrollTop,
  }))
}

/** Scrolls a screen to where it was left. It may still be reading what fills it: a touch, or two seconds, end the wait. */
export function scrollAsLeft(screen: Element, { scrolled = [] }: Visit) {
  let isWaiting = true
  const end = () => (isWaiting = false)
  addEventListener('pointerdown', end, { once: true })
  setTimeout(end, 2000)
  const scroll = () => {
    const isThere = scrolled.every(({ look, place, left, top }) => {
      const part = partsLike(screen, look)[place]
      part?.scrollTo({ left, top, behavior: 'instant' })
      return !top || (part && part.scrollTop > top - 1)
    })
    if (!isThere) requestAnimationFrame(() => isWaiting && scroll())
  }
  scroll()
}
