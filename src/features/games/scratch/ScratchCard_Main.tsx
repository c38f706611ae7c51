/*
 * Shows what a campaign's scratch card offers and opens the card when it may be played. One answer
 * feeds it all: the colours, the plays left, and the ids for the next page. Play doesn't open the
 * game itself but puts up an ad; skipping the ad, or its failure, leads on to the card, while
 * going back from it just closes it. Whether the page rests and whether the button works are two
 * separate questions, since a missing age answer blocks play without ending the day.
 */
import { Layout_Blank_ScratchCard } from '../../../app/frames/blank'
import { OpenUrlView } from '../../../app/links'
import * as server from '../../../contracts/endpoints/scratch'
import { boolean, countOf, long, type Of, record, say, screen, Source } from '../../../runtime'
import { IsIOS } from '../../../services/device'
import { Button } from '../../../ui/Button'
import { followDrag } from '../../../ui/drag'
import { RetaiMedia_VideoAds } from '../../ads'
import { leaveClosed } from '../frame/closed'
import { GameScreen } from '../frame/GameScreen'
import { agePopup, atRest, gamePage, otherGames, tryAgain } from '../frame/gamePage'
import { lookOf } from '../frame/look'
import { playOf } from '../steps'
import { look } from './look'
import css from './ScratchCard_Main.module.css'

const Inputs = record({ GamingCampaignId: long(), IsFromDeepLink: boolean(), IsFromMore: boolean(), IsFromHomepage: boolean() })

/** The door to a campaign's scratch card: what there is to win, and how often it can be tried. */
class ScratchCard_Main extends GameScreen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_ScratchCard'
  }

  /**
   * Starts from an empty answer, so the getters below can read its fields before the call returns.
   */
  GetCampaign = new Source(
    this,
    server.GetCampaign.outputs(),
    () => server.GetCampaign({ GamingCampaignId: this.inputs.GamingCampaignId }),
    { then: () => this.GetCampaignOnAfterFetch() },
  )

  /** An ad stands between this page and the card. */
  ShowVideoAds = false

  override get Ends() {
    return [playOf(server.ScratchCard_GamePlay)]
  }
  get Look() {
    return lookOf(this.GetCampaign.answer.Out_ScreenMain.BackgroundColor, look)
  }
  get LogPage() {
    return 'ScratchCard'
  }
  override get LogFunctionality() {
    return `Main Screen ${this.Campaign?.Name ?? ''}`
  }
  get TermsPage() {
    return 'LuckyCardTermsConditions'
  }
  /**
   * Undefined until the answer is ready. The others rely on this to tell "not read yet" from "no
   * plays left", which the empty answer alone wouldn't show.
   */
  get Campaign() {
    return this.GetCampaign.isReady ? this.GetCampaign.answer.Out_Campaign : undefined
  }
  get Info() {
    return undefined
  }
  /**
   * Plays left aren't enough: with Out_NrPlays at 2 and NoAwardsToPlay set, this is still false.
   */
  get HasPlays() {
    return this.GetCampaign.answer.Out_NrPlays > 0 && !this.GetCampaign.answer.NoAwardsToPlay && !this.Waiting
  }

  /**
   * Age counts here and not in HasPlays, so a cardholder whose age isn't settled sees a disabled
   * button rather than the resting page.
   */
  get CanPlay() {
    return this.HasPlays && this.IsOfAge
  }

  /**
   * An unclaimed prize makes it over at once. Otherwise the campaign must have been read first, or
   * the page would look asleep while it loads.
   */
  override get IsOver() {
    return this.IsUnclaimed || (this.Campaign !== undefined && !this.HasPlays)
  }

  GetCampaignOnAfterFetch() {
    // A time frame without an id means there is nothing to play, so the page is left before the
    // age question or the painting.
    if (!this.GetCampaign.answer.Out_TimeFrame.Id) return leaveClosed(this)
    this.AskAge()
    // The background colour came with this answer, so the look has to be put on again.
    this.Paint()
  }

  Play() {
    // The picture calls this on a click or a drag and has no disabled state as the button does, so
    // the check has to stand here.
    if (this.CanPlay) this.ShowVideoAds = true
  }
  /**
   * Back from the ad stays on this page; no game is opened.
   */
  CloseVideoAds() {
    this.ShowVideoAds = false
  }
  RetaiMedia_VideoAdsEvent_ClickAds(URL: string) {
    // On iOS a click on the ad opens nothing from here.
    if (!IsIOS()) OpenUrlView(URL)
  }

  /** Without an ad, and after one, the game opens at once. */
  RetaiMedia_VideoAdsError() {
    // The ad goes first, whether or not the game can open after it.
    this.ShowVideoAds = false
    // Takes the input's id out, which leaves the three origin flags. The id that travels on is the
    // one in the answer.
    const { Out_Campaign, Out_TimeFrame } = this.GetCampaign.answer,
      { GamingCampaignId: _, ...origin } = this.inputs
    // Checked again, because the state may have changed while the ad was up; if so, the cardholder
    // simply stays here.
    if (this.CanPlay)
      return this.go('ScratchCard_GamePlay', {
        ...origin,
        GamingCampaignId: Out_Campaign.Id,
        GamingTimeFrameId: Out_TimeFrame.Id,
        IsOver18: this.IsOver18,
      })
  }

  /**
   * Passes the inputs on whole, as the terms page declares the same four.
   */
  override async GoToTermsConditions() {
    this.Log({ Functionality: this.LogFunctionality, Action: 'Terms and Conditions' })
    await this.go('LuckyCardTermsConditions', this.inputs)
  }
}

export default screen(Inputs, ScratchCard_Main, page => {
  // IsOver is called isResting below: it picks the headline, the sleeping picture and the text. On
  // the last day it also swaps the button for other games, unless the reading failed.
  const { HasPlays, Campaign, GetCampaign, IsOver: isResting } = page
  return gamePage(page, {
    Frame: Layout_Blank_ScratchCard,
    title: Campaign?.Name ?? (GetCampaign.status === 'failed' ? say('Raspadinha', 'Scratch card') : ''),
    call: isResting ? say('Por hoje é tudo', 'That’s all for today') : say('O que está por baixo?', 'What’s underneath?'),
    children: (
      <img
        class={css.cards}
        src={isResting ? '/art/games/scratch-asleep.svg' : GetCampaign.answer.Out_ScreenMain.ImagePath || '/art/games/scratch-cards.svg'}
        alt=""
        aria-hidden="true"
        onClick={page.Play}
        onPointerDown={touch => followDrag(touch, 'across', () => {}, page.Play)}
      />
    ),
    foot: (
      <div class={css.foot}>
        <p>
          {isResting
            ? atRest(
                page,
                say(
                  'Já usou todas as raspadinhas. Passe por cá noutro dia para raspar outra vez.',
                  'You’ve used all your cards. Come back another day to scratch again.',
                ),
              )
            : say('Raspe três vezes e fica a saber.', 'Scratch three times to find out.')}
        </p>
        {GetCampaign.status === 'failed' ? (
          tryAgain(page)
        ) : isResting && page.IsLastDay ? (
          otherGames(page)
        ) : (
          <Button look="gold" disabled={!page.CanPlay} onClick={page.Play}>
            {say('Raspar', 'Scratch')}
          </Button>
        )}
        {GetCampaign.status !== 'failed' && (
          <small>
            {/* Its line is there from the start: nothing moves when the answer comes. */}
            {!Campaign
              ? '\u00A0'
              : HasPlays
                ? `${say('Tem', 'You have')} ${countOf(GetCampaign.answer.Out_NrPlays, ['raspadinha', 'raspadinhas'], ['card', 'cards'])}`
                : say('Não tem raspadinhas', 'You have no cards')}
          </small>
        )}
      </div>
    ),
    sheets: (
      <>
        {agePopup(page)}
        {page.ShowVideoAds && (
          <RetaiMedia_VideoAds
            Event_ClickAds={page.RetaiMedia_VideoAdsEvent_ClickAds}
            Event_Skip={page.RetaiMedia_VideoAdsError}
            Event_Error={page.RetaiMedia_VideoAdsError}
            Event_Back={page.CloseVideoAds}
          />
        )}
      </>
    ),
  })
})
