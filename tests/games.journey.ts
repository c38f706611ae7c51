/*
 * Spins the wheel of fortune once and follows the prize to its coupon, then checks the way back
 * from the question about age. Route handlers note what the back end draws and drop the first
 * answer to the giving of the prize. The title noted there is compared with the one on the screen.
 */
import { expect } from 'vitest'
import { journey } from './journey'
import { offerOf, win } from './wheel'

journey('a prize is drawn once, arrives although its answer is lost, and lies among the coupons', async app => {
  const { page } = app
  // A set counts a title once however often it is reported, while a second, different prize would
  // make the comparison below fail.
  const draws = new Set<string>()
  // Noted before the app hears of it.
  await page.route('**/DataActionGetGamingAwards', async route => {
    const response = await route.fetch()
    const {
      GamingAwards: { GamingAwardWinner: drawn },
    } = await response.json()
    // A field that only grants another spin is no prize and would never match the words shown at
    // the end.
    if (drawn && !drawn.IsSpinAgain) draws.add(drawn.Title)
    await route.fulfill({ response })
  })
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.tap(/Gire a roda da sorte/)
  await page.getByRole('button', { name: 'Rodar', exact: true, disabled: false }).waitFor()
  // Leaving and returning is no new draw.
  await app.pressBack()
  await app.sees('Escolhidos para si')
  await app.go('ContextRedirection', { DeepLinkDestination: 'Roulette' })
  // The prize is given, and nobody hears of it.
  await page.route(
    '**/Roulette/DataActionReceiveAward',
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  const prize = await win(app, 'Rodar', 'Rodar outra vez')
  await app.look('Roulette-prize')
  const words = await prize.locator('b').innerText()
  expect([...draws]).toEqual([words])
  await app.tap(prize.getByRole('button', { name: 'Fechar' }).last())
  await app.sees('Passe por cá noutro dia para rodar outra vez.')

  await app.go('CouponDetail', { LocalParentInsigniaId: 1, CouponId: '900001' })
  await app.sees(offerOf(words))

  // Who isn't of age comes back to where they were, and how far down.
  await app.go('NewGamingArea')
  await app.sees('Já terminaram')
  const games = page.locator('main')
  await games.evaluate(part => part.scrollTo(0, 60))
  await app.tap(/^Gira a Garrafa/)
  await app.tap('Ainda não')
  // The position is polled, since it may be restored a moment after the screen is back.
  await expect.poll(() => games.evaluate(part => part.scrollTop)).toBe(60)
  await app.tap(/^Gira a Garrafa/)
  await app.tap('Sim, já fiz')
  await app.look('SpinDaBottle-game')
})
