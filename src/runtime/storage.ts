/** Nothing outside a page: newer Nodes have storages of their own, which aren't meant here. */
export const storage = globalThis.document && localStorage

/** Lasts as long as the window, also over a new page. */
export const windowStorage = globalThis.document && sessionStorage
