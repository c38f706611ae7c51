import type { ComponentChildren } from 'preact'
import css from './Machine.module.css'

/** The machine's gold is light, so its words are dark. */
export const look = { ground: '#F0D273', disc: '#F8E6AF' }

/** The machine, with something in its window and on its front. */
export const Machine = ({ children, class: look = '' }: { children?: ComponentChildren; class?: string }) => (
  <div class={`${css.machine} ${look}`}>
    <img src="/art/games/slots-machine.svg" alt="" />
    {children}
  </div>
)

/** Its shutter is down. */
export const ClosedMachine = ({ children }: { children: string }) => (
  <Machine class={css.closed}>
    <span class={css.shutter}>
      <b>{children}</b>
    </span>
    <i class={css.pad} />
  </Machine>
)
