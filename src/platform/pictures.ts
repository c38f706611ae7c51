import { isOnline } from './network'

/** So many seconds pass before a picture is asked for again: a poor line loses some, and a screen may stay for the whole visit. */
const pauses = [4, 12, 36, 108]

/** Takes a picture that can't come from the eye, until it comes. */
export async function hidePicture(picture: HTMLImageElement) {
  if (picture.dataset.missing !== undefined) return
  picture.dataset.missing = ''
  // One that isn't drawn would wait until it is seen.
  picture.loading = 'eager'
  for (const seconds of pauses) {
    await new Promise(done => (isOnline() ? setTimeout(done, seconds * 1000) : addEventListener('online', done, { once: true })))
    picture.setAttribute('src', picture.getAttribute('src')!)
    const isThere = await picture.decode().then(
      () => true,
      () => false,
    )
    if (!isThere) continue
    delete picture.dataset.missing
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
