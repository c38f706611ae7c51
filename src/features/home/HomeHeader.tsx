/*
 * Shows the greeting, the card balance and the unread notifications at the top of the home page,
 * in full on the card and in short in a bar once the card's balance has scrolled away. Name,
 * balance and the next part to end come from local sources that are read again after each sync,
 * while the unread number is asked of the server later on. An IntersectionObserver set up in
 * OnReady decides when the bar takes over. Opening and closing the balance sheet runs through one
 * flag, and closing it reads the balance once more.
 */
import { GetUnreadNotifications } from '../../contracts/endpoints/home'
import { GetLocalUserInfo } from '../../localdb/settings'
import { logOf } from '../../logging/usageLog'
import { onResume } from '../../platform/shell'
import { Block, block, dayOf, formatMoney, formatUntil, say, Source, today } from '../../runtime'
import { chosenName } from '../../services/app'
import { findBalance, moreLater } from '../../services/balance'
import { CheckConnection } from '../../services/device'
import { afterSync, TriggerOfflineDataSync } from '../../sync/run'
import { IconButton } from '../../ui/Button'
import { IconBadge } from '../../ui/IconBadge'
import { BellIcon, ClockIcon, NextIcon } from '../../ui/icons'
import { Later, settled } from '../../ui/Later'
import { BalanceStatusMessage, NetworkStatusMessage } from '../../ui/StatusMessage'
import { BottomSheet_Balance } from '../card'
import css from './HomeHeader.module.css'
import { GetNextBalanceToEnd } from './queries'

const Log = logOf('HomePage')

class Header extends Block<{ IsSyncing: boolean }> {
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  /**
   * It begins as undefined, which sumOf shows as '…' and balanceStatus takes for a balance that
   * isn't there yet.
   */
  LocalBalance = new Source(this, undefined, findBalance)
  GetNextBalanceToEnd = new Source(this, [], () => GetNextBalanceToEnd(today()))
  /**
   * It isn't fetched with the others: OnReady asks for it once the page has settled, and again at
   * each return to the app.
   */
  GetUnreadNotifications = new Source(this, GetUnreadNotifications.outputs(), () => GetUnreadNotifications(), { onDemand: true })
  HasUserOpennedBalance = false
  /** The card's balance has gone under the bar. */
  IsScrolled = false

  /**
   * Filled by the ref on the balance button, which has to be attached before OnReady hands it to
   * the observer.
   */
  #balance!: HTMLElement
  /**
   * The ref's null at the end is ignored, so the field holds an element from the first drawing on.
   */
  Attach(balance: HTMLElement | null) {
    if (balance) this.#balance = balance
  }

  get UserName() {
    return chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
  }

  /**
   * The badge has room for one digit: 12 unread show as 9. With 0 the button's label leaves the
   * number out.
   */
  get Badge() {
    return Math.min(this.GetUnreadNotifications.answer.UnreadNotifications, 9)
  }

  OnReady() {
    afterSync(this, this.readSources)
    this.after(settled, this.GetUnreadNotifications.again)
    // Others may have come while the phone was in a pocket.
    this.untilLeft(onResume(() => this.run(this.GetUnreadNotifications.again)))
    // The bar's height is needed twice below, so it must already be on the page when this runs.
    const bar = document.querySelector(`.${css.bar} > div`)!
    // The margin cuts the bar's height off the top of the view, so the balance counts as gone when
    // it slips under the bar and not only at the screen's edge.
    const view = new IntersectionObserver(
      reports => {
        // Several reports can come in one call, and only the last tells how things stand now. With
        // a bar 56 high, a hidden balance whose bottom is at 40 has scrolled away; one at 200 is
        // merely off to the side.
        const { isIntersecting, boundingClientRect } = reports.at(-1)!
        // While home slides in, it is out of view at the side.
        this.IsScrolled = !isIntersecting && boundingClientRect.bottom < bar.clientHeight
      },
      { rootMargin: `-${bar.clientHeight}px 0px 0px` },
    )
    view.observe(this.#balance)
    // The observer would otherwise go on reporting to a header that has been left.
    this.untilLeft(() => view.disconnect())
  }

  /** Whoever comes back finds the sheet closed. */
  OnDestroy() {
    this.HasUserOpennedBalance = false
  }

  /**
   * This starts a sync of the balance alone and doesn't wait for it. The new value arrives through
   * afterSync.
   */
  ReloadSyncBalance() {
    TriggerOfflineDataSync('Balance')
  }

  BottomSheet_Balance_Open() {
    this.HasUserOpennedBalance = true
    Log({ Functionality: 'Balance', Action: 'open' })
  }

  /** The sheet may have fetched a balance that the phone didn't have. */
  BottomSheet_Balance_Close() {
    // The sheet closes at once, and the balance is read again without anybody waiting for it.
    this.HasUserOpennedBalance = false
    void this.LocalBalance.refresh()
    Log({ Functionality: 'Balance', Action: 'close' })
  }

  GoToNotifications() {
    return this.busy(async () => {
      Log({ Action: 'view notifications' })
      await this.go('NotificationsList')
    })
  }
}

/** One line under the balance: what is wrong with it, else what comes later, else which part of it ends first. */
function balanceStatus({ inputs, LocalBalance, GetNextBalanceToEnd, ReloadSyncBalance }: Header) {
  // The connection is checked first, because without one a failed sync is no news and trying again
  // wouldn't help.
  if (!CheckConnection()) return <NetworkStatusMessage />
  // This holds for a balance whose last sync failed and also where none was found, since the
  // optional chain then gives undefined. While a sync or a read is still going on it says so; only
  // after that does it offer another try.
  if (LocalBalance.isReady && !LocalBalance.answer?.LastSyncSuccess)
    return inputs.IsSyncing || LocalBalance.status !== 'fetched' ? (
      <span>{say('A atualizar o saldo', 'Updating your balance')}</span>
    ) : (
      <BalanceStatusMessage onClick={ReloadSyncBalance} />
    )
  // Only the first row is used, and there may be none.
  const next = GetNextBalanceToEnd.answer[0]?.LocalAccountBalanceItemsDetail
  // What comes later has precedence. The part that ends next is shown only where there is nothing
  // to say about that, and with neither the line stays empty.
  const dated =
    (LocalBalance.answer && moreLater(LocalBalance.answer.Later)) ||
    (next && `${formatMoney(next.AmountUseable)} ${formatUntil(dayOf(next.Date))}`)
  return (
    dated && (
      <span>
        <ClockIcon size={16} />
        {dated}
      </span>
    )
  )
}

/**
 * The test is on the answer and not on its Value, so a balance of zero is shown as an amount and
 * not as '…'.
 */
const sumOf = ({ LocalBalance }: Header) => (LocalBalance.answer ? formatMoney(LocalBalance.answer.Value) : '…')

/** The card: whose it is, what is on it, and what the programme has to say. Scrolled away, it leaves a bar with the balance and the bell. */
export const HomeHeader = block(Header, header => {
  // An empty name leaves only 'Olá', without a comma. The text stands both in the bar's heading
  // and on the card, where it is hidden from screen readers so that they don't say it twice.
  const hello = `${say('Olá', 'Hello')}${header.UserName && `, ${header.UserName}`}`
  return (
    <>
      <div class={css.bar} data-scrolled={header.IsScrolled || undefined}>
        <div>
          <i class={css.ground} />
          <h1>{hello}</h1>
          <button type="button" class={css.sum} onClick={header.BottomSheet_Balance_Open}>
            <span class="spoken">{say('Saldo em cartão', 'Card balance')} </span>
            {sumOf(header)}
          </button>
          <IconBadge number={header.Badge}>
            <IconButton
              label={`${say('Notificações', 'Notifications')}${header.Badge ? `: ${header.Badge}` : ''}`}
              hasDisc
              onClick={header.GoToNotifications}>
              <BellIcon />
            </IconButton>
          </IconBadge>
        </div>
      </div>
      <header class={css.card}>
        <p class={css.hello} aria-hidden="true">
          {hello}
        </p>
        <button type="button" ref={header.Attach} class={css.balance} onClick={header.BottomSheet_Balance_Open}>
          <small>
            {say('Saldo em cartão', 'Card balance')}
            <NextIcon size={16} />
          </small>
          <strong>{sumOf(header)}</strong>
        </button>
        <div class={css.status}>{balanceStatus(header)}</div>
        <Later isWanted={header.HasUserOpennedBalance}>
          <BottomSheet_Balance IsShowPMDList HasUserOpenned={header.HasUserOpennedBalance} OnClose={header.BottomSheet_Balance_Close} />
        </Later>
      </header>
    </>
  )
})
