import { expect } from 'vitest'
import { journey } from './journey'
import { begin, showCode } from './phone'
import { offerOf, win } from './wheel'

journey('a day in the life: from a fresh phone to a prize that the till takes', async app => {
  const { page } = app
  /** The cashier scans what the phone shows. */
  const pay = async (amount: number, balance = 0) => app.arrange('till', { code: await app.tillCode(), amount, balance })
  const money = (amount: number) => `${amount.toFixed(2).replace('.', ',')} €`

  await begin(app)

  // At the till, with two coupons.
  await showCode(app)
  const { coupons, saved, used } = await pay(23.4, 5)
  expect([coupons, used]).toEqual([2, 5])
  await app.sees(`Compra feita, 23,40 €, Poupou com o cartão ${money(saved)}`)
  await app.tap('Voltar ao início')

  // The purchase is there, and is rated.
  await app.sees('Escolhidos para si')
  await app.sees(money(42.85 + saved - used))
  await app.tap(page.getByRole('navigation').getByRole('button', { name: 'Compras' }))
  await app.tap(/23,40/)
  await page.locator('dl', { hasText: `+${money(saved)}Pagou com saldo${money(used)}` }).waitFor()
  await app.tap('Muito boa')
  await app.tap('Avaliar com 5')
  await app.sees('Obrigado pela sua opinião')

  // In the evening, on a train: the network goes and comes.
  await page.emulateMedia({ colorScheme: 'dark' })
  await page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  await app.goOffline()
  await app.tap('Voltar')
  await app.tap(/^Cupões/)
  await app.sees('Tovelar')
  await app.tap(/^Início/)
  await app.goOffline(false)
  await app.tap(/Gire a roda da sorte/)
  const prize = await win(app, 'Rodar', 'Rodar outra vez')
  const words = await prize.locator('b').innerText()
  await app.tap(prize.getByRole('button', { name: 'Fechar' }).last())
  await prize.waitFor({ state: 'hidden' })
  await app.pressBack()

  // The prize is a coupon like any other.
  await app.tap(/^Usar cartão/)
  // Another brand may offer the same further down; the till of this one wouldn't take it.
  const coupon = page
    .locator('dialog[open]')
    .getByRole('button', { name: offerOf(words) })
    .first()
  while (!(await coupon.isVisible()))
    await page
      .locator('dialog[open] li')
      .last()
      .evaluate(end => end.scrollIntoView())
  await app.tap(coupon)
  await app.tap(page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))
  expect(await pay(131)).toMatchObject({ coupons: 1 })
})
