import type { Server } from 'node:http'
import type { Socket } from 'node:net'
import type { Say } from './sessions'

const counts = new Map<string, number>()

/** Counts one more of what comes from outside, and says whether so many are allowed. The counting begins anew after these minutes. */
export function allows(what: string, most: number, minutes: number): boolean {
  const count = (counts.get(what) ?? 0) + 1
  if (!counts.has(what)) setTimeout(() => counts.delete(what), minutes * 60_000).unref()
  counts.set(what, count)
  return count <= most
}

/** For whoever isn't allowed any more in this hour. */
export const tooOften = (say: Say) =>
  say('Tentou demasiadas vezes. Tente novamente daqui a uma hora.', 'Too many attempts. Try again in an hour.')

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

const waiting = new Map<string, ((isTheirTurn: boolean) => void)[]>()
const mostWaiting = 200

/**
 * Where too much was guessed, one a second goes on: that is slow for everybody there, and shuts nobody out. Whoever keeps many waiting
 * doesn't stand before somebody who has just come: the newest but one is next, since a guesser who had a turn asks again at once, and
 * would always be the newest. False where too many wait.
 */
export const takesTurn = (line: string) =>
  new Promise<boolean>(done => {
    const others = waiting.get(line)
    if (others) {
      others.push(done)
      if (others.length > mostWaiting) others.shift()!(false)
      return
    }
    const queue = [done]
    waiting.set(line, queue)
    const clock = setInterval(() => {
      queue.splice(-2, 1)[0]!(true)
      if (queue.length) return
      clearInterval(clock)
      waiting.delete(line)
    }, 1000).unref()
  })

/** One line can't take all the connections that there are, nor one caller all those of a line: the one unused for longest makes room. */
export function limitConnections(server: Server, most = 200) {
  const open = new Map<string, Set<Socket>>()
  server.on('connection', socket => {
    const line = lineOf(socket.remoteAddress ?? ''),
      sockets = open.get(line) ?? new Set()
    open.set(line, sockets.add(socket))
    socket.on('close', () => {
      sockets.delete(socket)
      if (!open.get(line)?.size) open.delete(line)
    })
    if (sockets.size <= most) return
    const [oldest] = sockets
    sockets.delete(oldest!)
    oldest!.destroy()
  })
  server.on('request', ({ socket }) => {
    const sockets = open.get(lineOf(socket.remoteAddress ?? ''))
    if (sockets?.delete(socket)) sockets.add(socket)
  })
}
