import { LocalCarouselQuickActions } from '../../localdb/entities'
import { sql } from '../../localdb/query'
import { execute, transaction } from '../../localdb/write'
import { now, type Of } from '../../runtime'

/** Keeps the quick actions that the cardholder wants, in this order. From now on the back end's places don't count. */
export async function QuickActions_SaveUserOptions(chosen: Of<typeof LocalCarouselQuickActions>[]) {
  const UpdatedByClientAt = now()
  try {
    await transaction(() => {
      void execute(sql`update LocalCarouselQuickActions set QuickActionPosition = 0, UpdatedByClientAt = ${UpdatedByClientAt}`)
      // Only their places: what they are may have changed since they were read.
      chosen.forEach(({ QuickActionId }, at) => {
        void execute(sql`update LocalCarouselQuickActions set QuickActionPosition = ${at + 1} where QuickActionId = ${QuickActionId}`)
      })
    })
    return { Success: true, ErrorMessage: '' }
  } catch (error) {
    return { Success: false, ErrorMessage: String(error) }
  }
}
