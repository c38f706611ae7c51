import css from './SaveThePlanet.module.css'

const leaves = [
  [70, 168, 50],
  [232, 166, 50],
  [150, 184, 52],
  [96, 104, 56],
  [206, 104, 56],
  [150, 66, 58],
]
const light = [
  [66, 158, 42],
  [228, 154, 40],
  [146, 168, 46],
  [94, 94, 48],
  [202, 94, 46],
  [148, 56, 48],
]
const bright = [
  [56, 148, 23],
  [136, 150, 26],
  [218, 142, 22],
  [84, 82, 27],
  [194, 80, 25],
  [138, 40, 28],
]
const apples = [
  [98, 142],
  [176, 124],
  [244, 174],
  [120, 92],
  [226, 106],
  [170, 194],
]

const circles = (all: number[][]) => all.map(([x, y, r]) => <circle key={`${x} ${y}`} cx={x} cy={y} r={r} />)

/** From a shoot to a tree full of apples, in ten steps. */
export const SaveThePlanet_Tree = ({ stage }: { stage: number }) => (
  <svg class={css.tree} viewBox="0 0 300 340" preserveAspectRatio="xMidYMax meet" aria-hidden="true">
    <ellipse cx="150" cy="328" rx={26 + stage * 6.2} ry="9" fill="#1B4A2A" opacity=".25" />
    {stage < 2 ? (
      <g>
        <path d="M150 328c-2-24 0-40 2-58" stroke="#5FA63B" stroke-width="8" stroke-linecap="round" fill="none" />
        <path d="M150 296c-26 4-42-8-46-32 26-2 44 8 46 32ZM152 278c2-26 18-40 44-38 0 26-18 42-44 38Z" fill="#79BB4C" />
      </g>
    ) : (
      <g class={css.grown} style={{ scale: String(0.38 + stage * 0.062) }}>
        <path d="M126 330c10-34 10-70 4-112l40-2c-6 44-4 80 10 114-18 7-38 7-54 0Z" fill="#B57B47" />
        <path d="M152 217l18-1c-6 44-4 80 10 114-8 3-16 5-25 5 4-36 2-80-3-118Z" fill="#9A6337" />
        <path d="M138 246 96 190" stroke="#B57B47" stroke-width="13" />
        <path d="m160 250 46-62" stroke="#9A6337" stroke-width="12" />
        <g fill="#4E8A2E">{circles(leaves)}</g>
        <g fill="#5FA63B">{circles(light)}</g>
        <g fill="#79BB4C">{circles(bright)}</g>
        {apples.slice(0, Math.max(0, stage - 4)).map(([x, y]) => (
          <g key={x}>
            <circle cx={x} cy={y} r="9" fill="#E5484D" />
            <circle cx={x! - 3} cy={y! - 3} r="2.5" fill="#F79A92" />
          </g>
        ))}
      </g>
    )}
  </svg>
)

export const SaveThePlanet_Raining_cloud = () => (
  <svg class={css.rain} viewBox="0 0 300 340" aria-hidden="true">
    <g class={css.drops} stroke="#fff" stroke-width="5" stroke-linecap="round">
      {[
        [72, 142],
        [112, 128],
        [152, 150],
        [192, 130],
        [232, 146],
        [90, 182],
        [130, 204],
        [172, 188],
        [214, 206],
      ].map(([x, y]) => (
        <path key={`${x} ${y}`} d={`M${x} ${y}l-5 16`} />
      ))}
    </g>
    <path d="M84 98a32 32 0 0 1 6-62 48 48 0 0 1 90-14 37 37 0 0 1 52 26 26 26 0 0 1-4 50Z" fill="#fff" />
    <path d="M118 62q9 8 18 0m30 0q9 8 18 0m-46 14q12 10 24 0" stroke="#21354E" stroke-width="5" stroke-linecap="round" fill="none" />
    <circle cx="112" cy="78" r="7" fill="#F79A92" />
    <circle cx="190" cy="78" r="7" fill="#F79A92" />
  </svg>
)
