import { expect } from 'vitest'
import { journey } from './journey'

journey('the menu, help and the online shop, with and without a network', async app => {
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.tap(app.page.getByRole('navigation').getByRole('button', { name: 'Mais' }))
  await app.tap('Ajuda')
  await app.tap(/Não encontrou a resposta/)
  const form = app.page.frameLocator('iframe')
  // The form learns from the app alone who writes.
  await form.getByText('marta.almeida@velmora.example').waitFor()
  await form.getByLabel('O que aconteceu?').fill('O cupão não foi descontado.')
  await app.tap(form.getByRole('button', { name: 'Enviar mensagem' }))
  await form.getByText('Recebemos a sua mensagem').waitFor()
  expect(app.backEnd.printed).toContain('to the contact service, about: ')
  await app.pressBack()
  await app.sees('Em que podemos ajudar?')
  await app.pressBack()

  await app.tap(/^Loja$/)
  const shop = app.page.frameLocator('iframe')
  await app.tap(shop.getByRole('button', { name: 'Padaria' }))
  await shop.getByText('Pão de trigo e centeio').waitFor()
  // At dusk the phone's theme changes, also under an open shop.
  await app.page.emulateMedia({ colorScheme: 'dark' })
  await expect.poll(() => shop.locator('body').evaluate(body => getComputedStyle(body).backgroundColor)).toBe('rgb(39, 40, 40)')
  // After a tap a page may do more. Another one in the app's place could ask for the PIN.
  await shop.locator('main').evaluate(() => {
    try {
      top!.location.href = '/'
    } catch {}
  })
  expect(app.faults.splice(0)).toEqual([expect.stringContaining('sandboxed')])
  // A real shop has many pages. Once it is closed, the back key leads through none of them.
  await shop.locator('main').evaluate(() => {
    for (const page of [1, 2, 3]) history.pushState(page, '')
  })
  await app.tap('Fechar')
  await app.sees('Conta e definições')
  // The browser's own key passes over whatever was added without a touch, and what is asked in the page would count as one.
  const tools = await app.page.context().newCDPSession(app.page)
  const pressKey = () => tools.send('Input.dispatchMouseEvent', { type: 'mouseReleased', button: 'back', x: 0, y: 0 })
  await pressKey()
  await app.page.waitForURL('**/HomePage')
  await app.sees('Escolhidos para si')
  // It leads back through the shop's pages, out of it, and then on through the app.
  await app.tap(app.page.getByRole('navigation').getByRole('button', { name: 'Mais' }))
  await app.tap(/^Loja$/)
  await shop.locator('main').evaluate(() => history.pushState(1, ''))
  const before = app.page.waitForEvent('framenavigated')
  await pressKey()
  await before
  for (const place of ['More', 'HomePage']) {
    await pressKey()
    await app.page.waitForURL(`**/${place}`)
  }
  await app.goOffline()
  await app.tap(/^Loja$/)
  await app.sees('A loja não abriu')
  // With the network it opens by itself, where the cardholder left it.
  await app.goOffline(false)
  await shop.getByText('Pão de trigo e centeio').waitFor()
  expect(await shop.getByText('Maçã vermelha a granel').count()).toBe(0)
})
