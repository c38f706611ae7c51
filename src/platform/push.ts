import { shell } from './shell'

export interface OpenedPush {
  type: string
  url: string
}

/** The step gets every marketing push that the cardholder opens; the step set last is the one called. */
export const onPushOpened = (step: (push: OpenedPush) => void) => shell.onPushOpened?.(step)

/** The phone's address for pushes. Nobody is stopped for want of one. */
export async function GetToken() {
  if (!shell.pushToken) return { Success: false, ErrorMessage: 'This phone has no push service', Data: '' }
  try {
    return { Success: true, ErrorMessage: '', Data: await shell.pushToken() }
  } catch (error) {
    return { Success: false, ErrorMessage: error instanceof Error ? error.message : String(error), Data: '' }
  }
}

/** The address alone; empty where there is none. */
export const pushToken = async () => (await GetToken()).Data

/** Whether pushes reach the app while it is open, and not only the cardholder. */
export const receivesPushes = () => shell.onPushReceived !== undefined

/** The step gets the data of every push that arrives, until the returned function is called. */
export const onPushReceived = (step: (data: Record<string, string>) => void) => shell.onPushReceived?.(step) ?? (() => {})
