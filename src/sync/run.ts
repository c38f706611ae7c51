import { dataSets, dataSetsOf, type DataSet } from '../contracts/records/dataSets'
import { emptyDatabase } from '../localdb/connection'
import { GetValueFromKey } from '../localdb/documents'
import { LocalData, LocalDataSyncControl } from '../localdb/entities/device'
import { queue } from '../localdb/inTurn'
import { DeleteRecoverSessionToken, GetLocalSettings, Settings_Change } from '../localdb/settings'
import { RegisterClientData } from '../logging/sender'
import { shell } from '../platform/shell'
import {
  arriving,
  CommunicationError,
  endsVisit,
  forgetOwnVariables,
  type Logic,
  type Long,
  nullDate,
  pause,
  RemoteError,
  thisRun,
  tried,
  unhandled,
} from '../runtime'
import { Velmora_MCS } from '../services/variables'
import type { Kept } from './selective'

/** What a screen can ask for, and the data sets that it stands for. */
const setsOf = {
  ...dataSetsOf,
  Balance_Smart: dataSetsOf.Balance,
  /** The phone keeps none. */
  Notifications: [],
  /** They come with every answer. */
  OperationsFlag: [],
  /** Everything, after a time without a network. */
  DeviceOfflineData: dataSets,
} satisfies Record<string, readonly DataSet[]>

export type SyncTag = keyof typeof setsOf

const inTurn = queue()

/** How often something was written on the phone. What was asked before the last time may be older than what stands there. */
let writes = 0

/** Changes with the cardholder. What was asked for the last one is dropped. */
let owner = {}

/** Asks, and writes what came. Where somebody else has written meanwhile, it asks again. */
async function bring(sets: Set<DataSet>, from: object): Promise<Kept> {
  const { fetchSets, keepOld, keepSets } = await arriving(import('./selective'))
  const before = await inTurn(async () => writes)
  const [fetched] = await Promise.allSettled([fetchSets(sets)])
  const kept = await inTurn(async () => {
    if (from !== owner) throw new CommunicationError('Somebody else uses the app now')
    if (writes !== before) return
    if (fetched.status === 'fulfilled') {
      writes++
      return keepSets(sets, fetched.value)
    }
    if (fetched.reason instanceof CommunicationError) await keepOld(sets)
    throw fetched.reason
  })
  return kept ?? bring(sets, from)
}

let newest: Promise<unknown> = Promise.resolve()

/** Brings what was asked for up to date and waits for it. Runs follow one another, but none waits long for one that hangs. */
export async function OfflineDataSync(...tags: SyncTag[]) {
  const sets = new Set(tags.flatMap<DataSet>(tag => setsOf[tag])),
    from = owner
  const run = Promise.race([newest, pause(8000)]).then(() => bring(sets, from))
  newest = run.catch(() => {})
  return run
}

/** For a tap that can't go on without it: it waits as long as for a call. */
export const syncInTime = (...tags: SyncTag[]) =>
  Promise.race([
    OfflineDataSync(...tags),
    pause(9000).then(() => {
      throw new CommunicationError('The synchronisation takes too long')
    }),
  ])

/** The end of a run in the background. `SyncUnit` holds its tags, joined with ",". */
export interface SyncEnd {
  SyncUnit: string
  WasVouchersCalled: boolean
  IsVouchersUpdated: boolean
  IsBannersUpdated: boolean
  IsBalanceUpdated: boolean
}

interface Follower {
  complete(run: SyncEnd): unknown
  start?(run: { SyncUnit: string }): unknown
  error?(run: { SyncUnit: string; ErrorMessage: string }): unknown
}
const followers = new Set<Follower>()

/** The background runs that haven't ended. */
const underWay = new Set<{ SyncUnit: string }>()

/** Tells how the runs in the background go, those under way among them, until the function that it gives back is called. */
export function onSync(follower: Follower) {
  followers.add(follower)
  underWay.forEach(run => follower.start?.(run))
  return () => void followers.delete(follower)
}

/** What a part of a screen shows of the phone's data may be another after each run, also after one that failed halfway. */
export function afterSync(part: Logic<any>, step: () => unknown) {
  const follow = () => part.run(step)
  part.untilLeft(onSync({ complete: follow, error: follow }))
}

/** What found no line in the background. */
const missing = new Set<SyncTag>()

/** There is one again: it comes now. */
export const bringMissing = () => void (missing.size && syncInBackground(...missing))

/** The same in the background: the screen hears of the end through its layout, or the next screen if this one is left. */
export const TriggerOfflineDataSync = (...tags: SyncTag[]) => void syncInBackground(...tags)

/** Settles with the end of the run, however that goes. False where nothing came. */
export async function syncInBackground(...tags: SyncTag[]) {
  const SyncUnit = tags.join(),
    begun = { SyncUnit },
    { secret } = thisRun
  underWay.add(begun)
  followers.forEach(follower => follower.start?.(begun))
  return OfflineDataSync(...tags).then(
    run => {
      underWay.delete(begun)
      tags.forEach(tag => missing.delete(tag))
      const end = {
        SyncUnit,
        WasVouchersCalled: run.VouchersCalled,
        IsVouchersUpdated: run.VouchersUpdated,
        IsBannersUpdated: run.BannersUpdated,
        IsBalanceUpdated: run.BalanceUpdated,
      }
      followers.forEach(follower => follower.complete(end))
      return true
    },
    (error: Error) => {
      underWay.delete(begun)
      // A phone without a network is no news, nor a service at rest, nor the end of a visit after which the cardholder is on the way back in.
      const isUnanswered = error instanceof CommunicationError || error instanceof RemoteError,
        isOver = endsVisit(error) && secret !== thisRun.secret
      if (isUnanswered) tags.forEach(tag => missing.add(tag))
      if (!isUnanswered && !isOver) unhandled(error, 'OfflineDataSync')
      followers.forEach(follower => follower.error?.({ SyncUnit, ErrorMessage: error.message }))
      return !isUnanswered
    },
  )
}

/**
 * Writes on the phone what the back end has just taken in. A run that is under way asks again: what it brings may be older. It is done,
 * also where the phone has no room for it: the cardholder hears of that and goes on.
 */
export const keepSaved = (write: () => Promise<unknown>) =>
  tried(
    inTurn(() => {
      writes++
      return write()
    }),
  )

/** The next run writes every set that it asks for. */
export const DeleteGuidsLocalSyncControl = () => keepSaved(LocalDataSyncControl.deleteAll)

/** A run that is under way brings nothing of the cardholder back. */
export const ForgetCardholder = () =>
  inTurn(async () => {
    owner = {}
    RegisterClientData('', '')
    forgetOwnVariables()
    // The bank cards in the phone's wallet are the cardholder's too. Nobody waits for it.
    shell.wallet?.deleteAllData(
      () => {},
      () => {},
    )
    await DeleteRecoverSessionToken()
    // Whether an introduction was seen is the phone's.
    const settings = await GetLocalSettings()
    await emptyDatabase()
    await Settings_Change(row => {
      Object.assign(row, settings, { IsBetaTester: false, IsActiveBetaTester: false, SnakeLastEntryCampaignId: 0 })
    })
    Object.assign(Velmora_MCS, { VirtualCardNumber: 0, Savings_LastSyncDate: nullDate })
  })

/** Nothing of a former cardholder stays; true where there was one. Every start asks again, since the phone may have been closed before that was done. */
export async function KeepOnlyDataOf({ VirtualCardNumber, LogId }: { VirtualCardNumber: Long; LogId: string }) {
  const Owner = { Key: 'Owner', Value: String(VirtualCardNumber) }
  const kept = (await tried(GetValueFromKey(Owner.Key)))?.Value
  // Data of an older version says nothing of its owner, and a fresh phone has none.
  const isSomebodyElse = (kept || String(Velmora_MCS.VirtualCardNumber || VirtualCardNumber)) !== Owner.Value
  if (isSomebodyElse) await ForgetCardholder()
  if (kept !== Owner.Value) {
    // The database is a new one, perhaps at each start, where the phone can't keep it: the savings went with the last.
    Velmora_MCS.Savings_LastSyncDate = nullDate
    await tried(LocalData.createOrUpdate(Owner))
  }
  Velmora_MCS.VirtualCardNumber = VirtualCardNumber
  RegisterClientData(LogId, Owner.Value)
  return isSomebodyElse
}
