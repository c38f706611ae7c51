/*
 * Checks that an ad on the home screen shifts no content and is counted once, that the one at the
 * till is no button, and that a film before a scratch card can be left or skipped. The counts come
 * from the back end, not from the page.
 */
import { expect, vi } from 'vitest'
import { journey } from './journey'
import { typePin } from './phone'

journey('ads move nothing, are counted once, and hold nobody up on the way to a game', async app => {
  const { page } = app
  const told = async (brand: string) => (await (await page.request.get('/development/ads/counts')).json()).counts[brand]
  await app.openHome()
  await app.sees('Escolhidos para si')
  // A phone learns a little later which features are on. From its next start on it has them all.
  await page.waitForFunction(() => localStorage.getItem('Velmora_FT_ClientFS')?.includes('VL_APP_RetailMedia'))
  await app.open()
  await typePin(app)
  const first = page.getByRole('button', { name: 'Pague com o mesmo código' }),
    ad = page.getByRole('button', { name: /Cacau Serrana/ })
  await first.scrollIntoViewIfNeeded()
  const before = await first.boundingBox()
  await ad.waitFor({ state: 'attached' })
  // The button was measured before the wait for the ad: equal boxes mean that the ad took no room
  // from it.
  expect(await first.boundingBox()).toEqual(before)
  await ad.scrollIntoViewIfNeeded()
  // The whole object has to match, so an impression counted twice fails here.
  await vi.waitFor(async () => expect(await told('Cacau Serrana')).toEqual({ impression: 1, pixel: 1, view: 1 }), 10_000)

  // At the till a finger on the ad leads nowhere.
  await app.go('UseCardCode')
  await app.sees(/Café Vagar/)
  expect(await page.getByRole('button', { name: /Café Vagar/ }).count()).toBe(0)

  await app.go('ScratchCard_Main', { GamingCampaignId: 4 })
  await app.tap('Raspar')
  const video = page.getByRole('dialog', { name: 'Publicidade' })
  await video.waitFor()
  await app.pressBack()
  await video.waitFor({ state: 'detached' })
  // Back has closed the film without starting the game, so the card is tapped again. Closing the
  // film by its button goes on to the game.
  await app.tap('Raspar')
  await app.tap('Fechar a publicidade')
  await app.sees('Passe o dedo e raspe três vezes')

  // A film that can't be fetched.
  await page.route('**/clip.webm', route => route.fulfill({ status: 204 }))
  await app.go('ScratchCard_Main', { GamingCampaignId: 4 })
  await app.tap('Raspar')
  await app.sees('Passe o dedo e raspe três vezes')
})
