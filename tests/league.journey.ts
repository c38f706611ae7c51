/*
 * Buys league vouchers and a stadium ticket, and reads the finished codes from screenshots as a
 * scanner at the gate would. The first walk loses the answers to the payment until the app admits
 * that it doesn't know, then lets it ask. Both walks end offline, where the code kept on the phone
 * has to equal the one read after the purchase.
 */
import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import { journey } from './journey'
import { scan } from './scanner'

journey('from the match to its vouchers on the phone: paid once though the answer is lost, and read without a network', async app => {
  const { page } = app
  app.keepsCopy = true
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.go('FootballLeague')
  await app.tap('Saltar')
  await app.sees('Foz Clara')
  await app.look('FootballLeague-week')
  await app.tap(page.getByRole('article').filter({ hasText: 'Foz Clara' }).getByRole('button'))
  await app.tap('Percebi')
  await app.tap('Mais um')
  await app.tap('Continuar')
  await app.tap('Ativar fatura eletrónica')
  await app.tap(/^Ativar$/)
  await app.tap('Continuar')
  await app.look('FootballLeague-payment')
  await app.tap('Pagar 24 €')

  // It is paid, and nobody hears of it.
  const lose = async (route: Route) => {
    // A fetch that fails must not keep the request from being aborted, or it would hang without an
    // answer.
    await route.fetch().catch(() => {})
    await route.abort()
  }
  const paying = '**/ActionPayVouchers'
  // This route has no limit, so each attempt loses its answer until unroute takes the same handler
  // away. Only then can "Saber agora" learn how the payment ended.
  await page.route(paying, lose)
  const confirmation = page.getByRole('dialog', { name: 'Confirmar compra' })
  await confirmation.getByText('marta.almeida').waitFor()
  await app.tapTwice(confirmation.getByRole('button', { name: 'Pagar 24 €' }))
  await app.sees('Ainda não sabemos se ficou feito')
  await page.unroute(paying, lose)
  await app.tap('Saber agora')
  await app.sees('Bom jogo!')
  await app.sees(/^\d{4} \d{4} \d{4}$/)
  const code = page.getByRole('button', { name: /Aumentar o código/ }).first()
  // Only digits are left, so the text can be compared with what the scanner reads from the bars.
  const digits = (await code.innerText()).replace(/\D/g, '')
  // The digits stand a moment before the bars are drawn.
  await expect.poll(async () => scan(await code.screenshot())).toBe(digits)
  await app.tap('Concluir')

  await app.tap(/Os meus vouchers e bilhetes, há novos/)
  await app.sees('Jornada 15, 3 vouchers')
  await app.goOffline()
  await app.tap('Ver Foz Clara – Pedra Nova, Jornada 15')
  // A space follows each four digits that have more behind them: 123456789012 becomes 1234 5678
  // 9012, with none at the end.
  await app.sees(digits.replace(/(.{4})(?=.)/g, '$1 '))
})

journey('from the stadium’s map to the ticket that opens the gate, with its holder’s name', async app => {
  const { page } = app
  app.keepsCopy = true
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.go('FootballLeague_AC_Detail', { GameId: '3011' })
  await app.tap('Percebi')
  await app.tap('Monte Alvo')
  await app.tap('Escolher setor')
  await app.tap('Ver setores')
  await app.tap(page.locator('[data-sector="19"]'))
  // Its price stands beside the map.
  await page.waitForFunction(() => {
    const { x, y, bottom } = document.querySelector('li [aria-pressed=true]')!.getBoundingClientRect()
    return document.elementFromPoint(x + 30, y + 5)?.closest('li') && document.elementFromPoint(x + 30, bottom - 5)?.closest('li')
  })
  await app.look('FootballLeague_AC_Detail_Select_SEATS-map')
  await app.tap('Continuar')
  await app.tap('Retirar o bilhete 1')
  await app.tap('Cancelar')
  await app.tap('Preencher com os meus dados')
  await app.tap('Ir para o pagamento')
  await app.tap('Ativar fatura eletrónica')
  await app.tap(/^Ativar$/)
  await app.tap('Continuar')
  await app.tap('Pagar 24 €')
  await app.tap(page.getByRole('dialog', { name: 'Confirmar compra' }).getByRole('button', { name: 'Pagar 24 €' }))
  await app.sees('Bom jogo!')
  await app.sees('Marta Almeida')
  const read = async () => scan(await page.getByRole('button', { name: /Aumentar o código/ }).screenshot())
  const code = await read()
  expect(code).toMatch(/^\d{16}$/)
  // Turned on its side, the phone has to show the enlarged code so that it can be read from a
  // picture of the whole screen.
  await page.setViewportSize({ width: 844, height: 390 })
  await app.tap(/Aumentar o código/)
  await expect.poll(async () => scan(await page.screenshot())).toBe(code)
  await app.pressBack()
  await page.setViewportSize({ width: 390, height: 844 })
  await app.tap('Concluir')

  // Nobody has looked at the list before the gate, where there is no network: the ticket is the first thing there.
  await app.tap('Saltar')
  await app.sees('Foz Clara')
  await app.go('More')
  // Going offline has to wait for an active service worker. The empty then keeps the registration,
  // which belongs to the page, from being handed back to the test.
  await page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  await app.goOffline()
  await app.tap('Liga de futebol')
  await app.tap(/^Ver Monte Alvo – Costa Lume/)
  await app.sees('Marta Almeida')
  expect(await read()).toBe(code)
})
