/*
 * Asks the customer to confirm a purchase that was found by its receipt, then adds it to the card.
 * Finish first checks whether coupons could still be used on it; if so, a sheet offers to go to
 * CouponRecovery or to add the purchase without them. AddTransaction runs the AddPurchase step
 * through once, keeps its outputs in Added and opens the success sheet, which leads to the
 * purchase's detail. Leaving early goes through HandleLeavingScreen, which asks first unless an
 * earlier attempt is still open.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { follow, once, openOne } from '../../../app/steps/once'
import { AddTransaction } from '../../../contracts/endpoints/purchases'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, formatDate, type Of, record, say, screen, showFromTop } from '../../../runtime'
import { RecoveryVouchers } from './recovery'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { PurchaseScreen } from '../flow'
import { GetBrandById } from '../queries'
import { detailInputs, receiptOf, RecoveryInputs, recoveryInputs } from './recovered'
import { AddPurchase, RecoverCoupons } from './steps'
import css from './TransactionRecoveryConfirm.module.css'

const Page = 'TransactionRecoveryConfirm'
const Log = logOf(Page)

/**
 * Takes the inputs that the recovery pages share, plus the search's answer on whether coupons may
 * be recovered at all.
 */
const Inputs = record({ ...recoveryInputs, CanRecoverCoupons: boolean() })

class TransactionRecoveryConfirm extends PurchaseScreen<Of<typeof Inputs>> {
  isOpenPopUpConfirmation = false
  isOpenPopUpSuccess = false
  isOpenPopUpLeaveConfirmation = false
  /** The purchase as it is on the card now. */
  Added = AddTransaction.outputs()

  /**
   * Tells HandleLeavingScreen that a sheet is already up, so that it doesn't put the leave
   * question on top. A new sheet on this page has to be added here as well.
   */
  get IsPopUpOpen() {
    return this.isOpenPopUpConfirmation || this.isOpenPopUpSuccess || this.isOpenPopUpLeaveConfirmation
  }

  OnReady() {
    // The device's back and the arrow in the header share one handler, so neither skips the leave
    // question.
    this.onBack(this.HandleLeavingScreen)
    // Leaves for the list when an earlier attempt turns out to be done. When it isn't, the page
    // stays as it is, ready for another try.
    follow(this, [AddPurchase, RecoverCoupons], isDone => isDone && this.backTo('Transactions'), this.inputs)
  }

  /** Coupons that the purchase can still get are offered first: afterwards it is too late. */
  Finish() {
    return this.busy(async () => {
      Log({ Action: 'finish' })
      // The flag is tested first, so the vouchers are requested only for a purchase that may have
      // them. With the flag false, or with no vouchers found, the purchase is added straight away.
      if (this.inputs.CanRecoverCoupons && (await this.HasCouponsToRecover())) this.ShowPopUpConfirmation(true)
      else await this.AddTransaction()
    })
  }

  async HasCouponsToRecover() {
    const { Date, InsigniaId } = this.inputs
    // The inputs carry only the brand's Id, while RecoveryVouchers also needs its code, so the
    // brand is looked up first.
    const { LocalInsignia } = await GetBrandById.first(InsigniaId)
    return (await RecoveryVouchers(Date, LocalInsignia.Code_Upper, InsigniaId, this.inputs)).HasVouchers
  }

  /**
   * Reached from Finish when there are no coupons to offer, and from the sheet's second button
   * when the customer goes on without them.
   */
  AddTransaction() {
    return this.busy(async () => {
      const added = await once(AddPurchase, { ...receiptOf(this.inputs), ...this.inputs }, () =>
        SnackBar(
          say(
            'Não foi possível juntar a compra ao cartão. Guarde o talão e tente novamente mais tarde.',
            'The purchase couldn’t be added to your card. Keep the receipt and try again later.',
          ),
        ),
      )
      // Without outputs no success may be shown. The confirmation sheet, if open, stays open, so
      // the customer can choose again.
      if (!added) return
      // Stored before the success sheet opens, because closing that sheet builds the detail page's
      // inputs from Added.
      this.Added = added
      // Closed by setting the field, so that the two sheets aren't open together.
      this.isOpenPopUpConfirmation = false
      this.ShowPopUpSuccess(true)
    })
  }

  /**
   * Adds nothing here: CouponRecovery sends the receipt and the chosen vouchers together in its
   * own step.
   */
  RecoverCoupons() {
    return this.go('CouponRecovery', RecoveryInputs(this.inputs))
  }

  ShowPopUpConfirmation(Show: boolean) {
    Log({ Functionality: 'ConfirmRecoverWithoutCouponsPopup', ActionType: 'screenView' })
    this.isOpenPopUpConfirmation = Show
  }

  ShowPopUpSuccess(Show: boolean) {
    Log({ Functionality: 'RecoverySuccessPopup', ...(Show ? { ActionType: 'screenView' } : { Action: 'close' }) })
    this.isOpenPopUpSuccess = Show
  }

  ShowPopUpLeaveConfirmation(Show: boolean) {
    Log({ Functionality: 'RecoverySuccessPopup', ...(Show ? { ActionType: 'screenView' } : { Action: 'accept' }) })
    this.isOpenPopUpLeaveConfirmation = Show
  }

  /** Where nobody knows whether the purchase was added, nothing can be said of it. */
  HandleLeavingScreen() {
    // Tested before the sheets, so an open attempt leads to the list even while a sheet is up. The
    // leave question would promise that the receipt can be searched for again, which can't be said
    // while the outcome is unknown.
    if (openOne(AddPurchase, this.inputs)) return this.backTo('Transactions')
    if (!this.IsPopUpOpen) this.ShowPopUpLeaveConfirmation(true)
  }

  async GoBack() {
    Log({ Functionality: 'ConfirmExitWithoutRecoveryPopup', Action: 'exit' })
    this.ShowPopUpLeaveConfirmation(false)
    // Hands the receipt's data back, from which the search page fills its fields again.
    await this.backTo('TransactionRecoverySearch', receiptOf(this.inputs))
  }

  /**
   * Used both by the button and by OnClose of the success sheet: once the purchase is added, there
   * is no way back to this confirmation.
   */
  async LeaveToTransaction() {
    this.ShowPopUpSuccess(false)
    showFromTop('Transactions')
    await this.go('TransactionDetail', detailInputs(this.Added, this.inputs))
  }
}

export default screen(Inputs, TransactionRecoveryConfirm, page => (
  <Layout
    header={<Header title={say('Recuperar compra', 'Recover a purchase')} start={<MenuIconBack BackEvent={page.HandleLeavingScreen} />} />}
    footer={
      <Foot>
        <Button onClick={page.Finish}>{say('Juntar ao cartão', 'Add to my card')}</Button>
      </Foot>
    }>
    <NavigationLog Page={Page} />
    <section class={css.add}>
      <h2>{say('É esta a sua compra?', 'Is this your purchase?')}</h2>
      <div class={css.pocket}>
        <dl class={css.slip}>
          <div>
            <dt>{say('Data', 'Date')}</dt>
            <dd>{formatDate(page.inputs.Date)}</dd>
          </div>
          <div>
            <dt>{say('Loja', 'Store')}</dt>
            <dd>{page.inputs.Store}</dd>
          </div>
        </dl>
        <div class={css.front} aria-hidden="true">
          <svg width="52" height="48" viewBox="10 12 44 40">
            <path d="M16 20l16 26 16-26" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" />
            <circle cx="32" cy="19" r="4.5" fill="#fff" />
          </svg>
        </div>
      </div>
    </section>
    <ConfirmSheet
      isOpen={page.isOpenPopUpConfirmation}
      picture="/art/advantages/exclusive.svg"
      title={say('Esta compra tem cupões por usar', 'This purchase has coupons to use')}
      text={say('Se a juntar já, deixa de os poder recuperar.', 'If you add it now, you can’t use them on it later.')}
      OnClose={() => page.ShowPopUpConfirmation(false)}
      footer={
        <>
          <Button onClick={page.RecoverCoupons}>{say('Recuperar cupões', 'Recover coupons')}</Button>
          <Button look="plain" onClick={page.AddTransaction}>
            {say('Juntar sem cupões', 'Add without coupons')}
          </Button>
        </>
      }
    />
    <ConfirmSheet
      isOpen={page.isOpenPopUpSuccess}
      picture="/art/advantages/receipts.svg"
      title={say('Já está no seu cartão', 'It’s on your card now')}
      text={say('Encontra-a na lista das suas compras.', 'You’ll find it in your list of purchases.')}
      OnClose={page.LeaveToTransaction}
      footer={<Button onClick={page.LeaveToTransaction}>{say('Ver a compra', 'See the purchase')}</Button>}
    />
    <ConfirmSheet
      isOpen={page.isOpenPopUpLeaveConfirmation}
      picture="/art/purchases/unknown.svg"
      title={say('Sair sem juntar a compra?', 'Leave without adding the purchase?')}
      text={say('O talão continua válido: pode voltar a procurá-la.', 'The receipt stays valid: you can search for it again.')}
      OnClose={() => {
        // Staying sets the field directly, because ShowPopUpLeaveConfirmation(false) would log an
        // 'accept', which belongs to leaving.
        page.isOpenPopUpLeaveConfirmation = false
      }}
      footer={
        <>
          <Button
            onClick={() => {
              page.isOpenPopUpLeaveConfirmation = false
            }}>
            {say('Ficar', 'Stay')}
          </Button>
          <Button look="plain" onClick={page.GoBack}>
            {say('Sair', 'Leave')}
          </Button>
        </>
      }
    />
  </Layout>
))
