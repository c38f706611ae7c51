import { sql } from '../localdb/query'
import { type Day, nullDate } from '../runtime'

/** Whether the programme shows a row on that day. What has no last day stays until the back end takes it away. */
export const isShownOn = (day: Day) => sql`StartDate <= ${day} and (EndDate >= ${day} or EndDate = ${nullDate})`
