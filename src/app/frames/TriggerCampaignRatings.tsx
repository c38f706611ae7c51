import type { ComponentType } from 'preact'
import { SendNavigationLog } from '../../logging/usageLog'
import { Block, block, type Long, Source } from '../../runtime'
import type { RatingPromptProps } from './APP_CampaignRating'
import { GetLocalRatingsByScreen } from './queries'

interface TriggerProps {
  /** The page's name in the log. */
  ContextName: string
  /** The screen that campaigns name. */
  Screen: string
}

/** The prompt itself comes when there is somebody to ask. */
let Prompt: ComponentType<RatingPromptProps>

/** The campaign of this run. Nobody is asked a second thing before they open the app again. */
let asked: Long | undefined

class Trigger extends Block<TriggerProps> {
  GetLocalRatingsByScreen = new Source(this, [], () => GetLocalRatingsByScreen(this.inputs.Screen), {
    canWait: true,
    then: rows => {
      if (rows.length) this.after(1000, this.Show)
    },
  })
  ShowPopUp = false

  async Show() {
    const { Id } = this.GetLocalRatingsByScreen.answer[0]!.LocalCampaignRating
    if (Id !== (asked ??= Id)) return
    Prompt ??= (await import('./APP_CampaignRating')).APP_CampaignRating
    SendNavigationLog({ Page: this.inputs.ContextName, Functionality: 'AppRating', ActionType: 'screenView' })
    this.ShowPopUp = true
  }
}

/** Asks the cardholder to rate the app, where a campaign wants it and nobody has answered yet. It looks once a visit. */
export const TriggerCampaignRatings = block(
  Trigger,
  trigger =>
    trigger.ShowPopUp && (
      <Prompt
        campaign={trigger.GetLocalRatingsByScreen.answer[0]!.LocalCampaignRating}
        ScreenName={trigger.inputs.ContextName}
        Event={() => {
          trigger.ShowPopUp = false
        }}
      />
    ),
)
