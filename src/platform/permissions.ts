import { clientVariables } from '../runtime/clientVariables'
import { boolean, record } from '../runtime/record'
import { shell, type SettingsPage } from './shell'

export type Permission = 'geolocation' | 'notifications'

/** What the cardholder took back in the app itself; the phone's own permission may stand. Asked anew, it counts again. */
export const withdrawn = clientVariables('Withdrawn', record({ Position: boolean() }), 'phone')

/** Some browsers never say what was decided: what was allowed holds while the app is open. */
const allowed = new Set<Permission>()

/** "prompt" while the cardholder hasn't decided, and where the browser doesn't say. */
export async function permissionState(permission: Permission): Promise<PermissionState> {
  if (permission === 'geolocation' && withdrawn.Position) return 'prompt'
  // Without a push service none would ever come: nobody is asked for them.
  if (permission === 'notifications' && !shell.pushToken) return 'denied'
  if (shell.permissionState) return shell.permissionState(permission)
  try {
    const { state } = await navigator.permissions.query({ name: permission })
    if (state !== 'prompt') return state
  } catch {
    // This browser doesn't know the question.
  }
  return allowed.has(permission) ? 'granted' : 'prompt'
}

const ask: Record<Permission, () => Promise<boolean>> = {
  notifications: async () => (await globalThis.Notification?.requestPermission()) === 'granted',
  // The browser asks when somebody wants the position. One that comes too late is no refusal.
  geolocation: () =>
    new Promise(answer => {
      navigator.geolocation.getCurrentPosition(
        () => answer(true),
        ({ code }) => answer(code !== 1),
        { timeout: 5000, maximumAge: Infinity },
      )
      // Some browsers say nothing when their question is put aside, and whoever asked would wait for ever.
      setTimeout(answer, 15_000, false)
    }),
}

/** Whether the app may; the cardholder is asked unless they have decided before. */
export async function askPermission(permission: Permission): Promise<boolean> {
  if (permission === 'geolocation') withdrawn.Position = false
  if (shell.askPermission) return shell.askPermission(permission)
  const isAllowed = (await permissionState(permission)) === 'granted' || (await ask[permission]())
  if (isAllowed) allowed.add(permission)
  return isAllowed
}

/** Opens the phone's settings at this page. False where there is no way to them, as in a browser. */
export async function openSettings(page: SettingsPage): Promise<boolean> {
  await shell.openSettings?.(page)
  return shell.openSettings !== undefined
}
