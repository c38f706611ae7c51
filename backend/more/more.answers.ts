/*
 * Gives the app the addresses of web pages to open, and the cardholder's details in sealed form. A
 * configured address wins where there is one, otherwise a page of this backend is used.
 */
import { GetAccountMDM, GetEncryptedWriter, GoTo_YearlyRecap } from '../../src/contracts/endpoints/more'
import { Get_Qen_Base_Url } from '../../src/contracts/endpoints/shop'
import { Get_Lirra_FaleConnoscoURL } from '../../src/contracts/endpoints/app'
import { challengesAddress, contactAddress, shopAddress } from '../../src/contracts/origins'
import { detailsOf } from '../account/account.answers'
import { answer } from '../runtime/answer'
import { ownPageOf, pageOf, sealWriter } from '../development/pages'

answer(Get_Qen_Base_Url, (_, caller) => ({ Url: shopAddress || pageOf('loja/', caller) }))

answer(Get_Lirra_FaleConnoscoURL, ({ IsDarkMode }, { say }) => ({
  Value: contactAddress || pageOf('contacto', { say, theme: IsDarkMode ? 'dark' : 'light' }),
}))

// The names differ on the two sides and must stay paired: the card number goes in as text under
// infoDiag and comes out as Encrypted_N_Cartao.
answer(GetEncryptedWriter, (_, { account }) => {
  const { nome, email, telemovel, infoDiag } = sealWriter({
    nome: account.Name,
    email: account.Email,
    telemovel: detailsOf(account).MobilePhoneNumber,
    infoDiag: String(account.CardNumber),
  })
  return { Encrypted_Name: nome, Encrypted_Email: email, Encrypted_Telemovel: telemovel, Encrypted_N_Cartao: infoDiag }
})

answer(GetAccountMDM, (_, caller) => ({ UrlPortalSite: challengesAddress || ownPageOf('desafios', caller) }))

answer(GoTo_YearlyRecap, (_, caller) => ({ Out_Url: ownPageOf('o-seu-ano', caller) }))
