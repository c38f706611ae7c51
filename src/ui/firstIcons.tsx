/*
 * Makes each icon component once, as the module loads, from one string of SVG path data.
 */
import { icon } from './icon'

/** The signs of the first screen. */

export const CloseIcon = icon('m6.5 6.5 11 11m0-11-11 11')
/**
 * The outline runs to a point on the left, at 3,12.
 */
export const EraseIcon = icon('M9 6h11v12H9l-6-6ZM12 10l4 4m0-4-4 4')
export const FaceIcon = icon(
  'M4 8V6a2 2 0 0 1 2-2h2M16 4h2a2 2 0 0 1 2 2v2M20 16v2a2 2 0 0 1-2 2h-2M8 20H6a2 2 0 0 1-2-2v-2M9 9.5v1M15 9.5v1M9 14.5c1.8 1.5 4.2 1.5 6 0',
)
export const FingerprintIcon = icon(
  'M5.5 14v-2.5a6.5 6.5 0 0 1 13 0V15M8.5 19c-.8-2-.5-4.5-.5-7.5a4 4 0 0 1 8 0c0 3 0 5 .8 7M12 11.5V14c0 2.2.4 4 1.2 5.8',
)
