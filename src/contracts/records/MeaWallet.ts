// The whole contract with the back end, also what this app doesn't read.

import { boolean, list, long, named, record, text, type Attribute } from '../../runtime/record'

// What the phone's wallet for contactless payment answers. It never gives back a whole card number.

export const TypeRec = record({ Name: named('name', text()), Ordinal: named('ordinal', long()) })

/** A text or picture of the card's issuer, in base64. */
export const AssetDataRec = record({ Data: named('data', text()), Height: named('height', long()), Width: named('width', long()),
  Type: named('type', TypeRec) })

/** Whether a card may come into the wallet, and under which terms. */
export const EligibilityReceiptRec = record({ Value: named('value', text()), ValidForMinutes: named('validForMinutes', long()) })
export const DatumRec = record({
  EligibilityReceipt: named('eligibilityReceipt', EligibilityReceiptRec),
  IsSecurityCodeApplicable: named('isSecurityCodeApplicable', boolean()),
  TermsAndConditionsAssetId: named('termsAndConditionsAssetId', text()),
})

/** The card's number and the one that the phone pays with, by their last digits. */
export const TokenInfoRec = record({
  AccountPanSuffix: named('accountPanSuffix', text()),
  DsrpCapable: named('dsrpCapable', boolean()),
  TokenExpiry: named('tokenExpiry', text()),
  TokenPanSuffix: named('tokenPanSuffix', text()),
})

/** What its issuer calls the card. */
export const ProductConfigRec = record({ ProductName: named('productName', text()) })

const card = { Id: named('id', text()), State: named('state', text()), TokenInfo: named('tokenInfo', TokenInfoRec),
  ProductConfig: named('productConfig', ProductConfigRec) }
/** A card that the phone keeps in place of the plastic one. Its state is "ACTIVE" once it can pay. */
export const CardDataRec = record(card)

/** How the issuer makes sure that the card is the cardholder's. */
export const DigitizationAuthenticationMethodRec = record({ Id: named('id', text()), Type: named('type', text()),
  Value: named('value', text()) })
export const Datum2Rec = record({ ...card,
  DigitizationAuthenticationMethods: named('digitizationAuthenticationMethods', list(DigitizationAuthenticationMethodRec)) })

const answer = <T>(Data: Attribute<T>) => record({ State: named('state', text()), Data: named('data', Data) })

export const IDWP_MainStructRec = answer(DatumRec)
export const Asset_StructRec = answer(list(AssetDataRec))
export const DigitizedCard_StructRec = answer(Datum2Rec)
export const Card_StructRec = answer(CardDataRec)
export const CardList_StructRec = answer(list(CardDataRec))
export const ErrorStructRec = record({ State: named('state', text()), ErrorCode: named('errorCode', long()),
  ErrorMessage: named('errorMessage', text()) })

// What it tells when something has happened.

export const CardStateChangeRec = record({
  DigitizationDecision: named('decision', text()),
  DigitizationCardId: named('cardId', text()),
  DigitizationAuthenticationMethodID: named('authenticationMethodId', text()),
})
/** The terminal has taken the payment, or refused it. */
export const TransactionRec = record({ CardId: named('cardId', text()), IsApproved: named('isApproved', boolean()) })
