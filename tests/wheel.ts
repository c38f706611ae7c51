import { couponFor, runningCampaigns } from '../backend/games/games.content'
import type { App } from './app'

/** Turns until something else comes out than another turn, and `end` stands there. */
export async function win(app: App, play: string, again: string, end = app.page.locator('dialog[open]', { hasText: 'Parabéns, ganhou!' })) {
  const { page } = app
  await app.tapTwice(page.getByRole('button', { name: play, exact: true, disabled: false }))
  const next = page.getByRole('button', { name: again, disabled: false })
  await end.or(next).waitFor()
  while (!(await end.isVisible())) {
    await app.tap(next)
    await end.or(next).waitFor()
  }
  return end
}

/** What the coupon of a prize is for. */
export const offerOf = (prize: string) =>
  runningCampaigns()
    .flatMap(({ awards }) => awards.map(couponFor))
    .find(coupon => coupon?.words === prize)!.offer[0]
