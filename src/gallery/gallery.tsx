/** The kit at a glance: `npx vite`, then /src/gallery/; add #dark for the dark theme. */
import { render } from 'preact'
import { CouponType, SavingType } from '../contracts/records/couponCodes'
import { today } from '../runtime/dates'
import { record } from '../runtime/record'
import { Screen, screen } from '../runtime/screen'
import '../ui/base.css'
import { Button, IconButton } from '../ui/Button'
import { BannerBPay, CustomCard, PaymentItemCard, UserAvatar } from '../blocks/cards'
import { Carousel } from '../ui/Carousel'
import { CountdownCartao } from '../blocks/countdowns'
import { CardButton, CardButtonCalendar } from '../blocks/CardButton'
import { Coupon, CouponListItem } from '../blocks/Coupon'
import { CouponDetail_WB } from '../blocks/CouponDetail_WB'
import { CouponListSectionTitle } from '../blocks/CouponListSectionTitle'
import { CouponStore_Coupons } from '../blocks/CouponStore_Coupons'
import { Pieces } from './pieces'
import { exampleCoupon } from '../blocks/coupons'
import { GeneralFeedback } from '../blocks/GeneralFeedback'
import { Item_Selectable } from '../blocks/Item_Selectable'
import { PaymentMethodDTS_ResponseRec } from '../contracts/records/CreditCardPlugin_IS'
import { TopUpPayment } from '../contracts/endpoints/payments'
import { PlasticCard } from '../blocks/PaymentCard'
import { ChooseCard, PayWithCard } from '../blocks/PayWithCard'
import { RecoverCouponButton } from '../blocks/RecoverCouponButton'
import { RuleSheet } from '../blocks/RuleSheet'
import { CouponStore_PrizeRec } from '../contracts/records/Velmora_CouponStore_CS'
import { EasyPlaceholder } from '../ui/EasyPlaceholder'
import { CurrencyMask, SearchBox, Switch, TextField } from '../ui/fields'
import { IconBadge } from '../ui/IconBadge'
import * as icons from '../ui/icons'
import { ListItem } from '../ui/ListItem'
import { PinDots, PinKeyboard } from '../ui/PinKeyboard'
import { QuantityInput } from '../ui/QuantityInput'
import { SafeHtml } from '../ui/SafeHtml'
import { Sheet } from '../ui/Sheet'
import { SpinningReels } from '../ui/SpinningReels'
import { StackedCards } from '../ui/StackedCards'
import { EmptyState } from '../ui/states'
import { BalanceStatusMessage, NetworkStatusMessage } from '../ui/StatusMessage'
import { Veil } from '../ui/Veil'

document.documentElement.dataset.theme = location.hash === '#dark' ? 'dark' : 'light'

function later(seconds: number) {
  const end = new Date(Date.now() + seconds * 1000)
  return { Year: end.getFullYear(), Month: end.getMonth(), Day: end.getDate(), Hour: end.getHours(), Minute: end.getMinutes(), Second: end.getSeconds() }
}

const coupons = [
  { ...exampleCoupon, Amount: 25, Type: SavingType.Percentage, DueDate: '2026-12-28', DiscountPath: '/art/coupons/fruit.svg' },
  { ...exampleCoupon, CouponTitle: 'Padaria', Description: 'em compras de padaria a partir de 10 €', CouponType: CouponType.AppExclusive, DueDate: '2026-12-30', DiscountPath: '/art/coupons/bread.svg' },
  { ...exampleCoupon, CouponTitle: 'Bolo-rei', Description: 'em bolo-rei e bolo-rainha', CouponType: CouponType.XmasExclusive, DueDate: today(), DiscountPath: '/art/coupons/broken.svg' },
]

const prize = CouponStore_PrizeRec({ Id: 1, Description: '5 € em compras a partir de 30 €', Description_EN: '€5 off purchases from €30', Token: 500, ImagePath: '/art/coupons/basket.svg' })

const cards = [
  PaymentMethodDTS_ResponseRec({ PaymentMethodId: '1', Type: 'BANK', CardNumber: '4417', CardValidity: '09-2029', Alias: 'Dia a dia', IsActive: true }),
  PaymentMethodDTS_ResponseRec({ PaymentMethodId: '2', Type: 'BANK', CardNumber: '8052', CardValidity: '11-2026', isExpired: true }),
]
const payment = TopUpPayment.GetPaymentMethods.outputs({ PaymentMethodsList: cards, ActiveCard: cards[0] })
const switchedOn = { ...payment, CustomerPreferences: { ...payment.CustomerPreferences, IsActive: true } }

class Gallery extends Screen {
  IsSheetOpen = false
  OpenSheet() { this.IsSheetOpen = true }
  CloseSheet() { this.IsSheetOpen = false }
  IsRuleOpen = false
  OpenRule() { this.IsRuleOpen = true }
  CloseRule() { this.IsRuleOpen = false }
  IsCardChoiceOpen = false
  ChooseCard(isOpen = true) { this.IsCardChoiceOpen = isOpen }
  PinDisplay = ''
  IsPinWrong = false
  DigitClick() {
    this.PinDisplay += '*'
    this.IsPinWrong = false
    if (this.PinDisplay.length === 4) {
      this.PinDisplay = ''
      this.IsPinWrong = true
    }
  }
  EraseClick() { this.PinDisplay = this.PinDisplay.slice(1) }
  Text = ''
  Amount = 12.5
  IsOn = true
  Turn() { this.IsOn = !this.IsOn }
  Type(event: InputEvent) { this.Text = (event.currentTarget as HTMLInputElement).value }
  Wait() { return this.busy(() => new Promise(done => this.after(2500, () => done(undefined)))) }
}

const { View } = screen(record({}), Gallery, page => (
  <main style="height:100%;overflow:auto;padding:var(--space-4);display:grid;grid-template-columns:minmax(0,1fr);gap:var(--space-5);align-content:start">
    <h1 style="font-size:var(--text-xl)">Peças</h1>
    <div style="display:grid;gap:var(--space-3)">
      <Button onClick={page.OpenSheet}><icons.BarcodeIcon />Usar cartão</Button>
      <Button look="soft" onClick={page.Wait}>Agora não</Button>
      <Button look="plain">Esqueceu-se do PIN?</Button>
      <Button disabled>Guardar</Button>
    </div>
    <div style="display:flex;flex-wrap:wrap;gap:4px">
      {Object.entries(icons).map(([name, Icon]) => <IconButton key={name} label={name}><Icon /></IconButton>)}
    </div>
    <ul>
      <li><ListItem title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" /></li>
      <li><ListItem title="Mercado do Bairro" detail="Compra de ontem" start={<icons.BagIcon />} end={<icons.NextIcon />} onClick={page.OpenSheet} /></li>
    </ul>
    <EasyPlaceholder count={2}><ListItem title="Saldo de compras" detail="até 31-12-2026" start={<icons.BagIcon />} end="36,65 €" /></EasyPlaceholder>
    <PinDots DigitList={[0, 1, 2, 3]} PinDisplay={page.PinDisplay} isWrong={page.IsPinWrong} />
    <PinKeyboard DigitClick={page.DigitClick} EraseClick={page.EraseClick} />
    <IconBadge number={5}><IconButton label="Notificações: 5" hasDisc><icons.BellIcon /></IconButton></IconBadge>
    <EmptyState picture={<icons.TicketIcon />} title="Ainda não tem cupões" text="Os seus descontos aparecem aqui assim que chegarem.">
      <Button look="soft">Ver a loja de cupões</Button>
    </EmptyState>
    <TextField name="name" label="Como quer ser tratado?" hint="Aparece no ecrã inicial." value={page.Text} onInput={page.Type} />
    <TextField name="phone" type="tel" label="Telemóvel" error="Faltam 2 algarismos." start={<button type="button">🇵🇹 +351</button>} value="912 345 6" />
    <CurrencyMask name="amount" label="Valor da compra" Amount={page.Amount} OnAmountChange={({ Amount }) => { page.Amount = Amount }} />
    <SearchBox label="Procurar país" value={page.Text} OnSearch={({ Text }) => { page.Text = Text }} />
    <Switch label="Cupões por e-mail" detail="Uma vez por semana" isOn={page.IsOn} onClick={() => { page.IsOn = !page.IsOn }} />
    <QuantityInput InitialValue={2} MinValue={1} MaxValue={4} ValueChangedEvent={() => {}} />
    <NetworkStatusMessage onClick={page.Wait} />
    <BalanceStatusMessage onClick={page.Wait} />
    <PlasticCard card={cards[0]!} />
    <CustomCard>
      {[switchedOn, payment, { ...payment, PaymentMethodsList: [] }].map(cards =>
        <PayWithCard cards={cards} calls={TopUpPayment} OnChoose={() => page.ChooseCard()} OnAddCard={page.Wait} OnActivated={page.Wait} />)}
    </CustomCard>
    <ChooseCard isOpen={page.IsCardChoiceOpen} cards={cards} calls={TopUpPayment} OnClose={() => page.ChooseCard(false)} OnCardChanged={page.Wait} OnAddCard={page.Wait} />
    <CustomCard><ListItem start={<UserAvatar name="Marta" />} title="Marta" detail="Cartão 9250 0000 0482 1" /></CustomCard>
    <section class="till" style="margin:0 -16px;padding:16px;background:var(--red-deep);color:#fff;display:grid;gap:12px">
      <div style="padding:24px;border-radius:24px;background:#fff;color:#21354E;text-align:center;--line:#eceff3">
        <p style="font-size:2.5rem;font-weight:750"><SpinningReels value="730451" /></p>
        <CountdownCartao {...later(222)} Format="ms" Compact CountdownFinished={() => {}}>Válido por</CountdownCartao>
      </div>
      <div><PaymentItemCard UseBrvPay UseFoodCard CardNumber="4821" FoodCardBalance={31.2} /></div>
      <BannerBPay onClick={page.Wait} />
    </section>
    <div style="margin:0 -16px"><Carousel label="Novidades" isWide>{[1, 2, 3].map(number => <CustomCard key={number}><p style="height:90px">Novidade {number}</p></CustomCard>)}</Carousel></div>
    <div style="margin:0 -16px"><Carousel label="Os seus cupões">{coupons.map(coupon => <Coupon key={coupon.DueDate} coupon={coupon} />)}</Carousel></div>
    <div style="margin:0 -16px"><EasyPlaceholder><Carousel label="">{coupons.map(coupon => <Coupon key={coupon.DueDate} coupon={exampleCoupon} />)}</Carousel></EasyPlaceholder></div>
    <div style="display:grid;gap:12px">
      {coupons.map((coupon, place) => (
        <CouponListItem key={coupon.DueDate} coupon={coupon} isChosen={page.IsOn === (place > 0)} onClick={() => { page.IsOn = !page.IsOn }}>{coupon.Description}</CouponListItem>
      ))}
      <CouponListSectionTitle title="Brevanta" count={18} isChosen={page.IsOn} OnChoose={page.Turn} />
      {coupons.map(coupon => <CouponListItem key={coupon.DueDate} coupon={coupon} isChosen={page.IsOn} OnChoose={page.Turn} onClick={page.OpenSheet}>{coupon.Description}</CouponListItem>)}
      <EasyPlaceholder><CouponListItem coupon={exampleCoupon} isChosen={false}>em toda a fruta fresca</CouponListItem></EasyPlaceholder>
    </div>
    <div style="height:660px">
      <CouponDetail_WB coupon={coupons[0]!} isChosen={page.IsOn} OnChoose={page.Turn}>
        <CardButton label="Gosto" isOn={page.IsOn} onClick={page.Turn}><icons.HeartIcon /></CardButton>
        <CardButtonCalendar onClick={page.OpenRule} />
      </CouponDetail_WB>
    </div>
    <div style="display:grid;grid-template-columns:1fr 1fr;gap:12px">
      <CouponStore_Coupons prize={prize} isChosen={page.IsOn} onClick={page.Turn} />
      <CouponStore_Coupons prize={prize} isChosen={false} obstacle="Faltam 910 pontos" onClick={page.Turn} />
    </div>
    <div style="display:flex;flex-wrap:wrap;gap:8px">
      {['Tempo de espera', 'Simpatia', 'Limpeza'].map((reason, place) => <Item_Selectable key={reason} isChosen={page.IsOn === (place === 0)} onClick={page.Turn}>{reason}</Item_Selectable>)}
    </div>
    <RecoverCouponButton coupons={2} onClick={page.Wait} />
    <div style="height:420px;--ground:#DFF0F3"><GeneralFeedback title="Boa viagem!" text="As milhas já estão na sua conta." footer={<Button>Concluir</Button>} /></div>
    <RuleSheet isOpen={page.IsRuleOpen} picture="/art/partners/zovo.svg" title="Um cupão Zovo de cada vez" question="Não mostrar de novo" isOn={page.IsOn} OnToggle={page.Turn} OnClose={page.CloseRule}>
      Fica escolhido este. O outro continua na carteira, para depois.
    </RuleSheet>
    <StackedCards cards={[1, 2, 3, 4].map(number => <CustomCard key={number}><p style="height:120px">Cupão {number}</p></CustomCard>)} OnPositionChange={({ CurrentPosition }) => { page.Text = `${CurrentPosition}` }} />
    <SafeHtml HtmlText={'<h2>Termos</h2><p onclick="alert(1)">O <b>cartão</b> é pessoal. <a href="https://velmora.example/">Saiba mais</a></p><ul><li>Um</li><li>Dois</li></ul><script>alert(1)</script>'} />
    <Sheet isOpen={page.IsSheetOpen} title="Saldo em cartão" OnClose={page.CloseSheet} footer={<Button onClick={page.CloseSheet}>Usar cartão</Button>}>
      {Array.from({ length: 4 }, (_, index) => <ListItem key={index} title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" />)}
    </Sheet>
    <Pieces />
    {page.isBusy && <Veil />}
  </main>
))

render(<View inputs={{}} />, document.body)
