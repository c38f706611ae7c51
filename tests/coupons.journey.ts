/*
 * Trades points for a coupon while the answer to the exchange is lost, then takes that coupon
 * along to the code for the till. A listener set before the app opens gathers the coupon list of
 * each checkout request, and the end of the journey compares the last one with the single coupon
 * chosen.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('points become a coupon once, also when the answer is lost, and the coupon gets to the till', async app => {
  const { page } = app
  const asked: string[] = []
  page.on('request', request => {
    // The list is itself a JSON string within the request's JSON, so it is parsed once more at the
    // end.
    if (request.url().endsWith('GenerateCheckout_')) asked.push(request.postDataJSON().inputs.VouchersToUseListJSON)
  })
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.go('CouponStore')
  await app.tap('Ver os cupões')

  // Either is on offer, month by month.
  await app.tap(/em plantas e vasos|em toalhas e roupa de cama/)
  await app.tap(/^Trocar/)
  await app.look('CouponStore-confirm')
  // The store gives the coupon, and nobody hears of it.
  await page.route(
    '**/ActionPerformExchange',
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await app.tapTwice(page.locator('dialog[open]').getByRole('button', { name: /^Trocar/ }))
  await app.sees('É seu!')
  await app.look('CouponStore-success')
  await app.tap('Concluir')
  await app.sees('Já trocado')
  // `sees` is content with a first match; the count shows that no second offer was traded.
  expect(await page.getByText('Já trocado').count()).toBe(1)

  await app.pressBack()
  await app.tap(/^Cupões/)
  // Nobody gets a code without coupons from among their coupons unasked.
  await app.tap('Usar cartão')
  await app.sees('Nenhum cupão escolhido')
  await app.tap('Fechar')
  await app.tap(/^Tovelar/)
  await app.tap(/^Escolher: (25% Plantas e vasos|20% Têxteis de casa)/)
  await app.tap(/^Início/)
  await app.tap(/^Usar cartão/)
  await app.sees('1 cupão escolhido')
  await app.tap(page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))
  await app.sees('Mostre este código na caixa')
  expect(JSON.parse(asked.at(-1)!)).toEqual([expect.objectContaining({ CouponId: expect.stringMatching(/^8\d{10}$/) })])
})
