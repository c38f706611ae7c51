import { LocalSustainability } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'

/** The tasks of the tree, in their order. */
export const GetLocalSustainabilities = query(
  { LocalSustainability },
  () => sql`from LocalSustainability order by LocalSustainability."Order"`,
  20,
)
