import type { FastifyRequest } from 'fastify'
import figtree from '@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2?inline'
import { record, text } from '../../../src/runtime/record'
import css from './pages.css?raw'

const Themed = record({ theme: text() })
/** An iPhone asks a framed page for the phone's theme, and not for the app's. Without one it is the phone's own. */
export const themeOf = ({ query }: FastifyRequest) => /^(?:dark|light)$/.exec(Themed.read(query).theme)?.[0] ?? ''

/** The programme's own pages are set in the app's type, and in a theme; without one in the phone's. */
export default (theme = '') =>
  theme ? style.replace('light dark', theme).replace('(prefers-color-scheme: dark)', theme === 'dark' ? 'all' : 'not all') : style

const style = `@font-face { font-family: Figtree; src: url(${figtree}) format('woff2'); font-weight: 300 900 }\n${css}`
