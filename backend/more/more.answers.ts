import { GetAccountMDM, GetEncryptedWriter, GoTo_YearlyRecap } from '../../src/contracts/endpoints/more'
import { Get_Qen_Base_Url } from '../../src/contracts/endpoints/shop'
import { Get_Lirra_FaleConnoscoURL } from '../../src/contracts/endpoints/app'
import { contactAddress, shopAddress } from '../../src/contracts/origins'
import { detailsOf } from '../account/account.answers'
import { answer } from '../runtime/answer'
import { encryptForContact, ownPageOf, pageOf } from '../development/pages'

answer(Get_Qen_Base_Url, (_, { say }) => ({ Url: shopAddress || pageOf('loja/', say('pt', 'en')) }))

answer(Get_Lirra_FaleConnoscoURL, (_, { say }) => ({ Value: contactAddress || pageOf('contacto', say('pt', 'en')) }), 'anyone')

answer(GetEncryptedWriter, (_, { account }) => ({
  Encrypted_Name: encryptForContact(account.Name),
  Encrypted_Email: encryptForContact(account.Email),
  Encrypted_Telemovel: encryptForContact(detailsOf(account).MobilePhoneNumber),
  Encrypted_N_Cartao: encryptForContact(String(account.CardNumber)),
}))

answer(GetAccountMDM, (_, { account, say }) => ({ UrlPortalSite: ownPageOf('desafios', say('pt', 'en'), account) }))

answer(GoTo_YearlyRecap, (_, { account, say }) => ({ Out_Url: ownPageOf('o-seu-ano', say('pt', 'en'), account) }))
