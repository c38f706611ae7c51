/*
 * Answers the app's general requests: feature switches, server time, links, tax number checks,
 * points for less paper, position and system token. Those marked 'anyone' work before sign-in,
 * SaveSystemToken needs a signed-in caller, and the rest need an accepted PIN. Only the last three
 * write to the account.
 */
import { GetFeatureToggleById } from '../../src/contracts/endpoints/UI_MainFlow'
import * as velmora from '../../src/contracts/endpoints/Velmora'
import { GetFeatureToggles } from '../../src/contracts/endpoints/Velmora_FT_ClientFS'
import { GetMessageHub } from '../../src/contracts/endpoints/Velmora_Logs'
import { now } from '../../src/runtime/dates'
import { answer } from '../answer'
import { isFeatureOn, switches } from '../development'
import { messageHub } from '../hub'

answer(GetMessageHub, () => messageHub, 'anyone')

// Features is one text with names parted by white space. Each listed name is sent as on, and one
// that isn't listed isn't sent at all.
answer(GetFeatureToggles, () => ({ FeatureToggles: switches.Features.split(/\s+/).map(Key => ({ Key, ModuleName: 'Velmora', IsOn: true })) }), 'anyone')
answer(GetFeatureToggleById, ({ FeatureToggleId }) => ({ IsOn: isFeatureOn(FeatureToggleId) }), 'anyone')

answer(velmora.DateTime_UTC2Local_Server, () => ({ DateTime: now() }), 'anyone')
answer(velmora.GET_ChangeSplash, () => ({}), 'anyone')
answer(velmora.GetRequestDomain, (_, { domain }) => ({ Domain: domain }), 'anyone')
answer(velmora.Get_Lirra_FaleConnoscoURL, ({ IsDarkMode }) => ({ Value: `https://apoio.velmora.example/contacto?tema=${IsDarkMode ? 'escuro' : 'claro'}` }), 'anyone')

/** The last digit of a tax number checks the others. */
function isTaxNumber(number: string) {
  // The first eight digits weigh 9 down to 2. For 123456789 the sum is 156, which leaves 2 when
  // divided by 11, and 11 - 2 gives the check digit 9.
  const sum = number.slice(0, 8).split('').reduce((sum, digit, at) => sum + Number(digit) * (9 - at), 0)
  // Remainders 0 and 1 would give 11 and 10, which aren't digits: `% 11 % 10` turns both into 0.
  // The pattern also turns away letters, wrong lengths and a leading zero.
  return /^[1-9]\d{8}$/.test(number) && Number(number[8]) === (11 - (sum % 11)) % 11 % 10
}
// Here 0 means that the number is valid and 1 that it isn't.
answer(velmora.checkNIF, ({ pNIF }) => ({ pValid: isTaxNumber(pNIF) ? 0 : 1 }))

answer(velmora.RemoveOrAddPoints, ({ IS_EletronicInvoice_ON, IS_CouponsEmail_ON }, { account }) => {
  const points = 100 * (Number(IS_EletronicInvoice_ON) + Number(IS_CouponsEmail_ON))
  // Only the difference from what was given before is added, so the same switches sent twice
  // change nothing. Going from one switch to both adds 200 - 100 = 100, and turning both off takes
  // 200 back.
  account.Points += points - account.PointsForLessPaper
  account.PointsForLessPaper = points
  return { TotalPoints: account.Points }
})

answer(velmora.Send_GeoLocationLM, ({ DeviceId, Latitude, Longitude }, { account }) => {
  // Each position replaces the one before.
  account.LastPosition = { DeviceId, Latitude, Longitude }
  return { Success: true }
})

answer(velmora.SaveSystemToken, ({ SystemToken }, { account }) => {
  account.SystemToken = SystemToken
  return {}
}, 'signed in')
