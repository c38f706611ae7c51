/*
 * Maps the name of a screen to a function that loads it, for whatever looks a screen up by name.
 * Spreading outside first puts the screens open to anybody in the same table, so a name is found
 * here whichever side of the PIN it lies on. Each function calls import() only when it is called
 * itself, so building the table loads no screen. main.tsx hands the table to the router through
 * its others option and swaps in a changed one during development. Whether a name may be opened is
 * decided there, by mayOpen.
 */
import { outside } from './outside'

/** The one table of screens: each is a chunk of its own. The table itself comes once the PIN screen stands. */
export const screens = {
  ...outside,

  // Start and common
  ContextRedirection: () => import('./ContextRedirection'),
  // Standing here and not in outside is what puts a screen behind the PIN: mayOpen lets such a
  // name through only while isCardholder() is true. Moving an entry to outside opens it to
  // anybody.
  ThemePicker: () => import('../features/common/ThemePicker'),
  LanguagePicker: () => import('../features/common/LanguagePicker'),
  // The headings group the screens by use and don't follow the folders: this one stands with the
  // common screens, yet its code lies under features/more. To find the code of a screen, go by its
  // path.
  EventScreen: () => import('../features/more/EventScreen'),

  // Access
  PhoneCodePicker: () => import('../features/access/PhoneCodePicker'),
  // An access screen that needs a cardholder all the same. signedIn in session.ts calls
  // knowCardholder, so the screens of this group can open once the login is accepted, before enter
  // has made the visitor 'inside'.
  Step1_UserName_V2: () => import('../features/access/Step1_UserName_V2'),
  FirstPinConfiguration: () => import('../features/access/FirstPinConfiguration'),
  TutorialFirstPinConfiguration: () => import('../features/access/TutorialFirstPinConfiguration'),
  CouponsCommunicationChannel_V2: () => import('../features/access/CouponsCommunicationChannel_V2'),
  BrevantaCredentialsEdit: () => import('../features/access/BrevantaCredentialsEdit'),
  SetPin: () => import('../features/access/SetPin'),

  // Home
  HomePage: () => import('../features/home/HomePage'),
  // HomePage above is one of the five names in the router's `lasting` option in main.tsx, with
  // Coupons_List, Transactions, PaymentCardList and More. They are plain strings there, so a key
  // renamed here has to be renamed there too.
  Tutorial: () => import('../features/home/Tutorial'),
  NotificationsList: () => import('../features/home/NotificationsList'),
  QuickActionsSetup: () => import('../features/home/QuickActionsSetup'),

  // Coupons
  Coupons_List: () => import('../features/coupons/wallet/Coupons_List'),
  // The paths are written out as literals because the bundler finds the chunks by reading these
  // calls. A path put together from the name at run time would give it nothing to read.
  CouponDetail: () => import('../features/coupons/wallet/CouponDetail'),
  FilterCoupons: () => import('../features/coupons/wallet/FilterCoupons'),
  ArchivedCoupons: () => import('../features/coupons/wallet/ArchivedCoupons'),
  CouponStore: () => import('../features/coupons/store/CouponStore'),
  Conditions: () => import('../features/coupons/wallet/Conditions'),

  // Card money
  UseCardCode: () => import('../features/card/UseCardCode'),
  // go and the links use the key, not the path. A file can be moved by changing its path here
  // alone, while a new key breaks whatever still names the old one.
  QrCodeConfirmation: () => import('../features/card/QrCodeConfirmation'),
  TopUp: () => import('../features/card/topUp/TopUp'),
  Dashboard: () => import('../features/card/savings/Dashboard'),
  MilesStore: () => import('../features/card/miles/MilesStore'),
  Subscriptions: () => import('../features/card/subscriptions/Subscriptions'),
  SubscriptionsDynamic: () => import('../features/card/subscriptions/SubscriptionsDynamic'),

  // Payment cards
  PaymentCardList: () => import('../features/payments/PaymentCardList'),
  PaymentSettings: () => import('../features/payments/PaymentSettings'),
  NewPaymentMethod_Adyen: () => import('../features/payments/NewPaymentMethod_Adyen'),
  // This name and the one before differ only in their suffix but load two modules, so a change to
  // one screen doesn't reach the other by itself.
  NewPaymentMethod_Adyen_TopUp: () => import('../features/payments/NewPaymentMethod_Adyen_TopUp'),
  NewPaymentMethod_Ku: () => import('../features/payments/NewPaymentMethod_Ku'),
  NewPaymentMethod_NFC: () => import('../features/payments/NewPaymentMethod_NFC'),
  NFC_Payment: () => import('../features/payments/NFC_Payment'),
  Payment: () => import('../features/payments/Payment'),

  // Purchases
  Transactions: () => import('../features/purchases/Transactions'),
  TransactionsFilter: () => import('../features/purchases/TransactionsFilter'),
  TransactionDetail: () => import('../features/purchases/TransactionDetail'),
  TransactionReturnReceipt: () => import('../features/purchases/TransactionReturnReceipt'),
  TransactionShowInvoice: () => import('../features/purchases/TransactionShowInvoice'),
  /** The same, for older links. */
  TransactionShowInvoiceV2: () => import('../features/purchases/TransactionShowInvoice'),
  // The two invoice names above load the same module. import() gives back one instance for one
  // path, so they share its code and any state the module keeps, and a change to that screen shows
  // under both names.
  TransactionRecoverySearch: () => import('../features/purchases/recovery/TransactionRecoverySearch'),
  TransactionRecoveryConfirm: () => import('../features/purchases/recovery/TransactionRecoveryConfirm'),
  CouponRecovery: () => import('../features/purchases/recovery/CouponRecovery'),
  RecoveryCouponDetail: () => import('../features/purchases/recovery/RecoveryCouponDetail'),
  RatingArea: () => import('../features/purchases/ratings/RatingArea'),
  Rating_MoreFeedback: () => import('../features/purchases/ratings/Rating_MoreFeedback'),

  // Stores, queue tickets, parking
  Stores: () => import('../features/stores/finder/Stores'),
  FilterStores: () => import('../features/stores/finder/FilterStores'),
  StoresDetail: () => import('../features/stores/finder/StoresDetail'),
  // A link can carry inputs for its screen: in shell.test.tsx
  // 'TurnTicket?Queue=talho&SelectedRetailStoreId=B3030' leads here with Queue 'talho' and
  // SelectedRetailStoreId 'B3030'. Renaming such an input breaks links just as renaming the key
  // does.
  TurnTicket: () => import('../features/stores/tickets/TurnTicket'),
  TurnTicket_List: () => import('../features/stores/tickets/TurnTicket_List'),
  TurnTicket_Ticket: () => import('../features/stores/tickets/TurnTicket_Ticket'),
  TurnTicket_NoStores: () => import('../features/stores/tickets/TurnTicket_NoStores'),
  ParkingLotHomePage: () => import('../features/stores/parking/ParkingLotHomePage'),
  ParkingLotTimer: () => import('../features/stores/parking/ParkingLotTimer'),
  LicensePlateList: () => import('../features/stores/parking/LicensePlateList'),
  RegisterLicensePlate: () => import('../features/stores/parking/RegisterLicensePlate'),

  // The menu and the account
  More: () => import('../features/more/More'),
  Relationships: () => import('../features/more/Relationships'),
  RelationshipsDetail: () => import('../features/more/RelationshipsDetail'),
  OtherApps: () => import('../features/more/OtherApps'),
  UserChallenges: () => import('../features/more/UserChallenges'),
  AccountManagement: () => import('../features/account/AccountManagement'),
  AccountDetails: () => import('../features/account/AccountDetails'),
  PersonalArea: () => import('../features/account/PersonalArea'),
  BillingData: () => import('../features/account/BillingData'),
  Communications: () => import('../features/account/Communications'),
  BetaProgram: () => import('../features/account/BetaProgram'),
  Help: () => import('../features/more/Help'),
  Contacts: () => import('../features/more/Contacts'),
  InformationDetail: () => import('../features/more/InformationDetail'),
  PublicITab: () => import('../features/more/PublicITab'),
  PublicIframe: () => import('../features/more/PublicIframe'),
  BrevantaOnline: () => import('../features/more/BrevantaOnline'),

  // Games
  NewGamingArea: () => import('../features/games/hub/NewGamingArea'),
  GamingTermsConditions: () => import('../features/games/GamingTermsConditions'),
  Roulette: () => import('../features/games/wheel/Roulette'),
  Roulette_QRCode: () => import('../features/games/wheel/Roulette_QRCode'),
  SpinDaBottle: () => import('../features/games/bottle/SpinDaBottle'),
  // NoPlays and NoCampaigns are screens with names of their own, here and for SlotMachine. Showing
  // one is a move through the router, not a change within the game's first screen.
  SpinDaBottle_NoPlays: () => import('../features/games/bottle/SpinDaBottle_NoPlays'),
  SpinDaBottle_NoCampaigns: () => import('../features/games/bottle/SpinDaBottle_NoCampaigns'),
  SlotMachine: () => import('../features/games/slots/SlotMachine'),
  SlotMachine_Play: () => import('../features/games/slots/SlotMachine_Play'),
  SlotMachine_NoPlays: () => import('../features/games/slots/SlotMachine_NoPlays'),
  SlotMachine_NoCampaigns: () => import('../features/games/slots/SlotMachine_NoCampaigns'),
  ScratchCard_Main: () => import('../features/games/scratch/ScratchCard_Main'),
  ScratchCard_GamePlay: () => import('../features/games/scratch/ScratchCard_GamePlay'),
  LuckyCard: () => import('../features/games/scratch/LuckyCard'),
  // Not the same module as GamingTermsConditions above: these terms lie beside LuckyCard, and a
  // change to one text leaves the other as it was.
  LuckyCardTermsConditions: () => import('../features/games/scratch/LuckyCardTermsConditions'),
  HatTrick: () => import('../features/games/scratch/HatTrick'),
  MemoryGame: () => import('../features/games/memory/MemoryGame'),
  Snake: () => import('../features/games/snake/Snake'),
  Snake_Arena: () => import('../features/games/snake/Snake_Arena'),
  Snake_Arena_Swipe: () => import('../features/games/snake/Snake_Arena_Swipe'),
  SaveThePlanet: () => import('../features/games/tree/SaveThePlanet'),

  // Football league
  FootballLeague: () => import('../features/league/FootballLeague'),
  // Underscores in these long names carry no nesting. The table is flat, and
  // FootballLeague_Detail_Membership_Voucher is found by its whole name, without any look at
  // FootballLeague_Detail.
  FootballLeague_SelectTeam: () => import('../features/league/vouchers/FootballLeague_SelectTeam'),
  FootballLeague_Detail: () => import('../features/league/vouchers/FootballLeague_Detail'),
  FootballLeague_Detail_Voucher: () => import('../features/league/vouchers/FootballLeague_Detail_Voucher'),
  FootballLeague_Detail_Membership: () => import('../features/league/vouchers/FootballLeague_Detail_Membership'),
  FootballLeague_Detail_Membership_Voucher: () => import('../features/league/vouchers/FootballLeague_Detail_Membership_Voucher'),
  FootballLeague_AC_Detail: () => import('../features/league/cup/FootballLeague_AC_Detail'),
  FootballLeague_AC_Detail_Select_SEATS: () => import('../features/league/cup/FootballLeague_AC_Detail_Select_SEATS'),
  FootballLeague_AC_Game_Detail: () => import('../features/league/cup/FootballLeague_AC_Game_Detail'),
  FootballLeague_LandingPage: () => import('../features/league/FootballLeague_LandingPage'),
  // The folders are easily mixed up: FootballLeague_Vouchers and its detail lie under tickets,
  // while the screens under vouchers are the team choice and the FootballLeague_Detail ones.
  FootballLeague_Vouchers: () => import('../features/league/tickets/FootballLeague_Vouchers'),
  FootballLeague_VouchersDetail: () => import('../features/league/tickets/FootballLeague_VouchersDetail'),
  FootballLeague_TicketsDetail: () => import('../features/league/tickets/FootballLeague_TicketsDetail'),

  // Campaigns
  ChristmasMission: () => import('../features/campaigns/charity/ChristmasMission'),
  ChristmasMission_Detail: () => import('../features/campaigns/charity/ChristmasMission_Detail'),
  ChristmasMission_TermsConditions: () => import('../features/campaigns/charity/ChristmasMission_TermsConditions'),
  XmasCalendar: () => import('../features/campaigns/XmasCalendar'),
  ClubZefi: () => import('../features/campaigns/zefi/ClubZefi'),
  BrevantaLabsHome: () => import('../features/campaigns/labs/BrevantaLabsHome'),
  BrevantaLabsSettings: () => import('../features/campaigns/labs/BrevantaLabsSettings'),
  BrevantaLabsTutorial: () => import('../features/campaigns/labs/BrevantaLabsTutorial'),
  // Links are matched to these keys without regard to case: the test has 'STAMPBOOKLIST' lead to
  // StampBookList. Two keys that differ only in case could therefore not be told apart by a link.
  StampBookList: () => import('../features/campaigns/stamps/StampBookList'),
  // Opened with the StampBookId it is to show. A highlight for stamp books leads here when it has
  // one, such as 7, and to the list above when it has only a RelationshipId.
  StampBookDetail: () => import('../features/campaigns/stamps/StampBookDetail'),
  ProductExperimentation: () => import('../features/campaigns/trials/ProductExperimentation'),
  ProductExperimentation_EmptyState: () => import('../features/campaigns/trials/ProductExperimentation_EmptyState'),
  FoodFest_HomePage: () => import('../features/festival/FoodFest_HomePage'),
  FoodFest_PeddyPapper: () => import('../features/festival/FoodFest_PeddyPapper'),
  FoodFest_Chefs: () => import('../features/festival/FoodFest_Chefs'),
  FoodFest_TicketsDetail: () => import('../features/festival/FoodFest_TicketsDetail'),

  // Health
  Halvesta: () => import('../features/health/Halvesta'),
}
