import { VouchersToUse } from '../../contracts/UI_UseCard'
import { transaction } from '../../localdb/write'
import { today } from '../../runtime/dates'
import { toJSON } from '../../runtime/record'
import { Block, block } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { say } from '../../runtime/texts'
import { VoucherExtended_SelectToUse } from '../../sync/coupons'
import { Button } from '../../ui/Button'
import { CouponListItem } from '../../ui/Coupon'
import { GetCouponDescription } from '../../ui/coupons'
import { BarcodeIcon } from '../../ui/icons'
import { Sheet } from '../../ui/Sheet'
import { replacedBy, type UsableCoupon } from './choice'
import { GetCouponsCanUse } from './queries'

interface BottomSheet_CouponsProps {
  isOpen: boolean
  OnClose(): unknown
  /** The coupons are being synchronised: the sheet keeps the list that it has. */
  IsVouchersSyncing?: boolean
  /** The sheet knows its coupons, or knows them anew. Without any, the use-card button leads straight to the code. */
  ContentReady?(content: { HasCoupons: boolean }): unknown
}

class CouponChoice extends Block<BottomSheet_CouponsProps> {
  GetCouponsCanUse = new Source(this, [], () => GetCouponsCanUse(today()), { then: coupons => this.inputs.ContentReady?.({ HasCoupons: coupons.length > 0 }) })

  get Chosen() { return this.GetCouponsCanUse.answer.filter(({ LocalVoucherExtended }) => LocalVoucherExtended.SelectedToUse) }

  OnParametersChanged() { if (!this.inputs.IsVouchersSyncing) return this.GetCouponsCanUse.refresh() }

  async CouponClick(coupon: UsableCoupon) {
    const { answer } = this.GetCouponsCanUse
    await transaction(() => {
      for (const { LocalVoucher } of replacedBy(coupon, answer)) void VoucherExtended_SelectToUse(LocalVoucher.CouponId, false)
      void VoucherExtended_SelectToUse(coupon.LocalVoucher.CouponId, !coupon.LocalVoucherExtended.SelectedToUse)
    })
    await this.GetCouponsCanUse.refresh()
  }

  UseCard() {
    const VouchersToUseListJSON = this.Chosen.length ? toJSON(VouchersToUse, this.Chosen.map(({ LocalVoucher }) => LocalVoucher)) : ''
    return this.busy(() => this.go('UseCardCode', { VouchersToUseListJSON }, 'SlideFromBottom'))
  }
}

/** The cardholder chooses the coupons for this purchase and goes on to the code. */
export const BottomSheet_Coupons = block(CouponChoice, ({ inputs, GetCouponsCanUse, CouponClick, UseCard }) => (
  <Sheet isOpen={inputs.isOpen} title={say('Escolha os cupões', 'Choose your coupons')} OnClose={inputs.OnClose}
    footer={<Button onClick={UseCard}><BarcodeIcon />{say('Usar cartão', 'Use Card')}</Button>}>
    {GetCouponsCanUse.answer.map(coupon => (
      <CouponListItem key={coupon.LocalVoucher.CouponId} coupon={coupon.LocalVoucher} isChosen={coupon.LocalVoucherExtended.SelectedToUse} onClick={() => CouponClick(coupon)}>
        {GetCouponDescription(coupon.LocalVoucher)}
      </CouponListItem>
    ))}
  </Sheet>
))
