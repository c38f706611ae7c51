/*
 * Shows a cardholder's account details and lets them be changed on the same screen. Draft alone
 * decides between the two: undefined means showing, and an object, even an empty one, means
 * editing. The fields write into Draft, Account lays it over the row from the local database, and
 * both the checks and the saving read Account. The identity document's number takes a path of its
 * own, from the server and DocIdTyped. Saving first brings the data up to date, then sends the
 * whole record, and writes it to the local tables only when the server has accepted it.
 */
import { Arrival } from '../../app/frames/Arrival'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { PersonalDataItemExtended } from '../../blocks/PersonalDataItemExtended'
import { AccountInfo_MSRec, GetDocId, Update_AccountInfo_MDM } from '../../contracts/endpoints/account'
import { LocalAccountInfo } from '../../localdb/entities'
import { sql } from '../../localdb/query'
import { GetLocalUserInfo } from '../../localdb/settings'
import { execute, transaction } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { copyText } from '../../platform/browser'
import { boolean, type Of, record, say, screen, Source, today } from '../../runtime'
import { digits, emailFault, postalCode, telephone, telephoneFault, wholeAddresses } from '../../services/forms'
import { failureText, SnackBar } from '../../services/messages'
import { GetLocalAccountInfo } from '../../services/queries'
import { keepSaved, syncInTime, TriggerOfflineDataSync } from '../../sync/run'
import { Button, IconButton } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { readOn } from '../../ui/focus'
import { Foot } from '../../ui/Foot'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { FormField, showFirstFault } from '../../ui/FormField'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { EditIcon } from '../../ui/icons'
import { CopyIcon } from '../../ui/moreIcons'
import { RedCard } from '../../ui/RedCard'
import { Select } from '../../ui/Select'
import { AccountScreen, mayDrop } from './AccountScreen'
import { Breakable, Digits } from '../../ui/Words'
import css from './forms.module.css'
import { GenderType_Get, isUnderage } from './rules'

const Inputs = record({ FromAccountManagement: boolean(), IsFromHome: boolean() })

type Account = Of<typeof LocalAccountInfo>

/**
 * The value is what the account holds in Sex, the same in both languages; only the label changes.
 * So the shown label can be found by comparing values.
 */
const OptionsGender = () => [
  { value: 'Feminino', label: say('Feminino', 'Female') },
  { value: 'Masculino', label: say('Masculino', 'Male') },
]

class AccountDetails extends AccountScreen<Of<typeof Inputs>> {
  GetLocalAccountInfo = new Source(this, [], GetLocalAccountInfo)
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  /**
   * Until an answer comes, IsSuccess is false, so an empty number isn't taken for a known one. The
   * page words a failure itself, beside the label and when saving.
   */
  GetDocId = new Source(this, GetDocId.outputs({ IsSuccess: false }), () => GetDocId(), { failsQuietly: true })

  /** What somebody has changed; nothing while the data are only shown. The rest stays as it comes, from another phone perhaps. */
  Draft?: Partial<Account> = undefined
  /** The document's number as somebody typed it. */
  DocIdTyped?: string = undefined
  /**
   * Set by the first attempt to save and taken back by Edit. The fields get it together with their
   * faults.
   */
  IsChecked = false
  isOpenPopUpUnderage = false

  get Known() {
    // Without a row this is still a record, made from nothing, so it can't tell whether the data
    // have come. AreMissing looks at the length of the answer for that.
    return LocalAccountInfo(this.GetLocalAccountInfo.answer[0]?.LocalAccountInfo)
  }
  get Account() {
    // Draft comes last and wins. With { City: 'Faro' } in it, a new e-mail that a sync brings
    // still shows through, while the town stays Faro.
    return LocalAccountInfo({ ...this.Known, ...this.Draft })
  }
  /** On a new phone they may not have come yet. Whoever changed one of them then would overwrite the others with nothing. */
  get AreMissing() {
    // An answer that is still being read is empty too; without isReady the page would say for a
    // moment that the data are missing.
    return this.GetLocalAccountInfo.isReady && !this.GetLocalAccountInfo.answer.length
  }
  get CardNumber() {
    // Without the empty string, String would turn a missing number into the word 'undefined'.
    return String(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.CardNumber ?? '')
  }

  /** The number that signs them in, where it isn't the one on which they are reached: it stays as it was. */
  get SignInNumber() {
    const number = this.GetLocalUserInfo.answer[0]?.LocalUserInfo.PhoneNumber ?? ''
    // Empty means that there is nothing to tell: both numbers are the same, or no sign-in number
    // is known. The comparison takes in what is in Draft.
    return number === this.Account.MobilePhoneNumber ? '' : number
  }

  get IsDocIdKnown() {
    // Both are needed: an answer can arrive and still say that it has no success to report.
    return this.GetDocId.status === 'fetched' && this.GetDocId.answer.IsSuccess
  }
  get DocId() {
    // A field that somebody has emptied holds '', which ?? keeps; with || the server's number
    // would jump back into it.
    return this.DocIdTyped ?? this.GetDocId.answer.Doc_Id
  }

  get Faults() {
    // An empty text means no fault, and AccountInfoSave counts on that. The mobile number must be
    // there, while telephone and postcode may be empty. A postcode has 8 characters, its 7 digits
    // and the sign between them, so '1000-20' with its 7 characters is refused.
    const { Email, MobilePhoneNumber, PhoneNumber, PostalCode } = this.Account
    return {
      Email: emailFault(Email),
      MobilePhoneNumber: MobilePhoneNumber
        ? telephoneFault(MobilePhoneNumber)
        : say('Escreva o seu número de telemóvel.', 'Please type your mobile number.'),
      PhoneNumber: PhoneNumber && telephoneFault(PhoneNumber),
      PostalCode: PostalCode && PostalCode.length < 8 ? say('São 7 algarismos.', 'It has 7 digits.') : '',
    }
  }

  OnInitialize() {
    // The back button in the header calls the same method, so both ways of leaving ask about
    // unsaved changes.
    this.onBack(this.OnAndroidBack)
  }
  async OnAndroidBack() {
    // The document's number isn't part of Known, so it is added to both sides under one name. When
    // nothing was typed, both hold the server's number and count as unchanged.
    const { Doc_Id: DocId } = this.GetDocId.answer
    if (await mayDrop({ ...this.Draft, DocId: this.DocId }, { ...this.Known, DocId }))
      await this.backTo('AccountManagement', { IsFromHome: this.inputs.IsFromHome })
  }

  LayoutOnSyncComplete() {
    // Reads the row again after a sync. What has been typed lies in Draft and survives it.
    return this.GetLocalAccountInfo.refresh()
  }

  AccountdataSwitchMode() {
    // The same button edits and saves. This test stands first so that a minor who is already
    // editing can save without being asked again; an empty Draft counts as editing too.
    if (this.Draft) return this.AccountInfoSave()
    if (isUnderage(this.Account.DateOfBirth, today())) return this.TogglePopUpUnderage(true)
    this.Edit()
  }

  /** Another phone may have changed them. */
  Edit() {
    // Nobody waits for this sync, so the form opens at once. What it brings appears in the fields
    // that haven't been touched.
    TriggerOfflineDataSync('AccountInfo')
    this.TogglePopUpUnderage(false)
    this.IsChecked = false
    // Otherwise a number typed in an earlier round would hide what the server says now.
    this.DocIdTyped = undefined
    this.Draft = {}
  }

  TogglePopUpUnderage(isOpen: boolean) {
    this.isOpenPopUpUnderage = isOpen
  }

  Change(change: Partial<Account>) {
    // Without a Draft this would begin one, and the editing with it. The form that calls it is
    // drawn only while there is one.
    this.Draft = { ...this.Draft, ...change }
  }
  ChangeDocId({ Value }: { Value: string }) {
    // Kept out of Draft because the number comes from GetDocId and not from the local account row.
    this.DocIdTyped = Value
  }

  AccountInfoSave() {
    // Set before the faults are looked at, so that the fields may show them when the saving stops
    // here. Nothing is sent while a fault is left.
    this.IsChecked = true
    if (Object.values(this.Faults).some(Boolean)) return showFirstFault()
    return this.busy(async () => {
      // All of them are saved together: what another phone has changed meanwhile has to be among them, or nothing is sent.
      // So does the document's number: one that never came would be overwritten with nothing.
      await Promise.all([syncInTime('AccountInfo'), this.DocIdTyped || this.GetDocId.refresh()])
      // The sync writes to the local database, and this source has to read it again: Account below
      // is built from its answer.
      await this.GetLocalAccountInfo.refresh()
      // A typed number is enough by itself, even when the server's never came. An untouched or
      // emptied field needs the known one. Stopping here leaves Draft alone, so nothing typed is
      // lost.
      if (!this.DocIdTyped && !this.IsDocIdKnown)
        return SnackBar(`${say('Ainda não foi guardado.', 'Not saved yet.')} ${failureText(this.GetDocId.failure)}`)
      // Read once, after the refresh, so that the row stored later is the very one that was sent.
      // The e-mails are compared now because after the local write Known already holds the new
      // one.
      const account = this.Account,
        { DocId } = this,
        isMailNew = account.Email !== this.Known.Email
      // The server's record takes the account number and the household as text and the gender in
      // the form that GenderType_Get gives. These keys follow the spread and so replace the
      // account's own.
      const AccountInfo = AccountInfo_MSRec({
        ...account,
        AccountNumber: String(account.AccountNumber),
        FamilySize: String(account.FamilySize),
        Sex: GenderType_Get(account.Sex),
        DocId,
      })
      const { Success, ErrorMessage } = await Update_AccountInfo_MDM({ AccountInfo })
      // A refusal ends here: the local tables keep the old data, and the form stays open with
      // everything typed.
      if (!Success) return SnackBar(ErrorMessage)
      await keepSaved(() =>
        transaction(() => {
          void LocalAccountInfo.createOrUpdate(account)
          void execute(sql`update LocalUserInfo set UserProfile_Email = ${account.Email}, UserProfile_PostalCode = ${account.PostalCode}`)
        }),
      )
      // Read before Draft goes, or the old details would show again for a moment.
      await this.GetLocalAccountInfo.refresh()
      // The number just sent becomes the known one without another request. OnAndroidBack then
      // finds both sides alike.
      this.GetDocId.answer = { Doc_Id: DocId, IsSuccess: true }
      this.Draft = undefined
      // It begins with a full stop because it continues the sentence below, and is added only when
      // the e-mail has changed.
      const billing = say('. Os dados de faturação têm um e-mail à parte.', '. Your billing details have an e-mail address of their own.')
      SnackBar(say('Os seus dados estão guardados', 'Your details are saved') + (isMailNew ? billing : ''))
    })
  }

  async CopyToClipboard(Text: string) {
    if (await copyText(Text)) SnackBar(say('Número de cartão copiado para a área de transferência', 'Card number copied to the clipboard'))
    else SnackBar(say('O telemóvel não deixou copiar o número.', 'Your phone didn’t let us copy the number.'))
  }
}

/** The data as they stand. */
function shown(page: AccountDetails) {
  // This also serves as the skeleton while no data have come, so every value here has to bear
  // being empty. Draft is undefined while the data are shown, so Account is then simply the known
  // row.
  const { Email, MobilePhoneNumber, PhoneNumber, AccountAddress, PostalCode, City, Sex, FamilySize } = page.Account
  return (
    <div>
      <Group title={say('Contactos', 'Contact')}>
        <PersonalDataItemExtended label="E-mail" value={Email && <Breakable>{Email}</Breakable>} />
        <PersonalDataItemExtended label={say('Telemóvel', 'Mobile phone')} value={telephone(MobilePhoneNumber)} />
        <PersonalDataItemExtended label={say('Telefone', 'Telephone')} value={telephone(PhoneNumber)} />
      </Group>
      {page.SignInNumber && (
        <div class={css.between}>
          <Callout>
            {say('Para entrar na app noutro telemóvel, o número continua a ser ', 'To sign in on another phone, your number is still ')}
            <b>{telephone(page.SignInNumber)}</b>.
          </Callout>
        </div>
      )}
      <Group title={say('Onde mora', 'Where you live')}>
        <PersonalDataItemExtended label={say('Morada', 'Address')} value={AccountAddress} />
        <PersonalDataItemExtended label={say('Código postal e localidade', 'Postcode and town')} value={`${PostalCode} ${City}`.trim()} />
      </Group>
      <Group title={say('Sobre si', 'About you')}>
        <PersonalDataItemExtended
          label={say('BI/Cartão de Cidadão', 'Identity card')}
          value={
            page.IsDocIdKnown ? (
              page.DocId
            ) : page.GetDocId.status === 'fetching' ? (
              <EasyPlaceholder>
                <b>00000000</b>
              </EasyPlaceholder>
            ) : (
              say('De momento não está disponível', 'Not available right now')
            )
          }
        />
        <PersonalDataItemExtended label={say('Género', 'Gender')} value={OptionsGender().find(({ value }) => value === Sex)?.label} />
        <PersonalDataItemExtended label={say('Agregado familiar', 'Household')} value={FamilySize ? String(FamilySize) : ''} />
      </Group>
    </div>
  )
}

/**
 * Telephone numbers are shown with their mask but kept as bare digits, at most 15. An emptied
 * household becomes Number(''), which is 0, and 0 is shown as an empty field again.
 */
function form(page: AccountDetails) {
  // Change is called without its page, as is page.ChangeDocId further down, so both must be bound
  // to it, or this would be lost.
  const { Account: account, Faults, IsChecked, Change } = page
  return (
    <>
      <p ref={readOn} class="spoken">
        {say('Já pode alterar os seus dados', 'You can change your details now')}
      </p>
      <section class={css.part}>
        <h2>{say('Contactos', 'Contact')}</h2>
        <FormField
          name="AccountEmail"
          label="E-mail"
          inputMode="email"
          autocomplete="email"
          autocapitalize="off"
          spellcheck={false}
          autoCorrect="off"
          suggestions={wholeAddresses(account.Email)}
          value={account.Email}
          fault={Faults.Email}
          isChecked={IsChecked}
          OnChange={({ Value }) => Change({ Email: Value })}
        />
        <FormField
          name="AccountMobilePhoneNumber"
          label={say('Telemóvel', 'Mobile phone')}
          type="tel"
          autocomplete="tel-national"
          mask={telephone}
          value={telephone(account.MobilePhoneNumber)}
          fault={Faults.MobilePhoneNumber}
          isChecked={IsChecked}
          OnChange={({ Value }) => Change({ MobilePhoneNumber: digits(15)(Value) })}
        />
        <FormField
          name="AccountPhoneNumber"
          label={say('Telefone', 'Telephone')}
          type="tel"
          autocomplete="off"
          mask={telephone}
          value={telephone(account.PhoneNumber)}
          fault={Faults.PhoneNumber}
          isChecked={IsChecked}
          OnChange={({ Value }) => Change({ PhoneNumber: digits(15)(Value) })}
        />
      </section>
      <section class={css.part}>
        <h2>{say('Onde mora', 'Where you live')}</h2>
        <FormField
          name="AccountAddress"
          label={say('Morada', 'Address')}
          placeholder={say('Morada', 'Address')}
          autocomplete="street-address"
          maxLength={255}
          value={account.AccountAddress}
          OnChange={({ Value }) => Change({ AccountAddress: Value })}
        />
        <div class={css.pair}>
          <FormField
            name="AccountPostalCode"
            label={say('Código postal', 'Postcode')}
            inputMode="numeric"
            autocomplete="postal-code"
            mask={postalCode}
            value={account.PostalCode}
            fault={Faults.PostalCode}
            isChecked={IsChecked}
            OnChange={({ Value }) => Change({ PostalCode: Value })}
          />
          <FormField
            name="AccountCity"
            label={say('Localidade', 'Town')}
            autocomplete="address-level2"
            maxLength={100}
            value={account.City}
            OnChange={({ Value }) => Change({ City: Value })}
          />
        </div>
      </section>
      <section class={css.part}>
        <h2>{say('Sobre si', 'About you')}</h2>
        <FormField
          name="DocId2"
          label={say('BI/Cartão de Cidadão', 'Identity card')}
          placeholder={say('BI/Cartão de Cidadão', 'Identity card')}
          inputMode="numeric"
          autocomplete="off"
          mask={digits(9)}
          value={page.DocId}
          OnChange={page.ChangeDocId}
        />
        <Select
          name="DropdownSex"
          label={say('Género', 'Gender')}
          placeholder={say('Escolher', 'Choose')}
          options={OptionsGender()}
          value={account.Sex}
          OnSelect={({ Value }) => Change({ Sex: Value })}
        />
        <FormField
          name="AccountFamilySize"
          label={say('Agregado familiar', 'Household')}
          placeholder={say('Agregado Familiar (opcional)', 'Household (optional)')}
          inputMode="numeric"
          autocomplete="off"
          mask={digits(2)}
          value={account.FamilySize ? String(account.FamilySize) : ''}
          OnChange={({ Value }) => Change({ FamilySize: Number(Value) })}
        />
      </section>
    </>
  )
}

/**
 * The body has three states: while the row is being read neither part is drawn, without a row
 * Arrival takes the place, and with one come the card and the details. The footer is gone while
 * data are missing, so nobody can begin to edit what hasn't come, and its button is disabled until
 * the row has been read. In the sheet for minors, Continue calls Edit, which closes the sheet
 * itself.
 */
export default screen(Inputs, AccountDetails, page => {
  // Compared with undefined because the Draft that Edit sets is empty at first and already means
  // editing.
  const isEditing = page.Draft !== undefined
  return (
    <Layout
      header={<Header title={say('Dados da conta', 'Account details')} start={<MenuIconBack BackEvent={page.OnAndroidBack} />} />}
      OnSyncComplete={page.LayoutOnSyncComplete}
      footer={
        !page.AreMissing && (
          <Foot>
            <Button look={isEditing ? 'main' : 'soft'} disabled={!page.GetLocalAccountInfo.isReady} onClick={page.AccountdataSwitchMode}>
              {isEditing ? (
                say('Guardar', 'Save')
              ) : (
                <>
                  <EditIcon size={20} />
                  {say('Editar', 'Edit')}
                </>
              )}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page="AccountDetails" />
      {page.AreMissing && (
        <Arrival
          tags={['AccountInfo']}
          picture="/art/help/leaflets.svg"
          title={say('Os seus dados ainda não chegaram', 'Your details haven’t arrived yet')}
          skeleton={<EasyPlaceholder>{shown(page)}</EasyPlaceholder>}
          OnArrival={page.LayoutOnSyncComplete}
        />
      )}
      {page.GetLocalAccountInfo.answer.length > 0 && (
        <div class={css.form}>
          <RedCard class={css.card}>
            <p>
              <small>{say('Número de cartão', 'Card number')}</small>
              <Digits>{page.CardNumber}</Digits>
            </p>
            <IconButton label={say('Copiar número de cartão', 'Copy card number')} onClick={() => page.CopyToClipboard(page.CardNumber)}>
              <CopyIcon size={22} />
            </IconButton>
          </RedCard>
          {isEditing ? form(page) : shown(page)}
        </div>
      )}
      <ConfirmSheet
        isOpen={page.isOpenPopUpUnderage}
        OnClose={() => page.TogglePopUpUnderage(false)}
        picture="/art/help/lock.svg"
        title={say('Ainda não tem 18\u00A0anos?', 'Not 18 yet?')}
        text={say('Mude estes dados com um adulto que cuide de si.', 'Change these details together with an adult who looks after you.')}
        footer={
          <>
            <Button onClick={page.Edit}>{say('Continuar', 'Continue')}</Button>
            <Button look="plain" onClick={() => page.TogglePopUpUnderage(false)}>
              {say('Agora não', 'Not now')}
            </Button>
          </>
        }
      />
    </Layout>
  )
})
