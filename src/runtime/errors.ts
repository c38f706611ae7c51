import { windowStorage } from './storage'

/** The kinds of failure that steps tell apart; everything else is a fault of our own. */
export class AppError extends Error {
  override readonly name: string = 'AppError'
  /** The page tells it itself: no notice says so again. */
  isOnPage = false
}

/** No network, no answer in time, or an answer that is none. */
export class CommunicationError extends AppError {
  override readonly name = 'CommunicationError'
}

/** The screen that a tap leads to doesn't come. Whatever a screen makes of its own calls, the cardholder hears of this. */
export class ScreenMissing extends CommunicationError {}

/** The browser no longer asks for a part of the app that didn't come once: the next page does. */
export class PartLost extends AppError {
  override readonly name = 'PartLost'
}

/** A remote failure that a screen passes on with its message. */
export class RemoteError extends AppError {
  override readonly name = 'Velmora.RemoteError'
}

/** The session is over. */
export class InvalidSession extends AppError {
  override readonly name = 'InvalidSession'
}

export class NotAuthenticated extends AppError {
  override readonly name = 'Velmora_CS.NotAuthenticated'
  constructor(message = 'Authenticated role required') {
    super(message)
  }
}

/** The PIN has to be given again first, and wasn't. */
export class ProofNeeded extends AppError {
  override readonly name = 'ProofNeeded'
}

/** The back end no longer knows this call: it belongs to another version of the app. */
export class OutdatedApp extends AppError {
  override readonly name = 'OutdatedApp'
}

/** Nothing can be read any more until the cardholder has signed in, given the PIN or got the new version. */
export const endsVisit = (error: unknown): error is AppError =>
  [InvalidSession, NotAuthenticated, OutdatedApp].some(type => error instanceof type)

/** Whether the app has led to its start for this reason within the last five minutes. */
export const hasLedOut = (reason: string) => Math.abs(Date.now() - Number(windowStorage?.getItem(reason))) < 300_000

/**
 * By itself the app leads to its start, where the PIN is asked for. Should the reason stay, it would do so again and again, and nobody get
 * to the till: so each leads there once within five minutes, also over a new page.
 */
export function leadsOut(reason: string) {
  if (hasLedOut(reason)) return false
  windowStorage?.setItem(reason, `${Date.now()}`)
  return true
}

/** The back end hasn't done this step, and won't do it under this reference any more. */
export class NeverDone extends AppError {
  override readonly name = 'NeverDone'
}

type Handler = (error: unknown, flow: string) => unknown

let commonHandler: Handler = (error, flow) => console.error(flow, error)

/** The app's last handler, which gets whatever no step, block or screen handled. */
export const onUnhandled = (handler: Handler) => {
  commonHandler = handler
}

export const unhandled = (error: unknown, flow: string) => commonHandler(error, flow)

/** For what a page reads by itself: where no answer comes, the page says so in its place. */
export const forPage = <T>(reading: Promise<T>) =>
  reading.catch(error => {
    if (error instanceof AppError) error.isOnPage = true
    throw error
  })

/** For what nobody is stopped by: where it fails, the cardholder hears of it and goes on. */
export const tried = <T>(step: Promise<T>) => step.catch(error => void unhandled(error, 'page'))
