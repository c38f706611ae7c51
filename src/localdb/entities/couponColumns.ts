import { boolean, date, text } from '../../runtime/record'
import { indexed, reference, rounded } from '../columns'

/** What every table of coupons has of them. Home's rows take these columns over from `LocalVoucher` by themselves. */
export const couponColumns = {
  StartDate: date(),
  VoucherId: text(),
  DueDate: date(),
  Amount: rounded(5),
  Type: text(),
  CouponType: text(),
  Description: text(),
  DescriptionExtTitle: text(),
  DescriptionMessage: text(),
  CouponTitle: text(),
  IsRebateAuthorized: boolean(),
  InsigniaId: indexed(reference()),
  DiscountPath: text(),
  IsVariableValue: boolean(),
  Discont_SymbolImagePath: text(),
}
