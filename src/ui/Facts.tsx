import type { ComponentChildren } from 'preact'
import { Breakable } from './Words'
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
            <dd>{typeof fact[1] === 'string' ? <Breakable>{fact[1]}</Breakable> : fact[1]}</dd>
          </div>
        ),
    )}
  </dl>
)
