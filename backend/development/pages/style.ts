import figtree from '@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2?inline'
import css from './pages.css?raw'

/** The programme's own pages are set in the app's type, and in a theme; without one in the phone's. */
export default (theme = '') =>
  theme ? style.replace('light dark', theme).replace('(prefers-color-scheme: dark)', theme === 'dark' ? 'all' : 'not all') : style

const style = `@font-face { font-family: Figtree; src: url(${figtree}) format('woff2'); font-weight: 300 900 }\n${css}`
