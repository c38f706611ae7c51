/*
 * Plays the snake with four arrow keys under the board. The class settles what the shared arena
 * leaves open: which endpoint it uses, that it does not swipe, and that the countdown begins
 * without a hint first. Key presses go to the arena's Turn as 0 up, 1 right, 2 down, 3 left.
 */
import { Snake_Arena as server } from '../../../contracts/endpoints/snake'
import { say, screen } from '../../../runtime'
import { BackIcon, NextIcon } from '../../../ui/icons'
import { icon } from '../../../ui/icon'
import { Arena, Inputs } from './Arena'
import css from './Arena.module.css'
import { arenaPage } from './arenaPage'

const UpIcon = icon('m5 15 7-7 7 7'),
  DownIcon = icon('m5 9 7 7 7-7')

class Snake_Arena extends Arena {
  get Server() {
    return server
  }
  get IsSwipe() {
    return false
  }
  CheckIfSnakeImageIsLoaded() {
    return this.CountDown_JS(true)
  }
}

/** A key turns as soon as it is touched. */
export default screen(Inputs, Snake_Arena, arena => {
  const key = (label: string, direction: number, sign: preact.JSX.Element) => (
    <button
      type="button"
      aria-label={label}
      onPointerDown={() => arena.Turn(direction)}
      onClick={event => {
        // A click from the keyboard has detail 0. A tap's click counts 1 or more and has already
        // turned on pointerdown.
        if (!event.detail) arena.Turn(direction)
      }}>
      {sign}
    </button>
  )
  return arenaPage(
    arena,
    <div class={css.keys} role="group" aria-label={say('Virar a cobra', 'Turn the snake')}>
      {key(say('Para cima', 'Up'), 0, <UpIcon size={32} />)}
      {key(say('Para a esquerda', 'Left'), 3, <BackIcon size={32} />)}
      {key(say('Para baixo', 'Down'), 2, <DownIcon size={32} />)}
      {key(say('Para a direita', 'Right'), 1, <NextIcon size={32} />)}
    </div>,
  )
})
