import { MenuIcon_X } from '../../app/frames/headerIcons'
import { Layout_Qen } from '../../app/frames/layouts'
import { ChangeStatusBarByHex } from '../../app/theme'
import { InternalBrowser, type Frame } from '../../blocks/InternalBrowser'
import { Get_Qen_Base_Url } from '../../contracts/endpoints/shop'
import { NavigationLog } from '../../logging/NavigationLog'
import { line, record, say, Screen, screen, Source, Velmora } from '../../runtime'
import { failureText, GetMessage } from '../../services/messages'
import { Button } from '../../ui/Button'
import { Header } from '../../ui/Header'
import { EmptyState } from '../../ui/states'
import css from './BrevantaOnline.module.css'
import { Qen, shopPage } from './shop'

/** How long the shop may take to say that it is there, once it has loaded. */
const patience = 10_000

class BrevantaOnline extends Screen {
  override get flow() {
    return 'UI_Qen'
  }

  Get_Qen_Base_Url = new Source(this, Get_Qen_Base_Url.outputs(), () => Get_Qen_Base_Url(), {
    then: () => this.AfterFetch_Get_Qen_Base_Url(),
    failsQuietly: true,
  })

  /** The page that a link asked for. */
  RedirectUrl = ''
  /** What the frame shows. */
  Url = ''
  IsClosed = false
  /** Each try has a frame of its own. */
  Try = 0
  #frame?: Frame
  #stopWaiting = () => {}
  #isLeaving = false

  OnInitialize() {
    ChangeStatusBarByHex('#0F6B43', true)
    this.RedirectUrl = Velmora.RedirectQenUrl
    Velmora.RedirectQenUrl = ''
  }

  OnReady() {
    this.onBack(this.GoBack)
    this.on(window, 'online', () => this.IsClosed && this.TryAgainOnClick())
  }

  AfterFetch_Get_Qen_Base_Url() {
    const base = this.Get_Qen_Base_Url.answer.Url
    this.IsClosed = !base
    if (!base) return
    this.Url = shopPage(this.RedirectUrl || Qen.Qen_CurrentUrl, base)
    this.Try++
    this.#frame = undefined
    this.#stopWaiting()
  }

  Close() {
    this.IsClosed = true
    line.lost()
  }

  /** With the address at hand, nobody has to be asked for it again. */
  TryAgainOnClick() {
    return this.Get_Qen_Base_Url.answer.Url ? this.AfterFetch_Get_Qen_Base_Url() : this.Get_Qen_Base_Url.refresh()
  }

  /** A browser calls a page loaded that says there is no network. The shop is there when it answers. */
  ScreenLoaded(frame: Frame) {
    if (!this.#frame) this.#stopWaiting = this.after(patience, this.Close)
    this.#frame = frame
    frame.Post({ type: 'GetUrlIframe' })
  }

  UpdateClientUrl({ Data }: { Data: unknown }) {
    if (typeof Data !== 'string') return
    this.#stopWaiting()
    this.IsClosed = false
    Qen.Qen_CurrentUrl = shopPage(Data, this.Get_Qen_Base_Url.answer.Url)
    if (this.#isLeaving) return this.back()
  }

  /** The shop tells once more where the cardholder is, for the next visit. Nobody waits long for that. */
  GoBack() {
    if (this.#isLeaving) return
    this.#isLeaving = true
    this.#frame?.Post({ type: 'GetUrlIframe' })
    this.after(this.#frame && !this.IsClosed ? 300 : 0, () => this.back())
  }
}

export default screen(record({}), BrevantaOnline, page => (
  <Layout_Qen
    header={
      <div class={css.band}>
        <Header
          title="Brevanta Online"
          start={
            <>
              <MenuIcon_X BackEvent={page.GoBack} />
              <img src="/art/brands/brevanta.svg" alt="" width="32" height="32" />
            </>
          }
        />
      </div>
    }>
    <NavigationLog Page="BrevantaOnline" />
    {page.IsClosed ? (
      <div class={css.closed}>
        <EmptyState
          picture="/art/help/closed.svg"
          title={say('A loja não abriu', 'The shop didn’t open')}
          text={failureText(page.Get_Qen_Base_Url.failure)}>
          <Button onClick={page.TryAgainOnClick}>{GetMessage('TryAgainText')}</Button>
        </EmptyState>
      </div>
    ) : (
      <InternalBrowser
        key={page.Try}
        src={page.Url}
        title={say('Loja online', 'Online shop')}
        OnLoaded={page.ScreenLoaded}
        OnFailed={page.Close}
        OnMessage={page.UpdateClientUrl}
      />
    )}
  </Layout_Qen>
))
