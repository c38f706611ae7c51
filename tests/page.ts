import { render } from 'preact'
import { afterEach, vi } from 'vitest'

/** Where a test draws: `render(<Screen.View inputs={{}} />, root)`, in a file that begins with `// @vitest-environment happy-dom`. */
export const root = document.body.appendChild(document.createElement('div'))
afterEach(() => render(null, root))

/** Waits until this is drawn. */
export const find = <E extends HTMLElement = HTMLElement>(selector: string) =>
  vi.waitFor(() => {
    const found = root.querySelector<E>(selector)
    if (!found) throw new Error(`${selector} is missing in ${root.textContent}`)
    return found
  })
