/*
 * Shows a rating as five buttons and reports the number of the one tapped. It keeps no state: the
 * stars change only when the parent passes the new Rating back. With 3, the first three are lit,
 * but only the third counts as pressed.
 */
import { say } from '../runtime'
import css from './StarsRating.module.css'

interface StarsRatingProps {
  /** 0 before the first tap. */
  Rating: number
  OnRatingChange(change: { NewRating: number }): unknown
}

/** Five stars to tap. */
export const StarsRating = ({ Rating, OnRatingChange }: StarsRatingProps) => (
  <div class={css.stars} role="group" aria-label={say('Estrelas', 'Stars')}>
    {[1, 2, 3, 4, 5].map(star => (
      <button
        type="button"
        key={star}
        aria-label={star === 1 ? say('1 estrela', '1 star') : say(`${star} estrelas`, `${star} stars`)}
        aria-pressed={star === Rating}
        data-on={star <= Rating || undefined}
        onClick={() => OnRatingChange({ NewRating: star })}>
        <svg viewBox="0 0 48 48" aria-hidden="true">
          <path d="m24 5 5.7 12.2 13.3 1.7-9.8 9.2 2.5 13.2L24 34.9l-11.7 6.4 2.5-13.2L5 18.9l13.3-1.7Z" />
        </svg>
      </button>
    ))}
  </div>
)
