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
  /** Where each finger has last turned the snake, or came down, and which way it steers. With two thumbs the next swipe begins before the last one ends. */
  readonly #fingers = new Map<number, { x: number; y: number; direction?: number }>()

  get Server() {
    return server
  }
  get IsSwipe() {
    return true
  }

  override OnReady() {
    this.on(document, 'pointerdown', this.TouchStart)
    this.on(document, 'pointermove', this.TouchMove)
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

  TouchStart({ pointerId, clientX: x, clientY: y }: PointerEvent) {
    this.#fingers.set(pointerId, { x, y })
  }

  /** Whoever leaves the finger on the glass steers with it. */
  TouchMove({ pointerId, clientX: x, clientY: y }: PointerEvent) {
    const finger = this.#fingers.get(pointerId)
    if (!finger || Math.hypot(x - finger.x, y - finger.y) < 24) return
    const direction = swipeOf(x - finger.x, y - finger.y)
    this.#fingers.set(pointerId, { x, y, direction })
    if (direction !== undefined && direction !== finger.direction) this.Turn(direction)
  }

  TouchEnd({ pointerId, clientX, clientY }: PointerEvent) {
    const finger = this.#fingers.get(pointerId)
    this.#fingers.delete(pointerId)
    if (!finger || finger.direction !== undefined) return
    const direction = swipeOf(clientX - finger.x, clientY - finger.y)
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
