/** A campaign's own colour, and the house's until it has come. */
export const lookOf = (ground: string) => ({
  ground: ground || '#8C1C2B',
  disc: ground ? `oklch(from ${ground} calc(l + .07) calc(c * 1.1) h)` : '#A62A3A',
})
