import { CommunicationError } from '../runtime/errors'

const loading = new Map<string, Promise<void>>()

/**
 * Loads a partner's script once; one that failed may be tried again. What a hotel's network gives in its place loads as well: only
 * the script itself makes that `isThere`.
 */
export function loadScript(address: string, isThere: () => boolean): Promise<void> {
  const known = loading.get(address)
  if (known) return known
  const loaded = new Promise<void>((done, fail) => {
    const script = document.createElement('script')
    script.src = address
    script.onload = script.onerror = () => {
      if (isThere()) return done()
      script.remove()
      loading.delete(address)
      fail(new CommunicationError(`${address} didn't load`))
    }
    document.head.append(script)
  })
  loading.set(address, loaded)
  return loaded
}
