import { encryptPin } from '../contracts/encryptPin'
import { CheckPin, EndSession, SaveSystemToken } from '../contracts/Velmora'
import { Settings_Change } from '../localdb/settings'
import { CommunicationError, InvalidSession } from '../runtime/errors'
import { say } from '../runtime/texts'
import { lockOut } from './gate'

/** Keeps what restores the session when the phone has lost it. */
export const keepRecoveryToken = (Token: string) => Settings_Change(row => { row.Token = Token })

/** Ends the session here and at the back end. Afterwards only a new sign-in leads on. */
export async function InvalidateSession() {
  lockOut()
  await EndSession()
  await keepRecoveryToken('')
}

const attemptsLeft = (attempts: number) => attempts === 1
  ? say('PIN errado. Tem mais uma tentativa.', 'Wrong PIN. You have one more try.')
  : say(`PIN errado. Tem mais ${attempts} tentativas.`, `Wrong PIN. You have ${attempts} more tries.`)

const refused = {
  CanProceed: false, RemainingAttempts: 0, FriendlyRemainingAttempsMessage: '',
  IsAccountBlocked: false, UnknownError: false, InvalidIDMAccessToken: false,
}

/** Lets the cardholder in when the PIN is right. */
export async function SubmitPin_(PinPlainText: string): Promise<typeof refused> {
  try {
    const answer = await CheckPin({ PinEncrypted: await encryptPin(PinPlainText) })
    return { ...refused, ...answer, FriendlyRemainingAttempsMessage: answer.CanProceed ? '' : attemptsLeft(answer.RemainingAttempts) }
  } catch (error) {
    if (error instanceof InvalidSession) return { ...refused, InvalidIDMAccessToken: true }
    if (error instanceof CommunicationError) return { ...refused, UnknownError: true }
    throw error
  }
}

/** Where the marketing service's pushes reach this phone. */
export const UpdateDeviceSystemToken = (SystemToken: string) => SaveSystemToken({ SystemToken })
