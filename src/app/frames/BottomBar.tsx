import { Context } from '../../contracts/records/tables'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { Block, block, preload, say, screenInView, type ScreenName, showFromTop } from '../../runtime'
import { BagIcon, HomeIcon, MoreIcon, TicketIcon, TrolleyIcon, WalletIcon } from '../../ui/icons'
import css from './BottomBar.module.css'

interface Tab {
  screen: ScreenName
  label(): string
  Icon: typeof HomeIcon
  contexts: number[]
}

const tabs: Tab[] = [
  { screen: 'HomePage', label: () => say('Início', 'Home'), Icon: HomeIcon, contexts: [Context.home] },
  { screen: 'Coupons_List', label: () => say('Cupões', 'Coupons'), Icon: TicketIcon, contexts: [Context.coupons] },
  { screen: 'Transactions', label: () => say('Compras', 'Purchases'), Icon: BagIcon, contexts: [Context.purchases] },
  { screen: 'BrevantaOnline', label: () => say('Loja', 'Shop'), Icon: TrolleyIcon, contexts: [Context.shop] },
  { screen: 'PaymentCardList', label: () => say('Pagar', 'Pay'), Icon: WalletIcon, contexts: [Context.paymentCards] },
  { screen: 'More', label: () => say('Mais', 'More'), Icon: MoreIcon, contexts: [] },
]

/** As it was when the bar was first drawn: a place that came later would push another one under the finger. */
let hasShop: boolean | undefined

const shownTabs = (ShowQEN_FT: boolean) => tabs.filter(({ screen }) => ShowQEN_FT || screen !== 'BrevantaOnline')

/** Whatever has no tab of its own is found under "More". */
function GetActiveIndexFromContext(context: number, ShowQEN_FT: boolean): number {
  const shown = shownTabs(ShowQEN_FT)
  const index = shown.findIndex(({ contexts }) => contexts.includes(context))
  return index < 0 ? shown.length - 1 : index
}

class BottomBarLogic extends Block<{ Context: number }> {
  get ShowQEN_FT() {
    return (hasShop ??= GetFeatureToggleById('VL_APP_QEN'))
  }
  get ActiveIndex() {
    return GetActiveIndexFromContext(this.inputs.Context, this.ShowQEN_FT)
  }
  /** Its screen may still be on its way. */
  Tapped?: ScreenName = undefined

  /** The other areas come one by one while nobody waits for anything: on a poor line the code at the till would stand behind them. */
  async OnReady() {
    await this.pause(3000)
    for (const { screen } of tabs) {
      do await this.pause(100)
      while (this.isBusy)
      await preload(screen)
    }
  }
  /**
   * Its places stand beside each other: the way back from each leads home. The shop has no bar, and closes where it was opened.
   * A tap on the place in view leads up to its top.
   */
  async Open(screen: ScreenName) {
    const isHere = screen === screenInView()
    this.Tapped = screen
    const isBeside = screenInView() !== 'HomePage' && screen !== 'HomePage' && screen !== 'BrevantaOnline'
    try {
      await (isBeside ? this.backTo(screen, {}, 'None') : this.go(screen, {}, 'None'))
      if (isHere) showFromTop(screen)
    } finally {
      if (this.Tapped === screen) this.Tapped = undefined
    }
  }
}

export const BottomBar = block(BottomBarLogic, bar => (
  <nav class={css.bar} aria-label={say('Áreas da app', 'Areas of the app')}>
    <div>
      {shownTabs(bar.ShowQEN_FT).map(({ screen, label, Icon }, index) => (
        <button
          type="button"
          key={screen}
          aria-current={(bar.Tapped ? screen === bar.Tapped : index === bar.ActiveIndex) ? 'page' : undefined}
          onClick={() => bar.Open(screen)}>
          <Icon />
          {label()}
        </button>
      ))}
    </div>
  </nav>
))
