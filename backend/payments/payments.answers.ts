/*
 * Answers the screens that manage payment cards and the steps that pay with them: lists, names,
 * the active card, preferences, the card form and meal cards. The lasting state is
 * paymentsOf(account); answers check their input, change that state and send back
 * methodsOf(account), fresh copies with isExpired worked out anew. Where a step is about to pay,
 * showAuthorization also notes the active card in the session, and a later payment to a merchant
 * charges that one. Several screens share an endpoint of the same shape, so loops register the
 * same answer for them.
 */
import {
  BrevantaPay_Filters,
  BrevantaPay_FiltersRec,
  PaymentCardTypes,
  PaymentTypes,
} from '../../src/contracts/records/CreditCardPlugin_CS'
import * as screens from '../../src/contracts/endpoints/paymentCards'
import * as steps from '../../src/contracts/endpoints/payments'
import * as till from '../../src/contracts/endpoints/till'
import { shut } from '../runtime/accounts'
import { answer } from '../runtime/answer'
import { formFor } from '../development/cardForm'
import type { Account } from '../runtime/cardholder'
import { switches } from '../development/switches'
import { allows, tooOften } from '../runtime/limits'
import { activate, addMethod, authorization, mealCardOf, methodsOf, paymentsOf, removeMethod, showAuthorization } from './payments'

const { TopUpPayment, ChristmasMissionPayment, FootballLeaguePayment, AccountPayment, SubscriptionPayment } = steps
/**
 * FootballLeaguePayment is a group of steps, so its values are spread; the other two are single
 * steps.
 */
const payingSteps = [TopUpPayment, ChristmasMissionPayment, ...Object.values(FootballLeaguePayment)]

for (const { GetPaymentMethods } of payingSteps) {
  answer(GetPaymentMethods, (_, caller) => {
    // More than a read: this sets session.ShownCard to the active card, so what the phone displays
    // and what it is charged with stay the same card.
    const { account } = caller,
      { CanBrevantaPay, ActiveCard } = showAuthorization(caller)
    const CustomerPreferences = paymentsOf(account).Preferences
    return {
      PaymentMethodsList: methodsOf(account),
      CustomerPreferences,
      ActiveCard,
      CanBrevantaPay,
      IfPossibleUseFoodCard: CustomerPreferences.Preferences.IfPossibleUseFoodCard,
    }
  })
}

/** Names and activity only, of cards that are the caller's own; the last change of a card stands. */
for (const { Card_PatchList } of [screens.PaymentCardList, ...payingSteps]) {
  answer(Card_PatchList, ({ PatchList }, { account, session }) => {
    // Each entry is judged and carried out by itself, and a refused one doesn't undo those before
    // it. A good entry followed by a bad one gives IsSuccess false and IsLastOperationSuccess
    // false; the other way round, false and true.
    const done = PatchList.map(({ PaymentMethodId, IsActive, Alias }) => {
      const method = methodsOf(account).find(method => method.PaymentMethodId === PaymentMethodId)
      const name = Alias.trim()
      // The expiry and meal card checks hold just for a card that is to become active. One that
      // has expired while active can still get a new name.
      if (
        !method ||
        name.length > steps.longestCardName ||
        (IsActive && !method.IsActive && (method.isExpired || method.Type === PaymentTypes.Food))
      )
        return false
      // Written to the stored method, because those of methodsOf are copies and a name set there
      // would be lost.
      paymentsOf(account).Methods.find(kept => kept.PaymentMethodId === PaymentMethodId)!.Alias = name
      // activate takes the flag from the other cards. ShownCard moves along, or the next payment
      // from this phone would still be charged to the card shown before.
      if (IsActive) {
        activate(account, PaymentMethodId)
        session.ShownCard = PaymentMethodId
      }
      return true
    })
    // An empty list counts as success in both: every is true of no entries, and at(-1) is
    // undefined, which becomes true.
    return { IsSuccess: done.every(Boolean), IsLastOperationSuccess: done.at(-1) ?? true, PaymentMethodsList: methodsOf(account) }
  })
}

for (const { SetCustomerPreferences } of [screens.PaymentSettings, SubscriptionPayment, ...payingSteps]) {
  answer(SetCustomerPreferences, ({ IsActive, IfPossibleUseCardFood }, caller) => {
    if (switches.IsPaymentServiceDown) return { Success: false }
    const { Preferences } = paymentsOf(caller.account)
    // Switched on, the code at the till pays: not on a phone that its owner no longer has. The others go on with the PIN.
    if (IsActive && !Preferences.IsActive) {
      caller.demandProof('paymentMethods')
      shut(caller.account, caller.session)
    }
    Preferences.IsActive = IsActive
    Preferences.Preferences.IfPossibleUseFoodCard = IfPossibleUseCardFood
    return { Success: true }
  })
}

answer(screens.PaymentCardList.GetBrevantaPayFilters, (_, { say }) => ({
  List: [
    BrevantaPay_FiltersRec({
      Id: BrevantaPay_Filters.Cartoes,
      Label: say('Cartões', 'Cards'),
      IconClass: 'card',
      Order: 1,
      Is_Active: true,
    }),
    BrevantaPay_FiltersRec({
      Id: BrevantaPay_Filters.Preferencias,
      Label: say('Preferências', 'Preferences'),
      IconClass: 'filter',
      Order: 2,
      Is_Active: true,
    }),
  ],
}))

answer(screens.PaymentCardList.GetPaymentMethods, (_, { account }) => {
  // An empty id stands for having no meal card, and HasFoodCard is read from it.
  const CardKUPaymentId = mealCardOf(account)?.PaymentMethodId ?? ''
  return {
    PaymentMethodsList: methodsOf(account),
    CardKUPaymentId,
    CustomerPreferences: paymentsOf(account).Preferences,
    HasFoodCard: CardKUPaymentId !== '',
  }
})

/**
 * Success, not Balance, tells whether the amount may be used: while the service is down, the kept
 * balance is still sent along.
 */
const mealCardBalance = (account: Account) => ({
  Balance: paymentsOf(account).MealCardBalance,
  Success: mealCardOf(account) !== undefined && !switches.IsPaymentServiceDown,
})
answer(screens.PaymentCardList.GetCartaoKUBalance, (_, { account }) => mealCardBalance(account))
answer(till.GetCardKUBalance_, (_, { account }) => {
  const { Balance, Success } = mealCardBalance(account)
  return { KuCardPayment: { Balance, CardType: mealCardOf(account)?.CardType ?? '' }, BalanceSuccess: Success }
})

answer(till.GetCustomerPreferencesAndCards_, (_, { account }) => ({
  CustomerPreferences: paymentsOf(account).Preferences,
  PaymentMethodsList: methodsOf(account),
}))
// authorization and not showAuthorization: asking this leaves session.ShownCard alone.
answer(till.PaymentsAuthorizations, (_, { account }) => authorization(account))

const preferences = (account: Account) => ({ IsSuccess: !switches.IsPaymentServiceDown, HasCardKU: mealCardOf(account) !== undefined })
answer(screens.PaymentSettings.GetCustomerPreferences, (_, { account }) => {
  const { IsActive, Preferences } = paymentsOf(account).Preferences
  return {
    ...preferences(account),
    CustomerPreferences: { IsActive, Preferences, Cards: methodsOf(account), Status: { StatusId: 0, Description: '' } },
  }
})
answer(SubscriptionPayment.GetCustomerPreferences, (_, { account }) => ({
  ...preferences(account),
  CustomerPreferences: paymentsOf(account).Preferences,
}))

// HasBankCard means that a card is active, not that it can pay: ActiveCard is also given when it
// has expired or the service is down.
answer(SubscriptionPayment.GetPaymentMethods, (_, caller) => {
  const { ActiveCard } = showAuthorization(caller)
  return { HasBankCard: ActiveCard !== undefined, LastFourDigits: ActiveCard?.CardNumber }
})
// Counts everything kept, meal cards and expired ones included.
answer(AccountPayment.GetPaymentMethods, (_, { account }) => ({ HasPaymentMethods: methodsOf(account).length > 0 }))

answer(screens.PaymentCardList.Delete_ClientPaymentCard, ({ PaymentMethodId }, { account }) => ({
  Success: removeMethod(account, PaymentMethodId),
}))

for (const { GetAdyenForm } of [screens.NewPaymentMethod_Adyen, screens.NewPaymentMethod_Adyen_TopUp]) {
  answer(GetAdyenForm, ({ IsToPayWith }, caller) => {
    const URLForm = switches.IsPaymentServiceDown ? undefined : formFor(caller, IsToPayWith)
    return { URLForm, IsSuccess: URLForm !== undefined }
  })
}

/** The issuer takes every card whose PIN isn't its refusal. */
const isMealCard = (number: string, pin: string) => /^\d{16}$/.test(number) && /^\d{4}$/.test(pin) && pin !== '0000'
/** Nobody finds out the PIN of a card by trying. */
const mayTry = ({ CardNumber }: Account) => allows(`meal cards of ${CardNumber}`, 10, 60)
/** Its answer was lost, perhaps: the same card again is no second one. */
const hasMealCard = (account: Account, number: string) => mealCardOf(account)?.CardNumber === number.slice(-4)
/**
 * Of the number just the last four digits are kept, and the PIN isn't passed on at all:
 * '0047221083651190' is stored as '1190'.
 */
const mealCard = (number: string) => ({
  Type: PaymentTypes.Food,
  CardType: PaymentCardTypes.Food,
  CardNumber: number.slice(-4),
  CardValidity: '12-2030',
})

answer(screens.NewPaymentMethod_Ku.AddCard_CartaoKu, ({ Card_Number, Card_Pin }, { account, say }) => {
  // Before the other checks, so that sending the same card again neither uses up a try nor is told
  // that there is a meal card already.
  if (hasMealCard(account, Card_Number)) return { Success: true }
  if (mealCardOf(account)) return { ErrorMessage: say('Já tem um cartão refeição.', 'You already have a meal card.') }
  // Counted before the number and PIN are looked at, so that wrong ones use up tries as well.
  if (!mayTry(account)) return { ErrorMessage: tooOften(say) }
  if (!isMealCard(Card_Number, Card_Pin))
    return { ErrorMessage: say('O número ou o PIN não está certo.', 'The number or the PIN isn’t right.') }
  addMethod(account, mealCard(Card_Number))
  return { Success: true }
})

answer(screens.NewPaymentMethod_Ku.Delete_Add_CardKu, ({ Card_Number, Card_Pin, PaymentMethodId }, { account }) => {
  if (hasMealCard(account, Card_Number)) return { Success: true }
  // The order matters here too: a wrong PaymentMethodId costs no try, while a wrong PIN does.
  if (mealCardOf(account)?.PaymentMethodId !== PaymentMethodId || !mayTry(account) || !isMealCard(Card_Number, Card_Pin))
    return { Success: false }
  // The old card goes after the new one is in, and by its id, so a refusal above leaves the
  // cardholder with the card they had.
  addMethod(account, mealCard(Card_Number))
  return { Success: removeMethod(account, PaymentMethodId) }
})
