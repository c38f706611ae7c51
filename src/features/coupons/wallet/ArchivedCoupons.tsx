/*
 * Shows the archived coupons and lets the cardholder bring them back to the wallet by a swipe to
 * the left or a button. One Source reads the coupons; the Coupons getter narrows its answer to the
 * brands in the inputs, and found draws the result. Swipe and the button both end in
 * RecoveryArchivedCoupon, which stores the change, reads the list again and reports success.
 * LeavingId ties that method to couponRow: while it holds a coupon's id, that row is drawn as
 * moving out.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { CouponListItem } from '../../../blocks/Coupon'
import { couponName, exampleCoupon, GetCouponDescription } from '../../../blocks/coupons'
import { LogMessage } from '../../../logging/messageLog'
import { NavigationLog } from '../../../logging/NavigationLog'
import { countOf, list, long, type Of, record, say, screen, Source, Velmora } from '../../../runtime'
import { VoucherExtended_Archive } from '../../../services/coupons'
import { CheckConnection } from '../../../services/device'
import { SnackBar } from '../../../services/messages'
import type { SyncEnd } from '../../../sync/run'
import { IconButton } from '../../../ui/Button'
import { followDrag } from '../../../ui/drag'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { FilterIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { LongList } from '../../../ui/LongList'
import { RestoreIcon } from '../../../ui/moreIcons'
import { EmptyState, whenRead } from '../../../ui/states'
import { NetworkStatusMessage } from '../../../ui/StatusMessage'
import { CouponScreen } from '../flow'
import css from './ArchivedCoupons.module.css'
import { GetCouponsDiscarded } from './queries'

/**
 * Taken from the query's own result, so a change to what GetCouponsDiscarded returns shows up here
 * at compile time.
 */
type ArchivedCoupon = Awaited<ReturnType<typeof GetCouponsDiscarded>>[number]

/** One brand has the app's own picture in both themes. */
const brandPicture = (
  { Code_Upper, ImagePath, DarkImagePath }: Pick<ArchivedCoupon['LocalInsignia'], 'Code_Upper' | 'ImagePath' | 'DarkImagePath'>,
  isDark: boolean,
) => (Code_Upper === 'DARODEZ' ? '/art/brands/bebe-logo.svg' : (isDark && DarkImagePath) || ImagePath)

/** The brands that were ticked. */
const Inputs = record({ Brands: list(long()) })

class ArchivedCoupons extends CouponScreen<Of<typeof Inputs>> {
  /**
   * Starts as an empty list, so the getters and the header can read its answer before the first
   * read has ended.
   */
  GetCouponsDiscarded = new Source(this, [], GetCouponsDiscarded)
  /** The coupon whose row moves out. */
  LeavingId = ''

  /** Those of the ticked brands; all of them while none is, or none of those has a coupon here any more. */
  get Coupons() {
    const all = this.GetCouponsDiscarded.answer,
      { Brands } = this.inputs
    // A brand counts through its parent too: with 5 ticked, a coupon of brand 12 whose parent is 5
    // stays in the list.
    const ticked = all.filter(({ LocalInsignia: { Id, InsigniaId_Parent } }) => Brands.includes(Id) || Brands.includes(InsigniaId_Parent))
    // Because of this fallback the result is empty only when the whole archive is. Bringing back
    // the last coupon of a ticked brand therefore leads to the full list, not to a blank one.
    return ticked.length ? ticked : all
  }

  OnReady() {
    this.onBack(this.BackOnClick)
  }

  async LayoutOnSyncComplete({ IsVouchersUpdated }: Pick<SyncEnd, 'IsVouchersUpdated'>) {
    // A sync that left the vouchers alone causes no new read.
    if (IsVouchersUpdated) await this.GetCouponsDiscarded.refresh()
  }

  /**
   * A failed sync is only logged; the coupons read earlier stay on the screen.
   */
  LayoutOnSyncError({ SyncUnit, ErrorMessage }: { SyncUnit: string; ErrorMessage: string }) {
    LogMessage(`Sync Error ${SyncUnit}: ${ErrorMessage}`, 'CoupListOSError')
  }

  /**
   * Follows the pointer with inline styles on the row, then decides at release whether the coupon
   * is brought back. The row is taken from currentTarget, the element with the handler, because
   * target could be something inside it.
   */
  Swipe(touch: PointerEvent, coupon: ArchivedCoupon) {
    const row = touch.currentTarget as HTMLElement
    followDrag(
      touch,
      'across',
      ({ x }) => {
        // With a transition running, the row would lag behind the finger.
        row.style.transition = 'none'
        // Movement to the right is cut off at zero: an x of 40 gives 0px, an x of -60 gives -60px.
        row.style.translate = `${Math.min(x, 0)}px`
      },
      ({ x, speedX }) => {
        // Empty strings remove the inline values, so the stylesheet places the row again and the
        // class for moving out can take effect.
        row.style.transition = row.style.translate = ''
        // Either distance or speed is enough. In a row 360 wide, x must be below -180, but a short
        // flick with a speed below -0.5 also counts.
        if (x < -row.clientWidth / 2 || speedX < -0.5) this.run(() => this.RecoveryArchivedCoupon(coupon))
      },
    )
  }

  /** The row moves out while the coupon goes back to the wallet. If that fails, the row comes back. */
  async RecoveryArchivedCoupon({ LocalVoucher }: ArchivedCoupon) {
    // One coupon at a time: while a row is moving out, a swipe or tap on this or another row does
    // nothing.
    if (this.LeavingId) return
    this.LeavingId = LocalVoucher.CouponId
    try {
      // Started before the storing and awaited after it, so both run side by side and the row
      // takes as long as the slower of the two.
      const moved = this.pause(200)
      await VoucherExtended_Archive(LocalVoucher.CouponId, false)
      await moved
      // Comes after the pause, so that the row isn't taken from the list before it has had time to
      // move out.
      await this.GetCouponsDiscarded.refresh()
      SnackBar(say('Está de volta aos seus cupões', 'Back in your coupons'))
    } finally {
      // Also runs when storing or reading fails; there is no catch, so the error still reaches the
      // caller. Left filled, LeavingId would block every later attempt.
      this.LeavingId = ''
    }
  }

  /**
   * Serves both the handler registered in OnReady and the arrow in the header, so both ways back
   * lead to the same place.
   */
  BackOnClick() {
    return this.backTo('Coupons_List', {}, 'None')
  }
}

const couponRow = (page: ArchivedCoupons, coupon: ArchivedCoupon) => {
  const { LocalVoucher, LocalInsignia } = coupon
  return (
    <li key={LocalVoucher.CouponId} class={css.row}>
      <span class={css.way} aria-hidden="true">
        <RestoreIcon />
        {say('Trazer de volta', 'Bring back')}
      </span>
      <div
        class={page.LeavingId === LocalVoucher.CouponId ? css.archiveSwipeLeft : css.coupon}
        onPointerDown={touch => page.Swipe(touch, coupon)}>
        <CouponListItem
          coupon={LocalVoucher}
          end={
            <IconButton
              label={`${say('Trazer de volta', 'Bring back')}: ${couponName(LocalVoucher)}`}
              onClick={() => page.RecoveryArchivedCoupon(coupon)}>
              <RestoreIcon />
            </IconButton>
          }>
          <ImageControl class={css.brand} src={brandPicture(LocalInsignia, Velmora.IsThemeDark)} alt={LocalInsignia.Name} />
          {GetCouponDescription(LocalVoucher)}
        </CouponListItem>
      </div>
    </li>
  )
}

const skeleton = (
  <EasyPlaceholder count={4}>
    <div class={css.coming}>
      <CouponListItem coupon={exampleCoupon}>{exampleCoupon.Description}</CouponListItem>
    </div>
  </EasyPlaceholder>
)

/**
 * The default parameter evaluates the Coupons getter once, so the count, the line with the brand
 * names and the list agree. That line appears only when the filter hides something, and the Set
 * names a brand once however many coupons it has.
 */
const found = (page: ArchivedCoupons, coupons = page.Coupons) => (
  <>
    <section class={css.intro}>
      <img src="/art/help/archive.svg" alt="" />
      <div>
        <h2>{countOf(coupons.length, ['cupão guardado', 'cupões guardados'], ['coupon kept', 'coupons kept'])}</h2>
        {coupons.length < page.GetCouponsDiscarded.answer.length && (
          <p>
            {say('Só', 'Only')} {[...new Set(coupons.map(({ LocalInsignia }) => LocalInsignia.Name))].join(', ')}
          </p>
        )}
        <p>{say('Deslize um cupão para a esquerda para o voltar a usar.', 'Swipe a coupon to the left to use it again.')}</p>
      </div>
    </section>
    <LongList class={css.list} items={coupons} rowHeight={124}>
      {coupon => couponRow(page, coupon)}
    </LongList>
  </>
)

const nothing = () => (
  <EmptyState
    picture="/art/help/archive-empty.svg"
    title={say('O arquivo está vazio', 'The archive is empty')}
    text={say('Os cupões que arquivar ficam aqui guardados.', 'Coupons that you archive are kept here.')}
  />
)

/**
 * The unfiltered answer decides between the list and the empty state, and also whether the filter
 * button appears. That fits the Coupons getter, which never returns an empty list while the answer
 * has entries.
 */
export default screen(Inputs, ArchivedCoupons, page => (
  <Layout
    OnSyncComplete={page.LayoutOnSyncComplete}
    OnSyncError={page.LayoutOnSyncError}
    header={
      <Header
        title={say('Arquivo', 'Archive')}
        start={<MenuIconBack LogAction="close" BackEvent={page.BackOnClick} />}
        end={
          page.GetCouponsDiscarded.answer.length > 0 && (
            <IconButton
              label={say('Escolher marcas', 'Choose brands')}
              onClick={() => page.go('FilterCoupons', { ...page.inputs, IsDiscardedView: true })}>
              <FilterIcon />
            </IconButton>
          )
        }
      />
    }>
    <NavigationLog Page="ArchivedCoupons" />
    {!CheckConnection() && (
      <div class={css.offline}>
        <NetworkStatusMessage />
      </div>
    )}
    {whenRead(page.GetCouponsDiscarded, skeleton, coupons => (coupons.length ? found(page) : nothing()))}
  </Layout>
))
