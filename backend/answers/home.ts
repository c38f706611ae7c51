/*
 * Answers the small questions that the app asks around its home screen. The replies are fixed
 * values, except for the credentials flag and the mailing tokens, which come from the account.
 */
import { GetCUPCompetition, Get_Card_MailingToken_AccountAndVirtual, ProductExperimentation_CheckIfHasActives } from '../../src/contracts/endpoints/Common'
import * as home from '../../src/contracts/endpoints/UI_MainFlow'
import { answer } from '../answer'

answer(home.GetUserAppEvents, (_, { account }) => ({ IsNoEvent: true, IDMCredentialHasChanged: account.HasNewCredentials, IsSuccessCheckDiferences: true }))
answer(home.Christmas_HasUserClaimedAward, () => ({ HasClaimedAward: true }))
answer(home.InitiChangeManifest, () => ({}))

// Success stands after the spread, so nothing among the tokens can replace it.
answer(Get_Card_MailingToken_AccountAndVirtual, (_, { account }) => ({ ...account.MailingTokens, Success: true }))
answer(GetCUPCompetition, () => ({ Competition: { Id: 1 } }))
answer(ProductExperimentation_CheckIfHasActives, () => ({ HasActives: false }))
