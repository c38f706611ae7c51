import { autorun, observable } from 'mobx'
import { boolean, fromJSON, record, text, toJSON, type RecordType } from './record'

/** A module's variables that outlive the run: read them, assign them, and they are kept. */
export function clientVariables<T extends object>(module: string, type: RecordType<T>): T {
  // Newer Nodes have a storage of their own, which isn't meant here.
  const kept = globalThis.document && localStorage
  const variables = observable(fromJSON(type, kept?.getItem(module) ?? ''))
  if (kept) autorun(() => kept.setItem(module, toJSON(type, variables as T)))
  return variables as T
}

export const VelmoraVariables = record({
  /** The app's language tag; it counts as Portuguese when it begins with "pt" or is empty. */
  Locale: text(),
  Theme: text('os-default'),
  IsThemeDark: boolean(),
  /** Where an opened push or link leads, kept until the cardholder is let in. */
  DeepLinkDestination_Push: text(),
  /** The page of the online shop that a link asked for. */
  RedirectQenUrl: text(),
  /** The country of the phone numbers that are typed. */
  FlagEmoji: text('🇵🇹'),
  ShowGamingCarouselSlidingAnimation: boolean(true),
  IsQuickActionDontShowAgain: boolean(),
})

/** The home module's variables, which travel with its data actions. */
export const Velmora = clientVariables('Velmora', VelmoraVariables)
