/*
 * Lets the cardholder start a top-up, change or stop its renewal, and see what it brings. The
 * offer is worked out anew for each request, and what the phone sends is held against it before
 * any money moves. Changes to a renewal are written straight into the running top-up. The
 * remaining answers show the balance, split into all and useable, and the badges with their
 * winnings.
 */
import * as server from '../../src/contracts/endpoints/topUp'
import { BalanceItemsDetailRec } from '../../src/contracts/records/Velmora_CS'
import { answer } from '../runtime/answer'
import { authorization } from '../payments/payments'
import { useableBalance, waitingBalance, wholeBalance } from './balance'
import { topUpBadges } from './topUp.content'
import { beginTopUp, offerOf, refusedRenewal, runningTopUp } from './topUp'

answer(server.GetTopUp, (_, { account }) => {
  const running = runningTopUp(account)
  const Offer = offerOf(account)
  return {
    IsTop5V2: Offer.Level === 'TOP5V2',
    IsTop5_Euro: Offer.Level === 'TOP5EURO',
    IsInResume_: running !== undefined,
    ActiveSubscription: running,
    RefusedRenewal: refusedRenewal(account),
    Offer,
  }
})

// The date is that of the last waiting part in the list, and is undefined when nothing waits.
answer(server.GetBalanceDetails, (_, { account }) => ({
  BalanceDetails_List: BalanceItemsDetailRec({
    Amount: wholeBalance(account),
    AmountUseable: useableBalance(account),
    Date: waitingBalance(account).at(-1)?.From,
  }),
}))

/**
 * Whole euros only, with both limits included. NaN and fractions fail the first test.
 */
const isLoadable = (amount: number, { Least, Most }: server.Offer) => Number.isInteger(amount) && amount >= Least && amount <= Most

answer(
  server.Create_Subscriptions,
  ({ TopUP_CreateSubscriptions: { Level, Level_code, Amount, Recurring } }, { account, session, say }) => {
    // Comes first, so a request that is sent twice meets the top-up begun by the first and isn't
    // charged again.
    if (runningTopUp(account))
      return {
        ErrorMessage: say(
          'Esta conta já tem um carregamento ativo. Não foi cobrado nada.',
          'This account already has a running top-up. Nothing was charged.',
        ),
      }
    const offer = offerOf(account)
    // The phone sends back the level and winnings it showed. If either differs from the offer of
    // this moment, the cardholder agreed to something else and is asked to look again. An amount
    // without a badge has to come with an empty code.
    const isAsPromised = Level === offer.Level && Level_code === (server.badgeFor(offer, Amount)?.Winnings ?? '')
    if (!isAsPromised || !isLoadable(Amount, offer))
      return {
        ErrorMessage: say(
          'A oferta mudou. Veja o que há agora: não foi cobrado nada.',
          'The offer has changed. See what there is now: nothing was charged.',
        ),
      }
    // Left until last, as it is the step that charges the card.
    if (!beginTopUp(account, Amount, Recurring, session.ShownCard))
      return {
        ErrorMessage: say(
          'O cartão não foi aceite. Não foi cobrado nada: tente com outro.',
          'The card wasn’t accepted. Nothing was charged: try another one.',
        ),
      }
    return { Success: true }
  },
)

answer(server.Edit_Subscriptions, ({ ValueSelected, IsRecurrent }, { account, say }) => {
  const running = runningTopUp(account)
  // A top-up marked as another's can be seen but not changed from here. The new amount has to fit
  // the offer of today, not the one it was begun with.
  if (!running || running.IsOfAnother || !isLoadable(ValueSelected, offerOf(account)))
    return {
      Message: say(
        'Não foi possível alterar a renovação. Volte a abrir esta página e veja como está.',
        'The renewal couldn’t be changed. Open this page again and see how it stands.',
      ),
    }
  // Only asked when the renewal is to stay on, so it can be turned off even without a card that
  // pays.
  if (IsRecurrent && !authorization(account).CanBrevantaPay)
    return {
      Message: say('A renovação precisa de um cartão bancário válido.', 'The renewal needs a valid bank card.'),
    }
  Object.assign(running, { Amount: ValueSelected, Recurring: IsRecurrent })
  return { Success: true }
})

answer(server.Cancel_Subscriptions, (_, { account, say }) => {
  const running = runningTopUp(account)
  if (!running || running.IsOfAnother)
    return {
      Message: say(
        'Não foi possível desativar a renovação. Volte a abrir esta página e veja como está.',
        'The renewal couldn’t be turned off. Open this page again and see how it stands.',
      ),
    }
  // Only the renewal stops. The top-up keeps running, so a new one can't be started beside it yet.
  running.Recurring = false
  return { Success: true }
})

answer(server.TopUp_ResumeContainer.GetTopUpBadgeImageById, ({ BadgeId }) => ({
  List: topUpBadges.filter(({ Id }) => Id === BadgeId).map(TopUpBadgeImages => ({ TopUpBadgeImages })),
}))

answer(server.TopUp_ResumeContainer_T5V2.GetTopUpBadgeImageById, (_, { account }) => {
  const running = runningTopUp(account)
  if (!running) return {}
  // What the running period brings goes by the badge it was begun with.
  const Winnings = topUpBadges.find(({ Id }) => Id === running.BadgeId)?.Winnings ?? ''
  // What the renewal would bring goes by the present offer and amount, which may have been edited
  // since. Without a renewal there is nothing to come.
  const next = running.Recurring ? (server.badgeFor(offerOf(account), running.Amount)?.Winnings ?? '') : ''
  // Pending winnings are named only when they differ from the present ones.
  return { Winnings, Winnings_Pending: next === Winnings ? '' : next }
})
