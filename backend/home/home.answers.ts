/*
 * Registers the answers behind the home page: the store event, the Christmas invitation, the card
 * tokens and the cup. Each is worked out per request from the account, its language or the current
 * day.
 */
import { GetCUPCompetition, Get_Card_MailingToken_AccountAndVirtual } from '../../src/contracts/endpoints/common'
import * as home from '../../src/contracts/endpoints/home'
import { addDays, today } from '../../src/runtime/dates'
import { firstDay } from '../programme/dates'
import { competitionsIn } from '../league/league.content'
import { answer } from '../runtime/answer'
import { charityOf, missionNow } from '../campaigns/charity.answers'

/** The day on which a new store opens. */
const opening = () => addDays(firstDay(), 12)

// The opening day itself still counts as an event; IsNoEvent turns true the day after. The event's
// details are sent either way.
answer(home.GetUserAppEvents, (_, { account, say }) => ({
  IsNoEvent: today() > opening(),
  ApplicationEvent: {
    ApplicationEventDetailsList: {
      Id: 1,
      Title: say('Há um Brevanta novo em Tavira', 'A new Brevanta opens in Tavira'),
      Description: say(
        'Venha à inauguração: das 10:00 às 13:00 há provas, música e o dobro dos selos em todas as compras.',
        'Come to the opening: from 10:00 to 13:00 there are tastings, music and twice the stamps on every purchase.',
      ),
      ImagePath: '/art/help/stores.svg',
      Date: `${opening()}T10:00:00.000Z`,
    },
  },
  IDMCredentialHasChanged: account.HasNewCredentials,
  IsSuccessCheckDiferences: true,
}))

/** While the Christmas mission is on, home invites whoever hasn't helped yet. */
answer(home.Christmas_HasUserClaimedAward, (_, { account }) => {
  const mission = missionNow()
  // Without a mission the answer is true, which keeps the invitation away. During one, only
  // donations since its start count, so last year's don't.
  return { HasClaimedAward: !mission || charityOf(account).Donations.some(({ At }) => At >= mission.StartDate) }
})

answer(home.InitiChangeManifest, () => ({}))

for (const endpoint of Object.values(Get_Card_MailingToken_AccountAndVirtual))
  answer(endpoint, (_, { account }) => ({ ...account.MailingTokens, Success: true }))
// There must be a competition marked IsCup, or reading its Id throws.
answer(GetCUPCompetition, (_, { say }) => ({ Competition: { Id: competitionsIn(say).find(({ IsCup }) => IsCup)!.Id } }))
