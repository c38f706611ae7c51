/*
 * Draws the scale for a score and finds the face that goes with it. `RatingScale` picks the form
 * by the highest score. The dials keep no state: a tap is reported through `OnRatingChange`, and
 * shows once the caller passes the new `Rating` back.
 */
import { Face, FaceScale, faceName } from '../../../blocks/FaceScale'
import { say } from '../../../runtime'
import css from './RatingScale10.module.css'

/** The face of a score, from 1 to 5, whatever its scale. */
export const NormalizeRating = (score: number, most: number) => Math.min(5, Math.max(1, Math.ceil((score * 5) / most)))

interface ScaleProps {
  /** Below 1 before the first tap. */
  Rating: number
  ScaleMaximumRating: number
  OnRatingChange(change: { NewRating: number }): unknown
}

/** Ten dials on an arc; the face in the middle answers them. */
export const RatingScale10 = ({ Rating, ScaleMaximumRating, OnRatingChange }: ScaleProps) => {
  // Rounded up: 7 of 10 is 3.5 and gives face 4. No score also gives 1, hence the checks for
  // `Rating > 0` below.
  const face = NormalizeRating(Rating, ScaleMaximumRating)
  // The dials spread from -110 to 110 degrees, so there must be at least two; of ten, the fifth
  // stands at -12.2. A score of 7 lights seven dials but presses only the seventh.
  return (
    <div
      class={css.gauge}
      role="group"
      aria-label={`${say('Avaliação de 1 a', 'Rating from 1 to')} ${ScaleMaximumRating}`}
      data-face={Rating > 0 ? face : undefined}>
      {Array.from({ length: ScaleMaximumRating }, (_, place) => (
        <button
          type="button"
          key={place}
          aria-pressed={place + 1 === Rating}
          data-on={place < Rating || undefined}
          style={{ '--a': `${((220 * place) / (ScaleMaximumRating - 1) - 110).toFixed(1)}deg` }}
          onClick={() => OnRatingChange({ NewRating: place + 1 })}>
          {place + 1}
        </button>
      ))}
      <figure aria-hidden="true">
        {Rating > 0 ? (
          <>
            <Face rating={face} size={120} />
            <figcaption>{faceName(face)}</figcaption>
          </>
        ) : (
          <>
            <span class={css.none} />
            <figcaption>
              {ScaleMaximumRating} = {faceName(5)}
            </figcaption>
          </>
        )}
      </figure>
    </div>
  )
}

/** Five faces, or dials for every other scale. */
export const RatingScale = (scale: ScaleProps) => (scale.ScaleMaximumRating === 5 ? <FaceScale {...scale} /> : <RatingScale10 {...scale} />)
