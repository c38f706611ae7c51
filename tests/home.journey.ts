import { expect } from 'vitest'
import { journey } from './journey'

journey("home fills, stays when the network goes, and follows the cardholder's own order", async app => {
  const { page } = app
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await app.openHome()
  await app.sees('42,85 €')
  await app.sees('Escolhidos para si')
  // The place of a notice is there before its words: otherwise no screen reader speaks them.
  await page.getByRole('status').last().waitFor({ state: 'attached' })
  await page.getByText('Jogue e ganhe').scrollIntoViewIfNeeded()

  await app.goOffline()
  await app.sees('Sem ligação')
  await app.sees('42,85 €')
  await app.goOffline(false)

  // Further up stands a card that opens like a drawer.
  const scrolled = () => page.locator('main').evaluate(part => part.scrollTop)
  const before = await scrolled()
  expect(before).toBeGreaterThan(0)
  await app.tap(/^Cupões/)
  await app.sees('Escolher todos')
  await app.tap(/^Início/)
  await app.sees('Jogue e ganhe')
  expect(await scrolled()).toBe(before)
  await app.tap(/^Início/)
  await expect.poll(scrolled).toBe(0)

  await app.tap(/^Saldo em cartão/)
  await app.sees('Use antes que termine')
  await app.pressBack()
  await app.tap('Legumes da época: 25%')
  // Straight from a coupon to the till: the code carries it where the cardholder says so.
  await app.tap('Usar cartão')
  const sheet = page.locator('dialog[open]')
  await app.tap(sheet.locator('[aria-pressed]').first())
  await app.tap(sheet.getByRole('button', { name: 'Usar cartão' }))
  await app.sees('Mostre este código na caixa')
  await app.sees(/25%.*legumes/)
  await app.pressBack()
  await app.tap('Vai usar este cupão')
  await app.pressBack()

  await app.tap('Editar')
  await app.look('quick-actions-help')
  await app.tap('Percebi')
  await app.tap('Lojas')
  await app.tap('Lojas: um lugar para trás')
  await app.tap('Adicionar atalho')
  await app.tap('Poupança')
  await app.pressBack()
  const stamps = (await page.getByRole('button', { name: 'Selos' }).boundingBox())!
  await page.mouse.move(stamps.x + 30, stamps.y + 30)
  await page.mouse.down()
  // As fast as a hand: each neighbour makes room before the next one is reached.
  for (let x = 40; x <= 200; x += 10) {
    await page.mouse.move(stamps.x + x, stamps.y + 34)
    await page.waitForTimeout(50)
  }
  await page.mouse.up()
  await app.tap('Guardar')
  const actions = page.getByRole('navigation', { name: 'Atalhos' }).getByRole('listitem')
  await actions.filter({ hasText: 'Poupança' }).waitFor()
  expect(await actions.allTextContents()).toEqual(['Lojas', 'Jogos', 'Carregar', 'Selos', 'Poupança', 'Editar'])
})
