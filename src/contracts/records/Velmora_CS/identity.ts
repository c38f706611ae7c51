// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, long, named, record, text } from '../../../runtime/record'
import { DataAppFeaturesRec, UserPreferencesRec } from '../Velmora_Users_CS'

export const UserInfoStructRec = record({
  /** Without the country's code, as the cardholder signs in with it. */
  PhoneNumber: text(),
  UserProfile_PhoneCountry: text(),
  UserProfile_PhoneNumber: text(),
  CardNumber: long(),
  UserProfile_VirtualCardNumbe: long(),
  UserProfile_Email: text(),
  UserProfile_PostalCode: text(),
  UserProfile_ExternalPhoto: boolean(),
  UserProfile_DeviceId: text(),
  UserProfile_BlockedWrongPin: boolean(),
  Preferences: UserPreferencesRec,
  AppFeatures: DataAppFeaturesRec,
})

export const UserProfileRec = record({ UserId: text(), Name: text(), UserInfo: UserInfoStructRec,
  Valid: boolean(true), Success: boolean() })

export const CardInfoRec = record({ CardNumber: text(), CardName: text(), Status: text() })

// What the back end's services tell one another about a cardholder's identity. The app sends none of it.

export const UserAuthenticationRec = record({ Username: text(), SessionId: text(), CardNumber: long(), TokenLogin: text() })
export const UserTokenAuthenticationRec = record({ CardNumber: text(), TokenLogin: text(), UserName: text(), SessionId: text() })

export const Input_RecoverLoyaltySessionRec = record({
  In1: text(),
  In2: text(),
  In3: text(),
  Loyalty_TokenLogin: text(),
  Loyalty_SessionId: text(),
  AppVersion: text(),
  MobileOS: text(),
  MobileOSVersion: text(),
})
export const Out_RecoverLoyaltySessionDetailsRec = record({ Username: text(), Loyalty_SessionId: text(),
  Loyalty_TokenLogin: text(), CardNumber: long() })

export const Post_Reset_Password_Request_CSRec = record({ Username: named('username', text()) })
export const Post_Reset_Password_Response_CSRec = record({ UserId: named('userId', text()), Token: named('token', text()),
  Code: named('code', text()) })

export const Post_Users_Register_Request_CSRec = record({
  Username: named('username', text()),
  Password: named('password', text()),
  PhoneNumber: named('phoneNumber', text()),
  LoyaltyCard: named('loyaltyCard', text()),
  Name: named('name', text()),
  DeviceId: named('deviceId', text()),
})
export const Post_Users_Register_Response_CSRec = record({ UserId: named('userId', text()), AccessToken: named('accessToken', text()),
  Code: named('code', text()) })

export const PhoneValidateResponseRec = record({
  UserName: named('userName', text()),
  Access_token: named('access_token', text()),
  Token_type: named('token_type', text()),
  issued: named('.issued', dateTime()),
  expires: named('.expires', dateTime()),
  Refresh_token: named('refresh_token', text()),
})

/** A PIN is read off its MD5 at once: don't build this one. */
export const Associate_UserInfo_PortalRec = record({
  CardNumber: text(),
  Name: text(),
  EmailAddress: text(),
  PhoneNumber: text(),
  PinMD5: text(),
  PhoneCountrycode: text(),
})
