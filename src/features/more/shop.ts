import { longestAddress } from '../../platform/browser'
import { clientVariables, record, text } from '../../runtime'

/** The last page that the shop has reported. */
export const Qen = clientVariables('Qen', record({ Qen_CurrentUrl: text() }), 'travels')

/**
 * A link or the frame could carry any address: only pages of the shop itself are kept, and shown under its name. What the shop
 * begins with, such as the app's language and theme, holds on each of them.
 */
export function shopPage(address: string, base: string): string {
  const page = address.length <= longestAddress && URL.canParse(address) ? new URL(address) : undefined
  const { origin, searchParams } = new URL(base)
  if (page?.origin !== origin) return base
  for (const [name, value] of searchParams) page.searchParams.set(name, value)
  return page.href
}
