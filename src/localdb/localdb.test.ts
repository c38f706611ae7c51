import { expect, test } from 'vitest'
import { LocalInsignia, LocalVoucher, LocalVoucherExtended } from './entities'
import { transaction } from './write'
import { query, sql } from './query'
import { integer } from '../runtime/record'
import { Settings_Change, Settings_Get } from './settings'
import { Balance } from './documents'

test('a join reads every value back as written', async () => {
  await LocalInsignia.create(LocalInsignia({ Id: 42, Name: "D'Or" }))
  const Id = await LocalVoucher.create(LocalVoucher({ CouponId: 'a', InsigniaId: 42, Amount: 4.5 }))
  await LocalVoucher.create(LocalVoucher({ CouponId: 'b' }))
  await LocalVoucherExtended.create(LocalVoucherExtended({ CouponId: 'a', Liked: true }))
  const Get = query({ LocalVoucher, LocalInsignia_Parent: LocalInsignia, LocalVoucherExtended, LikedSort: integer() }, (coupons: string[]) => sql`
    select ifnull(Liked, 0) as LikedSort
    from LocalVoucher
    left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = InsigniaId
    left join LocalVoucherExtended using (CouponId)
    where LocalVoucher.CouponId in ${coupons} order by LikedSort desc`)
  expect(await Get(['a', 'b'])).toEqual([
    { LocalVoucher: LocalVoucher({ Id, CouponId: 'a', InsigniaId: 42, Amount: 4.5 }), LocalInsignia_Parent: LocalInsignia({ Id: 42, Name: "D'Or" }), LocalVoucherExtended: LocalVoucherExtended({ Id: 1, CouponId: 'a', Liked: true }), LikedSort: 1 },
    { LocalVoucher: LocalVoucher({ Id: 2, CouponId: 'b' }), LocalInsignia_Parent: LocalInsignia(), LocalVoucherExtended: LocalVoucherExtended(), LikedSort: 0 },
  ])
  await LocalVoucher.replaceAll([LocalVoucher({ CouponId: 'b', Amount: 1 }), LocalVoucher({ CouponId: 'c' })])
  expect((await query({ LocalVoucher }, () => sql`from LocalVoucher order by Id`)()).map(row => row.LocalVoucher.Id)).toEqual([2, expect.any(Number)])
  await expect(transaction(() => {
    void LocalVoucher.deleteAll()
    void LocalInsignia.create(LocalInsignia({ Id: 42 }))
  })).rejects.toThrow('UNIQUE')
  expect(await Get(['b'])).toHaveLength(1)
  await Promise.all([Settings_Change(row => { row.UserRejected_NotifCount++ }), Settings_Change(row => { row.UserRejected_NotifCount++ })])
  expect(await Settings_Get()).toMatchObject({ Empty: false, LocalSettings: { UserRejected_NotifCount: 2, ShowLocationInApp: true } })
  expect(await Balance.find()).toBe(undefined)
  await Balance.change(balance => { balance.Value = 3 })
  expect(await Balance.read()).toMatchObject({ Value: 3 })
})
