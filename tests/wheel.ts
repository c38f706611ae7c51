import type { App } from './app'

/** Turns until something else comes out than another turn. */
export async function win(app: App, play: string, again: string) {
  const { page } = app
  const prize = page.locator('dialog[open]', { hasText: 'Parabéns, ganhou!' })
  await page.getByRole('button', { name: play, exact: true, disabled: false }).dblclick()
  const next = page.getByRole('button', { name: again, disabled: false })
  await prize.or(next).waitFor()
  while (!(await prize.isVisible())) {
    await app.tap(next)
    await prize.or(next).waitFor()
  }
  return prize
}
