import { forAnyone, onOneBar, serverAction, untilAnswered, withFreshPin, withoutPin } from '../../runtime/endpoint'
import { boolean, date, dateTime, decimal, integer, long, text } from '../../runtime/record'

/** A Portuguese tax number is valid when `pValid` is 0. */
export const checkNIF = serverAction('Velmora', 'checkNIF', { pNIF: text() }, { pValid: integer(99) })

export const DateTime_UTC2Local_Server = forAnyone(serverAction('Velmora', 'DateTime_UTC2Local_Server', {}, { DateTime: dateTime() }))

/** The first and last day of another splash picture. */
export const GET_ChangeSplash = forAnyone(serverAction('Velmora', 'GET_ChangeSplash', {}, { StartDate: date(), EndDate: date() }))

export const Get_Lirra_FaleConnoscoURL = forAnyone(serverAction('Velmora', 'Get_Lirra_FaleConnoscoURL', { IsDarkMode: boolean() }, { Value: text() }))

export const GetRequestDomain = forAnyone(serverAction('Velmora', 'GetRequestDomain', {}, { Domain: text() }))

/** Electronic invoices and coupons by e-mail earn points while they are on. */
export const RemoveOrAddPoints = serverAction('Velmora', 'RemoveOrAddPoints',
  { IS_EletronicInvoice_ON: boolean(), IS_CouponsEmail_ON: boolean() }, { TotalPoints: long() })

/** The back end keeps the last place alone. Without one it forgets that too. */
export const Send_GeoLocationLM = serverAction('Velmora', 'Send_GeoLocationLM',
  { VirtualCardNumber: long(), DeviceId: text(), Latitude: decimal(), Longitude: decimal() }, { Success: boolean(true) })

/** Both lift a block only for a cardholder who has just proved who they are: holding the phone is no proof. */
export const UnblockPinAccountByToken = withoutPin(serverAction('Velmora', 'UnblockPinAccountByToken', { RecoverSessionToken: text() },
  { IsSuccess: boolean(true) }))
export const UnblockPinAccountByUserInfoGet = withoutPin(serverAction('Velmora', 'UnblockPinAccountByUserInfoGet', {}, { IsSuccess: boolean(true) }))

/** These three are for other versions of the app. */
export const ResetPinRetries = withoutPin(serverAction('Velmora_MCS', 'ResetPinRetries', {}, {}))
export const RecoveryPinTries = withoutPin(serverAction('Velmora_MCS', 'RecoveryPinTries', {}, { RecoveryLimit: integer() }))
export const Sync_SelectiveUserInfo_Recover = withoutPin(serverAction('Velmora_MCS', 'Sync_SelectiveUserInfo_Recover', { Token: text() },
  { ValidUserSession: boolean(true) }))

/** Whether the faults of the phone's wallet go into the log. */
export const MeaWallet_LogNFCErrors = serverAction('Velmora', 'MeaWallet_LogNFCErrors', {}, { canLog: boolean() })

/** With this public key a PIN is encrypted before it travels: see `encryptPin`. */
export const GetPinKey = forAnyone(untilAnswered(serverAction('Velmora', 'GetPinKey', {}, { PinKey: text() }, onOneBar)))

/** Lets the session in when the PIN is right. With `IsProof` the PIN is given again, for a step that demands it. */
export const CheckPin = withoutPin(untilAnswered(serverAction('Velmora', 'CheckPin', { PinEncrypted: text(), IsProof: boolean() },
  { CanProceed: boolean(), RemainingAttempts: integer(), IsAccountBlocked: boolean() })))

/**
 * What the phone signs once it has recognised its owner, or makes a new key for; empty where the session has none. On a poor line it asks
 * again: the challenge stays the same until it is answered.
 */
export const GetOwnerChallenge = withoutPin(untilAnswered(serverAction('Velmora', 'GetOwnerChallenge', { IsNewKey: boolean() }, { Options: text() },
  onOneBar)))

/** Lets the session in when the phone has signed the last challenge. Where the answer got lost, the same comes again within a minute. */
export const CheckOwner = withoutPin(untilAnswered(serverAction('Velmora', 'CheckOwner', { Signed: text() }, { CanProceed: boolean() }, onOneBar)))

/** Whether the PIN still holds that was given in this run of the app. */
export const IsRunOpen = forAnyone(serverAction('Velmora', 'IsRunOpen', {}, { IsOpen: boolean(true) }))

/** Settles once the PIN was just given: for a screen that asks for it before anything else. */
export const DemandProof = withFreshPin('security', serverAction('Velmora', 'DemandProof', {}, {}))

/** The first PIN, or another one in place of the PIN that was just given. No success means that it is this one already. */
export const UpdatePin_ = withFreshPin('security', untilAnswered(serverAction('Velmora', 'UpdatePin_',
  { NewPinEncrypted: text() }, { IsSuccess: boolean() })))

/** Nothing of the session can be used or restored afterwards. */
export const EndSession = forAnyone(serverAction('Velmora', 'EndSession', {}, {}))

/** Where pushes reach this phone. */
export const SaveSystemToken = serverAction('Velmora', 'SaveSystemToken', { SystemToken: text() }, {})
