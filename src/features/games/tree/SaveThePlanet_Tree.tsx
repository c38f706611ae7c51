/*
 * Draws the tree for a level, and the cloud that rains on it, as plain SVG without any state.
 * Below level 4 it is a shoot from the tables in `shoot`; from 4 on it is a trunk with a crown of
 * circles, to which branches, blossoms and apples are added. The crown's tables hold its full
 * size, and a spread of 0.3 to 1 draws them in towards the trunk.
 */
import css from './SaveThePlanet.module.css'

/**
 * Centre and radius of each ball at full spread. `crown` draws them in towards (150, 188): at a
 * spread of 0.3 the first lands at (126, 182) with radius 34.25. This darkest layer is painted
 * first, so the two below lie on top of it.
 */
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
/**
 * The smallest balls, painted last as highlights. Centres must differ within a list, since `crown`
 * makes its keys from them.
 */
const bright = [
  [56, 148, 23],
  [136, 150, 26],
  [218, 142, 22],
  [84, 82, 27],
  [194, 80, 25],
  [138, 40, 28],
]
/**
 * The order matters, as `fruit` takes them from the front. Each x must be unique, being the key.
 */
const apples = [
  [98, 142],
  [176, 124],
  [244, 174],
  [120, 92],
  [226, 106],
  [170, 194],
]

/** The crown begins as one small ball on the trunk, and spreads with the tree. */
const crown = (all: number[][], spread: number) =>
  all.map(([x, y, r]) => (
    <circle key={`${x} ${y}`} cx={150 + (x! - 150) * spread} cy={188 + (y! - 172) * spread - 16 * spread} r={r! * (0.55 + 0.45 * spread)} />
  ))

/**
 * Its base is at the origin and it points up to the left, so moving, scaling and mirroring leave
 * it attached to the stem.
 */
const leaf = 'M0 0C-3-17-20-27-39-25-39-7-22 4 0 0Z'

/** Its first leaves come in pairs along a green stem. */
const shoot = (stage: number) => {
  // Only levels 0 to 3 have a height, so the caller must keep to `stage < 4`.
  const height = [26, 58, 96, 136][stage]!
  // The stem ends at 328 minus the height: at level 0 that is 302, where the bud sits. The key
  // makes a new group for each level instead of changing the old one.
  return (
    <g class={css.shoot} key={stage}>
      <path
        d={`M150 322q${-4 - stage} ${-height / 2} 0 ${6 - height}`}
        stroke="#5FA63B"
        stroke-width={6 + stage}
        stroke-linecap="round"
        fill="none"
      />
      {stage === 0 && <path d="M150 302c0-13 20-17 25-3-6 8-18 10-25 3Z" fill="#79BB4C" />}
      {Array.from({ length: stage }, (_, pair) => {
        // Pair 0 is the topmost and largest. At level 3 the sizes are 1.16, 0.98 and 0.8, at
        // heights 194, 236 and 278.
        const size = 0.62 + 0.18 * (stage - pair),
          y = 330 - height + pair * 42
        // The negative scale mirrors the second leaf to the right of the stem, and it sits 3 units
        // higher.
        return (
          <g key={pair} fill={pair % 2 ? '#5FA63B' : '#79BB4C'}>
            <path d={leaf} transform={`translate(149 ${y}) scale(${size})`} />
            <path d={leaf} transform={`translate(151 ${y - 3}) scale(${-size} ${size})`} />
          </g>
        )
      })}
    </g>
  )
}

/**
 * Level 8 has four blossoms, level 9 three apples and level 10 six. The places aren't drawn in
 * with the crown, which has its full spread by level 8.
 */
const fruit = (stage: number) =>
  apples.slice(0, stage < 9 ? 4 : stage < 10 ? 3 : 6).map(([x, y]) =>
    stage < 9 ? (
      <g key={x} fill="#fff">
        {[0, 72, 144, 216, 288].map(turn => (
          <circle key={turn} r="4.6" cy="-5.4" transform={`translate(${x} ${y}) rotate(${turn})`} />
        ))}
        <circle cx={x} cy={y} r="3.4" fill="#F6C445" />
      </g>
    ) : (
      <g key={x}>
        <circle cx={x} cy={y} r="9" fill="#E5484D" />
        <circle cx={x! - 3} cy={y! - 3} r="2.5" fill="#F79A92" />
      </g>
    ),
  )

/** One picture a level: it breaks through the earth, shoots up, becomes a tree, spreads, blossoms and bears apples. */
export const SaveThePlanet_Tree = ({ stage }: { stage: number }) => {
  // Level 4 gives 0.3, level 6 gives 0.65, and from level 8 on it stays at 1.
  const spread = Math.min(1, 0.3 + 0.175 * (stage - 4))
  // The trunk widens with the spread around x = 150: at level 4 it is scaled to 0.58 and moved by
  // 63, which leaves the middle in place. The whole tree grows as well, from 0.78 to its full size
  // at level 9.
  return (
    <svg class={css.tree} viewBox="0 0 300 340" preserveAspectRatio="xMidYMax meet" aria-hidden="true">
      <ellipse cx="150" cy="328" rx={26 + stage * 6.2} ry="9" fill="#1B4A2A" opacity=".25" />
      {stage < 4 ? (
        <>
          {shoot(stage)}
          <path d="M122 331c4-13 15-17 28-17s24 4 28 17Z" fill="#8A5731" />
        </>
      ) : (
        <g class={css.grown} style={{ scale: String(Math.min(1, 0.78 + 0.05 * (stage - 4))) }}>
          <g transform={`translate(${150 - 150 * (0.4 + 0.6 * spread)} 0) scale(${0.4 + 0.6 * spread} 1)`}>
            <path d="M126 330c10-34 10-70 4-112l40-2c-6 44-4 80 10 114-18 7-38 7-54 0Z" fill="#B57B47" />
            <path d="M152 217l18-1c-6 44-4 80 10 114-8 3-16 5-25 5 4-36 2-80-3-118Z" fill="#9A6337" />
          </g>
          {stage > 5 && (
            <>
              <path d="M138 246 96 190" stroke="#B57B47" stroke-width="13" />
              <path d="m160 250 46-62" stroke="#9A6337" stroke-width="12" />
            </>
          )}
          <g fill="#4E8A2E">{crown(leaves, spread)}</g>
          <g fill="#5FA63B">{crown(light, spread)}</g>
          <g fill="#79BB4C">{crown(bright, spread)}</g>
          {stage > 7 && fruit(stage)}
        </g>
      )}
    </svg>
  )
}

/**
 * Uses the tree's own 300 by 340 coordinates. Each drop is a short stroke, 5 to the left and 16
 * down from its point.
 */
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
