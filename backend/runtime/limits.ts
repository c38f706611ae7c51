import type { Server } from 'node:net'
import { pause } from '../../src/runtime/pause'

const counts = new Map<string, number>()

/** Counts one more of what comes from outside, and says whether so many are allowed. The counting begins anew after these minutes. */
export function allows(what: string, most: number, minutes: number): boolean {
  const count = (counts.get(what) ?? 0) + 1
  if (!counts.has(what)) setTimeout(() => counts.delete(what), minutes * 60_000).unref()
  counts.set(what, count)
  return count <= most
}

/** What was counted was in order: it stands in nobody's way. */
export function discount(what: string) {
  const count = counts.get(what)
  if (count) counts.set(what, count - 1)
}

/** What an address counts as. A home has hundreds of networks with billions of the longer ones, and all of them begin alike. */
export function lineOf(address: string) {
  if (!address.includes(':') || address.includes('.')) return address
  const [start, end] = address.split('::').map(half => half.split(':').filter(Boolean)) as [string[], string[]?]
  const gap = Array(8 - start.length - (end?.length ?? 0)).fill('0')
  return [...start, ...gap, ...(end ?? [])]
    .map(part => part.padStart(4, '0'))
    .join('')
    .slice(0, 14)
}

const turns = new Map<string, number>()

/** Where too much was guessed, one a second goes on: that is slow for everybody there, and shuts nobody out. False where too many wait. */
export async function takesTurn(line: string): Promise<boolean> {
  const turn = Math.max(Date.now(), turns.get(line) ?? 0) + 1000
  if (turn > Date.now() + 10_000) return false
  turns.set(line, turn)
  await pause(turn - Date.now())
  if (turns.get(line) === turn) turns.delete(line)
  return true
}

/** One line can't take all the connections that there are. */
export function limitConnections(server: Server, most = 200) {
  const open = new Map<string, number>()
  server.on('connection', socket => {
    const line = lineOf(socket.remoteAddress ?? ''),
      count = (open.get(line) ?? 0) + 1
    if (count > most) return socket.destroy()
    open.set(line, count)
    socket.on('close', () => {
      const left = open.get(line)! - 1
      if (left) open.set(line, left)
      else open.delete(line)
    })
  })
}
