import { boolean, decimal, dateTime, long, record, text } from '../runtime/record'

/** The back office's orders for an account. */
export const OperationsFlagsBackOfficeRec = record({
  ResetPin: boolean(),
  UnassociateCard: boolean(),
  RemoveAccount: boolean(),
  UnblockNumber: boolean(),
})

/** Stops an app version that the back end no longer accepts. */
export const Sync_AppVersionRec = record({
  Locked: boolean(),
  LokedMessage: text(),
  GoToStore: boolean(),
  GoToUrl: text(),
  LockedTitle: text(),
  IsShowButton: boolean(),
})

/** What the cardholder shows at the till. */
export const CheckoutCodeStructRec = record({
  CheckoutCode: text(),
  CodeExpirationMinute: long(),
  RandomCode: text(),
})

export const BalanceItemsDetailRec = record({
  Code: text(),
  Description: text(),
  DescriptionEN: text(),
  Amount: decimal(),
  AmountUseable: decimal(),
  Date: dateTime(),
})
