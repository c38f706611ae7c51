import { AccountTransactionType } from './records/tables'

const { compra, compraOrbelle, devolucao, devolucaoOrbelle, devolucaoFinOrbelle } = AccountTransactionType

/** The movements on a card with which something was bought. Those that are no returns either, the programme gave or took. */
export const purchaseTypes: number[] = [compra, compraOrbelle]
const returnTypes: number[] = [devolucao, devolucaoOrbelle, devolucaoFinOrbelle]

export const isPurchase = (type: number) => purchaseTypes.includes(type)
export const isReturn = (type: number) => returnTypes.includes(type)
