/** The parts of the cardholder's and the programme's data that the phone asks for one by one. */
export const dataSets = [
  'Carousels', 'CarouselBanners', 'CarouselCoupons', 'CarouselQuickActions', 'EndPoints',
  'Vouchers', 'Insignias', 'Stores', 'ExternalApps', 'CampaignRatings', 'QuickActions', 'ContextualHelp', 'Information',
  'Relationships', 'StampsBook',
  'Balance', 'Transactions', 'AccountInfo', 'UserProfile', 'TopUp', 'BetaTesterStatus', 'GamingCampaigns',
  'Env_Sustainability', 'SoccerLeaguePurchaseGames',
] as const
export type DataSet = typeof dataSets[number]
