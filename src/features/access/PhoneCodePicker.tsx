import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { NavigationLog } from '../../logging/NavigationLog'
import { Velmora } from '../../runtime/clientVariables'
import { record } from '../../runtime/record'
import { screen } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { Header } from '../../ui/Header'
import { OptionList } from '../../ui/OptionList'
import { ValidationScreen } from './flows'
import css from './PhoneCodePicker.module.css'
import { phoneCountries } from '../../services/phoneCountries'

/** Chooses the country of a phone number. The screen before finds the choice in `Velmora.FlagEmoji`. */
class PhoneCodePicker extends ValidationScreen {
  Countries = phoneCountries()

  Choose({ Value }: { Value: string }) {
    Velmora.FlagEmoji = Value
    return this.back()
  }
}

export default screen(record({}), PhoneCodePicker, page => (
  <Layout header={<Header title={say('País', 'Country')} start={<MenuIcon LogPage="PhoneCodePicker" />} />}>
    <NavigationLog Page="PhoneCodePicker" IsLoggedInArea={false} />
    <div class={css.list}>
      <OptionList label={say('Procurar país ou indicativo', 'Search country or code')} options={page.Countries} value={Velmora.FlagEmoji} OnSelect={page.Choose} />
    </div>
  </Layout>
))
