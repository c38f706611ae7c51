import { GetMessageHub, HubMessage } from '../contracts/Velmora_Logs'
import { now } from '../runtime/dates'
import { transport } from '../runtime/endpoint'
import { dateTime, fromJSON, list, record, text, toJSON, type Of, type RecordType } from '../runtime/record'
import { GetCardholder } from './queries'

const WaitingLogs = list(record({ Id: text(), Kind: text(), CreatedAt: dateTime(), Message: text() }))

/** Taps wait for this store, and the browser's small texts are the one that answers at once. */
const readWaiting = () => fromJSON(WaitingLogs, localStorage.getItem('Velmora_Logs') ?? '')
const keepWaiting = (logs: Of<typeof WaitingLogs>) => localStorage.setItem('Velmora_Logs', toJSON(WaitingLogs, logs))

let nextSending: ReturnType<typeof setTimeout> | undefined
let isSending = false
let hub: Of<typeof GetMessageHub.outputs> | undefined

/** Keeps a log record on the phone until the message hub has it. Never throws: a failed log must not stop a cardholder. */
export function keepLog<T>(Kind: string, type: RecordType<T>, given: Partial<T>) {
  try {
    const Id = Date.now().toString(36) + Math.random().toString(36).slice(2)
    keepWaiting([...readWaiting(), { Id, Kind, CreatedAt: now(), Message: toJSON(type, type(given)) }].slice(-100))
    nextSending ??= setTimeout(sendWaitingLogs, 1000)
  } catch {
    // The store is full or forbidden, and the record lost.
  }
}

/** Sends what waits, oldest first. The hub drops an `Id` that it knows, so a record whose answer got lost may go again. */
export async function sendWaitingLogs() {
  clearTimeout(nextSending)
  nextSending = undefined
  if (isSending) return
  isSending = true
  try {
    hub ??= await GetMessageHub()
    const cardholder = await GetCardholder()
    for (let log = readWaiting()[0]; log; log = readWaiting()[0]) {
      const { Id, Kind, CreatedAt, Message } = log
      const target = hub.MessageTypes.find(type => type.Kind === Kind)
      if (target) {
        const reply = await transport.send(hub.Address, {
          method: 'POST',
          headers: { 'content-type': 'application/json', authorization: `Bearer ${hub.Token}` },
          body: toJSON(HubMessage, {
            Id, CreatedAt, MessageType: target.MessageType, Topic: target.Topic,
            Message: JSON.stringify(JSON.parse(Message), (name, value) => cardholder[name] ?? value),
          }),
          signal: AbortSignal.timeout(10_000),
        })
        if (!reply.ok && reply.status !== 400) {
          hub = undefined
          return
        }
      }
      keepWaiting(readWaiting().filter(log => log.Id !== Id))
    }
  } catch {
    // No network or no hub: the records wait for the next time.
  } finally {
    isSending = false
  }
}
