import { journey } from './journey'

journey('the app starts and shows a screen that can be used', async app => {
  await app.page.locator('#app').getByRole('button').first().waitFor()
  await app.look('start')
})
