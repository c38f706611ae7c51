// What a screen, a block or a service stands on. The contracts, the device database and the back end take single files
// of this room: they run where there is no page.

// Screens and blocks, what they read, and the ways between them.
export * from './screen'
export * from './source'
export * from './router'
export * from './back'
export * from './parts'
export type { Visit } from './visits'

// Calls to the back end, and what becomes of them.
export * from './endpoint'
export * from './errors'
export { lineIsFree } from './turns'

// Values, and how they are written, kept and shown.
export * from './record'
export * from './clientVariables'
export * from './numbers'
export * from './dates'
export * from './texts'
export * from './markup'
export * from './pause'

// Taps, the focus, and who wishes for less movement.
export * from './taps'
export * from './focusOn'
export * from './calm'
