import type { ComponentChildren } from 'preact'
import { ImageControl } from './ImageControl'

/** An address of public/art/ or from the back end, or a drawing of the screen's own. */
export type Picture = ComponentChildren

/** Draws either. */
export const Art = ({ picture, class: look }: { picture: Picture; class?: string }) =>
  typeof picture === 'string' ? <ImageControl class={look} src={picture} /> : <span class={look}>{picture}</span>
