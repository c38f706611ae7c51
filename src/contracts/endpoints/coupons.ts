import { serverAction } from '../../runtime/endpoint'
import { integer, text } from '../../runtime/record'

/** What a product check found; anything else is no answer. */
export const ProductPopupType = { valid: 1, notValid: 2, notFound: 3 }

/** Whether the coupon takes something off the product with this barcode. */
export const CheckProduct = serverAction('Velmora/UI_Coupons/CouponDetail', 'CheckProduct', { CouponId: text(), Barcode: text() },
  { ProductPopupType: integer() })
