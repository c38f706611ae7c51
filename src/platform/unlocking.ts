import { shell } from './shell'

/** What Android tells its apps: here that the phone was unlocked, or that a tag was held to it. */
const actions = [
  'android.intent.action.USER_PRESENT',
  'android.nfc.action.NDEF_DISCOVERED',
  'android.nfc.action.TECH_DISCOVERED',
  'android.nfc.action.TAG_DISCOVERED',
]

export interface Intent {
  action: string
}

const receiver = () => {
  if (!shell.intents) throw new Error('This phone tells no intents.')
  return shell.intents
}

/** The step runs each time the phone is unlocked, until the receiver is taken away. */
export function RegisterBroadcastReceiver(UserPresentFunction: () => unknown) {
  receiver().register(actions, intent => {
    console.info(`Received Intent: ${JSON.stringify(intent)}`)
    if (intent.action.endsWith('.USER_PRESENT')) UserPresentFunction()
  })
}

export const UnregisterBroadcastReceiver = () => receiver().unregister()
