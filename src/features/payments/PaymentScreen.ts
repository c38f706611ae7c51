/*
 * Gives the payment steps a shared base class, which sets their flow and takes them back to the
 * card list with a message, along with the texts that tell how adding a card went.
 */
import { say, Screen } from '../../runtime'
import { showNotice } from '../../services/messages'

export const cardAdded = () => say('Cartão adicionado', 'Card added')
export const cardRefused = () =>
  say(
    'Não foi possível adicionar o cartão. Tente novamente ou use outro.',
    'The card couldn’t be added. Please try again or use another one.',
  )
export const cardUnknown = () =>
  say(
    'Ainda não sabemos se o cartão ficou adicionado. Veja a lista antes de tentar outra vez.',
    'We don’t know yet whether the card was added. Look at the list before you try again.',
  )

export const tryLater = () => say('Ocorreu um erro, por favor tente novamente mais tarde.', 'Something went wrong, please try again later.')

export abstract class PaymentScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_DigitalPayments'
  }

  /** The card list opens with what this step brought. What it can't read itself it says after that. */
  BackToCards(news: string) {
    // The notice is handed over before the move, and marked as kept so that it outlasts the change
    // of screen.
    showNotice({ Message: news, TimeElapsed: 5000, isKept: true })
    return this.backTo('PaymentCardList')
  }
}
