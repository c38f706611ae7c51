import { MenuIcon_X } from '../../app/frames/headerIcons'
import { LayoutAlt } from '../../app/frames/layouts'
import { UpdateDeviceSystemToken } from '../../app/session'
import { follow, once } from '../../app/steps/once'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import { MiniCard } from '../../blocks/MiniCard'
import { Paid } from '../../blocks/Paid'
import { CardName, type PaymentCard } from '../../blocks/PaymentCard'
import { BrevantaPayAuth_, GetPaymentInformation } from '../../contracts/endpoints/merchants'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { pushToken } from '../../platform/push'
import {
  boolean,
  formatDate,
  formatHour,
  formatMoney,
  fromJSON,
  isNullDate,
  type Of,
  record,
  say,
  Screen,
  screen,
  showFromTop,
  Source,
  text,
} from '../../runtime'
import { failureText, GetMessage } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Facts } from '../../ui/Facts'
import { Figure } from '../../ui/Figure'
import { Header } from '../../ui/Header'
import { ImageControl } from '../../ui/ImageControl'
import { ListItem } from '../../ui/ListItem'
import { Receipt } from '../../ui/Paper'
import { RoundPicture } from '../../ui/RoundPicture'
import { Slow } from '../../ui/Slow'
import css from './Payment.module.css'
import { priceOf } from './rules'
import { PaySale } from './steps'

const Page = 'Payment'
const Log = logOf(Page)

const Inputs = record({
  /** What the merchant's code says. */
  QRCodeContent: text(),
  /** The screen asks by itself which card pays. */
  NeedsToGenerateAuth: boolean(true),
  ActiveCardJSON: text(),
})

class Payment extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_APPTrader'
  }

  GetPaymentInformation = new Source(
    this,
    GetPaymentInformation.outputs(),
    () => GetPaymentInformation({ QRCodeContent: this.inputs.QRCodeContent }),
    {
      then: ({ IsPaid, PaidWith }) => {
        if (IsPaid) this.Paid(PaidWith)
      },
      failsQuietly: true,
    },
  )
  BrevantaPayAuth_ = new Source(this, BrevantaPayAuth_.outputs(), () => this.Authorize(), { failsQuietly: true })

  /** How the payment ended, or why there is none. */
  Outcome: 'paid' | 'refused' | 'gone' | undefined = undefined
  /** The card that has paid. Another one may be the preferred one by now. */
  PaidWith = PaymentMethodDTS_ResponseRec()
  /** Names this purchase, however often it is tried. */
  PurchaseId = crypto.randomUUID()

  get Sale() {
    return this.GetPaymentInformation.answer.QRCodeComerciante_out
  }
  get Price() {
    return priceOf(this.Sale.Sale.SaleAmount)
  }
  /** Nobody pays what the screen can't show. */
  get HasSale() {
    return this.Sale.QRCodeIdentifier !== '' && this.Price > 0
  }
  get Amount() {
    return formatMoney(this.Price)
  }
  get Card() {
    return this.BrevantaPayAuth_.answer.ActiveCard
  }

  OnReady() {
    ChangeStatusBarDarkestRed()
    follow(this, [PaySale], () => this.GetPaymentInformation.refresh())
  }

  /** A card that came with the screen pays; any other is asked for. */
  async Authorize() {
    const { NeedsToGenerateAuth, ActiveCardJSON } = this.inputs
    const ActiveCard = fromJSON(PaymentMethodDTS_ResponseRec, ActiveCardJSON)
    if (!NeedsToGenerateAuth && ActiveCard.PaymentMethodId) return BrevantaPayAuth_.outputs({ CanBrevantaPay: true, ActiveCard })
    const DeviceId = await pushToken()
    if (DeviceId) await UpdateDeviceSystemToken(DeviceId)
    return BrevantaPayAuth_({ DeviceId })
  }

  /** Back online, the purchase comes by itself. */
  TryAgainIfFailed() {
    if (this.GetPaymentInformation.status === 'failed') return this.readSources()
  }

  Pay() {
    const {
      Sale: { QRCodeIdentifier, Merchant },
      PurchaseId,
      Price,
    } = this
    return this.busy(async () => {
      const given = {
        QRCodeComerciante: this.Sale,
        PurchaseId,
        Sale: QRCodeIdentifier,
        Merchant: Merchant.MerchantName,
        Amount: Price,
      }
      const outcome = await once(PaySale, given, ({ IsSaleGone }) => {
        this.Outcome = IsSaleGone ? 'gone' : 'refused'
      })
      if (outcome) this.Paid(outcome.PaidWith)
    })
  }

  Paid(PaidWith: PaymentCard) {
    this.Outcome = 'paid'
    this.PaidWith = PaidWith
    // The merchant wants to see it.
    showFromTop('Payment')
  }

  async PaymentRefuse() {
    Log({ Action: 'refuse' })
    await this.back()
  }

  async PopupHide() {
    Log({ Functionality: 'ErrorMessagePopup', Value: 'close' })
    await this.back()
  }

  Close() {
    return this.go('HomePage')
  }

  ChangeCard() {
    return this.go('PaymentCardList', { BackToPrevious: true })
  }
}

const facts = ({
  Sale: {
    Sale: { SaleDate },
    Merchant: { MerchantTaxId },
  },
}: Payment) => [
  !isNullDate(SaleDate) && ([say('Data', 'Date'), `${formatDate(SaleDate)}, ${formatHour(SaleDate)}`] as [string, string]),
  MerchantTaxId !== '' && ([say('NIF do comerciante', 'Merchant’s tax number'), MerchantTaxId] as [string, string]),
]

/** Why it can't be paid now, and the way on. Nothing while it can, or while that isn't known yet. */
function troubleOf(page: Payment) {
  const leave = (
    <Button look="plain" onClick={page.PopupHide}>
      {say('Voltar', 'Back')}
    </Button>
  )
  const again = (
    <Button look="white" onClick={() => page.readSources()}>
      {GetMessage('TryAgainText')}
    </Button>
  )
  const change = (
    <Button look="white" onClick={page.ChangeCard}>
      {say('Escolher outro cartão', 'Choose another card')}
    </Button>
  )
  const { GetPaymentInformation: sale, BrevantaPayAuth_: auth, Outcome } = page
  if (Outcome === 'refused')
    return {
      title: say('O pagamento foi recusado', 'The payment was refused'),
      text: say('Não foi cobrado nada.', 'Nothing was charged.'),
      way: (
        <>
          {change}
          <Button look="plain" onClick={page.Pay}>
            {GetMessage('TryAgainText')}
          </Button>
        </>
      ),
    }
  if (sale.status === 'failed')
    return {
      title: say('Não foi possível ler a compra', 'The purchase couldn’t be read'),
      text: failureText(sale.failure),
      way: (
        <>
          {again}
          {leave}
        </>
      ),
    }
  if (Outcome === 'gone' || (sale.isReady && !page.HasSale))
    return {
      title: say('Este código não serve para pagar', 'This code can’t be paid'),
      text: say(
        'Peça um código novo ao comerciante, ou pague de outra forma. Não foi cobrado nada.',
        'Ask the merchant for a new code, or pay another way. Nothing was charged.',
      ),
      way: leave,
    }
  if (!sale.isReady || auth.status === 'idle' || auth.status === 'fetching' || auth.answer.CanBrevantaPay) return
  if (auth.status === 'failed' || auth.answer.ServiceUnavailable)
    return {
      title: say('O serviço não responde', 'The service isn’t responding'),
      text: say('Tente novamente daqui a pouco ou pague de outra forma.', 'Try again in a moment, or pay another way.'),
      way: (
        <>
          {again}
          {leave}
        </>
      ),
    }
  const cards = (
    <Button look="white" onClick={page.ChangeCard}>
      {say('Ver os meus cartões', 'See my cards')}
    </Button>
  )
  if (auth.answer.ActiveCardExpired)
    return {
      title: say('O seu cartão expirou', 'Your card has expired'),
      text: say('Escolha ou adicione outro e volte para pagar.', 'Choose or add another one, then come back to pay.'),
      way: (
        <>
          {change}
          {leave}
        </>
      ),
    }
  if (page.Card.PaymentMethodId)
    return {
      title: say('Pagar com a app está desligado', 'Paying with the app is turned off'),
      text: say('Ligue-o na página dos seus cartões e volte para pagar.', 'Turn it on where your cards are, then come back to pay.'),
      way: (
        <>
          {cards}
          {leave}
        </>
      ),
    }
  return {
    title: say('Falta um cartão para pagar', 'You need a card to pay'),
    text: say('Escolha ou adicione um e volte para pagar.', 'Choose or add one, then come back to pay.'),
    way: (
      <>
        {cards}
        {leave}
      </>
    ),
  }
}

const Skeleton = () => (
  <EasyPlaceholder>
    <Receipt>
      <h2>Mercearia da Ponte Nova</h2>
      <Figure>00,00 €</Figure>
      <Facts facts={[['Data', '22-12-2026']]} />
    </Receipt>
  </EasyPlaceholder>
)

/** The purchase, and once it is paid what that says. */
const receipt = (page: Payment) =>
  page.Outcome === 'paid' ? (
    <Paid
      title={say('Está pago', 'It’s paid')}
      amount={page.Amount}
      place={page.Sale.Merchant.MerchantName}
      facts={[...facts(page), page.PaidWith.CardNumber !== '' && [say('Pagou com', 'Paid with'), <CardName card={page.PaidWith} />]]}
    />
  ) : (
    <div data-theme="light">
      <Receipt>
        <ImageControl class={css.shop} src="/art/payments/shop.svg" />
        <h2>{page.Sale.Merchant.MerchantName}</h2>
        <Figure>{page.Amount}</Figure>
        <Facts facts={facts(page)} />
      </Receipt>
    </div>
  )

const chosenCard = ({ Card, ChangeCard }: Payment) => (
  <div class={css.card}>
    <ListItem
      start={<MiniCard CardType={Card.CardType} />}
      title={<CardName card={Card} />}
      detail={say('Paga com este cartão', 'You’ll pay with this card')}
      onClick={ChangeCard}
      end={<b class={css.change}>{say('Alterar', 'Change')}</b>}
    />
  </div>
)

export default screen(Inputs, Payment, page => {
  const { HasSale, Amount, Card, Outcome, GetPaymentInformation: sale, BrevantaPayAuth_: auth } = page
  const isPaid = Outcome === 'paid'
  const trouble = isPaid ? undefined : troubleOf(page)
  const isToPay = !isPaid && !trouble
  const hasSale = HasSale && Outcome !== 'gone'
  const hasCard = auth.status === 'fetched' && Card.PaymentMethodId !== ''
  const canPay = hasSale && hasCard
  return (
    <LayoutAlt OnResume={page.TryAgainIfFailed} NetworkStatusChange={page.TryAgainIfFailed}>
      <NavigationLog Page={Page} />
      <div class={css.ground}>
        {!isPaid && <Header title={say('Pagar compra', 'Pay for a purchase')} start={<MenuIcon_X />} />}
        {/* What is new is spoken, and not the whole purchase once more. */}
        <div class={css.body} data-paid={isPaid || undefined} role="status" aria-atomic={false}>
          {!sale.isReady && sale.status !== 'failed' && (
            <div data-theme="light">
              <Skeleton />
            </div>
          )}
          {hasSale && receipt(page)}
          {trouble && (
            <section class={css.message}>
              <RoundPicture src="/art/payments/later.svg" size={168} />
              <h2>{trouble.title}</h2>
              <p>{trouble.text}</p>
            </section>
          )}
          {isToPay && hasCard && chosenCard(page)}
          {isToPay && !canPay && <Slow />}
        </div>
        <footer class={css.actions}>
          {isPaid ? (
            <Button look="white" onClick={page.Close}>
              {say('Voltar ao início', 'Back to home')}
            </Button>
          ) : (
            (trouble?.way ?? (
              <>
                <Button look="white" disabled={!canPay} onClick={page.Pay}>
                  {hasSale ? say(`Pagar ${Amount}`, `Pay ${Amount}`) : say('Um momento', 'One moment')}
                </Button>
                <Button look="plain" onClick={page.PaymentRefuse}>
                  {say('Recusar', 'Decline')}
                </Button>
              </>
            ))
          )}
        </footer>
      </div>
    </LayoutAlt>
  )
})
