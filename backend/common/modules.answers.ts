/*
 * Answers small requests of the app straight from the switches, the clock, the caller and the
 * account. The position and the token are stored on the account as the phone sends them, each in
 * place of the one before.
 */
import * as velmora from '../../src/contracts/endpoints/app'
import { GetFeatureToggles } from '../../src/contracts/endpoints/featureToggles'
import { GetFeatureToggleById } from '../../src/contracts/endpoints/home'
import { GetMessageHub } from '../../src/contracts/endpoints/logs'
import { now } from '../../src/runtime/dates'
import { answer } from '../runtime/answer'
import { isFeatureOn, switches } from '../development/switches'
import { messageHub } from '../development/hub'
import { settlePoints } from '../account/preferences'

answer(GetMessageHub, () => messageHub)

// A name in the switch counts as on; one that is off is simply missing from the list.
answer(GetFeatureToggles, () => ({
  FeatureToggles: switches.Features.split(/\s+/).map(Key => ({ Key, ModuleName: 'Velmora', IsOn: true })),
}))
answer(GetFeatureToggleById, ({ FeatureToggleId }) => ({ IsOn: isFeatureOn(FeatureToggleId) }))

answer(velmora.DateTime_UTC2Local_Server, () => ({ DateTime: now() }))
answer(velmora.MeaWallet_LogNFCErrors, () => ({ canLog: true }))
answer(velmora.GetRequestDomain, (_, { domain }) => ({ Domain: domain }))

/** What is on stands here: the phone's word earns nothing. */
answer(velmora.RemoveOrAddPoints, (_, { account }) => {
  // Settling comes before the total is read, so that the answer holds what stands afterwards.
  settlePoints(account)
  return { TotalPoints: account.Points }
})

answer(velmora.Send_GeoLocationLM, ({ DeviceId, Latitude, Longitude }, { account }) => {
  account.LastPosition = { DeviceId, Latitude, Longitude }
  return { Success: true }
})

answer(velmora.SaveSystemToken, ({ SystemToken }, { account }) => {
  account.SystemToken = SystemToken
  return {}
})
