import { SendNavigationLog, type Navigation } from '../../logging/usageLog'
import { Screen } from '../../runtime'

/** What the screens of the account share: their flow in the log, and their name there. */
export abstract class AccountScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_More'
  }
  abstract readonly Page: string

  Log(log: Omit<Navigation, 'Page'>) {
    return SendNavigationLog({ Page: this.Page, ...log })
  }
}
