/*
 * Draws line icons from single path strings, each call marked pure so that a bundler can drop the
 * unused ones.
 */
import { icon } from '../../../ui/icon'

export const ArchiveIcon = /* @__PURE__ */ icon('M4 5h16v4H4ZM5.5 9v10h13V9M10 13h4')
export const RestoreIcon = /* @__PURE__ */ icon('M4 5h16v4H4ZM5.5 9v10h13V9M12 17v-5m-2.5 2.2L12 11.7l2.5 2.5')
export const ScanIcon = /* @__PURE__ */ icon('M4 8V5a1 1 0 0 1 1-1h3M16 4h3a1 1 0 0 1 1 1v3M20 16v3a1 1 0 0 1-1 1h-3M8 20H5a1 1 0 0 1-1-1v-3M8 9v6M11 9v6M13.5 9v6M16 9v6')
