import { hasPhoneMoved } from './back'
import { prefersCalm } from './calm'
import type { WayBack } from './router'

export type Movement = WayBack | 'SlideToBottom'

/** How the new screen begins, and how the old one ends. */
const movements: Record<Exclude<Movement, 'None'>, [arriving: Keyframe, leaving: Keyframe]> = {
  Default: [{ translate: '100%' }, { translate: '-25%' }],
  SlideFromRight: [{ translate: '100%' }, { translate: '-25%' }],
  SlideFromTop: [{ translate: '0 -100%' }, {}],
  SlideFromBottom: [{ translate: '0 100%' }, {}],
  Fade: [{ opacity: 0 }, {}],
  // Going back uncovers what was there: the old screen leaves over the new one.
  SlideFromLeft: [{ translate: '-25%' }, { translate: '100%' }],
  SlideToBottom: [{}, { translate: '0 100%' }],
}

export const canMove = (movement: Movement): movement is Exclude<Movement, 'None'> =>
  movement !== 'None' && 'animate' in Element.prototype && !prefersCalm() && !hasPhoneMoved

/** Moves the new screen in, and the old one out, which is only a picture by now. The first touch ends that. */
export async function moveIn(arriving: HTMLElement, leaving: HTMLElement, movement: Exclude<Movement, 'None'>) {
  const [from, to] = movements[movement],
    upper = ['SlideFromLeft', 'SlideToBottom'].includes(movement) ? leaving : arriving
  const time = { duration: movement.endsWith('Bottom') ? 320 : 220, easing: 'cubic-bezier(.1, .8, .2, 1)' }
  const moves = [arriving.animate([from, {}], time), leaving.animate([{}, to], { ...time, fill: 'forwards' })]
  const end = () => moves.forEach(move => move.finish())
  upper.style.zIndex = '1'
  addEventListener('pointerdown', end, { once: true })
  await Promise.allSettled(moves.map(({ finished }) => finished))
  removeEventListener('pointerdown', end)
  // A lasting screen is shown again: nothing of this movement stays on it.
  moves.forEach(move => move.cancel())
  upper.style.zIndex = ''
}
