/** What one screen leaves for the next, as long as the app runs. */
let VouchersToUseListJSON = ''
let IsOnUseCardException = false

/** The coupons chosen for the next purchase. */
export const CouponJSON_Set = (JSON: string) => { VouchersToUseListJSON = JSON }
export const CouponJSON_Get = () => VouchersToUseListJSON

/** Whether the way to the till code is dealing with a failure. */
export const ExceptionStatus_Set = (isOn: boolean) => { IsOnUseCardException = isOn }
export const ExceptionStatus_Get = () => IsOnUseCardException
