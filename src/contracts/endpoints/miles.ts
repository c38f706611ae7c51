import { aggregate, doneOnce, serverAction, withFreshPin } from '../../runtime/endpoint'
import { boolean, integer, list, record, text } from '../../runtime/record'
import { MilesRotaRec } from '../records/Velmora_CS'

const store = 'Velmora/UI_More/MilesStore'

/** What is on offer, at most ten. */
export const GetMilesRota = aggregate(store, 'GetMilesRota', {}, { List: list(record({ MilesRota: MilesRotaRec })) })

/** Whether this tax number belongs to a member of the airline's programme. */
export const HasValidMembership = serverAction(store, 'HasValidMembership', { NIF: text() },
  { Success: boolean(), HasMembership: boolean() })

/** Pays miles for a member with the card's balance. */
export const CreditMiles = withFreshPin('miles', doneOnce(serverAction(store, 'CreditMiles',
  { NIF: text(), MilesIdOption: integer(), Name: text(), Email: text(), NIF_Invoice: text() },
  { Success: boolean(), HasMembership: boolean(), TransactionIdentifier: text() })))
