import { GetAccountBalancesDated } from '../../contracts/BottomSheets'
import { CommunicationError } from '../../runtime/errors'
import { Block, block } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { formatMoney, isPortuguese, say } from '../../runtime/texts'
import { SnackBar } from '../../sync/messages'
import { BordedContent } from '../../ui/cards'
import { ListItem } from '../../ui/ListItem'
import { Sheet } from '../../ui/Sheet'
import { GetLocalAccountBalanceItems } from './queries'

interface BottomSheet_BalanceProps {
  /** The cardholder has the sheet open. */
  HasUserOpenned: boolean
  OnClose(): unknown
  /** Asks the back end for the dated parts again whenever the device's own are read. */
  IsShowPMDList?: boolean
}

class BalanceLines extends Block<BottomSheet_BalanceProps> {
  GetLocalAccountBalanceItems = new Source(this, [], () => GetLocalAccountBalanceItems())
  GetAccountBalancesDated = new Source(this, GetAccountBalancesDated.outputs(), () => GetAccountBalancesDated())

  get Lines() {
    return [...this.GetLocalAccountBalanceItems.answer.map(({ LocalAccountBalanceItem }) => LocalAccountBalanceItem), ...this.GetAccountBalancesDated.answer.LocalAccountBalanceItems]
  }
}

/** What the balance is made of. */
export const BottomSheet_Balance = block(BalanceLines, ({ inputs, Lines }) => (
  <Sheet isOpen={inputs.HasUserOpenned} title={say('Saldo em cartão', 'Card balance')} OnClose={inputs.OnClose}>
    <BordedContent>
      {Lines.map(line => <ListItem key={line.Code} title={isPortuguese() ? line.Description : line.DescriptionEN} end={formatMoney(line.Value)} />)}
    </BordedContent>
  </Sheet>
))
