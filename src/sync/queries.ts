/*
 * Reads, without a condition, the row of stored versions and a table that the sync checks for
 * being empty.
 */
import { LocalCarousel_, LocalDataSyncControl } from '../localdb/entities'
import { query, sql } from '../localdb/query'

export const GetLocalDataSyncControls = query({ LocalDataSyncControl }, () => sql`from LocalDataSyncControl`, 1)

export const GetFirstLocalCarousel_ = query({ LocalCarousel_ }, () => sql`from LocalCarousel_`, 1)
