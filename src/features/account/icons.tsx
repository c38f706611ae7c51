/*
 * Three line drawings for the account screens, each component made by `icon` from one SVG path.
 */
import { icon } from '../../ui/icon'

export const GlobeIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM4 12h16M12 4c-5 5-5 11 0 16 5-5 5-11 0-16')
export const PrinterIcon = icon('M7 9V4h10v5M7 17H4V9h16v8h-3M7 14h10v6H7Z')
export const ThemeIcon = icon('M12 4a8 8 0 1 0 0 16ZM12 4a8 8 0 0 1 0 16')
