/*
 * Shares the screens out among several phones and walks each phone through its part, first as they
 * are and then, depending on the environment, with large text. A screen that fails is noted and
 * the walk goes on, so one run reports the failures together at its end.
 */
import { describe } from 'vitest'
import { journey } from './journey'
import { checkScreen, names, openScreen, settled } from './screens'

/** So many screens a phone. The phones walk side by side. */
const share = 30
/**
 * Rounded up: 65 screens need 3 phones.
 */
const phones = Math.ceil(names.length / share)

describe.concurrent('every screen stands by itself: light, dark, and with large text', () => {
  for (let phone = 0; phone < phones; phone++)
    journey(
      `screens, phone ${phone + 1} of ${phones}`,
      async app => {
        await app.arrange('switches', { Content: process.env.CONTENT })
        await app.openHome()
        await app.page.waitForURL('**/HomePage')
        await settled(app)
        // With 428 the back end asks for the PIN first.
        app.page.on('response', reply => {
          if (reply.status() >= 400 && reply.status() !== 428) app.faults.push(`${reply.status()} from ${reply.url()}`)
        })
        const wrong: string[] = []
        // Dealt out in turn: of 3 phones, the first takes places 0, 3, 6 and the second 1, 4, 7.
        const own = names.filter((_, place) => place % phones === phone)
        const walk = async (look: (name: (typeof names)[number]) => Promise<void>) => {
          for (const name of own) {
            try {
              // This also empties the faults, so what the screen before left behind isn't blamed
              // on this one.
              await openScreen(app, name)
              await look(name)
            } catch (error) {
              wrong.push(`${name}: ${(error as Error).message}`)
            }
          }
        }
        await walk(async name => {
          await app.look(name)
          await checkScreen(app, name)
          const skip = app.page.getByRole('button', { name: 'Saltar', exact: true })
          if (!process.env.PICTURES || !(await skip.isVisible())) return
          await app.tap(skip)
          await settled(app)
          await app.look(`${name}-introduced`)
        })
        // Large text is left out only when pictures are wanted and LARGE isn't set.
        if (process.env.LARGE || !process.env.PICTURES) {
          await app.enlarge()
          const skip = app.page.getByRole('button', { name: 'Skip', exact: true })
          await walk(async name => {
            await app.fits(name)
            if (!(await skip.isVisible())) return
            await app.tap(skip)
            await settled(app)
            await app.fits(`${name}-introduced`)
          })
        }
        // The verdict rests on the list of wrong screens alone.
        app.faults.length = 0
        if (wrong.length) throw new Error(wrong.join('\n'))
        // Twelve phones walk at once, with the other files: on four cores this takes more than three minutes.
      },
      300,
    )
})
