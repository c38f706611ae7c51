/*
 * Draws two pictures as inline SVG, each a Scene with a Phone in it; what follows the Phone is
 * painted over it.
 */
import { Mark, Phone, Scene } from '../../app/frames/pictures'

/**
 * The four strokes are only 0.1 long: they look like dots because of round line ends, which must
 * come from the elements around them.
 */
export const PinChanged = () => (
  <Scene>
    <Phone turn={-5}>
      <Mark y={52} />
      <path d="M103 108h.1M114.5 108h.1M126 108h.1M137.5 108h.1" stroke="#EB0203" stroke-width="8" />
    </Phone>
    <g transform="translate(148 106)">
      <circle cx="26" cy="26" r="28" fill="#fff" />
      <circle cx="26" cy="26" r="24" fill="#74B442" />
      <path d="m15 27 8 8 14-16" stroke="#fff" stroke-width="6" />
    </g>
  </Scene>
)

export const Fingerprint = () => (
  <Scene>
    <Phone>
      <g stroke="#EB0203" stroke-width="4.5">
        <path d="M103 96a17 17 0 0 1 34 0v9" />
        <path d="M111 121c-3-6-2-14-2-24a11 11 0 0 1 22 0c0 10 0 17 3 22" />
        <path d="M120 96v10c0 8 2 14 4 18" />
        <path d="M103 107v6" />
      </g>
    </Phone>
    <path d="m52 56 3 8 8 3-8 3-3 8-3-8-8-3 8-3ZM184 100l3 8 8 3-8 3-3 8-3-8-8-3 8-3Z" fill="#F4B740" />
  </Scene>
)
