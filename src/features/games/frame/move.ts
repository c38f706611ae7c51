import { type Logic, prefersCalm } from '../../../runtime'

/**
 * Moves a part of a game, and resolves when it stands: at once for those who wish for less movement. It rests while the
 * app is in the background. Only what a phone moves without drawing it anew: `rotate`, `translate`, `scale`, `opacity`.
 */
export async function move(game: Logic<any>, part: Element | null, frames: PropertyIndexedKeyframes, duration: number, delay = 0) {
  if (!part || prefersCalm()) return
  const movement = part.animate(frames, { duration, delay, fill: 'backwards', easing: 'cubic-bezier(.12, .7, .1, 1)' })
  const follow = () => {
    if (document.hidden) movement.pause()
    else if (movement.playState === 'paused') movement.play()
  }
  const end = game.untilLeft(() => {
    document.removeEventListener('visibilitychange', follow)
    movement.cancel()
  })
  document.addEventListener('visibilitychange', follow)
  await movement.finished.catch(() => {})
  end()
}
