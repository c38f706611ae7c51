/*
 * Shows one recoverable coupon in full and lets the customer choose it or take it back for the
 * purchase. It reads the same stored rows as the CouponRecovery list and finds its own by
 * VoucherId. Choose stores the new marks and then goes back to the list, unless another coupon
 * gave way, in which case the notice opens first and closing it goes back.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { CouponDetail_WB } from '../../../blocks/CouponDetail_WB'
import { FuelPartnerRule } from '../../../blocks/couponRules'
import { exampleCoupon } from '../../../blocks/coupons'
import { DevicePreferences } from '../../../localdb/documents'
import { SetDontShowMessageRecoveryZovoSelection } from '../../../localdb/preferences'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Of, record, say, screen, Source, text } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { EmptyState, whenRead } from '../../../ui/states'
import { PurchaseScreen } from '../flow'
import { recoverableCoupons } from '../queries'
import { chosenAfter, keepMarks, type Coupon } from './choice'
import css from './RecoveryCouponDetail.module.css'

const Page = 'RecoveryCouponDetail'
const Log = logOf(Page)

const Inputs = record({
  VoucherId: text(),
  /** The purchase takes one coupon. */
  IsOneOnly: boolean(),
})

class RecoveryCouponDetail extends PurchaseScreen<Of<typeof Inputs>> {
  /**
   * Only reads the rows and fetches nothing anew, so the marks made in the list are still on them.
   */
  GetLocalRecoverVouchers = new Source<Coupon[]>(this, [], recoverableCoupons)
  isOpenPopUpZovoSelection = false

  /**
   * Undefined until the rows are read, and also where no row has this VoucherId. The footer button
   * is then left out, and after reading the empty state is shown.
   */
  get Coupon() {
    return this.GetLocalRecoverVouchers.answer.find(({ LocalRecoverVoucher }) => LocalRecoverVoucher.VoucherId === this.inputs.VoucherId)
      ?.LocalRecoverVoucher
  }

  /** Chosen or taken back, the list shows it. Where another one has given way, that is told first. */
  Choose() {
    return this.busy(async () => {
      // The assertion holds because the button that calls this is drawn only while Coupon exists.
      const before = this.GetLocalRecoverVouchers.answer,
        { Id, SelectedToUse } = this.Coupon!
      // Where one coupon is allowed and A is marked, choosing B finds A among the rows and is
      // true. Taking back A itself is false, because its SelectedToUse is already set.
      const givesWay =
        this.inputs.IsOneOnly && !SelectedToUse && before.some(({ LocalRecoverVoucher }) => LocalRecoverVoucher.SelectedToUse)
      // The marks are stored before the page is left, since the list reads them on return.
      await keepMarks(before, chosenAfter(before, Id, this.inputs.IsOneOnly))
      // Going back at once would take the notice away with the page, so here the page stays and
      // DismissZovoSelectionPopUp goes back later.
      if (givesWay && !(await DevicePreferences.read()).DontShowMessageRecoveryZovoSelection) this.isOpenPopUpZovoSelection = true
      else await this.back()
    })
  }

  async ConditionsOnClick() {
    Log({ Functionality: 'ViewCouponTerms&Conditions' })
    await this.go('Conditions', { BackToPrevious: true })
  }

  ToggleZovoSelection(isNotAgain: boolean) {
    Log({ Functionality: 'ZovoOnlyOneCouponPopup', Action: `${isNotAgain ? 'select' : 'deselect'} do not show again` })
  }

  async DismissZovoSelectionPopUp(isNotAgain: boolean) {
    // Saved before the page is left, so the next choice that makes a coupon give way already finds
    // the preference.
    if (isNotAgain) await SetDontShowMessageRecoveryZovoSelection()
    this.isOpenPopUpZovoSelection = false
    Log({
      Functionality: 'ZovoOnlyOneCouponPopup',
      Action: 'accept',
      Value: `do not show again ${isNotAgain ? 'selected' : 'not selected'}`,
    })
    await this.back()
  }
}

export default screen(Inputs, RecoveryCouponDetail, page => (
  <Layout
    header={<HeaderMenuIcon title={say('Cupão', 'Coupon')} />}
    footer={
      page.Coupon && (
        <Foot>
          <Button look={page.Coupon.SelectedToUse ? 'soft' : 'main'} onClick={page.Choose}>
            {page.Coupon.SelectedToUse
              ? say('Não usar este cupão', 'Don’t use this coupon')
              : say('Escolher este cupão', 'Choose this coupon')}
          </Button>
        </Foot>
      )
    }>
    <NavigationLog Page={Page} />
    <div class={css.coupon}>
      {whenRead(
        page.GetLocalRecoverVouchers,
        <EasyPlaceholder>
          <CouponDetail_WB coupon={exampleCoupon} />
        </EasyPlaceholder>,
        () =>
          page.Coupon ? (
            <>
              <CouponDetail_WB coupon={page.Coupon} />
              <Button look="plain" onClick={page.ConditionsOnClick}>
                {say('Condições dos cupões', 'Coupon terms')}
              </Button>
            </>
          ) : (
            <EmptyState
              picture="/art/advantages/exclusive.svg"
              title={say('Este cupão já não está disponível', 'This coupon is no longer available')}
              text={say('Escolha outro na lista da compra.', 'Choose another one from the purchase’s list.')}
            />
          ),
      )}
    </div>
    <FuelPartnerRule isOpen={page.isOpenPopUpZovoSelection} OnToggle={page.ToggleZovoSelection} OnClose={page.DismissZovoSelectionPopUp} />
  </Layout>
))
