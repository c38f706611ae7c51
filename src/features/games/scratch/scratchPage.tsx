/*
 * Draws the parts that the scratch pages share: the field with its cover, the row of turns beneath
 * it, and the headline. All of them read the card's state and keep none of their own. A rub or a
 * tap on the field goes through coverWith, which reports a scratch back to the card; its new count
 * then changes the coins, the words and, at the third, the whole face. The coins are bare SVG
 * groups, so the caller has to supply the svg around them.
 */
import type { ComponentChildren } from 'preact'
import { Block, block, say } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { Words } from '../../../ui/Words'
import { closed } from '../frame/closed'
import { insteadOfPlay } from '../frame/gamePage'
import css from './scratchPage.module.css'
import type { ScratchCard } from './ScratchCard'
import { coverWith } from './surface'

interface FieldProps {
  /** Of public/art/games/. */
  cover: string
  coin: ComponentChildren
  label: string
  isLocked: boolean
  isUnveiled: boolean
  /** There is nothing to scratch today. */
  isResting: boolean
  /** What lies below is being drawn. */
  isComing: boolean
  /**
   * Scratches made so far, which a tap hands to the cover.
   */
  count: number
  /** What lies below. */
  children: ComponentChildren
  OnScratch(): unknown
}

/**
 * Ties the canvas to the card: coverWith gets the elements and two callbacks, and gives back the
 * function that a tap uses.
 */
class FieldLogic extends Block<FieldProps> {
  /**
   * Does nothing until the field is attached, so a tap before that is harmless.
   */
  #rub: (count: number) => void = () => {}

  Attach(field: HTMLElement | null) {
    // Preact calls a ref with null when the element goes away; there is nothing to cover then.
    if (!field) return
    // The lock and the scratch are passed as functions, so they look at the inputs of the moment
    // and not at those from when the field was attached.
    this.#rub = coverWith(
      field.querySelector('canvas')!,
      `/art/games/${this.inputs.cover}.svg`,
      field.querySelector<HTMLElement>('[data-coin]')!,
      () => this.inputs.isLocked,
      () => this.run(this.inputs.OnScratch),
    )
  }

  /**
   * A click on the button also comes from the keyboard, so the card can be played without rubbing.
   */
  Tap() {
    this.#rub(this.inputs.count)
  }
}

/**
 * One state class at most, and the order matters: an unveiled card stays so even if CanPlay has
 * since turned false. The picture below is hidden from screen readers; the turns speak the award's
 * title instead.
 */
const Field = block(FieldLogic, ({ inputs, Attach, Tap }) => (
  <div
    ref={Attach}
    class={`${css.field} ${inputs.isUnveiled ? css.unveiled : inputs.isResting ? css.resting : inputs.isComing ? css.coming : ''}`}>
    <span class={css.below} data-theme="light" aria-hidden="true">
      {inputs.children}
    </span>
    <button type="button" class={css.cover} aria-label={inputs.label} aria-disabled={inputs.isLocked} onClick={Tap}>
      <canvas />
      <i class={css.coin} data-coin>
        <svg viewBox="-20 -20 40 40" aria-hidden="true">
          {inputs.coin}
        </svg>
      </i>
    </button>
  </div>
))

/** The card's face. Below the cover lies what was drawn. */
export const scratchField = (card: ScratchCard<any>, look: Pick<FieldProps, 'cover' | 'coin' | 'label'>) => (
  <Field
    {...look}
    isLocked={card.IsPlayButtonBlocked || card.IsUnveiled}
    isUnveiled={card.IsUnveiled}
    isResting={!card.CanPlay}
    isComing={card.CanPlay && !card.Award && !card.HasFailed}
    count={card.ScratchNumber}
    OnScratch={card.Scratch}>
    {card.Award && (
      <ImageControl class={css.award} src={card.Award.IsNoReward || card.IsVoid ? '/art/games/nothing.svg' : card.Award.ImagePath} />
    )}
  </Field>
)

/**
 * One line for each count from 0 to 2, in that order; a function, so that the language is looked
 * up when it is shown.
 */
const hints = () => [
  say('Passe o dedo e raspe três vezes', 'Scratch three times with your finger'),
  say('Faltam duas vezes', 'Two more to go'),
  say('Só falta raspar uma vez', 'Only one more to go'),
]

function end({ IsGiven, IsSpinning, IsLastDay, Award }: ScratchCard<any>) {
  // Comes first, because a prize that has been given settles the matter whatever else holds.
  if (IsGiven) return say('O prémio está nos seus cupões', 'Your prize is in your coupons')
  // While it still spins, a card without a reward says nothing, so no prize is promised.
  if (IsSpinning) return Award?.IsNoReward ? '' : say('O prémio vai para os seus cupões', 'Your prize is going to your coupons')
  // On the last day there is no other day to invite to, so the line stays empty.
  return IsLastDay ? '' : say('Volte noutro dia para raspar outra vez', 'Come back another day to scratch again')
}

interface TurnsProps {
  coin: ComponentChildren
  /** What each scratch says; the usual words without it. */
  words?: string[]
}

/** How often it has been scratched, and what can be done now. */
export const turns = (card: ScratchCard<any>, { coin, words = hints() }: TurnsProps) => {
  // Here "coming" means just that no award is known yet; a failure or a finished campaign is dealt
  // with by what follows.
  const { ScratchNumber, IsUnveiled } = card,
    isComing = !card.Award
  // A bare card keeps its coins and closing words, unless a prize is still unclaimed. In the other
  // cases insteadOfPlay may give something to show in place of the turns.
  const instead =
    card.IsUnveiled && !card.IsUnclaimed
      ? undefined
      : insteadOfPlay(card, {
          rest: say('Passe por cá noutro dia para raspar outra vez.', 'Come back another day to scratch again.'),
          over: card.GetCampaignInfoAndWinnerAward.answer.HasOngoingCampaign ? undefined : closed(),
          hasFailed: card.HasFailed,
        })
  // After one scratch there are one coin, two dashed rings and the second of the words. The spoken
  // count stops at 3, since the card's own counter has no upper limit.
  return (
    instead ?? (
      <div class={css.turns} role="status">
        <div
          role="img"
          aria-label={say(`Raspou ${Math.min(3, ScratchNumber)} de 3 vezes`, `Scratched ${Math.min(3, ScratchNumber)} of 3 times`)}>
          {[0, 1, 2].map(at => (
            <svg key={at} viewBox="-20 -20 40 40" aria-hidden="true">
              {at < ScratchNumber ? (
                coin
              ) : (
                <circle r="16.5" fill="none" stroke="currentColor" stroke-opacity=".6" stroke-width="2.5" stroke-dasharray="5 5" />
              )}
            </svg>
          ))}
        </div>
        {IsUnveiled && card.Award && !card.Award.IsNoReward && (
          <span class="spoken">
            <Words pt={card.Award.Title} en={card.Award.Title_EN} />
          </span>
        )}
        <p>{IsUnveiled ? end(card) : isComing ? say('O seu cartão vem já aí…', 'Your card is on its way…') : words[ScratchNumber]}</p>
      </div>
    )
  )
}

/** What the page calls out once the card is bare. */
export const revealed = ({ IsUnveiled, IsVoid, IsGiven, Award }: ScratchCard<any>) => {
  // Undefined and not an empty text, so that callOf can fall through to its other words.
  if (!IsUnveiled || !Award) return
  // A card played elsewhere meanwhile reads like one without a reward, whatever picture was drawn.
  if (IsVoid || Award.IsNoReward) return say('Por hoje é tudo', 'That’s all for today')
  // IsGiven is set when the reward sheet opens, so between the last scratch and that moment the
  // headline doesn't speak of winning yet.
  return IsGiven ? say('Ganhou!', 'You’ve won!') : say('Olhe só!', 'Look at that!')
}

/** What the page calls out; `play` while there is something to scratch. */
export function callOf(card: ScratchCard<any>, play: string) {
  // HasOngoingCampaign is true until an answer says otherwise, so a page that still loads doesn't
  // claim that there are no campaigns.
  const rest = card.GetCampaignInfoAndWinnerAward.answer.HasOngoingCampaign
    ? say('Por hoje é tudo', 'That’s all for today')
    : say('Não há campanhas ativas', 'There are no active campaigns')
  // The result of a bare card goes before both, or the headline would fall back to the day's rest
  // once no plays are left.
  return revealed(card) ?? (card.CanPlay ? play : rest)
}

/**
 * Centred on 0,0 with a radius of 18, which leaves a margin of 2 in the -20 to 20 view box. The
 * same drawing serves as the moving coin and as a counted turn.
 */
export const Coin = () => (
  <g>
    <circle r="18" fill="#F6C445" />
    <circle r="13" fill="#FCD872" />
    <path d="m-6-4 6 10 6-10" stroke="#A86B0A" stroke-width="3" stroke-linecap="round" stroke-linejoin="round" fill="none" />
    <circle cy="-5" r="2" fill="#A86B0A" />
  </g>
)

/**
 * Keeps the coin's centre and radius, so either fits the same view box.
 */
export const Ball = () => (
  <g>
    <circle r="18" fill="#fff" />
    <path d="m0-7 7 5-2.7 8h-8.600L-7-2Z" fill="#21354E" />
    <path d="M0-7v-6M7-2l6-2M4.300 6l4 5.500M-4.300 6l-4 5.500M-7-2l-6-2" stroke="#21354E" stroke-width="2" />
    <path
      d="M-5-17.300 0-13l5-4.300a18 18 0 0 0-10 0ZM13-4l4.900.500A18 18 0 0 0 14.500-10.700ZM8.300 11.500 7.500 16.300a18 18 0 0 0 6.500-5ZM-8.300 11.500-14 11.300a18 18 0 0 0 6.500 5ZM-13-4l-1.500-6.700A18 18 0 0 0-17.900-3.500Z"
      fill="#21354E"
    />
  </g>
)
