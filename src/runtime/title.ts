import type { Place } from './router'

/** A screen reader goes on at the screen's title, unless the screen has put the focus elsewhere. */
export function focusTitle(now: Place) {
  const { activeElement, body } = now.element.ownerDocument
  const title = (now.title = now.element.querySelector('h1'))
  if (!title || activeElement !== body || !title.isConnected) return
  title.tabIndex = -1
  title.focus({ preventScroll: true })
}

/** The title of the screen in view may change while it stands. */
export function followTitle(root: Element, inView: () => Place | undefined) {
  // After a tutorial, or with the answer to a form, the same screen may have another one: a screen reader goes on there.
  new MutationObserver(() => {
    const place = inView()
    if (place?.title !== undefined && place.title !== place.element.querySelector('h1')) focusTitle(place)
  }).observe(root, { childList: true, subtree: true })
  // A screen that came with a sheet or a question over it: its title is read once that has gone and let go of the focus.
  const readLate = () => {
    const place = inView()
    if (place?.element.querySelector('h1:not([tabindex])')) focusTitle(place)
  }
  addEventListener('close', () => setTimeout(readLate, 400), true)
}
