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

/** Where one goes on when the row at this place has gone from among these: at the next one with a control, else at the one before. */
export function nearestControl(rows: Element[], place: number) {
  // The way past a list is no row.
  const controlOf = (row: Element) => row.querySelector<HTMLElement>('summary, :not([data-way-past]) > button, a')
  const row = rows.slice(place).find(controlOf) ?? rows.slice(0, place).findLast(controlOf)
  return row && controlOf(row)
}
