/*
 * Makes further components with the same factory, none of which keeps any state: what they draw
 * depends on their path and the size they are given. Neither icons.tsx nor the gallery in
 * samples.tsx imports this module itself.
 */
import { icon } from './icon'

export const CopyIcon = icon('M9 9h10v11H9ZM15 9V4H5v11h4')
export const DeleteIcon = icon('M5 7h14M9.5 7V4.5h5V7M7 7l.8 12.5h8.4L17 7M10.5 10.5v5.5m3-5.5v5.5')
export const DocumentIcon = icon('M6 4h8l4 4v12H6ZM14 4v4h4M9 12h6M9 16h6')
export const DownIcon = icon('m6 9.5 6 6 6-6')
export const EyeIcon = icon('M3 12c2.2-4 5.2-6 9-6s6.8 2 9 6c-2.2 4-5.2 6-9 6s-6.8-2-9-6ZM12 9.5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5Z')
/**
 * No mask cuts the outline, so it is drawn in two open pieces. They leave gaps near (7, 7) and
 * (16.5, 16.5), where the stroke from (5, 5) to (19, 19) goes through.
 */
export const EyeOffIcon = icon(
  'M5 5l14 14M9.5 6.4A9 9 0 0 1 12 6c3.8 0 6.8 2 9 6a14 14 0 0 1-2.6 3.3M6.5 8A14 14 0 0 0 3 12c2.2 4 5.2 6 9 6a9 9 0 0 0 3.5-.7',
)
/**
 * After "Z" the pen is back at (12, 8), so "m0 0" starts the right half of the bow there, as a
 * mirror image of the left one.
 */
export const GiftIcon = icon(
  'M4 8h16v4H4ZM5.5 12v8h13v-8M12 8v12M12 8C9 8 7.5 6.8 7.5 5.5S9 3.5 10 4.2 12 8 12 8Zm0 0c3 0 4.5-1.2 4.5-2.5S15 3.5 14 4.2 12 8 12 8Z',
)
export const HelpIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM9.8 10a2.2 2.2 0 1 1 3.2 2c-.7.4-1 .8-1 1.5M12 16h.01')
export const KeyIcon = icon('M8 12a4 4 0 1 0 0 8 4 4 0 0 0 0-8ZM11 13l8.5-8.5M16 8l3 3M13.5 10.5l2 2')
/**
 * The glass is that of SearchIcon, with its centre at (10.5, 10.5); both strokes of the plus run
 * from 8 to 13 around it. SmallerIcon leaves out the upright one.
 */
export const LargerIcon = icon('M10.5 4.5a6 6 0 1 0 0 12 6 6 0 0 0 0-12ZM15 15l5 5M10.5 8v5M8 10.5h5')
export const ListIcon = icon('M9 7h11M9 12h11M9 17h11M5 7h.01M5 12h.01M5 17h.01')
export const LockIcon = icon('M6 11h12v9H6ZM8.5 11V8a3.5 3.5 0 0 1 7 0v3')
export const MailIcon = icon('M4 6h16v12H4ZM4 7l8 6.5L20 7')
export const MapIcon = icon('m4 6 5-2 6 2 5-2v14l-5 2-6-2-5 2ZM9 4v14M15 6v14')
export const OpenIcon = icon('M9 5H5v14h14v-4M13 5h6v6M19 5l-8 8')
export const PhoneIcon = icon('M6 4h3l1.5 4.5L8.5 10a11 11 0 0 0 5.5 5.5l1.5-2L20 15v3a2 2 0 0 1-2 2A14 14 0 0 1 4 6a2 2 0 0 1 2-2Z')
export const MobileIcon = icon('M8 3h8a1.5 1.5 0 0 1 1.5 1.5v15A1.5 1.5 0 0 1 16 21H8a1.5 1.5 0 0 1-1.5-1.5v-15A1.5 1.5 0 0 1 8 3ZM11 18h2')
export const PlateIcon = icon('M4 8h16a1 1 0 0 1 1 1v6a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1V9a1 1 0 0 1 1-1ZM7 12h2M11 12h2M15 12h2')
export const QrIcon = icon('M4 4h6v6H4ZM14 4h6v6h-6ZM4 14h6v6H4ZM14 14h2v2h-2ZM18 14h2M14 18v2M18 18h2v2h-2Z')
export const ReceiptIcon = icon('M6 4h12v16l-2-1.3-2 1.3-2-1.3-2 1.3-2-1.3L6 20ZM9 8.5h6M9 12h6')
/**
 * The box is the same as in ArchiveIcon, so a change to one outline belongs in the other too.
 */
export const RestoreIcon = icon('M4 5h16v4H4ZM5.5 9v10h13V9M12 17v-5m-2.5 2.2L12 11.7l2.5 2.5')
export const ReturnIcon = icon('M9 7 5 11l4 4M5 11h9a5 5 0 0 1 0 10h-3')
export const RouteIcon = icon('M20 4 4 10.5l7 2.5 2.5 7Z')
export const ScanIcon = icon(
  'M4 8V5a1 1 0 0 1 1-1h3M16 4h3a1 1 0 0 1 1 1v3M20 16v3a1 1 0 0 1-1 1h-3M8 20H5a1 1 0 0 1-1-1v-3M8 9v6M11 9v6M13.5 9v6M16 9v6',
)
export const ShareIcon = icon('M12 15V4M8 7.5 12 3.5l4 4M6 11H5v9h14v-9h-1')
export const ShieldIcon = icon('M12 4 5 6.5V12c0 4 3 6.8 7 8 4-1.2 7-4 7-8V6.5Z')
export const SmallerIcon = icon('M10.5 4.5a6 6 0 1 0 0 12 6 6 0 0 0 0-12ZM15 15l5 5M8 10.5h5')
