import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import { App } from './app'
import { journey } from './journey'
import { checkScreen, openScreen } from './screens'

journey('the card is open in one window at a time, and a window that gets it back knows nothing of before', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  const second = new App(await app.page.context().newPage(), app.backEnd)
  await second.open()
  await second.sees('A app está aberta noutra janela')
  // Whoever pays or types in the first window isn't asked for the PIN again.
  await openScreen(app, 'NotificationsList')
  await checkScreen(app, 'NotificationsList')
  await second.signIn(cardholders[1]!)
  await second.open()
  await second.tap('Usar aqui')
  await second.givePin()
  await second.sees('101,85 €')
  await app.sees('A app está aberta noutra janela')
  await second.page.close()
  await app.givePin()
  await app.sees('101,85 €')
  expect(second.faults).toEqual([])
})

/** A window that keeps the card and says nothing: the phone has put it to sleep, or is closing it. */
async function openSilent({ page }: App) {
  const window = await page.context().newPage()
  await window.goto('/manifest.webmanifest')
  await window.evaluate(() => void navigator.locks.request('Velmora.database', () => new Promise(() => {})))
  return window
}

journey('a window that the phone has put to sleep doesn’t keep the card from the one in use', async app => {
  await openSilent(app)
  await app.signIn(cardholders[0])
  // Its browser has kept nothing: it looks like a new one.
  await app.open()
  await app.tap('Usar aqui')
  await app.givePin()
  await app.sees('42,85 €')
})

journey('a page that closes slowly doesn’t cost the next one the digits of its PIN', async app => {
  await app.openHome()
  await app.page.goto('about:blank')
  const closing = await openSilent(app)
  await app.open()
  await app.tap('2')
  await app.page.waitForTimeout(2000)
  await closing.close()
  for (const digit of '580') await app.tap(digit)
  await app.sees('42,85 €')
})

journey('where the session is another one, the app asks for the PIN and goes on', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.signIn(cardholders[0])
  // Home may have noticed by itself.
  await app.page.evaluate(() => document.querySelector<HTMLElement>('[aria-label^=Notificações]')?.click())
  await app.givePin()
  await app.sees('42,85 €')
})
