import { NavigationLog } from '../logging/NavigationLog'
import { hideSplashPicture } from '../platform/shell'
import { preload, record, screen } from '../runtime'
import { Velmora_MCS } from '../services/variables'
import { Slow } from '../ui/Slow'
import { lockOut } from './gate'
import { Layout_Outside } from './frames/layouts'
import css from './Splash.module.css'
import { StartScreen } from './start'

/** Behind the other screens nobody sees it, but the phone would draw it. */
const showPicture = (isShown: boolean) => document.getElementById('splash')?.toggleAttribute('hidden', !isShown)

/** The start: who is on this phone, and which screen comes first. Its picture stands in the page itself. */
class Splash extends StartScreen {
  override get flow() {
    return 'Splash'
  }

  /** Where the last start ended at the PIN, this one begins there: the answers come while the cardholder types. */
  readonly LeadsOn = !this.IsFreshPhone && Velmora_MCS.IsPinNeeded

  async OnInitialize() {
    lockOut()
    if (this.LeadsOn) await this.go('PinValidationEntryApp', { IsStarting: true }, 'None')
    else showPicture(true)
    hideSplashPicture()
  }

  /** The picture stands until the next screen does. */
  override vanish() {
    super.vanish()
    showPicture(false)
  }

  /** A fresh phone gets its database once its first screen has come with all that it shows. */
  OnDestroy() {
    setTimeout(() => dispatchEvent(new Event('firstscreen')), 1500)
  }

  OnReady() {
    if (this.IsFreshPhone) void preload('Step1_2_TermsAndConditions')
    return this.Start()
  }

  OnError(error: unknown) {
    return this.StartFailed(error)
  }
}

export default screen(
  record({}),
  Splash,
  splash =>
    !splash.LeadsOn && (
      <Layout_Outside
        footer={
          <div class={css.wait}>
            <Slow />
          </div>
        }>
        <NavigationLog Page="Splash" IsLoggedInArea={false} />
      </Layout_Outside>
    ),
)
