/*
 * Draws decorative pictures in one space of 240 by 180 units: `Scene` gives the ground, and what
 * is passed into it is painted on top in source order. Screen readers skip them.
 */
import type { ComponentChildren } from 'preact'

/** The scenes of screens that say one thing: one ground, one phone, one small story. */
export const Scene = ({ children }: { children: ComponentChildren }) => (
  <svg viewBox="0 0 240 180" width="240" height="180" aria-hidden="true" fill="none" stroke-linecap="round" stroke-linejoin="round">
    <path d="M30 118c-14-40 18-92 74-92 30 0 44 14 66 18 34 6 52 30 44 62-8 34-46 46-92 46s-80-4-92-34Z" fill="var(--red-wash)" />
    <ellipse cx="120" cy="164" rx="62" ry="5" fill="var(--Principal-Color)" opacity=".08" />
    {children}
  </svg>
)

/**
 * `turn` is in degrees about the middle of the body: 84 + 72 / 2 = 120 and 30 + 132 / 2 = 96.
 * Children tilt along.
 */
export const Phone = ({ children, turn = 0 }: { children?: ComponentChildren; turn?: number }) => (
  <g transform={`rotate(${turn} 120 96)`}>
    <rect x="84" y="30" width="72" height="132" rx="14" fill="#21354E" />
    <rect x="89" y="35" width="62" height="122" rx="10" fill="#fff" />
    <rect x="109" y="39" width="22" height="5" rx="2.5" fill="#21354E" />
    {children}
  </g>
)

/**
 * The defaults centre it on the phone, 104 + 32 / 2 = 120, so another `size` needs another `x`.
 */
export const Mark = ({ x = 104, y = 62, size = 32 }) => (
  <svg x={x} y={y} width={size} height={size} viewBox="0 0 64 64">
    <rect width="64" height="64" rx="20" fill="#EB0203" />
    <path d="M16 20l16 26 16-26" stroke="#fff" stroke-width="7" />
    <circle cx="32" cy="19" r="4.5" fill="#fff" />
  </svg>
)

/**
 * The lock stands outside `Phone`, so it stays upright while the mark and lines tilt.
 */
export const PhoneLocked = () => (
  <Scene>
    <Phone turn={-5}>
      <Mark y={54} />
      <path d="M104 108h32M110 118h20" stroke="#d9dee5" stroke-width="5" />
    </Phone>
    <g transform="translate(138 84)">
      <path d="M14 26v-8a13 13 0 0 1 26 0v8" stroke="var(--Principal-Color)" stroke-width="7" />
      <rect x="3" y="24" width="48" height="40" rx="10" fill="#F4B740" stroke="#fff" stroke-width="4" />
      <circle cx="27" cy="41" r="5" fill="#21354E" />
      <path d="M27 44v8" stroke="#21354E" stroke-width="5" />
    </g>
  </Scene>
)
