import type { ComponentChildren } from 'preact'
import { hidePicture } from '../platform/pictures'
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
  // The page hears nothing of a picture whose screen was left meanwhile.
  const giveWay = (picture: HTMLImageElement) => {
    void hidePicture(picture)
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
