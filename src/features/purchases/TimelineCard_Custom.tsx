import { CallToSupportWrapper } from '../../app/links'
import { BrandSign } from '../../blocks/BrandSign'
import { AccountTransactionType } from '../../contracts/records/tables'
import type { TransactionsRec } from '../../contracts/records/Velmora_CS'
import { formatMoney, type Of, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { ListItem } from '../../ui/ListItem'
import type { GetTransactions } from './queries'

export type Purchase = Awaited<ReturnType<typeof GetTransactions>>[number]

/** One movement of the timeline. A plain purchase needs no second line; what nobody did in a shop says why it came about. */
export const TimelineCard_Custom = ({
  purchase,
  purchase: { LocalTransaction, StoreName },
  onClick,
}: {
  purchase: Purchase
  onClick?(): unknown
}) => (
  <ListItem
    start={<BrandSign brand={purchase} />}
    title={StoreName || `${say('Loja', 'Store')} ${LocalTransaction.RetailStoreId}`}
    end={<strong>{formatMoney(LocalTransaction.Amount)}</strong>}
    detail={
      LocalTransaction.TransactionTypeId !== AccountTransactionType.compra &&
      (LocalTransaction.TransactionReason || LocalTransaction.TransactionTypeLabel)
    }
    onClick={onClick}
  />
)

/** A payment at the labs store that failed, where the store has no place of its own among the phone's. */
export const TimelineCard_CustomBvtLabs = ({ purchase: { RetailStoreName, Amount } }: { purchase: Of<typeof TransactionsRec> }) => (
  <ListItem
    start={<BrandSign brand={{ ThumbnailPath: '/art/brands/brevanta.svg' }} />}
    title={RetailStoreName}
    end={<strong>{formatMoney(Amount)}</strong>}
    detail={say('O pagamento falhou', 'The payment failed')}
  />
)

/** There the goods go home before the card is charged: what it refused is still owed. */
export const BrevantaLabsMessage = () => (
  <Callout>
    {say('Ainda está por pagar.', 'It’s still unpaid.')}{' '}
    <Button look="plain" onClick={CallToSupportWrapper}>
      {say('Ligar para o apoio', 'Call support')}
    </Button>
  </Callout>
)
