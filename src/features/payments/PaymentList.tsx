/*
 * Draws the card list, its loading placeholder, the row that scans a purchase and the list for
 * editing. None of them keeps state or calls the server: cards, names and balance come in as
 * props, and taps and typing go out through callbacks to the page that owns them. PaymentList and
 * EditCards both rely on object identity, the one to leave the preferred card out of the rows, the
 * other to find the wallet's cards.
 */
import type { ComponentChildren } from 'preact'
import { BrevantaPayTag } from '../../blocks/labels'
import { MiniCard } from '../../blocks/MiniCard'
import { CardName, cardLook, cardTitle, LastDigits, PlasticCard, validity, type PaymentCard } from '../../blocks/PaymentCard'
import { longestCardName } from '../../contracts/endpoints/payments'
import { isMealCard } from '../../contracts/records/CreditCardPlugin_CS'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { formatMoney, say } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button, IconButton } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { closeKeyboard } from '../../ui/fields'
import { typeHere } from '../../ui/focus'
import { InfoIcon, PlusIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { DeleteIcon, QrIcon } from '../../ui/moreIcons'
import { EmptyState } from '../../ui/states'
import { spelt } from '../../ui/Words'
import css from './PaymentCardList.module.css'

interface PaymentListProps {
  methods: PaymentCard[]
  /** What is left on the meal card, once that is known. */
  balance?: number
  /** The cards that the phone's wallet keeps. */
  wallet: PaymentCard[]
  /** The pay service is off: no card pays at the till. */
  isSwitchedOff: boolean
  OnPreferences(): unknown
  OnAddCardClickEvent(): unknown
  ToogleInfoClick(): unknown
  OnPrefer(card: PaymentCard): unknown
  OnDelete(card: PaymentCard): unknown
  Operation_SetPreferentialNFCCard(card: PaymentCard): unknown
}

/**
 * The placeholder draws the real PlasticCard with this card, so that it takes up much the same
 * shape as the loaded list.
 */
const example = PaymentMethodDTS_ResponseRec({ Alias: 'Dia a dia', CardNumber: '0000', CardValidity: '00-0000' })

export const PaymentListSkeleton = () => (
  <EasyPlaceholder>
    <div class={css.title}>
      <h2>Cartão Preferencial</h2>
    </div>
    <PlasticCard card={example} />
    <ListItem start={<MiniCard />} title="Dia a dia •••• 0000" detail="Válido até" />
  </EasyPlaceholder>
)

const Sign = ({ children }: { children: ComponentChildren }) => <i class={css.sign}>{children}</i>

/**
 * The button shows just an icon and may stand in several rows, so the label names the card and its
 * number to tell them apart for whoever hears it read.
 */
const deleteLabel = (card: PaymentCard) =>
  say(`Apagar ${cardTitle(card)}, ${spelt(card.CardNumber)}`, `Delete ${cardTitle(card)}, ${spelt(card.CardNumber)}`)

const DeleteButton = ({ card, onClick }: { card: PaymentCard; onClick(): unknown }) => (
  <IconButton label={deleteLabel(card)} onClick={onClick}>
    <DeleteIcon />
  </IconButton>
)

/** The one that pays in full, the others as rows. */
export function PaymentList({
  methods,
  balance,
  wallet,
  isSwitchedOff,
  OnPreferences,
  OnAddCardClickEvent,
  ToogleInfoClick,
  OnPrefer,
  OnDelete,
  Operation_SetPreferentialNFCCard,
}: PaymentListProps) {
  // The first active card counts. With none active, preferred is undefined: the whole upper block
  // falls away, along with its notice that paying is off, and the cards all go into the rows.
  const preferred = methods.find(({ IsActive }) => IsActive)
  // Meal cards are sorted out first, then expired cards, and what remains can be preferred by a
  // tap. In another order an expired meal card would get a delete button, or a valid one would be
  // offered as the card to pay with.
  const row = (card: PaymentCard) => {
    const shown = { start: <MiniCard look={cardLook(card)} CardType={card.CardType} />, title: <CardName card={card} /> }
    if (isMealCard(card))
      return (
        <ListItem
          {...shown}
          detail={card.isExpired ? validity(card) : say('Para alimentação', 'For food')}
          end={balance !== undefined && <b>{formatMoney(balance)}</b>}
          // Whether it pays for food is chosen there.
          onClick={card.isExpired ? undefined : OnPreferences}
        />
      )
    if (card.isExpired)
      return <ListItem {...shown} detail={validity(card)} end={<DeleteButton card={card} onClick={() => OnDelete(card)} />} />
    return <ListItem {...shown} detail={say('Tocar para pagar com este', 'Tap to pay with this one')} onClick={() => OnPrefer(card)} />
  }
  // Wallet cards count too: with no methods but one wallet card the rows are drawn, without the
  // preferred block.
  if (!methods.length && !wallet.length)
    return (
      <EmptyState
        picture="/art/help/pay.svg"
        title={say('Pague sem tirar a carteira', 'Pay without your wallet')}
        text={say('Adicione um cartão e pague ao mostrar o código na caixa.', 'Add a card and pay by showing your code at the till.')}>
        <Button look="soft" onClick={OnAddCardClickEvent}>
          <PlusIcon />
          {say('Adicionar Cartão', 'Add card')}
        </Button>
      </EmptyState>
    )
  // preferred is one of methods, so comparing objects takes just that card out of the rows; a
  // second active card would still get its own row.
  return (
    <>
      {preferred && (
        <>
          <div class={css.title}>
            <h2>{say('Cartão Preferencial', 'Preferred card')}</h2>
            <IconButton label={say('O que é o cartão preferencial', 'What the preferred card is')} onClick={ToogleInfoClick}>
              <InfoIcon size={20} />
            </IconButton>
            <BrevantaPayTag />
          </div>
          <PlasticCard card={preferred} />
          {isSwitchedOff && (
            <div class={css.off}>
              <Callout>
                {say('Pagar com a app está desligado.', 'Paying with the app is turned off.')}{' '}
                <Button look="plain" onClick={OnPreferences}>
                  {say('Ligar', 'Turn on')}
                </Button>
              </Callout>
            </div>
          )}
        </>
      )}
      <ul class={css.rows} aria-label={say('Outros cartões', 'Other cards')}>
        {methods
          .filter(card => card !== preferred)
          .map(card => (
            <li key={card.PaymentMethodId}>{row(card)}</li>
          ))}
        {wallet.map(card => (
          <li key={card.PaymentMethodId}>
            <ListItem
              start={<MiniCard look="tap" />}
              title={<CardName card={card} />}
              detail={say('Cartão NFC, paga por aproximação', 'NFC card, pays contactless')}
              onClick={() => Operation_SetPreferentialNFCCard(card)}
            />
          </li>
        ))}
        <li>
          <ListItem
            start={
              <Sign>
                <PlusIcon size={18} />
              </Sign>
            }
            title={say('Adicionar Cartão', 'Add card')}
            onClick={OnAddCardClickEvent}
          />
        </li>
      </ul>
    </>
  )
}

/**
 * Stands outside PaymentList so that the page can offer it below the list, the placeholder and the
 * failure notice alike.
 */
export const ScanPurchase = ({ onClick }: { onClick(): unknown }) => (
  <div class={css.scan}>
    <ListItem
      start={
        <Sign>
          <QrIcon size={18} />
        </Sign>
      }
      title={say('Ler o QR Code da compra', 'Scan the QR code of your purchase')}
      detail={say('Para pagar a um comerciante', 'To pay a merchant')}
      onClick={onClick}
    />
  </div>
)

/**
 * The entries of fixed must be the very objects found in cards, since they are looked up with
 * includes. names is keyed by PaymentMethodId and holds what is being typed, not what is saved.
 */
interface EditCardsProps {
  cards: PaymentCard[]
  /** These keep the names that their issuers gave them. */
  fixed: PaymentCard[]
  names: Record<string, string>
  OnRename(id: string, name: string): unknown
  OnDelete(card: PaymentCard): unknown
}

/** Names and deletes cards. */
export function EditCards({ cards, fixed, names, OnRename, OnDelete }: EditCardsProps) {
  // Meal cards and fixed cards show their title as plain text in place of a field, but can be
  // deleted like the rest.
  const hasName = (card: PaymentCard) => !isMealCard(card) && !fixed.includes(card)
  // The first card with a field gets the typeHere ref, and that needn't be the first row: a meal
  // card at the top is passed over.
  const first = cards.find(hasName)
  // A name that would grow too long is refused whole: half a pasted word names nothing. One that came too long still gets shorter.
  const type = (field: HTMLInputElement, id: string) => {
    // The bound is the larger of the limit and the present length. Were the limit 20 and the name
    // 25 long, 24 characters would be taken and 26 refused; once the name is 24 long, 25 is
    // refused too. A card without an entry in names counts as 0, which leaves the plain limit.
    if (field.value.length > Math.max(longestCardName, names[id]?.length ?? 0)) {
      SnackBar(say(`O nome tem no máximo ${longestCardName} caracteres.`, `The name has at most ${longestCardName} characters.`))
      // A refusal leaves names as they were, so the surplus text has to be taken out of the field
      // here. Setting the value from code fires no input event, so this doesn't call type again.
      field.value = names[id]!
    }
    // After a refusal this passes on the old name, which changes nothing.
    return OnRename(id, field.value)
  }
  return (
    <section>
      <h2 class={css.editing}>{say('Os seus cartões', 'Your cards')}</h2>
      <p class={css.lead}>
        {say(`Um nome por cartão, até ${longestCardName} caracteres.`, `One name per card, up to ${longestCardName} characters.`)}
      </p>
      <ul class={css.rows}>
        {cards.map(card => {
          const { PaymentMethodId: id, CardNumber } = card
          return (
            <li key={id} class={css.edit}>
              <MiniCard look={fixed.includes(card) ? 'tap' : cardLook(card)} CardType={card.CardType} />
              {hasName(card) ? (
                <input
                  ref={card === first ? typeHere : undefined}
                  value={names[id]}
                  autocomplete="off"
                  enterkeyhint="done"
                  onKeyDown={closeKeyboard}
                  aria-label={say(`Nome do cartão ${spelt(CardNumber)}`, `Name of card ${spelt(CardNumber)}`)}
                  onInput={event => type(event.currentTarget, id)}
                />
              ) : (
                <b>{cardTitle(card)}</b>
              )}
              <div>
                <LastDigits>{CardNumber}</LastDigits>
                <DeleteButton card={card} onClick={() => OnDelete(card)} />
              </div>
            </li>
          )
        })}
      </ul>
    </section>
  )
}
