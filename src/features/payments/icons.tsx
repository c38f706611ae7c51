/*
 * Draws the filter icon: three centred lines, shorter towards the bottom.
 */
import { icon } from '../../ui/icon'

export const FilterIcon = /* @__PURE__ */ icon('M4 7h16M7 12h10M10 17h4')
