/*
 * Offers the phone's own theme, light and dark, each beside a small drawing of a screen. A radio
 * calls `applyTheme` directly, and `Velmora.Theme` says which one is marked.
 */
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, screen, Velmora } from '../../runtime'
import { Header } from '../../ui/Header'
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CommonScreen } from './flow'
import css from './pickers.module.css'
import { applyTheme, themeName, type Theme } from '../../app/theme'

/**
 * Empty on purpose of state or actions: it only gives the screen the flow name from
 * `CommonScreen`.
 */
class ThemePicker extends CommonScreen {}

/**
 * `x` moves the frame and the start of its `viewBox` together, so the drawing stays in place and
 * only its left part is cut off. With `x` at 45, the frame begins at 45 and shows the drawing from
 * 45 on: the right-hand box still starts at 48, exactly over the one beneath.
 */
const Home = ({ ground, ink, x = 0 }: { ground: string; ink: string; x?: number }) => (
  <svg x={x} width="90" height="160" viewBox={`${x} 0 90 160`}>
    <path d="M0 0h90v160H0Z" fill={ground} />
    <path d="M0 0h90v56H0Z" fill="#EB0203" />
    <path d="M12 22h26" stroke="#fff" stroke-width="5" />
    <path d="M12 36h42" stroke="#fff" stroke-width="9" />
    <path d="M14 72h44" stroke={ink} stroke-width="5" opacity=".8" />
    <rect x="10" y="82" width="32" height="36" rx="6" fill={ink} opacity=".16" />
    <rect x="48" y="82" width="32" height="36" rx="6" fill={ink} opacity=".16" />
    <path d="M32 138h26" stroke="#EB0203" stroke-width="14" />
  </svg>
)
/**
 * The colours are fixed, so a preview looks the same whichever theme is active.
 */
const Light = () => <Home ground="#FFFFFF" ink="#21354E" />
const Dark = ({ x }: { x?: number }) => <Home ground="#272828" ink="#EBEBEB" x={x} />

export default screen(record({}), ThemePicker, () => {
  // The order here is the order on the screen. For 'os-default' the dark drawing has to come
  // second: SVG paints later elements on top, which leaves light from 0 to 45 and dark from 45 to
  // 90.
  const themes: [Theme, preact.ComponentChildren][] = [
    [
      'os-default',
      <>
        <Light />
        <Dark x={45} />
      </>,
    ],
    ['light', <Light />],
    ['dark', <Dark />],
  ]
  return (
    <Layout header={<Header title={say('Tema', 'Theme')} start={<MenuIcon />} />}>
      <NavigationLog Page="ThemePicker" />
      <fieldset class={css.themes}>
        <legend class="spoken">{say('Tema', 'Theme')}</legend>
        {themes.map(([theme, picture]) => (
          <label key={theme}>
            <svg viewBox="0 0 90 160" stroke-linecap="round" aria-hidden="true">
              {picture}
            </svg>
            {themeName(theme)}
            <input type="radio" name="theme" checked={Velmora.Theme === theme} onChange={() => applyTheme(theme)} />
          </label>
        ))}
      </fieldset>
      <p class={css.note}>{say('Automático acompanha o modo escuro do seu telemóvel.', 'Automatic follows your phone’s dark mode.')}</p>
    </Layout>
  )
})
