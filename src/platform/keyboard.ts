import { shell } from './shell'

/**
 * An iPhone lays its keyboard over the page and pushes up whatever is typed into, the header with it. The page gets lower instead,
 * as other phones make it by themselves: its last button stays in reach.
 */
export function makeRoomForKeyboard() {
  const { documentElement: page } = document
  const view = visualViewport
  let height = view?.height ?? 0
  view?.addEventListener('resize', () => {
    const field = document.activeElement
    const isOpening = view.scale === 1 && view.height < height
    height = view.height
    const covered = view.scale === 1 ? page.clientHeight - view.height : 0
    const isTyping = covered && field?.matches('input, textarea')
    page.style.setProperty('--keyboard', `${isTyping ? covered : 0}px`)
    // What a search finds stands below it. Whoever puts the keyboard away stays at what they have found.
    const isSearch = field?.matches('[type=search]')
    if (isSearch && isOpening) field!.scrollIntoView()
    else if (isTyping && !isSearch) field!.scrollIntoView({ block: 'center' })
    // Whoever has zoomed in stays where they look. A field in a frame can't be brought into view from here: there the push helps.
    if (view.scale === 1 && !(covered && field?.matches('iframe'))) scrollTo(0, 0)
  })
}

/** The keyboard opens over the screen, which stays as it is, until the returned function is called. */
export function letKeyboardCover(): () => void {
  if (shell.setKeyboardMode) {
    shell.setKeyboardMode('adjustNothing')
    return () => shell.setKeyboardMode?.('adjustResize')
  }
  const { virtualKeyboard } = navigator as { virtualKeyboard?: { overlaysContent: boolean } }
  if (!virtualKeyboard) return () => {}
  virtualKeyboard.overlaysContent = true
  return () => {
    virtualKeyboard.overlaysContent = false
  }
}
