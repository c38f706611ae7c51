import type { ComponentChildren } from 'preact'
import { Header } from '../../ui/Header'
import { MenuIcon } from './headerIcons'

interface HeaderMenuIconProps {
  title: string
  end?: ComponentChildren
}

/** The head of most screens: the way back and the title. */
export const HeaderMenuIcon = ({ title, end }: HeaderMenuIconProps) => <Header title={title} start={<MenuIcon />} end={end} />
