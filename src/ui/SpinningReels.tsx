import css from './SpinningReels.module.css'

/** A code whose digits roll into place, four by four. */
export const SpinningReels = ({ value }: { value: string }) => (
  <span class={css.reels} role="img" aria-label={[...value].join(' ')}>
    {[...value].map((digit, place) => <span key={place + digit} style={{ '--digit': Number(digit), animationDelay: `${place * 25}ms` }}>{'0\n1\n2\n3\n4\n5\n6\n7\n8\n9'}</span>)}
  </span>
)
