import { BrandSign } from '../../blocks/BrandSign'
import { AccountTransactionType } from '../../contracts/records/tables'
import type { TransactionsRec } from '../../contracts/records/Velmora_CS'
import { formatMoney, type Of, say } from '../../runtime'
import { ListItem } from '../../ui/ListItem'
import type { GetTransactions } from './queries'

export type Purchase = Awaited<ReturnType<typeof GetTransactions>>[number]

/** One purchase of the timeline. A plain one needs no second line. */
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
    detail={LocalTransaction.TransactionTypeId !== AccountTransactionType.compra && LocalTransaction.TransactionTypeLabel}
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
