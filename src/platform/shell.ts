import type { Device } from './device'
import type { OpenedPush } from './push'
import type { SecureStore } from './secureStore'

/**
 * What the native shell puts on `window.velmoraShell` before the page's own script runs.
 * It may lack any of this: each service asks it first and does what the browser can otherwise.
 * The shell also sends the document events "resume" and "backbutton".
 */
export interface Shell {
  device: Device
  /** "wifi", "4g", "none" ... */
  networkType(): string
  hideSplashPicture(): void
  exit(): void
  setStatusBar(colour: string, isTextLight: boolean): void
  /** Hands over every app link, also the one that started the app. */
  onAppLink(step: (address: string) => void): void
  /** Hands over every opened notification to the step that was set last. */
  onPushOpened(step: (push: OpenedPush) => void): void
  pushToken(): Promise<string>
  secureStore: SecureStore
}

declare global {
  var velmoraShell: Partial<Shell> | undefined
}

export const shell: Partial<Shell> = globalThis.velmoraShell ?? {}

export const isInShell = () => globalThis.velmoraShell !== undefined

/** The shell shows its own picture until the app has one. */
export const hideSplashPicture = () => shell.hideSplashPicture?.()

export const exitApp = () => (shell.exit ?? close)()

/** Runs the step each time the app comes back to the foreground, until the returned function is called. */
export function onResume(step: () => unknown): () => void {
  const event = isInShell() ? 'resume' : 'visibilitychange'
  const resume = () => { if (!document.hidden) step() }
  document.addEventListener(event, resume)
  return () => document.removeEventListener(event, resume)
}
