/*
 * Answers the account pages: settings, personal details, invoice data and consents to being
 * contacted. Each kind of data is a part of the account, fetched by its own function and changed
 * in place, so a handler compares what was sent with the old values before it writes. Changes that
 * touch security, contacts or invoices demand fresh proof first. Coupons by e-mail are a
 * preference that also shows among the contact channels, so the two are kept in step here.
 */
import { isEmail } from '../../src/contracts/email'
import * as calls from '../../src/contracts/endpoints/account'
import { checkNIF } from '../../src/contracts/endpoints/app'
import { Sync_AccountInfoRec } from '../../src/contracts/records/Velmora_CS'
import { isTaxNumber } from '../../src/contracts/taxNumber'
import { isTelephone } from '../../src/contracts/telephone'
import { now } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { endOtherSessions } from '../runtime/accounts'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { addTo } from '../runtime/dataSets'
import { billingOf } from './billing'
import { preferencesOf, preferencesOn, setPreference } from './preferences'
import { consentPartners } from './consents.content'

/** What the programme knows of the person, as the app has changed it. The telephone is where to reach them, not what they sign in with. */
export const detailsOf = accountPart('details', ({ AccountAddress, PostalCode, City, Sex, FamilySize, PhoneNumber, CardNumber }) => ({
  AccountAddress,
  PostalCode,
  City,
  Sex: Sex as string,
  FamilySize,
  MobilePhoneNumber: PhoneNumber,
  PhoneNumber: '',
  DocId: String(CardNumber).slice(-8),
}))
addTo(Sync_AccountInfoRec, 'details', detailsOf)

const settings = Object.keys(calls.Setting) as (keyof typeof calls.Setting)[]

answer(calls.RefreshSettings, ({ Setting, IsOn }, caller) => {
  const name = settings.find(name => calls.Setting[name] === Setting)
  if (!name) return {}
  if (name === 'IsPinProtected') {
    // Afterwards nobody is asked who opens the app.
    if (!IsOn) caller.demandProof('security')
    caller.session.OpensWithoutPin = !IsOn
  } else setPreference(caller.account, name, IsOn)
  return { IsSuccess: true, UserPreferences: preferencesOn(caller) }
})

answer(calls.GetDocId, (_, { account }) => ({ Doc_Id: detailsOf(account).DocId }))
answer(calls.GetMDMAccountInfo, (_, { account }) => ({ Email: account.Email }))

const sexes = new Map([
  ['F', 'Feminino'],
  ['M', 'Masculino'],
])

answer(calls.Update_AccountInfo_MDM, ({ AccountInfo: sent }, caller) => {
  const { account, say } = caller,
    details = detailsOf(account)
  if (!isEmail(sent.Email)) return { ErrorMessage: say('O e-mail não está certo.', 'That e-mail address isn’t right.') }
  // The family size comes as text of up to two digits: "4" is stored as 4, an empty one as 0, and
  // "100" is refused. Telephones may be left empty.
  if (
    !/^\d{0,2}$/.test(sent.FamilySize) ||
    [sent.PhoneNumber, sent.MobilePhoneNumber].some(number => number && !isTelephone(number)) ||
    [sent.AccountAddress, sent.City, sent.PostalCode, sent.DocId].some(text => text.length > 255)
  )
    return { ErrorMessage: say('Há um campo que não está certo.', 'One of the fields isn’t right.') }
  // Worked out while `account` and `details` still hold the old values. Proof is demanded before
  // the first of them is overwritten, so a refusal leaves everything as it was.
  const isReachedAnew =
    sent.Email !== account.Email || sent.MobilePhoneNumber !== details.MobilePhoneNumber || sent.PhoneNumber !== details.PhoneNumber
  if (isReachedAnew) caller.demandProof('contacts')
  account.Email = sent.Email
  Object.assign(details, {
    AccountAddress: sent.AccountAddress,
    PostalCode: sent.PostalCode,
    City: sent.City,
    FamilySize: Number(sent.FamilySize),
    Sex: sexes.get(sent.Sex) ?? '',
    PhoneNumber: sent.PhoneNumber,
    MobilePhoneNumber: sent.MobilePhoneNumber,
    DocId: sent.DocId,
  })
  // Whoever changed how the cardholder is reached has given proof; sessions on other phones have
  // not, and end.
  if (isReachedAnew) endOtherSessions(account, caller.session)
  return { Success: true }
})

answer(calls.GetBillingData, (_, { account }) => ({ BillingData: billingOf(account) }))

answer(calls.SaveBillingData, ({ BillingData }, caller) => {
  const { account, say } = caller,
    { NIF, CountryCode, Email } = BillingData,
    billing = billingOf(account)
  // Only a Portuguese number is checked. One from another country is taken as it is, and an empty
  // one is allowed.
  if (CountryCode === 'PRT' && NIF && !isTaxNumber(NIF))
    return { ErrorMessage: say('O NIF não está certo.', 'That tax number isn’t right.') }
  if (Email && !isEmail(Email)) return { ErrorMessage: say('O e-mail não está certo.', 'That e-mail address isn’t right.') }
  // Whose they are learns what somebody buys: the invoices go to the address, and under the number to the tax office.
  if (Email !== billing.Email || NIF !== billing.NIF) caller.demandProof('invoices')
  Object.assign(billing, BillingData)
  return { Success: true }
})

// Here 0 stands for a valid number and 1 for one that isn't, so the result can't be read as a
// boolean.
for (const check of [calls.checkNIF, checkNIF]) answer(check, ({ pNIF }) => ({ pValid: isTaxNumber(pNIF) ? 0 : 1 }))

/** Each consent with the time of its last change. Nobody is written to who hasn't said so. */
const consentsOf = accountPart('consents', person => {
  // Decides only what the consents start with: after 30 days they are all off, after 31 the
  // channels except post are on, and so are the partners whose `Order` is below 2.
  const isUsed = person.daysWithCard > 30
  return {
    Channels: { Allows_email: isUsed, Allows_address: false, Allows_phone: isUsed, Allows_mobile_phone: isUsed },
    Partners: Object.fromEntries(
      consentPartners.map(({ Id, Order }) => [Id, { Allows_contact: isUsed && Order < 2, Allows_contact_modified: now() }]),
    ),
  }
})

/** Whether the programme itself may write to the cardholder. */
export const mayContact = (account: Account) => consentsOf(account).Partners[String(consentPartners[0]!.Id)]?.Allows_contact === true

/** The channels as the cardholder sees them: coupons by e-mail come instead of those by post, and need the e-mail. */
function channelsOf(account: Account) {
  const { Channels } = consentsOf(account),
    { IsVouchersByEmail } = preferencesOf(account)
  // With coupons by e-mail and a stored `Allows_email` of false, this shows e-mail on and post
  // off. The stored channels aren't touched, so they show again once the preference is switched
  // off.
  return {
    ...Channels,
    Allows_address: Channels.Allows_address && !IsVouchersByEmail,
    Allows_email: Channels.Allows_email || IsVouchersByEmail,
  }
}

answer(calls.Fetch_GetPreferences, (_, { account, session }) => {
  const { Partners } = consentsOf(account)
  // Remembered so that `Set_ContactsPreferences` can tell what the cardholder changed from what
  // was merely shown.
  session.ShownConsents = channelsOf(account)
  return {
    Response: {
      Channels: session.ShownConsents,
      Partners: consentPartners.map(partner => ({ ...partner, ...Partners[String(partner.Id)] })),
    },
  }
})

answer(calls.Set_ContactsPreferences, ({ ContactPreferences: { Channels, Partners } }, { account, session }) => {
  const consents = consentsOf(account),
    shown = session.ShownConsents ?? channelsOf(account)
  // One unknown partner refuses the whole request, before anything is stored.
  if (Partners.some(({ Id }) => !consents.Partners[String(Id)])) return { IsSuccess: false }
  // Only what differs from the page as shown is stored. If e-mail was on just because of the
  // coupons and comes back on, the stored false stays, and the preference doesn't turn into a
  // consent.
  const changed = Object.fromEntries(Object.entries(Channels).filter(([name, isOn]) => isOn !== shown[name as keyof typeof shown]))
  Object.assign(consents.Channels, changed)
  // Switching post on or e-mail off contradicts coupons by e-mail. If the preference stayed,
  // `channelsOf` would go on showing the opposite of what was just chosen.
  if (changed.Allows_address || changed.Allows_email === false) setPreference(account, 'IsVouchersByEmail', false)
  for (const { Id, Allows_contact } of Partners) consents.Partners[String(Id)] = { Allows_contact, Allows_contact_modified: now() }
  return { IsSuccess: true }
})
