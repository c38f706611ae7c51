/*
 * Builds the full-page messages around a top-up: the welcome before the first one and the outcome
 * of the last step. Both give GeneralFeedback a picture, words and buttons, and the buttons only
 * call back into the page. The caller says how the step ended, while the amounts, dates and badges
 * are read from the page, so these have to be up to date when the result is drawn.
 */
import { GeneralFeedback } from '../../../blocks/GeneralFeedback'
import { Seal } from '../../../blocks/Seal'
import { formatDate, say, shortMoney } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { RoundPicture } from '../../../ui/RoundPicture'
import { Sentence } from '../../../ui/Words'
import css from './TopUp.module.css'
import type { TopUp } from './TopUp'
import { Availability, Gain, gainTitle, Promised } from './words'

/**
 * An empty string stands for no winnings and gives the plain balance picture, which is why callers
 * turn a missing badge into ''.
 */
const picture = (winnings: string) =>
  winnings ? (
    <span class={css.bigSeal}>
      <Seal winnings={winnings} size={148} />
    </span>
  ) : (
    <span data-theme="light">
      <RoundPicture src="/art/advantages/balance.svg" size={168} />
    </span>
  )

/** Before the first top-up on this phone: what it is good for. */
export function welcome({ Offer: { Badges }, Enter, TopUp_OpenTutorial, Close }: TopUp) {
  // The last badge is taken for the best, so the order of Badges matters. With an empty list this
  // is undefined, and the texts then promise no gain.
  const best = Badges.at(-1)
  return (
    <GeneralFeedback
      class={css.red}
      picture={picture(best?.Winnings ?? '')}
      title={best ? say('Carregue e poupe', 'Top up and save') : say('Carregue o cartão', 'Top up your card')}
      text={
        best ? (
          <Gain winnings={best.Winnings} amount={best.Start} />
        ) : (
          say('Depois, pague no Brevanta só com a app.', 'Then pay at Brevanta with the app alone.')
        )
      }
      footer={
        <>
          <Button data-at-once look="white" onClick={Enter}>
            {say('Escolher valor', 'Choose an amount')}
          </Button>
          <Button data-at-once look="plain" onClick={TopUp_OpenTutorial}>
            {say('Como funciona', 'How it works')}
          </Button>
          <Button data-at-once look="plain" onClick={Close}>
            {say('Agora não', 'Not now')}
          </Button>
        </>
      }
    />
  )
}

/** How the last step ended. */
export function result(page: TopUp, ended: 'loaded' | 'changed' | 'cancelled') {
  const { Amount, Winnings, Subscription, Badge, DiscountUntil, GetTopUp, Close, SeeSummary } = page
  // A load returns here with a single button. The two other endings share the footer and the
  // messages below.
  if (ended === 'loaded')
    return (
      <GeneralFeedback
        class={css.red}
        picture={picture(Winnings)}
        title={say(`${shortMoney(Amount)} no cartão`, `${shortMoney(Amount)} on your card`)}
        text={
          Winnings && (
            <>
              <Promised winnings={Winnings} />.
            </>
          )
        }
        footer={
          <Button look="white" onClick={Close}>
            {say('Concluir', 'Done')}
          </Button>
        }>
        <p>
          <Sentence>
            <Availability />.
          </Sentence>
        </p>
      </GeneralFeedback>
    )
  // The summary is offered only while GetTopUp still has one to show. A renewal switched off
  // without a running discount can leave nothing behind, and then closing is all that remains.
  const footer = GetTopUp.answer.IsInResume_ ? (
    <>
      <Button look="white" onClick={SeeSummary}>
        {say('Ver resumo', 'See summary')}
      </Button>
      <Button look="plain" onClick={Close}>
        {say('Fechar', 'Close')}
      </Button>
    </>
  ) : (
    <Button look="white" onClick={Close}>
      {say('Concluir', 'Done')}
    </Button>
  )
  // A change can also switch the renewal off. With Recurring false, 'changed' therefore falls
  // through to the same message as 'cancelled'.
  if (ended === 'changed' && Subscription.Recurring) {
    // The date and amount come from Subscription, the renewal as it now stands, and EndDate is
    // itself the day of the next charge.
    const day = formatDate(Subscription.EndDate)
    return (
      <GeneralFeedback
        class={css.red}
        picture={picture(Winnings)}
        title={say('Renovação ativa', 'Renewal is on')}
        text={
          <>
            {say(`A ${day} carrega ${shortMoney(Subscription.Amount)}`, `On ${day} it tops up ${shortMoney(Subscription.Amount)}`)}
            {Winnings && (
              <>
                {say(' e ganha ', ' and you get ')}
                {gainTitle(Winnings)}
              </>
            )}
            .
          </>
        }
        footer={footer}
      />
    )
  }
  // The seal needs both a DiscountUntil and a badge. Without a date the badge is left out even if
  // there is one, so the picture doesn't promise a discount that the text leaves unmentioned.
  return (
    <GeneralFeedback
      class={css.red}
      picture={picture((DiscountUntil && Badge?.Winnings) || '')}
      title={say('Renovação desativada', 'Renewal is off')}
      text={
        <>
          {DiscountUntil &&
            say(`Mantém o seu desconto até ${formatDate(DiscountUntil)}. `, `You keep your discount until ${formatDate(DiscountUntil)}. `)}
          {say('Não volta a ser cobrado nada.', 'Nothing more will be charged.')}
        </>
      }
      footer={footer}
    />
  )
}
