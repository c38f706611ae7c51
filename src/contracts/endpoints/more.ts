import { dataAction, forAnyone, serverAction } from '../../runtime/endpoint'
import { text } from '../../runtime/record'
import { biometricTypes } from './pinEntry'

export const GetBiometric_Types = forAnyone(serverAction('Velmora/UI_More/SetPin', 'GetBiometric_Types', ...biometricTypes))

const menu = 'Velmora/UI_More/More'

/** The address of what the cardholder's year was like. `Origin` is the page that asks. */
export const GoTo_YearlyRecap = serverAction(menu, 'GoTo_YearlyRecap', { Origin: text() }, { Out_Url: text() })

/** Who writes to the contact service, encrypted for it. */
export const GetEncryptedWriter = dataAction('Velmora/UI_More/Contacts', 'GetEncryptedWriter', {},
  { Encrypted_Name: text(), Encrypted_Email: text(), Encrypted_Telemovel: text(), Encrypted_N_Cartao: text() })

/** The cardholder's own page of the programme's portal, with their challenges. */
export const GetAccountMDM = dataAction('Velmora/UI_More/UserChallenges', 'GetAccountMDM', {}, { UrlPortalSite: text() })
