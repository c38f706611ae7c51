/*
 * Shows the phone's stored coupons one brand pocket at a time and lets the cardholder choose,
 * open, archive or be reminded of them. Pockets, coupons, coupons to use and the archive count are
 * separate readings; the open pocket and its sections are worked out from their answers and
 * InsigniaId, so opening a pocket reads nothing. Choosing and archiving hand a complete new coupon
 * list to showStoring and then refresh the readings that depend on it. Coupons come in two steps:
 * a first hundred, then a longer reading once the screen has settled.
 */
import { Arrival } from '../../../app/frames/Arrival'
import { BottomBar } from '../../../app/frames/BottomBar'
import { Layout } from '../../../app/frames/layouts'
import { signOf } from '../../../blocks/BrandSign'
import { CardButton, CardButtonCalendar } from '../../../blocks/CardButton'
import { UserAvatar } from '../../../blocks/cards'
import { CouponListItem } from '../../../blocks/Coupon'
import { CouponCount } from '../../../blocks/CouponCount'
import { CouponListSectionTitle } from '../../../blocks/CouponListSectionTitle'
import { ArchiveRule, FuelPartnerRule } from '../../../blocks/couponRules'
import { couponName, couponOffer, exampleCoupon, isValid } from '../../../blocks/coupons'
import { Context, RetailMedia_Screen } from '../../../contracts/records/tables'
import { DevicePreferences } from '../../../localdb/documents'
import { SetDontShowMessageDiscarded, SetDontShowMessageZovoSelection } from '../../../localdb/preferences'
import { sql } from '../../../localdb/query'
import { GetLocalUserInfo } from '../../../localdb/settings'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { Block, block, countOf, type Long, type Of, record, say, screen, Source, sum, text, today } from '../../../runtime'
import { chosenName } from '../../../services/app'
import { endFilter, ownBrand } from '../../../services/brands'
import { VoucherExtended_Archive } from '../../../services/coupons'
import { showStoring } from '../../../services/storing'
import type { SyncEnd } from '../../../sync/run'
import { AndroidBackButtonAddListener } from '../../../ui/AndroidBackButtonAddListener'
import { Button, IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { ArchiveIcon, FilterIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { Later, settled } from '../../../ui/Later'
import { LongList } from '../../../ui/LongList'
import { smooth } from '../../../ui/smooth'
import { EmptyState, whenRead } from '../../../ui/states'
import { Sentence } from '../../../ui/Words'
import { RetailMedia_Ads } from '../../ads'
import { chosenAfter, isChosen, isFuelPartner, isInsteadOfAnother, storeChoice, withChosen, type Coupon } from '../choice'
import { CouponScreen } from '../flow'
import { GetCouponsToUse } from '../queries'
import { GetLocalTopUps, TopUpOffer } from '../TopUpOffer'
import { UseCard } from '../UseCard'
import css from './Coupons_List.module.css'
import { canRemind, remindOf } from './reminders'
import { CountCouponsDiscarded, GetCoupons, GetPockets } from './queries'

const Page = 'Coupons_ListView'
const Log = logOf(Page)

/** Whoever comes back from the coupons sees which one was open last. */
const Inputs = record({ CouponId: text() })

/** The brand in whose pocket a coupon lies. */
const pocketOf = ({ LocalInsignia, LocalInsignia_Parent }: Coupon) => LocalInsignia_Parent.Id || LocalInsignia.Id

/**
 * One brand's part of the open pocket. The list mixes sections and coupons and tells them apart by
 * the `Coupons` key, so a coupon must not get a field of that name.
 */
interface Section {
  LocalInsignia: Coupon['LocalInsignia']
  Coupons: Coupon[]
}

/** The wallet lives from what the phone has: every coupon, in a pocket for each brand. */
class Coupons_List extends CouponScreen<Of<typeof Inputs>> {
  /** What stands above the coupons comes before them. */
  GetLocalTopUps = new Source(this, [], () => GetLocalTopUps(today()))
  GetPockets = new Source(this, [], () => GetPockets(today()), {
    then: pockets => endFilter(sql`CouponsFilter`, pockets, sql`LocalVoucher`),
  })
  /** The first picture comes with the first hundred. */
  GetCoupons = new Source<Coupon[], [number]>(this, [], (limit = 0) => GetCoupons.limit(limit)(today()), {
    // The opened coupon's id is known before the coupons are, so its pocket can only be found once
    // an answer is there.
    then: () => this.ShowOpened(),
  })
  /**
   * Feeds the count on the card and tells CouponClick what was chosen before a tap.
   */
  GetCouponsToUse = new Source(this, [], () => GetCouponsToUse(today()))
  /**
   * Starts with a zero count, so the archive button can be drawn before this reading ends.
   */
  CountCouponsDiscarded = new Source(this, { Coupons: 0 }, () => CountCouponsDiscarded.first())
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)

  /**
   * Zero means that no pocket was picked yet; Pocket then falls back to the first one.
   */
  InsigniaId: Long = 0
  /** The coupon that was opened last. */
  OpenedId = ''
  /** The first picture stands: the rows can be swiped now. */
  IsSettled = false
  /** The rule that is told now. */
  Rule: 'archive' | 'fuelPartner' | undefined = undefined
  /** The row that was touched last: no other one can stand swiped. */
  #touched: Element | undefined

  get UserName() {
    return chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
  }

  /**
   * Falls back to the first pocket when the remembered brand has none any more, as after its last
   * coupon was archived. It is undefined only while there are no pockets, and the screen then
   * shows its empty state.
   */
  get Pocket() {
    const pockets = this.GetPockets.answer
    return pockets.find(({ LocalInsignia }) => LocalInsignia.Id === this.InsigniaId) ?? pockets[0]
  }

  /** The open pocket by brand: its own coupons, then those of the brands under it. */
  get Sections() {
    // A Map keeps the order of first insertion, so sections follow the order of the coupons.
    // Coupons of brands 7, 9, 7 give section 7 with two coupons, then section 9 with one.
    const sections = new Map<Long, Section>()
    for (const coupon of this.GetCoupons.answer) {
      const { LocalInsignia } = coupon
      // The pocket is matched by parent, the section by the coupon's own brand: a coupon of brand
      // 9 under brand 7 lies in pocket 7 but gets section 9.
      if (pocketOf(coupon) !== this.Pocket?.LocalInsignia.Id) continue
      const section = sections.get(LocalInsignia.Id) ?? { LocalInsignia, Coupons: [] }
      section.Coupons.push(coupon)
      sections.set(LocalInsignia.Id, section)
    }
    return [...sections.values()]
  }

  /**
   * Looks at once in case the coupons are already there; otherwise the reading's `then` does the
   * same later.
   */
  OnInitialize() {
    this.OpenedId = this.inputs.CouponId
    this.ShowOpened()
  }

  /** Whoever comes back from a coupon finds it here, also if home had led there. */
  ShowOpened() {
    const opened = this.GetCoupons.answer.find(({ LocalVoucher }) => LocalVoucher.CouponId === this.OpenedId)
    // If the coupon isn't among those read, the pocket that is open stays open.
    if (opened) this.InsigniaId = pocketOf(opened)
  }

  OnReady() {
    // A row that was left swiped goes back without any movement.
    this.#touched?.scrollTo(0, 0)
    this.on(document, 'pointerdown', this.Touch)
    this.after(settled, async () => {
      this.IsSettled = true
      // Both traces of the opened coupon are cleared before the longer reading. Its `then` calls
      // ShowOpened again, which would otherwise pull the cardholder out of a pocket picked in the
      // meantime.
      this.OpenedId = ''
      this.keepInputs({ CouponId: '' })
      // Fewer than a hundred means that the first reading got everything. With 40 coupons nothing
      // more is read; with exactly 100 the list may be cut off, so it is read again up to 999.
      if (this.GetCoupons.answer.length >= 100) await this.GetCoupons.refresh(999)
    })
  }

  /** A finger anywhere else puts a swiped row back. */
  Touch({ target }: PointerEvent) {
    // Gives null outside the rows, and also before the screen has settled, because rows get this
    // class only then.
    const row = (target as Element).closest(`.${css.swiped}`)
    // A touch in the same row leaves it swiped, so that the buttons behind it can be tapped.
    if (row !== this.#touched) this.#touched?.scrollTo({ left: 0, behavior: smooth() })
    if (row) this.#touched = row
  }

  async OnLayoutSyncComplete({ IsVouchersUpdated }: Pick<SyncEnd, 'IsVouchersUpdated'>) {
    // A sync that didn't update vouchers costs no new reading.
    if (IsVouchersUpdated) await this.ReadAgain()
  }

  /**
   * Brings everything that hangs on the coupons up to date together, after a sync, after archiving
   * and when the card closes. The limit of 999 matters: without it, a list that was already longer
   * would shrink to the first reading's size.
   */
  async ReadAgain() {
    await Promise.all([
      this.GetPockets.refresh(),
      this.GetCoupons.refresh(999),
      this.GetCouponsToUse.refresh(),
      this.CountCouponsDiscarded.refresh(),
    ])
  }

  OpenPocket(InsigniaId: Long) {
    this.InsigniaId = InsigniaId
  }

  async CouponClick(coupon: Coupon) {
    const before = this.GetCoupons.answer
    const chosen = chosenAfter(coupon, before)
    // Must be asked before Choose, which refreshes GetCouponsToUse: afterwards the answer would
    // already contain the new choice and no longer show what it replaced.
    const isInstead = isInsteadOfAnother(coupon, this.GetCouponsToUse.answer)
    await this.Choose(chosen)
    // The notice comes after storing, and only while the cardholder hasn't turned it off.
    if (isInstead && !(await DevicePreferences.read()).DontShowMessageZovoSelection) this.Rule = 'fuelPartner'
  }

  /** All of a section, or none of it any more. */
  ToggleAll(section: Coupon[]) {
    // A partly chosen section becomes fully chosen: with two of three chosen, `every` is false and
    // all three are chosen. Only a fully chosen one is emptied.
    const isToChoose = !section.every(isChosen)
    // Choose expects every chosen coupon of the wallet, so the choices outside this section are
    // carried over. `includes` compares objects, so the section must hold the very coupons of the
    // current answer, as those from Sections do.
    return this.Choose(this.GetCoupons.answer.filter(coupon => (section.includes(coupon) ? isToChoose : isChosen(coupon))))
  }

  /** The mark shows at once. A reading that began before it was stored doesn't take it back. */
  async Choose(chosen: Coupon[]) {
    const before = this.GetCoupons.answer
    // Noted before storing begins, because the status may be another one by the time it ends.
    const isReading = this.GetCoupons.status === 'fetching'
    const after = withChosen(chosen, before)
    await showStoring(this.GetCoupons, after, () => storeChoice(before, after))
    // When no reading was under way, the second entry is just false, and Promise.all passes over
    // it.
    await Promise.all([this.GetCouponsToUse.refresh(), isReading && this.GetCoupons.refresh(999)])
  }

  async Remind(coupon: Coupon) {
    const after = await remindOf(coupon)
    // Replaces this one coupon in the list as it stands after the wait; the other objects stay the
    // same. If nothing was added to the calendar, remindOf gives back the coupon unchanged.
    this.GetCoupons.answer = this.GetCoupons.answer.map(other => (other.LocalVoucher.Id === coupon.LocalVoucher.Id ? after : other))
  }

  async Archive({ LocalVoucher }: Coupon) {
    const others = this.GetCoupons.answer.filter(other => other.LocalVoucher.Id !== LocalVoucher.Id)
    await showStoring(this.GetCoupons, others, () => VoucherExtended_Archive(LocalVoucher.CouponId, true))
    // Removing the row isn't enough: the pocket's count and the archive's change too, and a pocket
    // that loses its last coupon goes away.
    await this.ReadAgain()
    if (!(await DevicePreferences.read()).DontShowMessageDiscarded) this.Rule = 'archive'
  }

  /**
   * The popup closes before the preference is stored. The parameter answers whether to show the
   * notice again, so false is what turns it off for good.
   */
  async CouponArchive_PopupUnderstoodClick(RememberArchive: boolean) {
    this.Rule = undefined
    if (!RememberArchive) await SetDontShowMessageDiscarded()
  }

  /**
   * Only logs the switch; the preference itself is stored when the popup is closed.
   */
  CouponZovo_PopupToggleRemember(RememberZovoSelection: boolean) {
    Log({
      Functionality: 'ZovoOnlyOneCouponPopup',
      Action: RememberZovoSelection ? 'on' : 'off',
    })
  }

  async CouponZovo_PopupUnderstoodClick(RememberZovoSelection: boolean) {
    this.Rule = undefined
    if (!RememberZovoSelection) await SetDontShowMessageZovoSelection()
    Log({ Functionality: 'ZovoOnlyOneCouponPopup', Action: 'accept' })
  }

  OpenCoupon({ LocalVoucher: { CouponId } }: Coupon) {
    this.OpenedId = CouponId
    // Passes the pocket's brand, which for a coupon of a brand beneath it is the parent. The `!`
    // holds because rows are drawn only while there is a pocket.
    return this.go('CouponDetail', { LocalParentInsigniaId: this.Pocket!.LocalInsignia.Id, CouponId }, 'Fade')
  }

  GoToTopUp() {
    return this.busy(async () => {
      Log({ Page: 'CouponsList', Functionality: 'Top-Up' })
      await this.go('TopUp', { IsRecurrent: false, IsFromMore: false })
    })
  }

  GoToHome() {
    return this.go('HomePage', {}, 'Fade')
  }
}

function sectionTitle(page: Coupons_List, { LocalInsignia, Coupons }: Section) {
  // The title's tick looks only at coupons that can be chosen, by the same test that gives a row
  // its choice.
  const valid = Coupons.filter(({ LocalVoucher }) => isValid(LocalVoucher))
  // One coupon is all that the fuel partner takes.
  const canChooseAll = valid.length > 1 && !isFuelPartner(valid[0]!)
  return (
    <li key={`brand ${LocalInsignia.Id}`} class={css.title}>
      <CouponListSectionTitle
        title={LocalInsignia.Name}
        isChosen={valid.every(isChosen)}
        OnChoose={canChooseAll ? () => page.ToggleAll(valid) : undefined}
      />
    </li>
  )
}

/**
 * Has no state or methods of its own: the page keeps everything, and a row only receives its
 * inputs.
 */
class RowLogic extends Block<{ page: Coupons_List; coupon: Coupon }> {}

/** It follows its own coupon alone: a choice leaves the hundreds of others as they stand. */
const CouponRow = block(RowLogic, ({ inputs: { page, coupon } }) => {
  const { LocalVoucher, LocalVoucherExtended } = coupon
  const name = couponName(LocalVoucher)
  // For a coupon that isn't valid this is false. Spreading false adds nothing, so the item gets
  // neither a mark nor a handler.
  const choice = isValid(LocalVoucher) && { isChosen: isChosen(coupon), OnChoose: () => page.CouponClick(coupon) }
  // Until the page has settled, a row is drawn without its swipe class and without the buttons
  // behind it, which keeps the first picture light.
  return (
    <li>
      <div class={page.IsSettled ? `${css.row} ${css.swiped}` : css.row}>
        <CouponListItem coupon={LocalVoucher} {...choice} isLiked={LocalVoucherExtended.Liked} onClick={() => page.OpenCoupon(coupon)}>
          {couponOffer(LocalVoucher)}
        </CouponListItem>
        {page.IsSettled && (
          <span class={css.behind}>
            {canRemind(LocalVoucher) && (
              <CardButtonCalendar of={name} isOn={LocalVoucherExtended.hasCalendar} onClick={() => page.Remind(coupon)} />
            )}
            <CardButton label={say('Arquivar', 'Archive')} of={name} onClick={() => page.Archive(coupon)}>
              <ArchiveIcon />
            </CardButton>
          </span>
        )}
      </div>
    </li>
  )
})

/**
 * Shared by the reading of the coupons and by the wait for their arrival, so both look alike.
 */
const skeleton = (
  <EasyPlaceholder count={4}>
    <div class={css.coming}>
      <CouponListItem coupon={exampleCoupon} isChosen={false}>
        {exampleCoupon.Description}
      </CouponListItem>
    </div>
  </EasyPlaceholder>
)

/**
 * Stands in when the coupons are read but there is no pocket. The pocket bar with its archive
 * button is missing then, so the way to the archive is offered here, if it holds anything.
 */
const nothing = (page: Coupons_List) => (
  <Arrival
    tags={['Vouchers', 'Insignias']}
    versions={['LastSyncVouchersGUID', 'LastSyncInsigniaGUID']}
    picture="/art/help/coupons.svg"
    title={say('Os seus cupões ainda não chegaram', 'Your coupons haven’t arrived yet')}
    skeleton={skeleton}
    OnArrival={page.ReadAgain}>
    <EmptyState
      picture="/art/help/coupons.svg"
      title={say('Não existem cupões disponíveis.', 'No coupons available.')}
      text={say('Os próximos aparecem aqui assim que chegarem.', 'The next ones appear here as soon as they arrive.')}>
      {page.CountCouponsDiscarded.answer.Coupons > 0 && (
        <Button look="soft" onClick={() => page.go('ArchivedCoupons')}>
          {say('Ver arquivo', 'See the archive')}
        </Button>
      )}
    </EmptyState>
  </Arrival>
)

function summary({ GetPockets }: Coupons_List) {
  // Counts from the pockets, not from the coupons, which may still be only the first hundred:
  // pockets of 120 and 30 give 150 from the start.
  const total = sum(GetPockets.answer.map(({ Coupons }) => Coupons))
  const ending = sum(GetPockets.answer.map(({ EndToday }) => EndToday))
  // Names the ticked brands that have a pocket of their own. With A and B ticked, 12 coupons and
  // one ending, the line reads “Only A, B: 12 coupons, 1 ends today”.
  const ticked = GetPockets.answer.filter(({ LocalInsignia }) => LocalInsignia.CouponsFilter).map(({ LocalInsignia }) => LocalInsignia.Name)
  return (
    total > 0 && (
      <p class={css.summary}>
        <Sentence>
          {ticked.length > 0 && (
            <>
              {say('Só', 'Only')} {ticked.join(', ')}:{' '}
            </>
          )}
          {countOf(total, ['cupão', 'cupões'], ['coupon', 'coupons'])}
          {ending > 0 && (
            <>
              , <b>{countOf(ending, ['termina hoje', 'terminam hoje'], ['ends today', 'end today'])}</b>
            </>
          )}
        </Sentence>
      </p>
    )
  )
}

/**
 * The pressed button is compared with Pocket, not InsigniaId, so the first brand is marked before
 * any was picked. The archive comes last and is no pocket: it leads to another screen.
 */
const pockets = (page: Coupons_List) => (
  <ul class={css.pockets} aria-label={say('Marcas', 'Brands')}>
    {page.GetPockets.answer.map(({ LocalInsignia, Coupons }) => (
      <li key={LocalInsignia.Id}>
        <button
          type="button"
          aria-pressed={LocalInsignia.Id === page.Pocket?.LocalInsignia.Id}
          onClick={() => page.OpenPocket(LocalInsignia.Id)}>
          <ImageControl class={css.sign} src={signOf(LocalInsignia)}>
            <b>{LocalInsignia.Name.charAt(0)}</b>
          </ImageControl>
          {LocalInsignia.Label || LocalInsignia.Name}
          <small>
            <CouponCount count={Coupons} />
          </small>
        </button>
      </li>
    ))}
    <li>
      <button type="button" onClick={() => page.go('ArchivedCoupons')}>
        <i class={css.sign}>
          <ArchiveIcon />
        </i>
        {say('Arquivo', 'Archive')}
        <small>
          <CouponCount count={page.CountCouponsDiscarded.answer.Coupons} />
        </small>
      </button>
    </li>
  </ul>
)

const remindMe = () => say('Mostrar este aviso outra vez', 'Show this notice again')

/**
 * Each section goes into one flat list ahead of its coupons, so sections of three and one coupons
 * make six items. The list is keyed by the pocket's brand: another pocket starts a new list. The
 * top-up offer waits for its own reading and stands only in the pocket of ownBrand.
 */
export default screen(Inputs, Coupons_List, page => (
  <Layout
    OnSyncComplete={page.OnLayoutSyncComplete}
    footer={<BottomBar Context={Context.coupons} />}
    header={
      <Header
        title={say('Os seus cupões', 'Your coupons')}
        end={
          <>
            <IconButton label={say('Escolher marcas', 'Choose brands')} onClick={() => page.go('FilterCoupons')}>
              <FilterIcon />
            </IconButton>
            {page.UserName && <UserAvatar name={page.UserName} />}
          </>
        }
      />
    }>
    <NavigationLog Page={Page} />
    <AndroidBackButtonAddListener OnSingleBackKeyUp={page.GoToHome} OnDoubleBackKeyUp={page.GoToHome} />
    <UseCard coupons={page.GetCouponsToUse.answer.length} OnClose={page.ReadAgain} />
    {whenRead(page.GetCoupons, skeleton, () =>
      page.Pocket ? (
        <>
          {summary(page)}
          {pockets(page)}
          {page.Pocket.LocalInsignia.Code_Upper === ownBrand && page.GetLocalTopUps.isReady && (
            <TopUpOffer topUp={page.GetLocalTopUps.answer[0]?.LocalTopUp} onClick={page.GoToTopUp} />
          )}
          <LongList
            key={page.Pocket.LocalInsignia.Id}
            rowHeight={112}
            wayPastEach={3}
            items={page.Sections.flatMap(section => [section, ...section.Coupons])}>
            {item =>
              'Coupons' in item ? sectionTitle(page, item) : <CouponRow key={item.LocalVoucher.CouponId} page={page} coupon={item} />
            }
          </LongList>
          <div class={css.end}>
            <RetailMedia_Ads Page="Coupons_ListView" Screen={RetailMedia_Screen.coupons} />
          </div>
        </>
      ) : (
        nothing(page)
      ),
    )}
    <Later>
      <ArchiveRule isOpen={page.Rule === 'archive'} question={remindMe()} OnClose={page.CouponArchive_PopupUnderstoodClick} />
      <FuelPartnerRule
        isOpen={page.Rule === 'fuelPartner'}
        question={remindMe()}
        OnToggle={page.CouponZovo_PopupToggleRemember}
        OnClose={page.CouponZovo_PopupUnderstoodClick}
      />
    </Later>
  </Layout>
))
