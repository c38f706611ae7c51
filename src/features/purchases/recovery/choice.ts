import { transaction } from '../../../localdb/write'
import { fuelPartner } from '../../../services/coupons'
import { Voucher_SelectToUse } from './recovery'
import type { recoverableCoupons } from '../queries'

export type Coupon = Awaited<ReturnType<typeof recoverableCoupons>>[number]

export const isZovo = (Code_Upper: string) => Code_Upper === fuelPartner

const marked = (coupon: Coupon, SelectedToUse: boolean): Coupon =>
  coupon.LocalRecoverVoucher.SelectedToUse === SelectedToUse
    ? coupon
    : { ...coupon, LocalRecoverVoucher: { ...coupon.LocalRecoverVoucher, SelectedToUse } }

/** The coupons after a tap on one of them. A purchase at the fuel partner takes one. */
export const chosenAfter = (coupons: Coupon[], Id: Coupon['LocalRecoverVoucher']['Id'], isOneOnly: boolean) =>
  coupons.map(coupon => {
    const { LocalRecoverVoucher } = coupon
    return marked(
      coupon,
      LocalRecoverVoucher.Id === Id ? !LocalRecoverVoucher.SelectedToUse : LocalRecoverVoucher.SelectedToUse && !isOneOnly,
    )
  })

export const noneChosen = (coupons: Coupon[]) => coupons.map(coupon => marked(coupon, false))

/** What is sent is what is shown: the phone's marks always follow the screen's. */
export const keepMarks = (before: Coupon[], after: Coupon[]) =>
  transaction(() => {
    after.forEach((coupon, at) => {
      const { Id, SelectedToUse } = coupon.LocalRecoverVoucher
      if (coupon !== before[at]) void Voucher_SelectToUse(Id, SelectedToUse)
    })
  })
