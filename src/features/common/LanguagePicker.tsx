import { NavigationLog } from '../../logging/NavigationLog'
import { isOnline } from '../../platform/network'
import { locale, pause, record, say, screen, Velmora } from '../../runtime'
import { syncInBackground } from '../../sync/run'
import { Header } from '../../ui/Header'
import { hasEntered } from '../../app/gate'
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CommonScreen } from './flow'
import css from './pickers.module.css'

const Page = 'LanguagePicker'

/** Each in its own language: whoever is lost in the other one finds it. */
const languages = { 'pt-PT': 'Português', 'en-GB': 'English' }

class LanguagePicker extends CommonScreen {
  Choose(language: string) {
    Velmora.Locale = language
    document.documentElement.lang = language
    void translate(language)
  }
}

/** What these bring comes in one language only. On a poor line it is asked for until it is there. */
async function translate(language: string) {
  while (!(await syncInBackground('ContextualHelp', 'Carousels', 'CarouselBanners', 'Vouchers', 'Transactions'))) {
    await pause(5000)
    // A phone that knows it is offline catches up by itself.
    if (Velmora.Locale !== language || !hasEntered() || !isOnline()) return
  }
}

export default screen(record({}), LanguagePicker, ({ Choose }) => (
  <Layout header={<Header title={say('Idioma', 'Language')} start={<MenuIcon LogPage={Page} />} />}>
    <NavigationLog Page={Page} />
    <fieldset class={css.languages}>
      <legend class="spoken">{say('Idioma', 'Language')}</legend>
      {Object.entries(languages).map(([language, name]) => (
        <label key={language} lang={language}>
          {name}
          <input type="radio" name="language" checked={locale() === language} onChange={() => Choose(language)} />
        </label>
      ))}
    </fieldset>
  </Layout>
))
