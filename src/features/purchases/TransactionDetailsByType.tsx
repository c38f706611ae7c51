import type { ComponentChildren } from 'preact'
import { AccountTransactionType } from '../../contracts/records/tables'
import { say } from '../../runtime'
import { Facts } from '../../ui/Facts'
import { Digits } from '../../ui/Words'

interface Movement {
  AccountTransactionTypeId: number
  UsedOrbelleToPay: boolean
  RetailStoreName: string
  CardNumber: string
  TransactionReason: string
}

type Line = 'store' | 'reason' | 'card'

/** What identifies each kind of movement, in this order. */
const linesOfType: Record<number, Line[]> = {
  [AccountTransactionType.compra]: ['store', 'card'],
  [AccountTransactionType.devolucao]: ['store', 'card'],
  [AccountTransactionType.credito]: ['store', 'reason', 'card'],
  [AccountTransactionType.debito]: ['reason', 'card'],
  [AccountTransactionType.devolucaoOrbelle]: ['store', 'card'],
  [AccountTransactionType.compraOrbelle]: ['card'],
  [AccountTransactionType.devolucaoFinOrbelle]: ['store', 'card'],
}

/** What the group's card has paid names its store too, whatever the kind. */
export const linesOf = ({
  AccountTransactionTypeId,
  UsedOrbelleToPay,
}: Pick<Movement, 'AccountTransactionTypeId' | 'UsedOrbelleToPay'>): Line[] =>
  UsedOrbelleToPay ? ['store', 'card'] : (linesOfType[AccountTransactionTypeId] ?? ['store', 'card'])

/** The lines that tell which movement it is, behind those that are given. */
export function TransactionDetailsByType({ before = [], ...movement }: Movement & { before?: Parameters<typeof Facts>[0]['facts'] }) {
  const lines: Record<Line, [string, ComponentChildren] | false> = {
    store: [say('Loja', 'Store'), movement.RetailStoreName],
    reason: [say('Motivo', 'Reason'), movement.TransactionReason],
    card: movement.CardNumber !== '' && [say('Número de Cartão', 'Card number'), <Digits>{movement.CardNumber}</Digits>],
  }
  return <Facts facts={[...before, ...linesOf(movement).map(line => lines[line])]} />
}
