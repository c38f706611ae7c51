import { expect, test } from 'vitest'
import { engine } from './inMemory'
import type { Query } from './query'
import { GetLocalSettings } from './settings'

/** Stands for any value: a list where the statement wants one, a day where a step reckons with it. */
const anything = Object.assign([], { toString: () => '2026-12-22' })

test('every declared query fits the tables and gives its computed values in order', async () => {
  const modules = import.meta.glob<Record<string, unknown>>('/src/**/queries.ts', { eager: true })
  await GetLocalSettings()
  const { database } = await engine
  for (const [file, declared] of Object.entries(modules))
    for (const [name, query] of Object.entries(declared as Record<string, Partial<Query<unknown[], unknown>>>)) {
      if (!query.statement) continue
      const names = database.prepare(query.statement(...Array(20).fill(anything)).text).getColumnNames()
      expect([file, name, ...names.slice(names.length - query.computed!.length)]).toEqual([file, name, ...query.computed!])
    }
})
