import { focusOn, withoutRing } from '../runtime'

/** As a `ref`: these words have taken the place of the step that led here, and a screen reader goes on with them. */
export function readOn(part: HTMLElement | null) {
  if (part) focusOn(part)
}

/**
 * A keyboard and a screen reader go on at what their press has brought or led to: a control, or a whole row. After a tap on an iPhone
 * nothing has the focus.
 */
export function goOnAt(next: HTMLElement | null | undefined) {
  const pressed = document.activeElement
  if (!next || !pressed?.matches('body, button, [role=button]')) return
  if (pressed === document.body) withoutRing(next)
  focusOn(next)
}

/** As the `ref` of a field: typing begins there. The same function each time, or every letter would bring it back. */
export const typeHere = (field: HTMLElement | null) => field?.focus()
