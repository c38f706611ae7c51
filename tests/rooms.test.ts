import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

const device = ['src/runtime', 'src/platform', 'src/contracts', 'src/localdb']

/** Which room may import which, besides itself. */
const rooms: Record<string, string[]> = {
  'src/runtime': [],
  'src/platform': ['src/runtime'],
  'src/contracts': ['src/runtime'],
  'src/localdb': ['src/runtime', 'src/platform', 'src/contracts'],
  'src/logging': device,
  'src/services': [...device, 'src/logging'],
  'src/sync': [...device, 'src/logging', 'src/services'],
  'src/ui': [...device, 'src/logging', 'src/services'],
  'src/blocks': [...device, 'src/logging', 'src/services', 'src/ui'],
  'src/app': [...device, 'src/logging', 'src/services', 'src/sync', 'src/ui', 'src/blocks'],
  'src/features': [...device, 'src/logging', 'src/services', 'src/sync', 'src/ui', 'src/blocks', 'src/app'],
  backend: ['src/runtime', 'src/contracts'],
}
const roomOf = (path: string) => Object.keys(rooms).find(room => `${path}/`.startsWith(`${room}/`))

function mayImport(from: string, to: string) {
  const [room, other] = [roomOf(from)!, roomOf(to)]
  // The table of screens names every screen, the start those that come with it, and the router reads their types off the table.
  if (
    ['src/app/screens.ts', 'src/app/outside.ts', 'src/app/main.tsx'].includes(from) ||
    (from === 'src/runtime/router.tsx' && to === 'src/app/screens')
  )
    return true
  // What an area offers to others stands in its index; the rest is its own.
  if (room === 'src/features' && other === room) return to.split('/')[2] === from.split('/')[2] || to.split('/').length === 3
  return !other || other === room || rooms[room]!.includes(other)
}

test('every room imports only what it may', () => {
  const files = Object.keys(rooms).flatMap(room => readdirSync(room, { recursive: true }).map(file => join(room, String(file))))
  const wrong = files
    .filter(file => /(?<!\.test)\.tsx?$/.test(file))
    .flatMap(file =>
      [...readFileSync(file, 'utf8').matchAll(/(?:from|import)[ (]*'(\.[^']*)'/g)]
        .map(([, address]) => join(file, '..', address!))
        .filter(to => !mayImport(file, to))
        .map(to => `${file} imports ${to}`),
    )
  expect(wrong).toEqual([])
})
