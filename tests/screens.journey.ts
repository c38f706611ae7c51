import { describe } from 'vitest'
import { screens } from '../src/app/screens'
import type { Examples } from '../src/runtime/router'
import type { App } from './app'
import { journey } from './journey'

const examples: Examples = Object.assign(
  {},
  ...Object.values(import.meta.glob('../src/{app,features/*}/examples.ts', { eager: true, import: 'default' })),
)

// `npm run look` can ask for a few by name.
const names = (process.env.SCREENS?.split(' ') ??
  Object.keys(screens).filter(name => examples[name as keyof Examples] !== null)) as (keyof Examples)[]

/** Waits until the screen has what it reads. It must be the one that was asked for, and nothing may have failed. */
async function open(app: App, name: keyof Examples) {
  const { page, faults } = app
  if (!screens[name]) throw new Error('no name in src/app/screens.ts')
  faults.length = 0
  await app.go(name, examples[name] ?? {})
  const coming = '[role=progressbar], [inert][aria-hidden=true]'
  await page
    .waitForFunction(coming => !document.querySelector(coming), coming)
    .catch(async () => {
      throw new Error(`still waits: ${await page.locator(coming).first().innerHTML()}`)
    })
}

/** The header's buttons whose middle lies under something else. */
const covered = () =>
  [...(document.querySelector('dialog[open]') ? [] : (document.querySelector('header')?.querySelectorAll('button') ?? []))]
    .filter(button => {
      const { left, top, width, height } = button.getBoundingClientRect()
      return width && !button.contains(document.elementFromPoint(left + width / 2, top + height / 2))
    })
    .map(button => button.ariaLabel || button.innerText)

async function check({ page, faults }: App, name: string) {
  for (const button of await page.evaluate(covered)) faults.push(`"${button}" takes no tap in its middle`)
  const trouble = page.getByText(/Não foi possível carregar|Algo correu mal|Parece que está sem Internet/).filter({ visible: true })
  if (await trouble.count()) faults.push(await trouble.first().innerText())
  if (!page.url().endsWith(`/Velmora/${name}`)) faults.push(`gave way to ${page.url()}`)
  if (faults.length) throw new Error(faults.splice(0).join('\n'))
}

/** So many screens a phone. The phones walk side by side. */
const share = 30
const phones = Math.ceil(names.length / share)

describe.concurrent('every screen stands by itself, light and dark', () => {
  for (let phone = 0; phone < phones; phone++)
    journey(
      `screens, phone ${phone + 1} of ${phones}`,
      async app => {
        // A colour that is still changing is no finding.
        await app.page.emulateMedia({ reducedMotion: 'reduce' })
        await app.openHome()
        await app.sees('Escolhidos para si')
        // With 428 the back end asks for the PIN first.
        app.page.on('response', reply => {
          if (reply.status() >= 400 && reply.status() !== 428) app.faults.push(`${reply.status()} from ${reply.url()}`)
        })
        const wrong: string[] = []
        for (const name of names.filter((_, place) => place % phones === phone)) {
          try {
            await open(app, name)
            await app.look(name)
            if (process.env.LARGE) await app.fits(name)
            await check(app, name)
          } catch (error) {
            wrong.push(`${name}: ${(error as Error).message}`)
          }
        }
        app.faults.length = 0
        if (wrong.length) throw new Error(wrong.join('\n'))
        // Twelve phones walk at once, with the other files: on four cores this takes more than three minutes.
      },
      300,
    )
})
