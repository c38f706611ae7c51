/*
 * Checks the order in which choosePopup picks the one popup of a visit. Each row starts from a
 * situation where nearly everything wants to be shown and takes away what ranks higher, so the
 * next in line must come out.
 */
import { expect, test } from 'vitest'
import { choosePopup } from './choosePopup'

const everything: Parameters<typeof choosePopup>[0] = {
  isBlocked: true,
  hasNewCoupons: true,
  hasRatings: false,
  notifications: 'prompt',
  geolocation: 'prompt',
  settings: { AskedPermission_Notification: false, ShowLocationInApp: true, ShowOrbellePopup: true },
  features: { ShowVouchersPopup: true, ShowLocationInApp: true, ShowOrbellePopup: true },
}
const off = { ShowVouchersPopup: false, ShowLocationInApp: false, ShowOrbellePopup: false }
/**
 * The two popups that rank highest are out of the way, so the rows below reach the questions.
 */
const calm = { ...everything, isBlocked: false, hasNewCoupons: false }

// Title, expected popup, situation. With notifications denied and geolocation granted, for
// instance, neither is at 'prompt', so both questions are passed over and Orbelle is next.
test.each<[string, string, Partial<typeof everything>]>([
  ['trouble comes first', 'Blocked', everything],
  ['then new coupons', 'Vouchers', { ...everything, isBlocked: false }],
  ['then the question for notifications', 'Notification', calm],
  ['asked once', 'Location', { ...calm, settings: { ...calm.settings, AskedPermission_Notification: true } }],
  ['nobody is asked what they have decided', 'Orbelle', { ...calm, notifications: 'denied', geolocation: 'granted' }],
  [
    'an answered question stays answered',
    'none',
    { ...calm, notifications: 'granted', settings: { ...calm.settings, ShowLocationInApp: false, ShowOrbellePopup: false } },
  ],
  ['how the app is liked comes last', 'Ratings', { ...calm, hasRatings: true, notifications: 'denied', features: off }],
  ['the back end offers nothing', 'none', { ...calm, hasNewCoupons: true, notifications: 'denied', features: off }],
])('%s: %s', (_, popup, situation) => {
  expect(choosePopup({ ...everything, ...situation })).toBe(popup)
})
