import { addDays, type Day } from '../runtime/dates'
import { saveFile } from './files'
import { shell } from './shell'

export interface CalendarDay {
  /** Always the same for the same thing: a calendar that has it changes it. */
  Id: string
  Title: string
  Notes: string
  Day: Day
}

/** A line is at most 75 bytes long and goes on behind a blank. */
const folded = (line: string) => {
  const lines = ['']
  let bytes = 0
  for (const letter of line) {
    const size = new TextEncoder().encode(letter).length
    if (bytes + size > 74) {
      lines.push(' ')
      bytes = 1
    }
    lines[lines.length - 1] += letter
    bytes += size
  }
  return lines.join('\r\n')
}

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n|\r/g, '\\n')

const date = (day: Day) => day.replaceAll('-', '')

/** A whole day with a reminder on the evening before; where that is over already, on its morning. */
export const calendarFile = ({ Id, Title, Notes, Day }: CalendarDay, now = new Date()) =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Velmora//Velmora//PT',
    'BEGIN:VEVENT',
    `UID:${escaped(Id)}@velmora`,
    `DTSTAMP:${now.toISOString().replace(/[-:]|\.\d+/g, '')}`,
    `DTSTART;VALUE=DATE:${date(Day)}`,
    `DTEND;VALUE=DATE:${date(addDays(Day, 1))}`,
    `SUMMARY:${escaped(Title)}`,
    `DESCRIPTION:${escaped(Notes)}`,
    'TRANSP:TRANSPARENT',
    'BEGIN:VALARM',
    'ACTION:DISPLAY',
    `DESCRIPTION:${escaped(Title)}`,
    `TRIGGER:${now < new Date(`${addDays(Day, -1)}T18:00`) ? '-PT6H' : 'PT9H'}`,
    'END:VALARM',
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]
    .map(folded)
    .join('\r\n')

/**
 * Puts a day into the phone's calendar. Where the app can't reach that, it saves a file: the day is there once somebody opens it.
 * Nothing happens when the cardholder changes their mind.
 */
export async function addToCalendar(day: CalendarDay): Promise<'added' | 'saved' | undefined> {
  if (shell.addToCalendar) return (await shell.addToCalendar(day)) ? 'added' : undefined
  saveFile(new File([calendarFile(day)], `velmora-${day.Day}.ics`, { type: 'text/calendar' }))
  return 'saved'
}
