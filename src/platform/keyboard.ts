import { shell } from './shell'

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
