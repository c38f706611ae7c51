/*
 * Draws the pictures for four kinds of trouble as plain SVG, without inputs or state. Each puts
 * its shapes into a Scene, and three of them draw a Phone whose children are what its display
 * shows. SVG paints in document order, so a shape moved up in the code can vanish behind the next
 * one.
 */
import { Mark, Phone, Scene } from './pictures'

/**
 * The white disc of radius 25 under the yellow one of 22 leaves a rim 3 wide around the badge.
 */
export const SessionOver = () => (
  <Scene>
    <Phone turn={-6}>
      <Mark />
      <path d="M102 112h36M108 122h24" stroke="#d9dee5" stroke-width="5" />
    </Phone>
    <g transform="translate(142 78)">
      <circle cx="26" cy="26" r="25" fill="#fff" />
      <circle cx="26" cy="26" r="22" fill="#F4B740" />
      <circle cx="26" cy="19" r="6.5" fill="#fff" />
      <path d="M14 38c1-8 6-11 12-11s11 3 12 11" fill="#fff" />
    </g>
  </Scene>
)

/**
 * The cloud is one path drawn twice, opaque white and then a tint of 12 percent. Change both
 * together, or the tint leaves the outline.
 */
export const NoConnection = () => (
  <Scene>
    <Phone>
      <path d="M101 82c11-9 27-9 38 0M108 92c7-6 17-6 24 0" stroke="#cfd6df" stroke-width="5" />
      <circle cx="120" cy="103" r="4" fill="#cfd6df" />
      <path d="m101 116 38-38" stroke="#EB0203" stroke-width="5" />
    </Phone>
    <path d="M42 84c-8 0-13-5-13-12s6-12 13-12c2-9 9-14 17-14 9 0 16 6 17 15 7 0 12 5 12 11s-5 12-12 12Z" fill="#fff" />
    <path d="M42 84c-8 0-13-5-13-12s6-12 13-12c2-9 9-14 17-14 9 0 16 6 17 15 7 0 12 5 12 11s-5 12-12 12Z" fill="#21354E" opacity=".12" />
  </Scene>
)

/**
 * The mouth starts and ends at y 130 with its control points at 122, so it arches upward: a sad
 * face.
 */
export const SomethingBroke = () => (
  <Scene>
    <path d="M74 72h92l8 78a8 8 0 0 1-8 9H74a8 8 0 0 1-8-9Z" fill="#EB0203" />
    <path d="M66 150 74 72h20l-6 87H74a8 8 0 0 1-8-9Z" fill="#B5040A" opacity=".45" />
    <path d="M98 84V62a22 22 0 0 1 44 0v22" stroke="#21354E" stroke-width="6" />
    <path d="M106 130c6-8 22-8 28 0" stroke="#fff" stroke-width="5" />
    <circle cx="106" cy="112" r="4" fill="#fff" />
    <circle cx="134" cy="112" r="4" fill="#fff" />
    <path d="m184 58 8-8m-4 20h12m-30-24V34" stroke="#F4B740" stroke-width="5" />
  </Scene>
)

/**
 * The red part of the bar is 28 of 42 wide, a fixed two thirds that follows no real download.
 */
export const NewVersion = () => (
  <Scene>
    <Phone turn={5}>
      <Mark y={54} />
      <rect x="99" y="104" width="42" height="8" rx="4" fill="#e6eaef" />
      <rect x="99" y="104" width="28" height="8" rx="4" fill="#EB0203" />
      <path d="M106 124h28" stroke="#d9dee5" stroke-width="5" />
    </Phone>
    <g transform="translate(150 40)">
      <circle cx="24" cy="24" r="25" fill="#fff" />
      <circle cx="24" cy="24" r="22" fill="#74B442" />
      <path d="M24 35V15m-9 9 9-9 9 9" stroke="#fff" stroke-width="5" />
    </g>
    <path d="m52 56 3 8 8 3-8 3-3 8-3-8-8-3 8-3Z" fill="#F4B740" />
  </Scene>
)
