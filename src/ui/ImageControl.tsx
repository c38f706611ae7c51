import type { ComponentChildren } from 'preact'
import { isOnline } from '../platform/network'
import css from './ImageControl.module.css'

interface ImageControlProps {
  src: string
  alt?: string
  class?: string
  /** Stands in the place of a picture that couldn't be loaded. */
  children?: ComponentChildren
  OnImageError?(): unknown
}

/** A picture from outside: a broken one is never seen. */
export function ImageControl({ src, alt = '', class: look = '', children, OnImageError }: ImageControlProps) {
  const giveWay = (picture: HTMLImageElement) => {
    picture.hidden = true
    // It may have been the network.
    const tryAgain = () => {
      picture.hidden = false
      picture.src = src
    }
    if (!isOnline()) addEventListener('online', tryAgain, { once: true })
    return OnImageError?.()
  }
  // `loading` stands before `src`: set the other way round, hidden pictures load at once.
  return (
    <span class={`${css.frame} ${look}`}>
      <img key={src} loading="lazy" decoding="async" src={src} alt={alt} onError={event => giveWay(event.currentTarget)} />
      {children}
    </span>
  )
}
