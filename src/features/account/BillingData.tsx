/*
 * Edits the details that are printed on invoices. What the user types is kept in Draft, apart from
 * the answer of the back end, and the form shows the two laid over each other. A Portuguese tax
 * number is also checked with the back end while typing, which only adds a tick and doesn't hold
 * up saving. Saving reads the details afresh, lays Draft over them and sends the whole record.
 * Leaving with unsaved changes asks first.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { checkNIF, GetBillingData, SaveBillingData } from '../../contracts/endpoints/account'
import { BillingData_Rec } from '../../contracts/records/Velmora_Accounts_CS'
import { isTaxNumber } from '../../contracts/taxNumber'
import { DataStructure_UserPreferencesRec, UserPreferences } from '../../localdb/documents'
import { NavigationLog } from '../../logging/NavigationLog'
import { boolean, type Of, record, say, screen, Source } from '../../runtime'
import { digits, emailFault, postalCode, taxNumberFault, wholeAddresses } from '../../services/forms'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { TextField } from '../../ui/fields'
import { Foot } from '../../ui/Foot'
import { FormField, showFirstFault } from '../../ui/FormField'
import { Header } from '../../ui/Header'
import { CheckIcon } from '../../ui/icons'
import { Lead } from '../../ui/Lead'
import { SearchSelect } from '../../ui/SearchSelect'
import { whenRead } from '../../ui/states'
import { AccountScreen, mayDrop } from './AccountScreen'
import css from './forms.module.css'
import { countries } from './countries'

const Inputs = record({ IsFromHomepage: boolean() })

type Billing = Of<typeof BillingData_Rec>

class BillingData extends AccountScreen<Of<typeof Inputs>> {
  /**
   * Once the details are read, CheckNIF runs, so a number that was already stored gets its tick
   * without being typed again.
   */
  GetBillingData = new Source<Billing>(this, BillingData_Rec(), async () => (await GetBillingData()).BillingData, {
    then: () => this.CheckNIF(),
  })
  /**
   * Needed only for the success sheet, which says 'electronic invoice' or just 'invoice'.
   */
  UserPreferences = new Source(this, DataStructure_UserPreferencesRec(), UserPreferences.read)

  /** What somebody has typed. The rest stays as it comes, from another phone perhaps. */
  Draft: Partial<Billing> = {}
  /** The number that the back end has found valid. */
  ValidNIF = ''
  /**
   * Turns true at the first attempt to save and stays so. It goes to the fields that can have a
   * fault, along with the fault itself.
   */
  IsChecked = false
  isShowPopupSuccess = false

  /**
   * Draft comes second, so a typed value wins over the stored one, even when the field was
   * emptied. Built anew at each reading, so changing the result doesn't change either source.
   */
  get BillingData(): Billing {
    return { ...this.GetBillingData.answer, ...this.Draft }
  }
  get IsPortuguese() {
    return this.BillingData.CountryCode === 'PRT'
  }
  /**
   * Says whether the number on show is the one that the back end confirmed, and not merely how
   * long it is. Editing a digit takes the tick away at once, as the two no longer match.
   */
  get NifHasNineChars() {
    return this.IsPortuguese && this.ValidNIF !== '' && this.ValidNIF === this.BillingData.NIF
  }

  /**
   * Each entry is an empty text when its field is fine. All three fields may be left empty. The
   * tax number and postcode rules hold for Portugal only, where a full postcode has 8 characters:
   * '1234-567' is 7 digits and a hyphen.
   */
  get Faults() {
    const { NIF, Email, PostalCode } = this.BillingData
    return {
      NIF: this.IsPortuguese && NIF ? taxNumberFault(NIF) : '',
      Email: Email && emailFault(Email),
      PostalCode: !this.IsPortuguese || !PostalCode || PostalCode.length === 8 ? '' : say('São 7 algarismos.', 'It has 7 digits.'),
    }
  }

  /**
   * Registers the same handler that the header's arrow uses, so neither way out skips the question
   * about unsaved changes.
   */
  OnInitialize() {
    this.onBack(this.OnAndroidBack)
  }
  async OnAndroidBack() {
    // Compares values and not just whether Draft has entries: somebody who changed a name and then
    // typed the old one again isn't asked.
    if (await mayDrop(this.Draft, this.GetBillingData.answer))
      await this.backTo('AccountManagement', { IsFromHome: this.inputs.IsFromHomepage })
  }

  Change(change: Partial<Billing>) {
    // Makes a new object and adds to what was typed before, so a change in one field keeps those
    // in the others.
    this.Draft = { ...this.Draft, ...change }
  }

  NIFOnChange({ Value }: { Value: string }) {
    this.Change({ NIF: Value })
    // Change has already run, so CheckNIF sees the number with the latest keystroke.
    return this.CheckNIF()
  }

  /** An answer counts for the number that it was asked about, however late it comes. */
  async CheckNIF(): Promise<void> {
    // Read once, before the wait. The answer is stored with this number, even if the field holds
    // another by then.
    const { NIF } = this.BillingData
    // Asks only for a Portuguese number that passes isTaxNumber, so half-typed ones cause no
    // calls. One that was just confirmed isn't asked about again.
    if (!this.IsPortuguese || !isTaxNumber(NIF) || NIF === this.ValidNIF) return
    const { pValid } = await checkNIF({ pNIF: NIF })
    // 0 is the answer that means valid. On any other the tick just stays away: there is no
    // message, and SaveBillingData doesn't look at ValidNIF.
    if (pValid === 0) this.ValidNIF = NIF
  }

  SelectOnItemChange({ Value }: { Value: string }) {
    // Another country empties the postcode, since its form and input mask depend on the country.
    // Picking the same country again does nothing, so the postcode is kept.
    if (Value !== this.BillingData.CountryCode) this.Change({ CountryCode: Value, PostalCode: '' })
  }

  SaveBillingData() {
    // Set before the faults are looked at, so that the fields know of the attempt even when it
    // ends on the next line.
    this.IsChecked = true
    // Stops before any call to the back end and leads to the first field with a fault.
    if (Object.values(this.Faults).some(Boolean)) return showFirstFault()
    return this.busy(async () => {
      // All of them are saved together: what another phone has changed since this screen opened has to be among them.
      this.GetBillingData.answer = (await GetBillingData()).BillingData
      // Has to be read after the fresh answer is in place. If another phone changed City and only
      // Name was typed here, the record sent holds the new City and the typed Name.
      const { BillingData } = this
      const { Success, ErrorMessage } = await SaveBillingData({ BillingData })
      // Draft isn't cleared, so everything typed is still in the form for another attempt.
      if (!Success) return SnackBar(ErrorMessage)
      // The saved record becomes the known one before Draft is emptied. The other way round, the
      // form would fall back to the values from before.
      this.GetBillingData.answer = BillingData
      this.Draft = {}
      this.isShowPopupSuccess = true
    })
  }

  PopUp_close() {
    this.isShowPopupSuccess = false
  }
}

const skeleton = (
  <EasyPlaceholder count={5}>
    <TextField name="" label="Morada" value="Rua das Flores" />
  </EasyPlaceholder>
)

export default screen(Inputs, BillingData, page => {
  // Change is taken off the page and called on its own below, so it relies on the screen's methods
  // being bound to their instance.
  const { BillingData: data, Faults, IsChecked, IsPortuguese, Change } = page
  // Groups the digits for the success sheet only: '123456789' becomes '123 456 789'. The lookahead
  // wants another digit after each group, so no space is added at the end. Foreign numbers stay as
  // typed.
  const number = IsPortuguese ? data.NIF.replace(/\d{3}(?=\d)/g, '$& ') : data.NIF
  const invoice = page.UserPreferences.answer.IsElectronicInvoiceOn
    ? say('fatura eletrónica', 'electronic invoice')
    : say('fatura', 'invoice')
  // The save button is missing when the details couldn't be read and disabled until they are
  // ready, so nobody saves from a form that was never filled.
  return (
    <Layout
      header={<Header title={say('Dados de faturação', 'Billing details')} start={<MenuIconBack BackEvent={page.OnAndroidBack} />} />}
      footer={
        page.GetBillingData.status !== 'failed' && (
          <Foot>
            <Button disabled={!page.GetBillingData.isReady} onClick={page.SaveBillingData}>
              {say('Guardar', 'Save')}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page="BillingData" />
      <div class={css.form}>
        <Lead title={say('A fatura sai com estes dados', 'These details go on your invoices')} picture="/art/account/invoice.svg" />
        {whenRead(page.GetBillingData, skeleton, () => (
          <>
            <div class={css.number}>
              <FormField
                name="NIF"
                label={say('NIF', 'Tax number (NIF)')}
                inputMode={IsPortuguese ? 'numeric' : 'text'}
                autocomplete="off"
                mask={IsPortuguese ? digits(9) : undefined}
                maxLength={IsPortuguese ? undefined : 20}
                value={data.NIF}
                fault={Faults.NIF}
                isChecked={IsChecked}
                OnChange={page.NIFOnChange}
                end={
                  page.NifHasNineChars && (
                    <span class={css.valid} role="img" aria-label={say('NIF válido', 'Valid tax number')}>
                      <CheckIcon size={18} />
                    </span>
                  )
                }
              />
            </div>
            <FormField
              name="Name"
              label={say('Nome', 'Name')}
              autocomplete="name"
              autocapitalize="words"
              maxLength={255}
              value={data.Name}
              OnChange={({ Value }) => Change({ Name: Value })}
            />
            <FormField
              name="Email"
              label="E-mail"
              type="text"
              inputMode="email"
              autocomplete="email"
              autocapitalize="off"
              spellcheck={false}
              autoCorrect="off"
              suggestions={wholeAddresses(data.Email)}
              value={data.Email}
              fault={Faults.Email}
              isChecked={IsChecked}
              OnChange={({ Value }) => Change({ Email: Value })}
            />
            <FormField
              name="Address"
              label={say('Morada', 'Address')}
              autocomplete="street-address"
              maxLength={255}
              value={data.Address}
              OnChange={({ Value }) => Change({ Address: Value })}
            />
            <div class={css.pair}>
              <FormField
                name="PostalCode"
                label={say('Código postal', 'Postcode')}
                autocomplete="postal-code"
                inputMode={IsPortuguese ? 'numeric' : 'text'}
                mask={IsPortuguese ? postalCode : undefined}
                maxLength={IsPortuguese ? undefined : 12}
                value={data.PostalCode}
                fault={Faults.PostalCode}
                isChecked={IsChecked}
                OnChange={({ Value }) => Change({ PostalCode: Value })}
              />
              <FormField
                name="City"
                label={say('Localidade', 'Town')}
                autocomplete="address-level2"
                maxLength={100}
                value={data.City}
                OnChange={({ Value }) => Change({ City: Value })}
              />
            </div>
            <SearchSelect
              name="DropdownCountry"
              label={say('País', 'Country')}
              options={countries()}
              value={data.CountryCode}
              OnSelect={page.SelectOnItemChange}
            />
          </>
        ))}
      </div>
      <ConfirmSheet
        isOpen={page.isShowPopupSuccess}
        OnClose={page.PopUp_close}
        picture="/art/account/invoice.svg"
        title={say('Dados guardados', 'Details saved')}
        text={
          data.NIF
            ? say(`A próxima ${invoice} já sai com o NIF ${number}.`, `Your next ${invoice} will show the tax number ${number}.`)
            : say(`A próxima ${invoice} já sai com eles.`, `Your next ${invoice} will show them.`)
        }
        footer={<Button onClick={page.PopUp_close}>{say('Concluir', 'Done')}</Button>}
      />
    </Layout>
  )
})
