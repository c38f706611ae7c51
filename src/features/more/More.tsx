/*
 * Draws the menu of the app and carries out the steps its entries ask for. Local sources decide
 * which entries stand; a tap goes through Open, which logs it and hands this page to the entry, so
 * entries can call the methods here. The longest path is the queue ticket: network, tickets
 * already held, location permission, position, then a sheet to choose the store. That path can
 * pause at the location popup and is taken up again by its buttons.
 */
import { BottomBar } from '../../app/frames/BottomBar'
import { Layout } from '../../app/frames/layouts'
import { settleOpenSteps } from '../../app/steps/kept'
import { Card_MenuMore, Card_MenuMoreItem } from '../../blocks/Card_MenuMore'
import { MaisLink3 } from '../../blocks/MaisLink3'
import { PictureCard, PictureCards } from '../../blocks/PictureCard'
import { ProductExperimentation_CheckIfHasActives } from '../../contracts/endpoints/common'
import { GoTo_YearlyRecap } from '../../contracts/endpoints/more'
import { Context } from '../../contracts/records/tables'
import { AppFeatures, DataStructure_AppFeaturesRec } from '../../localdb/documents'
import { LocalSettings } from '../../localdb/entities'
import { GetLocalSettings } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { openComing } from '../../platform/browser'
import { permissionState } from '../../platform/permissions'
import { boolean, cameFromHistory, CommunicationError, now, type Of, record, say, screen, Source, today } from '../../runtime'
import { findNetwork } from '../../services/connection'
import { CheckLocationPermissions } from '../../services/device'
import { sayItDidNotOpen } from '../../services/messages'
import { ReadQrCode } from '../../services/scanning'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { NextIcon, UserIcon } from '../../ui/icons'
import { LongList } from '../../ui/LongList'
import { RedCard } from '../../ui/RedCard'
import {
  BottomSheet_TurnTicket,
  CalculateStoresDistance,
  DeleteExpiredTurnTickets,
  GetLocalInsignias,
  GetLocalInsigniasWithStoresNearby,
  GetLocalTurnTickets,
} from '../stores'
import { MoreScreen } from './flow'
import { links, menu, season, type Entry, type MenuSteps } from './menu'
import css from './More.module.css'
import { GetLocalCarouselQuickActionsByEndDate, GetLocalExternalApps } from './queries'

const Page = 'More'
const Log = logOf(Page)

const Inputs = record({ IsFromHomepage: boolean(), OpenTurnTicket: boolean() })

/** Everything that the app has, from the phone's own data: nothing here waits for a network. */
class More extends MoreScreen<Of<typeof Inputs>> implements MenuSteps {
  /** The campaigns on top come before what stands below them. */
  GetLocalCarouselQuickActionsByEndDate = new Source(this, [], () => GetLocalCarouselQuickActionsByEndDate(today()))
  GetAppFeatures = new Source(this, DataStructure_AppFeaturesRec(), AppFeatures.read)
  LocalSettings = new Source(this, LocalSettings(), GetLocalSettings)
  GetLocalExternalApps = new Source(this, [], () => GetLocalExternalApps())

  /**
   * Runs only when refreshed, as it depends on how the search went: false reads the brands with
   * stores nearby, true reads those of all places. BottomSheetOpen is what calls it.
   */
  GetLocalInsigniasWithStoresNearby = new Source<Awaited<ReturnType<typeof GetLocalInsignias>>, [boolean]>(
    this,
    [],
    (isAnywhere = false) => (isAnywhere ? GetLocalInsignias : GetLocalInsigniasWithStoresNearby)(),
    { onDemand: true },
  )
  ShowTurnTicketBottomSheet = false
  ShowLocationPopup = false
  /**
   * Why the sheet lists all places; blank when it lists the stores nearby.
   */
  TurnTicketReason = ''

  /** The entries that stand now. */
  Shown<E extends Entry>(entries: E[]) {
    // Gathered from the sources' present answers at each call, so entries come and go as the
    // sources are read. The open campaigns are passed as their ContextIds.
    const known = {
      features: this.GetAppFeatures.answer,
      settings: this.LocalSettings.answer,
      hasOtherApps: this.GetLocalExternalApps.answer.length > 0,
      open: this.GetLocalCarouselQuickActionsByEndDate.answer.map(({ LocalCarouselQuickActions }) => LocalCarouselQuickActions.ContextId),
    }
    // An entry without a test of its own is shown regardless.
    return entries.filter(({ isShown }) => !isShown || isShown(known))
  }

  /**
   * The entry gets the page itself as its MenuSteps. Log is optional: an entry without it opens
   * unrecorded.
   */
  Open({ log, open }: Pick<Entry, 'log' | 'open'>) {
    return this.busy(async () => {
      if (log) Log({ Functionality: log })
      await open(this)
    })
  }

  GoToAccountManagement() {
    // The account card isn't in the menu's lists, so it passes an entry made on the spot to get
    // the same logging and busy state.
    return this.Open({ log: 'AccountManagement', open: () => this.go('AccountManagement', { IsFromHome: this.inputs.IsFromHomepage }) })
  }

  async GoToQRCode() {
    const { IsSuccess, ScanResult } = await ReadQrCode()
    // Logged whether or not the scan worked; only a code that was read leads on to the payment.
    Log({ Functionality: 'ScanQRCodeBrevantaPay' })
    if (IsSuccess) await this.go('Payment', { QRCodeContent: ScanResult }, 'SlideFromBottom')
  }

  /** Queue tickets are taken in a store: without a network there are none, and without a position nobody knows which stores are near. */
  async GoToTurnTicket(HasPermissions = false) {
    if (!(await findNetwork())) return
    // One may have been given though its answer was lost.
    await settleOpenSteps().catch(() => {})
    // Done before the count below, which decides between the list of tickets and the choice of a
    // store.
    await DeleteExpiredTurnTickets()
    // Who waits already wants to see how the queue goes.
    if ((await GetLocalTurnTickets(now())).length) return this.go('TurnTicket_List', { IsFromHomepage: this.inputs.IsFromHomepage })
    // Some browsers don't say what was decided.
    const permission = HasPermissions ? 'granted' : await permissionState('geolocation')
    // Who has said no for good isn't asked each time.
    if (permission === 'denied') return this.ChooseAnyStore()
    // The path stops here and the popup takes over. Its first button comes back through
    // Location_OnClick with HasPermissions set, the second goes to ChooseAnyStore. An answer that
    // is neither denied nor prompt carries on to the position.
    if (permission === 'prompt') {
      this.ShowLocationPopup = true
      return
    }
    const { IsSuccess } = await CalculateStoresDistance()
    // A position that can't be found doesn't end the path: the reason given makes the sheet offer
    // all places instead.
    await this.BottomSheetOpen(
      IsSuccess
        ? ''
        : say(
            'O telemóvel não diz onde está. Escolha a loja pelo nome.',
            'Your phone can’t tell where you are. Choose the store by its name.',
          ),
    )
  }

  /** A reason not to look for stores nearby: then those of all places can be chosen by their names. */
  async BottomSheetOpen(reason = '') {
    this.TurnTicketReason = reason
    // Having a reason is itself the switch: any text asks for all places, none for those nearby. A
    // caller that passes a reason just to inform would change the list too.
    await this.GetLocalInsigniasWithStoresNearby.refresh(reason !== '')
    // The sheet opens only after the list has been read and has something in it; an empty list
    // leads to a screen of its own.
    if (!this.GetLocalInsigniasWithStoresNearby.answer.length) return this.go('TurnTicket_NoStores')
    this.ShowTurnTicketBottomSheet = true
  }

  BottomSheet_Close() {
    this.ShowTurnTicketBottomSheet = false
  }

  /**
   * The sheet says SelectedRentalStoreId where the list screen expects SelectedRetailStoreId, so
   * the value is renamed on the way. The sheet is closed before leaving.
   */
  BottomSheet_Next({ SelectedRentalStoreId, SelectedInsigniaCode }: { SelectedRentalStoreId: string; SelectedInsigniaCode: string }) {
    Log({ Action: 'accept', Value: `${SelectedInsigniaCode} ${SelectedRentalStoreId}` })
    this.BottomSheet_Close()
    return this.go('TurnTicket_List', {
      SelectedInsigniaCode,
      SelectedRetailStoreId: SelectedRentalStoreId,
      IsFromHomepage: this.inputs.IsFromHomepage,
    })
  }

  Location_OnClick() {
    return this.busy(async () => {
      const HasPermissions = await CheckLocationPermissions()
      this.Location_ClosePopup()
      // The true skips the permission query. A browser that still answers prompt would otherwise
      // bring the popup back after the cardholder has agreed.
      if (HasPermissions) await this.GoToTurnTicket(true)
      else await this.ChooseAnyStore()
    })
  }

  Location_ClosePopup() {
    this.ShowLocationPopup = false
  }

  /** Whoever gives no position finds the store by its name. */
  ChooseAnyStore() {
    // Also reached when permission was denied and no popup was open; closing it then changes
    // nothing.
    this.Location_ClosePopup()
    return this.BottomSheetOpen(
      say('Sem a sua localização, escolha a loja pelo nome.', 'Without your location, choose the store by its name.'),
    )
  }

  async GoToYearlyRecap() {
    // The address is passed on as a promise instead of being awaited here, so opening can begin
    // before it arrives. Browsers may block a window that is opened too long after the tap.
    const coming = GoTo_YearlyRecap({ Origin: 'More' }).then(({ Out_Url }) => Out_Url)
    if (!(await openComing(coming, 'inApp'))) sayItDidNotOpen()
  }

  async GoToProductTrials() {
    // Without a network the trials' own screen shows what it has.
    const { HasActives } = await ProductExperimentation_CheckIfHasActives.More().catch(error => {
      // Only a failed connection counts as having trials; any other error is thrown on, so that
      // real faults aren't hidden behind the trials' screen.
      if (error instanceof CommunicationError) return { HasActives: true }
      throw error
    })
    await this.go(HasActives ? 'ProductExperimentation' : 'ProductExperimentation_EmptyState')
  }

  OnReady() {
    this.onBack(this.OnAndroidBack)
    // Only at the first visit: whoever comes back has had the question.
    if (this.inputs.OpenTurnTicket && !cameFromHistory()) return this.busy(this.GoToTurnTicket)
  }

  OnPutAway() {
    // Closes both at once, so neither the sheet nor the location question is left open. The reason
    // and the list stay as they were and are set anew by the next BottomSheetOpen.
    this.ShowTurnTicketBottomSheet = this.ShowLocationPopup = false
  }

  /**
   * Leads to the home page whatever IsFromHomepage says; that input is only passed on to other
   * screens.
   */
  OnAndroidBack() {
    return this.backTo('HomePage', {}, 'Fade')
  }
}

/**
 * Entries name their picture without folder or ending: help/stores becomes /art/help/stores.svg.
 */
const art = (picture: string) => `/art/${picture}.svg`

export default screen(Inputs, More, page => {
  // Filtered ahead of the markup because the block of campaigns is left out when none stands.
  const campaigns = page.Shown(season)
  // When a sync completes the sources are read again, so newly arrived campaigns or features show
  // without leaving the page.
  return (
    <Layout
      header={<Header title={say('Mais', 'More')} />}
      footer={<BottomBar Context={Context.more} />}
      OnSyncComplete={() => page.readSources()}>
      <NavigationLog Page={Page} />
      <div class={css.menu}>
        <RedCard class={css.account} onClick={page.GoToAccountManagement}>
          <span class={css.sign}>
            <UserIcon size={26} />
          </span>
          <span class={css.name}>
            <b>{say('Conta e definições', 'Account and settings')}</b>
            <small>{say('Os seus dados, faturas e segurança', 'Your details, invoices and security')}</small>
          </span>
          <NextIcon size={20} />
        </RedCard>
        {campaigns.length > 0 && (
          <PictureCards>
            {campaigns.map(entry => (
              <PictureCard key={entry.picture} picture={art(entry.picture)} title={entry.name()} onClick={() => page.Open(entry)} />
            ))}
          </PictureCards>
        )}
        <LongList class={css.sections} items={menu} rowHeight={200}>
          {({ title, tiles }) => (
            <li key={tiles[0]!.picture}>
              <Card_MenuMore title={title()}>
                {page.Shown(tiles).map(tile => (
                  <Card_MenuMoreItem key={tile.picture} picture={art(tile.picture)} onClick={() => page.Open(tile)}>
                    {tile.name()}
                  </Card_MenuMoreItem>
                ))}
              </Card_MenuMore>
            </li>
          )}
        </LongList>
        <Group>
          {page.Shown(links).map(({ Icon, ...entry }) => (
            <MaisLink3 key={entry.log} start={<Icon />} text={entry.name()} onClick={() => page.Open(entry)} />
          ))}
        </Group>
      </div>
      <BottomSheet_TurnTicket
        isOpen={page.ShowTurnTicketBottomSheet}
        ShowInsigniaList
        reason={page.TurnTicketReason}
        LocalInsignias={page.GetLocalInsigniasWithStoresNearby.answer}
        SelectedInsigniaId={0}
        OnNext={page.BottomSheet_Next}
        OnClose={page.BottomSheet_Close}
      />
      <ConfirmSheet
        isOpen={page.ShowLocationPopup}
        OnClose={page.Location_ClosePopup}
        picture="/art/help/stores.svg"
        title={say('Qual é a loja mais próxima?', 'Which store is nearest?')}
        text={say(
          'Com a sua localização, a app mostra primeiro as lojas à sua volta.',
          'With your location, the app shows the stores around you first.',
        )}
        footer={
          <>
            <Button data-at-once onClick={page.Location_OnClick}>
              {say('Usar localização', 'Use location')}
            </Button>
            <Button data-at-once look="plain" onClick={page.ChooseAnyStore}>
              {say('Escolher a loja', 'Choose the store')}
            </Button>
          </>
        }
      />
    </Layout>
  )
})
