// The whole contract with the back end, also what this app doesn't read.

import { plainDate, today } from '../../../runtime/dates'
import { boolean, dateTime, long, named, record, text } from '../../../runtime/record'

/** What the cardholder shows at the till. */
export const CheckoutCodeStructRec = record({
  CheckoutCode: text(),
  /** The till takes it for so long. */
  CodeExpirationMinute: long(),
  RandomCode: text(),
})

export const MerchantRec = record({
  MerchantName: named('merchantName', text()),
  MerchantTaxId: named('merchantTaxId', text()),
  MerchantPosId: named('merchantPosId', text()),
  MerchantStoreId: named('merchantStoreId', text()),
  MerchandBrand: named('merchantBrand', text()),
})

export const SaleRec = record({
  SaleId: named('saleId', text()),
  /** Euros as a text, which stays as it came: "1234.50", or "1.234,50 €". */
  SaleAmount: named('saleAmount', text()),
  SaleDate: named('saleDate', dateTime()),
})

/** A merchant's sale, as the back end reads it from the code that the cardholder scanned. */
export const QRCodeComercianteRec = record({
  QRCodeIdentifier: named('qrcodeIdentifier', text()),
  Merchant: named('merchant', MerchantRec),
  Sale: named('sale', SaleRec),
  isSubscription: boolean(),
})

export const PurchasePayloadRec = record({
  purchaseId: text(),
  /** "22-12-2026", the day on which the record is made. */
  purchaseDate: { ...text(), fresh: () => plainDate(today()) },
})

export const PaymentPayloadRec = record({
  authorizationToken: text(),
  clientId: text(),
  MerchantPayload: named('merchant', MerchantRec),
  PurchasePayload: named('purchase', PurchasePayloadRec),
  SalePayload: named('sale', SaleRec),
})

export const PaymentRefusedDetailRec = record({ StoreCode: text(), Value: text(), LastFour: text() })
