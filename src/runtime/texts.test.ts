/*
 * Calls each text writer twice, first in Portuguese and then in English, and compares the pair
 * with the row's two strings. Rows hold functions because the language is read from
 * `Velmora.Locale` at each call.
 */
import { afterEach, expect, test } from 'vitest'
import { Velmora } from './clientVariables'
import { dayOf, formatDate, formatHour, nullDate, nullMoment } from './dates'
import { countOf, formatDistance, formatUntil, GetFriendlyFormatByDate, langOf, longDate, say } from './texts'

afterEach(() => {
  // A row ends with the locale at 'en', which would turn the next row's first call English.
  Velmora.Locale = ''
})

const stamps = (count: number) => countOf(count, ['selo', 'selos'], ['stamp', 'stamps'])
/**
 * With the day fixed, results don't change with the calendar: 2026 dates drop their year, 2027
 * ones name it.
 */
const until = (date: string) => formatUntil(date, '2026-12-30')

test.each([
  [() => stamps(1), '1\u00A0selo', '1\u00A0stamp'],
  [() => stamps(0), '0\u00A0selos', '0\u00A0stamps'],
  [() => until('2026-12-30'), 'só até hoje', 'ends today'],
  [() => until('2026-12-31'), 'até amanhã', 'until tomorrow'],
  [() => until('2026-12-01'), 'até 01-\u206012', 'until 01-\u206012'],
  [() => until('2027-01-01'), 'até 01-\u206001-\u20602027', 'until 01-\u206001-\u20602027'],
  [() => GetFriendlyFormatByDate('2026-12-31', '2026-12-30'), 'hoje', 'today'],
  [() => formatHour(nullMoment) + formatDate(dayOf(nullMoment)) + longDate(nullDate) + until(nullDate), '', ''],
  [() => formatDistance(0.449), '450 m', '450 m'],
  [() => formatDistance(0.98), '1 km', '1 km'],
  [() => formatDistance(2.44), '2,4 km', '2.4 km'],
  [() => formatDistance(13.6), '14 km', '14 km'],
  [() => `${say('Padaria', '')} ${langOf()}`, 'Padaria undefined', 'Padaria pt'],
])('%s reads as people say it', (write, portuguese, english) => {
  // Has to run before the locale changes below.
  const first = write()
  Velmora.Locale = 'en'
  expect([first, write()]).toEqual([portuguese, english])
})
