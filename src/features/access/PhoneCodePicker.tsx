import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { NavigationLog } from '../../logging/NavigationLog'
import { Velmora } from '../../runtime/clientVariables'
import { record } from '../../runtime/record'
import { Screen, screen } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { SearchBox } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { CheckIcon, SearchIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { EmptyState } from '../../ui/states'
import css from './PhoneCodePicker.module.css'
import { findCountries } from './phoneCountries'

/** Chooses the country of a phone number. The screen before finds the choice in `Velmora.FlagEmoji`. */
class PhoneCodePicker extends Screen {
  override get flow() { return 'UI_Validations' }

  Search = ''
  get Countries() { return findCountries(this.Search) }

  Choose(Flag: string) {
    Velmora.FlagEmoji = Flag
    return this.back()
  }
}

export default screen(record({}), PhoneCodePicker, page => (
  <Layout header={<Header title={say('País', 'Country')} start={<MenuIcon LogPage="PhoneCodePicker" />} />}>
    <NavigationLog Page="PhoneCodePicker" IsLoggedInArea={false} />
    <div class={css.search}><SearchBox label={say('Procurar país ou indicativo', 'Search country or code')} value={page.Search} OnSearch={({ Text }) => { page.Search = Text }} /></div>
    <ul class={css.list}>
      {page.Countries.map(({ Flag, Name, Code }) => (
        <li key={Flag}><ListItem start={Flag} title={Name} detail={Code} end={Flag === Velmora.FlagEmoji && <CheckIcon />} onClick={() => page.Choose(Flag)} /></li>
      ))}
    </ul>
    {!page.Countries.length && <EmptyState picture={<SearchIcon />} title={say('Nenhum país encontrado', 'No country found')} text={say('Experimente outro nome ou o indicativo.', 'Try another name, or the code.')} />}
  </Layout>
))
