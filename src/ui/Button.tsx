import type { ButtonHTMLAttributes, ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from './Button.module.css'

type Native = Omit<ButtonHTMLAttributes<HTMLButtonElement>, 'class' | 'icon'>

interface ButtonProps extends Native {
  /**
   * `main` is the one action that matters, `soft` the one beside it, `plain`
   * a quiet link. On red the main action is `white`, in games `gold`.
   */
  look?: 'main' | 'soft' | 'plain' | 'white' | 'gold'
}

export const Button = ({ look = 'main', ...native }: ButtonProps) => (
  <button type="button" {...native} class={`${css.button} ${css[look]}`} />
)

/** Puts away what only tells something. */
export const Understood = (native: Native) => (
  <Button data-at-once {...native}>
    {say('Percebi', 'Got it')}
  </Button>
)

interface IconButtonProps extends Native {
  /** What a screen reader says. */
  label: string
  children: ComponentChildren
  /** On a coloured header or picture the sign stands on a disc. */
  hasDisc?: boolean
}

export const IconButton = ({ label, hasDisc, ...native }: IconButtonProps) => (
  <button type="button" aria-label={label} {...native} class={hasDisc ? `${css.icon} ${css.disc}` : css.icon} />
)
