import { Context } from '../contracts/records/tables'
import type { Long } from '../runtime/numbers'
import type { InputsOf, ScreenName } from '../runtime/router'

/** What is known about a way from a link, a push or content. Each screen takes it under the names that it declares. */
const known = ({ ContextId = 0, RelationshipId = 0 as Long, GamingCampaignId = 0 as Long, IsFromHome = false, IsFromGamingArea = false, IsFromDeepLink = false }) => ({
  ContextId, RelationshipId, GamingCampaignId, IsFromGamingArea, IsFromDeepLink, IsFromHome, IsFromHomePage: IsFromHome, IsFromHomepage: IsFromHome,
  /** Content names one stamp book where it would name a partner. */
  StampBookId: RelationshipId,
})
type Way = Parameters<typeof known>[0]
type Known = ReturnType<typeof known>
interface Place { screen: ScreenName; inputs: (keyof Known)[] }

const to = <N extends ScreenName>(screen: N, ...inputs: (keyof InputsOf<N> & keyof Known)[]): Place => ({ screen, inputs })

/** Where each context leads. A line names the screen, and what it wants to know of the way: only inputs that it has. */
const places: Record<keyof typeof Context, Place> = {
  home: to('HomePage'),
  useCard: to('UseCardCode'),
  topUp: to('TopUp'),
  savings: to('Dashboard', 'IsFromDeepLink'),
  miles: to('MilesStore', 'IsFromHome'),
  subscriptions: to('Subscriptions'),
  coupons: to('Coupons_List'),
  couponStore: to('CouponStore', 'IsFromDeepLink', 'IsFromHomepage'),
  purchases: to('Transactions'),
  purchaseRecovery: to('TransactionRecoverySearch'),
  paymentCards: to('PaymentCardList'),
  contactless: to('NFC_Payment'),
  stores: to('Stores'),
  turnTickets: to('TurnTicket_List'),
  parking: to('ParkingLotHomePage'),
  more: to('More'),
  account: to('AccountManagement'),
  notifications: to('NotificationsList'),
  relationships: to('Relationships', 'IsFromHome'),
  otherApps: to('OtherApps'),
  help: to('Help'),
  contacts: to('Contacts'),
  communications: to('Communications'),
  shop: to('BrevantaOnline'),
  quickActions: to('QuickActionsSetup', 'IsFromDeepLink'),
  betaProgramme: to('BetaProgram'),
  challenges: to('UserChallenges'),
  games: to('NewGamingArea', 'IsFromDeepLink'),
  roulette: to('Roulette', 'GamingCampaignId'),
  spinDaBottle: to('SpinDaBottle', 'IsFromGamingArea', 'IsFromDeepLink', 'IsFromHomePage', 'GamingCampaignId'),
  slotMachine: to('SlotMachine', 'IsFromGamingArea', 'IsFromDeepLink', 'IsFromHomePage'),
  scratchCard: to('ScratchCard_Main', 'IsFromHomepage', 'IsFromDeepLink', 'GamingCampaignId'),
  memoryGame: to('MemoryGame', 'IsFromDeepLink', 'GamingCampaignId'),
  snake: to('Snake', 'IsFromHomepage', 'IsFromDeepLink', 'GamingCampaignId'),
  saveThePlanet: to('SaveThePlanet', 'IsFromHomePage'),
  footballLeague: to('FootballLeague', 'IsFromDeepLink', 'IsFromHomepage'),
  footballCup: to('FootballLeague', 'IsFromDeepLink', 'IsFromHomepage'),
  charityMission: to('ChristmasMission', 'IsFromDeepLink', 'IsFromHomepage'),
  fashionClub: to('ClubZefi'),
  labs: to('BrevantaLabsHome', 'IsFromHomepage'),
  stampBooks: to('StampBookList', 'IsFromHome'),
  productTrials: to('ProductExperimentation', 'IsFromHomePage'),
  foodFestival: to('FoodFest_HomePage', 'IsFromDeepLink'),
  healthPlan: to('Halvesta'),
  luckyCard: to('LuckyCard', 'IsFromGamingArea'),
  hatTrick: to('HatTrick', 'IsFromGamingArea'),
}

/** Where a context leads when content names one of its things. */
const details: Partial<typeof places> = {
  relationships: to('RelationshipsDetail', 'RelationshipId', 'IsFromHome'),
  stampBooks: to('StampBookDetail', 'StampBookId', 'IsFromHome'),
}

/** Links and pushes name the screens of the contexts and these, and no others. */
const linked = [
  ...Object.values(places),
  to('LuckyCardTermsConditions', 'IsFromDeepLink'),
  to('ScratchCard_GamePlay', 'IsFromDeepLink'),
  to('Roulette_QRCode'),
  to('SlotMachine_NoPlays', 'IsFromDeepLink'),
  to('SpinDaBottle_NoPlays', 'IsFromDeepLink'),
  to('ChristmasMission_Detail', 'IsFromDeepLink'),
  to('NewPaymentMethod_Adyen', 'IsFromDeepLink'),
  to('EventScreen'),
  to('XmasCalendar'),
  to('FoodFest_PeddyPapper', 'IsFromDeepLink'),
  to('FoodFest_Chefs', 'IsFromDeepLink'),
  to('FoodFest_TicketsDetail'),
]

const withInputs = ({ screen, inputs }: Place, way: Way): [ScreenName, Partial<Known>] =>
  [screen, Object.fromEntries(inputs.map(name => [name, known(way)[name]]))]

/** The screen of a context, with its inputs; one that we don't know leads home. Which cup is played, only the redirection finds out. */
export function placeOf(ContextId: number, way: Way = {}): [ScreenName, Partial<Known>] {
  if (ContextId === Context.footballCup) return ['ContextRedirection', known({ ...way, ContextId })]
  const context = Object.keys(places).find(name => Context[name as keyof typeof Context] === ContextId) as keyof typeof Context | undefined
  return withInputs((way.RelationshipId && details[context!]) || places[context ?? 'home'], way)
}

/** A destination may come in any case and keep a query; one that we don't know leads home. */
export function linkedPlace(destination: string, way: Way = {}): [ScreenName, Partial<Known>] {
  const name = destination.split('?')[0]!.toUpperCase()
  return withInputs(linked.find(({ screen }) => screen.toUpperCase() === name) ?? places.home, { ...way, IsFromDeepLink: true })
}
