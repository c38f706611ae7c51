import { type Day, isNullDate } from '../../runtime'

/** Under this letter the programme keeps it. */
export const GenderType_Get = (sex: string) => ({ Feminino: 'F', Masculino: 'M' })[sex] ?? ''

/** Below 18; nobody whose birthday isn't known. */
export const isUnderage = (birthday: Day, day: Day) =>
  !isNullDate(birthday) && `${Number(birthday.slice(0, 4)) + 18}${birthday.slice(4)}` > day
