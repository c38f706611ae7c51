import { Screen } from '../../runtime'

/** What the screens of the purchases share: the name of their flow in the log. */
export abstract class PurchaseScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Transactions'
  }
}
