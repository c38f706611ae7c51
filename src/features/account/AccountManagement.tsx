/*
 * Shows the account page with its settings and leads to the screens behind its rows. Each Source
 * holds an answer that the page draws from. Preferences and location must be ready before the rows
 * appear, while the name, cards and biometric label may come later. The switches for invoices,
 * coupons and the PIN go through the back end, and their new state is drawn from what it returns.
 * Location and biometrics depend on this phone and are read again after a change. Two sheets
 * confirm a success, and a visitor who came for one setting is sent back on closing the first.
 */
import { ProtectWithBiometrics } from '../../app/biometrics'
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { themeName, type Theme } from '../../app/theme'
import { MaisLink3 } from '../../blocks/MaisLink3'
import * as server from '../../contracts/endpoints/account'
import { Send_GeoLocationLM } from '../../contracts/endpoints/app'
import { AccountPayment } from '../../contracts/endpoints/payments'
import {
  DataStructure_DevicePreferencesRec,
  DataStructure_UserPreferencesRec,
  DevicePreferences,
  UserPreferences,
} from '../../localdb/documents'
import { Set_LocationAuthorized } from '../../localdb/preferences'
import { GetLocalUserInfo } from '../../localdb/settings'
import { switchToLocationSettings, switchToNotificationSettings } from '../../logging/diagnostics'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { BiometricType, biometricType } from '../../platform/biometrics'
import { permissionState, withdrawn } from '../../platform/permissions'
import { boolean, type InputsOf, type Of, record, say, screen, type ScreenName, Source, Velmora } from '../../runtime'
import { chosenName } from '../../services/app'
import { findNetwork } from '../../services/connection'
import { CheckLocationPermissions } from '../../services/device'
import { SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { Switch } from '../../ui/fields'
import { Group } from '../../ui/Group'
import { BellIcon, CardIcon, EditIcon, FaceIcon, FingerprintIcon, NextIcon, StoreIcon, TicketIcon, UserIcon } from '../../ui/icons'
import { KeyIcon, LockIcon, MailIcon, MobileIcon, ReceiptIcon } from '../../ui/moreIcons'
import { RedCard } from '../../ui/RedCard'
import css from './AccountManagement.module.css'
import { AccountScreen } from './AccountScreen'
import { Avatar } from './Avatar'
import { changeSetting } from './changeSetting'
import { ElectronicInvoice } from './ElectronicInvoice'
import { GlobeIcon, PrinterIcon, ThemeIcon } from './icons'
import { PhoneSetting } from './PhoneSetting'

const Page = 'AccountManagement'
const Log = logOf(Page)

/**
 * The flags tell where the visitor came from. IsFromHome is handed on to the account and billing
 * screens, and the next two together make up IsForOneSetting.
 */
const Inputs = record({
  IsFromHome: boolean(),
  /** These two come for the invoice or the coupons by e-mail, and want to be back afterwards. */
  IsFromBrvLabs: boolean(),
  IsFromSaveThePlanet: boolean(),
  ComesFromZovoSmartStore: boolean(),
})

class AccountManagement extends AccountScreen<Of<typeof Inputs>> {
  /**
   * Starts as an empty list, so whoever reads the first row has to allow for there being none.
   */
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  /**
   * The record given here is only a starting value. Its switches say nothing about the real
   * settings until the read is done, which is why IsKnown waits for it.
   */
  UserPreferences = new Source(this, DataStructure_UserPreferencesRec(), UserPreferences.read)
  DevicePreferences = new Source(this, DataStructure_DevicePreferencesRec(), DevicePreferences.read)
  /**
   * Only 'granted' counts as on. Every other state, including one in which the phone would still
   * ask, shows the switch as off.
   */
  IsLocationOn = new Source(this, false, async () => (await permissionState('geolocation')) === 'granted')
  /**
   * Starts at none, so HasBiometrics is false until the phone has answered. BiometricLabel is tied
   * to this source through its after option, because its reader uses the answer found here.
   */
  BiometricType = new Source<BiometricType>(this, BiometricType.none, biometricType)
  /** What the phone calls its way to recognise its owner. */
  BiometricLabel = new Source(
    this,
    '',
    async () =>
      this.HasBiometrics
        ? (await server.GetBiometric_Types({ CheckBiometricType_BiometricType: this.BiometricType.answer }))
            .Out_GetBiometricType_Record_BiometricType_Label
        : '',
    { after: this.BiometricType, failsQuietly: true },
  )
  /**
   * May fail without a message, since the page works without it: the payments row then just leaves
   * out its 'No cards' note and leads to the payment settings.
   */
  GetPaymentMethods = new Source(this, AccountPayment.GetPaymentMethods.outputs(), () => AccountPayment.GetPaymentMethods(), {
    failsQuietly: true,
  })

  /**
   * Opens the sheet that asks before the electronic invoice is turned on. Turning it off doesn't
   * pass through here.
   */
  IsShowPopUpElectronicInvoiceConfirm = false
  /**
   * Opens the sheet for a finished invoice or coupon change, and Succeeded picks its picture and
   * text. The two are set together, so a new use of this sheet has to set both.
   */
  IsOpenPopUpSuccess = false
  /** What it says was turned on, also while it closes. */
  Succeeded: 'invoice' | 'coupons' = 'invoice'
  /**
   * Kept apart from IsOpenPopUpSuccess because closing this sheet never leaves the page, whereas
   * closing the other one may.
   */
  IsOpenPopUpSuccessTouchId = false

  /**
   * Before the user info is read, or when it has no rows, chosenName gets undefined. Where the
   * result is empty, the card at the top shows 'Your profile' instead.
   */
  get FormProfileName() {
    return chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
  }
  get HasBiometrics() {
    return this.BiometricType.answer !== BiometricType.none
  }
  /**
   * Decides three things: whether the page scrolls to the invoices, whether turning on coupons by
   * e-mail gets a success sheet, and whether closing that sheet goes back to the screen before.
   */
  get IsForOneSetting() {
    return this.inputs.IsFromBrvLabs || this.inputs.IsFromSaveThePlanet
  }

  /** No switch stands there before it is known how it stands. */
  get IsKnown() {
    // Lists just the sources that a switch can't do without. The name, the cards and the biometric
    // label have fallbacks, so a slow or failed answer there doesn't hold up the page.
    return this.UserPreferences.isReady && this.DevicePreferences.isReady && this.IsLocationOn.isReady
  }

  /** Another phone may have changed something. */
  OnReady() {
    // Nothing waits for this run. What it brings reaches the page through LayoutOnSyncComplete,
    // which the Layout gets as OnSyncComplete.
    TriggerOfflineDataSync('AccountInfo')
  }

  /**
   * Used as a ref, so it gets the element once the rows are drawn and null when they go, hence the
   * optional call. Scrolling here rather than in OnReady makes sure that the group exists, as it
   * isn't drawn before IsKnown.
   */
  ShowInvoices(group: HTMLElement | null) {
    if (this.IsForOneSetting) group?.scrollIntoView()
  }

  /**
   * Reads both again side by side, so the name and the switches follow what the sync has stored.
   * The device's own preferences and the location are left as they are.
   */
  async LayoutOnSyncComplete() {
    await Promise.all([this.GetLocalUserInfo.refresh(), this.UserPreferences.refresh()])
  }

  /** The phone's own settings may have been changed meanwhile. */
  OnResume() {
    // Covers somebody who went to the phone's location settings from this page and returns: the
    // switch then shows the permission as it is now.
    return this.IsLocationOn.refresh()
  }

  /** Logs the row that was tapped, and opens its screen. */
  LeadTo<N extends ScreenName>(Functionality: string, name: N, inputs?: InputsOf<N>) {
    // N ties the inputs to the screen's name, so a wrong input for the chosen screen fails to
    // compile. The log entry is made before the page is left.
    return this.busy(async () => {
      Log({ Functionality })
      await this.go(name, inputs)
    })
  }

  /**
   * Checks for a network first and stays here without one. The choice isn't logged, as it calls go
   * directly and not LeadTo.
   */
  async GoToBillingData() {
    if (await findNetwork()) await this.go('BillingData', { IsFromHomepage: this.inputs.IsFromHome })
  }

  /**
   * Insists on 'fetched', because the starting answer could otherwise pass for an account without
   * cards. While loading or after a failure this is false.
   */
  get HasNoCards() {
    const { status, answer } = this.GetPaymentMethods
    return status === 'fetched' && !answer.HasPaymentMethods
  }

  /** The first card is added among the cards: its settings have nothing to say yet. */
  GoToPayments() {
    // While it isn't known whether there are cards, HasNoCards is false and the tap leads to the
    // settings.
    return this.HasNoCards
      ? this.LeadTo('AppPayments', 'PaymentCardList')
      : this.LeadTo('AppPayments', 'PaymentSettings', { ComesFromAccountManagement: true })
  }

  EditPersonalCredentialsOnClick() {
    return this.go('BrevantaCredentialsEdit')
  }

  /**
   * The network check comes before LeadTo, so a tap without a connection is neither logged nor
   * followed.
   */
  async GoToSetPin() {
    if (await findNetwork()) await this.LeadTo('ChangePin', 'SetPin', { isChangeAndActivate: false, FromAccountManagement: true })
  }

  GoToNotifications() {
    Log({ Functionality: 'Notifications' })
    return switchToNotificationSettings()
  }

  AllowReceivingPosition() {
    return this.busy(async () => {
      // The tap asks for the opposite of what is shown. With the switch on, isWanted is false:
      // Send_GeoLocationLM runs, no permission is asked for, and isAllowed ends up false.
      const isWanted = !this.IsLocationOn.answer
      // Runs before withdrawn.Position is set, while the position still counts as available to the
      // app.
      if (!isWanted) await Send_GeoLocationLM()
      // The phone is asked only when turning on. If it refuses, isWanted stays true and isAllowed
      // is false, which is the one case that shows the message.
      const isAllowed = isWanted && (await CheckLocationPermissions())
      if (isWanted && !isAllowed)
        SnackBar(
          say(
            'O telemóvel não deixa a app saber onde está. Mude isso nas definições.',
            'Your phone doesn’t let the app know where you are. You can change that in its settings.',
          ),
          5000,
        )
      // Follows the wish and not the outcome: a refusal by the phone leaves this false, since the
      // user did not withdraw anything in the app.
      withdrawn.Position = !isWanted
      // Stores the outcome, so after a refusal false is kept even though the user wanted it on.
      await Set_LocationAuthorized(isAllowed)
      // Has to come last, so that the permission is asked about again after both values above are
      // set.
      await this.IsLocationOn.refresh()
    })
  }

  /** The switch shows what the back end has. Until that has answered, and when it doesn't, nothing moves. */
  RefreshSettings(name: keyof typeof server.Setting) {
    return this.busy(async () => {
      // Takes the new value from the last known answer, so the method can only flip a setting and
      // not set it to a given state.
      const IsOn = !this.UserPreferences.answer[name]
      const all = await changeSetting(name, IsOn)
      // Without an answer the preferences stay untouched, and so does the switch. No sheet opens
      // either.
      if (!all) return
      // The whole record is replaced, so changes to other settings that came along with the answer
      // show up as well.
      this.UserPreferences.answer = all
      this.Succeeded = 'coupons'
      // All three must hold. Turning IsVouchersByEmail on for a visitor from IsFromSaveThePlanet
      // gives true. Turning it off, flipping IsPrintCouponsPostTransaction or coming from
      // elsewhere gives false, and the moved switch is the only sign.
      this.IsOpenPopUpSuccess = IsOn && name === 'IsVouchersByEmail' && this.IsForOneSetting
    })
  }

  /**
   * Turning off goes straight to RefreshSettings, which flips true to false. Turning on only opens
   * the ElectronicInvoice sheet, and the switch stays off until ClosePopUpElectronicInvoice
   * receives the new preferences.
   */
  AllowElectronicInvoiceUse() {
    if (this.UserPreferences.answer.IsElectronicInvoiceOn) return this.RefreshSettings('IsElectronicInvoiceOn')
    this.IsShowPopUpElectronicInvoiceConfirm = true
  }

  /**
   * Called with the new preferences when the invoice was turned on, and with nothing when the
   * sheet was just closed. In the second case only the sheet goes away.
   */
  ClosePopUpElectronicInvoice(all?: Of<typeof DataStructure_UserPreferencesRec>) {
    this.IsShowPopUpElectronicInvoiceConfirm = false
    if (!all) return
    this.UserPreferences.answer = all
    this.Succeeded = 'invoice'
    this.IsOpenPopUpSuccess = true
  }

  /**
   * Serves both the button and the sheet's own closing, so either way somebody who came for one
   * setting is taken back.
   */
  ClosePopUpSuccess() {
    this.IsOpenPopUpSuccess = false
    if (this.IsForOneSetting) return this.back()
  }

  ProtectAppAccessTouchIdOnChange() {
    return this.busy(async () => {
      // Asks for the opposite of the stored value. If ProtectWithBiometrics gives false, nothing
      // is read again and no sheet opens.
      if (!(await ProtectWithBiometrics(!this.DevicePreferences.answer.UseBiometric))) return
      // Comes before the sheet opens, because the sheet picks its title and text by UseBiometric.
      // The other way round it would first announce the old state.
      await this.DevicePreferences.refresh()
      this.IsOpenPopUpSuccessTouchId = true
    })
  }

  ClosePopUpTouchId() {
    this.IsOpenPopUpSuccessTouchId = false
  }
}

/**
 * A function and not a constant, so that say runs at each drawing and not just once when the
 * module loads.
 */
const earned = () => say(`Dá ${server.pointsForLessPaper} pontos por mês`, `Earns ${server.pointsForLessPaper} points a month`)

export default screen(Inputs, AccountManagement, page => {
  const { IsElectronicInvoiceOn, IsVouchersByEmail, IsPrintCouponsPostTransaction, IsPinProtected } = page.UserPreferences.answer
  // The stored type is renamed to kept because BiometricType is already the imported set of types,
  // needed on the next line.
  const { UseBiometric, BiometricType: kept } = page.DevicePreferences.answer
  // The stored 'FaceID' also counts, so the face icon is right even while the phone's own answer
  // is still none.
  const isFace = page.BiometricType.answer === BiometricType.face || kept === 'FaceID'
  // The label is put in lower case because it stands inside a sentence. Without one, the words
  // follow isFace: a finger gives 'Open with your finger'.
  const biometrics = page.BiometricLabel.answer.toLowerCase() || (isFace ? say('o rosto', 'your face') : say('o dedo', 'your finger'))
  // The sheets stand outside the IsKnown condition and are steered by their own flags. The
  // biometric switch is also drawn when UseBiometric is on but the phone reports no biometrics, so
  // that it can still be turned off. It is idle without PIN protection.
  return (
    <Layout
      header={<HeaderMenuIcon title={say('Conta e definições', 'Account and settings')} />}
      OnResume={page.OnResume}
      OnSyncComplete={page.LayoutOnSyncComplete}>
      <NavigationLog Page={Page} />
      {page.IsKnown && (
        <div class={css.page}>
          <RedCard class={css.profile} onClick={() => page.LeadTo('EditProfile', 'PersonalArea', { FromAccountManagement: true })}>
            <Avatar name={page.FormProfileName} size={72} />
            <span>
              <b>{page.FormProfileName || say('O seu perfil', 'Your profile')}</b>
              <small>
                {say('Editar perfil', 'Edit profile')}
                <NextIcon size={18} />
              </small>
            </span>
          </RedCard>
          <Group title={say('Os seus dados', 'Your details')}>
            <MaisLink3
              start={<UserIcon />}
              text={say('Dados da conta', 'Account details')}
              onClick={() =>
                page.LeadTo('AccountData', 'AccountDetails', { FromAccountManagement: true, IsFromHome: page.inputs.IsFromHome })
              }
            />
            <MaisLink3 start={<ReceiptIcon />} text={say('Dados de faturação', 'Billing details')} onClick={page.GoToBillingData} />
            <MaisLink3 start={<KeyIcon />} text={say('Dados de acesso', 'Sign-in details')} onClick={page.EditPersonalCredentialsOnClick} />
            <MaisLink3 start={<CardIcon />} text={say('Pagamentos na app', 'Payments in the app')} onClick={page.GoToPayments}>
              {page.HasNoCards && say('Sem cartões', 'No cards')}
            </MaisLink3>
          </Group>
          <Group title={say('Contacto', 'Contact')}>
            {GetFeatureToggleById('VL_APP_Communications') && (
              <MaisLink3
                start={<MailIcon />}
                text={say('Comunicações', 'Communica\u00ADtions')}
                detail={say('SMS, e-mail, carta e marcas', 'SMS, e-mail, letters and brands')}
                onClick={() => page.LeadTo('Communications', 'Communications')}
              />
            )}
            <PhoneSetting start={<BellIcon />} title={say('Notificações', 'Notifications')} Open={page.GoToNotifications} />
          </Group>
          <Group title={say('Localização', 'Location')}>
            <Switch
              start={<StoreIcon />}
              label={say('Usar a sua localização', 'Use your location')}
              detail={say(
                'Para lojas, senhas e eventos perto de si. Guardamos o último lugar em que abriu a app.',
                'For stores, queue tickets and events near you. We keep the last place where you opened the app.',
              )}
              isOn={page.IsLocationOn.answer}
              onClick={page.AllowReceivingPosition}
            />
            <PhoneSetting
              start={<MobileIcon />}
              title={say('Localização no telemóvel', 'Location on your phone')}
              Open={switchToLocationSettings}
            />
          </Group>
          <div ref={page.ShowInvoices}>
            <Group title={say('Faturas e cupões', 'Invoices and coupons')}>
              <Switch
                start={<ReceiptIcon />}
                label={say('Fatura eletrónica', 'Electronic invoice')}
                detail={earned()}
                isOn={IsElectronicInvoiceOn}
                onClick={page.AllowElectronicInvoiceUse}
              />
              <Switch
                start={<TicketIcon />}
                label={say('Cupões por e-mail', 'Coupons by e-mail')}
                detail={say('Em vez de carta. ', 'Instead of by post. ') + earned()}
                isOn={IsVouchersByEmail}
                onClick={() => page.RefreshSettings('IsVouchersByEmail')}
              />
              <Switch
                start={<PrinterIcon />}
                label={say('Imprimir cupões na loja', 'Print coupons in the store')}
                detail={say('No fim da compra', 'At the end of a purchase')}
                isOn={IsPrintCouponsPostTransaction}
                onClick={() => page.RefreshSettings('IsPrintCouponsPostTransaction')}
              />
            </Group>
          </div>
          <Group title={say('Segurança', 'Security')}>
            <Switch
              start={<LockIcon />}
              label={say('Proteger acesso à App', 'Protect the app')}
              detail={say('Pede o PIN ao abrir neste telemóvel', 'Asks for the PIN when it opens on this phone')}
              isOn={IsPinProtected}
              onClick={() => page.RefreshSettings('IsPinProtected')}
            />
            <MaisLink3 start={<EditIcon />} text={say('Alterar PIN', 'Change PIN')} onClick={page.GoToSetPin} />
            {(page.HasBiometrics || UseBiometric) && (
              <Switch
                start={isFace ? <FaceIcon /> : <FingerprintIcon />}
                label={say(`Entrar com ${biometrics}`, `Open with ${biometrics}`)}
                isOn={UseBiometric}
                isIdle={!IsPinProtected}
                onClick={page.ProtectAppAccessTouchIdOnChange}
              />
            )}
          </Group>
          <Group title={say('Aspeto e idioma', 'Appearance and language')}>
            <MaisLink3 start={<ThemeIcon />} text={say('Tema', 'Theme')} onClick={() => page.LeadTo('Theme', 'ThemePicker')}>
              {themeName(Velmora.Theme as Theme)}
            </MaisLink3>
            <MaisLink3 start={<GlobeIcon />} text={say('Idioma', 'Language')} onClick={() => page.LeadTo('Language', 'LanguagePicker')}>
              {say('Português', 'English')}
            </MaisLink3>
          </Group>
        </div>
      )}
      <ElectronicInvoice isOpen={page.IsShowPopUpElectronicInvoiceConfirm} OnClose={page.ClosePopUpElectronicInvoice} />
      <ConfirmSheet
        isOpen={page.IsOpenPopUpSuccess}
        OnClose={page.ClosePopUpSuccess}
        picture={page.Succeeded === 'coupons' ? '/art/help/coupons.svg' : '/art/account/invoice.svg'}
        title={say('Está feito', 'All set')}
        text={
          page.Succeeded === 'coupons'
            ? say('Os próximos cupões chegam por e-\u2060mail.', 'Your next coupons will come by e-\u2060mail.')
            : say('Vale a partir da próxima compra.', 'It applies from your next purchase.')
        }
        footer={<Button onClick={page.ClosePopUpSuccess}>{say('Concluir', 'Done')}</Button>}
      />
      <ConfirmSheet
        isOpen={page.IsOpenPopUpSuccessTouchId}
        OnClose={page.ClosePopUpTouchId}
        picture="/art/help/lock.svg"
        title={
          UseBiometric
            ? say('Já pode entrar sem escrever o PIN', 'You can now open the app without your PIN')
            : say('A app volta a pedir o PIN', 'The app asks for the PIN again')
        }
        text={
          UseBiometric
            ? say('O PIN continua a servir.', 'Your PIN still works, too.')
            : say('O telemóvel deixa de abrir a app por si.', 'Your phone no longer opens it for you.')
        }
        footer={<Button onClick={page.ClosePopUpTouchId}>{say('Concluir', 'Done')}</Button>}
      />
    </Layout>
  )
})
