/*
 * Asks a new cardholder for a name, fills in the one that is already known, and goes on to the
 * choice of a PIN. The name is checked on the phone first, then by the back end, and is written to
 * the local database after both agree. Fault holds the sentence under the field, whichever check
 * has failed.
 */
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { SaveNameOfUser } from '../../contracts/endpoints/firstSteps'
import { sql } from '../../localdb/query'
import { GetLocalUserInfo } from '../../localdb/settings'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, screen, Source } from '../../runtime'
import { chosenName, refusedSign } from '../../services/app'
import { keepSaved } from '../../sync/run'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { FirstStepsScreen } from './flows'
import { Step, StepFoot } from './Step'

class Step1_UserName_V2 extends FirstStepsScreen {
  /**
   * Starts with an empty list, so the field can be used before the local row is read; the name is
   * filled in afterwards.
   */
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo, { then: () => this.FetchtLocalUserInfo() })
  UserName = ''
  Fault = ''

  FetchtLocalUserInfo() {
    // Fills an empty field and no other: if “Ana” was typed while the row was still loading, “Ana”
    // stays. Without a row, chosenName gets undefined.
    this.UserName ||= chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
  }

  Type(event: InputEvent) {
    this.UserName = (event.currentTarget as HTMLInputElement).value
    this.Fault = ''
  }

  SaveNameOfUser() {
    // Spaces at the ends don't count: “ Ana ” is saved as “Ana”, and a field with nothing but
    // spaces becomes empty and gets the first message.
    const UserName = this.UserName.trim(),
      sign = refusedSign(UserName)
    if (!UserName) this.Fault = say('Escreva o seu nome.', 'Please type your name.')
    else if (sign) this.Fault = say(`Um nome não pode ter «${sign}».`, `A name can’t contain “${sign}”.`)
    else
      return this.busy(async () => {
        // This is the imported endpoint, not the method of the same name, which could be reached
        // through this alone.
        const { Success } = await SaveNameOfUser({ UserName })
        // A refused name stays in the field to be corrected, and the local row keeps the old one.
        if (!Success) {
          this.Fault = say('Este nome não pode ser usado. Escreva outro.', 'This name can’t be used. Please type another one.')
          return
        }
        // Comes after the back end's yes, so the phone doesn't greet anyone by a name that was
        // refused. The next screen waits for this write.
        await keepSaved(() => execute(sql`update LocalUserInfo set UserProfile_UserName = ${UserName}`))
        await this.go('FirstPinConfiguration')
      })
  }
}

export default screen(record({}), Step1_UserName_V2, ({ UserName, Fault, Type, SaveNameOfUser }) => (
  <Layout header={<Header start={<MenuIcon />} />} footer={<StepFoot>{say('Continuar', 'Continue')}</StepFoot>}>
    <NavigationLog Page="Step1_UserName" IsLoggedInArea={false} />
    <Step
      title={say('Como lhe podemos chamar?', 'What shall we call you?')}
      text={say('É assim que a app lhe diz olá.', 'It’s how the app says hello.')}
      onSubmit={SaveNameOfUser}>
      <TextField
        name="name"
        label={say('Nome', 'Name')}
        autocomplete="given-name"
        autocapitalize="words"
        enterkeyhint="next"
        maxLength={40}
        value={UserName}
        error={Fault}
        onInput={Type}
      />
    </Step>
  </Layout>
))
