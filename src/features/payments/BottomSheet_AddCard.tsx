/*
 * Offers the kinds of card that can be added, and leads each to its own screen. The inputs decide
 * both what the sheet shows and what the next screen is told: `CardKUPaymentId` changes the meal
 * card's wording and travels along, while `HasNFCCapabilities` decides whether the NFC row is
 * there at all. Nothing is added here; the sheet keeps no state, and the caller holds `isOpen`.
 */
import type { ComponentChildren } from 'preact'
import { MiniCard } from '../../blocks/MiniCard'
import { Block, block, type Long, say } from '../../runtime'
import { NextIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { Sheet } from '../../ui/Sheet'

interface AddCardProps {
  isOpen: boolean
  OnClose(): unknown
  /**
   * Not used by the sheet itself: it goes on unchanged to the bank card's screen, together with
   * `SubscriptionId`.
   */
  ComesFromGazetor: boolean
  SubscriptionId: Long
  /** The meal card that a new one replaces. */
  CardKUPaymentId: string
  HasNFCCards: boolean
  /** The phone's wallet takes cards. */
  HasNFCCapabilities: boolean
}

class AddCard extends Block<AddCardProps> {
  AddBankCard() {
    const { ComesFromGazetor, SubscriptionId } = this.inputs
    return this.go('NewPaymentMethod_Adyen', { ComesFromGazetor, SubscriptionId })
  }
  AddMealCard() {
    return this.go('NewPaymentMethod_Ku', { CardKUPaymentId: this.inputs.CardKUPaymentId })
  }
  /**
   * The next screen asks the opposite question, hence the negation: with `HasNFCCards` false,
   * `IsFirstNFCCard` is true.
   */
  AddNFCCard() {
    return this.go('NewPaymentMethod_NFC', { IsFirstNFCCard: !this.inputs.HasNFCCards })
  }
}

const row = (sign: ComponentChildren, title: string, detail: string, onClick: () => unknown) => (
  <li>
    <ListItem start={sign} title={title} detail={detail} end={<NextIcon size={20} />} onClick={onClick} />
  </li>
)

/** The kinds of card that can be added. */
export const BottomSheet_AddCard = block(
  AddCard,
  ({ inputs: { isOpen, OnClose, CardKUPaymentId, HasNFCCapabilities }, AddBankCard, AddMealCard, AddNFCCard }) => (
    <Sheet isOpen={isOpen} OnClose={OnClose} title={say('Adicionar Cartão', 'Add card')}>
      <ul>
        {row(<MiniCard />, say('Cartão bancário', 'Bank card'), say('Débito ou crédito', 'Debit or credit'), AddBankCard)}
        {row(
          <MiniCard look="food" />,
          say('Cartão Kú Refeição', 'Kú meal card'),
          CardKUPaymentId ? say('Trocar o que tem agora', 'Replace the one you have') : say('Para alimentação', 'For food'),
          AddMealCard,
        )}
        {HasNFCCapabilities &&
          row(
            <MiniCard look="tap" />,
            say('Cartão NFC', 'NFC card'),
            say('Pague encostando o telemóvel', 'Pay by tapping your phone'),
            AddNFCCard,
          )}
      </ul>
    </Sheet>
  ),
)
