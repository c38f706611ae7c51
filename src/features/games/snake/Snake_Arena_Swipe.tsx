import { Snake_Arena_Swipe as server } from '../../../contracts/endpoints/snake'
import { say, screen } from '../../../runtime'
import { Arena, Inputs } from './Arena'
import css from './Arena.module.css'
import { arenaPage } from './arenaPage'
import { swipeOf } from './engine'
import { SnakeVariables } from './variables'

class Snake_Arena_Swipe extends Arena {
  /** The hint that stands there. */
  Hint: '' | 'across' | 'along' = ''
  /** Where each finger came down: with two thumbs the next swipe begins before the last one ends. */
  readonly #touches = new Map<number, PointerEvent>()

  get Server() {
    return server
  }
  get IsSwipe() {
    return true
  }

  override OnReady() {
    this.on(document, 'pointerdown', this.TouchStart)
    this.on(document, 'pointerup', this.TouchEnd)
    super.OnReady()
  }

  /** The first two times a finger shows how. */
  CheckIfSnakeImageIsLoaded() {
    if (SnakeVariables.Snake_CountContextHelpSeen > 1) return this.CountDown_JS(true)
    SnakeVariables.Snake_CountContextHelpSeen++
    this.Hint = 'across'
    this.after(2000, () => {
      this.Hint = 'along'
    })
    this.after(4000, () => {
      this.Hint = ''
      this.CountDown_JS(true)
    })
  }

  TouchStart(touch: PointerEvent) {
    this.#touches.set(touch.pointerId, touch)
  }

  TouchEnd(touch: PointerEvent) {
    const { clientX, clientY } = this.#touches.get(touch.pointerId) ?? touch
    this.#touches.delete(touch.pointerId)
    const direction = swipeOf(touch.clientX - clientX, touch.clientY - clientY)
    if (direction !== undefined) this.Turn(direction)
  }
}

const finger = <path d="M30 44V14a6 6 0 0 1 12 0v20l18 5a8 8 0 0 1 6 9l-3 20H34L18 50a5 5 0 0 1 8-6Z" fill="currentColor" />

export default screen(Inputs, Snake_Arena_Swipe, arena =>
  arenaPage(
    arena,
    undefined,
    arena.Hint && (
      <div class={css.hint} role="status">
        <svg key={arena.Hint} class={arena.Hint === 'along' ? css.vertical : undefined} viewBox="0 0 80 80" aria-hidden="true">
          {finger}
        </svg>
        {say('Deslize para virar', 'Swipe to turn')}
      </div>
    ),
  ),
)
