import { expect } from 'vitest'
import { journey } from './journey'
import { scan } from './scanner'

journey('the till scans the code in both themes, and home is back when it has run out', async app => {
  const asked: unknown[] = []
  app.page.on('request', request => {
    if (request.url().endsWith('GenerateCheckout_')) asked.push(JSON.parse(request.postDataJSON().inputs.VouchersToUseListJSON))
  })
  await app.page.clock.install()
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.page.getByRole('button', { name: 'Usar cartão' }).dblclick()
  await app.tap(/em toda a fruta fresca/)
  await app.tap(/em compras de padaria/)
  await app.sees('2 cupões escolhidos')
  await app.look('coupons')
  await app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }).dblclick()

  await app.sees('Mostre este código na caixa')
  const issued = await app.page.locator('main p [role=img]').getAttribute('aria-label')
  for (const colorScheme of ['light', 'dark'] as const) {
    await app.page.emulateMedia({ colorScheme })
    expect(await scan(await app.page.screenshot())).toBe(issued!.replaceAll(' ', ''))
  }
  expect(asked).toEqual([[expect.objectContaining({ CouponId: '101' }), expect.objectContaining({ CouponId: '102' })]])

  const { mouse } = app.page
  const pull = async (from: number, way: number) => {
    await mouse.move(200, from)
    await mouse.down()
    await mouse.move(200, from + way, { steps: 20 })
    await app.page.waitForTimeout(300)
    await mouse.up()
  }
  await pull(90, 60)
  await app.sees('Mostre este código na caixa')
  // Down by its head, or up by the strip at its foot.
  for (const [from, way] of [
    [90, 400],
    [822, -300],
  ] as const) {
    await pull(from, way)
    await app.tap('Usar cartão')
    await app.tap(app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))
    await app.sees('Mostre este código na caixa')
  }
  // An answer would tell that no time has passed.
  await app.goOffline()
  await app.page.clock.fastForward('05:00')
  await app.sees('O código já não é válido')
  await app.sees('Escolhidos para si')
})
