const groups = ['Segunda', 'Sextas', 'Domingos']

/** Whether a store's opening hours speak of a group of week days, named by its first word. */
export const CheckWeekDay = (WeekDay: string, Descr: string) => Descr.includes(groups.includes(WeekDay) ? WeekDay : 'null')

/** The closing hour of a line of "8h30 às 21h" ..., counted from 0, with its leading space. Hours of one digit don't count. */
export const EndingHourByDescr = (Descr: string, Case: number) => Descr.match(/\s\d\d(?::\d\d)?h/g)?.[Case] ?? ''
