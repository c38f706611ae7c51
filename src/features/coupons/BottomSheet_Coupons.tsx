import { Block, block, countOf, preload, say, Source, today, Velmora } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { afterSync, TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { CouponListItem } from '../../blocks/Coupon'
import { couponName, GetCouponDescription } from '../../blocks/coupons'
import { TicketIcon } from '../../ui/icons'
import { ImageControl } from '../../ui/ImageControl'
import { Sheet } from '../../ui/Sheet'
import { EmptyState } from '../../ui/states'
import { withWaysPast } from '../../ui/WayPast'
import { UseCardButton } from '../../blocks/UseCardButton'
import css from './BottomSheet_Coupons.module.css'
import {
  allTogether,
  chosenAfter,
  inPlace,
  isChosen,
  openTill,
  overText,
  storeChoice,
  usableCoupons,
  withChosen,
  type Coupon,
} from './choice'

type Choice = Awaited<ReturnType<typeof usableCoupons>>

/** What the use-card button needs to know of the sheet: without a choice to make, it leads straight to the code. */
export interface Content {
  HasCoupons: boolean
  /** So many are chosen. */
  Chosen: number
}

interface BottomSheet_CouponsProps {
  isOpen: boolean
  /** It stands above the others. */
  first?: Coupon
  OnClose(): unknown
  /** The sheet knows its coupons, or knows them anew. */
  ContentReady(content: Content): unknown
}

/** So many rows stand ready in the sheet: more than a screen shows. A `LongList` would open with more. */
const ready = 16

/** The choice stands on the phone, where the other coupon screens read it too. */
class CouponChoice extends Block<BottomSheet_CouponsProps> {
  /** Coupons that can't be read stop nobody at the till: the host hears that there are none. */
  GetCouponsCanUse = new Source<Choice>(this, { coupons: [], hasMore: false, haveCome: true }, () => this.ReadCoupons(), {
    then: ({ coupons, haveCome }): unknown =>
      this.inputs.ContentReady({ HasCoupons: coupons.length > 0 || !haveCome, Chosen: coupons.filter(isChosen).length }),
    failsQuietly: true,
    canWait: true,
  })
  /** The cardholder has the list before them. */
  #isSeen = false

  /** Rows stay in their places under a finger. */
  async ReadCoupons(): Promise<Choice> {
    const { first } = this.inputs
    const shown = this.#isSeen ? this.Coupons : first ? [first] : []
    const choice = await usableCoupons(today(), shown)
    this.#isSeen = this.inputs.isOpen
    return { ...choice, coupons: inPlace(shown, choice.coupons) }
  }

  /** All rows make each tap slower, above all the one that leads to the code: the others come when somebody scrolls to them. */
  Drawn = ready
  DrawMore() {
    if (this.Drawn < this.Coupons.length) this.Drawn += ready
  }

  get Coupons() {
    return this.GetCouponsCanUse.answer.coupons
  }
  get Usable() {
    return this.Coupons.filter(({ isOver }) => !isOver)
  }
  get Chosen() {
    return this.Coupons.filter(isChosen)
  }
  get SelectAll() {
    return this.Chosen.length === allTogether(this.Usable).length
  }

  /** What a top-up adds to the purchase. Most have none: home doesn't carry it, and nobody waits for it. */
  TopUp = new Source(
    this,
    undefined,
    async () => {
      const { GetLocalTopUps, TopUpOffer } = await import('./TopUpOffer')
      return { TopUpOffer, topUp: (await GetLocalTopUps.first(today())).LocalTopUp }
    },
    { onDemand: true, failsQuietly: true },
  )

  /** The code is to stand on the screen at once, with coupons or without: also where the device database doesn't answer. */
  OnReady() {
    afterSync(this, this.GetCouponsCanUse.again)
    this.after(5000, () => {
      if (!this.GetCouponsCanUse.isReady) return this.inputs.ContentReady({ HasCoupons: false, Chosen: 0 })
    })
    this.after(500, () => {
      void preload('UseCardCode')
      return this.TopUp.refresh()
    })
  }

  OnParametersChanged() {
    // Nobody is told to wait for coupons that nobody has asked for: the last synchronisation may have failed.
    if (this.inputs.isOpen && !this.GetCouponsCanUse.answer.haveCome) TriggerOfflineDataSync('Vouchers', 'Insignias')
    if (!this.inputs.isOpen) {
      this.Drawn = ready
      this.#isSeen = false
    }
    return this.GetCouponsCanUse.refresh()
  }

  /** Where a brand takes one coupon a purchase, the cardholder reads which one gives way. */
  CouponClick(coupon: Coupon) {
    const chosen = chosenAfter(coupon, this.Usable)
    const given = this.Chosen.find(other => other !== coupon && !chosen.includes(other))
    if (given) {
      const brand = coupon.LocalInsignia_Parent.Name || coupon.LocalInsignia.Name,
        name = couponName(given.LocalVoucher)
      SnackBar(
        say(
          `${brand} aceita um cupão de cada vez: «${name}» fica para outra compra.`,
          `${brand} takes one coupon at a time: “${name}” stays for another purchase.`,
        ),
      )
    }
    return this.Choose(chosen)
  }

  ToggleAll() {
    return this.Choose(this.SelectAll ? [] : allTogether(this.Usable))
  }

  /** The mark shows at once, and a code asked for right after the tap carries the coupon: also where the phone can't store the choice. */
  async Choose(chosen: Coupon[]) {
    const before = this.Coupons
    const after = withChosen(chosen, before)
    this.GetCouponsCanUse.answer = { ...this.GetCouponsCanUse.answer, coupons: after }
    await storeChoice(before, after)
    await this.GetCouponsCanUse.refresh()
  }

  UseCard() {
    return this.busy(() => openTill(this, this.Chosen))
  }

  SeeAll() {
    return this.go('Coupons_List')
  }
}

const chosenText = (count: number) =>
  count
    ? countOf(count, ['cupão escolhido', 'cupões escolhidos'], ['coupon chosen', 'coupons chosen'])
    : say('Nenhum cupão escolhido', 'No coupon chosen')

interface CouponRowProps {
  coupon: Coupon
  /** The first of its brand stands under the brand's name. */
  isFirst: boolean
  OnChoose(coupon: Coupon): unknown
}

/** A block of its own: where another one is chosen, or the sheet closes, it stands as it is. */
class Row extends Block<CouponRowProps> {}

const CouponRow = block(Row, ({ inputs: { coupon, isFirst, OnChoose } }) => (
  <li class={coupon.isOver ? css.over : undefined}>
    {isFirst && (
      <h3>
        <ImageControl
          class={css.brand}
          src={(Velmora.IsThemeDark && coupon.LocalInsignia.FaviconDarkPath) || coupon.LocalInsignia.FaviconLightPath}
        />
        {coupon.LocalInsignia.Name}
      </h3>
    )}
    {coupon.isOver ? (
      <CouponListItem isPast coupon={coupon.LocalVoucher}>
        {overText()}
      </CouponListItem>
    ) : (
      <CouponListItem
        coupon={coupon.LocalVoucher}
        isChosen={isChosen(coupon)}
        isLiked={coupon.LocalVoucherExtended.Liked}
        onClick={() => OnChoose(coupon)}>
        {GetCouponDescription(coupon.LocalVoucher)}
      </CouponListItem>
    )}
  </li>
))

/** The cardholder chooses the coupons for this purchase and goes on to the code. */
export const BottomSheet_Coupons = block(
  CouponChoice,
  ({
    inputs,
    GetCouponsCanUse: { answer },
    Coupons,
    Drawn,
    DrawMore,
    Chosen,
    SelectAll,
    TopUp: { answer: top },
    CouponClick,
    ToggleAll,
    UseCard,
    SeeAll,
  }) => (
    <Sheet
      isOpen={inputs.isOpen}
      title={say('Que cupões quer usar?', 'Which coupons will you use?')}
      OnClose={inputs.OnClose}
      OnScroll={DrawMore}
      footer={
        <>
          <div class={css.count} data-at-once>
            <span id="coupons-chosen" role="status">
              {Coupons.length && !Chosen.length && !answer.haveCome
                ? say('Ainda há cupões a chegar', 'More coupons are on their way')
                : chosenText(Chosen.length)}
            </span>
            {Coupons.length > 1 && (
              <Button look="plain" onClick={ToggleAll}>
                {SelectAll ? say('Limpar', 'Clear') : say('Escolher todos', 'Choose all')}
              </Button>
            )}
          </div>
          <UseCardButton data-at-once autofocus aria-describedby="coupons-chosen" onClick={UseCard} />
        </>
      }>
      {!Coupons.length && (
        <EmptyState
          picture={<TicketIcon />}
          title={
            answer.haveCome
              ? say('Hoje não há cupões para usar', 'No coupons to use today')
              : say('Os seus cupões estão a chegar', 'Your coupons are on their way')
          }
          text={
            answer.haveCome
              ? say('Use o cartão na mesma: o saldo e os selos contam.', 'Use your card anyway: you’ll still collect balance and stamps.')
              : say(
                  'Espere um momento, ou use já o cartão: o saldo e os selos contam.',
                  'Wait a moment, or use your card now: you’ll still collect balance and stamps.',
                )
          }
        />
      )}
      {top && <top.TopUpOffer topUp={top.topUp} />}
      <ul class={css.list}>
        {withWaysPast(
          Coupons.slice(0, Drawn).map((coupon, at) => (
            <CouponRow
              key={coupon.LocalVoucher.CouponId}
              coupon={coupon}
              isFirst={coupon.LocalInsignia.Id !== Coupons[at - 1]?.LocalInsignia.Id}
              OnChoose={CouponClick}
            />
          )),
          Coupons.length,
        )}
      </ul>
      {answer.hasMore && Drawn >= Coupons.length && (
        <Button look="plain" onClick={SeeAll}>
          {say('Ver todos os cupões', 'See all coupons')}
        </Button>
      )}
    </Sheet>
  ),
)
