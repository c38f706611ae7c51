import type { LocalCampaignRating } from '../../localdb/entities'
import { SendNavigationLog } from '../../logging/usageLog'
import { Block, block, type Long, type Of, Source } from '../../runtime'
import { GetLocalRatingsByScreen } from './queries'

interface TriggerProps {
  /** The page's name in the log. */
  ContextName: string
  /** The screen that campaigns name. */
  Screen: string
  /** Somebody plays, pays or fills in a form there: nothing is asked meanwhile. */
  IsInUse?: boolean
}

/** The campaign of this run. Nobody is asked a second thing before they open the app again. */
let asked: Long | undefined

class Trigger extends Block<TriggerProps> {
  GetLocalRatingsByScreen = new Source(this, [], () => GetLocalRatingsByScreen(this.inputs.Screen), {
    canWait: true,
    then: ([row]) => {
      this.#due = row?.LocalCampaignRating
      this.Wait()
    },
  })
  /** The prompt itself comes when there is somebody to ask. */
  Prompt = new Source(this, undefined, async () => (await import('./APP_CampaignRating')).APP_CampaignRating, {
    onDemand: true,
    failsQuietly: true,
  })
  Campaign?: Of<typeof LocalCampaignRating> = undefined
  /** While the screen is in use it waits for a calm moment there. Whoever leaves before is asked at another visit. */
  #due?: Of<typeof LocalCampaignRating>
  #stopWaiting = () => {}

  OnParametersChanged() {
    this.Wait()
  }

  Wait() {
    this.#stopWaiting()
    if (this.#due && !this.inputs.IsInUse) this.#stopWaiting = this.after(1000, this.Show)
  }

  async Show() {
    const campaign = this.#due
    // First things first: another question is still open.
    if (document.querySelector('dialog[open]')) return this.Wait()
    if (!campaign || campaign.Id !== (asked ??= campaign.Id)) return
    await this.Prompt.refresh()
    // No network: another time.
    if (!this.Prompt.answer) return
    this.#due = undefined
    SendNavigationLog({ Page: this.inputs.ContextName, Functionality: 'AppRating', ActionType: 'screenView' })
    this.Campaign = campaign
  }

  Close() {
    this.Campaign = undefined
  }
}

/** Asks the cardholder to rate the app, where a campaign wants it and nobody has answered yet. It looks once a visit. */
export const TriggerCampaignRatings = block(
  Trigger,
  ({ Campaign, Prompt, inputs, Close }) =>
    Campaign && Prompt.answer && !inputs.IsInUse && <Prompt.answer campaign={Campaign} ScreenName={inputs.ContextName} Event={Close} />,
)
