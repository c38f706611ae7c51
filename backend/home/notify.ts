import { randomUUID } from 'node:crypto'
import { now } from '../../src/runtime/dates'
import type { Account } from '../runtime/cardholder'
import type { Words } from '../runtime/sessions'

/** Tells a cardholder something that the notification centre keeps. */
export const notify = (account: Account, Title: Words, Body: Words) =>
  account.Notifications.unshift({ Id: randomUUID(), Title, Body, Timestamp: now(), IsRead: false })
