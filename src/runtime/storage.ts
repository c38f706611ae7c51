/** Nothing outside a page: newer Nodes have a storage of their own, which isn't meant here. */
export const storage = globalThis.document && localStorage
