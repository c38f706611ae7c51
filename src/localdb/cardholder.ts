import { nullMoment } from '../runtime/dates'
import { DataStructure_DevicePreferencesRec, DevicePreferences, GetDataKeys } from './documents'
import * as entities from './entities'
import { sql } from './query'
import { Settings_Change } from './settings'
import { execute, transaction } from './write'

/** Known to every cardholder. The rest belongs to one. */
const shared: unknown[] = [
  entities.LocalInsignia,
  entities.LocalInsigniaExtended,
  entities.LocalStore,
  entities.LocalMapMarker,
  entities.LocalRelationship,
  entities.LocalContextualHelp,
  entities.LocalExternalApp,
  entities.LocalInformation,
  entities.LocalSettings,
  entities.LocalData,
]

/** Another cardholder signs in: nothing of the former one stays. Brands, stores, help and the tutorials seen do. */
export async function ClearCardholderData() {
  const { NumberRetry } = DataStructure_DevicePreferencesRec()
  await Settings_Change(row => {
    Object.assign(row, { Token: '', IsBetaTester: false, IsActiveBetaTester: false, SnakeLastEntryCampaignId: 0 })
  })
  await DevicePreferences.change(device => {
    Object.assign(device, { NumberRetry, RecoveryPinRetry: 0, UseBiometric: false, BiometricType: '' })
  })
  await execute(sql`pragma secure_delete = fast`)
  await transaction(() => {
    for (const entity of Object.values(entities)) if (!shared.includes(entity)) void entity.deleteAll()
    void execute(sql`delete from LocalData where Key <> ${GetDataKeys().Keys.DevicePreferences}`)
    // Until the steps below are done too, it isn't the next cardholder's.
    void entities.LocalData.createOrUpdate({ Key: 'Owner', Value: 'nobody' })
    void execute(sql`delete from LocalMapMarker where IsMe`)
    // One that is gone is only kept for who has bought there.
    void execute(sql`delete from LocalStore where not IsActive`)
    void execute(sql`update LocalInsignia set CouponsFilter = false, TransactionsFilter = false, StoresFilter = false`)
    void execute(sql`update LocalInsigniaExtended set RecuperationDate = ${nullMoment}, RecuperationTimes = 0`)
  })
  // What is deleted, now or before, still stands in the file and its log.
  // Written anew, with its gaps wiped, the file has only what is left.
  await execute(sql`vacuum`)
  await execute(sql`pragma wal_checkpoint(truncate)`)
}
