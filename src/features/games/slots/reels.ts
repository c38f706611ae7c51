/** The signs on a strip, and how many of them make up the picture that repeats. */
export const strip = 30
const signs = 5

/** Where the strips stand before a play, one sign apart. */
export const start = [24, 26, 28]

/** The signs on which the three strips end: the award's own three times, or three that differ when nothing was won. */
export const endOf = ({ CustomId, IsNoReward }: { CustomId: number; IsNoReward: boolean }) =>
  [0, 2, 4].map(other => signs + (IsNoReward || CustomId > signs ? other : CustomId - 1))

/** Brings a sign to the middle of the window, as a share of the strip. The window is 214 high, a sign 84. */
export const shift = (sign: number) => `0 ${((65 - 84 * sign) / (84 * strip)) * 100}%`
