/*
 * Shows up to three cards from `Position` on, of which only the one on top can be grabbed. A long
 * or quick drag and the button both end in `SwipeAway`, which lets the card fly off, moves
 * `Position` on and then tells the owner. The cards stay the owner's: nothing is taken out of
 * `cards`.
 */
import type { ComponentChildren } from 'preact'
import { Block, block, prefersCalm, say } from '../runtime'
import { Button } from './Button'
import { followDrag } from './drag'
import css from './StackedCards.module.css'

interface StackedCardsProps {
  cards: ComponentChildren[]
  /** `CurrentPosition` is the place, from 0, of the card that has just been swiped away. */
  OnPositionChange(change: { CurrentPosition: number }): unknown
}

class Stack extends Block<StackedCardsProps> {
  Position = 0
  #top: HTMLElement | null = null

  /**
   * Null is passed over, so a card that leaves can't wipe out the next one, whichever of the two
   * refs is called first.
   */
  Attach(card: HTMLElement | null) {
    if (card) this.#top = card
  }

  Grab(touch: PointerEvent) {
    const card = this.#top!
    followDrag(
      touch,
      'across',
      ({ x }) => {
        // With a transition the card would trail behind the finger.
        card.style.transition = 'none'
        card.style.transform = `translateX(${x}px) rotate(${x / 24}deg)`
      },
      ({ x, speedX }) => {
        card.style.transition = ''
        // A card 300 pixels wide goes once it is dragged more than 100, or at over half a pixel a
        // millisecond.
        if (Math.abs(x) > card.clientWidth / 3 || Math.abs(speedX) > 0.5) return this.run(() => this.SwipeAway(Math.sign(x)))
        card.style.transform = ''
      },
    )
  }

  async SwipeAway(direction: number) {
    const CurrentPosition = this.Position
    await this.#top!.animate(
      { transform: `translateX(${direction * 120}%) rotate(${direction * 12}deg)`, opacity: 0 },
      { duration: prefersCalm() ? 0 : 200, easing: 'ease-out' },
    ).finished
    // Two quick taps start two animations for the same card; the second ends here, or a card would
    // be skipped.
    if (this.left || CurrentPosition !== this.Position) return
    this.Position++
    return this.inputs.OnPositionChange({ CurrentPosition })
  }
}

/** Cards on a pile, looked at one by one. */
export const StackedCards = block(Stack, ({ inputs, Position, Attach, Grab, SwipeAway }) => (
  <div class={css.stack}>
    <ol aria-live="polite">
      {inputs.cards.slice(Position, Position + 3).map((card, depth) => (
        <li
          key={Position + depth}
          ref={depth ? undefined : Attach}
          inert={depth > 0}
          style={{ '--depth': depth }}
          onPointerDown={depth ? undefined : Grab}>
          {card}
        </li>
      ))}
    </ol>
    {Position < inputs.cards.length && (
      <Button look="plain" onClick={() => SwipeAway(-1)}>
        {Position < inputs.cards.length - 1 ? say('Seguinte', 'Next') : say('Percebi', 'Got it')}
      </Button>
    )}
  </div>
))
