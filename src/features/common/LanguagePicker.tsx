/*
 * Lets the cardholder switch between Portuguese and English. The keys of `languages` are the
 * locale codes: a radio hands its own to `Choose` and is marked when it equals `locale()`.
 * `Choose` sets the language first and then starts a synchronisation for the contents that depend
 * on it.
 */
import { NavigationLog } from '../../logging/NavigationLog'
import { locale, record, say, screen, Velmora } from '../../runtime'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Header } from '../../ui/Header'
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CommonScreen } from './flow'
import css from './pickers.module.css'

/** Each in its own language: whoever is lost in the other one finds it. */
const languages = { 'pt-PT': 'Português', 'en-GB': 'English' }

class LanguagePicker extends CommonScreen {
  Choose(language: string) {
    Velmora.Locale = language
    // Screen readers choose their pronunciation by this attribute, so it has to change along with
    // the texts.
    document.documentElement.lang = language
    // What these bring comes in one language only.
    TriggerOfflineDataSync('ContextualHelp', 'Carousels', 'CarouselBanners', 'Vouchers', 'Transactions')
  }
}

export default screen(record({}), LanguagePicker, ({ Choose }) => (
  <Layout header={<Header title={say('Idioma', 'Language')} start={<MenuIcon />} />}>
    <NavigationLog Page="LanguagePicker" />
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
