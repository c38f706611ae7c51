import { LocalAccountBalanceItem } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'

export const GetLocalAccountBalanceItems = query({ LocalAccountBalanceItem }, () => sql`from LocalAccountBalanceItem order by Id`)
