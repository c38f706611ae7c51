import type { ComponentChildren } from 'preact'
import css from './Facts.module.css'

type Fact = [name: string, value: ComponentChildren]

/** What a purchase, a receipt or a confirmation is made of. After other content a dashed line parts them. */
export const Facts = ({ facts }: { facts: (Fact | false | undefined)[] }) => (
  <dl class={css.facts}>
    {facts.map(
      fact =>
        fact && (
          <div key={fact[0]}>
            <dt>{fact[0]}</dt>
            <dd>{fact[1]}</dd>
          </div>
        ),
    )}
  </dl>
)
