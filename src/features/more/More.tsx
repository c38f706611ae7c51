import { BottomBar } from '../../app/frames/BottomBar'
import { Layout } from '../../app/frames/layouts'
import { OpenUrlView } from '../../app/links'
import { Card_MenuMore, Card_MenuMoreItem } from '../../blocks/Card_MenuMore'
import { MaisLink3 } from '../../blocks/MaisLink3'
import { PictureCard, PictureCards } from '../../blocks/PictureCard'
import { ProductExperimentation_CheckIfHasActives } from '../../contracts/endpoints/Common'
import { GoTo_YearlyRecap } from '../../contracts/endpoints/UI_More'
import { Context } from '../../contracts/records/tables'
import { AppFeatures, DataStructure_AppFeaturesRec } from '../../localdb/documents'
import { LocalSettings } from '../../localdb/entities'
import { GetLocalSettings } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { today } from '../../runtime/dates'
import { boolean, record, type Of } from '../../runtime/record'
import { screen } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { say } from '../../runtime/texts'
import { ReadQrCode } from '../../services/scanning'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { NextIcon, UserIcon } from '../../ui/icons'
import { LongList } from '../../ui/LongList'
import { RedCard } from '../../ui/RedCard'
import { MoreScreen } from './flow'
import { links, menu, season, type Entry, type MenuSteps } from './menu'
import css from './More.module.css'
import { GetLocalCarouselQuickActionsByEndDate, GetLocalExternalApps } from './queries'

const Inputs = record({ IsFromHomepage: boolean(), OpenTurnTicket: boolean() })

/** Everything that the app has, from the phone's own data: nothing here waits for a network. */
class More extends MoreScreen<Of<typeof Inputs>> implements MenuSteps {
  GetAppFeatures = new Source(this, DataStructure_AppFeaturesRec(), AppFeatures.read)
  LocalSettings = new Source(this, LocalSettings(), GetLocalSettings)
  GetLocalExternalApps = new Source(this, [], () => GetLocalExternalApps())
  GetLocalCarouselQuickActionsByEndDate = new Source(this, [], () => GetLocalCarouselQuickActionsByEndDate(today()))

  /** The entries that stand now. */
  Shown<E extends Entry>(entries: E[]) {
    const known = {
      features: this.GetAppFeatures.answer,
      settings: this.LocalSettings.answer,
      hasOtherApps: this.GetLocalExternalApps.answer.length > 0,
      closed: this.GetLocalCarouselQuickActionsByEndDate.answer.map(({ LocalCarouselQuickActions }) => LocalCarouselQuickActions.ContextId),
    }
    return entries.filter(({ isShown }) => !isShown || isShown(known))
  }

  Open({ log, open }: Pick<Entry, 'log' | 'open'>) {
    return this.busy(async () => {
      if (log) await SendNavigationLog({ Page: 'More', Functionality: log })
      await open(this)
    })
  }

  GoToAccountManagement() {
    return this.Open({ log: 'AccountManagement', open: () => this.go('AccountManagement', { IsFromHome: this.inputs.IsFromHomepage }) })
  }

  async GoToQRCode() {
    const { IsSuccess, ScanResult } = await ReadQrCode()
    await SendNavigationLog({ Page: 'More', Functionality: 'ScanQRCodeBrevantaPay' })
    if (IsSuccess) await this.go('Payment', { QRCodeContent: ScanResult }, 'SlideFromBottom')
  }

  GoToTurnTicket() { return this.go('TurnTicket_List', { IsFromHomepage: this.inputs.IsFromHomepage }) }

  async GoToYearlyRecap() {
    const { Out_Url } = await GoTo_YearlyRecap({ Origin: 'More' })
    OpenUrlView(Out_Url)
  }

  async GoToProductTrials() {
    const { HasActives } = await ProductExperimentation_CheckIfHasActives()
    await this.go(HasActives ? 'ProductExperimentation' : 'ProductExperimentation_EmptyState')
  }

  OnReady() { this.onBack(this.OnAndroidBack) }

  OnAndroidBack() { return this.backTo('HomePage', {}, 'Fade') }
}

const art = (picture: string) => `/art/${picture}.svg`

export default screen(Inputs, More, page => {
  const now = page.Shown(season)
  return (
    <Layout header={<Header title={say('Mais', 'More')} />} footer={<BottomBar Context={Context.more} />} OnSyncComplete={() => page.readSources()}>
      <NavigationLog Page="More" />
      <div class={css.menu}>
        <RedCard class={css.account} onClick={page.GoToAccountManagement}>
          <span class={css.sign}><UserIcon size={26} /></span>
          <span class={css.name}><b>{say('Conta e definições', 'Account and settings')}</b><small>{say('Os seus dados, faturas e segurança', 'Your details, invoices and security')}</small></span>
          <NextIcon size={20} />
        </RedCard>
        {now.length > 0 && <PictureCards>{now.map(entry => <PictureCard key={entry.picture} picture={art(entry.picture)} title={entry.name()} onClick={() => page.Open(entry)} />)}</PictureCards>}
        <LongList class={css.sections} items={menu} rowHeight={200}>
          {({ title, tiles }) => (
            <li key={tiles[0]!.picture}>
              <Card_MenuMore title={title()}>
                {page.Shown(tiles).map(tile => <Card_MenuMoreItem key={tile.picture} picture={art(tile.picture)} onClick={() => page.Open(tile)}>{tile.name()}</Card_MenuMoreItem>)}
              </Card_MenuMore>
            </li>
          )}
        </LongList>
        <Group>{page.Shown(links).map(({ Icon, ...entry }) => <MaisLink3 key={entry.log} start={<Icon />} text={entry.name()} onClick={() => page.Open(entry)} />)}</Group>
      </div>
    </Layout>
  )
})
