/*
 * Shows which bank card pays and lets the cardholder change it, in two blocks that the page joins.
 * `PayWithCard` is the line: it turns the state of the cards into one sentence and one action.
 * `ChooseCard` is the sheet that `OnChoose` is meant to open. Neither keeps the cards: after a
 * successful call they tell the page through `OnActivated` or `OnCardChanged`, and the new state
 * comes back as `cards`.
 */
import type { ComponentChildren } from 'preact'
import type { CardsToPayWith, PaymentCalls } from '../contracts/endpoints/payments'
import { Block, block, say } from '../runtime'
import { SnackBar } from '../services/messages'
import { CheckMark } from '../ui/CheckMark'
import { PlusIcon } from '../ui/icons'
import { Sheet } from '../ui/Sheet'
import { MiniCard } from './MiniCard'
import { CardName, cardLook, validity, type PaymentCard } from './PaymentCard'
import { isMealCard } from '../contracts/records/CreditCardPlugin_CS'
import css from './PayWithCard.module.css'

const failed = () => SnackBar(say('Não foi possível alterar. Tente novamente.', 'That couldn’t be changed. Please try again.'))

interface PayWithCardProps {
  cards: CardsToPayWith
  calls: Pick<PaymentCalls, 'SetCustomerPreferences'>
  /** Another card is to pay: open `ChooseCard`. */
  OnChoose(): unknown
  /** There is none yet: open the card form. */
  OnAddCard(): unknown
  /** The pay service is switched on now: read the cards again. */
  OnActivated(): unknown
  /** It didn't answer a moment ago: ask again. */
  OnRetry(): Promise<unknown>
}

class PayWithCardLogic extends Block<PayWithCardProps> {
  Activate() {
    return this.busy(async () => {
      const { calls, cards, OnActivated } = this.inputs
      // The meal card preference goes back as it was read, so that turning the service on doesn't
      // change it.
      const { Success } = await calls.SetCustomerPreferences({ IsActive: true, IfPossibleUseCardFood: cards.IfPossibleUseFoodCard })
      // `OnActivated` is skipped, so the line goes on offering to turn the service on.
      if (!Success) return failed()
      await OnActivated()
    })
  }

  Retry() {
    return this.busy(this.inputs.OnRetry)
  }
}

/** The line that says which bank card pays, and changes it; where none can, it leads to one that does. */
export const PayWithCard = block(PayWithCardLogic, ({ inputs, Activate, Retry }) => {
  const {
    cards: { PaymentMethodsList, CustomerPreferences, ActiveCard, CanBrevantaPay },
    OnChoose,
    OnAddCard,
  } = inputs
  // The states below differ only in these five values. The first condition that holds decides, so
  // their order matters.
  const line = (sign: ComponentChildren, title: ComponentChildren, detail: ComponentChildren, action: string, onClick: () => unknown) => (
    <button type="button" class={css.line} onClick={onClick}>
      {sign}
      <span>
        {title}
        {detail && <small>{detail}</small>}
      </span>
      <b>{action}</b>
    </button>
  )
  // `every` is also true of an empty list, so having no cards and having only meal cards both lead
  // to the card form.
  if (PaymentMethodsList.every(isMealCard))
    return line(<MiniCard />, say('Cartão', 'Card'), say('Ainda não tem nenhum', 'You have none yet'), say('Adicionar', 'Add'), OnAddCard)
  if (!CustomerPreferences.IsActive)
    return line(
      <MiniCard />,
      say('Pagar com a app', 'Pay with the app'),
      say('Está desligado', 'It is turned off'),
      say('Ligar', 'Turn on'),
      Activate,
    )
  if (!ActiveCard.PaymentMethodId)
    return line(<MiniCard />, say('Cartão', 'Card'), say('Nenhum escolhido', 'None chosen'), say('Escolher', 'Choose'), OnChoose)
  const sign = <MiniCard look={cardLook(ActiveCard)} CardType={ActiveCard.CardType} />,
    name = <CardName card={ActiveCard} />
  // An expired card gets "Change" even when paying isn't possible, because asking again wouldn't
  // renew it. "Try again" is left for a card that is still valid while `CanBrevantaPay` is false.
  return CanBrevantaPay || ActiveCard.isExpired
    ? line(sign, name, validity(ActiveCard), say('Alterar', 'Change'), OnChoose)
    : line(sign, name, say('Sem resposta', 'No answer'), say('Tentar novamente', 'Try again'), Retry)
})

interface ChooseCardProps {
  isOpen: boolean
  cards: PaymentCard[]
  calls: Pick<PaymentCalls, 'Card_PatchList'>
  OnClose(): unknown
  /** Another card pays now: read the cards again, and close the sheet. */
  OnCardChanged(): unknown
  OnAddCard(): unknown
}

class ChooseCardLogic extends Block<ChooseCardProps> {
  Choose({ PaymentMethodId, Alias, IsActive }: PaymentCard) {
    const { cards, calls, OnClose, OnCardChanged } = this.inputs
    // The card that pays already needs no call: the sheet just closes, and the page isn't asked to
    // read the cards again.
    if (IsActive) return OnClose()
    return this.busy(async () => {
      // The patch names only the card that is to pay, and no entry turns the former one off. The
      // list beside it is the full one, with the meal cards that the sheet leaves out.
      const { IsSuccess } = await calls.Card_PatchList({
        PatchList: [{ PaymentMethodId, Alias, IsActive: true }],
        PaymentMethodsList_: cards,
      })
      // The sheet stays open after a failure, so another card can be tapped at once.
      if (!IsSuccess) return failed()
      // Awaited within `busy`, so the work also covers the page's new reading of the cards, if it
      // returns a promise for it.
      await OnCardChanged()
    })
  }
}

/** The sheet in which another bank card is chosen to pay with, or a new one begun. */
export const ChooseCard = block(ChooseCardLogic, ({ inputs: { isOpen, cards, OnClose, OnAddCard }, isBusy, Choose }) => (
  <Sheet title={say('Escolher cartão', 'Choose a card')} isOpen={isOpen} OnClose={OnClose}>
    <p class={css.reach}>
      {say(
        'O cartão que escolher passa a pagar também na caixa e nos carregamentos automáticos.',
        'The card you choose will also pay at the till and for automatic top-ups.',
      )}
    </p>
    <div class={css.cards} role="radiogroup" aria-label={say('Cartões', 'Cards')} aria-busy={isBusy}>
      {cards
        .filter(card => !isMealCard(card))
        .map(card => (
          <button
            key={card.PaymentMethodId}
            type="button"
            role="radio"
            aria-checked={card.IsActive}
            disabled={card.isExpired}
            class={css.line}
            onClick={() => Choose(card)}>
            <MiniCard look={cardLook(card)} CardType={card.CardType} />
            <span>
              <CardName card={card} />
              <small>{validity(card)}</small>
            </span>
            <CheckMark />
          </button>
        ))}
    </div>
    <button type="button" class={css.line} onClick={OnAddCard}>
      <i class={css.add}>
        <PlusIcon size={18} />
      </i>
      <span>{say('Adicionar cartão', 'Add card')}</span>
    </button>
  </Sheet>
))
