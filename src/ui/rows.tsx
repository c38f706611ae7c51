import { toChildArray, type ComponentChildren } from 'preact'

/** Each child in an `<li>`, which takes over its key. */
export const rows = (children: ComponentChildren) =>
  toChildArray(children).map((row, place) => <li key={typeof row === 'object' ? (row.key ?? place) : place}>{row}</li>)
