/*
 * Calls the factory once for each path string when the module loads and exports the components
 * that come back, together with whatever firstIcons exports. A path is drawn in a viewBox of 24 by
 * 24, so a shape must keep its coordinates within that field, and a sign of several parts is one
 * string with several moves. The gallery in samples.tsx draws each export as a component without
 * inputs, so an export of another kind would break it.
 */
import { icon } from './icon'

/** The signs of home and the till; those of other screens stand in moreIcons.tsx. */

export * from './firstIcons'

export const ArchiveIcon = icon('M4 5h16v4H4ZM5.5 9v10h13V9M10 13h4')
/**
 * The first pair after a leading "m" is the start, the next ones are steps: (14.5, 5), (7.5, 12),
 * (14.5, 19). NextIcon is its mirror image about x = 12.
 */
export const BackIcon = icon('m14.5 5-7 7 7 7')
export const BagIcon = icon('M5 8h14l1 12H4ZM9 10V7a3 3 0 0 1 6 0v3')
export const BarcodeIcon = icon('M4 6v12M7.5 6v12M10 6v12M13.5 6v12M17 6v12M20 6v12')
export const BellIcon = icon('M6 10a6 6 0 1 1 12 0c0 5 2 6 2 7H4c0-1 2-2 2-7ZM10 20.5a2.2 2.2 0 0 0 4 0')
export const CalendarIcon = icon('M5 6h14v14H5ZM5 10.5h14M8.5 3.5V7M15.5 3.5V7')
export const CardIcon = icon('M5 6h14a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2ZM3 10.5h18M7 14.5h3')
export const CheckIcon = icon('m6 12.5 4 4 8-9')
/**
 * The circle needs two half arcs, from (12, 4) to (12, 20) and back, because an arc that ends
 * where it starts draws nothing.
 */
export const ClockIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM12 8v4.5l3 1.5')
export const CutleryIcon = icon('M8 4v16M5 4v4a3 3 0 0 0 6 0V4M16 20v-7h3V4c-2 .5-3 3-3 6v3')
export const EditIcon = icon('M5 19v-3.5L15.5 5 19 8.5 8.5 19ZM13 7.5l3.5 3.5')
export const EuroIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM15 9.4a3.6 3.6 0 1 0 0 5.2M7.8 11h4.4M7.8 13h4.4')
/**
 * Nothing is filled, so a line would show through the rings. The upper one therefore stops from x
 * = 13 to 18, just where the ring around (15.5, 7) with radius 2.5 stands.
 */
export const FilterIcon = icon(
  'M4 7h9m5 0h2M4 17h2m5 0h9M15.5 4.5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5ZM8.5 14.5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5Z',
)
/**
 * A line of .01 is a dot: its round ends alone make it as wide as the stroke.
 */
export const GamesIcon = icon('M8.5 7h7a5.5 5.5 0 0 1 0 11h-7a5.5 5.5 0 0 1 0-11ZM8 10.5v4M6 12.5h4M15.5 11.5h.01M17.5 13.5h.01')
export const HeartIcon = icon('M12 20S4 15 4 9.3A4.3 4.3 0 0 1 12 7a4.3 4.3 0 0 1 8 2.3C20 15 12 20 12 20Z')
export const HomeIcon = icon('M4 11 12 4l8 7v8a1 1 0 0 1-1 1h-4v-6H9v6H5a1 1 0 0 1-1-1Z')
export const InfoIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM12 11.5v4M12 8.5h.01')
export const MinusIcon = icon('M6 12h12')
export const MoreIcon = icon('M5 7h14M5 12h14M5 17h9')
export const NextIcon = icon('m9.5 5 7 7-7 7')
export const OfflineIcon = icon(
  'M4 4l16 16M3 10a14 14 0 0 1 4.5-3M11.5 5.5A14 14 0 0 1 21 10M6.5 14a8 8 0 0 1 4-2.2M15 12.5a8 8 0 0 1 2.5 1.5M12 18.5h.01',
)
export const PlusIcon = icon('M12 6v12M6 12h12')
export const RetryIcon = icon('M19 12a7 7 0 1 1-2.2-5.1M19 4v4h-4')
export const SearchIcon = icon('M10.5 4.5a6 6 0 1 0 0 12 6 6 0 0 0 0-12ZM15 15l5 5')
export const StampIcon = icon('M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16ZM8.5 12l2.5 2.5 4.5-5')
export const StoreIcon = icon('M12 21s7-6.2 7-11.5a7 7 0 1 0-14 0C5 14.8 12 21 12 21ZM12 7a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5Z')
export const TicketIcon = icon('M4 7h16v3.5a1.7 1.7 0 0 0 0 3V17H4v-3.5a1.7 1.7 0 0 0 0-3ZM14 7v2m0 2v2m0 2v2')
export const TrolleyIcon = icon(
  'M3.5 5H6l2.2 10.5h9.6l2.2-7.7H6.6M9.6 18.2a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4ZM16.4 18.2a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4Z',
)
export const UserIcon = icon('M12 4.5a4 4 0 1 0 0 8 4 4 0 0 0 0-8ZM4.5 20c.5-3.5 3.5-5 7.5-5s7 1.5 7.5 5')
export const WalletIcon = icon('M4 7h14a2 2 0 0 1 2 2v9H6a2 2 0 0 1-2-2ZM4 7a2 2 0 0 1 2-2h10v2M16 13.5h1')
