/*
 * Shows the coupons that a past purchase could still use, lets the customer mark some, and sends
 * them off in one recovery. The brand is read first, because its code is needed to fetch the
 * coupons and to decide whether one or several may be chosen. Marks live on the coupon rows and
 * are stored through keepMarks, so RecoveryCouponDetail works on the same choice. Recovery copies
 * the marked vouchers, sends them through once and finishes in End, which picks the sheet that
 * popUp draws. Closing that sheet leads on to the purchase or back to the list.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { follow, once } from '../../../app/steps/once'
import { BrandSign } from '../../../blocks/BrandSign'
import { CouponListItem } from '../../../blocks/Coupon'
import { FuelPartnerRule } from '../../../blocks/couponRules'
import { couponOffer, exampleCoupon } from '../../../blocks/coupons'
import { RecoverCouponButton } from '../../../blocks/RecoverCouponButton'
import { AssociateAudit } from '../../../contracts/endpoints/purchases'
import { DevicePreferences } from '../../../localdb/documents'
import { SetDontShowMessageRecoveryZovoSelection } from '../../../localdb/preferences'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { cameFromHistory, CommunicationError, formatMoney, longDate, type Of, say, screen, showFromTop, Source } from '../../../runtime'
import { RecoveryVouchers } from './recovery'
import { GetMessage } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { FloatingContent } from '../../../ui/FloatingContent'
import { ListItem } from '../../../ui/ListItem'
import { Receipt } from '../../../ui/Paper'
import { EmptyState, whenRead } from '../../../ui/states'
import { PurchaseScreen } from '../flow'
import { GetBrandById, recoverableCoupons } from '../queries'
import { chosenAfter, isZovo, keepMarks, noneChosen, type Coupon } from './choice'
import css from './CouponRecovery.module.css'
import { detailInputs, receiptOf, RecoveryInputs } from './recovered'
import { AddPurchase, RecoverCoupons } from './steps'

const Page = 'CouponRecovery'
const Log = logOf(Page)

type PopUp = 'Done' | 'Error' | 'NotValid'

class CouponRecovery extends PurchaseScreen<Of<typeof RecoveryInputs>> {
  /**
   * GetBrandById gives rows; with no row the answer is undefined, which is why the readers below
   * use ?. on it.
   */
  GetLocalInsigniaById = new Source(this, undefined, async () => (await GetBrandById(this.inputs.InsigniaId))[0]?.LocalInsignia)
  /**
   * Runs after the brand, since ReadCoupons passes that brand's code on.
   */
  GetCouponsCanUse = new Source<Coupon[]>(this, [], () => this.ReadCoupons(), { after: this.GetLocalInsigniaById })

  /** What was chosen when the recovery began: a second try sends the same. */
  Chosen: string[] = []
  /**
   * Undefined while no sheet is open, otherwise how the last recovery ended.
   */
  PopUp: PopUp | undefined = undefined
  /**
   * Holds blank outputs until a recovery succeeds; it is read only where PopUp is 'Done'.
   */
  Recovered = AssociateAudit.outputs()
  isOpenPopUpZovoSelection = false

  get isZovo() {
    return isZovo(this.GetLocalInsigniaById.answer?.Code_Upper ?? '')
  }
  /**
   * Derived from the marks on the rows, not kept apart, so replacing the answer of
   * GetCouponsCanUse also updates the count and the floating button.
   */
  get GetCouponsToUse() {
    return this.GetCouponsCanUse.answer.filter(({ LocalRecoverVoucher }) => LocalRecoverVoucher.SelectedToUse)
  }
  get NumberOfSelectedCoupons() {
    return this.GetCouponsToUse.length
  }

  /** They come anew, none of them chosen; only who looked at one of them finds the marks again. */
  async ReadCoupons(): Promise<Coupon[]> {
    const { Date, InsigniaId } = this.inputs
    // Coming back from a coupon's detail skips this call, because fetching anew would lose the
    // mark that was just set there. The rows are then read as they stand.
    if (!cameFromHistory()) await RecoveryVouchers(Date, this.GetLocalInsigniaById.answer?.Code_Upper ?? '', InsigniaId, this.inputs)
    return recoverableCoupons()
  }

  OnReady() {
    // A recovery that turns out to be done leaves for the list of purchases; otherwise the coupons
    // are read again and the customer stays here.
    const readAgain = (isDone: boolean) => (isDone ? this.backTo('Transactions') : this.GetCouponsCanUse.refresh())
    follow(this, [AddPurchase, RecoverCoupons], readAgain, this.inputs)
  }

  async SelectCouponToUse({ LocalRecoverVoucher: { Id, SelectedToUse } }: Coupon) {
    const before = this.GetCouponsCanUse.answer
    // Must be worked out before the answer changes, because the count is read from it. With A
    // chosen for a one-coupon brand, tapping B gives !false and 1 > 0, so A gives way; tapping A
    // again gives !true, so nothing is told.
    const givesWay = this.isZovo && !SelectedToUse && this.NumberOfSelectedCoupons > 0
    // The new list is put on the page before it is stored, so the tap shows without waiting for
    // keepMarks, which needs both the old and the new rows.
    const after = (this.GetCouponsCanUse.answer = chosenAfter(before, Id, this.isZovo))
    await keepMarks(before, after)
    // The preference is read only where a coupon gave way, and the notice stays closed for who
    // asked not to see it again.
    if (givesWay && !(await DevicePreferences.read()).DontShowMessageRecoveryZovoSelection) this.isOpenPopUpZovoSelection = true
  }

  /**
   * Sends the chosen vouchers. The floating button passes false and takes the marks as they are
   * now; the error sheet passes true and sends Chosen again.
   */
  Recovery(IsRetry: boolean) {
    return this.busy(async () => {
      // A retry can't read the marks, because End has cleared them by then. Two marked coupons
      // stay in Chosen as two VoucherIds, while GetCouponsToUse is already empty.
      if (!IsRetry) this.Chosen = this.GetCouponsToUse.map(({ LocalRecoverVoucher }) => LocalRecoverVoucher.VoucherId)
      try {
        // Inputs are spread after the receipt, so they win where both have a field of the same
        // name. A refusal with AreVouchersValid true ends in 'Error', which offers another try;
        // with false it ends in 'NotValid', which can only be closed.
        const outcome = await once(
          RecoverCoupons,
          { ...receiptOf(this.inputs), ...this.inputs, Vouchers: this.Chosen },
          ({ AreVouchersValid }) => this.End(AreVouchersValid ? 'Error' : 'NotValid'),
        )
        // Without an outcome there is nothing to show as recovered, so Recovered keeps its earlier
        // value and 'Done' isn't reached.
        if (!outcome) return
        this.Recovered = outcome
        await this.End('Done')
      } catch (error) {
        // Only a failed communication becomes the sheet with a retry; other errors go on to
        // whoever handles them.
        if (!(error instanceof CommunicationError)) throw error
        await this.End('Error')
      }
    })
  }

  /** It is told, and nothing stays chosen. */
  async End(how: PopUp) {
    this.PopUp = how
    const before = this.GetCouponsCanUse.answer
    // The cleared rows become the answer and are passed to keepMarks in the same call, so page and
    // stored marks agree and the floating button goes away.
    await keepMarks(before, (this.GetCouponsCanUse.answer = noneChosen(before)))
  }

  ClosePopUpError() {
    Log({ Functionality: 'RecoverCouponsErrorPopup', Action: 'close' })
    this.PopUp = undefined
  }

  /** The purchase has its coupons: there is nothing left to do here. */
  ClosePopUp() {
    // The sheets share this as their OnClose, so dismissing one without its button lands here too.
    // After 'Error' or 'NotValid' the page just stays, with the coupons unmarked.
    if (this.PopUp !== 'Done') return this.ClosePopUpError()
    showFromTop('Transactions')
    return this.go('TransactionDetail', detailInputs(this.Recovered, this.inputs))
  }

  ToggleZovoSelection(isNotAgain: boolean) {
    Log({
      Functionality: 'ZovoOnlyOneCouponPopup',
      Action: `${isNotAgain ? 'select' : 'deselect'} do not show again`,
    })
  }

  async DismissZovoSelectionPopUp(isNotAgain: boolean) {
    this.isOpenPopUpZovoSelection = false
    if (isNotAgain) await SetDontShowMessageRecoveryZovoSelection()
  }
}

/**
 * One coupon of the list. Choosing it toggles the mark here, while a click opens its detail, which
 * is told through IsOneOnly whether another choice must give way.
 */
const couponRow = (page: CouponRecovery, coupon: Coupon) => {
  const { LocalRecoverVoucher } = coupon
  return (
    <li key={LocalRecoverVoucher.Id}>
      <CouponListItem
        isPast
        coupon={LocalRecoverVoucher}
        isChosen={LocalRecoverVoucher.SelectedToUse}
        OnChoose={() => page.SelectCouponToUse(coupon)}
        onClick={() => page.go('RecoveryCouponDetail', { VoucherId: LocalRecoverVoucher.VoucherId, IsOneOnly: page.isZovo })}>
        {couponOffer(LocalRecoverVoucher)}
      </CouponListItem>
    </li>
  )
}

const title = () => (
  <>
    <h2>{say('Esqueceu-\u2060se de algum?', 'Did you forget one?')}</h2>
    <p>{say('Só pode fazê-lo uma vez por compra.', 'You can do this only once per purchase.')}</p>
  </>
)

/**
 * Drawn while the coupons are being read: the real heading above four example rows, without
 * handlers, so there is nothing to choose yet.
 */
const skeleton = () => (
  <>
    {title()}
    <EasyPlaceholder>
      <ul>
        {[1, 2, 3, 4].map(row => (
          <li key={row}>
            <CouponListItem isPast coupon={exampleCoupon} isChosen={false}>
              {exampleCoupon.Description}
            </CouponListItem>
          </li>
        ))}
      </ul>
    </EasyPlaceholder>
  </>
)

const popUp = (page: CouponRecovery) => {
  // Counted from Chosen, since the marks are already cleared when the sheet opens. One voucher
  // gives the singular text, two or more the plural.
  const isOne = page.Chosen.length < 2
  const close = { isOpen: page.PopUp !== undefined, OnClose: page.ClosePopUp }
  if (page.PopUp === 'Done') {
    // With an issued balance the sheet shows the amount with a plus sign; without one it says that
    // the balance can't be shown, not that it is zero.
    const { HasIssuedBalance, IssuedBalance } = page.Recovered
    return (
      <ConfirmSheet
        {...close}
        picture="/art/advantages/receipts.svg"
        title={HasIssuedBalance ? say('Recuperação concluída', 'Recovery completed') : say('Recuperação concluída.', 'Recovery completed.')}
        figure={HasIssuedBalance ? `+${formatMoney(IssuedBalance)}` : undefined}
        text={
          HasIssuedBalance
            ? say('no seu saldo em cartão', 'on your card balance')
            : say('Lamentamos mas não é possível apresentar o saldo acumulado.', 'Sorry, the balance that you earned can’t be shown.')
        }
        footer={<Button onClick={page.ClosePopUp}>{say('Ver a compra', 'See the purchase')}</Button>}
      />
    )
  }
  if (page.PopUp === 'NotValid')
    return (
      <ConfirmSheet
        {...close}
        picture="/art/purchases/torn.svg"
        title={
          isOne
            ? say('Lamentamos mas o cupão não é válido para a compra selecionada.', 'Sorry, the coupon isn’t valid for this purchase.')
            : say(
                'Lamentamos mas os cupões não são válidos para a compra selecionada.',
                'Sorry, the coupons aren’t valid for this purchase.',
              )
        }
        footer={<Button onClick={page.ClosePopUpError}>{say('Fechar', 'Close')}</Button>}
      />
    )
  // This last sheet serves 'Error', and also the time when PopUp is undefined: it is then rendered
  // with isOpen false.
  return (
    <ConfirmSheet
      {...close}
      picture="/art/purchases/torn.svg"
      title={
        isOne
          ? say('Lamentamos mas não foi possível recuperar o cupão.', 'Sorry, the coupon couldn’t be recovered.')
          : say('Lamentamos mas não foi possível recuperar os cupões.', 'Sorry, the coupons couldn’t be recovered.')
      }
      footer={
        <>
          <Button onClick={() => page.Recovery(true)}>{GetMessage('TryAgainText')}</Button>
          <Button look="plain" onClick={page.ClosePopUpError}>
            {say('Fechar', 'Close')}
          </Button>
        </>
      }
    />
  )
}

export default screen(RecoveryInputs, CouponRecovery, page => (
  <Layout header={<HeaderMenuIcon title={say('Recuperar cupões', 'Recover coupons')} />}>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      <Receipt>
        <ListItem
          start={<BrandSign brand={page.GetLocalInsigniaById.answer} />}
          title={<b>{page.inputs.Store}</b>}
          detail={longDate(page.inputs.Date, '')}
        />
      </Receipt>
      {whenRead(page.GetCouponsCanUse, skeleton(), coupons =>
        coupons.length ? (
          <>
            {title()}
            <ul>{coupons.map(coupon => couponRow(page, coupon))}</ul>
          </>
        ) : (
          <EmptyState
            picture="/art/advantages/exclusive.svg"
            title={say('Não há cupões para esta compra', 'There are no coupons for this purchase')}
            text={say(
              'Nenhum dos cupões que tinha nesse dia serve para o que comprou.',
              'None of the coupons you had that day is for what you bought.',
            )}
          />
        ),
      )}
    </div>
    {page.NumberOfSelectedCoupons > 0 && (
      <FloatingContent>
        <RecoverCouponButton coupons={page.NumberOfSelectedCoupons} onClick={() => page.Recovery(false)} />
      </FloatingContent>
    )}
    {popUp(page)}
    <FuelPartnerRule isOpen={page.isOpenPopUpZovoSelection} OnToggle={page.ToggleZovoSelection} OnClose={page.DismissZovoSelectionPopUp} />
  </Layout>
))
