import { addDays, type Day, dayOf, type Moment, say } from '../../../runtime'

const weekDays = ['domingo', 'segunda', 'terça', 'quarta', 'quinta', 'sexta', 'sábado']

/** "Segunda a Quinta" is a row of days, "Sextas e Sábados" names each. */
function isFor(label: string, weekDay: number) {
  if (label.includes('todos os dias')) return true
  const named = weekDays
    .map((name, day) => ({ day, at: label.indexOf(name) }))
    .filter(({ at }) => at >= 0)
    .sort((a, b) => a.at - b.at)
    .map(({ day }) => day)
  const [first, last] = named
  if (named.length !== 2 || !/ (a|até) /.test(label)) return named.includes(weekDay)
  return (weekDay - first! + 7) % 7 <= (last! - first! + 7) % 7
}

const fixedHolidays = ['01-01', '04-25', '05-01', '06-10', '08-15', '10-05', '11-01', '12-01', '12-08', '12-25']

function easter(year: number): Day {
  const a = year % 19,
    b = Math.floor(year / 100),
    c = year % 100
  const d = (19 * a + b - Math.floor(b / 4) - Math.floor((b - Math.floor((b + 8) / 25) + 1) / 3) + 15) % 30
  const e = (32 + 2 * (b % 4) + 2 * Math.floor(c / 4) - d - (c % 4)) % 7
  const f = d + e - 7 * Math.floor((a + 11 * d + 22 * e) / 451) + 114
  return `${year}-0${Math.floor(f / 31)}-${String((f % 31) + 1).padStart(2, '0')}`
}

/** The country's own; towns have theirs too. */
const isHoliday = (day: Day) =>
  fixedHolidays.includes(day.slice(5)) || [-2, 0, 60].some(days => addDays(easter(Number(day.slice(0, 4))), days) === day)

/** Days on which stores close earlier than their hours say. */
function eve(day: Day) {
  if (day.endsWith('-12-24')) return say('Véspera de Natal', 'Christmas Eve')
  if (day.endsWith('-12-31')) return say('Véspera de Ano Novo', 'New Year’s Eve')
}

/** "Encerrada para obras até dia 15" stands beside the usual hours, and only a reader knows when that is. "Domingo: encerrado" isn't meant. */
const mayBeClosed = (description: string) => /\bobras\b|remodela|tempor[aá]ri|(encerrad|fechad)[ao] (para|por|até|de \d)/i.test(description)

const months = ['jan', 'fev', 'mar', 'abr', 'mai', 'jun', 'jul', 'ago', 'set', 'out', 'nov', 'dez']

/** "25 e 26 de dezembro: encerrado" stands beside the usual hours, too. Where a line names a span, such as "De 15 a 23/12", all of its month may be meant. */
function hasOtherHours(description: string, day: Day) {
  const month = Number(day.slice(5, 7)),
    date = Number(day.slice(8))
  const inMonth = `(?:(?: de)? ${months[month - 1]}|/0?${month}\\b)[a-zç.]*`
  const named = new RegExp(`( a |até |[-–] ?)?((?:\\d+(?:, | e ))*\\d+)${inMonth}( a | até )?`, 'gi')
  return [...description.matchAll(named)].some(
    ([, since, dates, until]) => since || until || dates!.split(/\D+/).some(own => Number(own) === date),
  )
}

const clock = (hour = '', minutes = '00') => `${hour.padStart(2, '0')}:${minutes}`

/**
 * Lines as "Sextas e Sábados: 8:30h às 22h", or "Todos os dias, das 9h às 21h". One that says it in another way, or says more, such as a
 * lunch break, has no label.
 */
const linesOf = (description: string) =>
  description
    .split(/<br\s*\/?>|<\/(?:p|li|div|tr)>|\n/i)
    .map(line => line.replace(/<[^>]*>/g, '').trim())
    .filter(Boolean)
    .map(line => {
      const [, label = '', opens, opensAt, closes, closesAt] =
        /^(\D*?)[\s:,–-]*(?:\bdas\s*)?(\d{1,2})(?:[:h](\d\d))?h?\s*(?:às|a|-|–)\s*(\d{1,2})(?:[:h](\d\d))?h?\s*$/i.exec(line) ?? []
      return { label: label.toLowerCase(), opens: clock(opens, opensAt), closes: clock(closes, closesAt) }
    })

/** From when to when a store is open that day. Nothing where its lines don't say it, or more than one does. */
function hoursOn(description: string, day: Day) {
  if (hasOtherHours(description, day)) return
  const weekDay = new Date(`${day}T12:00:00Z`).getUTCDay()
  const [hours, ...others] = linesOf(description).filter(({ label }) => label && isFor(label, weekDay))
  return others.length ? undefined : hours
}

const english: Record<string, string> = {
  ...Object.fromEntries(
    ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'].map((name, day) => [weekDays[day], name]),
  ),
  feriado: 'holidays',
  e: 'and',
  a: 'to',
  até: 'to',
}

function daysInEnglish(label: string) {
  if (label === 'todos os dias') return 'Every day'
  const words = label.split(' ').map(word => english[word.replace(/-feira|s$/g, '')])
  return words.every(Boolean) ? words.join(' ') : ''
}

/** "Segunda a quinta: 08:30 às 21:00". Nothing where a line says something else than days and hours: it stays as the store wrote it. */
export function hoursInWords(description: string) {
  const lines = linesOf(description).map(({ label, opens, closes }) => {
    const days = say(label, daysInEnglish(label))
    return days && `${days.charAt(0).toUpperCase()}${days.slice(1)}: ${opens} ${say('às', 'to')} ${closes}`
  })
  return lines.every(Boolean) ? lines.join('<br>') : undefined
}

const isPastMidnight = ({ opens, closes }: { opens: string; closes: string }) => closes <= opens

interface OpenState {
  isOpen: boolean
  text: string
}

/** Whether a store is open, and until or from when. Where it may keep other hours, as on holidays and some eves, nothing is claimed. */
export function openState(description: string, now: Moment): OpenState | undefined {
  const day = dayOf(now),
    time = new Date(now).toTimeString().slice(0, 5)
  const special = mayBeClosed(description)
    ? say('Pode estar fechada', 'It may be closed')
    : isHoliday(day)
      ? say('Hoje é feriado', 'Holiday today')
      : eve(day)
  if (special) return { isOpen: false, text: `${special}: ${say('confirme o horário antes de ir', 'check the hours before you go')}` }
  const open = (until: string) => ({ isOpen: true, text: say(`Aberta até às ${until}`, `Open until ${until}`) })
  const evening = hoursOn(description, addDays(day, -1))
  if (evening && isPastMidnight(evening) && time < evening.closes) return open(evening.closes)
  const hours = hoursOn(description, day)
  if (!hours) return
  if (time >= hours.opens && (time < hours.closes || isPastMidnight(hours))) return open(hours.closes)
  if (time < hours.opens) return { isOpen: false, text: say(`Fechada, abre às ${hours.opens}`, `Closed, opens at ${hours.opens}`) }
  const next = isHoliday(addDays(day, 1)) ? undefined : hoursOn(description, addDays(day, 1))
  return {
    isOpen: false,
    text: next
      ? say(`Fechada, abre amanhã às ${next.opens}`, `Closed, opens tomorrow at ${next.opens}`)
      : say('Fechada agora', 'Closed now'),
  }
}
