import { Block, block, type Logic } from '../runtime'
import { SendNavigationLog, type Navigation } from './usageLog'

const pages = new WeakMap<Logic<any>, Pick<Navigation, 'IsLoggedInArea' | 'Page'>>()

/** Where the log places a tap on this screen: nowhere until it has a `NavigationLog`. */
export const pageOf = (screen: Logic<any>) => pages.get(screen)

class ScreenView extends Block<Navigation> {
  OnReady() {
    const { IsLoggedInArea, Page } = this.inputs
    pages.set(this.screen, { IsLoggedInArea, Page })
    return SendNavigationLog({ ...this.inputs, ActionType: 'screenView' })
  }
}

/**
 * Logs the view of the screen that carries it, once, and names the screen for its header's icon: a sheet logs its view itself. Where
 * `Value` comes from a source, place it when that is ready.
 */
export const NavigationLog = block(ScreenView, () => null)
