import type { ComponentChildren } from 'preact'
import css from './Lead.module.css'
import { RoundPicture } from './RoundPicture'

interface LeadProps {
  title: string
  /** A drawing of 240 by 160. */
  picture: string
  children?: ComponentChildren
}

/** Opens a form or a choice: what it is about, and its drawing. */
export const Lead = ({ title, picture, children }: LeadProps) => (
  <section class={css.lead}>
    <div>
      <h2>{title}</h2>
      {children && <p>{children}</p>}
    </div>
    <RoundPicture src={picture} size={104} />
  </section>
)
