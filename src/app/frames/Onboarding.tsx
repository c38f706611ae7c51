import type { ComponentChildren } from 'preact'
import { Block, block, say } from '../../runtime'
import { Art, type Picture } from '../../ui/Art'
import { Button } from '../../ui/Button'
import { Dots } from '../../ui/Dots'
import { smooth } from '../../ui/smooth'
import css from './Onboarding.module.css'

interface PageProps {
  /** A scene whose ground reaches every edge: it fills the top. */
  picture: Picture
  /** One sentence. */
  title: string
  children?: ComponentChildren
  /** What somebody should know, a few words each. */
  points?: string[]
}

export const OnboardingPageContent = ({ picture, title, children, points }: PageProps) => (
  <div class={css.page}>
    <Art class={css.picture} picture={picture} />
    <div class={css.words}>
      <h1>{title}</h1>
      {children && <p>{children}</p>}
      {points && (
        <ul>
          {points.map(point => (
            <li key={point}>{point}</li>
          ))}
        </ul>
      )}
    </div>
  </div>
)

interface OnboardingProps {
  /** `OnboardingPageContent` each. */
  pages: ComponentChildren[]
  /** The cardholder has asked for it on the page behind: there the back key returns. One that came by itself is left with its screen. */
  isAsked?: boolean
  /** The last page was read, or the cardholder has seen enough. */
  OnFinish(): unknown
  /** Another page is in view. */
  OnItemChange?(place: number): unknown
}

class Pages extends Block<OnboardingProps> {
  Position = 0
  /** What the page says that the button turns to: the focus stays on the button. */
  News = ''
  #rail!: HTMLElement

  Attach(rail: HTMLElement | null) {
    if (rail) this.#rail = rail
  }

  get IsLast() {
    return this.Position === this.inputs.pages.length - 1
  }

  OnReady() {
    if (this.inputs.isAsked) this.onBack(this.inputs.OnFinish)
  }

  Follow() {
    const place = Math.round(this.#rail.scrollLeft / this.#rail.clientWidth)
    if (place === this.Position) return
    this.Position = place
    return this.inputs.OnItemChange?.(place)
  }

  Next() {
    if (this.IsLast) return this.inputs.OnFinish()
    this.News = (this.#rail.children[this.Position + 1] as HTMLElement).innerText
    this.#rail.scrollTo({ left: (this.Position + 1) * this.#rail.clientWidth, behavior: smooth() })
  }
}

/** A short tutorial: pages that are swiped sideways and introduce something. They fill the screen. */
export const Onboarding = block(Pages, ({ inputs, Position, News, IsLast, Attach, Follow, Next }) => (
  <section class={css.onboarding}>
    <ol ref={Attach} class={css.rail} tabIndex={0} aria-label={say('Apresentação', 'Introduction')} onScroll={Follow}>
      {inputs.pages.map((page, place) => (
        // A key would otherwise jump to a button of a later page.
        <li key={place} inert={place !== Position}>
          {page}
        </li>
      ))}
    </ol>
    <div class="spoken" role="status">
      {News}
    </div>
    {inputs.pages.length > 1 ? <Dots place={Position} count={inputs.pages.length} /> : <p />}
    <Button onClick={Next}>{IsLast ? say('Começar', 'Start') : say('Seguinte', 'Next')}</Button>
    <Button look="plain" disabled={IsLast} onClick={inputs.OnFinish}>
      {say('Saltar', 'Skip')}
    </Button>
  </section>
))
