/*
 * Follows a card code from choosing two coupons to its expiry. The page's clock is replaced before
 * the app opens, so that five minutes can pass at once. In between, the code is scanned off real
 * screenshots and the phone is handled clumsily.
 */
import { expect } from 'vitest'
import { journey } from './journey'
import { scan } from './scanner'

journey('the till scans the code in both themes, and home is back when it has run out', async app => {
  const asked: unknown[] = []
  app.page.on('request', request => {
    // Parsed a second time because the list travels as a JSON string inside the JSON body.
    if (request.url().endsWith('GenerateCheckout_')) asked.push(JSON.parse(request.postDataJSON().inputs.VouchersToUseListJSON))
  })
  await app.page.emulateMedia({ reducedMotion: 'no-preference' })
  await app.page.clock.install()
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.tapTwice(app.page.getByRole('button', { name: 'Usar cartão' }))
  await app.tap(/em toda a fruta fresca/)
  await app.tap(/3.€.*em compras de padaria/)
  await app.sees('2 cupões escolhidos')
  await app.look('coupons')
  await app.tapTwice(app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))

  const issued = await app.tillCode()
  for (const colorScheme of ['light', 'dark'] as const) {
    await app.page.emulateMedia({ colorScheme })
    // The whole screen is scanned, so a second readable code on it would spoil the match too.
    expect(await scan(await app.page.screenshot())).toBe(issued)
  }
  // One request in all, although the button was tapped twice.
  expect(asked).toEqual([[expect.objectContaining({ CouponId: '101' }), expect.objectContaining({ CouponId: '102' })]])

  // A hand that turns the phone jerks.
  await app.flick(-60)
  // The code is in view already, so without this pause the check would pass before the jerk could
  // do anything.
  await app.page.waitForTimeout(500)
  await app.sees('Mostre este código na caixa')
  const glass = await app.page.context().newCDPSession(app.page)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { id: number; x: number; y: number }[]) =>
    glass.send('Input.dispatchTouchEvent', { type, touchPoints })
  // Beside the thumb of the hand that holds the phone the browser makes no click.
  const thumb = { id: 1, x: 385, y: 500 }
  // An ad may have come above it.
  const strip = app.page.locator('main [aria-hidden]').last()
  await strip.scrollIntoViewIfNeeded()
  await app.scroll(300, strip)
  await app.sees('Escolhidos para si')
  const { x, y } = (await app.page.getByRole('button', { name: 'Usar cartão' }).boundingBox())!
  const finger = { id: 2, x: x + 40, y: y + 20 }
  // The thumb goes down first and is lifted by the last call, so the button is pressed by a second
  // contact.
  await touch('touchStart', thumb)
  await touch('touchStart', thumb, finger)
  await touch('touchEnd', finger)
  await app.tap(app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))
  await touch('touchEnd')
  await app.sees('Mostre este código na caixa')
  // An answer would tell that no time has passed.
  await app.goOffline()
  await app.page.clock.fastForward('05:00')
  await app.sees('O código já não é válido')
  await app.sees('Escolhidos para si')
})
