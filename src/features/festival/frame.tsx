import type { ComponentChildren } from 'preact'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout, type LayoutProps } from '../../app/frames/layouts'
import { ChangeStatusBarByHex } from '../../app/theme'
import { Block, block, formatDate, say } from '../../runtime'
import { ColourGround } from '../../ui/ColourGround'
import { Header } from '../../ui/Header'
import { Days } from './flow'
import css from './frame.module.css'

interface FestivalPageProps extends Pick<LayoutProps, 'footer' | 'OnResume' | 'OnSyncComplete'> {
  title: string
  /** For the header's icon and the back key. */
  OnBack(): unknown
  /** In the header, at its end. */
  end?: ComponentChildren
  hasLamps?: boolean
  children?: ComponentChildren
  sheets?: ComponentChildren
}

class Page extends Block<FestivalPageProps> {
  OnReady() {
    ChangeStatusBarByHex('#A83F10', true)
    this.onBack(() => this.inputs.OnBack())
  }
}

/** The festival's own ground: paprika, under a string of lamps. The same in both themes. */
export const FestivalPage = block(Page, ({ inputs: { title, OnBack, end, hasLamps, children, sheets, ...layout } }) => (
  <Layout {...layout}>
    <ColourGround class={css.festival}>
      <Header title={title} start={<MenuIconBack BackEvent={OnBack} />} end={end} />
      {hasLamps && <img class={css.lamps} src="/art/festival/lamps.svg" alt="" />}
      {children}
    </ColourGround>
    {sheets}
  </Layout>
))

interface RestProps {
  /** One of public/art/. */
  picture: string
  title: string
  text: string
  /** What can be done about it. */
  children?: ComponentChildren
}

/** Nothing to do here yet. */
export const Rest = ({ picture, title, text, children }: RestProps) => (
  <section class={css.rest} role="status">
    <img src={`/art/${picture}.svg`} data-theme="light" alt="" />
    <h2>{title}</h2>
    <p>{text}</p>
    {children}
  </section>
)

/** In place of a screen's own content, until the next festival. */
export function Over() {
  const day = formatDate(Days.FoodFest.EndDate)
  return (
    <Rest
      picture="festival/pot"
      title={say('O festival já terminou', 'The festival is over')}
      text={say(`Terminou a ${day}. Até ao próximo!`, `It ended on ${day}. See you at the next one!`)}
    />
  )
}
