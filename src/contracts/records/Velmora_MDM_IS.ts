// The whole contract with the back end, also what this app doesn't read.

import { dateTime, integer, list, named, record, text } from '../../runtime/record'
import { asItCame } from './asItCame'
import { ItemLoyaltyCardRec } from './Velmora_Customers_IS'

/** A car that is in a car park now. */
export const ParkingAccessesRec = record({
  TicketId: named('ticketId', text()),
  LicensePlate: named('licensePlate', text()),
  VirtualCardNumber: named('cardNumber', text()),
  EntryDateTime: named('entryDateTime', dateTime()),
  ParkingDescription: named('parkingDescription', text()),
})

/**
 * The names on the way differ from those in code by more than the first letter: `RowIdObject`
 * travels as `rowidObject`, with a small "i".
 */
export const PlateRec = record({
  RowIdObject: named('rowidObject', text()),
  PlateCountryCd: named('plateCountryCd', text()),
  PlateNumber: named('plateNumber', text()),
})

export const RegistrationPlatesRec = record({ PlatesList: named('item', list(PlateRec)) })
export const CustomerPlatesRec = record({ RegistrationPlates: named('registrationPlates', RegistrationPlatesRec) })
/**
 * Three records deep: a first plate "AA" travels as customer, registrationPlates, item[0],
 * plateNumber "AA". Leave out one layer and the plates are no longer where the other side looks.
 */
export const PatchCustomerPlatesRec = record({ CustomerPlates: named('customer', CustomerPlatesRec) })
/**
 * Unlike the plate records above, these fields have no `named`, so they travel with their
 * capitals.
 */
export const PatchPlatesResponseErrorRec = record({ Error: text(), ErrorMessage: text(), OptionalMessage: text() })

// What follows passes between the back end and the register of customers. A list stands there as the `item` of a record.

export const Patch_customerRec = asItCame
/**
 * What stands under `customer` goes through unread, so a change to the e-mail, phone, address or
 * card records below doesn't alter this request.
 */
export const PatchCustomerRequestRec = record({ Patch_customer_new: named('customer', Patch_customerRec) })
export const Patch_emails_itemRec = record({ EmailTypeCd: named('emailTypeCd', text()), Email: named('email', text()) })
export const Patch_emailRec = record({ Patch_emails_item: named('item', list(Patch_emails_itemRec)) })
export const Patch_phones_itemRec = record({ PhoneNo: named('phoneNo', text()), PhoneTypeCd: named('phoneTypeCd', text()) })
export const Patch_phoneRec = record({ Patch_phones_item: named('item', list(Patch_phones_itemRec)) })
export const Patch_addresses_itemRec = record({
  AddressTypeCd: named('addressTypeCd', text()), StreetNm: named('streetNm', text()), PostalCode: named('postalCode', text()),
  Locality: named('locality', text()),
})
export const Patch_addressRec = record({ Patch_addresses_item: named('item', list(Patch_addresses_itemRec)) })
/**
 * Small first letters in code too. `Item_LoyaltyCard_ISRec` has the same two names on the way but
 * capitals in code, so values of the one don't fit the other.
 */
export const Patch_loyaltyCards_itemRec = record({ accountNo: text(), cardNo: text() })
export const Patch_loyaltyCardRec = record({ Patch_loyaltyCards_item_new: named('item', list(Patch_loyaltyCards_itemRec)) })

export const Customer_ISRec = asItCame
export const CustomersRequestRec = record({ Customer: named('customer', Customer_ISRec) })
/**
 * The same object under a second name: a field added to `Patch_emails_itemRec` also turns up in
 * `Email_ISRec`.
 */
export const Item_Email_ISRec = Patch_emails_itemRec
export const Email_ISRec = record({ Item: named('item', list(Item_Email_ISRec)) })
/**
 * Takes over the fields of `Patch_phones_itemRec` and adds two, four in all. The spread runs as
 * the module loads, so that record has to be declared above this one.
 */
export const Item_Phone_ISRec = record({ ...Patch_phones_itemRec.shape, PhoneClassCd: named('phoneClassCd', text()),
  PrefixPhone: named('prefixPhone', text()) })
export const Phone_ISRec = record({ Item: named('item', list(Item_Phone_ISRec)) })
/** Here the street has a capital letter on its way. */
export const Item_Address_ISRec = record({ AddressTypeCd: named('addressTypeCd', text()), StreetNm: text(),
  PostalCode: named('postalCode', text()) })
export const Address_ISRec = record({ Item: named('item', list(Item_Address_ISRec)) })
export const Item_LoyaltyCard_ISRec = record({ CardNo: named('cardNo', text()), AccountNo: named('accountNo', text()) })
export const LoyaltyCard_ISRec = record({ Item: named('item', list(Item_LoyaltyCard_ISRec)) })

// The same with all that the register keeps beside them.

export const Customer_V2Rec = asItCame
export const Customers_V2Rec = record({ Customer: named('customer', Customer_V2Rec) })
/** Its flags and its date are texts. */
export const Item3Rec = record({
  EmailBounceDt: named('emailBounceDt', text()),
  EmailBounceCd: named('emailBounceCd', text()),
  EmailTypeCd: named('emailTypeCd', text()),
  EmailInvalidFlg: named('emailInvalidFlg', text()),
  RowidObject: named('rowidObject', text()),
  EmailCleansingFlg: named('emailCleansingFlg', text()),
  Email: named('email', text()),
})
/**
 * The numbers in the item names follow no order: `Item3Rec` is an e-mail, `Item2Rec` a phone,
 * `ItemRec` an address, `Item4Rec` a loyalty card. Go by the record that wraps them.
 */
export const EmailRec = record({ Item: named('item', list(Item3Rec)) })
export const Item2Rec = asItCame
/**
 * Only the list around the phones is described; each phone in it goes through as it came.
 */
export const PhoneRec = record({ Item: named('item', list(Item2Rec)) })
export const ItemRec = asItCame
export const AddressRec = record({ Item: named('item', list(ItemRec)) })
/**
 * Borrowed from the customers' records, so a field changed there changes here as well.
 */
export const Item4Rec = ItemLoyaltyCardRec
export const LoyaltyCardRec = record({ Item: named('item', list(Item4Rec)) })
export const Item6Rec = record({ CitizenCardId: named('citizenCardId', text()) })
export const CitizenCardRec = record({ Item: named('item', list(Item6Rec)) })
export const Item5Rec = asItCame
export const CustomerFlagRec = record({ Item: named('item', list(Item5Rec)) })

export const ResponseConsentRec = record({ Message: text() })
export const ResponseConsent_ISRec = ResponseConsentRec
/** A code that proves who somebody is: never log or keep it. */
export const Token_ResponseRec = record({
  Code: named('code', text()),
  CreatedOn: named('createdOn', dateTime()),
  ExpirationDate: named('expirationDate', dateTime()),
  CodeType: named('codeType', integer()),
  NrOfValidationsAvailable: named('nrOfValidationsAvailable', integer()),
})
/**
 * Being the same object, it carries the same `Code`, and the rule against logging or keeping it
 * holds under this name too.
 */
export const Token_Response_ISRec = Token_ResponseRec
