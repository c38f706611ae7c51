const drawings = 'img[src^="/art/"]'

/** A part that has a theme of its own names it, and one within that may have the app's again. */
function tell(drawing: Element) {
  const address = drawing.getAttribute('src')!.replace('#dark', '')
  const own = drawing.closest<HTMLElement>('[data-theme]')
  const { theme } = (own?.dataset.theme === 'app' ? document.documentElement : own)?.dataset ?? {}
  const wanted = theme === 'dark' ? `${address}#dark` : address
  if (drawing.getAttribute('src') === wanted) return
  // Under its new name it may go on showing the picture that it has: only a drawing that comes anew is painted anew.
  drawing.removeAttribute('src')
  drawing.setAttribute('src', wanted)
}

const tellAll = (part: Element) => {
  if (part.matches(drawings)) tell(part)
  part.querySelectorAll(drawings).forEach(tell)
}

/**
 * WebKit tells no drawing which colour scheme the page has. A drawing hears it by its address too, before it is fetched.
 * Styles that mean drawings say `[src*='.svg']`: the address may not end there.
 */
export const tellDrawings = () =>
  new MutationObserver(changes => {
    for (const { target, addedNodes } of changes)
      for (const part of addedNodes.length ? addedNodes : [target]) if (part instanceof Element) tellAll(part)
  }).observe(document.documentElement, { subtree: true, childList: true, attributeFilter: ['data-theme', 'src'] })
