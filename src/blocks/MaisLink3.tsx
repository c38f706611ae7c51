import type { ComponentChildren } from 'preact'
import { NextIcon } from '../ui/icons'
import { ListItem } from '../ui/ListItem'
import css from './MaisLink3.module.css'

interface MaisLinkProps {
  text: ComponentChildren
  detail?: ComponentChildren
  start?: ComponentChildren
  /** Before the arrow: how it is set now. */
  children?: ComponentChildren
  /** A line closes it. In a `Group` the rows draw their own. */
  WithBottom?: boolean
  onClick(): unknown
}

/** A row that leads on. */
export const MaisLink3 = ({ text, children, WithBottom, ...row }: MaisLinkProps) => {
  const link = (
    <ListItem
      {...row}
      title={text}
      end={
        <span class={css.end}>
          {children}
          <NextIcon size={20} />
        </span>
      }
    />
  )
  return WithBottom ? <div class={css.bottom}>{link}</div> : link
}
