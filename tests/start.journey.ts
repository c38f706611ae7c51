import { journey } from './journey'

journey('once opened, the app starts without a network too, and goes on when it is back', async app => {
  await app.openHome()
  await app.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  await app.goOffline()
  await app.open()
  await app.sees('A app precisa de Internet para confirmar o seu PIN')
  await app.arrange('switches', { IsVersionLocked: true })
  await app.goOffline(false)
  await app.tap('Tentar novamente')
  await app.sees('Há uma versão nova da app')
})
