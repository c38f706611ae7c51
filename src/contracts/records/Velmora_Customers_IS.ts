// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, dateTime, decimal, list, long, named, record, text } from '../../runtime/record'
import { asItCame } from './asItCame'

/** One purchase in full. */
export const TransactionDetailRec = record({
  Amount: decimal(),
  CardNumber: text(),
  RetailStoreID: text(),
  RetailStoreName: text(),
  TransactionDate: dateTime(),
  TransactionType: text(),
  /** What it added to the balance. */
  EarnedAmount: decimal(),
  /** What it took from the balance. */
  UsedAmount: decimal(),
  /** Where its invoice lies; empty where there is none. */
  LinkToReceptOnlinePDF: text(),
  ReasonCodeDesc: text(),
  UsedOrbelleToPay: boolean(),
  /** The invoice's number. */
  DocumentId: text(),
  /** Not blank once the purchase was recovered: its coupons are settled. */
  AuditRetour: named('auditretour', text()),
})

// What follows passes between the back end and its customer service, which writes amounts, numbers and most dates as texts.

export const PMRRec = record({ Type: named('type', text()), Amount: named('amount', text()), AmountOld: named('amountOld', text()),
  AmountNew: named('amountNew', text()) })
export const PromotionsDetailItemRec = record({ Promotion: named('promotion', text()), Amount: named('amount', text()) })
export const BalanceRec = record({
  TotalAmount: named('totalAmount', text()),
  TotalEarnedOnCard: named('totalEarnedOnCard', text()),
  DiscountPromise: named('discountPromise', text()),
  CardValue: named('cardValue', text()),
  BalanceDetails: named('balanceDetails', list(PMRRec)),
  PromotionsDetails: named('promotionsDetails', list(PromotionsDetailItemRec)),
})

/** A part of the balance that can only be spent within its dates. */
export const PMDRec = record({
  Type: named('type', text()),
  StartDate: named('startDate', text()),
  EndDate: named('endDate', text()),
  AmountObtained: named('amountObtained', text()),
  AmountDebited: named('amountDebited', text()),
  AmountAvailable: named('amountAvailable', text()),
  AmountExpired: named('amountExpired', text()),
})
export const GetObtainBalancesDatedResponseRec = record({
  TotalAmountObtained: named('totalAmountObtained', text()),
  TotalAmountDebited: named('totalAmountDebited', text()),
  TotalAmountAvailable: named('totalAmountAvailable', text()),
  TotalAmountExpired: named('totalAmountExpired', text()),
  BalanceDetails: named('balanceDetails', list(PMDRec)),
})

export const TIKRec = record({ Type: named('type', text()), Amount: named('amount', text()), AmountUseable: named('amountUseable', text()),
  UpdateDate: named('updateDate', text()) })
export const CPTItemRec = record({ Key: named('key', text()), Old: named('old', text()),
  Get: named('get', text()), New: named('new', text()) })
export const CPTRec = record({ CPT: list(CPTItemRec) })
export const AMORec = asItCame
export const ADVANTAGERec = record({ ADVANTAGE: list(AMORec) })
export const GetMinimumGuaranteedDiscountResponseRec = record({
  Code: named('code', text()),
  EndBalance: named('endBalance', text()),
  StartBalancePeriod: named('startBalancePeriod', date()),
  EndBalancePeriod: named('endBalancePeriod', date()),
  Chain: named('chain', text()),
})

export const ItemLoyaltyCardRec = record({
  CardNo: named('cardNo', text()),
  RowidObject: named('rowidObject', text()),
  AccountNo: named('accountNo', text()),
  OrbelleLoyaltyNo: named('orbelleLoyaltyNo', text()),
  MailingToken: named('mailingToken', text()),
})
export const LoyaltyCardRec = record({ Item: named('item', list(ItemLoyaltyCardRec)) })
export const CardAssociationRec = record({ associationKey: text(), virtualCardNumber: named('cardNumber', text()) })
export const CardNumber_IS_CustomersRec = record({ CardNumber: named('card', text()) })
export const CheckoutCodeResponseRec = record({
  CheckoutCode: named('checkoutCode', text()),
  CardNumber: named('cardNumber', text()),
  AssociationKey: named('associationKey', text()),
  ExpiredDate: named('expiredDate', dateTime()),
  RandomCode: text(),
})

/** An article of a purchase. */
export const LineItemRec = record({
  PosLineNumber: named('posLineNumber', text()),
  ArticleType: named('articleType', text()),
  ArticleCode: named('articleCode', text()),
  ArticleCodeFamily: named('articleCodeFamily', text()),
  Quantity: named('quantity', text()),
  TotalLinePV: named('totalLinePV', text()),
  Vat: named('vat', text()),
  Info: named('info', text()),
})
export const PaymentLineItemRec = record({ Code: named('code', text()), Amount: named('amount', decimal()) })
export const PAYMENTMODEItemRec = record({ Code: named('code', text()), Value: named('value', text()),
  ReasonCode: named('reasonCode', text()), SiteCode: named('sitecode', text()) })
export const CARD3Rec = record({ Code: named('code', text()), Name: named('name', text()), Account: named('account', text()),
  Binid: named('binid', text()) })
export const INFO2Rec = record({
  Trt: named('trt', text()), Agr: named('agr', text()), Imp: named('imp', text()), Exp: named('exp', text()),
  Flg: named('flg', text()), Tps: named('tps', text()),
})

export const VouchersRec = record({ Code: named('code', text()) })
export const PublicVoucherItemRec = record({ VoucherId: named('voucherId', text()), PromotionId: named('promotionId', text()) })

/** The coupons of a card whose holder hasn't signed in yet. */
export const RealRec = asItCame
export const Result4Rec = record({ BalanceValue: decimal(), CouponList: list(RealRec),
  IsRebateAuthorized: named('isRebateAuthorized', boolean()) })
export const PreLoggedCouponsRec = record({ Code: long(), Message: text(), Result: Result4Rec })

/** Gives coupons to a purchase that is done. */
export const AssociateAuditVoucherRec = record({ VoucherId: named('voucherId', text()) })
export const AssociateAuditRequestRec = record({
  CardNumber: text(),
  TransactionId: text(),
  TransactionDate: named('transactionDate', date()),
  Vouchers: named('vouchers', list(AssociateAuditVoucherRec)),
})
export const AssociateAuditResponseRec = record({ TrxId: named('trxId', text()), IssuedBalance: named('issuedBalance', long()) })
export const AssociateAuditResponseItemRec = record({ Num: named('num', text()) })

export const EventProcessingDatumItemRec = asItCame
export const EventProcessingPayloadRec = record({
  Flow: named('flow', text()),
  Data: named('data', list(EventProcessingDatumItemRec)),
  EventReceivedDate: named('eventReceivedDate', dateTime()),
  EventReceivedTimestamp: named('eventReceivedTimestamp', long()),
})
export const EventProcessingRequestRec = record({
  Entity: named('entity', text()),
  Version: named('version', text()),
  Timestamp: named('timestamp', long()),
  payload: EventProcessingPayloadRec,
  Status: named('status', text()),
})
export const EventProcessingResponseRec = record({
  Successfuldeliveries: named('Successful deliveries', long()),
  Faileddeliveries: named('Failed deliveries', long()),
  Details: list(EventProcessingRequestRec),
})

export const CreateUserProfileRequestRec = record({ Name: text(), ExternalPhoto: boolean(), UserInfo: named('userInfo', text()) })
export const GetUserprofilesResponseRec = record({
  UserId: named('userId', text()),
  Name: named('name', text()),
  ExternalPhoto: named('externalPhoto', boolean()),
  UserHasImage: named('userHasImage', boolean()),
  UserHasProfileComplete: named('userHasProfileComplete', boolean()),
  UserInfo: named('userInfo', text()),
})
export const UpdateAccountInfoRec = asItCame
/** What is printed on the card. */
export const PutCustomerNameRequestRec = record({ CARD_FNAME: text(), CARD_NAME: text(), ALIAS: text() })

/** Carries a meal card's secret code: never log or keep it. */
export const RegisterCartaoKURec = record({
  ClientId: named('clientId', text()), ClientToken: named('clientToken', text()), Number: named('number', text()),
  Clavis: named('clavis', text()), Range: named('range', text()),
})

export const ResponseConsentRec = record({ Message: text() })
export const DescriptionExtended2Rec = record({ Message: text(), Title: text() })
