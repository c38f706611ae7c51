/*
 * Shows a brand's coupons side by side on a rail and lets the cardholder choose, like, archive,
 * check or be reminded of the one in view. GetVouchersOfInsignia holds the rows and Index the
 * position in view; scrolling changes Index, and header, buttons and UseCard follow it. Actions
 * put changed copies of the rows into that Source, while GetCouponsToUse holds what is chosen for
 * the next purchase and is read again after each change to it. A sync replaces the vouchers in
 * place, so positions stay valid.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { signOf } from '../../../blocks/BrandSign'
import { CardButton, CardButtonCalendar } from '../../../blocks/CardButton'
import { CouponDetail_WB } from '../../../blocks/CouponDetail_WB'
import { ArchiveRule, FuelPartnerRule } from '../../../blocks/couponRules'
import { couponName, exampleCoupon, isValid } from '../../../blocks/coupons'
import { CheckProduct, ProductPopupType } from '../../../contracts/endpoints/coupons'
import { DevicePreferences } from '../../../localdb/documents'
import { SetDontShowMessageDiscarded, SetDontShowMessageZovoSelection } from '../../../localdb/preferences'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { scanCode } from '../../../platform/codeScanner'
import {
  boolean,
  CommunicationError,
  type Day,
  long,
  type Of,
  record,
  say,
  screen,
  showFromTop,
  Source,
  text,
  today,
} from '../../../runtime'
import { VoucherExtended_Archive, VoucherExtended_CreateOrUpdate } from '../../../services/coupons'
import { IsBarcodeScannerAvailable } from '../../../services/scanning'
import { showStoring } from '../../../services/storing'
import type { SyncEnd } from '../../../sync/run'
import { Button, Understood } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { ArchiveIcon, CheckIcon, CloseIcon, HeartIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { Later } from '../../../ui/Later'
import { ScanIcon } from '../../../ui/moreIcons'
import { Sheet } from '../../../ui/Sheet'
import { EmptyState, whenRead } from '../../../ui/states'
import { chosenAfter, isChosen, isInsteadOfAnother, overText, storeChoice, withChosen, type Coupon } from '../choice'
import { CouponScreen } from '../flow'
import { GetCouponsToUse } from '../queries'
import { UseCard } from '../UseCard'
import css from './CouponDetail.module.css'
import { canRemind, remindOf } from './reminders'
import { GetVouchersById, GetVouchersOfInsignia } from './queries'

/**
 * Shared by the usage log and NavigationLog, so both record the screen under one name.
 */
const Page = 'CouponDetail'
const Log = logOf(Page)

const Inputs = record({
  /** The brand whose coupons are shown, with those of the brands under it. */
  LocalParentInsigniaId: long(),
  /** Opened from a carousel: the way back leads to the wallet. */
  FromCouponCarousel: boolean(),
  /** The coupon that is in view at first. */
  CouponId: text(),
})

type Row = Awaited<ReturnType<typeof GetVouchersOfInsignia>>[number] & Pick<Coupon, 'isOver'>

/**
 * A coupon that has gone from the programme keeps its last known voucher, which may still look
 * valid; isOver has to be tested as well.
 */
const canUse = ({ isOver, LocalVoucher }: Row) => !isOver && isValid(LocalVoucher)

/** A hundred are enough for a swipe, unless the coupon that was tapped comes later. */
async function couponsAround({ LocalParentInsigniaId, CouponId }: Of<typeof Inputs>, day: Day) {
  // The second, larger read happens only when a CouponId was given and the first result lacks it.
  // Without an id, the first result is enough.
  const first = await GetVouchersOfInsignia(day, LocalParentInsigniaId, CouponId)
  return !CouponId || first.some(({ LocalVoucher }) => LocalVoucher.CouponId === CouponId)
    ? first
    : GetVouchersOfInsignia.limit(9999)(day, LocalParentInsigniaId, CouponId)
}

class CouponDetail extends CouponScreen<Of<typeof Inputs>> {
  /** Whoever swipes over midnight stays among the same ones. */
  #day = today()
  /**
   * After a read, the index is set to the coupon named in the inputs. findIndex gives -1 when it
   * isn't there, and Math.max turns that into 0, the first coupon.
   */
  GetVouchersOfInsignia = new Source<Row[]>(this, [], () => couponsAround(this.inputs, this.#day), {
    then: rows => {
      this.Index = Math.max(
        0,
        rows.findIndex(({ LocalVoucher }) => LocalVoucher.CouponId === this.inputs.CouponId),
      )
    },
  })
  /**
   * Reads for the current day at each refresh, unlike the rail, which stays with the day on which
   * the screen was opened.
   */
  GetCouponsToUse = new Source(this, [], () => GetCouponsToUse(today()))

  /** The coupon in view. */
  Index = 0
  IsAvaliableBarCodePlugin = false
  IsOpenPopUpZovoSelection = false
  IsOpenPopUpArchiveInfo = false
  IsOpenPopUpProduct = false
  ProductPopupType = 0
  /** The cardholder has said here what the next purchase takes. */
  #hasChosen = false
  #rail?: HTMLElement
  /**
   * Calls off the pending log entry of a swipe; does nothing until OnScroll has set one.
   */
  #rest = () => {}

  get Coupons() {
    return this.GetVouchersOfInsignia.answer
  }
  /**
   * Undefined while the list is empty or not yet read, so callers have to allow for that.
   */
  get Current() {
    return this.Coupons[this.Index]
  }

  async OnReady() {
    this.onBack(this.BackOnClick)
    // Until this answer arrives the field is false and the button for checking a product stays
    // hidden. The way back is registered first, so it doesn't wait for it.
    this.IsAvaliableBarCodePlugin = await IsBarcodeScannerAvailable()
  }

  /** Each coupon stays in its place, as the programme has it now; one that is gone says so. */
  async OnLayoutSyncComplete({ IsVouchersUpdated }: Pick<SyncEnd, 'IsVouchersUpdated'>) {
    // Before the first read there are no rows to bring up to date.
    if (!IsVouchersUpdated || !this.GetVouchersOfInsignia.isReady) return
    const rows = await GetVouchersById(this.Coupons.map(({ LocalVoucher }) => LocalVoucher.CouponId))
    // Keyed by id, since the rows read may come in another order and without those that are gone.
    const now = new Map(rows.map(({ LocalVoucher }) => [LocalVoucher.CouponId, LocalVoucher]))
    this.GetVouchersOfInsignia.answer = this.Coupons.map(coupon => {
      const LocalVoucher = now.get(coupon.LocalVoucher.CouponId)
      // Only the voucher is replaced; the cardholder's own marks stay as shown. A missing one
      // keeps its old voucher and gets isOver true, and one that is found again gets false.
      return { ...coupon, LocalVoucher: LocalVoucher ?? coupon.LocalVoucher, isOver: !LocalVoucher }
    })
    await this.GetCouponsToUse.refresh()
  }

  /** The rail begins at the coupon that was tapped. */
  Attach(rail: HTMLElement | null) {
    // A ref is also called with null when the element goes, and may be called again with the same
    // element. Setting the position then would pull the rail back from where it was scrolled to.
    if (!rail || rail === this.#rail) return
    this.#rail = rail
    // The rail has to be stored first, because width measures its children. Index 3 at a width of
    // 320 gives 960.
    rail.scrollLeft = this.Index * this.width
  }

  /** From one coupon to the next. */
  get width() {
    const [first, second] = this.#rail!.children as unknown as HTMLElement[]
    // Measured between the starts of two neighbours, so a gap between them is included. With a
    // single coupon, dividing by Infinity gives 0, and the index stays at the first.
    return second ? second.offsetLeft - first!.offsetLeft : Infinity
  }

  OnScroll() {
    // The nearest coupon counts: at a width of 320, a scrollLeft of 500 gives 1.56 and so index 2.
    const Index = Math.round(this.#rail!.scrollLeft / this.width)
    // Scroll events come in great number, and most leave the index as it is. A position before the
    // first or after the last coupon has no row and is ignored too.
    if (Index === this.Index || !this.Coupons[Index]) return
    // An arrow key leads on from the coupon's own buttons too, and they go out of reach with it.
    if (this.#rail!.contains(document.activeElement)) this.#rail!.focus({ preventScroll: true })
    this.Index = Index
    const { CouponId } = this.Current!.LocalVoucher
    // The inputs now name the coupon in view instead of the one first tapped; couponsAround and
    // the starting index both work from that id.
    this.keepInputs({ CouponId })
    this.#rest()
    // Each change of coupon calls off the entry before it, so running past several coupons logs
    // the one where the rail rests for 250.
    this.#rest = this.after(250, () => this.OnCouponSwipe(Index))
  }

  OnCouponSwipe(Index: number) {
    Log({ Action: 'swipe', Value: this.Coupons[Index]!.LocalVoucher.CouponId })
  }

  /** Shows a row with these marks while they are stored. */
  async Mark(coupon: Row, marks: Partial<Row['LocalVoucherExtended']>, store: (after: Row) => Promise<unknown>) {
    // A copy, so the row passed in stays as it was. Marks that aren't named are carried over.
    const after = { ...coupon, LocalVoucherExtended: { ...coupon.LocalVoucherExtended, ...marks } }
    await showStoring(this.GetVouchersOfInsignia, this.#with(after, coupon), () => store(after))
    // The caller gets the changed copy to go on with, as its own row still has the old marks.
    return after
  }

  /**
   * Compares by identity and not by id: the row passed in must be the very object that the list
   * holds, or nothing is replaced.
   */
  #with = (after: Row, coupon: Row) => this.Coupons.map(other => (other === coupon ? after : other))

  async SelectCouponToUse(coupon: Row) {
    // Set before anything is awaited, so ToAskAbout stops asking at once.
    this.#hasChosen = true
    // Has to be worked out before the choice, because #choose refreshes the coupons to use and the
    // one being replaced would no longer be among them.
    const isInstead = isInsteadOfAnother(coupon, this.GetCouponsToUse.answer)
    await this.#choose(coupon)
    if (isInstead && !(await DevicePreferences.read()).DontShowMessageZovoSelection) this.IsOpenPopUpZovoSelection = true
  }

  /** One taken out of the archive is chosen at once; of the fuel partner's, one stays. */
  async #choose(coupon: Row) {
    if (coupon.LocalVoucherExtended.Discarded)
      coupon = await this.Mark(coupon, { Discarded: false }, () => VoucherExtended_Archive(coupon.LocalVoucher.CouponId, false))
    // Read after the coupon has left the archive, so that both lists start from that state. The
    // list before is kept because storeChoice needs both.
    const before = this.Coupons
    const after = withChosen(chosenAfter(coupon, before), before)
    await showStoring(this.GetVouchersOfInsignia, after, () => storeChoice(before, after))
    await this.GetCouponsToUse.refresh()
  }

  ToggleZovoSelection(isNotAgain: boolean) {
    Log({ Action: `${isNotAgain ? 'select' : 'deselect'} do not show again`, Functionality: 'ZovoOnlyOneCouponPopup' })
  }

  async DismissZovoSelectionPopUp(isNotAgain: boolean) {
    // Closed before the preference is stored, so the popup doesn't wait for the writing.
    this.IsOpenPopUpZovoSelection = false
    if (isNotAgain) await SetDontShowMessageZovoSelection()
  }

  /** Whoever goes to the till straight from a coupon may think that it comes along. It counts once: they say so themselves. */
  get ToAskAbout() {
    const current = this.Current
    // Nothing is asked without a coupon in view, after a choice made here, or when the coupon is
    // already chosen, archived or can't be used.
    const isSettled = !current || this.#hasChosen || isChosen(current) || current.LocalVoucherExtended.Discarded || !canUse(current)
    return isSettled ? undefined : current
  }

  /** What was chosen in the sheet stands on the coupons too. */
  async OnChoiceClose() {
    // Has to come first, as the ids below are taken from its answer. Chosen coupons that aren't on
    // this rail are left out.
    await this.GetCouponsToUse.refresh()
    const chosen = this.GetCouponsToUse.answer.map(({ LocalVoucher }) => LocalVoucher.CouponId)
    this.GetVouchersOfInsignia.answer = withChosen(
      this.Coupons.filter(({ LocalVoucher }) => chosen.includes(LocalVoucher.CouponId)),
      this.Coupons,
    )
  }

  Like(coupon: Row) {
    // The store callback works with the changed row that Mark hands it, so the flipped Liked is
    // what gets saved.
    return this.Mark(coupon, { Liked: !coupon.LocalVoucherExtended.Liked }, ({ LocalVoucher, LocalVoucherExtended }) =>
      VoucherExtended_CreateOrUpdate(LocalVoucher.CouponId, LocalVoucherExtended),
    )
  }

  async Remind(coupon: Row) {
    // The list is read after remindOf has ended, so changes to other rows in the meantime are
    // kept.
    this.GetVouchersOfInsignia.answer = this.#with(await remindOf(coupon), coupon)
  }

  /** An archived coupon stays in view, so that a second tap brings it back. */
  async Archive(coupon: Row) {
    const Discarded = !coupon.LocalVoucherExtended.Discarded
    // Archiving also takes the coupon out of the choice, which is why the coupons to use are read
    // again below.
    await this.Mark(coupon, { Discarded, SelectedToUse: false }, () => VoucherExtended_Archive(coupon.LocalVoucher.CouponId, Discarded))
    await this.GetCouponsToUse.refresh()
    // The explanation follows archiving, not bringing back, and stops once the cardholder has
    // asked not to see it again.
    if (Discarded && !(await DevicePreferences.read()).DontShowMessageDiscarded) this.IsOpenPopUpArchiveInfo = true
  }

  ToggleArchiveInfo(isNotAgain: boolean) {
    Log({ Action: `${isNotAgain ? 'select' : 'deselect'} do not show again`, Functionality: 'ArchivePopup' })
  }

  async DismissArchivePopUp(isNotAgain: boolean) {
    this.IsOpenPopUpArchiveInfo = false
    Log({ Action: 'accept', Functionality: 'ArchivePopup', Value: `do not show again ${isNotAgain ? 'selected' : 'not selected'}` })
    if (isNotAgain) await SetDontShowMessageDiscarded()
  }

  /** Without an answer the cardholder hears that there is none now. */
  async CheckProduct({ LocalVoucher: { CouponId } }: Row) {
    const { text: Barcode } = await scanCode(say('Aponte para o código de barras do produto', 'Point at the product’s barcode'), 'barcode')
    // Without a barcode there is nothing to ask, and the sheet stays closed.
    if (!Barcode) return
    await this.busy(async () => {
      try {
        this.ProductPopupType = (await CheckProduct({ CouponId, Barcode })).ProductPopupType
      } catch (error) {
        // Only a failure of communication is turned into an answer, the value 0. Other errors are
        // thrown on.
        if (!(error instanceof CommunicationError)) throw error
        this.ProductPopupType = 0
      }
    })
    this.ToggleShowProductDiscount()
  }

  /**
   * Opens the sheet after a check and closes it from its own controls. The state is noted before
   * it flips, so that only the closing is logged.
   */
  ToggleShowProductDiscount() {
    const isClosing = this.IsOpenPopUpProduct
    this.IsOpenPopUpProduct = !isClosing
    if (isClosing) Log({ Action: 'scan coupon end', Value: 'close' })
  }

  BackOnClick() {
    // Names the coupon last in view, not the one first tapped. With an empty list the id is
    // undefined.
    const opened = { CouponId: this.Current?.LocalVoucher.CouponId }
    if (!this.inputs.FromCouponCarousel) return this.busy(() => this.backTo(undefined, opened, 'Fade'))
    // The list may have been left among another brand's.
    showFromTop('Coupons_List')
    return this.busy(() => this.backTo('Coupons_List', opened))
  }
}

/**
 * A coupon that is over is drawn without any buttons, with a message in place of its description.
 * Otherwise the missing OnChoose marks one that can't be used, while liking and archiving stay
 * possible.
 */
const ticket = (page: CouponDetail, coupon: Row) => {
  const { Liked, hasCalendar, Discarded } = coupon.LocalVoucherExtended
  if (coupon.isOver) return <CouponDetail_WB coupon={{ ...coupon.LocalVoucher, DescriptionMessage: overText() }} />
  return (
    <CouponDetail_WB
      coupon={coupon.LocalVoucher}
      isChosen={isChosen(coupon)}
      OnChoose={canUse(coupon) ? () => page.SelectCouponToUse(coupon) : undefined}>
      <CardButton label={say('Gosto', 'Like')} isOn={Liked} onClick={() => page.Like(coupon)}>
        <span class={css.heart}>
          <HeartIcon />
        </span>
      </CardButton>
      {canRemind(coupon.LocalVoucher) && <CardButtonCalendar isOn={hasCalendar} onClick={() => page.Remind(coupon)} />}
      {coupon.LocalInsigniaExtended.ShowCouponVerifier && page.IsAvaliableBarCodePlugin && (
        <CardButton label={say('Verificar', 'Check')} onClick={() => page.CheckProduct(coupon)}>
          <ScanIcon />
        </CardButton>
      )}
      <CardButton
        label={Discarded ? say('Arquivado', 'Archived') : say('Arquivar', 'Archive')}
        isOn={Discarded}
        onClick={() => page.Archive(coupon)}>
        <ArchiveIcon />
      </CardButton>
    </CouponDetail_WB>
  )
}

/** Only the coupon in view and its neighbours are drawn. A keyboard and a screen reader find the one in view alone. */
const rail = (page: CouponDetail) => (
  <ul ref={page.Attach} class={css.rail} tabIndex={0} aria-label={say('Cupões', 'Coupons')} onScroll={page.OnScroll}>
    {page.Coupons.map((coupon, at) => (
      <li key={coupon.LocalVoucher.CouponId} inert={at !== page.Index}>
        {Math.abs(at - page.Index) < 2 && ticket(page, coupon)}
      </li>
    ))}
  </ul>
)

const skeleton = (
  <EasyPlaceholder>
    <div class={css.rail}>
      <li>
        <CouponDetail_WB coupon={exampleCoupon} />
      </li>
    </div>
  </EasyPlaceholder>
)

/**
 * Appears when the read has ended without a single coupon, and offers the wallet as a way on.
 */
const gone = (page: CouponDetail) => (
  <EmptyState
    picture="/art/help/coupons.svg"
    title={say('Aqui já não há cupões', 'No coupons here any more')}
    text={say('Veja os que tem para usar.', 'See the ones you can use.')}>
    <Button look="soft" onClick={() => page.backTo('Coupons_List')}>
      {say('Os seus cupões', 'Your coupons')}
    </Button>
  </EmptyState>
)

/**
 * Any number apart from the three named ones ends in the last sentence, so an answer unknown here
 * still gives a readable text.
 */
const productAnswer = (found: number) => {
  if (found === ProductPopupType.valid) return say('Este cupão é válido neste produto.', 'This coupon is valid for this product.')
  if (found === ProductPopupType.notValid) return say('Este cupão não é válido neste produto.', 'This coupon isn’t valid for this product.')
  if (found === ProductPopupType.notFound) return say('Produto não encontrado.', 'Product not found.')
  return say('Funcionalidade não disponível neste momento.', 'This isn’t available right now.')
}

export default screen(Inputs, CouponDetail, page => {
  // Taken from the coupon in view, so name and sign in the header can change during a swipe,
  // because coupons of brands under the given one are on the same rail.
  const brand = page.Current?.LocalInsignia
  return (
    <Layout
      IsGroundSoft
      OnSyncComplete={page.OnLayoutSyncComplete}
      header={
        <Header
          title={brand?.Name ?? say('Cupões', 'Coupons')}
          start={
            <>
              <MenuIconBack BackEvent={page.BackOnClick} />
              {brand && <ImageControl class={css.sign} src={signOf(brand)} />}
            </>
          }
          end={
            page.Coupons.length > 1 && (
              <span class={css.place} role="status">
                {page.Index + 1} {say('de', 'of')} {page.Coupons.length}
                <span class="spoken">: {couponName(page.Current!.LocalVoucher)}</span>
              </span>
            )
          }
        />
      }>
      <NavigationLog Page={Page} />
      {page.Current && <UseCard coupons={page.GetCouponsToUse.answer.length} first={page.ToAskAbout} OnClose={page.OnChoiceClose} />}
      {whenRead(page.GetVouchersOfInsignia, skeleton, () => (page.Current ? rail(page) : gone(page)))}
      <Later>
        <FuelPartnerRule
          isOpen={page.IsOpenPopUpZovoSelection}
          OnToggle={page.ToggleZovoSelection}
          OnClose={page.DismissZovoSelectionPopUp}
        />
        <ArchiveRule isOpen={page.IsOpenPopUpArchiveInfo} OnToggle={page.ToggleArchiveInfo} OnClose={page.DismissArchivePopUp} />
        <Sheet
          isOpen={page.IsOpenPopUpProduct}
          title={say('Verificar produto', 'Check a product')}
          OnClose={page.ToggleShowProductDiscount}
          footer={<Understood onClick={page.ToggleShowProductDiscount} />}>
          <EmptyState
            picture={page.ProductPopupType === ProductPopupType.valid ? <CheckIcon /> : <CloseIcon />}
            title={productAnswer(page.ProductPopupType)}
            text=""
          />
        </Sheet>
      </Later>
    </Layout>
  )
})
