/*
 * Plays the scratch card of one campaign, in the colour and with the picture that the campaign
 * brings. The draw's answer supplies the look, the title and the award, so the page is painted
 * again when it arrives. Scratching and receiving are inherited. Every way out defined here, be it
 * the header's arrow, going back or closing the sheet, ends in OnBack, which returns to the
 * campaign's page.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank_ScratchCard } from '../../../app/frames/blank'
import { ScratchCard_GamePlay as server } from '../../../contracts/endpoints/scratch'
import { boolean, long, type Of, record, say, screen } from '../../../runtime'
import { Header } from '../../../ui/Header'
import { gamePage, prizeSheets } from '../frame/gamePage'
import { lookOf } from '../frame/look'
import { look } from './look'
import css from './ScratchCard_GamePlay.module.css'
import { ScratchCard } from './ScratchCard'
import { callOf, Coin, scratchField, turns } from './scratchPage'

/**
 * GamingCampaignId picks the draw, and the three origin flags are carried back to the campaign's
 * page unchanged.
 */
const Inputs = record({
  GamingCampaignId: long(),
  GamingTimeFrameId: long(),
  IsFromHomepage: boolean(),
  IsFromMore: boolean(),
  IsFromDeepLink: boolean(),
  /** The campaign's page has asked. */
  IsOver18: boolean(),
})

/** The card of a campaign that brings its own colour and background. */
class ScratchCard_GamePlay extends ScratchCard<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_ScratchCard'
  }
  get Server() {
    return server
  }
  override get Id() {
    return this.inputs.GamingCampaignId
  }
  /**
   * Read from the answer each time, so it changes once the draw has come; until then it works on
   * an empty screen record, with the usual look handed along.
   */
  get Look() {
    const { BackgroundColor, ImagePath_ScratchBackground } = this.GetCampaignInfoAndWinnerAward.answer.Out_ScreenGamePlay
    return { ...lookOf(BackgroundColor, look), picture: ImagePath_ScratchBackground }
  }
  get LogPage() {
    return 'ScratchCard'
  }
  /** They stand on the campaign's page. */
  get TermsPage() {
    return ''
  }
  override get LogFunctionality() {
    return `Gameplay Screen ${this.Campaign?.Name ?? ''}`
  }
  override get PrizeLog() {
    return `PrizeBottomSheet ${this.Campaign?.Name ?? ''}`
  }
  /**
   * Starts from the answer already given on the campaign's page, and goes out again with the claim
   * when a prize is received.
   */
  override IsOver18 = this.inputs.IsOver18

  override AfterFetch_GetCampaignInfo() {
    // Colour and picture have just arrived, so they are painted before the inherited step turns to
    // the age question.
    this.Paint()
    return super.AfterFetch_GetCampaignInfo()
  }

  LogReveal() {
    this.Log({ Functionality: this.LogFunctionality, Value: String(this.ScratchNumber) })
  }

  override BottomSheetClose() {
    super.BottomSheetClose()
    // Closing the sheet ends the visit: after a delay of 1000 the page goes back by itself.
    this.after(1000, this.OnBack)
  }

  async OnBack() {
    this.Log({ Functionality: this.LogFunctionality, Action: 'go back' })
    // The time frame and the age answer stay behind, as the campaign's page doesn't take them as
    // inputs.
    const { GamingCampaignId, IsFromDeepLink, IsFromMore, IsFromHomepage } = this.inputs
    await this.backTo('ScratchCard_Main', { GamingCampaignId, IsFromDeepLink, IsFromMore, IsFromHomepage })
  }

  override GoBack() {
    return this.OnBack()
  }
}

/**
 * Nine stripes of 38 fill the width of 342. Each runs straight down to 60 and ends in a half
 * ellipse 17 deep, so it reaches 77 of the 78. Even ones are red, which makes the first and the
 * last red.
 */
const awning = (
  <svg class={css.awning} viewBox="0 0 342 78" aria-hidden="true">
    {[0, 1, 2, 3, 4, 5, 6, 7, 8].map(at => (
      <path key={at} d={`M${at * 38} 0h38v60a19 17 0 0 1-38 0Z`} fill={at % 2 ? '#fff' : '#E5484D'} />
    ))}
  </svg>
)

/**
 * The title is the campaign's name once known. The general word stands in after a failure, and
 * while the answer is awaited the title stays empty.
 */
export default screen(Inputs, ScratchCard_GamePlay, card =>
  gamePage(card, {
    Frame: Layout_Blank_ScratchCard,
    title: '',
    header: (
      <Header
        title={card.Campaign?.Name ?? (card.HasFailed ? say('Raspadinha', 'Scratch card') : '')}
        start={<MenuIconBack LogAction="" BackEvent={card.OnBack} />}
      />
    ),
    call: callOf(card, say('Raspe e descubra', 'Scratch and see')),
    children: (
      <div class={css.card}>
        {awning}
        <div class={css.face}>
          {scratchField(card, { cover: 'scratch-cover', coin: <Coin />, label: say('Raspar o cartão', 'Scratch the card') })}
        </div>
      </div>
    ),
    foot: turns(card, { coin: <Coin /> }),
    sheets: prizeSheets(card),
  }),
)
