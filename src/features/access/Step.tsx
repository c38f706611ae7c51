import type { ComponentChildren } from 'preact'
import { Button } from '../../ui/Button'
import { Foot } from '../../ui/Foot'
import css from './Step.module.css'

interface StepProps {
  title: string
  text: ComponentChildren
  onSubmit(): unknown
  /** The field, and other ways on. */
  children: ComponentChildren
}

const focusField = (form: HTMLFormElement | null) => form?.querySelector('input')?.focus()

/** One step on the way in: a question and its field. */
export const Step = ({ title, text, onSubmit, children }: StepProps) => (
  <form
    id="step"
    class={css.step}
    noValidate
    ref={focusField}
    onSubmit={event => {
      event.preventDefault()
      return onSubmit()
    }}>
    <h1>{title}</h1>
    <p>{text}</p>
    {children}
  </form>
)

/** The way on, above the keyboard: the layout's `footer`. The phone's "Enter" takes it too. */
export const StepFoot = ({ isDisabled, children }: { isDisabled?: boolean; children: ComponentChildren }) => (
  <Foot>
    <Button type="submit" form="step" disabled={isDisabled}>
      {children}
    </Button>
  </Foot>
)
