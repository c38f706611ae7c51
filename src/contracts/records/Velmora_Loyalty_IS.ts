import { boolean, integer, named, record, text } from '../../runtime/record'

export const TopUP_CreateSubscriptionsRequestRec = record({
  Level: named('level', text()),
  Recurring: named('recurring', boolean()),
  Amount: named('amount', integer()),
  External_code: named('external_code', text()),
  External_level_code: named('external_level_code', text()),
  Level_code: named('level_code', text()),
})
