// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { followBackKey } from './back'

test('the back key reaches the app at each press, also in a browser that goes back only to where somebody has tapped', () => {
  const press = vi.fn()
  followBackKey(press, () => '/')
  // Taken before the tap, this is the entry to which every simulated press returns.
  const { state } = history
  document.body.click()
  for (let presses = 1; presses < 9; presses++) {
    // A press counts as back only from a higher entry, so the handler must add one after each.
    expect(history.state).toBeGreaterThan(state)
    dispatchEvent(new PopStateEvent('popstate', { state }))
    expect(press).toHaveBeenCalledTimes(presses)
  }
})
