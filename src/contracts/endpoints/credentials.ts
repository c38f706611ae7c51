import { dataAction, forAnyone, serverAction, withFreshPin } from '../../runtime/endpoint'
import { boolean, long, text } from '../../runtime/record'

const login = 'Velmora/UI_BrevantaCredentials/BrevantaCredentialsLogin'

/** What the login widget needs. */
export const GetBrevantaCredentialsSettings = forAnyone(dataAction(login, 'GetBrevantaCredentialsSettings', {},
  { BaseUrl: text(), BrevantaCredentials_ClientId: text() }))

/** Begins a session for the cardholder who has signed in to the identity service. */
export const SignIn = forAnyone(serverAction(login, 'SignIn', { AuthorizationCode: text(), CodeVerifier: text() }, {
  IsSuccess: boolean(),
  /** To be kept in the phone's secure store: it restores the session once. */
  RecoverSessionToken: text(),
  HasPin: boolean(),
  /** The programme has ordered another PIN. */
  IsNewPinNeeded: boolean(),
  /** Tells whether it is another cardholder than before. */
  VirtualCardNumber: long(),
  LogId: text(),
}))

const edit = 'Velmora/UI_BrevantaCredentials/BrevantaCredentialsEdit'

/** What the credential-edit widget needs. The password of now is no proof there: many a phone fills it in by itself. */
export const Get_Data_To_Open_IDM_Site_ = withFreshPin('password', dataAction(edit, 'Get_Data_To_Open_IDM_Site_', {},
  { IsSuccess: boolean(), BaseUrl: text(), ClientId: text(), Token: text() }))

export const CheckCredencialDiferences = serverAction(edit, 'CheckCredencialDiferences', {},
  { IsSuccess: boolean(), IDMCredentialHasChanged: boolean() })
