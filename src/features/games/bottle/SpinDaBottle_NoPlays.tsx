/*
 * The page the bottle game goes to when a campaign is running but has no awards for the player
 * now. It shows the campaign's own name and picture and says to come back another day.
 */
import { SpinDaBottle, SpinDaBottle_NoPlays as server } from '../../../contracts/endpoints/games'
import { type Of, record, say, screen } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { restPage } from '../frame/gamePage'
import { origin } from '../frame/GameScreen'
import { RestingGame } from '../frame/RestingGame'
import { playOf } from '../steps'
import { look, title } from './look'
import css from './SpinDaBottle.module.css'

const Inputs = record(origin)

class SpinDaBottle_NoPlays extends RestingGame<Of<typeof Inputs>> {
  get Server() {
    return server
  }
  /**
   * This names the game's own play, as the game itself does. The Server above is the resting
   * page's, and its play would be a different one.
   */
  override get Ends() {
    return [playOf(SpinDaBottle)]
  }
  get OwnLook() {
    return look
  }
  /** The campaign's picture fills the page. */
  override get Look() {
    // The picture comes after the spread so that it replaces any from the general look; it is
    // empty until the campaign has been read.
    return { ...super.Look, picture: this.GetCampaign.answer?.Screen.ImagePath ?? '', isVeiled: true }
  }
  override get Start() {
    return 'SpinDaBottle' as const
  }
  get LogPage() {
    return 'SpinDaBottle'
  }
  get TermsPage() {
    return 'SpinDaBottleTermsConditions'
  }
}

export default screen(Inputs, SpinDaBottle_NoPlays, page =>
  restPage(page, {
    title: title(page.Campaign),
    LogValue: 'No Active Campaigns',
    call: say('Por hoje é tudo', 'That’s all for today'),
    text: say(
      'A garrafa foi descansar. Passe por cá noutro dia para girar outra vez.',
      'The bottle has gone to rest. Come back another day to spin again.',
    ),
    children: <ImageControl class={css.asleep} src="/art/games/bottle-asleep.svg" />,
  }),
)
