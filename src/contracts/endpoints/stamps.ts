import { doneOnce, serverAction, withFreshPin } from '../../runtime/endpoint'
import { boolean, integer, long, text } from '../../runtime/record'

const detail = 'Velmora/UI_StampBooks/StampBookDetail'

/** Turns a full book into its award. `ErrorMessage` is for the log, `FriendlyErrorMessage` for the cardholder. */
export const RedeemStampBook = doneOnce(serverAction(detail, 'RedeemStampBook', { StampsBookCampaignId: long() }, {
  Success: boolean(),
  ErrorMessage: text(),
  FriendlyErrorMessage: text(),
  /** The coupon that pays the award, and the brand among whose coupons it lies. */
  CouponId: text(),
  InsigniaId: long(),
}))

/** Another cardholder, by telephone or by card. */
const receiver = { CountryCode: text(), PhoneNumber: text(), BrevantaCard: text() }

/** Whether somebody can be given stamps; if not, the cardholder reads why, before they are asked for anything. */
export const CheckStampsReceiver = serverAction(detail, 'CheckStampsReceiver', receiver, { FriendlyErrorMessage: text() })

/** Gives stamps to another cardholder. What that one then has is their own business. */
export const OfferStamps = withFreshPin('stamps', doneOnce(serverAction(detail, 'OfferStamps',
  { StampsBookCampaignId: long(), Stamps: integer(), ...receiver },
  { Success: boolean(), FriendlyErrorMessage: text() })))
