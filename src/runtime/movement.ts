import type { WayBack } from './router'

/** How the new screen begins, and how the old one ends. */
const movements: Record<Exclude<WayBack, 'Default' | 'None'>, [arriving: Keyframe, leaving: Keyframe]> = {
  SlideFromRight: [{ translate: '100%' }, { translate: '-25%', filter: 'brightness(.9)' }],
  SlideFromTop: [{ translate: '0 -100%' }, {}],
  SlideFromBottom: [{ translate: '0 100%' }, {}],
  Fade: [{ opacity: 0 }, {}],
  // Going back uncovers what was there: the old screen leaves over the new one.
  SlideFromLeft: [{ translate: '-25%' }, { translate: '100%' }],
}

export const canMove = (transition: WayBack) =>
  transition !== 'None' && 'animate' in Element.prototype && !matchMedia('(prefers-reduced-motion: reduce)').matches

/** Settles once what was drawn last stands there: the moment for whatever that picture needn't wait for. */
export const pictured = () => new Promise<void>(done => requestAnimationFrame(() => setTimeout(done)))

/**
 * What the last screen has left: its picture, without life, until the next one has
 * come in. The browser's own view transitions take three times as long to begin.
 */
let picture: HTMLElement | undefined

export function dropPicture() {
  // Not `remove`: see below.
  picture?.parentNode?.removeChild(picture)
  picture = undefined
}

/** The screen in this place is about to end, and its picture stays. */
export function keepPicture(place: HTMLElement) {
  dropPicture()
  picture = place
  picture.ariaHidden = 'true'
  // Whoever takes the screen away removes its place with this.
  picture.remove = () => {}
}

/** Before the new screen is drawn: an open sheet would stand over it, and the keyboard stay. */
export function clearPicture() {
  if (!picture) return
  if (picture.contains(document.activeElement)) (document.activeElement as HTMLElement).blur()
  picture.querySelectorAll('dialog').forEach(sheet => sheet.remove())
}

/** Brings the new screen in. The first touch ends the movement. */
export function moveIn(place: HTMLElement, transition: WayBack) {
  const old = picture
  if (!old) return
  const [from, to] = movements[transition === 'Default' || transition === 'None' ? 'SlideFromRight' : transition]
  const time = { duration: 220, easing: 'cubic-bezier(.1, .8, .2, 1)' }
  const moves = [place.animate([from, {}], time), old.animate([{}, to], { ...time, fill: 'forwards' }), ...flight(old, place)]
  if (transition === 'SlideFromLeft') old.style.zIndex = '1'
  const end = () => moves.forEach(move => move.finish())
  addEventListener('pointerdown', end, { once: true })
  void Promise.allSettled(moves.map(({ finished }) => finished)).then(() => {
    removeEventListener('pointerdown', end)
    if (old === picture) dropPicture()
  })
}

/** The picture of what was opened (`data-opened`) flies from its place on one screen to that on the other. */
function flight(...screens: HTMLElement[]): Animation[] {
  const pictures = screens.map(screen => screen.querySelector<HTMLImageElement>('[data-opened] img'))
  const [from, to] = pictures.map(picture => picture?.getBoundingClientRect())
  if (!from?.width || !to?.width) return []
  const flying = pictures[1]!.cloneNode() as HTMLImageElement
  flying.loading = 'eager'
  flying.decoding = 'sync'
  flying.style.cssText = 'position: fixed; z-index: 2; object-fit: cover; border-radius: var(--round-m)'
  for (const picture of pictures) picture!.style.visibility = 'hidden'
  screens[0]!.after(flying)
  const [start, end] = [from, to].map(({ left, top, width, height }) => ({
    left: `${left}px`,
    top: `${top}px`,
    width: `${width}px`,
    height: `${height}px`,
  }))
  const move = flying.animate([start!, end!], { duration: 260, easing: 'cubic-bezier(.2, 0, 0, 1)', fill: 'forwards' })
  void move.finished.finally(() => {
    flying.remove()
    pictures[1]!.style.visibility = ''
  })
  return [move]
}
