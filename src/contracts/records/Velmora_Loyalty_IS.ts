// The whole contract with the back end, also what this app doesn't read.

import { binary, boolean, date, dateTime, decimal, integer, list, long, named, record, text } from '../../runtime/record'
import { asItCame } from './asItCame'

/** Through which channels the programme may reach the cardholder. */
export const ContactPreferencesGet_ChannelRec = record({
  Allows_email: named('allows_email', boolean()),
  Allows_address: named('allows_address', boolean()),
  Allows_phone: named('allows_phone', boolean()),
  Allows_mobile_phone: named('allows_mobile_phone', boolean()),
})
export const Channel_OvapisRec = ContactPreferencesGet_ChannelRec

/** A partner brand, and whether it may write to the cardholder. */
export const ContactPreferencesGet_PartnerItemRec = record({
  Id: named('id', long()),
  Name: named('name', text()),
  Allows_contact: named('allows_contact', boolean()),
  Allows_contact_modified: named('allows_contact_modified', dateTime()),
  Logo: binary(),
  /** 0 is the card programme itself. */
  Order: integer(),
})

export const ContactPreferencesGet_ResponseRec = record({
  Channels: named('channels', ContactPreferencesGet_ChannelRec),
  Partners: named('partners', list(ContactPreferencesGet_PartnerItemRec)),
})

export const PatchPartnerItem_OvapisRec = record({ Id: named('id', long()), Allows_contact: named('allows_contact', boolean()) })

/** All channels travel, and the partners that change. */
export const PatchContactPreferencesRequest_OvapisRec = record({
  Channels: named('channels', Channel_OvapisRec),
  Partners: named('partners', list(PatchPartnerItem_OvapisRec)),
})

export const TopUP_CreateSubscriptionsRequestRec = record({
  Level: named('level', text()),
  Recurring: named('recurring', boolean()),
  Amount: named('amount', integer()),
  External_code: named('external_code', text()),
  External_level_code: named('external_level_code', text()),
  Level_code: named('level_code', text()),
})

/** The top-up that counts now. */
export const TopUP_GetSubscriptionsRec = record({
  Amount: decimal(),
  Recurring: boolean(),
  /** On this day it ends, or renews. */
  EndDate: date(),
  /** Somebody else on the account made it, and only they may change it. */
  IsOfAnother: boolean(),
  /** What it brings; 0 for nothing. */
  BadgeId: integer(),
})

// What follows passes between the back end and its loyalty service.

export const TopUP_CreateSubscriptionsResponseRec = record({ Id: named('id', text()) })
export const EditSubscriptionRequestRec = record({ Recurring: named('recurring', boolean()), Status: named('status', text()) })
export const TopUP_EditSubscriptionRequestRec = EditSubscriptionRequestRec

export const StampBookItemRec = record({ StampBookId: named('stampBookId', long()), Status: named('status', text()),
  ExpirationDate: named('expirationDate', dateTime()) })
export const CampaignRec = record({
  CampaignId: named('campaignId', long()),
  CampaignDescription: named('campaignDescription', text()),
  Type: named('type', text()),
  Balance: named('balance', integer()),
  UnusedBalance: named('unusedBalance', integer()),
  ConversionStamps: named('conversionStamps', integer()),
  StampBooks: named('stampBooks', list(StampBookItemRec)),
})
export const StampBookRequestRec = record({ Status: named('status', text()) })
export const PatchStampBookResponseRec = record({ Code: text(), Message: text() })
export const PatchStampBookResponse_ISRec = PatchStampBookResponseRec
/** Stamps that went from one card to another. */
export const OfferStampsResponseRec = record({
  SourceTrxId: named('sourceTrxId', text()),
  SourceNewBalance: named('sourceNewBalance', long()),
  DestinationTrxId: named('destinationTrxId', text()),
  DestinationNewBalance: named('destinationNewBalance', long()),
})

export const SavingItemRec = record({ Where: named('where', text()), When: named('when', text()),
  Discount_amount: named('discount_amount', decimal()) })
export const GetSavingsResponseRec = record({ Savings: named('savings', list(SavingItemRec)) })

export const CouponDetailRec = asItCame
export const CouponsResultRec = record({
  Code: long(), Message: text(), BalanceValue: decimal(), Coupons: named('CouponList', list(CouponDetailRec)),
  IsRebateAuthorized: named('isRebateAuthorized', boolean()),
})
export const SubscribeAccountRec = record({ Code: long(), ResultMsg: text(), CardNr: text(), AccountNr: text() })
export const GeolocationsRequestRec = record({ DeviceId: text(), Latitude: decimal(), Longitude: decimal() })
