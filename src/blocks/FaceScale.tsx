/*
 * Shows five faces to rate with and reports the one that is tapped. The order of `faces` is the
 * scale itself: ratings count from 1 and places in the array from 0, so lookups take one off and
 * the scale adds one. The chosen rating stays with the caller, who must pass `NewRating` back as
 * `Rating` before a face shows as pressed.
 */
import { say } from '../runtime'
import css from './FaceScale.module.css'

/**
 * Each `name` is a function, so `say` runs when a face is drawn and not once while the module
 * loads.
 */
const faces = [
  { colour: '#E5484D', drawing: 'M15 35c4-6 14-6 18 0M13 17l6 3m16-3-6 3M17 23v.5M31 23v.5', name: () => say('Muito má', 'Very bad') },
  { colour: '#F59A3C', drawing: 'M17 34c3-4 11-4 14 0M17 20.5v1M31 20.5v1', name: () => say('Má', 'Bad') },
  { colour: '#F6C445', drawing: 'M17 32h14M17 19.5v1M31 19.5v1', name: () => say('Razoável', 'Fair') },
  { colour: '#B5D65A', drawing: 'M16 29c3 5 13 5 16 0M17 19.5v1M31 19.5v1', name: () => say('Boa', 'Good') },
  {
    colour: '#74B442',
    drawing: 'M14 27h20a10 10 0 0 1-20 0ZM14 20c1-3 5-3 6 0m8 0c1-3 5-3 6 0',
    name: () => say('Muito boa', 'Very good'),
  },
]

/** What a face says, from 1 to 5. */
export const faceName = (rating: number) => faces[rating - 1]!.name()

/** From 1, the angry one, to 5. */
export const Face = ({ rating, size = 44 }: { rating: number; size?: number }) => {
  // 0, which `FaceScale` takes for no answer yet, finds no face here and would throw.
  const { colour, drawing } = faces[rating - 1]!
  return (
    <svg class={css.face} width={size} height={size} viewBox="0 0 48 48" aria-hidden="true">
      <circle cx="24" cy="24" r="22" fill={colour} />
      <path d={drawing} fill={rating === 5 ? '#fff' : 'none'} />
    </svg>
  )
}

interface FaceScaleProps {
  /** 0 before the first tap. */
  Rating: number
  OnRatingChange(change: { NewRating: number }): unknown
}

/** How something went, in one tap. */
export const FaceScale = ({ Rating, OnRatingChange }: FaceScaleProps) => (
  <div class={css.scale} role="group" aria-label={say('Avaliação', 'Rating')}>
    {faces.map(({ name }, place) => (
      <button type="button" key={place} aria-pressed={place + 1 === Rating} onClick={() => OnRatingChange({ NewRating: place + 1 })}>
        <Face rating={place + 1} />
        {name()}
      </button>
    ))}
  </div>
)
