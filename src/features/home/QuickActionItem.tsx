/*
 * Draws one quick action as a button with an icon and a name in the user's language. The home
 * page, the page where quick actions are arranged and their placeholders share it, which is why it
 * asks for three fields and not for a whole stored row.
 */
import type { LocalCarouselQuickActions } from '../../localdb/entities'
import { type Of, say } from '../../runtime'
import {
  BagIcon,
  CardIcon,
  EditIcon,
  EuroIcon,
  GamesIcon,
  HeartIcon,
  InfoIcon,
  MoreIcon,
  StampIcon,
  StoreIcon,
  TicketIcon,
  WalletIcon,
} from '../../ui/icons'
import css from './QuickActionItem.module.css'

/** The signs that the back office can give a quick action. */
const signs: Record<string, typeof MoreIcon> = {
  Bag: BagIcon,
  Card: CardIcon,
  Edit: EditIcon,
  Euro: EuroIcon,
  Games: GamesIcon,
  Heart: HeartIcon,
  Info: InfoIcon,
  Stamp: StampIcon,
  Store: StoreIcon,
  Ticket: TicketIcon,
  Wallet: WalletIcon,
}

export type QuickAction = Of<typeof LocalCarouselQuickActions>

interface QuickActionItemProps {
  action: Pick<QuickAction, 'Name' | 'NameEN' | 'Context_QA_ClassFont'>
  /** Where quick actions are chosen. */
  isChosen?: boolean
  /** An offer, not an action of the cardholder's. */
  isQuiet?: boolean
  /**
   * Left out in placeholders, where a tap does nothing.
   */
  onClick?(): unknown
}

/** For what is still coming. */
export const exampleAction: QuickActionItemProps['action'] = { Name: 'Selos', NameEN: 'Stamps', Context_QA_ClassFont: 'Stamp' }

export const nameOf = ({ Name, NameEN }: QuickActionItemProps['action']) => say(Name, NameEN)

export function QuickActionItem({ action, isChosen, isQuiet, onClick }: QuickActionItemProps) {
  // The name of the sign comes with the data, so one that isn't in the table gets MoreIcon and the
  // button still has a picture. Without isChosen, aria-pressed is left out and the button isn't
  // announced as a toggle.
  const Icon = signs[action.Context_QA_ClassFont] ?? MoreIcon
  return (
    <button type="button" class={isQuiet ? `${css.item} ${css.quiet}` : css.item} aria-pressed={isChosen} onClick={onClick}>
      <i>
        <Icon />
      </i>
      <span>{nameOf(action)}</span>
    </button>
  )
}
