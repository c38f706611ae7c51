import { dataAction } from '../../runtime/endpoint'
import { boolean, decimal, list, long, record, text } from '../../runtime/record'
import { BalanceItemsDetailRec } from '../records/Velmora_CS'

/** The parts of the balance that can only be spent until a day. */
export const GetAccountBalancesDated = dataAction('Velmora/BottomSheets/BottomSheet_Balance', 'GetAccountBalancesDated', {}, {
  Success: boolean(true),
  LocalAccountBalanceItems: list(record({ Id: long(), Code: text(), Description: text(), DescriptionEN: text(), Value: decimal() })),
  LocalAccountBalanceTopUp: list(BalanceItemsDetailRec),
})
