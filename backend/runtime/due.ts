import type { Account } from './cardholder'

const steps: ((account: Account) => unknown)[] = []

/** What a day brings though nobody asks for it, such as a renewal or the end of points: an area declares it beside its answers. */
export const onItsDay = (step: (account: Account) => unknown) => steps.push(step)

/** Makes up for the days since this cardholder was last served: whatever is asked or sold next finds everything as it stands today. */
export const catchUp = (account: Account) => steps.forEach(step => step(account))
