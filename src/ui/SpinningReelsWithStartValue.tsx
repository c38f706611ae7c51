import css from './SpinningReelsWithStartValue.module.css'

const reel = '0123456789'.split('').join('\n')

interface ReelsProps {
  StartValue: number
  Value: number
  /** How the number is written. Only its digits roll. */
  format?(value: number): string
}

/** A number that rolls from what it was to what it is, each digit on a reel of its own, and on to each new value. */
export function SpinningReelsWithStartValue({ StartValue, Value, format = String }: ReelsProps) {
  const text = format(Value),
    before = format(StartValue).padStart(text.length, '0').slice(-text.length)
  return (
    <span class={css.reels} role="img" aria-label={text}>
      {text.split('').map((sign, place) =>
        /\d/.test(sign) ? (
          <i key={text.length - place} style={{ '--from': parseInt(before[place]!) || 0, '--to': sign }}>
            {reel}
          </i>
        ) : (
          <span key={text.length - place}>{sign}</span>
        ),
      )}
    </span>
  )
}
