/** Puts the focus on whatever it is, words too. */
export function focusOn(part: HTMLElement, options?: FocusOptions) {
  if (part.tabIndex < 0) part.tabIndex = -1
  part.focus(options)
}
