import { encryptPin } from '../contracts/encryptPin'
import { CheckPin, EndSession, SaveSystemToken } from '../contracts/endpoints/app'
import { DevicePreferences } from '../localdb/documents'
import { SetPinAttempts } from '../localdb/preferences'
import { sql } from '../localdb/query'
import { DeleteRecoverSessionToken, Settings_Change } from '../localdb/settings'
import { execute } from '../localdb/write'
import { type Long, onOneBar, say, tried } from '../runtime'
import { windowStorage } from '../runtime/storage'
import { KeepOnlyDataOf } from '../sync/run'
import { knowCardholder, lockOut } from './gate'

/** Keeps what restores the session when the phone has lost it. */
export const keepRecoveryToken = (Token: string) =>
  tried(
    Settings_Change(row => {
      row.Token = Token
    }),
  )

/** Goes on with the session of whoever has signed in; true where the phone was somebody else's before. */
export async function signedIn({
  RecoverSessionToken,
  ...cardholder
}: {
  VirtualCardNumber: Long
  LogId: string
  RecoverSessionToken: string
}) {
  knowCardholder()
  const isSomebodyElse = await KeepOnlyDataOf(cardholder)
  await keepRecoveryToken(RecoverSessionToken)
  return isSomebodyElse
}

/** Ends the session here and at the back end. Afterwards only a new sign-in leads on. */
export async function InvalidateSession() {
  lockOut()
  // What has led out of this one doesn't count in the next.
  windowStorage?.clear()
  await tried(DeleteRecoverSessionToken())
  await EndSession()
}

const attemptsLeft = (attempts: number) =>
  attempts === 1
    ? say('PIN errado. Tem mais uma tentativa.', 'Wrong PIN. You have one more try.')
    : say(`PIN errado. Tem mais ${attempts} tentativas.`, `Wrong PIN. You have ${attempts} more tries.`)

/** What the keypad says first. Somebody else may have used up the other tries. */
export const askingWords = (attempts: number, words: string) =>
  attempts === 1 ? say('Só tem mais uma tentativa para o PIN.', 'You have only one more try for your PIN.') : words

/** The next PIN may be typed on another day, by somebody who knows of no wrong one. */
async function keepAttempts(attempts: number) {
  if ((await DevicePreferences.read()).NumberRetry !== attempts) await SetPinAttempts(attempts)
}

/** Lets the cardholder in when the PIN is right, or proves that it is still them. */
export async function SubmitPin_(PinPlainText: string, IsProof = false) {
  const PinEncrypted = await encryptPin(PinPlainText)
  // In the middle of something else it is a tap like any other.
  const answer = await CheckPin({ PinEncrypted, IsProof }, IsProof ? {} : { seconds: onOneBar })
  void tried(keepAttempts(answer.RemainingAttempts))
  // The phone may still know of a block that is over.
  if (answer.CanProceed)
    void tried(execute(sql`update LocalUserInfo set UserProfile_BlockedWrongPin = false where UserProfile_BlockedWrongPin`))
  return { ...answer, FriendlyRemainingAttempsMessage: answer.CanProceed ? '' : attemptsLeft(answer.RemainingAttempts) }
}

/** Where the marketing service's pushes reach this phone. */
export const UpdateDeviceSystemToken = (SystemToken: string) => SaveSystemToken({ SystemToken })
