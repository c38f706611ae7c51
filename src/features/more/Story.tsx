import type { ComponentChildren } from 'preact'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Art } from '../../ui/Art'
import { Panel } from '../../ui/Panel'
import css from './Story.module.css'

interface StoryProps {
  /** None yet while the page is read. */
  picture?: string
  /** The page's name in the log. */
  LogPage: string
  BackEvent(): unknown
  children: ComponentChildren
}

/** One thing that the programme tells about: its picture reaches to the top edge, and the words rise over it. */
export const Story = ({ picture, LogPage, BackEvent, children }: StoryProps) => (
  <>
    <div class={css.back} data-theme={picture && 'light'}>
      <MenuIconBack LogPage={LogPage} BackEvent={BackEvent} />
    </div>
    {picture ? (
      <>
        <Art class={css.picture} picture={picture} />
        <Panel>{children}</Panel>
      </>
    ) : (
      <div class={css.nothing}>{children}</div>
    )}
  </>
)

interface StoryTitleProps {
  label: ComponentChildren
  title: ComponentChildren
  lead: ComponentChildren
}

export const StoryTitle = ({ label, title, lead }: StoryTitleProps) => (
  <>
    <p class={css.label}>{label}</p>
    <h1 class={css.title}>{title}</h1>
    <p class={css.lead}>{lead}</p>
  </>
)
