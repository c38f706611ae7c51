import { dataAction } from '../../runtime/endpoint'
import { list, record } from '../../runtime/record'
import { ContextRec, QuickActionRec } from '../records/Velmora_CS'

/** The quick actions that a cardholder can have now, with the places that they lead to. */
export const Get_QuickActions = dataAction('Velmora/UI_QuickActions/QuickActionsSetup', 'Get_QuickActions', {}, {
  QuickActionsList: list(record({ Context: ContextRec, QuickAction: QuickActionRec })),
})
