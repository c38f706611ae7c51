/*
 * Shows the QR code that opens the store's door and replaces it before it can be shown too long.
 * Each successful fetch sets Until and a timer; the timer, or the app coming back to the front,
 * calls Renew, which hides the old code and fetches the next. IsOver decides between the code and
 * what stands in for it: a placeholder, or a failure with a button to try again. An answer without
 * success leads to the settings screen or to a sheet that explains why.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { CallToSupportWrapper } from '../../../app/links'
import { CountdownCartao } from '../../../blocks/countdowns'
import { GetQRCode } from '../../../contracts/endpoints/labs'
import { trace } from '../../../logging/messageLog'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { keepScreenOn } from '../../../platform/screenLight'
import { boolean, clock, CommunicationError, type Of, record, say, screen, Source } from '../../../runtime'
import { failureText, GetMessage } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { InfoIcon, NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { HelpIcon } from '../../../ui/moreIcons'
import { QrCode } from '../../../ui/QrCode'
import { Slow } from '../../../ui/Slow'
import css from './BrevantaLabsHome.module.css'
import { LabsScreen } from './flow'
import { shownFor } from './rules'

const Page = 'BrevantaLabsHome'
const Log = logOf(Page)

const Inputs = record({ IsFromSettings: boolean(), IsFromHomepage: boolean(), IsForceRedirect: boolean(), IsFromTutorial: boolean() })

class BrevantaLabsHome extends LabsScreen<Of<typeof Inputs>> {
  /** When the code that is held is over, by the phone's clock. */
  Until = 0
  /**
   * True from the start, so the placeholder stands until the first code arrives.
   */
  IsOver = true
  IsShowPopUpError = false

  GetQRCode = new Source(this, GetQRCode.outputs(), () => GetQRCode(), { then: () => this.AfterFetchQRCode() })

  OnReady() {
    this.onBack(this.GoBack)
    // What keepScreenOn returns is handed to untilLeft, which ties the lit screen to the stay
    // here.
    this.untilLeft(keepScreenOn())
  }

  /** Without a connection there is no code: the screen says so itself. */
  OnError(error: unknown) {
    // Other errors are thrown on, so that a fault in the code isn't taken for a lost connection.
    if (!(error instanceof CommunicationError)) throw error
    trace(this.flow, error)
  }

  async AfterFetchQRCode() {
    const { Success, IsBlocked, QRCodeExpiresIn_Ms } = this.GetQRCode.answer
    // Something is missing before the first visit: its screen takes this one's place.
    if (!Success && !IsBlocked && !this.inputs.IsFromSettings)
      return this.backTo('BrevantaLabsSettings', { IsFromHomepage: this.inputs.IsFromHomepage }, 'None')
    // Reached when blocked, or when coming from the settings. Sending the latter back there would
    // let the two screens pass the cardholder to and fro.
    if (!Success) {
      this.IsShowPopUpError = true
      return
    }
    const time = shownFor(Number(QRCodeExpiresIn_Ms))
    // Until is set before IsOver turns false, because the countdown and Renew both read it. With a
    // time of 30000 at clock 1000000, Until is 1030000.
    this.Until = clock() + time
    this.IsOver = false
    this.after(time, this.Renew)
  }

  /** What is over is never shown, whether or not a new code comes. */
  Renew() {
    // A renewal already under way, or a timer left from an earlier code, ends here. The 5 lets a
    // timer that fires slightly early still count: with Until at 1030000, Renew goes ahead from
    // 1029995.
    if (this.IsOver || clock() < this.Until - 5) return
    // Set before the fetch, so the old code is gone while the new one is awaited. If the fetch
    // fails it stays true, and only TryAgain asks again.
    this.IsOver = true
    return this.GetQRCode.refresh()
  }

  TryAgain() {
    return this.GetQRCode.refresh()
  }

  async OpenTutorial() {
    Log({ Action: 'show tutorial' })
    await this.go('BrevantaLabsTutorial', { IsFirstEntry: false })
  }

  ClosePopUpErrorOnClick() {
    this.IsShowPopUpError = false
    return this.back()
  }

  GoBack() {
    const { IsForceRedirect, IsFromTutorial, IsFromSettings } = this.inputs
    // From the settings, the tutorial or a forced redirect, back goes home and not into those
    // screens again. Otherwise it goes to where the visit began, or to 'More' if that isn't known.
    return this.backTo(IsForceRedirect || IsFromTutorial || IsFromSettings ? 'HomePage' : (originOf(this.inputs) ?? 'More'))
  }
}

function code(page: BrevantaLabsHome) {
  if (!page.IsOver)
    return (
      <>
        <div class={css.code}>
          <QrCode text={page.GetQRCode.answer.QRCode} label={say('Código QR de entrada', 'QR code for the door')} />
        </div>
        <div class={css.until}>
          <CountdownCartao Until={page.Until} Compact>
            {say('Novo código em', 'New code in')}
          </CountdownCartao>
        </div>
      </>
    )
  // Any state but a failure shows the placeholder, also behind the sheet of a refused entry.
  if (page.GetQRCode.status !== 'failed')
    return (
      <>
        <EasyPlaceholder>
          <div class={css.code}>
            <div class={css.coming} />
          </div>
        </EasyPlaceholder>
        <div class={css.until}>
          <Slow />
        </div>
      </>
    )
  return (
    <div class={css.none} role="alert">
      <p>{failureText(page.GetQRCode.failure)}</p>
      <Button onClick={page.TryAgain}>{GetMessage('TryAgainText')}</Button>
    </div>
  )
}

export default screen(Inputs, BrevantaLabsHome, page => {
  // StoreMessage has two places: a notice in the page when the cardholder isn't blocked, and the
  // sheet's text, where a general message stands in if it is empty.
  const { StoreMessage, IsBlocked } = page.GetQRCode.answer
  return (
    <Layout IsGroundSoft OnResume={page.Renew} header={<Header title="Brevanta Labs" start={<MenuIconBack BackEvent={page.GoBack} />} />}>
      <NavigationLog Page={Page} />
      <div class={css.page}>
        <section class={css.pass} data-theme="light">
          <img src="/art/campaigns/labs-door.svg" alt="" width={358} height={150} />
          <h2>{say('Mostre este código à entrada', 'Show this code at the door')}</h2>
          {code(page)}
        </section>
        {StoreMessage && !IsBlocked && (
          <Group>
            <ListItem start={<InfoIcon />} title={StoreMessage} />
          </Group>
        )}
        <Group>
          <ListItem
            start={<HelpIcon />}
            title={say('Como funciona', 'How it works')}
            detail={say('Entre, leve o que quiser e saia', 'Walk in, take what you like and leave')}
            end={<NextIcon size={20} />}
            onClick={page.OpenTutorial}
          />
        </Group>
      </div>
      <ConfirmSheet
        isOpen={page.IsShowPopUpError}
        title={say('Ainda não pode entrar', 'You can’t come in yet')}
        picture="/art/campaigns/labs-closed.svg"
        text={StoreMessage || GetMessage('RemoteErrorText')}
        OnClose={page.ClosePopUpErrorOnClick}
        footer={
          <>
            {IsBlocked && <Button onClick={CallToSupportWrapper}>{say('Ligar para o apoio', 'Call support')}</Button>}
            <Button look={IsBlocked ? 'plain' : 'main'} onClick={page.ClosePopUpErrorOnClick}>
              {say('Fechar', 'Close')}
            </Button>
          </>
        }
      />
    </Layout>
  )
})
