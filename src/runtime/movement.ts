import { prefersCalm } from './calm'
import type { OpenScreen, WayBack } from './router'

type Movement = Exclude<WayBack, 'Default' | 'None'> | 'SlideToBottom'

/** How the new screen begins, and how the old one ends. */
const movements: Record<Movement, [arriving: Keyframe, leaving: Keyframe]> = {
  SlideFromRight: [{ translate: '100%' }, { translate: '-25%', filter: 'brightness(.9)' }],
  SlideFromTop: [{ translate: '0 -100%' }, {}],
  SlideFromBottom: [{ translate: '0 100%' }, { filter: 'brightness(.7)' }],
  Fade: [{ opacity: 0 }, {}],
  // Going back uncovers what was there: the old screen leaves over the new one.
  SlideFromLeft: [{ translate: '-25%' }, { translate: '100%' }],
  SlideToBottom: [{ filter: 'brightness(.7)' }, { translate: '0 100%' }],
}

const movementOf = (transition: WayBack, { came }: OpenScreen): Movement => {
  if (transition === 'Default' || transition === 'None') return 'SlideFromRight'
  return transition === 'SlideFromLeft' && came === 'SlideFromBottom' ? 'SlideToBottom' : transition
}

export const canMove = (transition: WayBack) => transition !== 'None' && 'animate' in Element.prototype && !prefersCalm()

/** Moves the new screen in over the old one, which is only a picture by now. The returned function ends that at once, as the first touch does. */
export function moveIn(arriving: HTMLElement, old: OpenScreen, transition: WayBack, arrived: () => void): () => void {
  const leaving = old.element,
    movement = movementOf(transition, old)
  const [from, to] = movements[movement]
  const isSheet = movement.endsWith('Bottom')
  const time = { duration: isSheet ? 320 : 220, easing: 'cubic-bezier(.1, .8, .2, 1)' }
  const moves = [...flight(leaving, arriving), arriving.animate([from, {}], time), leaving.animate([{}, to], { ...time, fill: 'forwards' })]
  const sheet = movement === 'SlideFromBottom' ? arriving : leaving
  if (isSheet) sheet.style.clipPath = 'inset(0 round var(--round-l) var(--round-l) 0 0)'
  leaving.style.zIndex = ['SlideFromLeft', 'SlideToBottom'].includes(movement) ? '1' : ''
  const end = () => moves.forEach(move => move.finish())
  addEventListener('pointerdown', end, { once: true })
  void Promise.allSettled(moves.map(({ finished }) => finished)).then(() => {
    removeEventListener('pointerdown', end)
    arrived()
    // A lasting screen is shown again: nothing of this movement stays on it.
    moves.splice(0).forEach(move => move.cancel())
    leaving.style.zIndex = sheet.style.clipPath = ''
  })
  return end
}

/**
 * A screen that is drawn anew on the way back stands where it was left. It may still be reading what fills it: a touch, or two
 * seconds, end the wait.
 */
export function scrollAsLeft(place: HTMLElement, scrolled: [look: string, top: number][]) {
  let isWaiting = true
  const end = () => (isWaiting = false)
  addEventListener('pointerdown', end, { once: true })
  setTimeout(end, 2000)
  const scroll = () => {
    const isThere = scrolled.every(([look, top]) => {
      const part = place.getElementsByClassName(look)[0]
      part?.scrollTo({ top, behavior: 'instant' })
      return !top || (part && part.scrollTop > top - 1)
    })
    if (!isThere) requestAnimationFrame(() => isWaiting && scroll())
  }
  scroll()
}

/** What may stand on both screens: the picture of what was opened, the bar below, the way to the till. */
const shared = ['[data-opened] img', '[data-stays=bar]', '[data-stays=till]']

/**
 * Each of them flies from its place on the old screen to that on the new one, or stays where it is, over everything that moves. First
 * all are measured, then all are changed: to ask where something stands makes the browser lay out what has changed before.
 */
function flight(...screens: HTMLElement[]): Animation[] {
  const pairs = shared
    .map(name => screens.map(screen => screen.querySelector<HTMLElement>(name)))
    .filter((parts): parts is HTMLElement[] => !parts.includes(null))
    .map(parts => {
      const isPicture = parts[0] instanceof HTMLImageElement
      const frames = parts.map(part => part.getBoundingClientRect())
      // A drawing may be wider than its frame, which cuts it.
      const cuts = isPicture ? parts.map((part, place) => (frames[place]!.width - part.parentElement!.clientWidth) / 2) : []
      return { parts, isPicture, frames, cuts, boxShadow: getComputedStyle(parts[1]!).boxShadow }
    })
  // One that is scrolled out of view on either screen moves with its screen.
  return pairs
    .filter(({ frames }) => frames.every(({ width, top, bottom }) => width && bottom > 0 && top < innerHeight))
    .map(({ parts, isPicture, frames, cuts, boxShadow }) => {
      // Of two pictures, the one that is seen already is ready to be drawn again.
      const flying = parts[isPicture ? 0 : 1]!.cloneNode(true) as HTMLElement
      flying.inert = true
      flying.style.cssText = `position: fixed; z-index: 2; margin: 0; ${isPicture ? 'max-width: none' : `box-shadow: ${boxShadow}`}`
      if (isPicture) {
        // A photo fills its frame, a drawing stands whole in it.
        flying.style.objectFit = flying.matches('[src*=".svg"]') ? 'fill' : 'cover'
        Object.assign(flying, { loading: 'eager', decoding: 'sync' })
      } else if (frames[0]!.height === frames[1]!.height) {
        // The copy begins as narrow as the old part, which may say less: words of one line stay on one.
        flying.style.whiteSpace = 'nowrap'
      }
      // The copy flies in their place. They can still be tapped.
      for (const part of parts) part.style.filter = 'opacity(0)'
      // Beside the screens, not among them: there it would have both styled anew.
      document.body.append(flying)
      const [start, end] = frames.map(({ left, top, width, height }, place) => ({
        ...(isPicture && { clipPath: `inset(0 ${cuts[place]}px round var(--round-m))` }),
        left: `${left}px`,
        top: `${top}px`,
        width: `${width}px`,
        height: `${height}px`,
      }))
      const move = flying.animate([start!, end!], { duration: 260, easing: 'cubic-bezier(.2, 0, 0, 1)', fill: 'forwards' })
      void move.finished.finally(() => {
        flying.remove()
        for (const part of parts) part.style.filter = ''
      })
      return move
    })
}
