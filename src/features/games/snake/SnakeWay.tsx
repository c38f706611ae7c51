/** From the first fruit to the coupon: three stretches with a bend after each, on which the levels lie. */
const drawing = 'M-20 270H284a56 56 0 0 0 0-112H106a56 56 0 0 1 0-112H330'
/** Where the phone is low the way is small: the snake still comes from the screen's edge. */
const tail = 'M-420 270h400'
const bend = Math.PI * 56,
  toX2 = 304 + bend / 2,
  toX3 = 482 + bend * 1.5,
  toCoupon = 700 + 2 * bend

/** Where the way is after so many of its steps, and which way it leads there. */
function placeOn(way: number): [x: number, y: number, turn: number] {
  if (way < 304) return [way - 20, 270, 0]
  if (way < 304 + bend) return around(284, 214, (way - 304) / 56, -1)
  if (way < 482 + bend) return [284 - (way - 304 - bend), 158, 180]
  if (way < 482 + 2 * bend) return around(106, 102, (way - 482 - bend) / 56, 1)
  return [106 + way - 482 - 2 * bend, 46, 0]
}

/** Up a bend, which lies on the right (-1) or on the left (1). */
function around(x: number, y: number, angle: number, side: 1 | -1): [x: number, y: number, turn: number] {
  const turn = side < 0 ? -angle : Math.PI + angle
  return [x - side * 56 * Math.sin(angle), y + 56 * Math.cos(angle), (turn * 180) / Math.PI]
}

/** How far somebody has come who caught so many points: past a level only once it counts. `levels` says from how many on each does. */
export function wayOf(caught: number, levels: number[]): number {
  const [x2 = 1, x3 = x2 * 3] = levels
  const between = (from: number, to: number, share: number) => from + Math.min(1, share) * (to - from)
  if (caught < x2) return between(70, toX2 - 130, caught / x2)
  if (caught < x3) return between(toX2 + 62, toX3 - 130, (caught - x2) / (x3 - x2))
  return between(toX3 + 62, toCoupon - 130, (caught - x3) / x3)
}

export const SnakeWay = ({ way }: { way: number }) => {
  const [x, y, turn] = placeOn(way),
    [fruitX, fruitY] = placeOn(way + 62)
  const scales = `${'14 26 '.repeat(Math.floor((way - 30) / 40))} 0 2000`
  return (
    <svg viewBox="0 0 390 306" fill="none" stroke-linecap="round" aria-hidden="true">
      <path d={drawing} stroke="#245730" stroke-width="34" />
      <path d={drawing} stroke="#8FC95F" stroke-opacity=".55" stroke-width="5" stroke-dasharray=".1 15" />
      <path d={tail} stroke="#8FC95F" stroke-width="34" />
      <path d={tail} stroke="#5C9A3C" stroke-width="12" stroke-dasharray="14 26" />
      <path d={drawing} stroke="#8FC95F" stroke-width="34" stroke-dasharray={`${way} 2000`} />
      <path d={drawing} stroke="#5C9A3C" stroke-width="12" stroke-dasharray={scales} />
      <g transform={`translate(${fruitX} ${fruitY}) scale(.36) translate(-88 -84)`}>
        <path
          d="M95 54c16-13 37-4 34 22-3 23-20 57-34 57-4 0-6-2-9-2s-5 2-9 2c-14 0-31-34-33-57-3-26 18-35 33-22 6 5 12 5 18 0Z"
          fill="#E5484D"
        />
        <path d="M55 74c1-9 6-14 13-15" stroke="#F79A92" stroke-width="6" />
        <path d="M86 58c0-10 2-17 8-24" stroke="#7A4B25" stroke-width="5" />
        <path d="M92 44c4-13 16-18 29-15-3 13-15 19-29 15Z" fill="#74B442" />
      </g>
      <g transform={`translate(${x} ${y}) rotate(${turn})`}>
        <path d="M8-23h6a23 23 0 0 1 0 46H8A14 14 0 0 1-6 9V-9A14 14 0 0 1 8-23Z" fill="#A9DC7C" />
        <circle cx="18" cy="-11" r="4.5" fill="#21354E" />
        <circle cx="18" cy="11" r="4.5" fill="#21354E" />
        <path d="M37 0h11l7-6m-7 6 7 6" stroke="#E5484D" stroke-width="4" stroke-linejoin="round" />
      </g>
      <g transform="translate(336 46) rotate(-8)">
        <path
          d="M-34-23h68v14a9 9 0 0 0 0 18v14h-68V9a9 9 0 0 0 0-18Z"
          fill="#EB0203"
          stroke="#fff"
          stroke-width="4"
          stroke-linejoin="round"
        />
        <path d="m-9 10 18-20" stroke="#fff" stroke-width="4.5" />
        <circle cx="-8" cy="-7" r="4.5" stroke="#fff" stroke-width="3.5" />
        <circle cx="8" cy="7" r="4.5" stroke="#fff" stroke-width="3.5" />
      </g>
    </svg>
  )
}
