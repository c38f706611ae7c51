import type { ComponentChildren } from 'preact'
import { Art } from '../../ui/Art'
import { Panel } from '../../ui/Panel'
import { MenuIconBack } from './headerIcons'
import css from './Story.module.css'

interface StoryProps {
  picture?: string
  /** The page is still read: the picture has its place. */
  isComing?: boolean
  /** It sells: it takes half the screen. */
  isPictureLarge?: boolean
  BackEvent(): unknown
  /** Another button on the picture. */
  end?: ComponentChildren
  children: ComponentChildren
}

/** One thing that the programme tells about: its picture reaches to the top edge, and the words rise over it. */
export const Story = ({ picture, isComing, isPictureLarge, BackEvent, end, children }: StoryProps) => (
  <div class={css.story}>
    <div class={css.over}>
      <MenuIconBack BackEvent={BackEvent} />
      {end}
    </div>
    {picture || isComing ? (
      <>
        {picture ? (
          <Art class={isPictureLarge ? `${css.picture} ${css.large}` : css.picture} picture={picture} />
        ) : (
          <div class={css.picture} />
        )}
        <Panel>{children}</Panel>
      </>
    ) : (
      <div class={css.nothing}>{children}</div>
    )}
  </div>
)

interface StoryTitleProps {
  label?: ComponentChildren
  title: ComponentChildren
  lead: ComponentChildren
}

export const StoryTitle = ({ label, title, lead }: StoryTitleProps) => (
  <>
    {label && <p class={css.label}>{label}</p>}
    <h1 class={css.title}>{title}</h1>
    <div class={css.lead}>{lead}</div>
  </>
)
