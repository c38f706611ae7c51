import { encode } from 'uqr'

/** A code that scanners read, with its quiet edge: black on white, whatever the theme. It fills the width that it is given. */
export function QrCode({ text, label }: { text: string; label: string }) {
  const { data, size } = encode(text, { border: 4 })
  const d = data.flatMap((row, y) => row.flatMap((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1Z` : []))).join('')
  return (
    <svg viewBox={`0 0 ${size} ${size}`} role="img" aria-label={label} shape-rendering="crispEdges">
      <path d="M0 0h999v999H0Z" fill="#fff" />
      <path d={d} fill="#000" />
    </svg>
  )
}
