import { notTakenOn } from '../contracts/records/couponCodes'
import { sql } from '../localdb/query'
import { type Day, nullDate } from '../runtime'

/** The last day in a column of the device database, to compare and to sort by. As for `hasEnded`, what has none stays. */
export const lastDay = (column: string) => ({ text: `iif(${column} = '${nullDate}', '9999-12-31', ${column})`, values: [] })

/** Whether the programme shows a row on that day. */
export const isShownOn = (day: Day) => sql`StartDate <= ${day} and ${lastDay('EndDate')} >= ${day}`

/** Whether a purchase of that day can take the coupon, as `isValid` says it of one. */
export const isValidOn = (day: Day) => sql`StartDate <= ${day} and ${lastDay('DueDate')} >= ${day} and CouponType not in ${notTakenOn(day)}`
