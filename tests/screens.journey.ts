import { screens } from '../src/app/screens'
import { journey } from './journey'

/** They lead on by themselves. */
const passing = ['Splash', 'ContextRedirection', 'IncidentScreen', 'BrevantaCredentialsLogin']

journey('every screen stands by itself, light and dark', async app => {
  await app.openHome()
  await app.sees('Escolhidos para si')
  const faults: string[] = []
  for (const [name, load] of Object.entries(screens)) {
    if (!load || passing.includes(name)) continue
    await app.page.evaluate(name => (globalThis as any).go(name, {}, 'None'), name)
    await app.look(name).catch(error => faults.push(String(error.message)))
  }
  if (faults.length) throw new Error(faults.join('\n'))
})
