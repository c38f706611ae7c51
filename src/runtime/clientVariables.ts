import { autorun, observable } from 'mobx'
import { boolean, fromJSON, record, text, toJSON, type RecordType } from './record'
import { storage } from './storage'

const travelling: (() => object)[] = [],
  resets: (() => void)[] = []

/** Off while another window has the card: what this one remembers would overwrite what has happened there. */
export const keeping = { isOn: true }

/** What stands under such a name belongs to one cardholder. */
const own = 'own.'

/**
 * Variables that outlive the run: read them, assign them, and they are kept. A module or an area declares its own, under its name:
 * `const Parking = clientVariables('Parking', record({ Plate: text() }))`. They go when another cardholder signs in, unless they are
 * the `phone`'s. With `travels` the home module's data actions send them.
 */
export function clientVariables<T extends object>(name: string, type: RecordType<T>, ...kinds: ('travels' | 'phone')[]): T {
  const isPhones = kinds.includes('phone'),
    place = isPhones ? name : own + name
  const variables = observable(fromJSON(type, storage?.getItem(place) ?? '')) as T
  if (storage)
    autorun(() => {
      const json = toJSON(type, variables)
      if (keeping.isOn) storage.setItem(place, json)
    })
  if (!isPhones) resets.push(() => Object.assign(variables, type()))
  if (kinds.includes('travels')) travelling.push(() => type.write(variables) as object)
  return variables
}

/** Also those of areas that this run hasn't opened yet. */
export function forgetOwnVariables() {
  for (const reset of resets) reset()
  for (const place of Object.keys(storage ?? {})) if (place.startsWith(own)) storage.removeItem(place)
}

export const travellingVariables = () => Object.assign({}, ...travelling.map(write => write())) as object

/** What the whole app goes by. */
export const Velmora = clientVariables(
  'Velmora',
  record({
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
  }),
  'phone',
  'travels',
)
