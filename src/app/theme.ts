import { followColourScheme, prefersDark } from '../platform/colourScheme'
import { setStatusBar } from '../platform/statusBar'
import { say, Velmora } from '../runtime'

export type Theme = 'os-default' | 'dark' | 'light'

export const themeName = (theme: Theme) =>
  ({ 'os-default': say('Automático', 'Automatic'), light: say('Claro', 'Light'), dark: say('Escuro', 'Dark') })[theme]

let stopFollowing = () => {}
/** The plain bar changes with the theme, a coloured one doesn't. */
let isBarPlain = false

/** Screens pick colours and pictures by `IsThemeDark`, the style sheet by `data-theme`: they change together. */
function ChangeClientDarkTheme(isDark: boolean) {
  document.documentElement.dataset.theme = isDark ? 'dark' : 'light'
  Velmora.IsThemeDark = isDark
  if (isBarPlain) ChangeStatusBarColor(false)
}

/** Shows a theme and keeps it; "os-default" goes on following the phone's own. */
export function applyTheme(theme: Theme) {
  Velmora.Theme = theme
  stopFollowing()
  stopFollowing = theme === 'os-default' ? followColourScheme(ChangeClientDarkTheme) : () => {}
  ChangeClientDarkTheme(theme === 'os-default' ? prefersDark() : theme === 'dark')
}

export function ChangeStatusBarByHex(colour: string, isTextLight: boolean) {
  isBarPlain = false
  setStatusBar(colour, isTextLight)
}

export function ChangeStatusBarColor(isRed: boolean) {
  if (isRed) return ChangeStatusBarByHex('#EB0203', true)
  ChangeStatusBarByHex(Velmora.IsThemeDark ? '#272828' : '#FFFFFF', Velmora.IsThemeDark)
  isBarPlain = true
}

export const ChangeStatusBarBlue = () => ChangeStatusBarByHex('#51AAAF', true)
export const ChangeStatusBarDarkestRed = () => ChangeStatusBarByHex('#B5040A', true)
