import { journey } from './journey'

journey('the app starts and shows its first screen', async app => {
  await app.sees('Olá, Marta')
  await app.look('pin')
})
