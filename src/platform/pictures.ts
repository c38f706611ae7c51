import { givingWay } from '../runtime/insist'
import { isOnline } from './network'

/** So many seconds pass before a picture is asked for again: a poor line loses some, and a screen may stay for the whole visit. */
const pauses = [4, 12, 36, 108]

const comes = (address: string) =>
  givingWay(
    () =>
      new Promise<boolean>(done => {
        const picture = new Image()
        picture.onload = () => done(true)
        picture.onerror = () => done(false)
        picture.src = address
      }),
  )

/** Takes a picture that can't come from the eye, until it comes. */
export async function hidePicture(picture: HTMLImageElement) {
  if (picture.dataset.missing !== undefined) return
  picture.dataset.missing = ''
  const address = picture.getAttribute('src')
  if (!address) return
  for (const seconds of pauses) {
    await new Promise(done => (isOnline() ? setTimeout(done, seconds * 1000) : addEventListener('online', done, { once: true })))
    const isThere = await comes(address)
    if (picture.getAttribute('src') !== address) return
    if (!isThere) continue
    // One that isn't drawn would wait until it is seen.
    delete picture.dataset.missing
    picture.setAttribute('src', address)
    return
  }
}

/** Nobody sees the browser's sign for a broken picture: its place stays empty, or has what `ImageControl` puts there. */
export function hideMissingPictures() {
  const follow = (event: 'error' | 'load', step: (picture: HTMLImageElement) => void) =>
    addEventListener(event, ({ target }) => target instanceof HTMLImageElement && step(target), true)
  follow('error', hidePicture)
  follow('load', picture => delete picture.dataset.missing)
}
