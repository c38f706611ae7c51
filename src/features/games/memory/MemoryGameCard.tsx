import { say } from '../../../runtime'
import type { Card } from './board'
import css from './MemoryGame.module.css'

interface CardProps {
  place: number
  card: Card
  cover: string
  isTurned: boolean
  isFound: boolean
  /** It lies open beside one that it doesn't match. */
  isWrong: boolean
  onClick(): unknown
}

/** Its picture has a number, by which those who don't see it find its pair. */
export function nameOf({ place, card, isTurned, isFound }: Pick<CardProps, 'place' | 'card' | 'isTurned' | 'isFound'>) {
  const state = isTurned
    ? `${say('figura', 'picture')} ${card.Id}${isFound ? say(', par encontrado', ', pair found') : ''}`
    : say('por virar', 'face down')
  return `${say('Carta', 'Card')} ${place + 1}, ${state}`
}

export function MemoryGameCard(props: CardProps) {
  const { card, cover, isTurned, isWrong, onClick } = props
  return (
    <button
      type="button"
      class={`${css.card} ${isTurned ? css.flip : ''} ${isWrong ? css.shake : ''}`}
      aria-label={nameOf(props)}
      onClick={onClick}>
      <span class={`${css.view} ${css.front}`}>
        <img src={cover} alt="" />
      </span>
      <span class={`${css.view} ${css.back}`}>
        {/* Also face down: a card that turns back would be white on its way. */}
        <img src={card.ImgSource} alt="" />
      </span>
    </button>
  )
}
