import { serverAction } from '../../runtime/endpoint'
import { boolean, date, dateTime, list, orElse, record, text } from '../../runtime/record'
import { Sync_SoccerLeaguePurchaseGamesRec } from '../records/SoccerLeague_CS'
import { Sync_Selective_Carousels_CSRec } from '../records/Velmora_AppCarousels_CS'
import { ifSent, Sync_Selective_CSRec, Sync_VouchersDetailRec, UserProfileRec } from '../records/Velmora_CS'
import { Sync_Selective_Env_SustainabilityRec, Sync_Selective_Gaming_CSRec } from '../records/Velmora_Gaming_CS'
import { SavingsRec } from '../records/Velmora_Users_CS'
import { Sync_CMS_CSRec } from '../records/VelmoraBOCMS_CS'

/** The parts of the cardholder's and the programme's data that the phone asks for one by one. */
export const dataSets = [
  'Carousels', 'CarouselBanners', 'CarouselCoupons', 'CarouselQuickActions', 'EndPoints',
  'Vouchers', 'Insignias', 'Stores', 'ExternalApps', 'CampaignRatings', 'QuickActions', 'ContextualHelp', 'Information', 'Relationships', 'StampsBook',
  'Balance', 'Transactions', 'AccountInfo', 'UserProfile', 'TopUp', 'BetaTesterStatus', 'GamingCampaigns', 'Env_Sustainability', 'SoccerLeaguePurchaseGames',
] as const
export type DataSet = typeof dataSets[number]

/** Asks for a data set and names the version that the phone holds; empty for none. */
export const Sync_ControlRec = record({ DataSet: text(), LastSyncGUID: text() })

/** Answers every asked-for set at once. A set whose version the phone holds may come without its rows. */
export const Sync_Selective = serverAction('Velmora_MCS', 'Sync_Selective', { Sync_Control: list(Sync_ControlRec) }, {
  Sync_Selective_CS: orElse(Sync_Selective_CSRec, () => Sync_Selective_CSRec.read({})),
  Sync_Selective_Carousels_CS: Sync_Selective_Carousels_CSRec,
  Sync_Selective_CMS_CS: ifSent(Sync_CMS_CSRec),
  Sync_Selective_Gaming_CS: ifSent(Sync_Selective_Gaming_CSRec),
  Sync_Selective_Env_Sustainability: ifSent(Sync_Selective_Env_SustainabilityRec),
  Sync_SoccerLeaguePurchaseGames: ifSent(list(Sync_SoccerLeaguePurchaseGamesRec)),
  ServerDateTime: dateTime(),
  /** The coupons were fetched in this call. */
  VouchersCalled: boolean(),
  IsBlockedCardOrAccount: boolean(),
  /** Without it, `IsBlockedCardOrAccount` says nothing. */
  CheckedBlockedStatusWithSuccess: boolean(),
  TEMP_ShowExtraLogs: boolean(),
  LoginCredentials_ShowExtraLogs: boolean(),
  Splash_ShowExtraLogs: boolean(),
})

/** The coupons that a purchase made without the card can still get. `Brand` is a `Code_Upper`. */
export const GetRecoveryVouchers = serverAction('Velmora_MCS', 'GetRecoveryVouchers', { TransactionDate: date(), Brand: text() }, { ListVouchers: list(Sync_VouchersDetailRec) })

/** What the programme saved the customer, by store brand and month. */
export const Get_Savings_LM = serverAction('Velmora_MCS', 'Get_Savings_LM', {}, { Success: boolean(true), Savings: list(SavingsRec) })

/** One option of a drop-down list, which travels as a list of `OptionsRec`. */
export const SelectRec = record({ Code: text(), Value: text() })
export const OptionsRec = record({ X_COMBO: SelectRec })

/** What checking a field of a form gave. */
export const InputValidationsRec = record({ Valid: boolean(true), ValidMessage: text() })

/** An error whose code is a text. */
export const TextTextRecord = record({ ErrorCode: text(), ErrorMessage: text() })

/** The account joins or leaves the beta programme; `Message` is the reason. */
export const ActivateBetaStatus = serverAction('Velmora_MCS', 'ActivateBetaStatus', { Message: text() }, { IsSuccess: boolean() })
export const InactivateBetaStatus = serverAction('Velmora_MCS', 'InactivateBetaStatus', { Message: text() }, { IsSuccess: boolean() })

/** Keeps what the cardholder changed in the profile; with `UpdateMDMProfile`, also in the customer's master data. */
export const UpdateUserProfile = serverAction('Velmora_MCS', 'UpdateUserProfile', { UserProfile: UserProfileRec, UpdateMDMProfile: boolean() },
  { Success: boolean(), ErrorMessage: text() })

/** How the cardholder opens the app: "FaceID", "Fingerprint" or "No BiometricType". */
export const SetProfileBiometric = serverAction('Velmora_MCS', 'SetProfileBiometric', {
  UseBiometric: boolean(),
  BiometricType: text(),
  /** The phone's answer to the challenge for a new key, which opens the app in place of the PIN. */
  NewKey: text(),
}, { IsSuccess: boolean() })
