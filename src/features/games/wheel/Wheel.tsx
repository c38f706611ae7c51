/*
 * Paints a drawn game as a wheel. A subclass supplies the server, the page names and the fallback
 * title; the flags CanPlay, IsSpinning and IsWinning come from DrawnGame. wheelPage reads them
 * together with the answers to build the title, the call, the board, the button and the sheets.
 * Only the board is turned by Angle; the rim and the front carry no rotation.
 */
import { GamingCampaignType } from '../../../contracts/records/tables'
import { type Long, say } from '../../../runtime'
import { closed } from '../frame/closed'
import { DrawnGame } from '../frame/DrawnGame'
import { flicked } from '../frame/flicked'
import { gamePage, infoRow, playButton, prizeSheets, resultCall } from '../frame/gamePage'
import css from './Wheel.module.css'

/** The prize wheel. It comes to rest with the drawn award under the pointer. */
export abstract class Wheel<I extends { GamingCampaignId?: Long } = {}> extends DrawnGame<I> {
  /** Where the campaign has no name. */
  abstract get DefaultTitle(): string

  get Look() {
    return { ground: '#35215C', disc: '#4A3078' }
  }
  get Kind(): number {
    return GamingCampaignType.rouletteEAN
  }
  override get InfoLog() {
    return 'WeeklyBrandBottomSheet'
  }
  override Angle = -12

  /**
   * Reads the place as a share of a full turn and turns the board back by as much: 0.25 gives -90
   * degrees, half a turn gives -180.
   */
  AngleOf(place: number) {
    return -360 * place
  }

  /** The log counts each opening of a sheet as one of the prize's too. */
  BottomSheetOpenBrandOfTheWeek() {
    // Without a campaign nothing is logged and no sheet opens.
    if (!this.Campaign) return
    this.Log({ Action: 'show weekly brand', Value: `${this.Info?.Title} -- ${this.Info?.Description}` })
    this.Log({ Functionality: this.PrizeLog, Value: this.Award?.Title, ActionType: 'screenView' })
    this.BottomSheetOpen_InApp()
  }
}

/** Without a network it has one too. */
const title = ({ GetGamingCampaign: { isReady, status }, Campaign, DefaultTitle }: Wheel<any>) => {
  // An empty name falls back just like a missing one. Until the read is ready or has failed, the
  // title stays empty.
  if (isReady) return Campaign?.Name || DefaultTitle
  return status === 'failed' ? say('Roda dos prémios', 'Prize wheel') : ''
}

/**
 * Used only when resultCall gives nothing. CanPlay is asked first, so the campaign merely decides
 * which reason for not playing is shown.
 */
const call = (wheel: Wheel<any>) => {
  if (wheel.CanPlay) return say('Hoje é dia de sorte?', 'Is today your lucky day?')
  return wheel.GetGamingAwards.answer.HasOngoingCampaign
    ? say('Por hoje é tudo', 'That’s all for today')
    : say('Não há campanhas ativas', 'There are no active campaigns')
}

export const wheelPage = (wheel: Wheel<any>) =>
  gamePage(wheel, {
    title: title(wheel),
    call: resultCall(wheel) ?? call(wheel),
    children: (
      <div class={css.wheel} {...flicked(wheel)}>
        <img src="/art/games/wheel-rim.svg" alt="" />
        <img
          id="Wheel"
          ref={wheel.Attach}
          class={wheel.CanPlay || wheel.IsSpinning || wheel.IsWinning ? css.board : css.still}
          style={{ rotate: `${wheel.Angle}deg` }}
          src={wheel.GetGamingAwards.answer.ImagePath || '/art/games/wheel-board.svg'}
          alt=""
        />
        <img src="/art/games/wheel-front.svg" alt="" />
      </div>
    ),
    foot: (
      <>
        {infoRow(wheel, say('Marca da semana', 'Brand of the week'), wheel.BottomSheetOpenBrandOfTheWeek)}
        {playButton(wheel, {
          play: say('Rodar', 'Spin'),
          again: say('Rodar outra vez', 'Spin again'),
          rest: say('Passe por cá noutro dia para rodar outra vez.', 'Come back another day to spin again.'),
          over: wheel.GetGamingAwards.answer.HasOngoingCampaign ? undefined : closed(),
          hasFailed: wheel.HasFailed,
        })}
      </>
    ),
    sheets: prizeSheets(wheel),
  })
