import { Screen } from '../../runtime/screen'

export abstract class PaymentScreen<I = {}> extends Screen<I> {
  override get flow() { return 'UI_DigitalPayments' }
}
