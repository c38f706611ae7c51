import { LogMessage } from '../logging/messageLog'
import { SendSplashDurationLog } from '../logging/usageLog'
import { exitApp } from '../platform/shell'
import { record, text } from '../runtime'

/** The module's constants are the values of a fresh record. */
export const PropertiesRec = record({
  /** Stands in a profile whose cardholder hasn't chosen a name yet. */
  UserInfoUndefinedName: text('Undefined'),
})

/** The name that a cardholder has chosen; empty while a placeholder stands in the profile. */
export const chosenName = (name = '') => (name === PropertiesRec().UserInfoUndefinedName ? '' : name)

/** The first sign that a name may not have. Ana-Maria and D'Almeida are names. */
export const refusedSign = (name: string) => /[~`!#$%^&*+=[\]\\;,/{}|":<>?]/.exec(name)?.[0] ?? ''

export const CloseApp = exitApp

/** Logs how long the start took, in milliseconds, once the caller's own steps are through. */
export const Async_SendSplashDuration = (Duration: number) => void setTimeout(SendSplashDurationLog, 0, Duration)

/** A line of the PIN flow for support; never a PIN. */
export const Log_Pin_Extra = LogMessage
