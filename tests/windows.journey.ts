/*
 * Checks what happens when a second window or a new session takes over from an open app: the PIN
 * is asked for and the right balance follows.
 */
import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import { App } from './app'
import { journey } from './journey'

journey('the card is open in the window that was opened last, and the other one gets it back with a tap', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  // A page of the same context shares cookies and storage, which is why the first window later
  // shows the second cardholder's balance.
  const second = new App(await app.page.context().newPage(), app.backEnd)
  await second.signIn(cardholders[1]!)
  await second.open()
  await second.givePin()
  await second.sees('101,85 €')
  await app.tap('Usar aqui')
  await app.givePin()
  await app.sees('101,85 €')
  await second.sees('A app está aberta noutra janela')
  expect(second.faults).toEqual([])
})

journey('where the session is another one, the app asks for the PIN and goes on', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  // Signs in anew behind the back of the home screen that is already open.
  await app.signIn(cardholders[0])
  // Home may have noticed by itself.
  await app.page.evaluate(() => document.querySelector<HTMLElement>('[aria-label^=Notificações]')?.click())
  await app.givePin()
  await app.sees('42,85 €')
})
