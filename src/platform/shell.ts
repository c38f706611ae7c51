import { leavePage } from '../runtime/back'
import type { BiometricType } from './biometrics'
import type { CalendarDay } from './calendar'
import type { CodeKind, Scan } from './codeScanner'
import type { Device } from './device'
import type { Permission } from './permissions'
import type { OpenedPush } from './push'
import type { SecureStore } from './secureStore'
import type { Wallet } from './wallet'

/** The app's own page, that of its notifications, and the phone's for its position. */
export type SettingsPage = 'app' | 'notifications' | 'location'

/**
 * What the native shell puts on `window.velmoraShell` before the page's own script runs.
 * It may lack any of this: each service asks it first and does what the browser can otherwise.
 * The shell also sends the document events "resume" and "backbutton".
 */
export interface Shell {
  device: Device
  secureStore: SecureStore
  hideSplashPicture(): void
  exit(): void
  setStatusBar(colour: string, isTextLight: boolean): void
  /** Awake and at full brightness, for a code that is to be scanned. */
  keepScreenOn(isOn: boolean): void
  setKeyboardMode(mode: 'adjustNothing' | 'adjustResize'): void
  vibrate(milliseconds: number): void
  clearAppBadge(): Promise<void>
  /** "wifi", "4g" ... */
  networkType(): string

  /** Hands over every app link, also the one that started the app. */
  onAppLink(step: (address: string) => void): void
  /** Hands over every opened notification, also the one that started the app, to the step that was set last. */
  onPushOpened(step: (push: OpenedPush) => void): void
  pushToken(): Promise<string>
  /** Hands over the data of every push that arrives, until the returned function is called. */
  onPushReceived(step: (data: Record<string, string>) => void): () => void
  wallet: Wallet
  /** Android's word to its apps. */
  intents: { register(actions: string[], step: (intent: { action: string }) => void): void; unregister(): void }

  permissionState(permission: Permission): Promise<PermissionState>
  askPermission(permission: Permission): Promise<boolean>
  openSettings(page: SettingsPage): Promise<void>
  biometricType(): Promise<BiometricType>
  makeOwnerKey(options: string, title: string, message: string): Promise<string>
  signAsOwner(options: string, title: string, message: string): Promise<string>

  openAddress(address: string, place: 'system' | 'inApp'): void
  /** By its package name or its scheme. */
  hasApp(name: string): Promise<boolean>
  shareFile(file: File): Promise<boolean>
  /** Joins the show that the fans' phones make in the stadium. */
  startFanExperience(game: string): Promise<boolean>
  /** False when the cardholder changed their mind. */
  addToCalendar(day: CalendarDay): Promise<boolean>
  scanCode(instructions: string, kind: CodeKind): Promise<Scan>
  /** The scanner's older door: gives the text, or rejects with the code and message of its failure. */
  scanBarcode(options: Record<string, string | number | boolean>): Promise<string>
}

declare global {
  var velmoraShell: Partial<Shell> | undefined
}

export const shell: Partial<Shell> = globalThis.velmoraShell ?? {}

export const isInShell = () => globalThis.velmoraShell !== undefined

/** The shell shows its own picture until the app has one. */
export const hideSplashPicture = () => shell.hideSplashPicture?.()

export function exitApp() {
  if (shell.exit) return shell.exit()
  close()
  // A browser closes only windows that it opened for a page.
  leavePage()
}

/** Opens a page of the app by its address. */
export let followAppLink = (_address: string) => {}

/**
 * The step gets every app link, also the one that started the app. To a browser that is the address of a new page: one that was there
 * before has named the screen itself. It has to be asked before the router begins.
 */
export function onAppLink(step: (address: string) => void) {
  followAppLink = step
  if (isInShell()) shell.onAppLink?.(step)
  else if (history.state === null) step(location.pathname + location.search)
}

/** Runs the step each time the app comes back to the foreground, until the returned function is called. */
export function onResume(step: () => unknown): () => void {
  const event = isInShell() ? 'resume' : 'visibilitychange'
  const resume = () => {
    if (isInShell() || !document.hidden) step()
  }
  document.addEventListener(event, resume)
  return () => document.removeEventListener(event, resume)
}
