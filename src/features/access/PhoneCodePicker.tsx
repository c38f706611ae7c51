/*
 * Lists the countries with their phone codes, remembers the one chosen and goes back with its
 * code. The choice is kept in Velmora.FlagEmoji, outside the screen, and marks the current option
 * when the list opens again.
 */
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, screen, Velmora } from '../../runtime'
import { Header } from '../../ui/Header'
import { OptionList } from '../../ui/OptionList'
import { ValidationScreen } from './flows'
import css from './PhoneCodePicker.module.css'
import { phoneCountries } from './phoneCountries'

/** Chooses the country of a phone number. The screen before gets its code, such as "00351". */
class PhoneCodePicker extends ValidationScreen {
  Countries = phoneCountries()

  Choose({ Value }: { Value: string }) {
    // Keeps the option's value and not its code, which couldn't tell apart countries that share
    // one, as the United States and Canada share +1.
    Velmora.FlagEmoji = Value
    // “+351” becomes “00351”. The options on the page come from these same Countries, so a chosen
    // value is found among them.
    const SelectedCountryCode = this.Countries.find(({ value }) => value === Value)!.detail.replace('+', '00')
    return this.backTo(undefined, { SelectedCountryCode })
  }
}

export default screen(record({}), PhoneCodePicker, page => (
  <Layout header={<Header title={say('País', 'Country')} start={<MenuIcon />} />}>
    <NavigationLog Page="PhoneCodePicker" />
    <div class={css.list}>
      <OptionList
        label={say('País ou indicativo', 'Country or code')}
        options={page.Countries}
        value={Velmora.FlagEmoji}
        OnSelect={page.Choose}
      />
    </div>
  </Layout>
))
