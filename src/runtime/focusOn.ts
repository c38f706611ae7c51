/** Puts the focus on whatever it is, words too. */
export function focusOn(part: HTMLElement, options?: FocusOptions) {
  if (part.tabIndex < 0) part.tabIndex = -1
  part.focus(options)
}

/** A finger had pressed: only a screen reader stands there. A sheet that comes by itself, such as the one for the PIN, gives the focus back. */
export function withoutRing(part: HTMLElement) {
  part.dataset.quiet = ''
  part.addEventListener('blur', function end({ relatedTarget }) {
    if (relatedTarget instanceof HTMLDialogElement) return
    delete part.dataset.quiet
    part.removeEventListener('blur', end)
  })
}
