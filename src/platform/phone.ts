import { shell } from './shell'

/** Phones and browsers without vibration do nothing. */
export function vibrate(milliseconds: number) {
  if (shell.vibrate) shell.vibrate(milliseconds)
  else navigator.vibrate?.(milliseconds)
}

/** Takes the number off the app's icon. A browser may refuse that where the app isn't installed: then there is no icon. */
export async function clearAppBadge() {
  await (shell.clearAppBadge ? shell.clearAppBadge() : navigator.clearAppBadge?.().catch(() => {}))
}
