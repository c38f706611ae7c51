/*
 * Describes the More menu as data: seasonal tiles, titled groups of tiles, and plain links with an
 * icon. Each entry carries its name, what a tap does and, where needed, a test of whether it is
 * shown. The screen that draws the menu supplies both sides: a Known for the tests, and itself as
 * MenuSteps for the taps. Most entries go straight to a screen through to(), while a few call a
 * step of the menu.
 */
import type { DataStructure_AppFeaturesRec } from '../../localdb/documents'
import type { Settings } from '../../localdb/settings'
import { Context } from '../../contracts/records/tables'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { type InputsOf, type Logic, type Of, say, type ScreenName, type Transition } from '../../runtime'
import { icon } from '../../ui/icon'
import { HelpIcon } from '../../ui/moreIcons'

/** What decides whether an entry stands in the menu. */
export interface Known {
  features: Of<typeof DataStructure_AppFeaturesRec>
  settings: Settings
  /**
   * Worked out by whoever builds Known; it decides whether the link to the other apps appears.
   */
  hasOtherApps: boolean
  /** The contexts that a quick action leads to now. */
  open: number[]
}

/** Entries that do more than open a screen. */
export interface MenuSteps extends Logic<any> {
  /**
   * These four entries need more than fixed inputs, so the menu carries out the step itself. Their
   * rows below call the method on the menu, which keeps its this.
   */
  GoToQRCode(): unknown
  GoToTurnTicket(): unknown
  GoToYearlyRecap(): unknown
  GoToProductTrials(): unknown
}

export interface Entry {
  /**
   * A function, not a string, so that say() runs when the menu is drawn. A plain string would be
   * fixed when the module loads and would miss a later change of language.
   */
  name(): string
  /** The tap's functionality in the log. An entry without one logs for itself, or not at all. */
  log?: string
  /**
   * The tables are module constants and know no screen, so the menu is handed in at the tap.
   */
  open(menu: MenuSteps): unknown
  /**
   * Entries without this test are meant to stand in the menu at all times, so a caller has to
   * treat a missing test as shown.
   */
  isShown?(known: Known): boolean
}
/** Its picture is one of public/art/. */
type Tile = Entry & { picture: string }

/**
 * Works in two stages: the outer call fixes the screen and its inputs when the table is built, and
 * the function it returns navigates at the tap. N ties the inputs to the screen, so an input that
 * the screen doesn't declare fails to compile.
 */
const to =
  <N extends ScreenName>(screen: N, inputs?: InputsOf<N>, transition?: Transition) =>
  (menu: MenuSteps) =>
    menu.go(screen, inputs, transition)

/** A campaign stands in the menu for as long as the back office offers its quick action. */
const isOpen =
  (context: number) =>
  ({ open }: Known) =>
    open.includes(context)

/** They stand on top, as pictures, while their time has come. */
export const season: Tile[] = [
  {
    // No log here, so the tap itself isn't named in the table. The mission below does have one.
    name: () => say('Calendário de Natal', 'Advent calendar'),
    picture: 'menu/advent',
    open: to('XmasCalendar', { FromMenuMore: true }),
    isShown: isOpen(Context.adventCalendar),
  },
  {
    // The one entry that passes a transition; the others leave the third argument of to() out.
    name: () => say('Missão de Natal', 'Christmas mission'),
    picture: 'menu/mission',
    log: 'Christmas Mission',
    isShown: isOpen(Context.charityMission),
    open: to('ChristmasMission', { IsFromHomepage: false, IsFromDeepLink: false, IsShowActiveFilters: false }, 'None'),
  },
]

/** Everything that has no tab of its own. A new screen is one row. */
export const menu: { title(): string; tiles: Tile[] }[] = [
  {
    title: () => say('Na loja', 'In the store'),
    tiles: [
      { name: () => say('Pagar com QR', 'Pay by QR'), picture: 'menu/qr', open: menu => menu.GoToQRCode() },
      { name: () => say('Lojas', 'Stores'), picture: 'payments/stores', log: 'Stores', open: to('FilterStores') },
      { name: () => say('Tirar senha', 'Queue ticket'), picture: 'menu/queue', open: menu => menu.GoToTurnTicket() },
      {
        name: () => say('Estacionar', 'Parking'),
        picture: 'advantages/parking',
        log: 'Parking',
        open: to('ParkingLotHomePage'),
        // Read from the features on every test, so the tile follows the flag without a change to
        // the table.
        isShown: ({ features }) => features.ParkingLotIsAvailable,
      },
    ],
  },
  {
    title: () => say('Poupar', 'Save'),
    tiles: [
      {
        name: () => say('Carregar', 'Top up'),
        picture: 'advantages/balance',
        log: 'Top-Up',
        open: to('TopUp', { IsFromMore: true, IsRecurrent: false }),
      },
      {
        // The From flags tell the target where it was opened. Here only IsFromMore is true, and
        // the other origins are spelled out as false.
        name: () => say('Poupança', 'Savings'),
        picture: 'menu/savings',
        log: 'Poupanca',
        open: to('Dashboard', { IsFromHomepage: false, IsFromMore: true, IsFromTransactions: false, IsFromDeepLink: false }),
      },
      {
        name: () => say('Loja de cupões', 'Coupon store'),
        picture: 'menu/shop',
        log: 'Coupon Store',
        open: to('CouponStore', { IsFromMore: true, IsFromSnake: false, IsFromDeepLink: false, IsFromHomepage: false }),
      },
      {
        // No RelationshipTypeId is given, so the screen opens on its advantages tab.
        name: () => say('Vantagens e marcas', 'Benefits and brands'),
        picture: 'advantages/exclusive',
        log: 'AdvantagesAndTrademarks',
        open: to('Relationships', { IsFromHome: false }),
      },
      { name: () => say('Selos', 'Stamps'), picture: 'help/stamps', log: 'StampBooks', open: to('StampBookList') },
      { name: () => say('Milhas', 'Miles'), picture: 'advantages/miles', log: 'MilesStore', open: to('MilesStore') },
      {
        name: () => say('Subscri\u00ADções', 'Subscrip\u00ADtions'),
        picture: 'menu/subscription',
        log: 'Subscriptions',
        open: to('Subscriptions'),
      },
      {
        name: () => say('Experi\u00ADmente e ganhe', 'Try and win'),
        picture: 'menu/trial',
        log: 'ProductExperimentation',
        open: menu => menu.GoToProductTrials(),
      },
    ],
  },
  {
    title: () => say('Jogar', 'Play'),
    tiles: [
      { name: () => say('Jogos', 'Games'), picture: 'help/games', log: 'NewGamingArea', open: to('NewGamingArea') },
      {
        name: () => say('Desafios', 'Challenges'),
        picture: 'menu/challenge',
        log: 'Challenges',
        open: to('UserChallenges'),
        isShown: ({ features }) => features.ShowUserChallenges,
      },
      {
        name: () => say('Liga de futebol', 'Football league'),
        picture: 'help/league',
        log: 'FootballLeague',
        open: to('FootballLeague', { IsFromDeepLink: false }),
      },
      {
        // Shown only while the open contexts include foodFestival. With open as [] the tile is
        // left out, though its group remains because other games have no test.
        name: () => say('Caça ao tesouro', 'Treasure hunt'),
        picture: 'menu/hunt',
        log: 'PeddyPaper',
        open: to('FoodFest_PeddyPapper', { IsFromDeepLink: false }),
        isShown: isOpen(Context.foodFestival),
      },
    ],
  },
  {
    title: () => say('Para si', 'For you'),
    tiles: [
      {
        name: () => say('Plano de saúde', 'Health plan'),
        picture: 'partners/halvesta',
        log: 'Halvesta',
        open: to('Halvesta', { IsFromMore: true }),
      },
      { name: () => 'Club Zefi', picture: 'coupons/shirt', log: 'Club Zefi', open: to('ClubZefi', { IsFromMore: true }) },
      { name: () => say('O seu ano', 'Your year'), picture: 'menu/recap', open: menu => menu.GoToYearlyRecap() },
      {
        name: () => 'Brevanta Labs',
        picture: 'menu/labs',
        log: 'BrevantaLabs',
        open: to('BrevantaLabsHome'),
        // Takes nothing from Known: the toggle is looked up each time the test runs, not once at
        // load.
        isShown: () => GetFeatureToggleById('VL_MenuMore_Show_BVTLabs'),
      },
    ],
  },
]

/**
 * Both icons are drawn from path data, here four squares in a grid.
 */
const AppsIcon = icon('M5 5h5v5H5ZM14 5h5v5h-5ZM5 14h5v5H5ZM14 14h5v5h-5Z')
const BetaIcon = icon('M9.5 4h5M10.5 4v5.5L5.5 18a1.3 1.3 0 0 0 1.2 2h10.6a1.3 1.3 0 0 0 1.2-2l-5-8.5V4M8 15h8')

/**
 * These entries carry an Icon component where tiles name a picture, and so they extend Entry
 * directly. The same rules for log, open and isShown apply.
 */
export const links: (Entry & { Icon: typeof HelpIcon })[] = [
  { name: () => say('Ajuda', 'Help'), Icon: HelpIcon, log: 'Help', open: to('Help') },
  {
    name: () => say('Outras apps', 'Other apps'),
    Icon: AppsIcon,
    log: 'OtherApps',
    open: to('OtherApps'),
    isShown: ({ hasOtherApps }) => hasOtherApps,
  },
  {
    name: () => say('Programa beta', 'Beta programme'),
    Icon: BetaIcon,
    log: 'BetaProgram',
    open: to('BetaProgram'),
    // Either flag is enough. Someone with only one of the two set still finds the way to the
    // programme's screen.
    isShown: ({ settings }) => settings.IsBetaTester || settings.IsActiveBetaTester,
  },
]
