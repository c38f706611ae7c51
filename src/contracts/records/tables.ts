/** Small tables whose rows code knows by name. A reference holds a row's number; 0 means none. */

/** Where content, quick actions and help cards lead. The router knows each one's screen. */
export const Context = {
  home: 1,
  useCard: 2,
  topUp: 3,
  savings: 4,
  miles: 5,
  subscriptions: 6,
  coupons: 7,
  couponStore: 8,
  purchases: 9,
  purchaseRecovery: 10,
  paymentCards: 11,
  contactless: 12,
  stores: 13,
  turnTickets: 14,
  parking: 15,
  more: 16,
  account: 17,
  notifications: 18,
  relationships: 19,
  otherApps: 20,
  help: 21,
  contacts: 22,
  communications: 23,
  shop: 24,
  quickActions: 25,
  betaProgramme: 26,
  challenges: 27,
  games: 28,
  roulette: 29,
  spinDaBottle: 30,
  slotMachine: 31,
  scratchCard: 32,
  memoryGame: 33,
  snake: 34,
  saveThePlanet: 35,
  footballLeague: 36,
  footballCup: 37,
  charityMission: 38,
  fashionClub: 39,
  labs: 40,
  stampBooks: 41,
  productTrials: 42,
  foodFestival: 43,
  healthPlan: 44,
  luckyCard: 45,
  hatTrick: 46,
  adventCalendar: 47,
}

/** A destination is a place of the app (a `Context`) or an address. */
export const EndPointType = { internal: 1, external: 2 }

export const CarouselType = { banners: 1, coupons: 2, quickActions: 3, advantages: 4, partnerships: 5 }

export const RelationshipType = { advantages: 1, partnerships: 2 }

export const InformationType = { termsAndConditions: 1, privacyPolicy: 2, balance: 3, coupons: 4, payments: 5, stamps: 6 }

/** Purchases, returns, and both with the group's payment card; what the programme adds to the balance or takes from it. */
export const AccountTransactionType = { compra: 1, devolucao: 2, compraOrbelle: 3, devolucaoOrbelle: 4,
  devolucaoFinOrbelle: 5, credito: 6, debito: 7 }

export const GamingCampaignType = { rouletteEAN: 1, spinDaBottle: 2, memoryGame: 3, scratchCard: 4, slotMachine: 5, rouletteQRCode: 6 }

/** The habits that the sustainability tree knows. A campaign may have others. */
export const EnvironmentalSustainability_Behaviour_Type = { electronicInvoice: 1, couponsByEmail: 2 }

export const ZefiTier = { friend: 1, fan: 2, family: 3 }

/** Where an ad stands. */
export const RetailMedia_Screen = { homepage: 1, coupons: 2, tillCode: 3 } as const
