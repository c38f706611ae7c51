/*
 * Reads the local account and user in one query, which gives a row even when both tables are
 * empty, as `select 1` supplies it.
 */
import { LocalAccountInfo, LocalUserInfo } from '../localdb/entities'
import { query, sql } from '../localdb/query'

export const GetCardholder = query({ LocalAccountInfo, LocalUserInfo }, () => sql`from (select 1) left join LocalAccountInfo left join LocalUserInfo`, 1)
