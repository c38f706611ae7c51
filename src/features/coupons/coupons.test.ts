import { expect, test } from 'vitest'
import { LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { addDays } from '../../runtime/dates'
import { allTogether, chosenAfter, type Coupon } from './choice'
import { GetCouponsCanUse } from './queries'

const day = '2026-12-22'

test('a purchase can take the coupons that are valid today and not archived, the liked ones of a brand first', async () => {
  await LocalInsignia.createOrUpdateAll([LocalInsignia({ Id: 1, Priority: 2 }), LocalInsignia({ Id: 2, Priority: 1 })])
  const coupon = (CouponId: string, from: number, until: number, brand = 1) =>
    LocalVoucher({ CouponId, StartDate: addDays(day, from), DueDate: addDays(day, until), InsigniaId: brand })
  await LocalVoucher.replaceAll([
    coupon('later', -1, 9), coupon('today', 0, 0), coupon('liked', -1, 9), coupon('tomorrow', 1, 9), coupon('over', -9, -1), coupon('archived', -1, 9), coupon('first brand', -1, 9, 2),
  ])
  await LocalVoucherExtended.createOrUpdateAll([
    LocalVoucherExtended({ CouponId: 'archived', Discarded: true }), LocalVoucherExtended({ CouponId: 'liked', Liked: true }),
    LocalVoucherExtended({ CouponId: 'later', SelectedToUse: true }), // stays where it is
  ])
  expect((await GetCouponsCanUse(day)).map(({ LocalVoucher }) => LocalVoucher.CouponId)).toEqual(['first brand', 'liked', 'today', 'later'])
})

/** "a b* | c" are coupons of two brands; the starred ones are chosen. */
const read = (list: string, Code_Upper: string, parent = ''): Coupon[] => list.split('|').flatMap((names, brand) => names.trim().split(' ').map(name => ({
  LocalInsignia: LocalInsignia({ Id: brand, Code_Upper }),
  LocalInsignia_Parent: LocalInsignia({ Code_Upper: parent }),
  LocalVoucher: LocalVoucher({ CouponId: name.replace('*', '') }),
  LocalVoucherExtended: LocalVoucherExtended({ SelectedToUse: name.endsWith('*') }),
})))
const names = (coupons: Coupon[]) => coupons.map(({ LocalVoucher }) => LocalVoucher.CouponId).sort().join(' ')

test.each([
  ['any number of a shop’s', 'a* b | c*', 'BREVANTA', '', 'a b c', 'a b c'],
  ['one of the fuel partner’s', 'a* b | c', 'ZOVO', '', 'b', 'a'],
  ['one of all the brands under the fuel partner', 'a b | c*', 'CAFE', 'ZOVO', 'b', 'c'],
  ['the code counts letter for letter', 'a* b | c*', 'Zovo', '', 'a b c', 'a b c'],
  ['the first of the fuel partner’s where none is chosen', 'a b | c', 'ZOVO', '', 'b', 'a'],
  ['a second tap takes only its own back', 'a b* | c*', 'BREVANTA', '', 'c', 'a b c'],
])('a purchase takes %s', (_, list, code, parent, afterTapOnB, all) => {
  const coupons = read(list, code, parent)
  expect([names(chosenAfter(coupons[1]!, coupons)), names(allTogether(coupons))]).toEqual([afterTapOnB, all])
})
