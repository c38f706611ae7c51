/*
 * Plays purchases through on a phone: paid at the till, found in the list, searched for by
 * receipt, recovered with two coupons, and rated. The first journey is one long chain. It keeps
 * the text of the savings button before an event and polls until that text differs, so the order
 * of the readings matters. A listener set before home opens collects the recovery requests, which
 * are judged only after the last tap on the button. The second journey starts afresh and follows a
 * typed comment into the request that sends the rating.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import { loosePurchasesOn, purchasesOf } from '../backend/purchases/purchases.content'
import { addDays, today } from '../src/runtime/dates'
import { journey } from './journey'

journey('a purchase without the card is found by its receipt and brings the chosen coupons, once', async app => {
  const { page } = app,
    day = addDays(today(), -1),
    [{ row }] = loosePurchasesOn(day) as [ReturnType<typeof loosePurchasesOn>[number]]
  // One entry for each request to AssociateAudit, with an empty list where it names no vouchers.
  // Set up before the app opens, so that none is missed.
  const sent: string[][] = []
  page.on('request', request => {
    if (request.url().endsWith('AssociateAudit')) sent.push(request.postDataJSON().inputs.Vouchers ?? [])
  })
  await app.openHome()
  await app.sees('Escolhidos para si')
  const showCode = async (coupon: string) => {
    await app.go('UseCardCode', { VouchersToUseListJSON: JSON.stringify([{ CouponId: coupon }]) })
    return app.tillCode()
  }
  // Taken before the list opens, because the till uses this code further down while the list is in
  // view.
  const code = await showCode('601')
  await app.go('Transactions')

  // Who comes back from a purchase finds the list as it was.
  const rows = page.locator('main li'),
    inView = () => rows.evaluateAll(rows => rows.find(row => row.getBoundingClientRect().top > 300)!.textContent!)
  // Until then the list still grows, and the tool would scroll it to find the row again.
  const stands = () => rows.nth(purchasesOf(cardholders[0]).length).waitFor({ state: 'attached' })
  await app.sees('O pagamento falhou')
  const savings = () => page.getByRole('button', { name: /^Poupou em/ }).textContent()
  const savedAtFirst = await savings()
  // The phone was in a pocket, and has paid meanwhile.
  expect(await app.arrange('till', { code, amount: 40, store: 'Z3030' })).toMatchObject({ coupons: 1 })
  // The page was never really hidden. The bare event stands for taking the phone out again, and
  // the savings must change without a reload.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(savings).not.toBe(savedAtFirst)
  const savedBefore = await savings()
  // Places count from zero: with 20 purchases this waits for row 20, the 21st item, so the list
  // has to hold at least one item more than the cardholder's purchases.
  await stands()
  await rows.nth(14).evaluate(row => row.scrollIntoView())
  // The text of the first row that begins more than 300 pixels below the top of the window. It
  // serves both to tap that row and to compare the place after coming back.
  const opened = await inView()
  await app.tap(rows.filter({ hasText: opened }).getByRole('button'))
  await page.waitForURL(/\/TransactionDetail/)
  await app.pressBack()
  await stands()
  // The comparison below looks only once, so a scroll that comes late gets 200 ms to show itself.
  await page.waitForTimeout(200)
  expect(await inView()).toBe(opened)
  // Who asks for other purchases begins with the newest of them.
  await app.tap('Escolher marcas')
  await app.tap('Zefi')
  await app.tap(/^Aplicar/)
  await app.sees('Só Zefi')
  expect(await page.locator('main', { hasText: 'Só Zefi' }).evaluate(list => list.scrollTop)).toBe(0)
  await app.tap('Escolher marcas')
  await app.tap('Ver todas')

  await app.tap('Falta uma compra?')
  // The space at the end is on purpose: the purchase has to be found although the number was
  // entered with it.
  await page.getByLabel('Número ATN').fill(`${row.TransactionApiId} `)
  await page.getByLabel('Marca', { exact: true }).selectOption({ label: 'Brevanta' })
  await page.getByLabel('Data').fill(day)
  // The amount is typed as cents, digit by digit. Rounding is needed because 19.99 * 100 gives
  // 1998.9999999999998, which would be typed with its point and decimals.
  await page.getByLabel('Valor').pressSequentially(String(Math.round(row.Amount * 100)))
  await app.tapTwice(page.getByRole('button', { name: 'Procurar compra' }))

  await app.sees('É esta a sua compra?')
  await app.pressBack()
  await app.tap('Sair')
  // Nothing is filled in again after leaving the result, so the form must still hold what was
  // entered.
  await app.tap('Procurar compra')
  await app.sees('É esta a sua compra?')
  await app.pressBack()
  await app.tap('Ficar')
  await app.tap('Juntar ao cartão')
  await app.sees('Esta compra tem cupões por usar')
  await app.look('recovery-coupons')
  await app.tap('Recuperar cupões')

  await app.sees(/se de algum/)
  const marks = page.getByRole('button', { name: /^Escolher: / })
  await app.tap(page.locator('main li').getByRole('button').first())
  await app.sees('Condições dos cupões')
  await app.look('RecoveryCouponDetail')
  await app.tap('Escolher este cupão')
  // Places count from zero. The first coupon was chosen in its details; now the second and third
  // are added and the second is taken back, which leaves 1 + 1 + 1 - 1 = 2, the number the button
  // must show.
  for (const place of [1, 2, 1]) await app.tap(marks.nth(place))
  const recover = page.getByRole('button', { name: /^Recuperar\s*2/ })
  // It floats over the list, however long that is.
  expect((await recover.boundingBox())!.y).toBeLessThan(page.viewportSize()!.height)
  await app.look('recovery-chosen')
  await app.tapTwice(recover)
  await app.sees(/\+\d+,\d\d/)
  // Requests without vouchers don't count here. Exactly one may carry them, with two, although the
  // button was tapped twice.
  expect(sent.filter(vouchers => vouchers.length)).toEqual([[expect.any(String), expect.any(String)]])
  await app.look('recovery-done')

  await app.tap('Ver a compra')
  await app.sees('Compra recuperada')
  await app.tap('Ver a fatura')
  await page.locator('main canvas').waitFor()
  await app.look('invoice')
  await app.tap('Voltar')
  await app.sees('Compra recuperada')
  await app.goOffline()
  await app.tap('Voltar')
  // An amount of 12.5 becomes "12,50", as the list writes it.
  const amount = new RegExp(row.Amount.toFixed(2).replace('.', ','))
  await app.tap(page.getByRole('button', { name: amount }))
  await app.sees('Ganhou em saldo')
  await app.sees('Compra recuperada')
  // Of one that was never opened it shows what the list knows.
  await app.tap('Voltar')
  await app.tap(page.getByRole('button', { name: /^Zovo Solum 40,00/ }))
  await app.sees('40,00 €')
  await app.sees('O resto ainda não chegou')

  await app.goOffline(false)
  await app.tap('Voltar')
  // The reading it is compared with was made after the payment at the till, so this change can't
  // be that payment's.
  await expect.poll(savings).not.toBe(savedBefore)

  // Who pays and puts the phone away finds what that saved too, though home has heard of the purchase first.
  const savedThen = await savings(),
    next = await showCode('604')
  // Leaving the app's page first means that no screen of it is running while the till takes the
  // payment.
  await page.goto('about:blank')
  expect(await app.arrange('till', { code: next, amount: 40, store: 'Z3030' })).toMatchObject({ coupons: 1 })
  await app.open()
  await app.givePin()
  await app.sees('Escolhidos para si')
  await app.tap(page.getByRole('navigation').getByRole('button', { name: 'Compras' }))
  await expect.poll(savings).not.toBe(savedThen)
})

journey('what somebody writes about a purchase is still there after a look at the next one, and goes with its rating', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.go('RatingArea')
  // Which scale a purchase has depends on its brand, and which comes first on the day.
  const [card, next] = [0, 1].map(place => page.getByLabel('Compras por avaliar').locator('article').nth(place)) as [Locator, Locator]
  await app.tap(card.getByRole('button').first())
  await app.tap(card.getByRole('button', { name: 'Deixar um comentário' }))
  await page.keyboard.type('Fila curta')
  // Moves on by keyboard until the focus is inside the next card, however many stops the first one
  // has.
  while (!(await next.evaluate(card => card.contains(document.activeElement)))) await page.keyboard.press('Tab')
  await app.sees('2 de ')
  // Waiting begins before the key is pressed, or a quick request could be gone before anyone
  // listens.
  const sent = page.waitForRequest(/RatingLog_Create/)
  await card.getByRole('button', { name: /^Avaliar com/ }).press('Enter')
  expect((await sent).postData()).toContain('Fila curta')
})
