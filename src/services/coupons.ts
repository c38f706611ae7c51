import { LocalVoucherExtended, type LocalVoucher } from '../localdb/entities'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import type { Of } from '../runtime'
import { UpdateLocal_HomePageCarouselCoupons } from './homeCoupons'

/** The code of the brand that takes one coupon a purchase. */
export const fuelPartner = 'ZOVO'

/** Keeps what the cardholder did with a coupon: archived, liked, chosen, put into the calendar. */
export const VoucherExtended_CreateOrUpdate = (CouponId: string, VoucherExtended: Of<typeof LocalVoucherExtended>) =>
  LocalVoucherExtended.createOrUpdateAll([{ ...VoucherExtended, Id: 0, CouponId }])

/** Chooses a coupon for the next purchase, or takes the choice back. */
export const VoucherExtended_SelectToUse = (CouponId: string, ToUse: boolean) =>
  execute(sql`
  insert into LocalVoucherExtended (CouponId, SelectedToUse) values (${CouponId}, ${ToUse})
  on conflict do update set SelectedToUse = excluded.SelectedToUse`)

/** Nothing of the fuel partner and the brands under it is chosen any more. */
export const VoucherExtended_DeselectFuelPartner = () =>
  execute(sql`
  update LocalVoucherExtended set SelectedToUse = false where SelectedToUse and CouponId in (
    select CouponId from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId
    left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
    where ${fuelPartner} in (LocalInsignia.Code_Upper, LocalInsignia_Parent.Code_Upper))`)

/** Puts a coupon into the archive, where it is no longer chosen, or takes it out. The home page follows. */
export const VoucherExtended_Archive = (CouponId: string, Discarded: boolean) =>
  transaction(() => {
    void execute(sql`
    insert into LocalVoucherExtended (CouponId, Discarded) values (${CouponId}, ${Discarded})
    on conflict do update set Discarded = excluded.Discarded, SelectedToUse = SelectedToUse and not excluded.Discarded`)
    void UpdateLocal_HomePageCarouselCoupons()
  })

/** The coupons aren't new any more. */
export const UpdateLocal_VouchersIsSeen = (VouchersList: Of<typeof LocalVoucher>[]) =>
  execute(sql`update LocalVoucher set IsSeen = true where Id in ${VouchersList.map(({ Id }) => Id)}`)
