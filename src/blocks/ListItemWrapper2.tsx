import type { ComponentChildren } from 'preact'
import { rows } from '../ui/rows'
import css from './ListItemWrapper2.module.css'

/** Rows that introduce something each, with a large picture before their words: apps, advantages, brands. */
export const ListItemWrapper2 = ({ children }: { children: ComponentChildren }) => <ul class={css.list}>{rows(children)}</ul>
