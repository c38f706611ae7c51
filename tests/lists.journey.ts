/*
 * Checks that long lists can be reached to their end, by finger and by keyboard. The first journey
 * scrolls or flicks until a given row appears, with row counts taken from the back end's content,
 * and checks that another list begins at its top. The second presses Tab a limited number of
 * times, so it fails where no shortcut leads past a long part.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import { stores } from '../backend/programme/stores'
import { purchasesOf } from '../backend/purchases/purchases.content'
import { journey } from './journey'

journey('a finger gets to the end of every long list, slowly and with hard flicks', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('Escolhidos para si')
  const push = async (last: Locator, step: () => Promise<void>) => {
    // A row counts as reached once its top edge is above 844, the height of the screen. Rows not
    // yet in the page count as not reached.
    const isThere = async () => (await last.count()) > 0 && (await last.boundingBox())!.y < 844
    for (let steps = 0; !(await isThere()); steps++) {
      // Steps 0 to 40 are taken, so a list gets 41 pushes before the walk gives up.
      if (steps > 40) throw new Error('The list has stopped.')
      await step()
    }
  }
  /** A tap on a list that still runs only stops it: people see when it stands. */
  const stood = () =>
    app.run(
      () =>
        new Promise<void>(done => {
          // Done after a second without scrolling, as each scroll event starts the second anew.
          let standing = setTimeout(done, 1000)
          const wait = () => {
            clearTimeout(standing)
            standing = setTimeout(done, 1000)
          }
          // Scroll events of an element don't bubble, so only a capturing listener on the window
          // hears those of inner lists.
          addEventListener('scroll', wait, true)
        }),
      undefined,
    )
  const rows = page.locator('#app > :last-child main ul:not([aria-label], dialog ul) > li:not([data-way-past])')

  await app.go('Coupons_List')
  await app.sees('Arquivar')
  await push(rows.filter({ hasText: 'produtos de banho e higiene' }), () => app.scroll(400))
  // Back from a coupon further down, another brand's list begins at its top.
  await app.tap(/^Cupões$/)
  await stood()
  await app.scroll(400)
  await stood()
  await app.tap(
    rows
      .nth(5)
      .getByText(/^(até|termina)/)
      .last(),
  )
  await app.sees('Usar este cupão')
  await app.tap('Voltar')
  await app.tap('Zefi')
  // In a list that is still scrolled down, the first row lies above the screen and its y is
  // negative.
  await expect.poll(async () => (await rows.first().boundingBox())!.y > 0, { timeout: 10_000 }).toBe(true)
  await app.go('Transactions')
  await app.sees('O pagamento falhou')
  // The payment that failed stands there too.
  await push(rows.nth(purchasesOf(cardholders[0]).length), () => app.flick())
  await app.tap(/^Compras$/)
  await expect.poll(async () => (await rows.first().boundingBox())!.y > 0, { timeout: 10_000 }).toBe(true)
  await app.go('Stores')
  await app.sees('Brevanta Abrantes')
  await push(rows.nth(stores.length - 1), () => app.flick())
  // The store for a queue ticket may be the last.
  await app.go('TurnTicket_List')
  await app.tap('Escolher a loja')
  await push(page.getByText('Brevanta Vizela'), () => app.flick())
  await stood()
  await app.tap(/^Brevanta Vizela/)
  await app.tap('Ver as senhas')
  await app.sees('Peixaria')
})

journey(
  'whoever has only Tab and Enter gets to the menu past all of home, and to the code from within a long choice of coupons',
  async app => {
    const { page } = app
    await app.openHome()
    await app.sees('Escolhidos para si')
    const focused = () => page.evaluate(() => document.activeElement!.textContent!)
    const tabTo = async (name: string) => {
      // The text has to match exactly. At most 13 presses are made, for 0 to 12, before this
      // fails.
      for (let tabs = 0; (await focused()) !== name; tabs++) {
        if (tabs > 12) throw new Error(`${name} is too far away.`)
        await page.keyboard.press('Tab')
      }
    }
    await tabTo('Saltar para o menu')
    await page.keyboard.press('Enter')
    await tabTo('Cupões')

    await app.tap('Usar cartão')
    // The thirteenth coupon is focused directly, so the link past the list has to be near from
    // deep inside it.
    await page.locator('dialog[open] [aria-pressed]').nth(12).focus()
    await page.keyboard.press('Enter')
    await app.sees('1 cupão escolhido')
    await tabTo('Saltar a lista')
    await page.keyboard.press('Enter')
    await tabTo('Usar cartão')
    await page.keyboard.press('Enter')
    await app.sees('Mostre este código na caixa')
  },
)
