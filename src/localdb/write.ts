import { send, type Statement, type Value } from './connection'
import type { Sql } from './sql'

/** The writes of the transaction whose function is running. */
let together: { statements: Statement[]; results: Promise<Value[][][]> } | undefined

export async function write(statement: Statement): Promise<Value[][]> {
  if (!together) return (await send([statement]))[0]!
  const { statements, results } = together
  const at = statements.push(statement) - 1
  return (await results)[at]!
}

/**
 * Makes the writes that the function calls one: all take effect or none, also when the page is closed meanwhile.
 * The function doesn't wait, neither for them nor for anything else: what it needs is read before.
 * If they fail, the transaction says so, and the single writes never settle.
 */
export async function transaction(writes: () => undefined): Promise<void> {
  if (together) return writes()
  let settle!: (results: Value[][][]) => void
  const { statements } = (together = {
    statements: [] as Statement[],
    results: new Promise<Value[][][]>(done => {
      settle = done
    }),
  })
  try {
    writes()
  } finally {
    together = undefined
  }
  settle(await send(statements))
}

/** Changes rows where they stand: ``execute(sql`update LocalVoucher set IsSeen = true where Id in ${seen}`)``. */
export const execute = async ({ text, values }: Sql) => {
  await write({ sql: text, bindings: [values] })
}
