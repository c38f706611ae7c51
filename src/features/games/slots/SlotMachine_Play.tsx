/*
 * Plays one round on three strips of signs. An earlier claim is asked after first; then a single
 * answer from the server brings both the campaign and the prize, so the result is known before
 * anything turns. Turn merely moves the strips to the signs that fit the award it is given, and
 * Receive claims the award through the PlaySlots step. When insteadOfPlay has something to show,
 * it takes the place of the button and the lever.
 */
import { claim, askEarlier } from '../../../app/steps/once'
import { GetSlotMachineCampaign } from '../../../contracts/endpoints/games'
import { GamingCampaignType } from '../../../contracts/records/tables'
import { CommunicationError, type Of, record, say, screen, Source } from '../../../runtime'
import { GetLocalDataSyncControls } from '../../../sync/queries'
import { IconButton } from '../../../ui/Button'
import { InfoIcon } from '../../../ui/icons'
import { followDrag } from '../../../ui/drag'
import { gamePage, insteadOfPlay, prizeSheets, resultCall } from '../frame/gamePage'
import { backFrom, origin } from '../frame/GameScreen'
import { move } from '../frame/move'
import { PrizeGame, type Award } from '../frame/PrizeGame'
import { PlaySlots } from '../steps'
import { look, Machine } from './Machine'
import css from './Machine.module.css'
import { endOf, shift, start } from './reels'

const Inputs = record(origin)

/** One play a visit: three equal signs are a prize. */
class SlotMachine_Play extends PrizeGame<Of<typeof Inputs>> {
  /** What was won before comes before another draw. */
  LastAward = new Source<unknown>(this, undefined, () => askEarlier(PlaySlots))
  /** Which coupons the phone holds. */
  Sync = new Source(this, undefined, async () => (await GetLocalDataSyncControls())[0])
  /**
   * Waits for LastAward, because this request is itself the draw and not just a reading of the
   * campaign.
   */
  GetSlotMachineCampaign = new Source(this, undefined, () => this.Draw(), { after: this.LastAward, then: () => this.AskAge() })

  /** The signs in the middle of the windows. */
  Signs = start
  /**
   * The strip in each window, by its place from left to right. The ref callback in the page fills
   * them, and Turn counts on all three being there.
   */
  readonly #reels: (Element | null)[] = []

  override get Ends() {
    return [PlaySlots]
  }
  get Look() {
    return look
  }
  get LogPage() {
    return 'JackPot'
  }
  get TermsPage() {
    return 'SlotMachineTermsConditions'
  }
  override get PrizeLog() {
    return 'RewardBottomSheet'
  }
  /** The sheet would cover the three signs. */
  override get Moment() {
    return this.HasPrize ? 1600 : 600
  }
  get Campaign() {
    return this.GetSlotMachineCampaign.answer?.GamingCampaign
  }
  get Info() {
    return this.GetSlotMachineCampaign.answer?.GamingAppInfo
  }
  get Award() {
    return this.GetSlotMachineCampaign.answer?.WinnerPrize
  }
  /**
   * True until an answer says otherwise, so that a page still loading doesn't claim there are no
   * plays.
   */
  get HasPlays() {
    return this.GetSlotMachineCampaign.answer?.WithAwards ?? true
  }
  get HasFailed() {
    return [this.LastAward, this.GetSlotMachineCampaign].some(({ status }) => status === 'failed')
  }

  /** An answer without a prize is no win, but a draw that failed. */
  async Draw() {
    const answer = await GetSlotMachineCampaign()
    // Throwing gives the source the status 'failed', which HasFailed passes on to the page. An
    // answer with WithAwards false goes through, and HasPlays then turns false.
    if (answer.WithAwards && !answer.WinnerPrize) throw new CommunicationError('Nothing was drawn')
    return answer
  }

  /**
   * Refreshing the source runs Draw once more, which asks the server for a new answer.
   */
  DrawAgain() {
    return this.GetSlotMachineCampaign.refresh()
  }

  /**
   * Needs the campaign's answer, hence the assertion on Campaign. Sync may still be under way or
   * have failed; the hash of the coupons is then undefined and the claim goes out without it.
   */
  Receive({ Title, Title_EN }: Award) {
    return claim(PlaySlots, {
      GamingCampaignId: this.Campaign!.Id,
      GamingCampaignTypeId: GamingCampaignType.slotMachine,
      LastSyncHashCoupons: this.Sync.answer?.LocalDataSyncControl.LastSyncVouchersGUID,
      Title,
      Title_EN,
    })
  }

  Attach(at: number, reel: Element | null) {
    this.#reels[at] = reel
  }

  /** They stop one after the other. */
  async Turn(award: Award) {
    // The old signs must be kept before Signs changes, since the page places the strips by Signs
    // and the movement has to begin where they stood. An award with CustomId 3 gives 7, 7, 7, and
    // no reward gives 5, 7, 9. From the start the first strip goes from sign 24 to 7. The moves
    // get 1800, 2500 and 3200, and Turn ends when the last one has.
    const from = this.Signs
    this.Signs = endOf(award)
    await Promise.all(
      this.Signs.map((sign, at) => move(this, this.#reels[at]!, { translate: [shift(from[at]!), shift(sign)] }, 1800 + 700 * at)),
    )
  }

  async OnClickPlay_Log() {
    // The lever is no button that could be disabled, and both a click and a pull on it end here,
    // so the block is checked again.
    if (this.IsPlayButtonBlocked) return
    this.Log({ Functionality: 'PlayJackPot' })
    await this.Play()
  }

  /**
   * Nothing happens while the lever is dragged; a drag that ends below where it began counts as a
   * play, however short.
   */
  Pull(touch: PointerEvent) {
    followDrag(
      touch,
      'down',
      () => {},
      ({ y }) => {
        if (y > 0) this.run(this.OnClickPlay_Log)
      },
    )
  }

  /** With the prize the game is over. */
  override async BottomSheetClose() {
    super.BottomSheetClose()
    await this.GoBack()
  }

  override async GoToTermsConditions() {
    await this.go('GamingTermsConditions', { PageName: this.TermsPage, Html: this.Campaign?.TermsConditionsText })
  }

  override GoBack() {
    return this.backTo(backFrom(this.inputs))
  }
}

/** The coupon comes out of the machine. */
const ticket = (
  <svg class={css.ticket} viewBox="86 508 160 70" aria-hidden="true">
    <g>
      <path d="M104 500H228V528a9 9 0 0 0 0 18V564H104V546a9 9 0 0 0 0-18Z" fill="#fff" />
      <path d="M192 514v6m0 6v6m0 6v6m0 6v6" stroke="#D5DEE6" stroke-width="3" stroke-linecap="round" />
      <g transform="translate(148 537) scale(.86)" fill="none" stroke="#EB0203" stroke-width="6" stroke-linecap="round">
        <circle cx="-10" cy="-9" r="6" />
        <circle cx="10" cy="9" r="6" />
        <path d="m12-16-24 32" />
      </g>
    </g>
  </svg>
)

export default screen(Inputs, SlotMachine_Play, game => {
  const instead = insteadOfPlay(game, {
    rest: say('Passe por cá noutro dia para jogar outra vez.', 'Come back another day to play again.'),
    hasFailed: game.HasFailed,
  })
  // The address of the picture is quoted with JSON.stringify, so that a bracket or a space in it
  // doesn't break the style.
  return gamePage(game, {
    title: game.Campaign?.Name || say('Máquina dos Prémios', 'Prize machine'),
    call: resultCall(game) ?? say('Três iguais, um prémio', 'Three of a kind, one prize'),
    end: (
      <IconButton label={say('Como se joga', 'How to play')} onClick={game.BottomSheetOpen_InApp}>
        <InfoIcon />
      </IconButton>
    ),
    children: (
      <Machine>
        {game.Signs.map((sign, at) => (
          <span key={at} class={css.window}>
            <i
              ref={reel => game.Attach(at, reel)}
              class={css.reel}
              style={{
                translate: shift(sign),
                backgroundImage: `url(${JSON.stringify(game.GetSlotMachineCampaign.answer?.ImagePath || '/art/games/slots-board.svg')})`,
              }}
            />
          </span>
        ))}
        {instead ? (
          <i class={css.pad} />
        ) : (
          <>
            <button type="button" class={css.push} disabled={game.IsPlayButtonBlocked} onClick={game.OnClickPlay_Log}>
              {say('Jogar', 'Play')}
            </button>
            <i class={css.lever} onClick={game.OnClickPlay_Log} onPointerDown={game.Pull} />
          </>
        )}
        {game.IsWinning && ticket}
      </Machine>
    ),
    foot: instead,
    sheets: prizeSheets(game),
  })
})
