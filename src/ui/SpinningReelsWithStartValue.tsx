import css from './SpinningReelsWithStartValue.module.css'

const reel = '0123456789'.split('').join('\n')

/** A number that rolls from what it was to what it is, each digit on a reel of its own, and on to each new value. */
export function SpinningReelsWithStartValue({ StartValue, Value }: { StartValue: number; Value: number }) {
  const digits = String(Value),
    before = String(StartValue).padStart(digits.length, '0').slice(-digits.length)
  return (
    <span class={css.reels} role="img" aria-label={digits}>
      {digits.split('').map((digit, place) => (
        <i key={digits.length - place} style={{ '--from': before[place], '--to': digit }}>
          {reel}
        </i>
      ))}
    </span>
  )
}
