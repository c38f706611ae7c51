import type { ComponentChildren } from 'preact'
import { Block, block } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { Button } from '../../ui/Button'
import { ImageControl } from '../../ui/ImageControl'
import css from './Onboarding.module.css'

interface PageProps {
  picture: string
  title: string
  children: ComponentChildren
}

export const OnboardingPageContent = ({ picture, title, children }: PageProps) => (
  <div class={css.page}>
    <ImageControl class={css.picture} src={picture} />
    <h2>{title}</h2>
    <p>{children}</p>
  </div>
)

interface OnboardingProps {
  /** `OnboardingPageContent` each. */
  pages: ComponentChildren[]
  /** The last page was read, or the cardholder has seen enough. */
  OnFinish(): unknown
}

class Pages extends Block<OnboardingProps> {
  Position = 0
  #rail!: HTMLElement

  Attach(rail: HTMLElement | null) { if (rail) this.#rail = rail }

  get IsLast() { return this.Position === this.inputs.pages.length - 1 }

  Follow() { this.Position = Math.round(this.#rail.scrollLeft / this.#rail.clientWidth) }

  Next() {
    if (this.IsLast) return this.inputs.OnFinish()
    this.#rail.scrollTo({ left: (this.Position + 1) * this.#rail.clientWidth, behavior: 'smooth' })
  }
}

/** Pages that are swiped sideways and introduce something; they fill the screen. */
export const Onboarding = block(Pages, ({ inputs, Position, IsLast, Attach, Follow, Next }) => (
  <section class={css.onboarding}>
    <ol ref={Attach} class={css.rail} tabIndex={0} aria-label={say('Apresentação', 'Introduction')} onScroll={Follow}>
      {inputs.pages.map((page, place) => <li key={place}>{page}</li>)}
    </ol>
    <div class={css.dots} role="img" aria-label={say(`Página ${Position + 1} de ${inputs.pages.length}`, `Page ${Position + 1} of ${inputs.pages.length}`)}>
      {inputs.pages.map((_, place) => <i key={place} data-here={place === Position || undefined} />)}
    </div>
    <Button onClick={Next}>{IsLast ? say('Começar', 'Start') : say('Seguinte', 'Next')}</Button>
    <Button look="plain" disabled={IsLast} onClick={inputs.OnFinish}>{say('Saltar', 'Skip')}</Button>
  </section>
))
