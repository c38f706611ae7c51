import { dataAction, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, list, text } from '../../runtime/record'
import { PatchPaymentRequestRec } from '../records/CreditCardPlugin_CS'
import { CustomerPreferencesRec, PaymentMethodDTS_ResponseRec } from '../records/CreditCardPlugin_IS'

// The pay service answers each screen and block at an address of its own, and all of them alike.

/** The cards, and what a payment would be charged to now. */
const cardsAt = (place: string) => dataAction(place, 'GetPaymentMethods', {}, {
  PaymentMethodsList: list(PaymentMethodDTS_ResponseRec),
  CustomerPreferences: CustomerPreferencesRec,
  /** Empty without one. */
  ActiveCard: PaymentMethodDTS_ResponseRec,
  CanBrevantaPay: boolean(),
  IfPossibleUseFoodCard: boolean(),
})
export type CardsToPayWith = Awaited<ReturnType<ReturnType<typeof cardsAt>>>

export const longestCardName = 12

/** Names cards, and makes one of them the active one. */
export const patchCardsAt = (place: string) => untilAnswered(serverAction(place, 'Card_PatchList',
  { PatchList: list(PatchPaymentRequestRec), PaymentMethodsList_: list(PaymentMethodDTS_ResponseRec) },
  { IsSuccess: boolean(), PaymentMethodsList: list(PaymentMethodDTS_ResponseRec), IsLastOperationSuccess: boolean() }))

/** Switches the pay service on or off, and the meal card's precedence. Both always travel. */
export const setPreferencesAt = (place: string) => untilAnswered(serverAction(place, 'SetCustomerPreferences',
  { IsActive: boolean(), IfPossibleUseCardFood: boolean() }, { Success: boolean() }))

const widgets = 'Velmora_Home_CW'
const league = 'Velmora/UI_FootballLeague'

/** What a step in which something is paid asks of the pay service, by the area that it belongs to. */
export const TopUpPayment = {
  GetPaymentMethods: cardsAt('Velmora/UI_TopUp/TopUp'),
  Card_PatchList: patchCardsAt(`${widgets}/TopUp/TopUp_SelectCard`),
  SetCustomerPreferences: setPreferencesAt(`${widgets}/TopUp/TopUp_BankCard`),
}
export const ChristmasMissionPayment = {
  GetPaymentMethods: cardsAt('Velmora/UI_ChristmasMission/ChristmasMission_Detail'),
  Card_PatchList: patchCardsAt(`${widgets}/ChristmasMission/ChristmasMission_SelectCard`),
  SetCustomerPreferences: setPreferencesAt(`${widgets}/ChristmasMission/ChristmasMission_BankCard`),
}
const leagueBlocks = {
  Card_PatchList: patchCardsAt(`${league}/FootballLeague_SelectCard`),
  SetCustomerPreferences: setPreferencesAt(`${league}/FootballLeague_BankCard`),
}
const leagueScreen = (name: string) => ({ GetPaymentMethods: cardsAt(`${league}/${name}`), ...leagueBlocks })
export const FootballLeaguePayment = {
  FootballLeague_Detail: leagueScreen('FootballLeague_Detail'),
  FootballLeague_Detail_Voucher: leagueScreen('FootballLeague_Detail_Voucher'),
  FootballLeague_Detail_Membership: leagueScreen('FootballLeague_Detail_Membership'),
  FootballLeague_Detail_Membership_Voucher: leagueScreen('FootballLeague_Detail_Membership_Voucher'),
  FootballLeague_AC_Game_Detail: leagueScreen('FootballLeague_AC_Game_Detail'),
}
export type PaymentCalls = typeof TopUpPayment

/** The account page only asks whether there are any. */
export const AccountPayment = { GetPaymentMethods: dataAction('Velmora/UI_More/AccountManagement', 'GetPaymentMethods', {},
  { HasPaymentMethods: boolean() }) }

const subscription = 'Velmora/UI_More/SubscriptionsDynamic'
/** What a partner's subscription is paid with. */
export const SubscriptionPayment = {
  GetPaymentMethods: dataAction(subscription, 'GetPaymentMethods', {}, { HasBankCard: boolean(), LastFourDigits: text() }),
  GetCustomerPreferences: dataAction(subscription, 'GetCustomerPreferences', {},
    { CustomerPreferences: CustomerPreferencesRec, IsSuccess: boolean(), HasCardKU: boolean() }),
  SetCustomerPreferences: setPreferencesAt(subscription),
}
