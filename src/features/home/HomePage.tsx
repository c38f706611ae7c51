/*
 * Draws the home page from what the phone has stored and fills it in as a synchronisation brings
 * more. Two local reads supply the carousels and the coupons; once the first picture stands,
 * Settle decides whether a synchronisation has to be asked for. The layout reports its start and
 * its end, and those two handlers drive IsSyncing, from which IsComing and AreCouponsComing
 * follow. From these, content picks between placeholders, an invitation to try again and the
 * carousels. The errands hand back an event, which the page keeps and passes on to FurtherDown.
 */
import { BottomBar } from '../../app/frames/BottomBar'
import { Layout_Headerless } from '../../app/frames/layouts'
import { CarouselType, Context } from '../../contracts/records/tables'
import { trace } from '../../logging/messageLog'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { boolean, CommunicationError, dateTime, type Of, record, RemoteError, say, Screen, screen, Source, today } from '../../runtime'
import { failureText, GetMessage, SnackBar } from '../../services/messages'
import { hasSynchronisedOn } from '../../services/variables'
import { GetLocalDataSyncControls } from '../../sync/queries'
import { TriggerOfflineDataSync } from '../../sync/run'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button } from '../../ui/Button'
import { CustomCard } from '../../blocks/cards'
import { RetryIcon } from '../../ui/icons'
import { Later, settled } from '../../ui/Later'
import { EmptyState } from '../../ui/states'
import { WayPast } from '../../ui/WayPast'
import { UseCard } from '../coupons'
import { BannerCarousel, BannerCarousel_Syncing } from './BannerCarousel'
import { CouponCarousel, CouponCarousel_Syncing } from './CouponCarousel'
import { Errands, type AppEvent } from './Errands'
import { FurtherDown } from './FurtherDown'
import { HomeHeader } from './HomeHeader'
import css from './HomePage.module.css'
import { HomepagePopups } from './HomepagePopups'
import { GetLocalCarousels, GetLocalHomePageCarouselCoupon } from './queries'
import { QuickActionsCarousel, QuickActionsCarousel_syncing } from './QuickActionsCarousel'

const Page = 'HomePage'
const Log = logOf(Page)

const Inputs = record({ SplashStartLoadDateTime: dateTime(), FromMenuLink: boolean() })

class HomePage extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_MainFlow'
  }

  /** None until the first synchronisation has ended, which may bring an empty list. */
  GetLocalCarousels = new Source(this, undefined, async () => {
    const carousels = await GetLocalCarousels()
    // An empty list can't tell a phone that was never filled from one without carousels, so the
    // control row is asked too, but only then. With 0 carousels and no Id the answer is undefined;
    // with 0 carousels and an Id it is the empty list, which counts as an answer and gives a page
    // without carousels.
    return carousels.length || (await GetLocalDataSyncControls.first()).LocalDataSyncControl.Id ? carousels : undefined
  })
  GetLocalHomePageCarouselCoupon = new Source(this, [], () => GetLocalHomePageCarouselCoupon(today()))

  /** The first picture stands. */
  IsSettled = false
  /** A synchronisation is under way. */
  IsSyncing = false
  /** What the programme invites the cardholder to. */
  ApplicationEvent?: AppEvent = undefined

  /** More may come. Until the first picture stands nobody knows, since a synchronisation may be about to begin. */
  get IsComing() {
    return this.IsSyncing || !this.IsSettled
  }

  /** They come above what the phone has, which would move under the finger. Those of an earlier day may all have ended. */
  get AreCouponsComing() {
    // The source begins with an empty list, so its length means something only once isReady holds.
    const { isReady, answer } = this.GetLocalHomePageCarouselCoupon
    return this.IsComing && !hasSynchronisedOn() && isReady && !answer.length
  }

  OnReady() {
    this.after(settled, this.Settle)
  }

  OnPutAway() {
    // IsComing then rests on IsSettled alone, so a settled page shows no placeholders until the
    // layout reports a start again.
    this.IsSyncing = false
  }

  Settle() {
    // Worked out before IsSettled turns true, because AreCouponsComing needs IsComing. With the
    // flag set first, missing coupons would no longer ask for a synchronisation.
    const isWaiting = this.AreCouponsComing || !this.GetLocalCarousels.answer
    if (isWaiting && !this.IsSyncing) this.ReloadAll()
    this.IsSettled = true
  }

  /** The page shows what the phone has: a call without an answer stops nobody, and the header says that the phone is offline. */
  OnError(error: unknown) {
    // Failed calls are only traced. Anything else is thrown on, so that a mistake in the code
    // isn't taken for a lost connection.
    if (!(error instanceof CommunicationError || error instanceof RemoteError)) throw error
    trace(this.flow, error)
  }

  /**
   * Serves both Settle and the button of NothingYet. It leaves IsSyncing alone, which turns true
   * when the layout calls OnSyncStart.
   */
  ReloadAll() {
    TriggerOfflineDataSync('DeviceOfflineData')
  }

  GetUserAppEventsOnAfterFetch(event?: AppEvent) {
    this.ApplicationEvent = event
  }

  ActionHandler_LayoutOnSyncStart() {
    this.IsSyncing = true
  }

  /** After a failure too: what the phone had stands, and nothing waits any longer. */
  async ActionHandler_LayoutOnSyncComplete() {
    // Read while IsSyncing still holds. With the flag lowered first, a page without carousels
    // would show NothingYet until the new ones had been read.
    await this.readSources()
    this.IsSyncing = false
  }

  BottomSheet_Coupons_Open() {
    Log({ Functionality: 'UseCard', Action: 'open' })
  }

  BottomSheet_Coupons_Close() {
    Log({ Functionality: 'SelectCoupons', Action: 'close' })
  }

  /** An open sheet takes the back key before this. */
  AndroidBackButton() {
    SnackBar(say('Se pretender sair, carregue outra vez', 'To leave the app, press again'), 2000)
  }
}

const Syncing = () => (
  <>
    <QuickActionsCarousel_syncing />
    <CouponCarousel_Syncing />
    <BannerCarousel_Syncing />
  </>
)

/**
 * Its button starts a synchronisation; as soon as the start is reported IsComing holds, and the
 * placeholders take the place of this card.
 */
const NothingYet = ({ onClick }: { onClick(): unknown }) => (
  <div class={css.nothing}>
    <CustomCard>
      <EmptyState picture={<RetryIcon />} title={say('A sua página ainda não chegou', 'Your page hasn’t arrived yet')} text={failureText()}>
        <Button look="soft" onClick={onClick}>
          {GetMessage('TryAgainText')}
        </Button>
      </EmptyState>
    </CustomCard>
  </div>
)

function content({ GetLocalCarousels, GetLocalHomePageCarouselCoupon, IsComing, AreCouponsComing, ReloadAll, ApplicationEvent }: HomePage) {
  // Not ready yet is a third case: it falls through with an empty list, so the quick actions are
  // drawn already, without carousels below them.
  if (GetLocalCarousels.isReady && !GetLocalCarousels.answer) return IsComing ? <Syncing /> : <NothingYet onClick={ReloadAll} />
  const carousels = (GetLocalCarousels.answer ?? []).map(({ LocalCarousel: carousel, LocalEndPoint }) => {
    if (carousel.CarouselTypeId !== CarouselType.coupons) return <BannerCarousel key={carousel.Id} carousel={carousel} />
    // The placeholder takes the very place of the coupon carousel in the list, so the banners
    // around it needn't move when the coupons arrive.
    if (AreCouponsComing)
      return (
        <section key={carousel.Id}>
          <CouponCarousel_Syncing />
        </section>
      )
    return <CouponCarousel key={carousel.Id} carousel={carousel} endPoint={LocalEndPoint} coupons={GetLocalHomePageCarouselCoupon.answer} />
  })
  // Of five carousels two are drawn at once and three inside Later; with one or two the second
  // slice is empty and FurtherDown stands there alone.
  return (
    <>
      <QuickActionsCarousel />
      <HomepagePopups />
      {carousels.slice(0, 2)}
      <Later>
        {carousels.slice(2)}
        <FurtherDown ApplicationEvent={ApplicationEvent} />
      </Later>
    </>
  )
}

/**
 * A failed synchronisation ends in the same handler as a good one, otherwise IsSyncing would stay
 * true. The data-new attribute is there until the page has settled; undefined leaves it out, where
 * false could be written as text.
 */
export default screen(Inputs, HomePage, home => (
  <Layout_Headerless
    IsStatusBarRed
    OnSyncStart={home.ActionHandler_LayoutOnSyncStart}
    OnSyncComplete={home.ActionHandler_LayoutOnSyncComplete}
    OnSyncError={home.ActionHandler_LayoutOnSyncComplete}
    footer={<BottomBar Context={Context.home} />}>
    <NavigationLog Page={Page} />
    <AndroidBackButtonAddListener CloseAppOnDoubleTap OnSingleBackKeyUp={home.AndroidBackButton} />
    <HomeHeader IsSyncing={home.IsComing} />
    <UseCard OnOpen={home.BottomSheet_Coupons_Open} OnClose={home.BottomSheet_Coupons_Close} />
    <div class={css.content} data-new={!home.IsSettled || undefined}>
      <WayPast as="div" label={say('Saltar para o menu', 'Skip to the menu')} />
      {content(home)}
    </div>
    <Later>
      <Errands OnEvent={home.GetUserAppEventsOnAfterFetch} />
    </Later>
  </Layout_Headerless>
))
