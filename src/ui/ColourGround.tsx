import type { ComponentChildren, CSSProperties } from 'preact'
import css from './ColourGround.module.css'

interface GroundProps {
  /** Names the colours: `--ground`, `--disc`, and `--ink` where the ground is light. */
  class?: string
  /** Names them where they come from a campaign. */
  style?: CSSProperties
  children: ComponentChildren
}

/** A game, a campaign or the league on its one flat colour, the same in both themes. The header belongs inside. */
export const ColourGround = ({ class: look = '', style, children }: GroundProps) => (
  <div class={`${css.ground} ${look}`} style={style}>
    {children}
  </div>
)

/** Where it is played: a lighter disc stands behind. It takes the room that is left. */
export const Stage = ({ class: look = '', children }: GroundProps) => <div class={`${css.stage} ${look}`}>{children}</div>

/** What the screen calls out. */
export const Call = ({ children }: { children: ComponentChildren }) => <h2 class={css.call}>{children}</h2>
