/*
 * Answers the request for quick actions by splitting each content entry into a context record and
 * an action record.
 */
import { Get_QuickActions } from '../../src/contracts/endpoints/quickActions'
import { ContextRec, QuickActionRec } from '../../src/contracts/records/Velmora_CS'
import { answer } from '../runtime/answer'
import { quickActions } from './home.content'

// Id stands after the spread, so QuickActionId wins over an Id from the entry.
answer(Get_QuickActions, () => ({
  QuickActionsList: quickActions().map(action => ({
    Context: ContextRec({
      Id: action.ContextId,
      Label: action.Name,
      QuickActionLabel: action.Context_QA_label,
      QuickActionClassFont: action.Context_QA_ClassFont,
    }),
    QuickAction: QuickActionRec({ ...action, Id: action.QuickActionId }),
  })),
}))
