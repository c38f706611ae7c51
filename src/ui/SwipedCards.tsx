import type { ComponentChildren } from 'preact'
import { Block, block } from '../runtime'
import { Carousel } from './Carousel'
import { Dots } from './Dots'
import { smooth } from './smooth'

interface SwipedCardsProps {
  label: string
  /** One after the other, each as wide as the screen with a glimpse of the next. */
  cards: ComponentChildren[]
  OnPositionChange?(change: { CurrentPosition: number }): unknown
}

class Cards extends Block<SwipedCardsProps> {
  Position = 0

  Follow({ target }: Event) {
    const rail = target as Element
    const most = rail.scrollWidth - rail.clientWidth
    const CurrentPosition = most > 0 ? Math.round((rail.scrollLeft / most) * (this.inputs.cards.length - 1)) : 0
    if (CurrentPosition === this.Position) return
    this.Position = CurrentPosition
    return this.inputs.OnPositionChange?.({ CurrentPosition })
  }

  /** A tap on the next one, which only peeks in, brings it into view and does nothing else there. */
  Approach(tap: MouseEvent) {
    const rail = (tap.currentTarget as Element).firstElementChild!
    const place = [...rail.children].findIndex(card => card.contains(tap.target as Element))
    // A keyboard has brought it into view itself.
    if (!tap.detail || place < 0 || place === this.Position) return
    tap.preventDefault()
    tap.stopPropagation()
    rail.children[place]!.scrollIntoView({ block: 'nearest', inline: 'start', behavior: smooth() })
  }
}

/** Tickets, purchases to rate, cars that are parked: few big things, one at a time, with dots below. */
export const SwipedCards = block(Cards, ({ inputs, Position, Follow, Approach }) => (
  <div onScrollCapture={Follow} onClickCapture={Approach}>
    <Carousel label={inputs.label} isWide>
      {inputs.cards}
    </Carousel>
    {inputs.cards.length > 1 && <Dots place={Math.min(Position, inputs.cards.length - 1)} count={inputs.cards.length} />}
  </div>
))
