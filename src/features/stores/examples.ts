import type { Examples } from '../../runtime/router'

export default {
  StoresDetail: { StoreId: 30301 },
} satisfies Examples
