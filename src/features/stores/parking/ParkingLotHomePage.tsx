/*
 * Shows the code that opens the car park's barrier, with ways on to the plates and to the running
 * parking time. The code is drawn from a token: the one in the phone's account data if there is
 * one, otherwise one asked from the server, with a retry button when that fails. Mailing_Token and
 * IsLoading together decide which of these is seen, and a tap on the code shows it larger in a
 * sheet. While the tutorial is open it takes the place of the page's body.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { Get_MailingToken } from '../../../contracts/endpoints/parking'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { keepScreenOn } from '../../../platform/screenLight'
import { boolean, type Of, record, say, screen, Source } from '../../../runtime'
import { Introduction } from '../../../services/introduction'
import { GetMessage, SnackBar } from '../../../services/messages'
import { GetLocalAccountInfo } from '../../../services/queries'
import { Button, IconButton } from '../../../ui/Button'
import { Header } from '../../../ui/Header'
import { ClockIcon, NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { HelpIcon, PlateIcon } from '../../../ui/moreIcons'
import { QrCode } from '../../../ui/QrCode'
import { Sheet } from '../../../ui/Sheet'
import { ParkingScreen } from '../flow'
import css from './ParkingLotHomePage.module.css'

const Page = 'ParkingLotHomePage'
const Log = logOf(Page)

const Inputs = record({ IsFromHomepage: boolean() })

class ParkingLotHomePage extends ParkingScreen<Of<typeof Inputs>> {
  /**
   * True from the start: until the account has been read, false would show the retry button before
   * it is known whether the phone has a token.
   */
  IsLoading = true
  /** Opens the barrier: it stands on this screen and nowhere else. */
  Mailing_Token = ''
  IsPopupOpen = false

  Tutorial = new Introduction(this, 'IsShowParkingLotTutorial')
  /**
   * A phone without an account row gives an empty string here, so a missing row and a blank token
   * take the same way to the server.
   */
  GetLocalAccountInfo = new Source(this, [], GetLocalAccountInfo, {
    then: rows => this.AfterFetchGetLocalAccountInfo(rows[0]?.LocalAccountInfo.MailingToken ?? ''),
  })

  OnReady() {
    this.onBack(this.OnAndroidBack)
    // The light is held while the customer stays on this screen, where a reader has to see the
    // code; untilLeft takes what keepScreenOn returns.
    this.untilLeft(keepScreenOn())
  }

  /**
   * A token of nothing but spaces counts as none. On that path IsLoading is left to FetchToken,
   * which clears it once the request has ended.
   */
  async AfterFetchGetLocalAccountInfo(kept: string): Promise<void> {
    if (!kept.trim()) return this.FetchToken()
    this.Mailing_Token = kept
    this.IsLoading = false
  }

  /** The phone has none, and keeps none that comes this way. */
  async FetchToken() {
    // Matters for the retry. The first call finds it true already, but after a failure it is
    // false, and setting it takes the button away while the next request runs.
    this.IsLoading = true
    try {
      const { MailingToken, IsSuccess } = await Get_MailingToken()
      // Success with a blank token is handled as a failure, because the view takes an empty
      // Mailing_Token to mean that there is no code to draw.
      if (IsSuccess && MailingToken.trim()) this.Mailing_Token = MailingToken
      else this.TellUnavailable()
    } catch (error) {
      this.TellUnavailable()
      // Thrown on after the message, so that whoever called still learns of the error. The finally
      // block runs in this case too and brings the retry button.
      throw error
    } finally {
      this.IsLoading = false
    }
  }

  TellUnavailable() {
    SnackBar(say('Serviço indisponível. Tente novamente mais tarde por favor.', 'Service unavailable. Please try again later.'))
  }

  TutorialBegin() {
    this.Tutorial.Open()
    Log({ Action: 'show tutorial' })
  }

  CarouselOnSwipe(Index: number) {
    Log({ Functionality: 'ShowParkingTutorial', Action: 'swipe', Value: `screen ${Index}` })
  }

  /**
   * Without an argument it closes, which lets the sheet take it as its OnClose; the button around
   * the code passes true.
   */
  PopupControl(Show = false) {
    this.IsPopupOpen = Show
  }

  async PlatesLinkOnClick() {
    Log({ Functionality: 'LicensePlates' })
    await this.go('LicensePlateList', { IsFromHomepage: this.inputs.IsFromHomepage })
  }

  async GoToParkingLots() {
    Log({ Functionality: 'ParkingLots' })
    await this.go('ParkingLotTimer', { IsFromHomepage: this.inputs.IsFromHomepage })
  }

  /**
   * The header's arrow and the phone's own back both come here. The target is worked out from the
   * inputs, and is 'More' when they give no origin.
   */
  OnAndroidBack() {
    return this.backTo(originOf(this.inputs) ?? 'More')
  }
}

const tutorial = (page: ParkingLotHomePage) => (
  <Onboarding
    isAsked={page.Tutorial.isAsked}
    OnFinish={page.Tutorial.Close}
    OnItemChange={page.CarouselOnSwipe}
    pages={[
      <OnboardingPageContent
        picture="/art/parking/barrier.svg"
        title={say('O seu telemóvel abre a cancela', 'Your phone opens the barrier')}>
        {say('Mostre o código ao leitor, à entrada e à saída.', 'Show the code to the reader, on your way in and out.')}
      </OnboardingPageContent>,
      <OnboardingPageContent picture="/art/parking/plate.svg" title={say('Ou deixe o carro tratar disso', 'Or leave it to the car')}>
        {say('Com a matrícula na app, a cancela reconhece-o.', 'With its plate in the app, the barrier recognises it.')}
      </OnboardingPageContent>,
      <OnboardingPageContent
        picture="/art/parking/clock.svg"
        title={say('Saiba há quanto tempo estacionou', 'Know how long you’ve been parked')}>
        {say('O relógio conta desde a entrada.', 'The clock starts when you drive in.')}
      </OnboardingPageContent>,
    ]}
  />
)

/**
 * With a token the code is drawn, whatever IsLoading says. Without one the box is empty and marked
 * busy during the request, and holds the retry button afterwards. The enlarging button exists only
 * with a token, so a tap can't open the sheet on an empty code.
 */
const code = (page: ParkingLotHomePage) => (
  <section class={css.code} data-theme="light">
    <img src="/art/parking/gate.svg" alt="" />
    <p>{say('Mostre este código à entrada e à saída', 'Show this code on your way in and out')}</p>
    {page.Mailing_Token ? (
      <button
        type="button"
        class={css.qr}
        aria-label={say('Aumentar o código', 'Enlarge the code')}
        onClick={() => page.PopupControl(true)}>
        <QrCode text={page.Mailing_Token} label={say('Código do estacionamento', 'Parking code')} />
      </button>
    ) : (
      <div class={css.qr} aria-busy={page.IsLoading}>
        {!page.IsLoading && (
          <Button look="soft" onClick={page.FetchToken}>
            {GetMessage('TryAgainText')}
          </Button>
        )}
      </div>
    )}
  </section>
)

/**
 * The sheet stands outside the choice between tutorial and page, and its QrCode is drawn only
 * while it is open, so the code isn't in the page twice all the time. The title carries a soft
 * hyphen, where the long Portuguese word may break on a narrow screen.
 */
export default screen(Inputs, ParkingLotHomePage, page => (
  <Layout IsStatusBarRed={!page.Tutorial.isOpen}>
    <NavigationLog Page={Page} />
    {page.Tutorial.isOpen ? (
      tutorial(page)
    ) : (
      <div class={css.page}>
        <Header
          title={say('Estaciona\u00ADmento', 'Parking')}
          start={<MenuIconBack BackEvent={page.OnAndroidBack} />}
          end={
            <IconButton label={say('Como funciona', 'How it works')} onClick={page.TutorialBegin}>
              <HelpIcon />
            </IconButton>
          }
        />
        <div class={css.body}>
          {code(page)}
          <ListItem
            start={<PlateIcon />}
            title={say('Matrículas', 'Number plates')}
            detail={say('Os carros com que estaciona', 'The cars you park')}
            end={<NextIcon />}
            onClick={page.PlatesLinkOnClick}
          />
          <ListItem
            start={<ClockIcon />}
            title={say('Estacionado agora', 'Parked now')}
            detail={say('Veja há quanto tempo', 'See for how long')}
            end={<NextIcon />}
            onClick={page.GoToParkingLots}
          />
        </div>
      </div>
    )}
    <Sheet isOpen={page.IsPopupOpen} title={say('Código do estacionamento', 'Parking code')} OnClose={page.PopupControl}>
      <div class={css.large}>
        {page.IsPopupOpen && <QrCode text={page.Mailing_Token} label={say('Código do estacionamento', 'Parking code')} />}
      </div>
    </Sheet>
  </Layout>
))
