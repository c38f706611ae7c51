/*
 * Both queries read the phone's own tables: one book by its id, and the brands named in a
 * comma-separated list.
 */
import { LocalInsignia, LocalStampBook } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import type { Long } from '../../../runtime'

export const GetLocalStampBook = query({ LocalStampBook }, (StampBookId: Long) => sql`from LocalStampBook where Id = ${StampBookId}`, 1)

/**
 * Commas around both sides match whole ids only: in '12,7', id 12 is found but id 1 isn't.
 */
export const GetBrandsOfStampBook = query(
  { LocalInsignia },
  (InsigniaIds: string) => sql`from LocalInsignia where ',' || ${InsigniaIds} || ',' like '%,' || Id || ',%' order by Priority`,
)
