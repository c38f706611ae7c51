/** A coupon's `Type`: how its `Amount` counts. Any other type is an amount of euros. */
export const SavingType = { Percentage: 'Percentage', Euros: 'Euros', EurosALitre: 'EurosALitre' }

/** A coupon's `CouponType`: who or what it is kept for; mostly empty. */
export const CouponType = { AppExclusive: 'AppExclusive', XmasExclusive: 'XmasExclusive' }
