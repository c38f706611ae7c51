import { pageOf } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { backStep, Block, block, say } from '../../runtime'
import { IconButton } from '../../ui/Button'
import { BackIcon, CloseIcon } from '../../ui/icons'

export interface Log {
  /** Where the screen has no `NavigationLog`, which names it. */
  LogPage?: string
  /** Empty where the way back logs itself, because the back key takes it too. */
  LogAction?: string
  LogValue?: string
  LogFunctionality?: string
}

export abstract class HeaderIcon<P extends Log> extends Block<P> {
  /** `backKey` does what the back key does. */
  abstract Leave(backKey: () => unknown): unknown

  Tap() {
    // Asked for now: a busy screen has none.
    const backKey = backStep() ?? (() => this.back())
    return this.busy(async () => {
      const { LogPage, LogAction = 'go back', LogValue, LogFunctionality } = this.inputs
      const page = LogPage ? { Page: LogPage } : pageOf(this.screen)
      if (page && LogAction) SendNavigationLog({ ...page, Action: LogAction, Value: LogValue, Functionality: LogFunctionality })
      await this.Leave(backKey)
    })
  }
}

export const backIcon = ({ Tap }: Pick<HeaderIcon<any>, 'Tap'>) => (
  <IconButton label={say('Voltar', 'Back')} onClick={Tap}>
    <BackIcon />
  </IconButton>
)

/** Leaves the screen: back, or to the place that the screen names. */
export const MenuIcon = block(
  class extends HeaderIcon<Log & { IsForceRedirectToHome?: boolean; IsForceRedirectToMore?: boolean }> {
    Leave() {
      if (this.inputs.IsForceRedirectToHome) return this.backTo('HomePage')
      if (this.inputs.IsForceRedirectToMore) return this.backTo('More')
      return this.back()
    }
  },
  backIcon,
)

/** Leaves the way back to its screen, which may name it for the back key alone. */
export const MenuIconBack = block(
  class extends HeaderIcon<Log & { BackEvent?(): unknown }> {
    Leave(backKey: () => unknown) {
      return (this.inputs.BackEvent ?? backKey)()
    }
  },
  backIcon,
)

/** Closes what stands over the app, or leaves that to its screen. */
export const MenuIcon_X = block(
  class extends HeaderIcon<Log & { BackEvent?(): unknown }> {
    Leave() {
      return this.inputs.BackEvent ? this.inputs.BackEvent() : this.back()
    }
  },
  ({ Tap }) => (
    <IconButton label={say('Fechar', 'Close')} onClick={Tap}>
      <CloseIcon />
    </IconButton>
  ),
)
