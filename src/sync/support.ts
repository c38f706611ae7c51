import { ApplicationInfo_Create } from '../contracts/endpoints/support'
import { ApplicationInfo_Storage } from '../localdb/snapshot'
import { DeleteGuidsLocalSyncControl } from './run'

let isSent = false

/** Support looks into what a cardholder has reported: it sees, once a run, what their phone holds, and may have it fetched anew. */
export async function ShowStorageToSupport() {
  if (isSent) return
  isSent = true
  const { SyncStorage } = await ApplicationInfo_Create({ Source: await ApplicationInfo_Storage() })
  if (SyncStorage) await DeleteGuidsLocalSyncControl()
}
