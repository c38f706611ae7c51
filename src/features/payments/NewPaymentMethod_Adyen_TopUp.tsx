import * as server from '../../contracts/endpoints/paymentCards'
import { logOf } from '../../logging/usageLog'
import { boolean, integer, type Of, record, screen } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { addBankCard, AddBankCard } from './AddBankCard'

const Log = logOf('Top-up')

const Inputs = record({
  IsShowPopUp: boolean(),
  HasEletronicInvoice: boolean(),
  IsFromHomepage: boolean(),
  IsRecurrent: boolean(),
  TopUp_ValueSelected: integer(),
})

/** The same form within a top-up, which goes on with the amount and the renewal that were chosen. */
class NewPaymentMethod_Adyen_TopUp extends AddBankCard<Of<typeof Inputs>> {
  GetForm(inputs: { IsToPayWith: boolean }) {
    return server.NewPaymentMethod_Adyen_TopUp.GetAdyenForm(inputs)
  }

  async Leave(Action?: 'go back' | 'next') {
    const { IsRecurrent, IsFromHomepage, TopUp_ValueSelected: ValueSelected } = this.inputs
    if (Action) Log({ Functionality: 'Add Brevanta Pay', Action })
    await this.backTo('TopUp', { IsRecurrent, IsFromMore: !IsFromHomepage, IsFromOutSide: true, ValueSelected })
  }

  BackEvent() {
    return this.Leave('go back')
  }

  AddCardSuccess() {
    SnackBar(this.News)
    return this.Leave('next')
  }

  AfterError(news: string) {
    SnackBar(news, 5000)
    return this.Leave()
  }

  OnReady() {
    this.onBack(this.BackEvent)
  }
}

export default screen(Inputs, NewPaymentMethod_Adyen_TopUp, page => addBankCard(page))
