import css from './SpinningReels.module.css'

/** A code whose signs roll into place, four by four. */
export function SpinningReels({ value }: { value: string }) {
  const signs = value.split('')
  return (
    <span class={css.reels} role="img" aria-label={signs.join(' ')}>
      {signs.map((sign, place) => (
        <i key={`${place}${sign}`} style={{ animationDelay: `${place * 25}ms` }}>
          {sign}
        </i>
      ))}
    </span>
  )
}
