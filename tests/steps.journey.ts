/*
 * Cuts the network off in the middle of a payment, a prize and a queue ticket, and checks that the
 * outcome is told later on another screen or after a new start. Each part blocks one request,
 * acts, moves away, lifts the block and waits for the message.
 */
import type { Route } from 'playwright-core'
import { journey } from './journey'
import { win } from './wheel'

/** The back end does it, and nobody hears of it. */
const lose = async (route: Route) => {
  // The request does reach the back end, but its answer is dropped. A failure here is swallowed so
  // that the abort still follows.
  await route.fetch().catch(() => {})
  await route.abort()
}

journey('a payment, a prize and a queue ticket that the network cut off are told once it is back, wherever one is by then', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('Escolhidos para si')
  const { QRCodeIdentifier } = await app.arrange('sale', { amount: '12.00' })
  await app.go('Payment', { QRCodeContent: QRCodeIdentifier })
  await page.route('**/ActionPayments', lose)
  await app.tap(/^Pagar 12/)
  await app.sees('Ainda não sabemos se ficou feito')
  await app.look('Payment-unknown')
  await app.tap(page.locator('dialog[open]').getByRole('button', { name: 'Fechar' }))
  await app.go('More')
  // Lifted only after the move to another screen, so the message has to find the person there.
  await page.unroute('**/ActionPayments')
  await app.sees(/^Pagou 12,00\s€ a Mercearia e Garrafeira da Ponte Nova com o cartão •••• 4417/)

  // The prize is drawn, and its request never gets out.
  await app.go('ContextRedirection', { DeepLinkDestination: 'Roulette' })
  // Unlike a lost answer, this request is stopped before the back end gets it.
  await page.route('**/Roulette/DataActionReceiveAward', route => route.abort())
  await win(app, 'Rodar', 'Rodar outra vez', page.getByText('O prémio está guardado'))
  await app.look('Roulette-waiting')
  await app.pressBack()
  await page.unroute('**/Roulette/DataActionReceiveAward')
  await app.sees(/^Ganhou .*: o prémio está nos seus cupões/)

  // The ticket is given, and the app closed.
  await app.go('TurnTicket_List', { SelectedInsigniaCode: 'BREVANTA', SelectedRetailStoreId: 'B2200' })
  await app.tap(/^Peixaria/)
  await page.route('**/ActionIssueTicket', lose)
  await app.tap(page.locator('dialog[open]').getByRole('button', { name: 'Tirar senha' }))
  await app.sees('Ainda não sabemos se ficou feito')
  await page.unroute('**/ActionIssueTicket', lose)
  // A new start: the ticket must be remembered beyond the page that asked for it.
  await app.open()
  await app.givePin()
  await app.sees(/^Peixaria: a sua senha é a B\s\d+/)
  await app.tap(/^Ver$/)
  await app.sees(/senhas até à sua vez/)
})
