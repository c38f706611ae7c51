/** A game has one flat colour from its banner on, the same in both themes, and a lighter disc behind what is played. */
export interface Look {
  ground: string
  disc: string
  /** The words, where they have a colour of the game's own. */
  ink?: string
  /** A campaign's own picture, which covers the ground. */
  picture?: string
  /** The ground lies over it from above, and fades on the way down. */
  isVeiled?: boolean
}

/** A campaign may bring a ground of its own; until it has come, and without one, the game has its own look. */
export const lookOf = (ground = '', own: Look): Look =>
  !ground || ground === own.ground ? own : { ground, disc: `color-mix(in oklab, ${ground} 84%, #fff)` }

const white = '#fff'

/** White words, and dark ones on a light ground such as "#F0D273". */
export function inkOn(ground: string) {
  const [red = 0, green = 0, blue = 0] = (/^#[\da-f]{6}$/i.test(ground) ? ground.match(/\w\w/g)! : []).map(part => parseInt(part, 16))
  return 0.3 * red + 0.59 * green + 0.11 * blue > 160 ? '#21354E' : white
}

export const isTextLight = ({ ground, ink = inkOn(ground) }: Look) => ink === white
