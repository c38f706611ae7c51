import { Context } from '../contracts/records/tables'
import type { ScreenName } from '../runtime/router'

/** The screen of each context. Links and pushes name the same screens, and only these. */
const screenOfContext: Record<keyof typeof Context, ScreenName> = {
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
}

/** A destination may come in any case and keep a query; one that we don't know leads home. */
export function screenOf(destination: string, contextId = 0): ScreenName {
  const name = destination.split('?')[0]!.toUpperCase()
  const match = Object.entries(screenOfContext).find(([context, screen]) =>
    name ? screen.toUpperCase() === name : Context[context as keyof typeof Context] === contextId)
  return match?.[1] ?? 'HomePage'
}
