import { GetMessageHub, HubMessage } from '../contracts/endpoints/logs'
import {
  clientVariables,
  dateTime,
  fromJSON,
  lineIsFree,
  list,
  now,
  type Of,
  record,
  type RecordType,
  text,
  toJSON,
  transport,
} from '../runtime'

const WaitingLog = record({ Id: text(), Kind: text(), CreatedAt: dateTime(), Message: text() })
const WaitingLogs = list(WaitingLog)

/** Taps wait for this store, and the browser's small texts are the one that answers at once. */
const readWaiting = () => fromJSON(WaitingLogs, localStorage.getItem('Velmora_Logs') ?? '')
const keepWaiting = (logs: Of<typeof WaitingLogs>) => localStorage.setItem('Velmora_Logs', toJSON(WaitingLogs, logs))

let nextSending: ReturnType<typeof setTimeout> | undefined
let isSending = false
let hub: Of<typeof GetMessageHub.outputs> | undefined

/** Whom the records name, as the back end told it: `LogId` stands for the cardholder in the log and opens nothing elsewhere. */
export const cardholder = clientVariables('Velmora_Logs.Cardholder', record({ LogId: text(), VirtualCardNumber: text() }), 'phone')

export const RegisterClientData = (LogId: string, VirtualCardNumber: string) => void Object.assign(cardholder, { LogId, VirtualCardNumber })

/** Keeps a log record on the phone until the message hub has it. Never throws: a failed log must not stop a cardholder. */
export function keepLog<T>(Kind: string, type: RecordType<T>, given: Partial<T>) {
  try {
    // Named at once: when it leaves, somebody else may have signed in.
    const names: Record<string, string> = { MailingToken: cardholder.LogId, user: cardholder.VirtualCardNumber }
    const Message = JSON.stringify(type.write(type(given)), (name, value) => names[name] ?? value)
    keepWaiting([...readWaiting(), { Id: crypto.randomUUID(), Kind, CreatedAt: now(), Message }].slice(-100))
    nextSending ??= setTimeout(sendWaitingLogs, 5000)
  } catch {
    // The store is full or forbidden, and the record lost.
  }
}

/** A screen that is just coming has the phone to itself. */
const untilIdle = () =>
  new Promise<unknown>(done => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(done, { timeout: 5000 })
    else setTimeout(done)
  })

/** Sends what waits, oldest first. The hub drops an `Id` that it knows, so a record whose answer got lost may go again. */
export async function sendWaitingLogs() {
  clearTimeout(nextSending)
  nextSending = undefined
  if (isSending) return
  isSending = true
  try {
    hub ??= await GetMessageHub()
    for (let log = readWaiting()[0]; log; log = readWaiting()[0]) {
      const { Id } = log
      await untilIdle()
      await lineIsFree()
      await post(hub, log)
      keepWaiting(readWaiting().filter(log => log.Id !== Id))
    }
  } catch {
    // The records wait for the next time, which asks for the hub's address and token anew.
    hub = undefined
  } finally {
    isSending = false
  }
}

async function post({ Address, Token, MessageTypes }: Of<typeof GetMessageHub.outputs>, log: Of<typeof WaitingLog>) {
  const target = MessageTypes.find(({ Kind }) => Kind === log.Kind)
  if (!target) return
  const reply = await transport.send(Address, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${Token}` },
    body: toJSON(HubMessage, HubMessage({ ...log, ...target })),
    signal: AbortSignal.timeout(10_000),
  })
  // A hotel's network answers with a page of its own.
  const isOurs = !reply.headers.get('content-type')?.startsWith('text/html')
  // A record that the hub will never take must not hold up the others.
  if (!isOurs || (!reply.ok && reply.status !== 400)) throw new Error(`The message hub answered ${reply.status}`)
}
