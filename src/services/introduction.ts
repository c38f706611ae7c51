import { GetLocalSettings, type Settings, Settings_Change } from '../localdb/settings'
import { type Logic, Source } from '../runtime'

/** True until the introduction was closed once. */
type Setting = keyof { [Name in keyof Settings as Name extends `IsShow${string}` | 'IsInTutorialDashboard' ? Name : never]: true }

/** What a screen says of itself: it opens by itself until it was closed once, and for whoever asks. */
export class Introduction extends Source<boolean> {
  /** The cardholder has asked for it. */
  isAsked = false

  /** `then` hears whether it has opened by itself. */
  constructor(
    screen: Logic<any>,
    private readonly setting: Setting,
    then: (isOpen: boolean) => unknown = () => {},
  ) {
    super(screen, false, async () => (await GetLocalSettings())[setting], { then })
  }

  get isOpen() {
    return this.answer
  }

  Open = () => {
    this.isAsked = true
    this.answer = true
  }

  Close = async () => {
    this.answer = false
    await Settings_Change(row => {
      row[this.setting] = false
    })
  }
}
