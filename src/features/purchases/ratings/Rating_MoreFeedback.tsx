/*
 * Asks for one reason behind a rating of the app and, where that reason calls for it, a few words.
 * The options come from the phone, by the campaign in the inputs, and `Option` and `Feedback` hold
 * the answer. `Submit` sends it, then marks the campaign as rated, logs the answer and turns the
 * screen to its thanks. A refusal stops before those steps and leaves the form as it was.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Choice } from '../../../blocks/Choice'
import { GeneralFeedback } from '../../../blocks/GeneralFeedback'
import { CampaignUserRatings_Create } from '../../../contracts/endpoints/purchases'
import { longestMessage } from '../../../contracts/limits'
import { CampaignUserRatingsRec } from '../../../contracts/records/Velmora_CS'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf, SendAppRatingLog } from '../../../logging/usageLog'
import { integer, long, type Of, record, say, Screen, screen, Source } from '../../../runtime'
import { GetDeviceInfoStructure } from '../../../services/device'
import { CampaignRating_SetRated } from '../../../services/gaming'
import { GetMessage } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { Lead } from '../../../ui/Lead'
import { EmptyState, whenRead } from '../../../ui/states'
import { TextArea } from '../../../ui/TextArea'
import { GetLocalRatingOptionsByLocalRatingId } from '../queries'
import css from './Rating_MoreFeedback.module.css'

const Page = 'Rating_MoreFeedback'
const Log = logOf(Page)

const Inputs = record({
  /** The campaign on the phone whose options are shown. */
  LocalRatingId: long(),
  /** The stars that the reason belongs to. */
  Rating: integer(),
})

class Rating_MoreFeedback extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Rating'
  }

  /**
   * The options are filed under the same id that `Submit` sends as the campaign.
   */
  GetLocalRatingOptionsByLocalRatingId = new Source(this, [], () => GetLocalRatingOptionsByLocalRatingId(this.inputs.LocalRatingId))

  IsSubmitted = false
  ErrorMessage = ''
  /**
   * The `Value` of the chosen option, which is also what is sent as the reason; empty until one is
   * chosen.
   */
  Option = ''
  Feedback = ''

  /**
   * Looks up the chosen option again each time, so it follows both the choice and the list.
   */
  get NeedsWords() {
    return this.GetLocalRatingOptionsByLocalRatingId.answer.some(
      ({ LocalCampaignRatingFeedbackOptions: { Value, IsMandatoryText } }) => IsMandatoryText && Value === this.Option,
    )
  }
  /**
   * A reason is required here, and words of nothing but blanks do not satisfy an option that needs
   * them.
   */
  get IsComplete() {
    return this.Option !== '' && (!this.NeedsWords || this.Feedback.trim() !== '')
  }

  /**
   * An earlier error goes away with a new choice. The words stay, so going to another option and
   * back does not lose them.
   */
  RadioButtonChooseValue_OnClick(Value: string) {
    this.Option = Value
    this.ErrorMessage = ''
  }

  Submit() {
    return this.busy(async () => {
      // Words left over from another option are not sent when the chosen one does not ask for any.
      const Feedback = this.NeedsWords ? this.Feedback.trim() : ''
      const { LocalRatingId, Rating } = this.inputs
      const { IsSuccess, ErrorMessage } = await CampaignUserRatings_Create.Rating_MoreFeedback({
        CampaingUserRatings: CampaignUserRatingsRec({
          CampaignId: LocalRatingId,
          Rating,
          Reason: this.Option,
          Feedback,
          Platform: GetDeviceInfoStructure().Platform,
        }),
      })
      // The campaign is not marked as rated and the choice stays, so the answer can be sent again.
      // A refusal without a text of its own gets the general message.
      if (!IsSuccess) {
        this.ErrorMessage = ErrorMessage || GetMessage('RemoteErrorTitle')
        return
      }
      // Comes only after the answer was accepted, so that a refused one does not close the
      // campaign.
      await CampaignRating_SetRated(LocalRatingId)
      // A rating of 0 is logged as empty text, and 3 as "3".
      SendAppRatingLog({ RatingScore: String(Rating || ''), RatingReason: this.Option, RatingFeedback: Feedback })
      Log({ Action: 'submit' })
      // Last of all, so the thanks appear only when the steps before have gone through.
      this.IsSubmitted = true
    })
  }
}

/**
 * The options that need words share the one `Feedback` field, so what was typed under one appears
 * under the next. The error stands below the options, after whatever was chosen.
 */
const form = (page: Rating_MoreFeedback) => (
  <div class={css.form}>
    <Lead title={say('O que podemos melhorar na app?', 'What can we improve in the app?')} picture="/art/purchases/app.svg" />
    {whenRead(
      page.GetLocalRatingOptionsByLocalRatingId,
      <EasyPlaceholder count={4}>
        <Choice title="Encontrar o que procuro" isChosen={false} onClick={() => {}} />
      </EasyPlaceholder>,
      options =>
        options.map(({ LocalCampaignRatingFeedbackOptions: { Id, Value, IsMandatoryText } }) => (
          <Choice key={Id} title={Value} isChosen={page.Option === Value} onClick={() => page.RadioButtonChooseValue_OnClick(Value)}>
            {IsMandatoryText && (
              <TextArea
                name="Feedback"
                label={say('Conte-nos mais (obrigatório)', 'Tell us more (required)')}
                maxLength={longestMessage}
                value={page.Feedback}
                OnTextChange={({ Text }) => {
                  page.Feedback = Text
                }}
              />
            )}
          </Choice>
        )),
    )}
    {page.ErrorMessage && <Callout isWarning>{page.ErrorMessage}</Callout>}
  </div>
)

/**
 * Has its own button to leave, as the foot with the send button is gone by then.
 */
const done = (page: Rating_MoreFeedback) => (
  <GeneralFeedback
    picture={<img class={css.disc} src="/art/purchases/app.svg" alt="" />}
    title={say('Obrigado!', 'Thank you!')}
    text={say('Vamos ter em conta o que nos disse.', 'We will bear in mind what you told us.')}
    footer={<Button onClick={() => page.back()}>{say('Concluir', 'Done')}</Button>}
  />
)

/**
 * For a campaign that has no options on the phone once the reading is done.
 */
const nothing = () => (
  <EmptyState
    picture="/art/purchases/app.svg"
    title={say('Este pedido já terminou', 'This request has ended')}
    text={say('Obrigado por querer ajudar.', 'Thank you for wanting to help.')}
  />
)

export default screen(Inputs, Rating_MoreFeedback, page => {
  // An empty answer can mean not read yet or nothing there, and `isReady` tells them apart: the
  // first shows the form with its placeholder, the second that the request has ended. The send
  // button waits for options in both cases. `IsSubmitted` is asked first, so the thanks stay even
  // if the options change afterwards.
  const hasOptions = page.GetLocalRatingOptionsByLocalRatingId.answer.length > 0
  return (
    <Layout
      header={<HeaderMenuIcon title={say('A sua opinião', 'Your opinion')} />}
      footer={
        !page.IsSubmitted &&
        hasOptions && (
          <Foot>
            <Button disabled={!page.IsComplete} onClick={page.Submit}>
              {say('Enviar', 'Send')}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page={Page} />
      {page.IsSubmitted ? done(page) : hasOptions || !page.GetLocalRatingOptionsByLocalRatingId.isReady ? form(page) : nothing()}
    </Layout>
  )
})
