/** The parts of the cardholder's and the programme's data that the phone asks for one by one, under what a screen can ask for. */
export const dataSetsOf = {
  AccountInfo: ['UserProfile', 'AccountInfo', 'TopUp', 'BetaTesterStatus'],
  /** Some banners promise a coupon, and go when it goes. */
  Vouchers: ['Vouchers', 'CarouselBanners', 'GamingCampaigns', 'Env_Sustainability', 'SoccerLeaguePurchaseGames'],
  Carousels: ['Carousels', 'EndPoints', 'Relationships', 'QuickActions', 'CarouselQuickActions', 'ExternalApps', 'Information',
    'CampaignRatings'],
  CarouselCoupons: ['CarouselCoupons'],
  CarouselBanners: ['CarouselBanners'],
  ContextualHelp: ['ContextualHelp'],
  Insignias: ['Insignias'],
  Stores: ['Stores'],
  Balance: ['Balance'],
  StampsBook: ['StampsBook'],
  Transactions: ['Transactions'],
} as const
export const dataSets = Object.values(dataSetsOf).flat()
export type DataSet = typeof dataSets[number]
