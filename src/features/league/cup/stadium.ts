type Point = [x: number, y: number]

/** A point on a stand's edge, which is rounder than a rectangle and straighter than an ellipse. */
function edge(angle: number, width: number, height: number): Point {
  const bend = (value: number) => Math.sign(value) * Math.abs(value) ** 0.62
  return [190 + width * bend(Math.cos(angle)), 118 + height * bend(Math.sin(angle))]
}

const tiers = [
  { count: 16, from: [124, 85], to: [159, 110] },
  { count: 12, from: [90, 60], to: [119, 81] },
] as const

/** The sectors seen from above, by their numbers from 1 on: the upper tier, then the lower one, each from the east over the south. */
export const shapes = tiers.flatMap(({ count, from, to }) =>
  Array.from({ length: count }, (_, place) => {
    const angles = Array.from({ length: 9 }, (_, step) => ((place - 0.5 + step / 8) / count) * 2 * Math.PI)
    const points = [...angles.map(angle => edge(angle, to[0], to[1])), ...angles.toReversed().map(angle => edge(angle, from[0], from[1]))]
    const [x, y] = edge((place / count) * 2 * Math.PI, (from[0] + to[0]) / 2, (from[1] + to[1]) / 2)
    return { d: `M${points.map(point => point.map(number => number.toFixed(1)).join(' ')).join('L')}Z`, x, y }
  }),
)
