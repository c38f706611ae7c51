import { CardNotification } from '../../blocks/CardNotification'
import { StarsRating } from '../../blocks/StarsRating'
import { CampaignUserRatings_Create } from '../../contracts/endpoints/purchases'
import { CampaignUserRatingsRec } from '../../contracts/records/Velmora_CS'
import type { LocalCampaignRating } from '../../localdb/entities'
import { trace } from '../../logging/messageLog'
import { SendAppRatingLog, SendNavigationLog } from '../../logging/usageLog'
import { Block, block, endsVisit, type Of, RemoteError, say } from '../../runtime'
import { GetDeviceInfoStructure, IsAndroid } from '../../services/device'
import { CampaignRating_SetRated } from '../../services/gaming'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { OpenInAppBrowserWrapper } from '../links'
import css from './APP_CampaignRating.module.css'

interface RatingPromptProps {
  campaign: Of<typeof LocalCampaignRating>
  /** The page's name in the log. */
  ScreenName: string
  /** It has ended, by whatever road. */
  Event(): unknown
}

/** Up to so many stars, the app asks what it can do better. */
const fewStars = 3

class Rating extends Block<RatingPromptProps> {
  Rating = 0
  /** The stars on the page have been tapped: the sheet asks the rest. */
  IsOpen = false
  IsSent = false

  StarsRatingOnRatingChange({ NewRating }: { NewRating: number }) {
    this.Rating = Math.trunc(NewRating)
    this.IsOpen = true
  }

  /** Only what the back end has counts as answered. Otherwise the stars stay, for another try. */
  AvaliarAppOnClick() {
    return this.busy(async () => {
      const { campaign } = this.inputs
      try {
        const { IsSuccess, ErrorMessage } = await CampaignUserRatings_Create.APP_CampaignRating({
          CampaingUserRatings: CampaignUserRatingsRec({
            CampaignId: campaign.Id,
            Rating: this.Rating,
            Platform: GetDeviceInfoStructure().Platform,
          }),
        })
        if (!IsSuccess) return SnackBar(ErrorMessage || say('Ocorreu um erro. Tentar Novamente?', 'Something went wrong. Try again?'))
      } catch (error) {
        if (endsVisit(error)) throw error
        trace('APP_CampaignRating.AvaliarAppOnClick', error)
        if (!(error instanceof RemoteError)) SnackBar(say('Ocorreu um erro. Tentar Novamente?', 'Something went wrong. Try again?'))
        return
      }
      await CampaignRating_SetRated(campaign.Id)
      SendAppRatingLog({ RatingScore: String(this.Rating) })
      this.IsSent = true
      this.after(1000, this.CloseRatingPopup)
    })
  }

  async AvaliarNaStoreOnClick() {
    // In the tap itself: an iPhone opens no page later.
    OpenInAppBrowserWrapper(IsAndroid() ? import.meta.env.VITE_ANDROID_STORE_PAGE : import.meta.env.VITE_IOS_STORE_PAGE)
    await CampaignRating_SetRated(this.inputs.campaign.Id)
    this.after(1000, this.CloseRatingPopup)
  }

  /** Whoever closes it has answered too. */
  async CloseRatingPopup() {
    const { campaign, ScreenName, Event } = this.inputs
    SendNavigationLog({ Page: ScreenName, Functionality: 'AppRating', Action: 'close' })
    await CampaignRating_SetRated(campaign.Id)
    this.IsOpen = false
    if (this.IsSent && campaign.Morefeedback && this.Rating <= fewStars)
      await this.go('Rating_MoreFeedback', { LocalRatingId: campaign.Id, Rating: this.Rating })
    else await Event()
  }
}

/** Stars on the page, where they are in nobody's way; whoever taps one is asked the rest by a sheet. */
export const APP_CampaignRating = block(Rating, page => {
  const { campaign } = page.inputs
  return (
    <>
      <CardNotification picture="/art/purchases/app.svg" title={campaign.Title} text={campaign.Description} onClose={page.CloseRatingPopup}>
        <StarsRating Rating={page.Rating} OnRatingChange={page.StarsRatingOnRatingChange} />
      </CardNotification>
      <ConfirmSheet
        isOpen={page.IsOpen}
        title={page.IsSent ? say('Obrigado!', 'Thank you!') : campaign.Title}
        picture={<img class={css.disc} src="/art/purchases/app.svg" alt="" />}
        text={!page.IsSent && campaign.Description}
        OnClose={page.CloseRatingPopup}
        footer={
          <>
            <Button disabled={page.IsSent} onClick={page.AvaliarAppOnClick}>
              {campaign.Button_Text}
            </Button>
            <Button look="plain" disabled={page.IsSent} onClick={page.AvaliarNaStoreOnClick}>
              {say('Avaliar na loja de aplicações', 'Rate it in the app store')}
            </Button>
          </>
        }>
        <StarsRating Rating={page.Rating} OnRatingChange={page.StarsRatingOnRatingChange} />
      </ConfirmSheet>
    </>
  )
})
