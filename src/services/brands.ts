import { sql } from '../localdb/query'
import type { Sql } from '../localdb/sql'
import { execute } from '../localdb/write'
import { type Long, tried } from '../runtime'

/** The chain's own brand, by its `Code_Upper`. */
export const ownBrand = 'BREVANTA'

/**
 * A filter of brands goes for good once none of those that are ticked is listed any more: nobody could untick them, and what they have
 * next would hide all the rest. While the phone has no `things` at all, they may only not have come yet.
 */
export const endFilter = (filter: Sql, listed: { LocalInsignia: { Id: Long } }[], things: Sql) =>
  tried(
    execute(sql`
    update LocalInsignia set ${filter} = false
    where ${filter} and exists (select 1 from ${things})
    and not exists (select 1 from LocalInsignia where ${filter} and Id in ${listed.map(({ LocalInsignia }) => LocalInsignia.Id)})`),
  )
