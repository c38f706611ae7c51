import { binary, boolean, dateTime, integer, list, long, named, record, text } from '../../runtime/record'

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
