import type { Value } from './connection'

/** A piece of SQL with its values, which are always bound and never part of the text. */
export interface Sql {
  text: string
  values: Value[]
}

/** A list travels as one value, so that the statement stays the same for every length. */
const inJson = (values: Value[]) => `[${values.map(value => (typeof value === 'string' ? JSON.stringify(value) : value))}]`

/**
 * SQL with values in it; a list stands behind `in`, and another piece of SQL is taken in as it is.
 * ``sql`where DueDate >= ${today} and InsigniaId in ${ids}` ``
 */
export function sql(texts: TemplateStringsArray, ...given: (Value | Value[] | Sql)[]): Sql {
  const made: Sql = { text: texts[0]!, values: [] }
  given.forEach((value, at) => {
    if (Array.isArray(value)) {
      made.text += '(select value from json_each(?))'
      made.values.push(inJson(value))
    } else if (typeof value === 'object' && value) {
      made.text += value.text
      made.values.push(...value.values)
    } else {
      made.text += '?'
      made.values.push(value)
    }
    made.text += texts[at + 1]
  })
  return made
}
