import { boolean, date, dateTime, integer, long, text } from '../../runtime/record'
import { indexed, own, reference, rounded, unique } from '../columns'
import { entity } from '../entity'

/** The signed-in user, one row; none before the first sign-in. */
export const LocalUserInfo = entity('LocalUserInfo', {
  Id: long(),
  PhoneNumber: unique(text()),
  /** "Undefined" until a name is given. */
  UserProfile_UserName: text(),
  UserProfile_UserId: text(),
  UserProfile_ExternalPhoto: boolean(),
  UserProfile_Email: text(),
  UserProfile_PostalCode: text(),
  UserProfile_PhoneNumber: text(),
  UserProfile_DeviceId: text(),
  /** One that begins with 225 is itself the account number. */
  CardNumber: long(),
  UserProfile_VirtualCardNumbe: long(),
  UserProfile_BlockedWrongPin: boolean(),
  HasOfflineChanges: own(boolean()),
  AllowAccessLocation: own(boolean()),
  LocationAccessChangedAt: own(date()),
  UserProfile_PhoneCountry: text(),
})

/** The holder of the card account, one row. */
export const LocalAccountInfo = entity('LocalAccountInfo', {
  Id: long(),
  AccountAddress: text(),
  AccountNumber: unique(long()),
  City: text(),
  DateOfBirth: date(),
  Email: text(),
  FamilySize: integer(),
  PhonePrefix: text(),
  MobilePhoneNumber: text(),
  Name: text(),
  PhoneNumber: text(),
  PostalCode: text(),
  Sex: text(),
  UrlPortalSite: text(),
  HasOfflineChanges: own(boolean()),
  /** Names the customer towards the message hub and at the car park's gate. */
  MailingToken: own(text()),
})

export const LocalAccountBalanceItem = entity('LocalAccountBalanceItem', {
  Id: long(),
  Code: text(),
  Description: text(),
  DescriptionEN: text(),
  Value: rounded(5),
})

/** The parts of the balance that can only be spent until a day, or from a moment on: those have more than is usable. */
export const LocalAccountBalanceItemsDetail = entity('LocalAccountBalanceItemsDetail', {
  Id: long(),
  Code: text(),
  Description: text(),
  DescriptionEN: text(),
  Amount: rounded(5),
  AmountUseable: rounded(5),
  Date: dateTime(),
})

/** Purchases, returns and other movements of the account. */
export const LocalTransaction = entity('LocalTransaction', {
  Id: long(),
  Date: date(),
  Amount: rounded(5),
  TransactionApiId: indexed(text()),
  RetailStoreId: text(),
  TransactionTypeLabel: text(),
  TransactionTypeId: reference(integer()),
  TransactionReason: text(),
  PosID: text(),
  Rating: rounded(1),
  Message: text(),
})

/** The purchases that were opened, one row each. */
export const LocalTransactionDetail = entity('LocalTransactionDetail', {
  Id: long(),
  Amount: rounded(5),
  CardNumber: text(),
  RetailStoreId: text(),
  RetailStoreName: text(),
  TransactionDate: dateTime(),
  TransactionType: text(),
  EarnedAmount: rounded(5),
  UsedAmount: rounded(5),
  TransactionApiId: unique(text()),
  TransactionUrlPdf: text(),
  UpdatedAt: dateTime(),
  ReasonCode: text(),
  ReasonCodeDesc: text(),
  UsedOrbelleToPay: boolean(),
  DocumentId: text(),
})

/** What the programme saved the customer, by store brand and period. */
export const LocalSavings = entity('LocalSavings', {
  Id: long(),
  InsigniaCode: text(),
  When: text(),
  Amount: rounded(5),
})

export const LocalTopUp = entity('LocalTopUp', {
  Id: long(),
  TopUpLevelCode: text(),
  TopUpEndDate: date(),
  IsRecurrent: boolean(),
  Value: integer(),
})
