import type { ComponentChildren } from 'preact'
import { isMealCard } from '../contracts/records/CreditCardPlugin_CS'
import type { PaymentMethodDTS_ResponseRec } from '../contracts/records/CreditCardPlugin_IS'
import { type Of, onOneLine, say } from '../runtime'
import { Digits } from '../ui/Words'
import { ContactlessIcon, schemeMark, type CardLook } from './MiniCard'
import looks from './MiniCard.module.css'
import css from './PaymentCard.module.css'

export type PaymentCard = Of<typeof PaymentMethodDTS_ResponseRec>

/** What the cardholder calls it, or what it is. */
export const cardTitle = (card: PaymentCard) =>
  card.Alias || (isMealCard(card) ? say('Cartão Kú Refeição', 'Kú meal card') : say('Cartão', 'Card'))

/** The last digits, which a screen reader says without the dots. */
export const LastDigits = ({ children }: { children: string }) => (
  <span class={css.digits}>
    <span aria-hidden="true">•••• </span>
    <Digits>{children}</Digits>
  </span>
)

/** "Dia a dia •••• 4417" */
export const CardName = ({ card }: { card: PaymentCard }) => (
  <>
    <span class={css.name}>{cardTitle(card)}</span> <LastDigits>{card.CardNumber}</LastDigits>
  </>
)

/** Until when it pays. One that has expired explains by it why nothing can be paid. */
export function validity({ CardValidity, isExpired }: PaymentCard) {
  const month = onOneLine(CardValidity)
  if (!month) return
  return isExpired ? (
    <strong class={css.expired}>{say(`Expirou em ${month}`, `Expired in ${month}`)}</strong>
  ) : (
    say(`Válido até ${month}`, `Valid until ${month}`)
  )
}

export const cardLook = (card: PaymentCard): CardLook => (card.isExpired ? 'old' : isMealCard(card) ? 'food' : 'bank')

export const Chip = () => (
  <svg width="42" height="32" viewBox="0 0 42 32" aria-hidden="true">
    <rect width="42" height="32" rx="7" fill="#F6C445" />
    <path d="M0 11h13v10H0M42 11H29v10h13M13 0v32M29 0v32" fill="none" stroke="#C98A1B" stroke-width="1.5" />
  </svg>
)

/** Plastic in its own size, with whatever stands on it: a card's data, or the fields in which they are typed. */
export const Plastic = ({ look = 'bank', children }: { look?: CardLook; children: ComponentChildren }) => (
  <div class={`${css.plastic} ${looks[look]}`}>{children}</div>
)

/** A card in full, as it pays. */
export const PlasticCard = ({ card, look = cardLook(card) }: { card: PaymentCard; look?: CardLook }) => (
  <Plastic look={look}>
    <div class={css.front}>
      <div>
        <b>{cardTitle(card)}</b>
        <ContactlessIcon size={28} />
      </div>
      <div>
        <Chip />
        {schemeMark(card.CardType)}
      </div>
      <div>
        <LastDigits>{card.CardNumber}</LastDigits>
        {card.CardValidity && (
          <small>
            {card.isExpired ? say('Expirou em', 'Expired in') : say('Válido até', 'Valid until')}
            <b>{card.CardValidity}</b>
          </small>
        )}
      </div>
    </div>
  </Plastic>
)
