import type { ComponentChildren } from 'preact'
import { say } from '../runtime/texts'
import { Button } from '../ui/Button'
import { ConfirmSheet } from '../ui/ConfirmSheet'
import { Switch } from '../ui/fields'

export interface RuleSheetProps {
  isOpen: boolean
  /** Of public/art/. */
  picture: string
  title: string
  children: ComponentChildren
  /** What the switch says: whether the rule is to be told again, or not again. */
  question: string
  isOn: boolean
  OnToggle(): unknown
  /** Understood, or the sheet was closed by another road. */
  OnClose(): unknown
}

/** Tells a rule when it first matters: its picture, one sentence, and whether it is to be told again. */
export const RuleSheet = ({ children, question, isOn, OnToggle, ...sheet }: RuleSheetProps) => (
  <ConfirmSheet {...sheet} text={children} footer={<Button onClick={sheet.OnClose}>{say('Percebi', 'Got it')}</Button>}>
    <Switch label={question} isOn={isOn} onClick={OnToggle} />
  </ConfirmSheet>
)
