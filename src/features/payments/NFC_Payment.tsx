/*
 * Gets one wallet card ready for a contactless payment and shows how each payment ends. Loading
 * `NFCCard` starts it: once there is a card and contactless payment is on, `GetReady` sends the
 * wallet its requests, and a listener then sets `Outcome` after each payment. The texts, the
 * picture and the buttons follow from the card, the wallet setting and `Outcome`. Answers can come
 * after the cardholder has gone, so the methods look at `left` before they show or ask anything
 * more.
 */
import { Layout_Headerless } from '../../app/frames/layouts'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import { PlasticCard } from '../../blocks/PaymentCard'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { TransactionRec } from '../../contracts/records/MeaWallet'
import { keepScreenOn } from '../../platform/screenLight'
import { askWallet, hasWallet, type WalletAnswer } from '../../platform/wallet'
import { type Of, record, say, screen, Source, text } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { ImageControl } from '../../ui/ImageControl'
import css from './NFC_Payment.module.css'
import { NoWallet } from './NoWallet'
import { PaymentScreen, tryLater } from './PaymentScreen'
import { GetNFCCards, GetPreferredCard, LogMeaError, readWallet, turnOnContactless, walletSettings } from './wallet'

const Inputs = record({
  /** The wallet's card to pay with; the preferred one where none is named. */
  PaymentMethodId: text(),
})

/** Where the wallet finds this screen: the app's package, and its link. */
const thisScreen = ['velmora', 'Velmora/NFC_Payment'] as const

/**
 * Only gives the placeholder a card to draw while the real one loads.
 */
const example = PaymentMethodDTS_ResponseRec({ CardNumber: '0000', CardValidity: '00-0000' })

/** The phone waits for a terminal, ready to pay with one card. */
class NFC_Payment extends PaymentScreen<Of<typeof Inputs>> {
  NFCCard = new Source(
    this,
    undefined,
    async () => {
      const { PaymentMethodId } = this.inputs
      if (!PaymentMethodId) return GetPreferredCard()
      // A card that the wallet no longer has gives undefined, and the screen then looks as it does
      // without a card.
      return (await GetNFCCards()).find(card => card.PaymentMethodId === PaymentMethodId)
    },
    {
      // With contactless payment off, the card is shown but the wallet is asked for nothing until
      // `TurnOn` loads it again.
      then: card => {
        if (card && walletSettings.NFC_UseNfcCards) this.GetReady(card.PaymentMethodId)
      },
    },
  )

  Outcome: 'paid' | 'refused' | undefined = undefined

  /**
   * Without a wallet only `NoWallet` is drawn, so the status bar and the screen's light stay as
   * they are. Otherwise the light is held until the screen is left.
   */
  OnReady() {
    if (!hasWallet()) return
    ChangeStatusBarDarkestRed()
    this.untilLeft(keepScreenOn())
  }

  /** All at once, for the terminal may be near: no step waits for another. */
  GetReady(CardId: string) {
    // Clears the result of an earlier payment, or the screen would still say paid or refused while
    // it waits for the next.
    this.Outcome = undefined
    void this.run(this.AuthenticationListener)
    void this.run(() => this.Tell('Replenish Payment Tokens', askWallet('replenishPaymentTokens', CardId)))
    void this.run(() => this.Tell('Select For Contactless Payment', askWallet('selectForContactlessPayment', CardId)))
    void this.run(() => this.Tell('RequestCardholderAuthentication', askWallet('requestCardholderAuthentication')))
    void this.run(this.RegisterTransactionReceiverListener)
  }

  /**
   * Takes a request that is already under way and deals only with its failure: that is logged in
   * any case, but shown only to someone who is still on this screen.
   */
  async Tell(step: string, asked: Promise<WalletAnswer>) {
    const { Success, ErrorMessage } = await asked
    if (Success) return
    LogMeaError(step, ErrorMessage)
    if (!this.left) SnackBar(tryLater())
  }

  /** Where the wallet can't say that it knows who holds the phone, the phone's unlocking tells. */
  async AuthenticationListener() {
    const { Success, ErrorMessage } = await askWallet('setAuthenticationListener')
    if (Success) return
    LogMeaError('SetAuthenticationListener', ErrorMessage)
    // The listener's answer may come late; whoever has left by then shouldn't be asked to unlock
    // the phone.
    if (!this.left) await this.Tell('AuthenticateWithDeviceUnlock', askWallet('authenticateWithDeviceUnlock'))
  }

  /** Hears how each payment ends, one after the other. */
  async RegisterTransactionReceiverListener(): Promise<void> {
    // One registration brings one result, so the method calls itself again after each. A refusal
    // followed by an approval sets `Outcome` to `refused`, then to `paid`. A failed answer or
    // leaving the screen ends the chain.
    const { Success, ErrorMessage, Data } = await readWallet(TransactionRec, 'registerTransactionReceiver', ...thisScreen)
    if (!Success) return LogMeaError('RegisterTransactionReceiver', ErrorMessage)
    if (this.left) return
    this.Outcome = Data.IsApproved ? 'paid' : 'refused'
    return this.RegisterTransactionReceiverListener()
  }

  /** While the app was away, another may have taken its place with the wallet. */
  OnResume() {
    // The same two conditions as before `GetReady`: without a card, or with contactless payment
    // off, there is no payment to hear of.
    if (this.NFCCard.answer && walletSettings.NFC_UseNfcCards) void this.run(this.RegisterTransactionReceiverListener)
  }

  /**
   * The refresh does more than redraw: when the card has loaded again, its `then` step calls
   * `GetReady`. If turning on fails, the notice is shown and the card is left alone.
   */
  TurnOn() {
    return this.busy(async () => {
      if (!(await turnOnContactless())) return SnackBar(tryLater())
      await this.NFCCard.refresh()
    })
  }

  AddCard() {
    return this.go('NewPaymentMethod_NFC', { IsFirstNFCCard: true })
  }
}

/**
 * The first case that fits wins, so the order matters. With no card and contactless payment off,
 * the text asks for a card, since turning payment on wouldn't help yet. An outcome counts only
 * when both are in place, and the last text also stands while the card loads.
 */
const words = ({ NFCCard, Outcome }: NFC_Payment) => {
  if (NFCCard.isReady && !NFCCard.answer)
    return [
      say('Ainda não tem um cartão neste telemóvel', 'You have no card on this phone yet'),
      say('Adicione um e pague por aproximação.', 'Add one and pay contactless.'),
    ]
  if (!walletSettings.NFC_UseNfcCards)
    return [
      say('Os pagamentos por aproximação estão desligados', 'Contactless payment is off'),
      say('Ligue-os para pagar com este cartão.', 'Turn it on to pay with this card.'),
    ]
  if (Outcome === 'paid') return [say('Está pago', 'It’s paid'), say('Pode guardar o telemóvel.', 'You can put your phone away.')]
  if (Outcome === 'refused')
    return [
      say('O pagamento foi recusado', 'The payment was refused'),
      say('Não foi cobrado nada. Use outro cartão ou pague de outra forma.', 'Nothing was charged. Use another card or pay another way.'),
    ]
  return [
    say('Encoste o telemóvel ao terminal', 'Hold your phone to the terminal'),
    say('Espere pelo sinal do terminal.', 'Wait for the terminal’s signal.'),
  ]
}

export default screen(Inputs, NFC_Payment, page => {
  if (!hasWallet()) return <NoWallet Page="NFC_Payment" />
  const { NFCCard, Outcome, AddCard, TurnOn, OnResume, back } = page
  // The same test as the first case in `words`, so that the button to add a card appears with the
  // text that asks for one. While the card loads it is false, and the placeholder is drawn.
  const hasNoCard = NFCCard.isReady && !NFCCard.answer
  const [title, text] = words(page)
  return (
    <Layout_Headerless OnResume={OnResume}>
      <div class={css.page} data-outcome={Outcome}>
        <div class={css.ball} aria-hidden="true" />
        <ImageControl class={css.terminal} src={`/art/payments/terminal${Outcome === 'paid' ? '-done' : ''}.svg`} />
        <div class={css.body}>
          {!hasNoCard && (
            <div class={css.card}>
              {NFCCard.answer ? (
                <PlasticCard card={NFCCard.answer} look="tap" />
              ) : (
                <EasyPlaceholder>
                  <PlasticCard card={example} look="tap" />
                </EasyPlaceholder>
              )}
            </div>
          )}
          <div role="status">
            <h1>{title}</h1>
            <p>{text}</p>
          </div>
        </div>
        <footer class={css.actions}>
          {hasNoCard && (
            <Button look="white" onClick={AddCard}>
              {say('Adicionar cartão', 'Add card')}
            </Button>
          )}
          {!hasNoCard && !walletSettings.NFC_UseNfcCards && (
            <Button look="white" onClick={TurnOn}>
              {say('Ligar', 'Turn on')}
            </Button>
          )}
          <Button look={Outcome ? 'white' : 'plain'} onClick={() => back()}>
            {Outcome ? say('Concluir', 'Done') : say('Cancelar', 'Cancel')}
          </Button>
        </footer>
      </div>
    </Layout_Headerless>
  )
})
