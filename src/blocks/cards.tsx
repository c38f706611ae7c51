import type { ComponentChildren } from 'preact'
import { formatMoney, say } from '../runtime'
import { initialOf } from '../services/plainText'
import css from './cards.module.css'
import { CardIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'
import { Digits } from '../ui/Words'
import { MiniCard } from './MiniCard'

export const CustomCard = ({ children }: { children: ComponentChildren }) => <section class={css.card}>{children}</section>

export const BordedContent = ({ children }: { children: ComponentChildren }) => <section class={css.bordered}>{children}</section>

/** The cardholder's picture, or the first letter of the name. */
export const UserAvatar = ({ name, picture }: { name: string; picture?: string }) => (
  <span class={css.avatar} aria-hidden="true">
    {picture ? <ImageControl src={picture}>{initialOf(name)}</ImageControl> : initialOf(name)}
  </span>
)

/** A picture and a text on whatever ground it stands. */
const BannerHighlightedImgText = ({ img, text, onClick }: { img: ComponentChildren; text: ComponentChildren; onClick?(): unknown }) => (
  <button type="button" class={css.banner} onClick={onClick}>
    {img}
    <div>{text}</div>
  </button>
)

const toPayWithTheApp = {
  card: () => say('Adicione um cartão e pague ao mostrar o código.', 'Add a card and pay by showing the code.'),
  choice: () => say('Escolha um cartão e pague ao mostrar o código.', 'Choose a card and pay by showing the code.'),
  service: () => say('Está desligado. Ligue-o e pague ao mostrar o código.', 'It’s turned off. Turn it on and pay by showing the code.'),
}

/** Invites to the chain's pay service, and says what is missing for it. */
export const BannerBPay = ({ missing, onClick }: { missing: keyof typeof toPayWithTheApp; onClick(): unknown }) => (
  <BannerHighlightedImgText
    onClick={onClick}
    img={<CardIcon size={32} />}
    text={
      <>
        <b>{say('Pagar com a app', 'Pay with the app')}</b>
        <br />
        {toPayWithTheApp[missing]()}
      </>
    }
  />
)

interface PaymentItemCardProps {
  /** The pay service charges a bank card. */
  UseBrvPay: boolean
  /** The meal card pays what it can. */
  UseFoodCard: boolean
  /** The last four digits of the bank card, and what the cardholder calls it. */
  CardNumber?: string
  Alias?: string
  CardType?: string
  FoodCardBalance?: number
  /** What the pay service does with the bank card, or why it can't. */
  detail?: string
  /** What a tap on the bank card does: it changes the card. */
  action?: string
  onClick?(): unknown
}

/** What the purchase is charged to. */
export const PaymentItemCard = ({
  UseBrvPay,
  UseFoodCard,
  CardNumber,
  Alias,
  CardType,
  FoodCardBalance,
  detail = say('Paga ao mostrar o código', 'Pays when you show the code'),
  action = say('Alterar', 'Change'),
  onClick,
}: PaymentItemCardProps) => (
  <>
    {UseBrvPay && (
      <button type="button" class={css.payment} onClick={onClick}>
        <MiniCard CardType={CardType} />
        <span>
          {Alias || say('Cartão', 'Card')} {CardNumber && <span aria-hidden="true">{'••••\u00A0'}</span>}
          {CardNumber && <Digits>{CardNumber}</Digits>}
          <small>{detail}</small>
        </span>
        <b>{action}</b>
      </button>
    )}
    {UseFoodCard && (
      <div class={css.payment}>
        <MiniCard look="food" />
        <span>
          {say('Cartão refeição', 'Meal card')}
          <small>{say('Paga primeiro a alimentação', 'Pays for food first')}</small>
        </span>
        {FoodCardBalance !== undefined && <b>{formatMoney(FoodCardBalance)}</b>}
      </div>
    )}
  </>
)
