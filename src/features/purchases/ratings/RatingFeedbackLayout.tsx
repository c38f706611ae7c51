/*
 * Asks in a sheet for the reasons behind a score that was just given, with a message and a wish to
 * be contacted. The caller decides when it is open and which reasons it offers; the block keeps
 * its own copy of the score and whatever is entered. `Send` hands these over in one piece through
 * `OnSend`, and closing the sheet passes nothing on.
 */
import { Item_Selectable } from '../../../blocks/Item_Selectable'
import { longestMessage } from '../../../contracts/limits'
import type { Campaign_MoreFeedbackRec } from '../../../contracts/records/Velmora_CS'
import { GetFeatureToggleById } from '../../../logging/featureToggles'
import { SendNavigationLog } from '../../../logging/usageLog'
import { Block, block, type Of, say } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { Switch } from '../../../ui/fields'
import { Sheet } from '../../../ui/Sheet'
import { TextArea } from '../../../ui/TextArea'
import css from './RatingFeedbackLayout.module.css'
import { RatingScale } from './RatingScale10'
import { reasonBreak } from './rate'

/**
 * `RatingArea` spreads this over its own record, so the names must match the fields that they
 * replace or fill there.
 */
export interface Feedback {
  Rating: number
  Reasons: string
  Feedback: string
  WishToBeContacted: boolean
}

interface FeedbackProps {
  /** The screen's name in the log. */
  Page: string
  isOpen: boolean
  options: Of<typeof Campaign_MoreFeedbackRec>[]
  /** The score that was given; it can be put right here. */
  Rating: number
  /**
   * The score can be changed here only on a scale of five.
   */
  ScaleMaximumRating: number
  /**
   * The sheet counts as busy until this promise settles.
   */
  OnSend(feedback: Feedback): Promise<unknown>
  OnClose(): unknown
}

class FeedbackLogic extends Block<FeedbackProps> {
  Rating = this.inputs.Rating
  /**
   * Holds the `Value` of each chosen reason, not its `OptionId`, in the order of the taps.
   */
  Chosen: string[] = []
  MoreFeedbackText = ''
  WishToBeContacted = false

  OnParametersChanged() {
    // While closed, the copy follows the score of the card. While open it is left alone, or a
    // redraw would undo a change: with 2 on the card and 4 tapped here, 4 stays.
    if (!this.inputs.isOpen) this.Rating = this.inputs.Rating
  }

  get HasMandatoryTextSelected() {
    return this.inputs.options.some(({ Value, IsMandatoryText }) => IsMandatoryText && this.Chosen.includes(Value))
  }
  /** With the form of customer care, words are only asked for where a reason needs them. */
  get IsMessageShown() {
    return !GetFeatureToggleById('VL_APP_ContactForm') || this.HasMandatoryTextSelected
  }
  /**
   * Reasons are optional, so an empty form may be sent; blanks do not count as required words.
   */
  get IsComplete() {
    return !this.HasMandatoryTextSelected || this.MoreFeedbackText.trim() !== ''
  }

  /**
   * A second tap takes the reason away. From A and B, tapping A leaves B, and tapping it again
   * gives B and A.
   */
  Choose(reason: string) {
    this.Chosen = this.Chosen.includes(reason) ? this.Chosen.filter(other => other !== reason) : [...this.Chosen, reason]
  }

  SwitchOnChange() {
    // Switched before logging, so that the log tells the new state.
    this.WishToBeContacted = !this.WishToBeContacted
    SendNavigationLog({
      Page: this.inputs.Page,
      Functionality: 'SelectRatingReasonBottomSheet',
      Action: 'ContactMe',
      Value: this.WishToBeContacted ? 'on' : 'off',
    })
  }

  /**
   * Words typed while the message was shown are left out if it has since been hidden, though the
   * field keeps them in case it returns.
   */
  Send() {
    return this.busy(() =>
      this.inputs.OnSend({
        Rating: this.Rating,
        Reasons: this.Chosen.join(reasonBreak),
        Feedback: this.IsMessageShown ? this.MoreFeedbackText.trim() : '',
        WishToBeContacted: this.WishToBeContacted,
      }),
    )
  }
}

/** The score is given; what went wrong may follow. */
export const RatingFeedbackLayout = block(FeedbackLogic, page => (
  <Sheet
    isOpen={page.inputs.isOpen}
    title={say('O que podemos melhorar?', 'What can we improve?')}
    OnClose={page.inputs.OnClose}
    footer={
      <Button disabled={!page.IsComplete} onClick={page.Send}>
        {say('Enviar', 'Send')}
      </Button>
    }>
    <p class={css.lead}>
      {say('A sua opinião é importante para continuarmos a melhorar.', 'Your opinion matters: it helps us keep improving.')}
    </p>
    {page.inputs.ScaleMaximumRating === 5 && (
      <div class={css.scale}>
        <RatingScale
          Rating={page.Rating}
          ScaleMaximumRating={5}
          OnRatingChange={({ NewRating }) => {
            // Changes the copy alone; the caller learns of it on `Send`.
            page.Rating = NewRating
          }}
        />
      </div>
    )}
    <div class={css.reasons}>
      {page.inputs.options.map(({ OptionId, Value }) => (
        <Item_Selectable key={String(OptionId)} isChosen={page.Chosen.includes(Value)} onClick={() => page.Choose(Value)}>
          {Value}
        </Item_Selectable>
      ))}
    </div>
    {page.IsMessageShown && (
      <TextArea
        name="MoreFeedbackText"
        label={
          page.HasMandatoryTextSelected
            ? say('Conte-nos o que aconteceu (obrigatório)', 'Tell us what happened (required)')
            : say('Mensagem', 'Message')
        }
        maxLength={longestMessage}
        value={page.MoreFeedbackText}
        OnTextChange={({ Text }) => {
          page.MoreFeedbackText = Text
        }}
      />
    )}
    <Switch label={say('Quero que me contactem', 'I want to be contacted')} isOn={page.WishToBeContacted} onClick={page.SwitchOnChange} />
  </Sheet>
))
