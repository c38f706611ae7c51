import { dataAction, forAnyone, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, text } from '../../runtime/record'
import { biometricTypes } from './pinEntry'

/** The name by which the app calls the cardholder. */
export const SaveNameOfUser = untilAnswered(serverAction('Velmora/UI_UserInfoCreation/Step1_UserName_V2', 'SaveNameOfUser',
  { UserName: text() }, { Success: boolean(true) }))

export const GetBiometric_Types = forAnyone(serverAction('Velmora/UI_UserInfoCreation/FirstPinConfiguration', 'GetBiometric_Types', ...biometricTypes))

const channel = 'Velmora/UI_UserInfoCreation/CouponsCommunicationChannel_V2'

/** Whether coupons by e-mail are on offer. */
export const GetFT = dataAction(channel, 'GetFT', {}, { IsOn: boolean() })

/** `Updated` tells whether this changed anything. */
export const SetCouponsByEmail = untilAnswered(serverAction(channel, 'SetCouponsByEmail',
  { IsLoyalty: boolean(), IsCouponsByEmail: boolean() }, { ErrorMessage: text(), Success: boolean(), Updated: boolean() }))
