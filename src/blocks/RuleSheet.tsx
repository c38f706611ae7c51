import type { ComponentChildren } from 'preact'
import { say } from '../runtime/texts'
import { Button } from '../ui/Button'
import { Switch } from '../ui/fields'
import { ImageControl } from '../ui/ImageControl'
import { Sheet } from '../ui/Sheet'
import css from './RuleSheet.module.css'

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
export const RuleSheet = ({ isOpen, picture, title, children, question, isOn, OnToggle, OnClose }: RuleSheetProps) => (
  <Sheet isOpen={isOpen} title={title} isTitleHidden OnClose={OnClose} footer={<Button onClick={OnClose}>{say('Percebi', 'Got it')}</Button>}>
    <div class={css.rule}><ImageControl class={css.picture} src={picture} /><h2 aria-hidden="true">{title}</h2><p>{children}</p></div>
    <Switch label={question} isOn={isOn} onClick={OnToggle} />
  </Sheet>
)
