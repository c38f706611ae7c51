/*
 * Draws the panel on which an amount is chosen and the button beneath it, for a first top-up as
 * well as for changing a renewal. Each function reads the page object it is given and keeps
 * nothing itself; a tap or a slide calls a handler of the page or sets one of its fields. The
 * slider, the step buttons and the figure between them all show the page's Amount, which is
 * already held between Least and Most. The page's Task decides the wording, whether the renewal
 * switch appears and when the button below can be tapped.
 */
import { MiniCard } from '../../../blocks/MiniCard'
import { PayWithCard } from '../../../blocks/PayWithCard'
import { Seal } from '../../../blocks/Seal'
import { TopUpPayment } from '../../../contracts/endpoints/payments'
import { formatDate, say, shortMoney } from '../../../runtime'
import { GetMessage } from '../../../services/messages'
import { Button, IconButton } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Switch } from '../../../ui/fields'
import { readOn } from '../../../ui/focus'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { MinusIcon, PlusIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import css from './TopUp.module.css'
import type { TopUp } from './TopUp'
import { Gain, gainTitle } from './words'

/** Where an amount stands on the slider, from 0 to 1. */
const shareOf = (amount: number, { Least, Most }: TopUp['Offer']) => (amount - Least) / (Most - Least)

/**
 * Shared by the slider and the two buttons, so both move by the same amount. A button's result is
 * also held within the offer: with Least at 10, a tap on minus at 12 gives 10, not 7.
 */
const step = 5

/** Beside the amount, for who can't move the slider. At its end a button keeps the focus. */
const stepButton = ({ Amount, Offer: { Least, Most }, RangeSliderOnValueChange }: TopUp, by: number) => (
  <IconButton
    label={
      by < 0 ? say(`Menos ${shortMoney(step)}`, `${shortMoney(step)} less`) : say(`Mais ${shortMoney(step)}`, `${shortMoney(step)} more`)
    }
    aria-disabled={by < 0 ? Amount <= Least : Amount >= Most}
    onClick={() => RangeSliderOnValueChange(Math.min(Math.max(Amount + by, Least), Most))}>
    {by < 0 ? <MinusIcon size={20} /> : <PlusIcon size={20} />}
  </IconButton>
)

/** The amount, with a seal at each step from which on it brings more. */
function slider(page: TopUp) {
  // Places on the track are shares of the range: with Least 10 and Most 210, an amount of 60
  // stands at (60 - 10) / (210 - 10) = 0.25. Most has to be greater than Least, as their
  // difference is the divisor.
  const { Amount, Offer } = page
  const { Badges, Least, Most } = Offer
  // With two badges or more, the figures under the seals serve as the scale; with fewer, the two
  // ends are written out instead. All of these are hidden from screen readers, which hear the
  // amount from the slider's own value text.
  return (
    <div class={css.slider} style={{ '--at': shareOf(Amount, Offer) }}>
      {Badges.length < 2 && (
        <p aria-hidden="true">
          <span>{shortMoney(Least)}</span>
          <span>{shortMoney(Most)}</span>
        </p>
      )}
      {Badges.map(({ Id, Start, Winnings }) => (
        <div key={Id} aria-hidden="true" style={{ '--mark': shareOf(Start, Offer) }} data-reached={Amount >= Start}>
          <Seal winnings={Winnings} size={Badges.length > 1 ? 36 : 46} />
          <small>{Badges.length < 2 ? shortMoney(Start) : Start}</small>
        </div>
      ))}
      <input
        id="amount"
        type="range"
        min={Least}
        max={Most}
        step={step}
        value={Amount}
        aria-valuetext={shortMoney(Amount)}
        onFocus={() => {
          // Turns off the live announcement of the figure above, which would otherwise be read out
          // along with the slider's own value.
          page.IsAtSlider = true
        }}
        onBlur={() => {
          // Away from the slider the figure is announced again, since the step buttons don't say
          // the new amount themselves.
          page.IsAtSlider = false
        }}
        onPointerDown={page.RangeSliderOnTouch}
        onPointerCancel={page.RangeSliderOnScroll}
        onInput={event => page.RangeSliderOnValueChange(event.currentTarget.valueAsNumber)}
      />
    </div>
  )
}

/** What the chosen amount brings; where it brings nothing, from when on it would. */
function gain({ Winnings, Offer: { Badges } }: TopUp) {
  // The order matters: winnings already reached come first, then the first badge as a goal, then
  // plain words for an offer without badges.
  if (Winnings) return <Gain winnings={Winnings} />
  const [first] = Badges
  // With badges starting at 50 and 100 and an amount of 30 that brings nothing, this names 50, so
  // the first badge has to be the lowest.
  if (first)
    return (
      <>
        {say('Com ', 'With ')}
        <b>{shortMoney(first.Start)}</b>
        {say(' ou mais ganha ', ' or more you get ')}
        {gainTitle(first.Winnings)}.
      </>
    )
  return <>{say('Fica no cartão, pronto para gastar.', 'It stays on your card, ready to spend.')}</>
}

/** Nobody should find out at the till that the last renewal wasn't made. */
function refused({
  GetTopUp: {
    answer: {
      RefusedRenewal: { Amount, EndDate },
    },
  },
}: TopUp) {
  // An amount of 0 means there is no refused renewal to tell of. The comparison yields false,
  // which draws nothing, whereas a bare 0 would be printed.
  return (
    Amount > 0 && (
      <Callout isWarning>
        {say('A renovação de ', 'Your bank card didn’t pay the renewal of ')}
        <b>{say(`${shortMoney(Amount)} a ${formatDate(EndDate)}`, `${shortMoney(Amount)} on ${formatDate(EndDate)}`)}</b>
        {say(' não foi paga pelo cartão bancário. Não foi cobrado nada.', '. Nothing was charged.')}
      </Callout>
    )
  )
}

/** The card that pays, or the way to one that does. */
export function payer(page: TopUp) {
  // This part loads separately from the top-up itself, so the amount can already be chosen while
  // the cards are on their way or have failed.
  const { isReady, status, answer } = page.GetPaymentMethods
  if (isReady)
    return (
      <PayWithCard
        cards={answer}
        calls={TopUpPayment}
        OnChoose={() => {
          // Only marks the sheet as open; the page closes it again once a changed card has been
          // read back.
          page.Open = 'selectCard'
        }}
        OnAddCard={page.AdicionarCartaoBancarioOnClick}
        OnActivated={page.ActivatedBrevantaPay}
        OnRetry={() => page.GetPaymentMethods.refresh()}
      />
    )
  // The whole row is the retry button, and it asks for the cards alone, leaving the chosen amount
  // as it is.
  if (status === 'failed')
    return (
      <ListItem
        start={<MiniCard look="old" />}
        title={say('Os seus cartões não responderam', 'We couldn’t load your cards')}
        detail={GetMessage('TryAgainText')}
        onClick={() => page.GetPaymentMethods.refresh()}
      />
    )
  // Fixed sample text that gives the row its shape while loading; none of it comes from the
  // cardholder's cards.
  return (
    <EasyPlaceholder>
      <ListItem title="Dia a dia •••• 4417" detail="Válido até 09-2029" />
    </EasyPlaceholder>
  )
}

/** Nobody should lose a renewal, and its discount, to a date on the card. */
export const expiresFirst = ({ IsCardToExpire, GetPaymentMethods }: TopUp) =>
  IsCardToExpire && (
    <Callout isWarning>
      {GetPaymentMethods.answer.ActiveCard.isExpired
        ? say('Este cartão expirou. ', 'This card has expired. ')
        : say('Este cartão expira antes da próxima renovação. ', 'This card expires before the next renewal. ')}
      {say('Escolha outro, ou a renovação não será paga.', 'Choose another one, or the renewal won’t be paid.')}
    </Callout>
  )

export const aboutOffer = (page: TopUp) => (
  <Button
    look="plain"
    onClick={() => {
      // Shares one field with the other sheets, so opening this one replaces whichever was open.
      page.Open = 'terms'
    }}>
    {page.Offer.Badges.length ? say('Saber mais sobre a oferta', 'More about the offer') : say('Saber mais', 'Find out more')}
  </Button>
)

/**
 * The renewal switch is left out while activating, because confirming then books a renewal
 * whatever the switch says.
 */
export const amountPanel = (page: TopUp) => (
  <>
    <section class={css.card}>
      <label for="amount" ref={page.Task === 'load' ? undefined : readOn}>
        {page.Task === 'load'
          ? say('Quanto quer carregar?', 'How much would you like to top up?')
          : say('Quanto quer carregar de cada vez?', 'How much would you like to top up each time?')}
      </label>
      <div class={css.amount}>
        {stepButton(page, -step)}
        <output for="amount" aria-live={page.IsAtSlider ? 'off' : 'polite'} style={{ '--length': shortMoney(page.Amount).length }}>
          {shortMoney(page.Amount)}
        </output>
        {stepButton(page, step)}
      </div>
      {slider(page)}
      <p class={css.gain}>{gain(page)}</p>
    </section>
    <div class={css.rows}>
      {refused(page)}
      <Group>
        {page.Task !== 'activate' && (
          <Switch
            label={say('Renovar a cada 30\u00A0dias', 'Renew every 30\u00A0days')}
            detail={say('Pode desativar quando quiser', 'Turn it off whenever you like')}
            isOn={page.IsRecurrent}
            onClick={page.SwitchIsRecurrentOnChange}
          />
        )}
        {payer(page)}
      </Group>
      {expiresFirst(page)}
      {aboutOffer(page)}
    </div>
  </>
)

/** Names what the tap leads to. Without a card that pays, now or at the next renewal, the line above says what to do. */
export function amountFoot({ Task, Amount, IsRecurrent, Card, Subscription, OpenConfirmation }: TopUp) {
  // A first top-up is paid at once, so it needs a card whether or not it is to renew.
  if (Task === 'load')
    return (
      <Foot>
        <Button disabled={!Card} onClick={OpenConfirmation}>
          {say('Carregar', 'Top up')} {shortMoney(Amount)}
        </Button>
      </Foot>
    )
  // The day on which the current top-up ends, named as the day of the next payment. isOn follows
  // the same rule by which the page books the renewal on confirming.
  const day = formatDate(Subscription.EndDate),
    isOn = Task === 'activate' || IsRecurrent
  // Ending a renewal charges nothing, so it must stay possible without a card: in an edit with the
  // switch off, isOn is false and the button works even when Card is undefined.
  return (
    <Foot>
      <Button disabled={isOn && !Card} onClick={OpenConfirmation}>
        {Task === 'activate'
          ? say('Ativar renovação', 'Turn renewal on')
          : IsRecurrent
            ? say(`Carregar ${shortMoney(Amount)} a ${day}`, `Top up ${shortMoney(Amount)} on ${day}`)
            : say('Desativar renovação', 'Turn renewal off')}
      </Button>
    </Foot>
  )
}
