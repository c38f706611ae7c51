import { boolean, clientVariables, date, dateTime, long, record, today } from '../runtime'

/** The module's variables, which outlive the run. */
export const Velmora_MCS = clientVariables(
  'Velmora_MCS',
  record({
    LastSyncServerDateTime: dateTime(),
    /** The day on which the phone last wrote what a synchronisation brought, the coupons among it. */
    LastSyncDay: date(),
    Savings_LastSyncDate: date(),
    /** Who was let in last. Whose data the phone holds stands with them, in the device database. */
    VirtualCardNumber: long(),
    /** The app opens with the PIN. */
    IsPinNeeded: boolean(true),
  }),
  'phone',
)

/** The back end's clock at the last synchronisation. */
export const GetLastSyncServerDateTime = () => ({ LastSyncServerDateTime: Velmora_MCS.LastSyncServerDateTime })

/** Where it hasn't synchronised since that day began, the phone may hold an old list: that it is empty says nothing. */
export const hasSynchronisedOn = (day = today()) => Velmora_MCS.LastSyncDay >= day

/** The day on which the savings were last fetched. */
export const Get_LastSyncSavings = () => ({ LastSync: Velmora_MCS.Savings_LastSyncDate })
