import { MessageLogRec } from '../contracts/endpoints/logs'
import { isOnline } from '../platform/network'
import { AppError, CommunicationError } from '../runtime'
import { keepLog } from './sender'

/** A line for developers and support. It carries the cardholder's card number; never put a PIN, a code or a token in it. */
export const LogMessage = (Message: string, Module: string) => keepLog('Message', MessageLogRec, { Module, Message })

export const LogMessageWithLocalInfo = LogMessage

/**
 * Leaves an error in the log under the name of the flow or step where it came up. That nobody answers without a network is no news: the log
 * keeps its room for the phone's usage.
 */
export function trace(source: string, error: unknown) {
  console[error instanceof AppError ? 'warn' : 'error'](source, error)
  if (isOnline() || !(error instanceof CommunicationError)) LogMessage(String(error), source)
}
