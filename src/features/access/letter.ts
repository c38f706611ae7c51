import { addMinutes, clientVariables, dateTime, now, nullMoment, record, text } from '../../runtime'

const kept = clientVariables('Letter', record({ EmailAddressMasked: text(), ProcessNonce: text(), Until: dateTime() }))

/** Whoever leaves for the e-mail with the code may find the app opened anew: the code still counts. */
export function keepLetter({ EmailAddressMasked, ProcessNonce }: { EmailAddressMasked: string; ProcessNonce: string }) {
  if (ProcessNonce) Object.assign(kept, { EmailAddressMasked, ProcessNonce, Until: addMinutes(now(), 10) })
}

export const forgetLetter = () => {
  kept.Until = nullMoment
}

/** The e-mail whose code can still be given. */
export function letterOnItsWay() {
  const { Until, ...letter } = kept
  return Until > now() ? letter : undefined
}
