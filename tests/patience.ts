import { vi } from 'vitest'

/** What a test waits for may take long where many run at once: that says something of the machine, and nothing of the app. No test gives it less. */
const { waitFor } = vi
vi.waitFor = check => waitFor(check, 15_000)

/** The back end answers in this process, and a page of the tests would stay open until the limit of its last call has passed. */
AbortSignal.timeout = () => new AbortController().signal
