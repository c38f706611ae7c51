import { tried } from '../runtime/errors'
import type { Of } from '../runtime/record'
import { LocalUserInfo } from './entities/account'
import { LocalSettings } from './entities/device'
import { inTurn } from './inTurn'
import { query, sql } from './query'

export type Settings = Of<typeof LocalSettings>

const GetSettingsRow = query({ LocalSettings }, () => sql`from LocalSettings`, 1)

export async function Settings_Get(): Promise<{ LocalSettings: Settings; Empty: boolean }> {
  const [row] = await GetSettingsRow()
  return { LocalSettings: row?.LocalSettings ?? LocalSettings(), Empty: !row }
}

/** The settings row; on a new phone its start values. */
export const GetLocalSettings = async () => (await Settings_Get()).LocalSettings

/** Reads the row afresh, changes it and writes it as one step; gives back what is stored now. */
export const Settings_Change = (change: (row: Settings) => void): Promise<Settings> =>
  inTurn(async () => {
    const row = await GetLocalSettings()
    change(row)
    // There is one row, whatever key it had.
    await tried(LocalSettings.createOrUpdate({ ...row, Id: 1 }))
    return row
  })

export const DeleteRecoverSessionToken = () =>
  Settings_Change(row => {
    row.Token = ''
  })

/** The signed-in user; no row before the first sign-in. */
export const GetLocalUserInfo = query({ LocalUserInfo }, () => sql`from LocalUserInfo`, 1)
