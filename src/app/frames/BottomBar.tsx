import { Context } from '../../contracts/records/tables'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { Block, block, preload, say, type ScreenName } from '../../runtime'
import { BagIcon, HomeIcon, MoreIcon, TicketIcon, TrolleyIcon, WalletIcon } from '../../ui/icons'
import css from './BottomBar.module.css'

interface Tab {
  screen: ScreenName
  label(): string
  Icon: typeof HomeIcon
  context: number
}

const tabs: Tab[] = [
  { screen: 'HomePage', label: () => say('Início', 'Home'), Icon: HomeIcon, context: Context.home },
  { screen: 'Coupons_List', label: () => say('Cupões', 'Coupons'), Icon: TicketIcon, context: Context.coupons },
  { screen: 'Transactions', label: () => say('Compras', 'Purchases'), Icon: BagIcon, context: Context.purchases },
  { screen: 'BrevantaOnline', label: () => say('Loja', 'Shop'), Icon: TrolleyIcon, context: Context.shop },
  { screen: 'PaymentCardList', label: () => say('Pagar', 'Pay'), Icon: WalletIcon, context: Context.paymentCards },
  { screen: 'More', label: () => say('Mais', 'More'), Icon: MoreIcon, context: Context.more },
]

/** As it was when the bar was first drawn: a place that came later would push another one under the finger. */
let hasShop: boolean | undefined

class BottomBarLogic extends Block<{ Context: number }> {
  get Tabs() {
    hasShop ??= GetFeatureToggleById('VL_APP_QEN')
    return tabs.filter(({ screen }) => hasShop || screen !== 'BrevantaOnline')
  }
  /** Whatever has no tab of its own is found under "More". */
  get Active(): ScreenName {
    return this.Tabs.find(({ context }) => context === this.inputs.Context)?.screen ?? 'More'
  }
  /** Its screen may still be on its way. */
  Tapped?: ScreenName = undefined

  /** The other areas come one by one while nobody waits for anything: on a poor line the code at the till would stand behind them. */
  async OnReady() {
    await this.pause(3000)
    for (const { screen } of tabs) {
      do await this.pause(100)
      while (this.screen.waits)
      await preload(screen)
    }
  }
  async Open(screen: ScreenName) {
    this.Tapped = screen
    try {
      await this.go(screen, {}, 'None')
    } finally {
      if (this.Tapped === screen) this.Tapped = undefined
    }
  }
}

export const BottomBar = block(BottomBarLogic, bar => (
  <nav class={css.bar} data-stays="bar" aria-label={say('Áreas da app', 'Areas of the app')}>
    <div>
      {bar.Tabs.map(({ screen, label, Icon }) => (
        <button
          type="button"
          key={screen}
          aria-current={screen === (bar.Tapped ?? bar.Active) ? 'page' : undefined}
          onClick={() => bar.Open(screen)}>
          <Icon />
          {label()}
        </button>
      ))}
    </div>
  </nav>
))
