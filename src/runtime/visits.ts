import type { ScreenName, WayBack } from './router'

/** A screen on the way that the cardholder has come, and how it was left. */
export interface Visit {
  name: ScreenName
  inputs: object
  /** How it came in: what rose from below goes down again. */
  came?: WayBack
  /** What was scrolled there, by its class and its place among those of the same, and how far. */
  scrolled?: { look: string; place: number; left: number; top: number }[]
  /** The button or link that led on. */
  pressed?: {
    name: string
    /** Its place among all on the screen, and how many these were. */
    at: number
    among: number
    /** It was pressed by a keyboard, whose ring stood around it. After a tap that would only come as a surprise. */
    hasRing: boolean
  }
}

/** Every way back ends at home: no paid purchase or finished form lies behind it. */
const before = (name: ScreenName, visits: Visit[]) => (name === 'HomePage' ? [] : visits)

/** The way once a fresh screen has opened. */
export const ledOn = (visits: Visit[], name: ScreenName, inputs: object): Visit[] => [...before(name, visits), { name, inputs }]

/** The way once somebody has returned to a screen, by its name or to the one before; `isThere` if they had come by there. */
export function ledBack(visits: Visit[], to: ScreenName | undefined, inputs: object): [visits: Visit[], isThere: boolean] {
  const behind = visits.slice(0, -1)
  const name = to ?? behind.at(-1)?.name ?? 'HomePage'
  const place = behind.findLastIndex(visit => visit.name === name)
  const visit = behind[place]
  const next = { ...visit, name, inputs: { ...visit?.inputs, ...inputs } }
  return [[...before(name, visit ? behind.slice(0, place) : behind), next], visit !== undefined]
}
