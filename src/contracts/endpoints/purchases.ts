import { aggregate, dataAction, doneOnce, serverAction, untilAnswered } from '../../runtime/endpoint'
import { binary, boolean, date, decimal, integer, list, long, record, text } from '../../runtime/record'
import {
  Campaign_ForsyncRec, Campaign_MoreFeedbackRec, CampaignMoreFeedbackRec, CampaignUserRatingsRec, Sync_VouchersDetailRec,
  TransactionsRec,
} from '../records/Velmora_CS'
import { TransactionDetailRec } from '../records/Velmora_Customers_IS'
import { RatingLogRec } from '../records/Velmora_Logs_CS'

const screenOf = (name: string) => `Velmora/UI_Transactions/${name}`

/** What a receipt says, by which its purchase is found. The number of a purchase on the card is its id. */
const receipt = { TransactionDate: date(), InsigniaId: long(), AuditTrailNumber: text(), TransactionValue: decimal() }
export const ReceiptRec = record(receipt)

/** What can still be done for a purchase. One that is valid and can't be recovered has come up against a limit. */
const recovery = { CanRecoveryTransaction: boolean(), CanRecoveryCupon: boolean(), IsValidTransaction: boolean() }

/** Payments at the labs store that failed. */
export const Get_BVT_LabsFailedTransactions = dataAction(screenOf('Transactions'), 'Get_BVT_LabsFailedTransactions', {},
  { FailedTransactions: list(TransactionsRec) })

/** For a purchase that is on the card. */
export const ValidateRecovery = serverAction(screenOf('Transactions'), 'ValidateRecovery', receipt, recovery)

export const GetTransactionDetail = serverAction('Velmora', 'GetTransactionDetail', { TransactionApiId: text() },
  { Success: boolean(), ErrorMessage: text(), TransactionDetail: TransactionDetailRec })

const detail = screenOf('TransactionDetail')

export const GetRatingLogsByTransactionId = aggregate(detail, 'GetRatingLogsByTransactionId', { TransactionId: text() },
  { List: list(RatingLogRec) })

/** The campaign that asks how this purchase went; without an id there is none. */
export const GetRatingCampaignInfo = dataAction(detail, 'GetRatingCampaignInfo', { TransactionId: text() },
  { ActiveCampaign: Campaign_ForsyncRec })

/** The reasons that go with a score. */
export const GetFeedbackOptions = dataAction(detail, 'GetFeedbackOptions', { TransactionId: text(), CurrentSelectedRating: integer() },
  { ActiveCampaign: Campaign_ForsyncRec, HasFeedbackForGivenRating: boolean() })

const createRatingLogAt = (place: string) =>
  untilAnswered(serverAction(place, 'RatingLog_Create', { Source: RatingLogRec },
    { RatingLogId: long(), Success: boolean(), ErrorMessage: text() }))
export const RatingLog_Create = createRatingLogAt(detail)

/** Gives the invoice at this address, if it is one of the cardholder's own. */
export const GetRequest_Submit = serverAction(detail, 'GetRequest_Submit',
  { URL: text(), Arguments: text(), Timeout: integer(), KeepAlive: boolean() },
  { TextContent: text(), BinaryContent: binary(), BinaryContentType: text() })

export const GetReturnReceipt = dataAction(screenOf('TransactionReturnReceipt'), 'GetReturnReceipt', { TransactionId: text() }, {
  /** The day from which the shop no longer takes the purchase back. */
  DateLimitToReturn: date(),
  /** Its code for the counter, as an SVG picture. */
  Barcode: binary(),
})
export const BinaryToBase64 = serverAction('Velmora_Transactions_CW/Transactions/ReturnReceipt', 'BinaryToBase64',
  { Binary: binary() }, { Base64: text() })

/** For a purchase made without the card. Searches are counted: whoever guesses is soon stopped. */
export const FindTransaction = serverAction(screenOf('TransactionRecoverySearch'), 'ValidateRecovery', receipt, {
  ...recovery,
  RetailStoreName: text(),
  /** The card was shown, or this receipt has put it there. */
  IsOnCard: boolean(),
})

/** The purchase as it is on the card now. */
const recovered = { IsSuccess: boolean(), NewTransactionId: text(), TransactionDetail: TransactionDetailRec, TransactionTypeId: integer(),
  TransactionTypeLabel: text() }

export const AddTransaction = doneOnce(serverAction(screenOf('TransactionRecoveryConfirm'), 'AddTransaction', receipt, recovered))

/** Gives a purchase these coupons, all or none, and puts it on the card if it isn't there. */
export const AssociateAudit = doneOnce(serverAction(screenOf('CouponRecovery'), 'AssociateAudit', { ...receipt, Vouchers: list(text()) }, {
  ...recovered,
  /** False where the purchase can't have one of them. */
  AreVouchersValid: boolean(true),
  /** What the coupons added to the balance. */
  IssuedBalance: decimal(),
  HasIssuedBalance: boolean(),
}))

const area = 'Velmora/UI_Rating/RatingArea'

/** The reasons that go with a score, and how they are asked for. */
export const GetCampaignFeedbackInfo = serverAction(area, 'GetCampaignFeedbackInfo', { CampaignId: long(), GivenRating: integer() },
  { OptionsList: list(Campaign_MoreFeedbackRec), MoreFeedback: CampaignMoreFeedbackRec })

export const RatingLog_Create_Area = createRatingLogAt(area)

/** Keeps how the app was rated. A refusal says why. */
const createAt = (place: string) =>
  serverAction(`Velmora/UI_Rating/${place}`, 'CampaignUserRatings_Create', { CampaingUserRatings: CampaignUserRatingsRec },
    { IsSuccess: boolean(), ErrorMessage: text() })
export const CampaignUserRatings_Create = { APP_CampaignRating: createAt('APP_CampaignRating'),
  Rating_MoreFeedback: createAt('Rating_MoreFeedback') }

/**
 * The coupons that a purchase of this day and brand could have used. `Brand` is a `Code_Upper`. With the number and the sum of its
 * receipt, only those that save something on it.
 */
export const GetRecoveryVouchers = serverAction('Velmora_MCS', 'GetRecoveryVouchers',
  { TransactionDate: date(), Brand: text(), AuditTrailNumber: text(), TransactionValue: decimal() },
  { ListVouchers: list(Sync_VouchersDetailRec) })
