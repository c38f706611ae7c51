import type { ComponentChildren } from 'preact'
import css from './Tabs.module.css'

interface TabsProps {
  /** What is divided, for a screen reader. */
  label: string
  tabs: ComponentChildren[]
  /** The open one, from 0. */
  place: number
  /** Two or three equal halves of one thing stand in a pill; parts of a page on a line. */
  isPill?: boolean
  OnSelect(choice: { Place: number }): unknown
}

/** The parts of a screen, one at a time. Arrows walk along them; each is a stop too, for who has no arrows. On a coloured ground `--tab` is the open tab's colour. */
export function Tabs({ label, tabs, place, isPill, OnSelect }: TabsProps) {
  const walk = (event: KeyboardEvent) => {
    const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key]
    if (!step) return
    const Place = (place + step + tabs.length) % tabs.length
    ;((event.currentTarget as Element).children[Place] as HTMLElement).focus()
    return OnSelect({ Place })
  }
  return (
    <div class={isPill ? css.pill : css.line} role="tablist" aria-label={label} onKeyDown={walk}>
      {tabs.map((tab, Place) => (
        <button type="button" key={Place} role="tab" aria-selected={Place === place} onClick={() => OnSelect({ Place })}>
          {tab}
        </button>
      ))}
    </div>
  )
}
