import { GetCUPCompetition, Get_Card_MailingToken_AccountAndVirtual, ProductExperimentation_CheckIfHasActives } from '../../src/contracts/Common'
import * as home from '../../src/contracts/UI_MainFlow'
import * as module from '../../src/contracts/Velmora'
import { now } from '../../src/runtime/dates'
import { answer } from '../answer'

answer(home.GetUserAppEvents, (_, { account }) => ({ IsNoEvent: true, IDMCredentialHasChanged: account.HasNewCredentials, IsSuccessCheckDiferences: true }))
answer(home.GetUnreadNotifications, () => ({ UnreadNotifications: 0 }))
answer(home.Christmas_HasUserClaimedAward, () => ({ HasClaimedAward: true }))
answer(home.InitiChangeManifest, () => ({}))

answer(Get_Card_MailingToken_AccountAndVirtual, (_, { account }) => ({ ...account.MailingTokens, Success: true }))
answer(GetCUPCompetition, () => ({ Competition: { Id: 1 } }))
answer(ProductExperimentation_CheckIfHasActives, () => ({ HasActives: false }))

answer(module.DateTime_UTC2Local_Server, () => ({ DateTime: now() }), 'anyone')
answer(module.GET_ChangeSplash, () => ({}), 'anyone')
answer(module.GetRequestDomain, (_, { domain }) => ({ Domain: domain }), 'anyone')
answer(module.Get_Lirra_FaleConnoscoURL, ({ IsDarkMode }) => ({ Value: `https://apoio.velmora.example/contacto?tema=${IsDarkMode ? 'escuro' : 'claro'}` }), 'anyone')

/** The last digit of a tax number checks the others. */
function isTaxNumber(number: string) {
  const sum = number.slice(0, 8).split('').reduce((sum, digit, at) => sum + Number(digit) * (9 - at), 0)
  return /^[1-9]\d{8}$/.test(number) && Number(number[8]) === (11 - (sum % 11)) % 11 % 10
}
answer(module.checkNIF, ({ pNIF }) => ({ pValid: isTaxNumber(pNIF) ? 0 : 1 }))

answer(module.RemoveOrAddPoints, ({ IS_EletronicInvoice_ON, IS_CouponsEmail_ON }, { account }) => {
  const points = 100 * (Number(IS_EletronicInvoice_ON) + Number(IS_CouponsEmail_ON))
  account.Points += points - account.PointsForLessPaper
  account.PointsForLessPaper = points
  return { TotalPoints: account.Points }
})

answer(module.Send_GeoLocationLM, ({ DeviceId, Latitude, Longitude }, { account }) => {
  account.LastPosition = { DeviceId, Latitude, Longitude }
  return { Success: true }
})

answer(module.SaveSystemToken, ({ SystemToken }, { account }) => {
  account.SystemToken = SystemToken
  return {}
}, 'signed in')
