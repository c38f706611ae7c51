/*
 * Stores the order of quick actions that was chosen on the phone. A failure comes back as a result
 * with its message and isn't thrown.
 */
import { LocalCarouselQuickActions } from '../localdb/entities'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import { now } from '../runtime/dates'
import type { Long } from '../runtime/numbers'

/** The cardholder's quick actions, in their order. From now on the back end's places don't count. */
export async function QuickActions_SaveUserOptions(CarouselQuickActionsDetails: { QuickActionId: Long }[]) {
  try {
    await transaction(() => {
      // Every row goes to 0 first, so an action that the list lacks ends there; with [7, 3],
      // action 7 then gets 1 and 3 gets 2.
      void execute(sql`update LocalCarouselQuickActions set QuickActionPosition = 0, UpdatedByClientAt = ${now()}`)
      CarouselQuickActionsDetails.forEach(({ QuickActionId }, at) =>
        void execute(sql`update LocalCarouselQuickActions set QuickActionPosition = ${at + 1} where QuickActionId = ${QuickActionId}`))
    })
    return { Success: true, ErrorMessage: '' }
  } catch (error) {
    return { Success: false, ErrorMessage: String(error) }
  }
}

export const QuickActions_DeleteLocalStorage = LocalCarouselQuickActions.deleteAll
