import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { Plastic } from '../../blocks/PaymentCard'
import { NewPaymentMethod_Ku as server } from '../../contracts/endpoints/paymentCards'
import { NavigationLog } from '../../logging/NavigationLog'
import { letKeyboardCover } from '../../platform/keyboard'
import { type Of, record, say, screen, text } from '../../runtime'
import { Button, IconButton } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { Header } from '../../ui/Header'
import { ImageControl } from '../../ui/ImageControl'
import { EyeIcon, EyeOffIcon } from '../../ui/moreIcons'
import css from './NewPaymentMethod_Ku.module.css'
import { PaymentScreen, cardAdded } from './PaymentScreen'
import { PlasticField, typedInto } from './PlasticField'
import { FormatCreditCard } from './rules'

const Inputs = record({
  /** The meal card that the new one replaces. */
  CardKUPaymentId: text(),
})

class NewPaymentMethod_Ku extends PaymentScreen<Of<typeof Inputs>> {
  IsPinShown = false
  ErrorMessage = ''

  OnReady() {
    this.untilLeft(letKeyboardCover())
  }

  ShowPin() {
    this.IsPinShown = !this.IsPinShown
  }

  Submit(event: SubmitEvent) {
    const { number = '', pin: Card_Pin = '' } = typedInto(event)
    const Card_Number = number.replace(/\D/g, '')
    this.ErrorMessage = ''
    if (Card_Number.length !== 16) this.ErrorMessage = say('O número tem 16 algarismos.', 'The number has 16 digits.')
    else if (!/^\d{4}$/.test(Card_Pin)) this.ErrorMessage = say('O PIN tem 4 algarismos.', 'The PIN has 4 digits.')
    else return this.busy(() => this.Register(Card_Number, Card_Pin))
  }

  async Register(Card_Number: string, Card_Pin: string) {
    const PaymentMethodId = this.inputs.CardKUPaymentId
    const answer = await (PaymentMethodId
      ? server.Delete_Add_CardKu({ Card_Number, Card_Pin, PaymentMethodId })
      : server.AddCard_CartaoKu({ Card_Number, Card_Pin }))
    if (answer.Success) return this.BackToCards(cardAdded())
    const reason = 'ErrorMessage' in answer ? (answer.ErrorMessage as string) : ''
    this.ErrorMessage =
      reason ||
      say(
        'O número ou o PIN não está certo. Confirme e tente novamente.',
        'The number or the PIN isn’t right. Please check them and try again.',
      )
  }
}

export default screen(Inputs, NewPaymentMethod_Ku, ({ inputs, IsPinShown, ErrorMessage, ShowPin, Submit }) => {
  const isNew = !inputs.CardKUPaymentId
  const title = isNew ? say('Adicionar cartão', 'Add card') : say('Trocar cartão', 'Replace card')
  return (
    <Layout header={<Header title={title} start={<MenuIcon />} />}>
      <NavigationLog Page="NewPaymentMethod_KU" />
      <form class={css.page} onSubmit={Submit} noValidate>
        <Plastic look="food">
          <div class={css.card}>
            <b>{say('Cartão Kú Refeição', 'Kú meal card')}</b>
            <PlasticField
              name="number"
              type="tel"
              inputMode="numeric"
              label={say('Número do cartão', 'Card number')}
              aria-invalid={ErrorMessage !== ''}
              mask={FormatCreditCard}
            />
            <div class={css.pair}>
              <PlasticField
                name="pin"
                type={IsPinShown ? 'text' : 'password'}
                inputMode="numeric"
                maxLength={4}
                label={say('PIN do cartão', 'Card PIN')}
                aria-invalid={ErrorMessage !== ''}
                end={
                  <IconButton
                    label={IsPinShown ? say('Esconder o PIN', 'Hide the PIN') : say('Mostrar o PIN', 'Show the PIN')}
                    onClick={ShowPin}>
                    {IsPinShown ? <EyeOffIcon /> : <EyeIcon />}
                  </IconButton>
                }
              />
              <ImageControl class={css.plate} src="/art/payments/meal.svg" />
            </div>
          </div>
        </Plastic>
        {ErrorMessage && <Callout isWarning>{ErrorMessage}</Callout>}
        <Button type="submit">{title}</Button>
        {!isNew && <Callout>{say('Fica no lugar do cartão Kú que tem agora.', 'It replaces the Kú card that you have now.')}</Callout>}
      </form>
    </Layout>
  )
})
