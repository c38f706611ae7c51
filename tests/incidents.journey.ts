import { journey } from './journey'

journey('a failed start can be tried again, and a locked version leads to the store', async app => {
  await app.arrange('switches', { Failing: 'GetUserInformation' })
  await app.open()
  await app.sees('Algo correu mal')
  await app.look('start-failed')
  await app.arrange('switches', { Failing: '', IsVersionLocked: true })
  await app.tap('Tentar novamente')
  await app.sees('Há uma versão nova da app')
  await app.look('locked')
  await app.pressBack()
  const store = app.page.context().waitForEvent('page')
  await app.tap('Ir para a loja')
  await store
})
