import { longestAddress } from '../../platform/browser'
import { clientVariables, record, text } from '../../runtime'

/** The last page that the shop has reported. */
export const Qen = clientVariables('Qen', record({ Qen_CurrentUrl: text() }), 'travels', 'own')

/** A link or the frame could carry any address: only pages of the shop itself are kept, and shown under its name. */
export function shopPage(address: string, base: string): string {
  const page = address.length <= longestAddress && URL.canParse(address) ? new URL(address) : undefined
  return page?.origin === new URL(base).origin ? page.href : base
}
