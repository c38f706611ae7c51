/*
 * Makes one function per settings page and turns both a refusal and an exception into an answer
 * with `ErrorCode` and `ErrorMessage`, so a caller checks the code and needs no `catch`.
 */
import { openSettings } from '../platform/permissions'
import type { SettingsPage } from '../platform/shell'

/** Never rejects: a settings page that doesn't open is told with `ErrorCode` 1. */
const opening = (page: SettingsPage) => async () => {
  try {
    // Awaited inside the `try`: that way a rejection also ends as an answer.
    if (await openSettings(page)) return { ErrorCode: 0, ErrorMessage: '' }
    return { ErrorCode: 1, ErrorMessage: 'No way to the settings from here' }
  } catch (error) {
    return { ErrorCode: 1, ErrorMessage: String(error) }
  }
}

export const switchToSettings = opening('app')
export const switchToNotificationSettings = opening('notifications')
export const switchToLocationSettings = opening('location')
