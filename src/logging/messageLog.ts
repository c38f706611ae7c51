import { MessageLogRec } from '../contracts/endpoints/logs'
import { AppError } from '../runtime'
import { keepLog } from './sender'

/** A line for developers and support. It carries the cardholder's card number; never put a PIN, a code or a token in it. */
export const LogMessage = (Message: string, Module: string) => keepLog('Message', MessageLogRec, { Module, Message })

export const LogMessageWithLocalInfo = LogMessage

/** Leaves an error in the log under the name of the flow or step where it came up. */
export function trace(source: string, error: unknown) {
  console[error instanceof AppError ? 'warn' : 'error'](source, error)
  LogMessage(String(error), source)
}
