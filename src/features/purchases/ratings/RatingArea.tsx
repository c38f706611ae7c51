/*
 * Purchases of the last `recentDays` days that have no score yet are shown as cards to swipe
 * through, and each can be given a score with or without a comment. The local query supplies the
 * cards, and `Drafts` and `Given` hold what happens to them, keyed by purchase so that swiping
 * loses nothing. `Evaluate` sends the draft, then either opens the sheet with reasons or goes
 * straight to `Thank`. From the sheet, `SendFeedback` sends the score again with the reasons,
 * while closing it sends nothing more. `Thank` must come before `CloseCard`, which looks in
 * `Given` for the next card still to be rated.
 */
import { handleError } from '../../../app/commonHandler'
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { BrandSign } from '../../../blocks/BrandSign'
import { Face, faceName } from '../../../blocks/FaceScale'
import { GetCampaignFeedbackInfo, RatingLog_Create_Area as RatingLog_Create } from '../../../contracts/endpoints/purchases'
import { longestMessage } from '../../../contracts/limits'
import type { Campaign_MoreFeedbackRec } from '../../../contracts/records/Velmora_CS'
import { RatingLogRec } from '../../../contracts/records/Velmora_Logs_CS'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import {
  addDays,
  boolean,
  CommunicationError,
  formatMoney,
  GetFriendlyFormatByDate,
  type Of,
  record,
  say,
  Screen,
  screen,
  Source,
  today,
} from '../../../runtime'
import { TriggerOfflineDataSync } from '../../../sync/run'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { readOn, typeHere } from '../../../ui/focus'
import { Header } from '../../../ui/Header'
import { ListItem } from '../../../ui/ListItem'
import { Receipt } from '../../../ui/Paper'
import { smooth } from '../../../ui/smooth'
import { EmptyState, whenRead } from '../../../ui/states'
import { SwipedCards } from '../../../ui/SwipedCards'
import { TextArea } from '../../../ui/TextArea'
import { GetLocalPostTransactionRatingCampaigns, GetTransactionsToRate, recentDays } from '../queries'
import { campaignOf } from './campaigns'
import { logRating, ratePurchase } from './rate'
import css from './RatingArea.module.css'
import { RatingFeedbackLayout, type Feedback } from './RatingFeedbackLayout'
import { NormalizeRating, RatingScale } from './RatingScale10'

const Page = 'RatingArea'
const Log = logOf(Page)

/**
 * Where the visitor came from; `GoBack` reads it to choose the way out.
 */
const Inputs = record({ IsFromTransactions: boolean(), IsFromHomePage: boolean() })

/**
 * One row of the query: the purchase with its store and both records of its brand.
 */
type Card = Awaited<ReturnType<typeof GetTransactionsToRate>>[number]
interface Draft {
  /** Below 1 before the first tap. */
  Rating: number
  /**
   * Kept as typed, blanks included; `RatingOf` trims it on the way out.
   */
  FeedbackText: string
  IsFlipped: boolean
}
/**
 * The key of `Drafts` and `Given`, and of the drawn card. It belongs to the purchase and not to
 * its place, so a refreshed list still finds its drafts.
 */
const idOf = ({ LocalTransaction }: Card) => LocalTransaction.TransactionApiId

class RatingArea extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Rating'
  }

  /**
   * Set once for the life of the screen, so a refresh asks from the same day even past midnight.
   * Opened on 31 March, it reaches back to 1 March.
   */
  MinDateToRate = addDays(today(), -recentDays)
  GetLocalPostTransactionRatingCampaigns = new Source(this, [], GetLocalPostTransactionRatingCampaigns)
  GetTransactionsToRate = new Source<Card[]>(this, [], () => GetTransactionsToRate(this.MinDateToRate))

  CurrentIndex = 0
  /** What is chosen and written, by purchase: it stays there while another one is in view. */
  Drafts: Record<string, Draft> = {}
  /** The scores that were given here, by purchase. Such a card thanks, and keeps its place: nothing moves under a finger. */
  Given: Record<string, number> = {}
  /** Those that go with the score that was given; then their sheet is open. */
  Options: Of<typeof Campaign_MoreFeedbackRec>[] = []
  IsBottomSheetOpen = false

  get Cards() {
    return this.GetTransactionsToRate.answer
  }
  /**
   * A refresh can leave fewer cards than before, so the index is held to the last one: index 4
   * with three cards gives the third. With no cards the index becomes -1 and the result is
   * undefined, which is why the sheet is drawn only when there is a current card.
   */
  get Current() {
    return this.Cards[Math.min(this.CurrentIndex, this.Cards.length - 1)]
  }

  /**
   * An untouched card gets a fresh default that is not stored. Its -1 keeps the buttons disabled,
   * as they need at least 1.
   */
  DraftOf(card: Card): Draft {
    return this.Drafts[idOf(card)] ?? { Rating: -1, FeedbackText: '', IsFlipped: false }
  }
  /**
   * Merges the change into the draft of this card and leaves the other drafts as they are. A new
   * score therefore keeps the words, and new words keep the score.
   */
  Change(card: Card, change: Partial<Draft>) {
    this.Drafts = { ...this.Drafts, [idOf(card)]: { ...this.DraftOf(card), ...change } }
  }

  /**
   * Asks whether the purchase has an entry in `Given`, not what its score is.
   */
  ShowThankYou(card: Card) {
    return idOf(card) in this.Given
  }

  CampaignOf(card: Card) {
    return campaignOf(this.GetLocalPostTransactionRatingCampaigns.answer, card.LocalInsignia.Code_Upper)
  }

  /**
   * The back action of the screen runs the same `GoBack` as the button in the header, so both take
   * the same way out.
   */
  OnReady() {
    this.onBack(this.GoBack)
  }

  CarouselOnItemChange({ CurrentPosition }: { CurrentPosition: number }) {
    this.CurrentIndex = CurrentPosition
  }

  /**
   * The draft remembers which side is up, so a card that is swiped away comes back on the same
   * side.
   */
  FlipContent(card: Card) {
    this.Change(card, { IsFlipped: !this.DraftOf(card).IsFlipped })
  }

  /** The newest tap counts, for the card that it was made on. */
  DialOnClick(card: Card, DialNumber: number) {
    if (this.ShowThankYou(card)) return
    this.Change(card, { Rating: DialNumber })
    Log({ Action: 'select rating', Value: `${idOf(card)} ${DialNumber}` })
  }

  /**
   * The last number is the pause before the next card, to which `Thank` adds 600: 900 milliseconds
   * from the front, 1600 from the back.
   */
  OnClickEvaluateFront(card: Card) {
    return this.Evaluate(card, 'RatingArea.OnClickEvaluateFront', 300)
  }
  OnClickEvaluateBack(card: Card) {
    return this.Evaluate(card, 'RatingArea.OnClickEvaluateBack', 1000)
  }

  /**
   * Built from the draft at the moment of the call. Words written on the back count even when the
   * card is sent from the front, and words of nothing but blanks become empty, so that `Evaluate`
   * still looks for reasons.
   */
  RatingOf(card: Card) {
    const { Rating, FeedbackText } = this.DraftOf(card)
    return RatingLogRec({
      TransactionId: idOf(card),
      CampaignId: this.CampaignOf(card).ID,
      Rating,
      Feedback: FeedbackText.trim(),
    })
  }

  /** Once the score is kept, the reasons may follow; then the next card comes. */
  Evaluate(card: Card, place: string, milliseconds: number) {
    // The sheet and its handlers work on `Current`, so the card that was tapped has to become the
    // current one before anything is sent.
    this.CurrentIndex = this.Cards.indexOf(card)
    return this.busy(async () => {
      try {
        const rating = this.RatingOf(card)
        const options = rating.Feedback
          ? { OptionsList: [] }
          : GetCampaignFeedbackInfo({ CampaignId: rating.CampaignId, GivenRating: rating.Rating }).catch(() => ({ OptionsList: [] }))
        // What was refused may be out of date.
        if (!(await ratePurchase(RatingLog_Create, rating))) return this.GetTransactionsToRate.refresh()
        // The reasons were asked for while the score was on its way, so they add little waiting. A
        // failure there counts as an empty list and cannot spoil a score that was accepted.
        // Whoever wrote words already is not asked for reasons.
        this.Options = (await options).OptionsList
        // With reasons to offer, the card is not thanked yet: that waits until the sheet is sent
        // or closed.
        if (this.Options.length) this.IsBottomSheetOpen = true
        else this.Thank(card, rating, milliseconds)
      } catch (error) {
        // The draft is untouched by a failure, so the same score can be sent again.
        await this.Explain(error, place)
      }
    })
  }

  /**
   * Only a failed communication is explained to the user; any other error is thrown on.
   */
  async Explain(error: unknown, place: string) {
    if (!(error instanceof CommunicationError)) throw error
    await handleError(error, place)
  }

  async SendFeedback(feedback: Feedback) {
    // What the sheet returns is laid over the draft, so its score and words win, while the
    // purchase and campaign stay. With 2 on the card and 3 on the sheet, 3 is sent.
    const card = this.Current!,
      rating = { ...this.RatingOf(card), ...feedback }
    try {
      // When the answer is no, `Thank` is skipped and the sheet stays open with its contents.
      if (await ratePurchase(RatingLog_Create, rating)) this.Thank(card, rating, 1000)
    } catch (error) {
      await this.Explain(error, 'RatingArea.BottomSheet')
    }
  }

  /**
   * `Evaluate` has already sent the score before the sheet opens, so closing it only thanks, with
   * the score of the draft.
   */
  BottomSheet_Close() {
    return this.Thank(this.Current!, this.RatingOf(this.Current!), 300)
  }

  /**
   * The one end of each successful path. The entry in `Given` turns the card to its thanks, and
   * the rating is logged here rather than in `Evaluate`, so a score followed by reasons is logged
   * once, in its final form.
   */
  Thank(card: Card, rating: Of<typeof RatingLogRec>, milliseconds: number) {
    this.Options = []
    this.IsBottomSheetOpen = false
    this.Given = { ...this.Given, [idOf(card)]: rating.Rating }
    logRating(rating, card.LocalTransaction.RetailStoreId, this.CampaignOf(card).CampaignName)
    // The thanks stay in view for this long before the next card comes.
    this.after(milliseconds + 600, () => this.CloseCard(card))
  }

  /** Whoever has swiped on by themselves stays where they are. After the last card there is nothing to do here. */
  CloseCard(card: Card) {
    const place = this.Cards.indexOf(card)
    // Looks onward from this card to the end and then from the start. With A, B, C and D, where C
    // was just rated and D before it, the order is C, D, A, B, and A is next. The card itself is
    // already in `Given` and is passed over.
    const next = [...this.Cards.slice(place), ...this.Cards.slice(0, place)].find(other => !this.ShowThankYou(other))
    if (!next) this.after(500, this.GoBack)
    else if (card === this.Current)
      document.querySelectorAll(`.${css.card}`)[this.Cards.indexOf(next)]?.scrollIntoView({ block: 'nearest', behavior: smooth() })
  }

  GoBack() {
    // Coming from the list of purchases, a sync of them is started before going back to it.
    if (this.inputs.IsFromTransactions) {
      TriggerOfflineDataSync('Transactions')
      return this.backTo('Transactions')
    }
    return this.backTo(originOf(this.inputs))
  }
}

const purchase = ({ LocalInsignia, LocalStore, LocalTransaction }: Card) => (
  <ListItem
    start={<BrandSign brand={LocalInsignia} />}
    title={LocalStore.Name}
    detail={`${formatMoney(LocalTransaction.Amount)}, ${GetFriendlyFormatByDate(LocalTransaction.Date)}`}
  />
)

/**
 * Both buttons wait for a score, so the back of a card is not reached without one.
 */
const front = (page: RatingArea, card: Card) => {
  const { ScaleMaximumRating } = page.CampaignOf(card)
  const rating = page.DraftOf(card).Rating
  return (
    <>
      <h2>{say('Como correu esta compra?', 'How was this purchase?')}</h2>
      <RatingScale
        Rating={rating}
        ScaleMaximumRating={ScaleMaximumRating}
        OnRatingChange={({ NewRating }) => page.DialOnClick(card, NewRating)}
      />
      <Button disabled={rating < 1} onClick={() => page.OnClickEvaluateFront(card)}>
        {rating < 1 ? say('Avaliar', 'Rate') : `${say('Avaliar com', 'Rate it')} ${rating}`}
      </Button>
      <Button look="plain" disabled={rating < 1} onClick={() => page.FlipContent(card)}>
        {say('Deixar um comentário', 'Leave a comment')}
      </Button>
    </>
  )
}

/**
 * The score is shown but not changed here; flipping back leads to the scale, and the words stay in
 * the draft.
 */
const back = (page: RatingArea, card: Card) => {
  const { Rating, FeedbackText } = page.DraftOf(card)
  const face = NormalizeRating(Rating, page.CampaignOf(card).ScaleMaximumRating)
  return (
    <>
      <p class={css.given}>
        <Face rating={face} />
        {Rating}, {faceName(face).toLowerCase()}
      </p>
      <TextArea
        ref={typeHere}
        name={`TextArea_InsertedFeedbackText${idOf(card)}`}
        label={say('Quer contar como foi?', 'Would you like to tell us more?')}
        maxLength={longestMessage}
        value={FeedbackText}
        OnTextChange={({ Text }) => page.Change(card, { FeedbackText: Text })}
      />
      <Button onClick={() => page.OnClickEvaluateBack(card)}>
        {say('Avaliar com', 'Rate it')} {Rating}
      </Button>
      <Button look="plain" onClick={() => page.FlipContent(card)}>
        {say('Alterar a nota', 'Change the rating')}
      </Button>
    </>
  )
}

/**
 * The score comes from `Given` and not from the draft, because the sheet may have changed it: a
 * draft of 2 sent as 3 shows the face for 3.
 */
const thanks = (page: RatingArea, card: Card) => (
  <div class={css.thanks}>
    <Face rating={NormalizeRating(page.Given[idOf(card)]!, page.CampaignOf(card).ScaleMaximumRating)} size={120} />
    <h2 ref={readOn}>{say('Obrigado!', 'Thank you!')}</h2>
  </div>
)

/**
 * `CloseCard` finds its target by the class `card` and its place among those elements, so each
 * purchase needs exactly one such element, in the order of `Cards`.
 */
const cardOf = (page: RatingArea, card: Card) => {
  // Thanks are checked first, because a card rated from its back still has `IsFlipped` set.
  const face = page.ShowThankYou(card) ? thanks : page.DraftOf(card).IsFlipped ? back : front
  return (
    <div key={idOf(card)} class={css.card}>
      <Receipt>
        {purchase(card)}
        <div class={css.face}>{face(page, card)}</div>
      </Receipt>
    </div>
  )
}

const nothing = () => (
  <EmptyState
    picture="/art/purchases/rated.svg"
    title={say('Não existe nenhuma compra para avaliar.', 'There is no purchase to rate.')}
    text={say('Depois da próxima, diga-nos como correu.', 'After the next one, tell us how it went.')}
  />
)

/**
 * Made once when the module loads, so it can hold nothing that depends on the page.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.coming}>
      <Receipt>
        <h2>Como correu esta compra?</h2>
        <p class={css.face}>Avaliar</p>
      </Receipt>
    </div>
  </EasyPlaceholder>
)

/**
 * The sheet is keyed by purchase, so another card starts with no reasons, words or wish for
 * contact left from the one before.
 */
export default screen(Inputs, RatingArea, page => (
  <Layout
    IsGroundSoft
    header={<Header title={say('Avaliar compras', 'Rate purchases')} start={<MenuIconBack BackEvent={page.GoBack} />} />}>
    <NavigationLog Page={Page} />
    {whenRead(page.GetTransactionsToRate, skeleton, cards =>
      cards.length ? (
        <SwipedCards
          label={say('Compras por avaliar', 'Purchases to rate')}
          cards={cards.map(card => cardOf(page, card))}
          OnPositionChange={page.CarouselOnItemChange}
        />
      ) : (
        nothing()
      ),
    )}
    {page.Current && (
      <RatingFeedbackLayout
        key={idOf(page.Current)}
        Page="RatingArea"
        isOpen={page.IsBottomSheetOpen}
        options={page.Options}
        Rating={page.DraftOf(page.Current).Rating}
        ScaleMaximumRating={page.CampaignOf(page.Current).ScaleMaximumRating}
        OnSend={page.SendFeedback}
        OnClose={page.BottomSheet_Close}
      />
    )}
  </Layout>
))
