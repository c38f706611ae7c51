// The whole contract with the back end, also what this app doesn't read.

import { binary, boolean, date, dateTime, integer, long, record, text } from '../../runtime/record'

/** What the labs store keeps of its clients, their baskets and invoices. Its spelling is the contract. */

const phone = { PhoneCountryCode: text(), PhoneNumber: text() }

/**
 * Spreading `phone` puts its two fields beside `Name`, not in a nested object. A change to `phone`
 * therefore changes each record here that spreads it. The number is a text, which keeps leading
 * zeros and a plus sign.
 */
export const ClientDetailRec = record({ Name: text(), ...phone, CardNumber: text(), IsBlocked: boolean(), BlockedReason: text() })
export const BasketClientRec = record({ ClienteId: text(), Name: text(), ...phone })
/**
 * `InvoiceDoc` carries the document itself, while `InvoiceData2Rec` has only the invoice's number,
 * basket and day.
 */
export const InvoiceSearchInfoRec = record({ InvoiceNumber: text(), InvoiceDoc: binary(), InvoiceStore: text() })
export const ST_TransactionRec = record({ TransactionId: long(), ...phone, VirtualCardNumber: text(), ClienteId: text(), Date: dateTime() })
/**
 * Both ends are points in time, not days, so a code can run out within the day it was made.
 */
export const QRCodesRec = record({ QRCode: text(), ExpirationDate: dateTime(), CreatedAt: dateTime() })
export const ST_BasketStoreRec = record({ CustomerBasketId: text(), StoreCode: text(), StoreName: text() })
export const StoreFilterRec = record({ StoreCode: text(), StoreName: text() })
export const NotificationsRec = record({ Service: text(), Message: text(), ReceiveMessage: text(), Date: dateTime() })
/**
 * `BasketReadyId` is a long and `CustomerBasketId` elsewhere is a text: neither can stand in for
 * the other.
 */
export const BasketDoNotInvoiceRec = record({ ...phone, DoNotInvoiceReasonId: integer(), Reason: text(), BasketReadyId: long(),
  UserId: integer(), BasketDate: date() })
export const InvoiceData2Rec = record({ InvoiceNumber: text(), CustomerBasketId: text(), Date: date() })
export const BlacklistHistoryRec = record({ IsEntry: boolean(), IsExit: boolean(), User: text(), Date: dateTime() })
export const MessageRec = record({ From: text(), To: text(), Body: text() })
/**
 * The basket's head has no phone fields, though its items do. `CustomerBasketId` is the field it
 * shares with them, with `ST_BasketStoreRec` and with `InvoiceData2Rec`.
 */
export const ST_BasketRec = record({ CustomerBasketId: text(), ClienteId: text(), StoreCode: text(), CreatedAt: dateTime() })
export const SearchFiltersRec = record({ StartDate: date(), EndDate: date(), StoreId: text(), IsInvoiced: boolean(),
  DoNotInvoice: boolean(), IsDebtor: boolean() })
export const InvoiceSearchRec = record({ DocPackage: text(), Date: date(), Token: text() })
/**
 * Shares `TransactionId` with `ST_TransactionRec`. `Qty` is a text, so convert it before adding:
 * "2" + "3" gives "23", not 5.
 */
export const ST_TransactionDetailRec = record({ TransactionId: long(), EAN: text(), Qty: text() })
export const ManageUserBlacklistRec = record({ ...phone, Reason: text(), UserId: integer(), BlacklistId: long(),
  IsAddUser: boolean(), IsBlockedInBo: boolean() })

/** What the labs store asks of whoever wants to come in. */
export const CanUseBRVLabsRec = record({
  HasValidCard: boolean(),
  IsBRVPayActive: boolean(),
  IsEletronicInvoiceOn: boolean(),
  ErrorMessage: text(),
  /** It couldn't be found out. */
  IsExceptionError: boolean(),
})

export const ST_BasketItemRec = record({ CreatedAt: dateTime(), ...phone, ClienteId: text(),
  CustomerBasketId: text(), EAN: text(), Qty: text() })
