// The whole contract with the back end, also what this app doesn't read.

import { list, long, named, record, text } from '../../runtime/record'

// What the back end and the chain's identity service tell one another. Of all this the app itself has only the result of a sign-in.

/** What the login widget hands over: a code that works once, and the proof that it was made for this sign-in. */
export const IdentityRec = record({ AuthorizationCode: text(), CodeVerifier: text() })

export const IDMToken_ISRec = record({
  Session_token: named('session_token', text()),
  Expires_in: named('expires_in', long()),
  Access_token: named('access_token', text()),
  User_id: named('user_id', text()),
  Site_credenciais_token: text(),
})
export const SSO_TokenRec = record({ SSO_Token: named('sso_credenciais_token', text()), ExpiresIn: named('expires_in', long()),
  Session_id: named('session_id', text()) })

/** Carries a password: never log or keep it. */
export const Get_Impersonation_Tokens_ResponseRec = record({
  Username_email: named('username_email', text()),
  Username_phonenumber: named('username_phonenumber', text()),
  Password: named('password', text()),
})

export const authErrorRec = record({ error: text(), error_description: text(), code: text() })
/** With the status of the response that brought it. */
export const authErrorTreatedRec = record({ statusCode: long(), error: text(), error_description: text(), code: text() })
export const GenericErrorRec = record({ code: text(), title: text(), status: text(), detail: text() })
export const problemJsonRec = record({ type: text(), title: text(), status: long(), detail: text(), instance: text() })

/** A profile is a list of named properties. The service's operations call the same shapes by different names. */
export const PropertyItem_ISRec = record({ Name: named('name', text()), Value: named('value', text()) })
export const PropertyItemRec = PropertyItem_ISRec
export const PropertyItem_Rec = PropertyItem_ISRec
export const PropertyItem2Rec = PropertyItem_ISRec
export const Property_Item_MeRec = PropertyItem_ISRec

const properties = named('properties', list(PropertyItem_ISRec))
export const User_Profile_ISRec = record({ Properties: properties })
export const User_profileRec = User_Profile_ISRec
export const User_profile_Rec = User_Profile_ISRec
export const User_profile2Rec = User_Profile_ISRec
export const User_Profile_MeRec = record({ Properties_Me: properties })

/** Read, the profile is the bare list; written, an object around it. */
export const Get_UserProfile_IM_Response_ISRec = record({ User_Profile_IDM_Properties: named('user_profile', list(PropertyItem_ISRec)) })
export const Request_Put_UserProfile_ISRec = record({ User_profile: named('user_profile', User_Profile_ISRec) })

export const Profile_ISRec = record({ Name: named('name', text()) })
