import { CommunicationError, OutdatedApp } from './errors'

/** The files on their way or here, by their addresses. What the page itself names came with it. */
const asked = new Map<string, Promise<unknown>>(
  Array.from(document.querySelectorAll<HTMLElement & { href?: string; src?: string }>('link, script'), ({ href, src }) => [
    href ?? src ?? '',
    Promise.resolve(),
  ]),
)

function preload(address: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', crossOrigin: '', href: address })
  document.head.append(link)
  return new Promise((done, fail) => {
    link.onload = done
    link.onerror = fail
  })
}

/** An iPhone remembers a lost preload, too, but no call. */
async function callFor(address: string) {
  const answer = await fetch(address)
  if (answer.status === 404) throw new OutdatedApp(`${address} has left with its version`)
  if (!answer.ok) throw new Error(String(answer.status))
  // It may still break off on the way.
  await answer.blob()
}

function fetchFile(address: string) {
  const coming = preload(address)
    .catch(() => callFor(address))
    .catch(cause => {
      asked.delete(address)
      throw cause instanceof OutdatedApp ? cause : new CommunicationError(`${address} doesn’t come`, { cause })
    })
  asked.set(address, coming)
  return coming
}

/**
 * The build puts this around every import of a part of the app. As long as the page stands, no browser asks again for a module that
 * didn't come: so a part is imported once all its files are here.
 */
export async function __vitePreload<T>(load: () => Promise<T>, files: string[] = []): Promise<T> {
  const addresses = files.map(file => `${location.origin}/${file}`)
  await Promise.all(addresses.map(address => asked.get(address) ?? fetchFile(address)))
  return load()
}
