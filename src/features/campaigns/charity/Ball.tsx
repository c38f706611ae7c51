/**
 * Draws one bauble as an SVG, coloured by its place and sized to its text. The same place gives
 * the same colour, so callers can pass a position or an Id.
 */
const colours = [
  ['#D0121A', '#F79A92', '#fff'],
  ['#25784A', '#8CCBA2', '#fff'],
  ['#F6C445', '#FDE7AE', '#21354E'],
  ['#007A90', '#7CCBDB', '#fff'],
] as const

/** A bauble of the tree, with a letter or a number. They hang in four colours. */
export function Ball({ children, place, class: look }: { children: string; place: number; class?: string }) {
  // Place 5 gives the second colour. It has to be a whole number from 0 up: -1 would find no row
  // and throw.
  const [ground, shine, ink] = colours[place % 4]!
  return (
    <svg class={look} viewBox="0 0 48 60" aria-hidden="true">
      <path d="M24 0v8" stroke="#C98A1B" stroke-width="2" />
      <path d="M18.500 7h11v7h-11Z" fill={ground === '#F6C445' ? '#C98A1B' : '#F6C445'} />
      <circle cx="24" cy="36" r="23" fill={ground} />
      <path d="M7 32c1-7 6-12 12-14" stroke={shine} stroke-width="3.500" stroke-linecap="round" fill="none" />
      <text x="24" y="44" text-anchor="middle" fill={ink} font-size={children.length > 2 ? 17 : 22} font-weight="750">
        {children}
      </text>
    </svg>
  )
}
