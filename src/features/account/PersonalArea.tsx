/*
 * Shows the cardholder's name and e-mail address, and lets the name be changed in place.
 * toSaveProfile tells reading from typing, and the footer's button runs ProfileDataSwitchMode in
 * both: it opens the form, or saves what was typed. A save goes to the back end first, then into
 * the phone's LocalUserInfo, and that row is then read again, because the name on the page is
 * drawn from it.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { PersonalDataItemExtended } from '../../blocks/PersonalDataItemExtended'
import { GetMDMAccountInfo } from '../../contracts/endpoints/account'
import { sql } from '../../localdb/query'
import { GetLocalUserInfo } from '../../localdb/settings'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { boolean, type Of, record, say, screen, Source } from '../../runtime'
import { chosenName, refusedSign } from '../../services/app'
import { SnackBar } from '../../services/messages'
import { RemoveEmojis } from '../../services/plainText'
import { keepSaved } from '../../sync/run'
import { Button } from '../../ui/Button'
import { Foot } from '../../ui/Foot'
import { FormField, showFirstFault } from '../../ui/FormField'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { EditIcon } from '../../ui/icons'
import { RedCard } from '../../ui/RedCard'
import { AccountScreen, mayDrop } from './AccountScreen'
import { Avatar } from './Avatar'
import { Breakable } from '../../ui/Words'
import css from './PersonalArea.module.css'
import { UpdateUserProfile } from './updateProfile'

const Page = 'PersonalArea'
const Log = logOf(Page)

const Inputs = record({ FromAccountManagement: boolean() })

class PersonalArea extends AccountScreen<Of<typeof Inputs>> {
  /**
   * An empty list until it is read, so UserInfo is undefined at first and the button that opens
   * the form stays disabled.
   */
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  /** Newer than what the phone has, where there is a network. */
  GetMDMAccountInfo = new Source(this, GetMDMAccountInfo.outputs(), () => GetMDMAccountInfo(), { failsQuietly: true })

  /**
   * True while the form is open.
   */
  toSaveProfile = false
  Typed = ''
  /**
   * Whether a save has been tried since the form was opened. Fault is worked out at every
   * keystroke, and this goes to the field beside it.
   */
  IsChecked = false

  get UserInfo() {
    return this.GetLocalUserInfo.answer[0]?.LocalUserInfo
  }
  get Name() {
    return chosenName(this.UserInfo?.UserProfile_UserName)
  }
  /**
   * The back end's address wins. The phone's stands in until that answer arrives, or where it
   * doesn't.
   */
  get Email() {
    return this.GetMDMAccountInfo.answer.Email || this.UserInfo?.UserProfile_Email
  }

  /**
   * Emojis go first and the trim comes second, so the space before a removed emoji at the end goes
   * too. A name made of emojis alone ends up empty, and Fault then asks for one.
   */
  get NewName() {
    return RemoveEmojis(this.Typed).trim()
  }

  /**
   * Falsy when the name may be saved. It judges NewName, what would be stored, and not the raw
   * text in the field.
   */
  get Fault() {
    const sign = refusedSign(this.NewName)
    if (!this.NewName) return say('Escreva o seu nome.', 'Please type your name.')
    return sign && say(`Um nome não pode ter «${sign}».`, `A name can’t contain “${sign}”.`)
  }

  OnInitialize() {
    this.onBack(this.OnAndroidBack)
  }
  /**
   * While reading there is nothing to lose, so it leaves at once. With the form open, mayDrop
   * decides from what was typed and the name as it stands.
   */
  async OnAndroidBack() {
    if (!this.toSaveProfile || (await mayDrop({ Name: this.Typed }, { Name: this.Name }))) await this.back()
  }

  Type({ Value }: { Value: string }) {
    this.Typed = Value
  }

  ProfileDataSwitchMode() {
    return this.busy(async () => {
      Log({ Action: this.toSaveProfile ? 'save' : 'edit' })
      if (this.toSaveProfile) return this.ProfileDataSave()
      // Starting from the present name means that leaving without typing compares two equal
      // values.
      this.Typed = this.Name
      this.toSaveProfile = true
      // Still true after an earlier save, so without this the reopened form would start out as
      // checked.
      this.IsChecked = false
      // The field is drawn only once toSaveProfile is true, so it can't be found yet at this
      // point. By the next frame it can.
      requestAnimationFrame(() => document.getElementById('ProfileUserName')?.focus())
    })
  }

  /** Only the name travels: the phone's e-mail address may be an older one. */
  async ProfileDataSave() {
    // Set before the check, so that the field knows of the attempt even when the save stops here.
    this.IsChecked = true
    if (this.Fault) return showFirstFault()
    // Taken once, before the first await, so the phone stores the same name that was sent, even if
    // somebody types on meanwhile.
    const { NewName, UserInfo } = this
    const { Success, ErrorMessage } = await UpdateUserProfile({ ...UserInfo!, UserProfile_UserName: NewName, UserProfile_Email: '' }, false)
    // The form stays open with what was typed, and the phone's row keeps the old name.
    if (!Success) return SnackBar(ErrorMessage)
    await keepSaved(() => execute(sql`update LocalUserInfo set UserProfile_UserName = ${NewName}`))
    // Has to come before the form closes, or the page would show the old name until the row was
    // read.
    await this.GetLocalUserInfo.refresh()
    this.toSaveProfile = false
  }
}

export default screen(Inputs, PersonalArea, page => (
  <Layout
    header={<Header title={say('O seu perfil', 'Your profile')} start={<MenuIconBack />} />}
    footer={
      <Foot>
        {page.toSaveProfile ? (
          <Button onClick={page.ProfileDataSwitchMode}>{say('Guardar', 'Save')}</Button>
        ) : (
          <Button look="soft" disabled={!page.UserInfo} onClick={page.ProfileDataSwitchMode}>
            <EditIcon size={20} />
            {say('Alterar nome', 'Change name')}
          </Button>
        )}
      </Foot>
    }>
    <NavigationLog Page={Page} />
    {page.GetLocalUserInfo.isReady && (
      <div class={css.page}>
        <RedCard class={css.hello}>
          <Avatar name={page.Name} size={96} />
          <h2>{page.Name ? say(`Olá, ${page.Name}`, `Hello, ${page.Name}`) : say('Olá', 'Hello')}</h2>
        </RedCard>
        {page.toSaveProfile ? (
          <FormField
            name="ProfileUserName"
            label={say('Nome', 'Name')}
            hint={say('O nome com que a app lhe diz olá.', 'The name that the app greets you with.')}
            autocomplete="given-name"
            autocapitalize="words"
            enterkeyhint="done"
            maxLength={40}
            value={page.Typed}
            fault={page.Fault}
            isChecked={page.IsChecked}
            OnChange={page.Type}
          />
        ) : (
          <Group>
            <PersonalDataItemExtended label={say('Nome', 'Name')} value={page.Name} />
            <PersonalDataItemExtended label="E-mail" value={page.Email && <Breakable>{page.Email}</Breakable>} />
          </Group>
        )}
      </div>
    )}
  </Layout>
))
