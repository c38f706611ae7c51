import { Screen } from '../../runtime'

/** What the screens of the account share: their flow in the log. */
export abstract class AccountScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_More'
  }
}
