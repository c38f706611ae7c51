/*
 * Holds the input, the tutorial state and the way back that the trial screens inherit. A subclass
 * that overrides OnReady or Tutorial_Close has to call the one here, or the back button is not
 * registered and the tutorial stays open.
 */
import { originOf } from '../../../app/destinations'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Of, record, Screen } from '../../../runtime'

const Log = logOf('ProductExperimentation')

export const Inputs = record({ IsFromHomePage: boolean() })

/** What both screens share: their tutorial, and where back leads. */
export abstract class TrialScreen extends Screen<Of<typeof Inputs>> {
  ShowTutorialInfo = false

  override get flow() {
    return 'UI_ProductExperimentation'
  }

  OnReady(): unknown {
    return this.onBack(this.OnBackClickAndroid)
  }

  CarouselOnSwipe(Index: number) {
    Log({
      Functionality: 'ShowProductExperimentationTutorial',
      Action: 'swipe',
      Value: `screen ${Index}`,
    })
  }

  Tutorial_Close() {
    this.ShowTutorialInfo = false
    Log({ Action: 'close tutorial' })
  }

  /**
   * Without a known origin, back leads to the More screen.
   */
  OnBackClickAndroid() {
    return this.backTo(originOf(this.inputs) ?? 'More')
  }
}
