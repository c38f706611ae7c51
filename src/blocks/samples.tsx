/*
 * Shows the coupon, card, payment and feedback blocks on one page, filled with made-up data, so
 * that they can be looked at and pressed together. The constants are built once, when the module
 * loads, and go to the blocks as props. `block` hands the view a `Samples` as `page`; handlers
 * change its fields, and the view draws from them. Several unrelated blocks share the one switch
 * `IsOn`, so pressing one changes others as well. `PayWithCard` and `ChooseCard` get the real
 * `TopUpPayment` as their `calls`, although the cards they show are invented here.
 */
import { TopUpPayment } from '../contracts/endpoints/payments'
import { CouponType, SavingType } from '../contracts/records/couponCodes'
import { PaymentMethodDTS_ResponseRec } from '../contracts/records/CreditCardPlugin_IS'
import { CouponStore_PrizeRec } from '../contracts/records/Velmora_CouponStore_CS'
import { Block, block, today } from '../runtime'
import { Button } from '../ui/Button'
import { Carousel } from '../ui/Carousel'
import { EasyPlaceholder } from '../ui/EasyPlaceholder'
import * as icons from '../ui/icons'
import { ListItem } from '../ui/ListItem'
import { SpinningReels } from '../ui/SpinningReels'
import { SpinningReelsWithStartValue } from '../ui/SpinningReelsWithStartValue'
import { StackedCards } from '../ui/StackedCards'
import { Veil } from '../ui/Veil'
import { CardButton, CardButtonCalendar } from './CardButton'
import { BannerBPay, CustomCard, PaymentItemCard, UserAvatar } from './cards'
import { CountdownCartao } from './countdowns'
import { Coupon, CouponListItem } from './Coupon'
import { CouponDetail_WB } from './CouponDetail_WB'
import { CouponListSectionTitle } from './CouponListSectionTitle'
import { exampleCoupon } from './coupons'
import { CouponStore_Coupons } from './CouponStore_Coupons'
import { GeneralFeedback } from './GeneralFeedback'
import { Item_Selectable } from './Item_Selectable'
import { Paid } from './Paid'
import { PlasticCard } from './PaymentCard'
import { ChooseCard, PayWithCard } from './PayWithCard'
import { RecoverCouponButton } from './RecoverCouponButton'
import { RuleSheet } from './RuleSheet'
import { Seal } from './Seal'

/**
 * The due date is also the key in the carousels and lists, so a coupon added here needs one of its
 * own. For the first, `couponSaving` gives "25%"; the other two keep the example's 3 euros. For
 * the third, `couponDue` says "termina hoje" only once the start date, 2026-12-01, has come:
 * before that "a partir de" wins. Its `today()` is read at loading, so a page left open past
 * midnight keeps the old day.
 */
const coupons = [
  { ...exampleCoupon, Amount: 25, Type: SavingType.Percentage, DueDate: '2026-12-28', DiscountPath: '/art/coupons/fruit.svg' },
  {
    ...exampleCoupon,
    CouponTitle: 'Padaria',
    Description: 'em compras de padaria a partir de 10 €',
    CouponType: CouponType.AppExclusive,
    DueDate: '2026-12-30',
    DiscountPath: '/art/coupons/bread.svg',
  },
  {
    ...exampleCoupon,
    CouponTitle: 'Bolo-rei',
    Description: 'em bolo-rei e bolo-rainha',
    CouponType: CouponType.XmasExclusive,
    DueDate: today(),
    DiscountPath: '/art/coupons/broken.svg',
  },
]

/**
 * Both cards of the coupon shop show this prize. The "Faltam 910 pontos" on the second is fixed
 * text, not worked out from `Token`.
 */
const prize = CouponStore_PrizeRec({
  Id: 1,
  Description: '5 € em compras a partir de 30 €',
  Description_EN: '€5 back when you spend €30',
  Token: 500,
  ImagePath: '/art/coupons/basket.svg',
})

/**
 * The order counts: the first card is also the one on the `PlasticCard` and the `ActiveCard`
 * below. `isExpired` is written out for the second, so changing its `CardValidity` here doesn't
 * change the flag.
 */
const cards = [
  PaymentMethodDTS_ResponseRec({
    PaymentMethodId: '1',
    Type: 'BANK',
    CardNumber: '4417',
    CardValidity: '09-2029',
    Alias: 'Dia a dia',
    IsActive: true,
  }),
  PaymentMethodDTS_ResponseRec({ PaymentMethodId: '2', Type: 'BANK', CardNumber: '8052', CardValidity: '11-2026', isExpired: true }),
]
/**
 * Has the shape of an answer from `GetPaymentMethods`, without asking for one. The view's third
 * `PayWithCard` empties only `PaymentMethodsList` in a copy, so `ActiveCard` and `CanBrevantaPay`
 * stay set there.
 */
const payment = TopUpPayment.GetPaymentMethods.outputs({ PaymentMethodsList: cards, ActiveCard: cards[0], CanBrevantaPay: true })
/**
 * Copies both levels: setting `IsActive` on the shared `CustomerPreferences` would switch on the
 * other two examples too.
 */
const switchedOn = { ...payment, CustomerPreferences: { ...payment.CustomerPreferences, IsActive: true } }

class Samples extends Block {
  /**
   * The calendar button on the coupon's detail sets it; the sheet's own `OnClose` clears it.
   */
  IsRuleOpen = false
  OpenRule() {
    this.IsRuleOpen = true
  }
  CloseRule() {
    this.IsRuleOpen = false
  }
  IsCardChoiceOpen = false
  /**
   * Opens without an argument and closes with `false`. The view wraps it in arrow functions, since
   * anything a block passed to its handler would otherwise land in `isOpen`.
   */
  ChooseCard(isOpen = true) {
    this.IsCardChoiceOpen = isOpen
  }
  Text = ''
  Type(event: InputEvent) {
    this.Text = (event.currentTarget as HTMLInputElement).value
  }
  /**
   * One switch for the coupon lists, the detail with its heart, the shop's first card and the
   * reasons. Among the reasons, true chooses "Tempo de espera" alone, and false the other two.
   */
  IsOn = true
  /**
   * Handed to the blocks as a bare reference, as `Wait`, `OpenRule` and `CloseRule` are, so it
   * counts on the runtime to bind `this`.
   */
  Turn() {
    this.IsOn = !this.IsOn
  }
  /**
   * Takes the place of real work behind several handlers: it only pauses, inside `busy`, and the
   * view puts the `Veil` up while `isBusy` is true.
   */
  Wait() {
    return this.busy(() => this.pause(2500))
  }
}

/** Coupons, cards and what stands around them. */
export default block(Samples, page => (
  <>
    <PlasticCard card={cards[0]!} />
    <Paid title="Compra feita" amount="23,40 €" place="Brevanta Solum" facts={[['Poupou com o cartão', '2,35 €']]} />
    <div>
      {['5P', '10P', '25'].map(winnings => (
        <Seal key={winnings} winnings={winnings} size={72} />
      ))}
    </div>
    <CustomCard>
      {[switchedOn, payment, { ...payment, PaymentMethodsList: [] }].map(cards => (
        <PayWithCard
          cards={cards}
          calls={TopUpPayment}
          OnChoose={() => page.ChooseCard()}
          OnAddCard={page.Wait}
          OnActivated={page.Wait}
          OnRetry={page.Wait}
        />
      ))}
    </CustomCard>
    <ChooseCard
      isOpen={page.IsCardChoiceOpen}
      cards={cards}
      calls={TopUpPayment}
      OnClose={() => page.ChooseCard(false)}
      OnCardChanged={page.Wait}
      OnAddCard={page.Wait}
    />
    <CustomCard>
      <ListItem start={<UserAvatar name="Marta" />} title="Marta" detail="Cartão 9250 0000 0482 1" />
    </CustomCard>
    <section class="till" style="margin:0 -16px;padding:16px;background:var(--red-deep);color:#fff;display:grid;gap:12px">
      <div style="padding:24px;border-radius:24px;background:#fff;color:#21354E;text-align:center;--line:#eceff3">
        <p style="font-size:2.5rem;font-weight:750">
          <SpinningReels value="730451" /> <SpinningReelsWithStartValue StartValue={120} Value={1240} />
        </p>
        <CountdownCartao Until={Date.now() + 222_000} Format="ms" Compact CountdownFinished={() => {}}>
          Válido por
        </CountdownCartao>
      </div>
      <div>
        <PaymentItemCard UseBrvPay UseFoodCard CardNumber="4821" FoodCardBalance={31.2} />
      </div>
      <BannerBPay missing="card" onClick={page.Wait} />
    </section>
    <div style="margin:0 -16px">
      <Carousel label="Novidades" isWide>
        {[1, 2, 3].map(number => (
          <CustomCard key={number}>
            <p style="height:90px">Novidade {number}</p>
          </CustomCard>
        ))}
      </Carousel>
    </div>
    <div style="margin:0 -16px">
      <Carousel label="Os seus cupões">
        {coupons.map(coupon => (
          <Coupon key={coupon.DueDate} coupon={coupon} />
        ))}
      </Carousel>
    </div>
    <div style="margin:0 -16px">
      <EasyPlaceholder>
        <Carousel label="">
          {coupons.map(coupon => (
            <Coupon key={coupon.DueDate} coupon={exampleCoupon} />
          ))}
        </Carousel>
      </EasyPlaceholder>
    </div>
    <div style="display:grid;gap:12px">
      {coupons.map((coupon, place) => (
        <CouponListItem
          key={coupon.DueDate}
          coupon={coupon}
          isChosen={page.IsOn === place > 0}
          onClick={() => {
            // Turns the switch for the whole list, whichever row is pressed. `>` binds before
            // `===`, so with `IsOn` true the rows at places 1 and 2 are chosen, and with false
            // only the row at place 0.
            page.IsOn = !page.IsOn
          }}>
          {coupon.Description}
        </CouponListItem>
      ))}
      <CouponListSectionTitle title="Brevanta" isChosen={page.IsOn} OnChoose={page.Turn} />
      {coupons.map(coupon => (
        <CouponListItem key={coupon.DueDate} coupon={coupon} isChosen={page.IsOn} OnChoose={page.Turn} onClick={page.Wait}>
          {coupon.Description}
        </CouponListItem>
      ))}
      <EasyPlaceholder>
        <CouponListItem coupon={exampleCoupon} isChosen={false}>
          em toda a fruta fresca
        </CouponListItem>
      </EasyPlaceholder>
    </div>
    <div style="height:660px">
      <CouponDetail_WB coupon={coupons[0]!} isChosen={page.IsOn} OnChoose={page.Turn}>
        <CardButton label="Gosto" isOn={page.IsOn} onClick={page.Turn}>
          <icons.HeartIcon />
        </CardButton>
        <CardButtonCalendar onClick={page.OpenRule} />
      </CouponDetail_WB>
    </div>
    <div style="display:grid;grid-template-columns:1fr 1fr;gap:12px">
      <CouponStore_Coupons prize={prize} isChosen={page.IsOn} onClick={page.Turn} />
      <CouponStore_Coupons prize={prize} isChosen={false} obstacle="Faltam 910 pontos" onClick={page.Turn} />
    </div>
    <div style="display:flex;flex-wrap:wrap;gap:8px">
      {['Tempo de espera', 'Simpatia', 'Limpeza'].map((reason, place) => (
        <Item_Selectable key={reason} isChosen={page.IsOn === (place === 0)} onClick={page.Turn}>
          {reason}
        </Item_Selectable>
      ))}
    </div>
    <RecoverCouponButton coupons={2} onClick={page.Wait} />
    <div style="height:420px;--ground:#DFF0F3">
      <GeneralFeedback title="Boa viagem!" text="As milhas já estão na sua conta." footer={<Button>Concluir</Button>} />
    </div>
    <RuleSheet isOpen={page.IsRuleOpen} picture="/art/partners/zovo.svg" title="Um cupão Zovo de cada vez" OnClose={page.CloseRule}>
      Fica escolhido este. O outro continua nos seus cupões, para depois.
    </RuleSheet>
    <StackedCards
      cards={[1, 2, 3, 4].map(number => (
        <CustomCard key={number}>
          <p style="height:120px">Cupão {number}</p>
        </CustomCard>
      ))}
      OnPositionChange={({ CurrentPosition }) => {
        // `Text` is a string, so position 2 is kept as "2".
        page.Text = `${CurrentPosition}`
      }}
    />
    {page.isBusy && <Veil />}
  </>
))
