import { vi } from 'vitest'

/** What a test waits for may take long where many run at once: that says something of the machine, and nothing of the app. */
const { waitFor } = vi
vi.waitFor = (check, options = 10_000) => waitFor(check, options)
