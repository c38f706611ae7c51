/*
 * Answers the requests that change a cardholder's profile: joining or leaving the beta, sending
 * feedback, biometric entry, and name and e-mail. The replies write to the caller's account or
 * session. Turning biometrics on and changing the e-mail both go through demandProof before
 * anything is written.
 */
import { isEmail } from '../../src/contracts/email'
import {
  ActivateBetaStatus,
  InactivateBetaStatus,
  InsertBetaFeedback,
  SetProfileBiometric,
  UpdateUserProfile,
} from '../../src/contracts/endpoints/profile'
import { personOf } from '../programme/cardholders'
import { endOtherSessions } from '../runtime/accounts'
import { answer } from '../runtime/answer'
import { keepOwnerKey } from '../runtime/ownerKey'

/** Only who was asked to can join. Anybody who did can leave. */
answer(ActivateBetaStatus, (_, { account }) => {
  const { IsBetaTester: IsSuccess } = personOf(account)
  if (IsSuccess) account.IsActiveBetaTester = true
  return { IsSuccess }
})

answer(InactivateBetaStatus, (_, { account }) => {
  account.IsActiveBetaTester = false
  return { IsSuccess: true }
})

answer(InsertBetaFeedback, ({ FeedBack }, { account }) => {
  // Feedback needs an active tester and some text. Otherwise nothing is logged and the app just
  // gets IsSuccess false.
  const IsSuccess = account.IsActiveBetaTester && FeedBack !== ''
  if (IsSuccess) console.log(`A beta tester says: ${FeedBack}`)
  return { IsSuccess }
})

answer(SetProfileBiometric, async ({ UseBiometric, BiometricType, NewKey }, caller) => {
  if (UseBiometric) {
    // Any page can say that a key is the phone's.
    caller.demandProof('security')
    // The key comes first: if it isn't kept, BiometricType stays as it was.
    if (!(await keepOwnerKey(caller, NewKey))) return { IsSuccess: false }
  } else delete caller.session.OwnerKey
  // Turning biometrics off clears the type along with the session's key, and asks for no proof.
  caller.account.BiometricType = UseBiometric ? BiometricType : ''
  return { IsSuccess: true }
})

answer(UpdateUserProfile, ({ UserProfile: { Name, UserInfo } }, caller) => {
  const { account, say } = caller
  // An empty e-mail means that the present one stays, so it skips both the format check and the
  // demand for proof.
  const Email = UserInfo.UserProfile_Email || account.Email
  if (!Name.trim()) return { ErrorMessage: say('Indique o seu nome.', 'Please give your name.') }
  if (Email !== account.Email) {
    if (!isEmail(Email)) return { ErrorMessage: say('O e-mail não está certo.', 'That e-mail address isn’t right.') }
    caller.demandProof('contacts')
    // Comes after the proof and only for a changed address: a new name alone leaves the other
    // sessions as they are.
    endOtherSessions(account, caller.session)
  }
  account.UserName = Name.trim()
  account.Email = Email
  return { Success: true }
})
