import { Layout_Headerless } from '../../app/frames/layouts'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import { PlasticCard } from '../../blocks/PaymentCard'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { keepScreenOn } from '../../platform/screenLight'
import { askWallet, hasWallet, onWallet } from '../../platform/wallet'
import { record, text, type Of } from '../../runtime/record'
import { screen } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { say } from '../../runtime/texts'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { ImageControl } from '../../ui/ImageControl'
import css from './NFC_Payment.module.css'
import { NoWallet } from './NoWallet'
import { PaymentScreen, tryLater } from './PaymentScreen'
import { GetNFCCards, GetPreferredCard, LogMeaError } from './wallet'

const Inputs = record({
  /** The wallet's card to pay with; the preferred one where none is named. */
  PaymentMethodId: text(),
})

const example = PaymentMethodDTS_ResponseRec({ CardNumber: '0000', CardValidity: '00-0000' })

/** The phone waits for a terminal, ready to pay with one card. */
class NFC_Payment extends PaymentScreen<Of<typeof Inputs>> {
  NFCCard = new Source(this, undefined, async () => {
    const { PaymentMethodId } = this.inputs
    if (!PaymentMethodId) return GetPreferredCard()
    return (await GetNFCCards()).find(card => card.PaymentMethodId === PaymentMethodId)
  }, { then: card => { if (card) this.GetReady(card.PaymentMethodId) } })

  Outcome: 'paid' | 'refused' | undefined = undefined

  OnReady() {
    if (!hasWallet()) return
    ChangeStatusBarDarkestRed()
    this.untilLeft(keepScreenOn())
    this.untilLeft(onWallet('transaction', ({ isApproved }) => { this.Outcome = isApproved ? 'paid' : 'refused' }))
  }

  /** All at once, for the terminal may be near: no step waits for another. */
  GetReady(CardId: string) {
    this.Outcome = undefined
    void this.Ask('Replenish Payment Tokens', askWallet('replenishPaymentTokens', CardId))
    void this.Ask('Select For Contactless Payment', askWallet('selectForContactlessPayment', CardId))
    void this.CardholderAuthentication()
  }

  async Ask(step: string, answer: ReturnType<typeof askWallet>) {
    const { Success, ErrorMessage } = await answer
    if (Success) return
    LogMeaError(step, ErrorMessage)
    if (!this.left) SnackBar(tryLater())
  }

  /** Where the wallet can't ask who holds the phone, its unlocking tells. */
  async CardholderAuthentication() {
    const { Success, ErrorMessage } = await askWallet('requestCardholderAuthentication')
    if (Success) return
    LogMeaError('RequestCardholderAuthentication', ErrorMessage)
    await this.Ask('AuthenticateWithDeviceUnlock', askWallet('authenticateWithDeviceUnlock'))
  }

  AddCard() { return this.go('NewPaymentMethod_NFC', { IsFirstNFCCard: true }) }
}

const words = (Outcome: NFC_Payment['Outcome']) => {
  if (Outcome === 'paid') return [say('Está pago', 'It’s paid'), say('Pode guardar o telemóvel.', 'You can put your phone away.')]
  if (Outcome === 'refused') return [say('O pagamento foi recusado', 'The payment was refused'), say('Não foi cobrado nada. Use outro cartão ou outra forma.', 'Nothing was charged. Use another card or another way.')]
  return [say('Encoste o telemóvel ao terminal', 'Hold your phone to the terminal'), say('Espere pelo sinal do terminal.', 'Wait for the terminal’s signal.')]
}

export default screen(Inputs, NFC_Payment, ({ NFCCard, Outcome, AddCard, back }) => {
  if (!hasWallet()) return <NoWallet Page="NFC_Payment" />
  const hasNoCard = NFCCard.isReady && !NFCCard.answer
  const [title, text] = hasNoCard
    ? [say('Ainda não tem um cartão neste telemóvel', 'You have no card on this phone yet'), say('Adicione um e pague por aproximação.', 'Add one and pay without contact.')]
    : words(Outcome)
  return (
    <Layout_Headerless>
      <div class={css.page} data-outcome={Outcome}>
        <div class={css.ball} aria-hidden="true" />
        <ImageControl class={css.terminal} src={`/art/payments/terminal${Outcome === 'paid' ? '-done' : ''}.svg`} />
        <div class={css.body}>
          {!hasNoCard && <div class={css.card}>{NFCCard.answer ? <PlasticCard card={NFCCard.answer} look="tap" /> : <EasyPlaceholder><PlasticCard card={example} look="tap" /></EasyPlaceholder>}</div>}
          <div role="status"><h1>{title}</h1><p>{text}</p></div>
        </div>
        <footer class={css.actions}>
          {hasNoCard && <Button look="white" onClick={AddCard}>{say('Adicionar cartão', 'Add card')}</Button>}
          <Button look={Outcome ? 'white' : 'plain'} onClick={() => back()}>{Outcome ? say('Concluir', 'Done') : say('Cancelar', 'Cancel')}</Button>
        </footer>
      </div>
    </Layout_Headerless>
  )
})
