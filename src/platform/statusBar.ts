import { shell } from './shell'

/** Colours the phone's status bar; in a browser, the frame around the page where it has one. */
export function setStatusBar(colour: string, isTextLight: boolean) {
  if (shell.setStatusBar) return shell.setStatusBar(colour, isTextLight)
  document.querySelector('meta[name=theme-color]')?.setAttribute('content', colour)
}
