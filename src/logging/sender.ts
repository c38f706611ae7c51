import { GetMessageHub, HubMessage } from '../contracts/endpoints/Velmora_Logs'
import { now } from '../runtime/dates'
import { transport } from '../runtime/endpoint'
import { dateTime, fromJSON, list, record, text, toJSON, type Of, type RecordType } from '../runtime/record'
import { GetCardholder } from './queries'

const WaitingLog = record({ Id: text(), Kind: text(), CreatedAt: dateTime(), Message: text() })
const WaitingLogs = list(WaitingLog)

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
    const cardholder = await readCardholder()
    for (let log = readWaiting()[0]; log; log = readWaiting()[0]) {
      const { Id } = log
      await post(hub, log, cardholder)
      keepWaiting(readWaiting().filter(log => log.Id !== Id))
    }
  } catch {
    // The records wait for the next time, which asks for the hub's address and token anew.
    hub = undefined
  } finally {
    isSending = false
  }
}

/** The fields that name the cardholder are filled in as a record leaves: a tap needn't ask the device database. */
async function readCardholder(): Promise<Record<string, string>> {
  const { LocalAccountInfo, LocalUserInfo } = await GetCardholder.first()
  return { MailingToken: LocalAccountInfo.MailingToken, user: String(LocalUserInfo.UserProfile_VirtualCardNumbe || '') }
}

async function post({ Address, Token, MessageTypes }: Of<typeof GetMessageHub.outputs>, log: Of<typeof WaitingLog>, cardholder: Record<string, string>) {
  const target = MessageTypes.find(({ Kind }) => Kind === log.Kind)
  if (!target) return
  const Message = JSON.stringify(JSON.parse(log.Message), (name, value) => cardholder[name] ?? value)
  const reply = await transport.send(Address, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${Token}` },
    body: toJSON(HubMessage, HubMessage({ ...log, ...target, Message })),
    signal: AbortSignal.timeout(10_000),
  })
  // A record that the hub will never take must not hold up the others.
  if (!reply.ok && reply.status !== 400) throw new Error(`The message hub answered ${reply.status}`)
}
