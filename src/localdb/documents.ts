import { pinTries } from '../contracts/limits'
import { DataAppFeaturesRec, UserPreferencesRec } from '../contracts/records/Velmora_Users_CS'
import { boolean, date, decimal, fromJSON, integer, list, record, text, toJSON, type Of, type RecordType } from '../runtime/record'
import { LocalData } from './entities/device'
import { query, sql } from './query'
import { inTurn } from './inTurn'

export const DataKeysRec = record({
  AppFeatures: text('AppFeatures'),
  UserPreferences: text('User Preferences'),
  DevicePreferences: text('DevicePreferences'),
  Balance: text('Balance'),
  CaseTypifications: text('CaseTypifications'),
  CashNIF: text('CashNIF'),
  Vouchers: text('Vouchers'),
  LeagueTickets: text('LeagueTickets'),
})

const GetLocalData = query({ LocalData }, (key: string) => sql`from LocalData where Key = ${key}`, 1)

/** The stored text, or the empty one. */
export const GetValueFromKey = async (Key: string) => ({ Value: (await GetLocalData.first(Key)).LocalData.Value })

/** A JSON document of the device database. */
export interface Document<T> {
  /** The document, or its declared defaults while none is stored. */
  read(): Promise<T>
  /** The document, or nothing while none is stored. */
  find(): Promise<T | undefined>
  /** In a `transaction` it is a part of it. */
  write(document: T): Promise<void>
  /** Reads afresh, changes and writes as one step; gives back what is stored now. */
  change(change: (document: T) => void): Promise<T>
}

/** An area that alone uses a document declares it itself. */
export function document<T>(key: keyof Of<typeof DataKeysRec>, type: RecordType<T>): Document<T> {
  const { [key]: Key } = DataKeysRec()
  const read = async () => fromJSON(type, (await GetValueFromKey(Key)).Value)
  const write = async (document: T) => {
    await LocalData.createOrUpdate({ Key, Value: toJSON(type, document) })
  }
  return {
    read,
    async find() {
      const { Value } = await GetValueFromKey(Key)
      return Value ? fromJSON(type, Value) : undefined
    },
    write,
    change: change =>
      inTurn(async () => {
        const document = await read()
        change(document)
        await write(document)
        return document
      }),
  }
}

/** The state of the app on this phone. */
export const DataStructure_DevicePreferencesRec = record({
  HomepageCarouselsSyncing: boolean(),
  /** PIN attempts left. */
  NumberRetry: integer(pinTries),
  /** Mistaken answers while recovering the PIN. */
  RecoveryPinRetry: integer(),
  UseBiometric: boolean(),
  BiometricType: text(),
  DontShowMessageDiscarded: boolean(),
  DontShowMessageZovoSelection: boolean(),
  DontShowMessageRecoveryZovoSelection: boolean(),
  /** The games whose training pop-up isn't to be shown again. */
  TrainingModeShown: list(text()),
})
export const DevicePreferences = document('DevicePreferences', DataStructure_DevicePreferencesRec)

export const DataStructure_UserPreferencesRec = UserPreferencesRec
export const UserPreferences = document('UserPreferences', DataStructure_UserPreferencesRec)

export const DataStructure_BalanceRec = record({
  Value: decimal(),
  InSync: boolean(),
  LastSyncSuccess: boolean(),
  /** The day on which the back end told it: parts of it end with a day. */
  Day: date(),
})
export const Balance = document('Balance', DataStructure_BalanceRec)

export const DataStructure_AppFeaturesRec = DataAppFeaturesRec
export const AppFeatures = document('AppFeatures', DataStructure_AppFeaturesRec)
