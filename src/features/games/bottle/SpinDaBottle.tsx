/*
 * Runs the bottle game on top of DrawnGame, which fetches the campaign, draws the award and turns
 * the pointer to it. This class supplies the server, the look, the log names and the angle of each
 * award. When the draw's answer shows that there is nothing to play, the player is sent to one of
 * two resting pages instead.
 */
import { SpinDaBottle as server } from '../../../contracts/endpoints/games'
import { GamingCampaignType } from '../../../contracts/records/tables'
import { long, type Of, record, say, screen } from '../../../runtime'
import { DrawnGame } from '../frame/DrawnGame'
import { flicked } from '../frame/flicked'
import { gamePage, infoRow, playButton, prizeSheets, resultCall } from '../frame/gamePage'
import { backFrom, origin } from '../frame/GameScreen'
import css from './SpinDaBottle.module.css'
import { look, title } from './look'

const Inputs = record({ GamingCampaignId: long(), ...origin })

/** The bottle comes to rest pointing at the drawn award. */
class SpinDaBottle extends DrawnGame<Of<typeof Inputs>> {
  get Server() {
    return server
  }
  get Kind() {
    return GamingCampaignType.spinDaBottle
  }
  get Look() {
    return look
  }
  get LogPage() {
    return 'SpinDaBottle'
  }
  get TermsPage() {
    return 'SpinDaBottleTermsConditions'
  }
  override get InfoLog() {
    return 'InAppScreen'
  }
  /**
   * The pointer lies a little askew before the first spin, and the first turn starts from here.
   */
  override Angle = 22

  /**
   * The awards are spread evenly over the full circle. The third of eight has place 0.25 and so 90
   * degrees; from 22 the pointer turns to 1890, which is five rounds and 68 degrees further.
   */
  AngleOf(place: number) {
    return 360 * place
  }

  /** Whoever has nothing to play comes to the page that says so, in this one's place. */
  override AfterFetchGetGamingAwards() {
    const { HasOngoingCampaign, WithAwards } = this.GetGamingAwards.answer
    // The resting pages take only the inputs that tell where the player came from, so the
    // campaign's id is left out.
    const { GamingCampaignId: _, ...from } = this.inputs
    if (!HasOngoingCampaign) return this.backTo('SpinDaBottle_NoCampaigns', from, 'Fade')
    if (!WithAwards) return this.backTo('SpinDaBottle_NoPlays', from, 'Fade')
  }

  BottomSheetOpen_InApps() {
    // Without a campaign nothing is opened, and nothing is logged either.
    if (!this.Campaign) return
    this.Log({ Functionality: 'In-App' })
    this.BottomSheetOpen_InApp()
  }

  /** The log knows only the closing of this sheet. */
  override LogReward() {}

  override GoBack() {
    return this.backTo(backFrom(this.inputs))
  }
}

/**
 * The title stays empty until the campaign has arrived or a call has failed, so the default name
 * doesn't show first and then change. Only the pointer is given to Attach and turns; the board
 * behind it stands still.
 */
export default screen(Inputs, SpinDaBottle, game =>
  gamePage(game, {
    title: game.GetGamingCampaign.isReady || game.HasFailed ? title(game.Campaign) : '',
    call: resultCall(game) ?? say('Para onde aponta?', 'Where will it point?'),
    children: (
      <div class={css.bottle} {...flicked(game)}>
        <img
          class={game.CanPlay || game.IsSpinning || game.IsWinning ? undefined : css.still}
          src={game.GetGamingAwards.answer.ImagePath || '/art/games/bottle-board.svg'}
          alt=""
        />
        <img
          id="Pointer"
          ref={game.Attach}
          class={css.pointer}
          style={{ rotate: `${game.Angle}deg` }}
          src="/art/games/bottle-pointer.svg"
          alt=""
        />
      </div>
    ),
    foot: (
      <>
        {infoRow(game, say('Prémios desta semana', 'This week’s prizes'), game.BottomSheetOpen_InApps)}
        {playButton(game, {
          play: say('Girar', 'Spin'),
          again: say('Girar outra vez', 'Spin again'),
          rest: say('Passe por cá noutro dia para girar outra vez.', 'Come back another day to spin again.'),
          hasFailed: game.HasFailed,
        })}
      </>
    ),
    sheets: prizeSheets(game),
  }),
)
