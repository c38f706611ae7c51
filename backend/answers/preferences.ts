/*
 * Answers changes to beta status, biometric entry, and name and e-mail. Turning biometrics on also
 * makes a new secret: the app gets it in the reply, while the session keeps only its digest.
 */
import { ActivateBetaStatus, InactivateBetaStatus, SetProfileBiometric, UpdateUserProfile } from '../../src/contracts/endpoints/Velmora_MCS'
import { answer } from '../answer'
import { digest, newSecret } from '../secrets'

answer(ActivateBetaStatus, (_, { account }) => {
  account.IsActiveBetaTester = true
  return { IsSuccess: true }
})

answer(InactivateBetaStatus, (_, { account }) => {
  account.IsActiveBetaTester = false
  return { IsSuccess: true }
})

answer(SetProfileBiometric, ({ UseBiometric, BiometricType }, { account, session }) => {
  account.BiometricType = UseBiometric ? BiometricType : ''
  const EntryKey = UseBiometric ? newSecret() : ''
  // With biometrics off, `&&` stores the empty text itself and not a digest of it, so the session
  // holds no key.
  session.EntryKey = EntryKey && digest(EntryKey)
  return { EntryKey }
})

answer(UpdateUserProfile, ({ UserProfile: { Name, UserInfo } }, { account, say }) => {
  // Checked before anything is written, so a refused name leaves the e-mail unchanged too.
  if (!Name.trim()) return { ErrorMessage: say('Indique o seu nome.', 'Please give your name.') }
  account.UserName = Name.trim()
  // An empty e-mail keeps the present one.
  account.Email = UserInfo.UserProfile_Email || account.Email
  return { Success: true }
})
