import * as server from '../../contracts/endpoints/paymentCards'
import { logOf } from '../../logging/usageLog'
import { boolean, integer, long, type Of, record, say, screen, text } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { addBankCard, AddBankCard } from './AddBankCard'

const Log = logOf('NewPaymentMethod')

/** Each way in names itself, so that the cardholder gets back into it. */
const Inputs = record({
  IsFromChristmasMission: boolean(),
  OrganizationId: long(),
  FirstVouchersSelected: integer(),
  SecondVouchersSelected: integer(),
  IsFromFootballLeague: boolean(),
  GameId: text(),
  TicketsSelected: integer(),
  IsCup: boolean(),
  TeamID: integer(),
  ComesFromGazetor: boolean(),
  SubscriptionId: long(),
  ComesFromBrvLabs: boolean(),
  IsFromHomepage: boolean(),
  IsFromDeepLink: boolean(),
})

class NewPaymentMethod_Adyen extends AddBankCard<Of<typeof Inputs>> {
  override readonly IsPassedOver = true

  GetForm(inputs: { IsToPayWith: boolean }) {
    return server.NewPaymentMethod_Adyen.GetAdyenForm(inputs)
  }

  override get IsToPayWith() {
    const { IsFromChristmasMission, IsFromFootballLeague, ComesFromGazetor, ComesFromBrvLabs } = this.inputs
    return IsFromChristmasMission || IsFromFootballLeague || ComesFromGazetor || ComesFromBrvLabs
  }

  override AfterFetch_GetAdyenForm() {
    if (this.HasFailed) Log({ Functionality: 'CardRegistrationErrorPopup', ActionType: 'screenView' })
  }

  /** The card list says what happened, and offers the other ways to pay. From there a purchase is one step back. */
  AfterError(news: string) {
    if (!this.IsToPayWith) return this.BackToCards(news)
    SnackBar(news, 5000)
    return this.go('PaymentCardList', { BackToPrevious: true })
  }

  BackEvent() {
    Log({ Action: 'go back' })
    return this.back()
  }

  AddCardSuccess() {
    const { IsFromChristmasMission, IsFromFootballLeague, IsCup, TeamID, ComesFromGazetor } = this.inputs
    if (!this.IsToPayWith) return this.BackToCards(this.News)
    if (IsFromFootballLeague && !this.IsPayOff)
      SnackBar(
        IsCup || TeamID
          ? say(
              'Cartão adicionado com sucesso, já pode concluir a sua compra de bilhetes da Liga Nacional',
              'Card added: now you can finish buying your National League tickets',
            )
          : say(
              'Cartão adicionado com sucesso, já pode concluir a sua compra de vouchers da Liga Nacional',
              'Card added: now you can finish buying your National League vouchers',
            ),
        5000,
      )
    else SnackBar(this.News)
    return this.backTo(undefined, {
      IsFromAddCardAndCardAdded: true,
      ...(IsFromChristmasMission && { IsFromBrevantaPay: true }),
      ...(ComesFromGazetor && { ShowBottomSheetOpen: true }),
    })
  }
}

export default screen(Inputs, NewPaymentMethod_Adyen, page => addBankCard(page))
