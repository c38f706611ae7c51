/*
 * Registers the answers for signing in, for opening the app with a PIN or the phone's own key, and
 * for getting back in when the PIN is lost. Handlers get the request's fields and the caller, and
 * work on two shared records: the account, with its PIN, orders and block, and the session, with
 * the e-mailed code and the recovery token. Recovery runs over several calls: the card number
 * brings out a code by e-mail, the right code gives the caller proof, and that proof then allows a
 * new PIN or an unblocking.
 */
import { InformationType } from '../../src/contracts/records/tables'
import * as credentials from '../../src/contracts/endpoints/credentials'
import * as account from '../../src/contracts/endpoints/account'
import * as more from '../../src/contracts/endpoints/more'
import * as pinEntry from '../../src/contracts/endpoints/pinEntry'
import * as firstRun from '../../src/contracts/endpoints/firstSteps'
import * as validations from '../../src/contracts/endpoints/validation'
import {
  CheckOwner,
  CheckPin,
  DemandProof,
  GetOwnerChallenge,
  GetPinKey,
  IsRunOpen,
  RecoveryPinTries,
  ResetPinRetries,
  Sync_SelectiveUserInfo_Recover,
  UnblockPinAccountByToken,
  UnblockPinAccountByUserInfoGet,
  UpdatePin_,
} from '../../src/contracts/endpoints/app'
import { addMinutes, now } from '../../src/runtime/dates'
import { attemptsLeft, changePin, checkPin, choosePin, forgive, isRight, pinKeys, prove, takeOff } from '../runtime/accounts'
import { answer } from '../runtime/answer'
import { exchange, identityService, issueEditToken } from './identity'
import { allows } from '../runtime/limits'
import { isOwner, ownerChallenge } from '../runtime/ownerKey'
import { preferencesOf, setPreference } from '../account/preferences'
import { information } from '../more/information.content'
import { digest, hash, isHashOf, newSecret, randomDigits } from '../runtime/secrets'
import type { Caller } from '../runtime/sessions'

answer(credentials.GetBrevantaCredentialsSettings, () => ({
  BaseUrl: identityService.BaseUrl,
  BrevantaCredentials_ClientId: identityService.ClientId,
}))

answer(credentials.SignIn, ({ AuthorizationCode, CodeVerifier }, visitor) => {
  // The exchange uses the code up even when the verifier doesn't belong to it, so an empty answer
  // means signing in again from the start.
  const account = exchange(AuthorizationCode, CodeVerifier)
  if (!account) return {}
  takeOff(account)
  // Whoever has just given the new password needn't prove who they are once more.
  account.HasNewCredentials = false
  const RecoverSessionToken = visitor.signIn(account)
  forgive(visitor as Caller)
  // Read after `takeOff`, so that the answer shows the PIN and the orders as that call leaves
  // them.
  const { PinHash, Orders, VirtualCardNumber, LogId } = account
  return {
    IsSuccess: true,
    RecoverSessionToken,
    HasPin: PinHash !== '',
    IsNewPinNeeded: Orders.ResetPin,
    VirtualCardNumber,
    LogId,
  }
})

answer(credentials.Get_Data_To_Open_IDM_Site_, (_, caller) => ({ IsSuccess: true, ...identityService, Token: issueEditToken(caller) }))

// True from a password change in the identity service until the next `SignIn` or
// `GetUserInformation`, which both clear the mark.
answer(credentials.CheckCredencialDiferences, (_, { account }) => ({ IsSuccess: true, IDMCredentialHasChanged: account.HasNewCredentials }))

answer(validations.GetTermsAndConditions, () => ({
  Information: information.find(({ InformationTypeId }) => InformationTypeId === InformationType.termsAndConditions),
}))

answer(GetPinKey, () => ({ PinKey: pinKeys().publicKey }))

answer(CheckPin, async ({ PinEncrypted, IsProof }, caller) => {
  caller.refuseOldPin()
  const CanProceed = await checkPin(caller, PinEncrypted)
  if (CanProceed && IsProof) caller.confirm()
  // The password that was given just before was for coming in, too.
  else if (CanProceed) caller.prove('opening')
  // Read once the check has been awaited, so the tries left and the block are those that hold
  // after this PIN.
  return { CanProceed, RemainingAttempts: attemptsLeft(caller, 'Pin'), IsAccountBlocked: caller.account.IsPinBlocked }
})

answer(GetOwnerChallenge, async ({ IsNewKey }, caller) => {
  // The result of `demandProof` isn't used, so it can stop the call only by throwing. It has to
  // stand before the challenge is made, or a new key could be asked for without proof.
  if (IsNewKey) caller.demandProof('security')
  // Whoever says no to the phone's question isn't let through for a PIN that was given before it.
  else caller.endProof()
  return { Options: await ownerChallenge(caller, IsNewKey) }
})

answer(CheckOwner, async ({ Signed }, caller) => {
  caller.refuseOldPin()
  // The block is read after the signature has been checked, so one that arrives in the meantime
  // still counts. A blocked PIN closes this way in as well.
  const CanProceed = (await isOwner(caller, Signed)) && !caller.account.IsPinBlocked
  if (CanProceed) caller.prove('opening')
  return { CanProceed }
})

answer(IsRunOpen, (_, visitor) => ({ IsOpen: visitor.isIn }))

answer(DemandProof, () => ({}))

answer(UpdatePin_, async ({ NewPinEncrypted }, caller) => ({ IsSuccess: await changePin(caller, NewPinEncrypted) }))

// Without proof `choosePin` isn't called at all. The app can tell the two refusals apart:
// `InvalidIDMAccessToken` is true when the proof is missing, and false when the new PIN itself was
// turned down.
answer(validations.ResetPin, ({ NewPinEncrypted }, caller) => {
  const { isProven } = caller
  return { IsSuccess: isProven && choosePin(caller, NewPinEncrypted), InvalidIDMAccessToken: !isProven }
})

answer(validations.IsAccountBlocked, (_, { account }) => ({ IsBlocked: account.IsPinBlocked }))

const masked = (address: string) => address.replace(/(?<=^.).*(?=.@)/, '•••')

/** Nothing where the account has no address, or has had too many codes. */
function emailCode(caller: Caller) {
  const { account, session } = caller
  if (!account.Email || !attemptsLeft(caller, 'EmailCode')) return {}
  // A lost phone may ask for some, and leaves some for its owner's.
  if (!allows(`codes for the phone ${session.Phone}`, 5, 60) || !allows(`codes for ${account.CardNumber}`, 20, 60)) return {}
  const code = randomDigits(6),
    ProcessNonce = newSecret()
  // Overwrites the code before it, so only the latest nonce is accepted, for ten minutes. The
  // session keeps no readable code, just a digest of the nonce and a hash of the code. The new
  // record has no `IsUsed`, so it can prove the caller again.
  session.EmailCode = { Nonce: digest(ProcessNonce), Code: hash(code), Until: addMinutes(now(), 10) }
  if (process.env.NODE_ENV !== 'production') console.log(`E-mail to ${account.Email}: your code is ${code}`)
  return { IsEmailUnblockFlow: true, EmailAddressMasked: masked(account.Email), ProcessNonce }
}

/** The number says who it is. It stands on the card, so the code proves it. */
answer(validations.RecoverPinByCardNumber, async ({ CardNumber }, caller) => {
  // Who is proven already gets no code and goes on by `IsProven`. With the right number and no
  // proof, the fields of `emailCode` are added; when it gives nothing, `Success` stands without
  // `IsEmailUnblockFlow`, so no code is on its way.
  const { account, isProven } = caller
  const Success = await isRight(caller, 'CardNumber', () => CardNumber === account.CardNumber)
  return {
    Success,
    IsProven: isProven,
    RemainingAttempts: attemptsLeft(caller, 'CardNumber'),
    ...(Success && !isProven ? emailCode(caller) : {}),
  }
})

for (const { StartUnblockFlow } of [pinEntry, validations]) answer(StartUnblockFlow, (_, caller) => emailCode(caller))

answer(validations.RecoveryCode_ValidateFromEmail_IM, async ({ Code, Nonce }, caller) => {
  const { EmailCode } = caller.session
  // Without a code in the session the first comparison already fails, so `Until` is read only when
  // there is one. The empty answer means that this code is of no more use; `IsWrongCode` further
  // down means that it can be typed again.
  if (EmailCode?.Nonce !== digest(Nonce) || EmailCode.Until < now() || !attemptsLeft(caller, 'EmailCode')) return {}
  // It proves something once. Who gives it again while that holds has lost the answer.
  if (EmailCode.IsUsed && !caller.isProven) return {}
  if (!(await isRight(caller, 'EmailCode', () => isHashOf(Code, EmailCode.Code)))) return { IsWrongCode: true }
  // Proof is given on the first use only. The same code sent again while the proof holds gets
  // `Success` too, but doesn't renew it.
  if (!EmailCode.IsUsed) prove(caller)
  EmailCode.IsUsed = true
  return { Success: true }
})

const forgiveProven = (caller: Caller) => {
  if (caller.isProven) forgive(caller)
  return { IsSuccess: caller.isProven }
}
answer(UnblockPinAccountByUserInfoGet, (_, caller) => forgiveProven(caller))
// The session keeps a digest of the recovery token, so what the app sends is digested before it is
// compared. The right token alone isn't enough: `forgiveProven` still asks for proof.
answer(UnblockPinAccountByToken, ({ RecoverSessionToken }, caller) =>
  caller.session.Recovery === digest(RecoverSessionToken) ? forgiveProven(caller) : { IsSuccess: false },
)

answer(ResetPinRetries, (_, caller) => {
  forgiveProven(caller)
  return {}
})
answer(RecoveryPinTries, (_, caller) => ({ RecoveryLimit: attemptsLeft(caller, 'CardNumber') }))
answer(Sync_SelectiveUserInfo_Recover, ({ Token }, { session }) => ({ ValidUserSession: session.Recovery === digest(Token) }))

/** By the numbers under which the app asks. */
const biometrics = [
  ['', ''],
  ['Impressão digital', 'Fingerprint'],
  ['Reconhecimento facial', 'Face recognition'],
  ['Biometria', 'Biometrics'],
] as const
for (const { GetBiometric_Types } of [pinEntry, firstRun, more, account]) {
  answer(GetBiometric_Types, ({ CheckBiometricType_BiometricType }, visitor) => {
    // A number without a row gets the first one, and so an empty label: 2 gives "Face recognition"
    // in English, 7 gives nothing.
    const [portuguese, english] = biometrics[CheckBiometricType_BiometricType] ?? biometrics[0]
    return { Out_GetBiometricType_Record_BiometricType_Label: visitor.say(portuguese, english) }
  })
}

// A name of nothing but spaces is trimmed to nothing: the old name stays and `Success` is false.
answer(firstRun.SaveNameOfUser, ({ UserName }, { account }) => {
  const name = UserName.trim()
  if (name) account.UserName = name
  return { Success: name !== '' }
})

/** Nobody is asked for coupons by e-mail who has no address. */
answer(firstRun.GetFT, (_, { account }) => ({ IsOn: account.Email !== '' }))

answer(firstRun.SetCouponsByEmail, ({ IsCouponsByEmail }, { account }) => {
  // Compared before the preference is set; afterwards the two would be the same and `Updated`
  // would be false.
  const Updated = preferencesOf(account).IsVouchersByEmail !== IsCouponsByEmail
  setPreference(account, 'IsVouchersByEmail', IsCouponsByEmail)
  return { Success: true, Updated }
})
