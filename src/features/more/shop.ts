import { clientVariables, record, text } from '../../runtime'

/** The last page that the shop has reported. */
export const Qen = clientVariables('Qen', record({ Qen_CurrentUrl: text() }), 'travels', 'own')

/** Any link could carry any address: only pages of the shop itself are shown under its name. */
export function shopPage(address: string, base: string): string {
  const page = URL.canParse(address) ? new URL(address) : undefined
  return page?.origin === new URL(base).origin ? page.href : base
}
