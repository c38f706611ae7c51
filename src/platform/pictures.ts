import { isOnline } from './network'

/** Takes a picture that can't come from the eye, until it comes: with the network, if that was missing. */
export function hidePicture(picture: HTMLImageElement) {
  if (picture.dataset.missing !== undefined) return
  picture.dataset.missing = ''
  const tryAgain = () => {
    // One that isn't drawn would wait until it is seen.
    delete picture.dataset.missing
    picture.setAttribute('src', picture.getAttribute('src')!)
  }
  if (!isOnline()) addEventListener('online', tryAgain, { once: true })
}

/** Nobody sees the browser's sign for a broken picture: its place stays empty, or has what `ImageControl` puts there. */
export function hideMissingPictures() {
  const follow = (event: 'error' | 'load', step: (picture: HTMLImageElement) => void) =>
    addEventListener(event, ({ target }) => target instanceof HTMLImageElement && step(target), true)
  follow('error', hidePicture)
  follow('load', picture => delete picture.dataset.missing)
}
