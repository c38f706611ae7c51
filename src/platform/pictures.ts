import { isOnline } from './network'

/** Nobody sees the browser's sign for a picture that can't come: its place stays empty, and it comes with the network. */
export function hideMissingPictures() {
  const follow = (event: string, visibility: string) =>
    addEventListener(
      event,
      ({ target: picture }) => {
        if (!(picture instanceof HTMLImageElement)) return
        picture.style.visibility = visibility
        if (visibility && !isOnline())
          addEventListener('online', () => picture.setAttribute('src', picture.getAttribute('src')!), { once: true })
      },
      true,
    )
  follow('error', 'hidden')
  follow('load', '')
}
