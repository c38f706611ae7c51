import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from './labels.module.css'

/** A word or two that set one thing apart from those around it. */
export const Badge_Label = ({ isGreen, children }: { isGreen?: boolean; children: ComponentChildren }) => (
  <span class={isGreen ? css.green : css.label}>{children}</span>
)

export const ExclusiveApp_Label = () => <Badge_Label>{say('Só na app', 'App only')}</Badge_Label>

/** Marks what the chain's pay service does. */
export const BrevantaPayTag = () => <Badge_Label>Brevanta Pay</Badge_Label>
