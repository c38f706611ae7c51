import { Context } from '../contracts/records/tables'
import type { InputsOf, Long, ScreenName } from '../runtime'

type InputName = { [N in ScreenName]: keyof InputsOf<N> }[ScreenName]

/** What is known about a way from a link, a push or content, under all the names that screens have for it. Each takes what it declares. */
const known = ({
  ContextId = 0,
  RelationshipId = 0 as Long,
  StampBookId = 0 as Long,
  GamingCampaignId = 0 as Long,
  IsFromHome = false,
  IsFromGamingArea = false,
  IsFromDeepLink = false,
  Queue = '',
  SelectedRetailStoreId = '',
}) =>
  ({
    ContextId,
    RelationshipId,
    GamingCampaignId,
    IsFromGamingArea,
    IsFromDeepLink,
    IsFromDeeplink: IsFromDeepLink,
    IsFromHome,
    IsFromHomePage: IsFromHome,
    IsFromHomepage: IsFromHome,
    StampBookId,
    Queue,
    SelectedRetailStoreId,
  }) satisfies { [name in InputName]?: unknown }
type Way = Parameters<typeof known>[0]
type Known = ReturnType<typeof known>

/** Where each context leads. */
const places: Record<keyof typeof Context, ScreenName> = {
  home: 'HomePage',
  useCard: 'UseCardCode',
  topUp: 'TopUp',
  savings: 'Dashboard',
  miles: 'MilesStore',
  subscriptions: 'Subscriptions',
  coupons: 'Coupons_List',
  couponStore: 'CouponStore',
  purchases: 'Transactions',
  purchaseRecovery: 'TransactionRecoverySearch',
  paymentCards: 'PaymentCardList',
  contactless: 'NFC_Payment',
  stores: 'Stores',
  turnTickets: 'TurnTicket_List',
  parking: 'ParkingLotHomePage',
  more: 'More',
  account: 'AccountManagement',
  notifications: 'NotificationsList',
  relationships: 'Relationships',
  otherApps: 'OtherApps',
  help: 'Help',
  contacts: 'Contacts',
  communications: 'Communications',
  shop: 'BrevantaOnline',
  quickActions: 'QuickActionsSetup',
  betaProgramme: 'BetaProgram',
  challenges: 'UserChallenges',
  games: 'NewGamingArea',
  roulette: 'Roulette',
  spinDaBottle: 'SpinDaBottle',
  slotMachine: 'SlotMachine',
  scratchCard: 'ScratchCard_Main',
  memoryGame: 'MemoryGame',
  snake: 'Snake',
  saveThePlanet: 'SaveThePlanet',
  footballLeague: 'FootballLeague',
  footballCup: 'FootballLeague',
  charityMission: 'ChristmasMission',
  fashionClub: 'ClubZefi',
  labs: 'BrevantaLabsHome',
  stampBooks: 'StampBookList',
  productTrials: 'ProductExperimentation',
  foodFestival: 'FoodFest_HomePage',
  healthPlan: 'Halvesta',
  luckyCard: 'LuckyCard',
  hatTrick: 'HatTrick',
  adventCalendar: 'XmasCalendar',
}

/** Where a context leads when content names one of its things. */
const details: { [context in keyof typeof Context]?: [ScreenName, 'RelationshipId' | 'StampBookId'] } = {
  relationships: ['RelationshipsDetail', 'RelationshipId'],
  stampBooks: ['StampBookDetail', 'StampBookId'],
}

/** Links and pushes name the screens of the contexts and these, and no others. */
const linked: ScreenName[] = [
  ...Object.values(places),
  'TurnTicket',
  'LuckyCardTermsConditions',
  'ScratchCard_GamePlay',
  'Roulette_QRCode',
  'SlotMachine_NoPlays',
  'SpinDaBottle_NoPlays',
  'ChristmasMission_Detail',
  'NewPaymentMethod_Adyen',
  'EventScreen',
  'FootballLeague_Vouchers',
  'FoodFest_PeddyPapper',
  'FoodFest_Chefs',
  'FoodFest_TicketsDetail',
]

/** The screen of a context, with its inputs; one that we don't know leads home. Which cup is played, only the redirection finds out. */
export function placeOf(ContextId: number, way: Way = {}): [ScreenName, Known] {
  const inputs = known({ ...way, ContextId })
  if (ContextId === Context.footballCup) return ['ContextRedirection', inputs]
  const context = Object.keys(places).find(name => Context[name as keyof typeof Context] === ContextId) as keyof typeof Context | undefined
  const [detail, thing] = details[context!] ?? []
  return [detail && inputs[thing!] ? detail : places[context ?? 'home'], inputs]
}

/**
 * A destination may come in any case and keep a query, of which only a queue and its store count: "TurnTicket?Queue=talho".
 * One that we don't know leads home.
 */
export function linkedPlace(destination: string, way: Way = {}): [ScreenName, Known] {
  const [name, query] = destination.split('?')
  const given = new URLSearchParams(query),
    Queue = given.get('Queue') ?? '',
    SelectedRetailStoreId = given.get('SelectedRetailStoreId') ?? ''
  const screen = linked.find(screen => screen.toUpperCase() === name!.toUpperCase()) ?? places.home
  return [screen, known({ ...way, IsFromDeepLink: true, Queue, SelectedRetailStoreId })]
}

interface Origin {
  IsFromHome?: boolean
  IsFromHomePage?: boolean
  IsFromHomepage?: boolean
  IsFromDeepLink?: boolean
  IsFromMore?: boolean
}

/**
 * Home or Mais, for the way back of a screen that both lead to:
 * `this.backTo(originOf(this.inputs) ?? 'More')`. Nothing where its inputs don't tell.
 */
export function originOf({ IsFromHome, IsFromHomePage, IsFromHomepage, IsFromDeepLink, IsFromMore }: Origin) {
  if (IsFromHome || IsFromHomePage || IsFromHomepage || IsFromDeepLink) return 'HomePage'
  return IsFromMore ? 'More' : undefined
}
