import { BottomBar } from '../../app/BottomBar'
import { Layout_Headerless } from '../../app/layouts'
import { CarouselType, Context } from '../../contracts/tables'
import { GetUnreadNotifications } from '../../contracts/UI_MainFlow'
import { Balance, DevicePreferences } from '../../localdb/documents'
import { GetLocalUserInfo, Settings_Change } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog, SendNavigationLog_Async } from '../../logging/usageLog'
import { formatDate, now, today } from '../../runtime/dates'
import { CommunicationError } from '../../runtime/errors'
import { boolean, dateTime, record, type Of } from '../../runtime/record'
import { Screen, screen } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { formatMoney, say } from '../../runtime/texts'
import { PropertiesRec } from '../../sync/app'
import { CheckConnection } from '../../sync/device'
import { SnackBar } from '../../sync/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button, IconButton } from '../../ui/Button'
import { FloatingContent } from '../../ui/FloatingContent'
import { IconBadge } from '../../ui/IconBadge'
import { BellIcon, ClockIcon, NextIcon, RetryIcon } from '../../ui/icons'
import { EmptyState } from '../../ui/states'
import { BalanceStatusMessage, NetworkStatusMessage } from '../../ui/StatusMessage'
import { UseCardButton } from '../../ui/UseCardButton'
import { BottomSheet_Balance } from '../card'
import { BottomSheet_Coupons } from '../coupons'
import { BannerCarousel, BannerCarousel_Syncing } from './BannerCarousel'
import { CouponCarousel, CouponCarousel_Syncing } from './CouponCarousel'
import { Errands } from './Errands'
import { FurtherDown } from './FurtherDown'
import css from './HomePage.module.css'
import { HomepagePopups } from './HomepagePopups'
import { GetLocalCarousels, GetLocalHomePageCarouselCoupon, GetNextBalanceToEnd } from './queries'
import { QuickActionsCarousel, QuickActionsCarousel_syncing } from './QuickActionsCarousel'

const Inputs = record({ SplashStartLoadDateTime: dateTime(), FromMenuLink: boolean() })

class HomePage extends Screen<Of<typeof Inputs>> {
  override get flow() { return 'UI_MainFlow' }

  LocalBalance = new Source(this, undefined, Balance.find)
  GetNextBalanceToEnd = new Source(this, [], () => GetNextBalanceToEnd(today()))
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  DevicePreferences = new Source(this, undefined, DevicePreferences.find, { then: device => { this.IsSyncingCarouselData = device?.HomepageCarouselsSyncing ?? false } })
  GetLocalCarousels = new Source(this, [], () => GetLocalCarousels())
  GetLocalHomePageCarouselCoupon = new Source(this, [], () => GetLocalHomePageCarouselCoupon(today()))
  GetUnreadNotifications = new Source(this, GetUnreadNotifications.outputs(), () => GetUnreadNotifications(), { onDemand: true })

  /** The first picture stands, and what isn't seen at first may come. */
  IsSettled = false
  /** A new value makes the blocks read their rows again. */
  KeyOfChange = 0
  NetworkStatusOnline = CheckConnection()
  IsSyncingCarouselData = false
  IsVouchersSyncing = false
  HasUserOpennedBalance = false
  IsBottomSheetCouponsOpen = false
  /** Unknown until the coupons sheet has read its coupons. */
  HasCoupons_: boolean | undefined = undefined
  /** The cardholder has tapped "use card" before that. */
  IsLoading = false

  get UserName() {
    const name = this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName ?? ''
    return name === PropertiesRec().UserInfoUndefinedName ? '' : name
  }

  get Badge() { return Math.min(this.GetUnreadNotifications.answer.UnreadNotifications, 9) }

  OnReady() { this.after(300, this.Settle) }

  Settle() {
    this.IsSettled = true
    return this.GetUnreadNotifications.refresh()
  }

  /** The page shows what the phone has: a call that found no network stops nobody, and the page says that it is offline. */
  OnError(error: unknown) {
    if (!(error instanceof CommunicationError)) throw error
  }

  ActionHandler_LayoutOnResume() { TriggerOfflineDataSync('Balance', 'StampsBook', 'Vouchers') }

  ActionHandler_LayoutOnSyncComplete() {
    this.IsVouchersSyncing = false
    this.KeyOfChange++
    return this.readSources()
  }

  /** What was there before stands. */
  ActionHandler_LayoutOnSyncError() {
    this.IsVouchersSyncing = this.IsSyncingCarouselData = false
    return this.LocalBalance.refresh()
  }

  ReloadSyncBalance() {
    this.LocalBalance.answer = { ...this.LocalBalance.answer!, InSync: true }
    TriggerOfflineDataSync('Balance')
  }

  async ReloadNetwork() {
    await Settings_Change(row => { row.LastRetryConnect = now() })
    this.NetworkStatusOnline = CheckConnection()
  }

  /** Nothing came with the first sign-in. */
  ReloadAll() {
    this.IsSyncingCarouselData = true
    TriggerOfflineDataSync('DeviceOfflineData')
  }

  BottomSheet_Balance_Open() {
    this.HasUserOpennedBalance = true
    SendNavigationLog_Async({ Page: 'HomePage', Functionality: 'Balance', Action: 'open' })
  }

  BottomSheet_Balance_Close() {
    this.HasUserOpennedBalance = false
    SendNavigationLog_Async({ Page: 'HomePage', Functionality: 'Balance', Action: 'close' })
  }

  async BottomSheet_Coupons_Open_UseCardOnClick() {
    await SendNavigationLog({ Page: 'HomePage', Functionality: 'UseCard', Action: 'open' })
    if (this.HasCoupons_ !== undefined) return this.BottomSheet_Coupons_Open()
    this.IsLoading = this.IsSettled = true
  }

  BottomSheet_Coupons_Open_ContentReady({ HasCoupons }: { HasCoupons: boolean }) {
    this.HasCoupons_ = HasCoupons
    if (!this.IsLoading) return
    this.IsLoading = false
    return this.BottomSheet_Coupons_Open()
  }

  BottomSheet_Coupons_Open() {
    if (this.HasCoupons_) this.IsBottomSheetCouponsOpen = true
    else return this.busy(() => this.go('UseCardCode', {}, 'SlideFromBottom'))
  }

  BottomSheet_Coupons_Close() {
    this.IsBottomSheetCouponsOpen = false
    SendNavigationLog_Async({ Page: 'HomePage', Functionality: 'SelectCoupons', Action: 'close' })
  }

  /** Open sheets take the back key before this. */
  AndroidBackButton() { SnackBar(say('Se pretender sair, carregue outra vez', 'To leave the app, press again'), 2000) }

  GoToNotifications() {
    return this.busy(async () => {
      await SendNavigationLog({ Page: 'HomePage', Action: 'view notifications' })
      await this.go('NotificationsList')
    })
  }
}

/** One line under the balance: what is wrong with it, else which part of it ends first. */
const balanceStatus = (home: HomePage) => {
  const balance = home.LocalBalance.answer
  if (!home.NetworkStatusOnline) return <NetworkStatusMessage onClick={home.ReloadNetwork} />
  if (balance && !balance.LastSyncSuccess && !balance.InSync) return <BalanceStatusMessage onClick={home.ReloadSyncBalance} />
  const [due] = home.GetNextBalanceToEnd.answer
  return due && (
    <span class={css.due}>
      <ClockIcon size={16} />{formatMoney(due.LocalAccountBalanceItemsDetail.AmountUseable)} {say('até', 'until')} {formatDate(due.LocalAccountBalanceItemsDetail.Date)}
    </span>
  )
}

const carousels = (home: HomePage) => {
  const rows = home.GetLocalCarousels.answer
  if (home.IsSyncingCarouselData) return <><CouponCarousel_Syncing /><BannerCarousel_Syncing /></>
  if (home.GetLocalCarousels.isReady && !rows.length) return (
    <EmptyState picture={<RetryIcon />} title={say('Ainda falta carregar a sua página', 'Your page has yet to load')}
      text={say('Verifique a ligação à Internet e tente de novo. O cartão já funciona.', 'Check your connection and try again. Your card works already.')}>
      <Button look="soft" onClick={home.ReloadAll}>{say('Tentar de novo', 'Try again')}</Button>
    </EmptyState>
  )
  const coupons = home.GetLocalHomePageCarouselCoupon.answer.map(row => row.LocalHomePageCarouselCoupon)
  return rows.slice(0, home.IsSettled ? undefined : 2).map(({ LocalCarousel: carousel }) => (
    carousel.CarouselTypeId === CarouselType.coupons
      ? <CouponCarousel key={carousel.Id} carousel={carousel} coupons={coupons.filter(({ CarouselId }) => CarouselId === carousel.Id)} />
      : <BannerCarousel key={carousel.Id} carousel={carousel} KeyOfChange={home.KeyOfChange} />
  ))
}

export default screen(Inputs, HomePage, home => (
  <Layout_Headerless
    IsStatusBarRed
    footer={<>
      <FloatingContent><UseCardButton onClick={home.BottomSheet_Coupons_Open_UseCardOnClick} /></FloatingContent>
      <BottomBar Context={Context.home} />
    </>}
    OnResume={home.ActionHandler_LayoutOnResume}
    NetworkStatusChange={({ IsOnline }) => { home.NetworkStatusOnline = IsOnline }}
    OnSyncStart={() => { home.IsVouchersSyncing = true }}
    OnSyncComplete={home.ActionHandler_LayoutOnSyncComplete}
    OnSyncError={home.ActionHandler_LayoutOnSyncError}
  >
    <NavigationLog Page="HomePage" />
    <AndroidBackButtonAddListener CloseAppOnDoubleTap OnSingleBackKeyUp={home.AndroidBackButton} />
    <header class={css.card}>
      <div class={css.hello}>
        <h1>{say('Olá', 'Hello')}{home.UserName && `, ${home.UserName}`}</h1>
        <IconBadge number={home.Badge}>
          <IconButton label={`${say('Notificações', 'Notifications')}${home.Badge ? `: ${home.Badge}` : ''}`} hasDisc onClick={home.GoToNotifications}><BellIcon /></IconButton>
        </IconBadge>
      </div>
      <button type="button" class={css.balance} onClick={home.BottomSheet_Balance_Open}>
        <small>{say('Saldo em cartão', 'Card balance')}<NextIcon size={16} /></small>
        <strong>{home.LocalBalance.answer ? formatMoney(home.LocalBalance.answer.Value) : '—'}</strong>
      </button>
      <div class={css.status}>{balanceStatus(home)}</div>
    </header>
    <div class={css.content}>
      {home.IsSyncingCarouselData ? <QuickActionsCarousel_syncing /> : <QuickActionsCarousel KeyOfChange={home.KeyOfChange} />}
      {home.IsSettled && <HomepagePopups />}
      {carousels(home)}
      {home.IsSettled && <FurtherDown KeyOfChange={home.KeyOfChange} />}
    </div>
    {home.IsSettled && <>
      <Errands />
      <BottomSheet_Balance IsShowPMDList HasUserOpenned={home.HasUserOpennedBalance} OnClose={home.BottomSheet_Balance_Close} />
      <BottomSheet_Coupons isOpen={home.IsBottomSheetCouponsOpen} IsVouchersSyncing={home.IsVouchersSyncing}
        ContentReady={home.BottomSheet_Coupons_Open_ContentReady} OnClose={home.BottomSheet_Coupons_Close} />
    </>}
  </Layout_Headerless>
))
