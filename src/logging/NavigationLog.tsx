import { Block, block } from '../runtime'
import { SendNavigationLog, type Navigation } from './usageLog'

class ScreenView extends Block<Navigation> {
  OnReady() {
    return SendNavigationLog({ ...this.inputs, ActionType: 'screenView' })
  }
}

/** Logs the view of the screen that carries it, once. Where `Value` comes from a source, place it when that is ready. */
export const NavigationLog = block(ScreenView, () => null)
