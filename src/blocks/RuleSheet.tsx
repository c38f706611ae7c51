import type { ComponentChildren } from 'preact'
import { Block, block, say } from '../runtime'
import { Button } from '../ui/Button'
import { ConfirmSheet } from '../ui/ConfirmSheet'
import { Switch } from '../ui/fields'

export interface RuleSheetProps {
  isOpen: boolean
  /** Of public/art/. */
  picture: string
  title: string
  children: ComponentChildren
  /** What the switch asks; without it, whether the rule is not to be told again. */
  question?: string
  OnToggle?(isOn: boolean): unknown
  /** Understood, or the sheet was closed by another road. */
  OnClose(isOn: boolean): unknown
}

class Rule extends Block<RuleSheetProps> {
  IsOn = false

  /** Whenever the rule is told, the question is a new one. */
  OnParametersChanged() {
    if (this.inputs.isOpen) this.IsOn = false
  }

  Toggle() {
    this.IsOn = !this.IsOn
    return this.inputs.OnToggle?.(this.IsOn)
  }

  Close() {
    return this.inputs.OnClose(this.IsOn)
  }
}

/**
 * Tells a rule when it first matters: its picture, one sentence, and whether it is to be told again. It may come under a quick finger, so its
 * button takes no tap at once.
 */
export const RuleSheet = block(Rule, ({ inputs: { isOpen, picture, title, question, children }, IsOn, Toggle, Close }) => (
  <ConfirmSheet
    isOpen={isOpen}
    picture={picture}
    title={title}
    text={children}
    OnClose={Close}
    footer={<Button onClick={Close}>{say('Percebi', 'Got it')}</Button>}>
    <Switch label={question ?? say('Não mostrar de novo', 'Don’t show again')} isOn={IsOn} onClick={Toggle} />
  </ConfirmSheet>
))
