import type { ComponentChildren } from 'preact'
import { Button } from '../../ui/Button'
import css from './Step.module.css'

interface StepProps {
  title: string
  text: string
  /** The way on. The phone's "Enter" takes it too. */
  action: string
  isDisabled?: boolean
  onSubmit(): unknown
  children: ComponentChildren
  /** Another way on, below the main one. */
  other?: ComponentChildren
}

const focusField = (form: HTMLFormElement | null) => form?.querySelector('input')?.focus()

/** One step on the way in: a question, its field and the way on. */
export const Step = ({ title, text, action, isDisabled, onSubmit, children, other }: StepProps) => (
  <form
    class={css.step}
    noValidate
    ref={focusField}
    onSubmit={event => {
      event.preventDefault()
      onSubmit()
    }}>
    <h1>{title}</h1>
    <p>{text}</p>
    {children}
    <footer>
      <Button type="submit" disabled={isDisabled}>
        {action}
      </Button>
      {other}
    </footer>
  </form>
)
