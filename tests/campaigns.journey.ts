import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import type { App } from './app'
import { journey } from './journey'
import { scan } from './scanner'

/** The back end does it, and nobody hears of it. */
const lose = async (route: Route) => {
  // The fetch has to come first: it carries the request to the back end and waits until that has
  // answered. Aborting alone would test a request that never arrived.
  await route.fetch()
  await route.abort()
}

/** From home, with a phone that reads the code beside the yogurt. */
const campaign = (name: string, walk: (app: App) => Promise<unknown>) =>
  journey(name, async app => {
    // An init script runs before the page's own scripts at each load, so it has to be added before
    // `openHome` for the app to find the shell.
    await app.page.addInitScript(() => {
      Object.assign(globalThis, {
        velmoraShell: { scanCode: async () => ({ text: 'https://velmora.example/prova/iogurte-5KX2', failure: '' }) },
      })
    })
    await app.openHome()
    await app.sees('Escolhidos para si')
    await walk(app)
  })

campaign('a full stamp book gives one award for two taps, though its answer is lost; a code wins its coupon', async app => {
  const { page } = app
  await app.go('StampBookList', { IsFromHome: true })
  await app.tap(/^Faltam 8 selos/)
  await app.sees('Casa macia')
  await app.pressBack()
  await app.sees('A caminho')
  await app.go('StampBookDetail', { StampBookId: 1, IsFromHome: true, OpenRewardBottomSheet: true })
  await app.sees('Fica com')
  await app.look('StampBookDetail-award')
  // Only the first call loses its answer. A further call for the same award reaches the back end
  // and is answered as usual.
  await page.route('**/ActionRedeemStampBook', lose, { times: 1 })
  await app.tapTwice(page.locator('dialog[open]').getByRole('button', { name: 'Receber prémio' }))
  await app.sees('O prémio é seu!')
  await app.look('StampBookDetail-redeemed')
  await app.tap('Ver o cupão')
  await app.sees(/Frigideira de 24 cm: o seu prémio/)
  await app.pressBack()
  await app.sees('Faltam 26 selos')
  await app.tap('Oferecer selos')
  await app.look('StampBookDetail-offer')
  const receiver = page.getByRole('textbox', { name: 'Telemóvel de quem recebe' })
  await receiver.fill('918765431')
  await app.tap('Continuar')
  await app.sees('Não encontrámos ninguém com este número')
  // One digit away from the number that was refused, this one belongs to somebody who can receive
  // stamps.
  await receiver.fill('918765432')
  // The country is chosen on a screen of its own, and what was typed is still there.
  await app.tap(/^Indicativo do país/)
  await app.fill('País ou indicativo', 'portugal')
  await app.tap(/Portugal/)
  await app.tap('Continuar')
  await app.sees('+351 918 765 432')
  await app.look('StampBookDetail-question')
  // The PIN has just opened the app: nobody is asked again.
  await app.tap('Oferecer 1 selo')
  // Giving one stamp away raises what is missing from 26 to 27.
  await app.sees('Faltam 27 selos')

  await app.go('ProductExperimentation')
  await app.tap('Saltar')
  await app.sees('Iogurte de morango')
  await app.look('ProductExperimentation-trials')
  // The shell answers at once with its fixed text, so no camera is needed for the scan.
  await app.tap(page.getByRole('button', { name: 'Ler código QR' }).first())
  await app.sees('Ganhou')
  await app.look('ProductExperimentation-prize')
  await app.tap('Concluir')
  await app.sees('Já ganhou')
})

campaign('a donation is paid once for two taps, though its answer is lost', async app => {
  const { page } = app
  await app.arrange('switches', { IsChristmas: true })
  await app.go('ChristmasMission', { IsFromHomepage: true })
  await app.tap('Começar')
  await app.sees('Ajudar leva um minuto')
  await app.look('ChristmasMission-instructions')
  await app.tap('Continuar')
  await app.tap(page.getByRole('button', { name: 'Coimbra', exact: true }))
  await app.sees('Lousã')
  await app.look('ChristmasMission-search')
  await app.tap(/Cadeira Vazia/)
  await app.tap('Avançar')
  const more = page.getByRole('button', { name: 'Mais um' })
  // Three of the first item and one of the last come to the 8 € that the button then names.
  for (let count = 0; count < 3; count++) await app.tap(more.first())
  await app.tap(more.last())
  await app.look('ChristmasMission_Detail-donation')
  await app.tap('Doar 8 €')
  await app.sees('Paga com')
  await app.look('ChristmasMission_Detail-confirm')
  await page.route('**/ActionCreatePayVouchers', lose, { times: 1 })
  // Looked up inside the open dialog, since the button on the page behind it begins with the same
  // word.
  await app.tapTwice(page.locator('dialog[open]').getByRole('button', { name: /^Doar/ }))
  await app.sees('Obrigado!')
  await app.look('ChristmasMission_Detail-success')
  await app.tap('Concluir')
  await app.sees('Avós de Porta Aberta')
  await app.go('HomePage')
  // The balance was 42,85 €, and one donation of 8 € leaves 34,85 €. Paid twice, it would be 26,85
  // €.
  await app.sees('34,85')
})

campaign('who turns on what the labs store asks for gets a code for its door; the club says what the next tier brings', async app => {
  const { page } = app
  await app.go('BrevantaLabsHome')
  await app.tap(/^Fatura eletrónica/)
  await app.tap(page.getByRole('switch', { name: 'Fatura eletrónica' }))
  await app.tap(page.locator('dialog[open]').getByRole('button', { name: 'Ativar' }))
  // Waits until the switch stands on, so that the store isn't opened again before the change has
  // gone through.
  await page.locator('[role=switch][aria-checked=true]', { hasText: 'Fatura eletrónica' }).waitFor()
  await app.go('BrevantaLabsHome')
  await app.sees(/Novo código em/)
  await app.look('BrevantaLabsHome-code')
  // The code is read from the picture of the screen, as a reader at the door would do it.
  expect(await scan(await page.screenshot())).toMatch(/^BVTLABS/)

  await app.go('ClubZefi')
  await app.tap('Saltar')
  await app.sees('Faltam 84,50')
  await app.look('ClubZefi-friend')
  await app.tap('O que muda em Fan')
  await app.look('ClubZefi-next')
})
