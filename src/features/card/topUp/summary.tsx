/*
 * Shows a top-up that is already running: its badge and remaining days, the renewal with the card
 * that pays, and the buttons to change it. The badge has its own block, because it is looked up
 * with a separate call, and starts from what the page already knows so that it needn't wait. The
 * rest is drawn straight from the page. Whoever doesn't own the top-up sees the same state with a
 * notice, but no buttons.
 */
import { MiniCard } from '../../../blocks/MiniCard'
import { CardName } from '../../../blocks/PaymentCard'
import { Seal } from '../../../blocks/Seal'
import * as server from '../../../contracts/endpoints/topUp'
import { addDays, Block, block, countOf, daysBetween, formatDate, say, shortMoney, Source, today } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { RetryIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import css from './TopUp.module.css'
import type { TopUp } from './TopUp'
import { aboutOffer, expiresFirst, payer } from './amount'
import { gainTitle } from './words'

interface BadgesProps {
  subscription: TopUp['Subscription']
  /** This offer may bring another badge from the next renewal on. */
  IsTop5V2: boolean
  /** What the screen knows of the badge already. */
  Winnings?: string
}

/**
 * Looks up the badge of a subscription for the view below. The view reads the answer alone, so it
 * doesn't matter to it which of the two calls has filled it.
 */
class Badges extends Block<BadgesProps> {
  /**
   * The first answer is made from the inputs, so a known discount is drawn at once with its days
   * left. Find then supplies the looked-up answer. A pending badge isn't known beforehand and
   * starts empty.
   */
  GetTopUpBadgeImageById = new Source(this, { Winnings: this.inputs.Winnings ?? '', Winnings_Pending: '' }, () => this.Find())

  /**
   * Find depends on IsTop5V2 and on the subscription's BadgeId, so new inputs call for a new
   * lookup.
   */
  OnParametersChanged() {
    return this.GetTopUpBadgeImageById.refresh()
  }

  /**
   * The two calls answer in different shapes. The first is passed on as it is, including a pending
   * badge; the second gives a list, of which the first entry counts. An empty list becomes '', and
   * the view then shows its plain title without a seal.
   */
  async Find() {
    if (this.inputs.IsTop5V2) return server.TopUp_ResumeContainer_T5V2.GetTopUpBadgeImageById()
    const { List } = await server.TopUp_ResumeContainer.GetTopUpBadgeImageById({ BadgeId: this.inputs.subscription.BadgeId })
    return { Winnings: List[0]?.TopUpBadgeImages.Winnings ?? '', Winnings_Pending: '' }
  }
}

/** What the top-up brings, and for how long. Without a badge the rest stands. */
const TopUp_Discount_Container = block(
  Badges,
  ({
    inputs: {
      subscription: { EndDate },
    },
    GetTopUpBadgeImageById: {
      answer: { Winnings, Winnings_Pending },
    },
  }) => {
    // A new top-up ends 30 days ahead, which fills the bar of 30. EndDate is no longer part of the
    // discount, so the text names the day before: if EndDate is tomorrow, one day is left and it
    // reads until today. A date already past counts as 0, not as a negative number.
    const days = Math.max(0, daysBetween(today(), EndDate)),
      ends = server.isDiscount(Winnings)
    // Seal, days and pending badge appear independently. A gift of money has a seal and a title
    // but no days, because only a discount runs out.
    return (
      <section class={`${css.card} ${css.offer}`}>
        {Winnings && <Seal winnings={Winnings} size={92} />}
        <div>
          <h2>{Winnings ? gainTitle(Winnings) : say('Carregamento feito', 'Topped up')}</h2>
          <p>
            {ends
              ? say('em todas as compras no Brevanta', 'on every purchase at Brevanta')
              : say('Fica no cartão até o usar', 'It stays on your card until you use it')}
          </p>
        </div>
        {ends && (
          <p class={css.days}>
            <progress max="30" value={days} aria-label={say('Dias que faltam', 'Days left')} />
            <b>
              {countOf(days, ['dia', 'dias'], ['day', 'days'])}
              {say(' para aproveitar', ' left')}
            </b>
            <span>
              {say('até', 'until')} {formatDate(addDays(EndDate, -1))}
            </span>
          </p>
        )}
        {Winnings_Pending && (
          <p class={css.pending}>
            <Seal winnings={Winnings_Pending} size={36} />
            <span>
              {gainTitle(Winnings_Pending)}
              {say(', a partir da próxima renovação', ', from the next renewal')}
            </span>
          </p>
        )}
      </section>
    )
  },
)

/**
 * EndDate has two meanings here: with Recurring it is the day of the next charge, and without it
 * the day from which a new top-up is possible. The card row appears only for one's own renewal
 * that is on. A card that is missing or expires too early isn't named as paying; payer takes its
 * place.
 */
export function summary(page: TopUp) {
  const { Subscription, Card, GetTopUp, Badge } = page
  const { Recurring, EndDate } = Subscription
  return (
    <>
      <TopUp_Discount_Container subscription={Subscription} IsTop5V2={GetTopUp.answer.IsTop5V2} Winnings={Badge?.Winnings} />
      <div class={css.rows}>
        <Group title={say('Renovação automática', 'Automatic renewal')}>
          <ListItem
            start={
              <i class={css.sign}>
                <RetryIcon />
              </i>
            }
            title={Recurring ? say('A cada 30\u00A0dias', 'Every 30\u00A0days') : say('Desativada', 'Off')}
            detail={
              Recurring
                ? say(
                    `A próxima é a ${formatDate(EndDate)}. Até lá, não pode fazer outro carregamento.`,
                    `Next on ${formatDate(EndDate)}. Until then, you can’t make another top-up.`,
                  )
                : say(
                    `Não volta a ser cobrado nada. Pode carregar de novo a partir de ${formatDate(EndDate)}.`,
                    `Nothing more will be charged. You can top up again from ${formatDate(EndDate)}.`,
                  )
            }
            end={Recurring && <b class={css.sum}>{shortMoney(Subscription.Amount)}</b>}
          />
          {Recurring &&
            !Subscription.IsOfAnother &&
            (Card && !page.IsCardToExpire ? (
              <ListItem
                start={<MiniCard CardType={Card.CardType} />}
                title={<CardName card={Card} />}
                detail={say('Paga cada carregamento', 'Pays each top-up')}
              />
            ) : (
              payer(page)
            ))}
        </Group>
        {expiresFirst(page)}
        {Subscription.IsOfAnother && (
          <Callout isWarning>
            {say('Apenas o ', 'Only the ')}
            <b>{say('utilizador que efetuou o primeiro carregamento ', 'user who made the first top-up ')}</b>
            {say('pode editar a renovação automática.', 'can change the automatic renewal.')}
          </Callout>
        )}
        {aboutOffer(page)}
      </div>
    </>
  )
}

/**
 * Gives false, and so draws nothing, for a top-up that belongs to another person. The backend
 * refuses such changes as well, so hiding the buttons isn't the only thing that prevents them.
 */
export const summaryFoot = (page: TopUp) =>
  !page.Subscription.IsOfAnother && (
    <Foot>
      {page.Subscription.Recurring ? (
        <>
          <Button onClick={() => page.ChangeRenewal('edit')}>{say('Alterar renovação', 'Change renewal')}</Button>
          <Button
            look="plain"
            onClick={() => {
              // This only opens the sheet. Nothing is cancelled until its own button calls
              // CancelRenovation.
              page.Open = 'cancel'
            }}>
            {say('Desativar renovação', 'Turn renewal off')}
          </Button>
        </>
      ) : (
        <Button onClick={() => page.ChangeRenewal('activate')}>{say('Ativar renovação', 'Turn renewal on')}</Button>
      )}
    </Foot>
  )
