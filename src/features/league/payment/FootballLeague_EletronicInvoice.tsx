/*
 * Shows whether the electronic invoice is on, lets the cardholder turn it on, and keeps the parent
 * told of the state and the e-mail address. Two sources read the preference and the address, and
 * each reports through Tell. Turning it on runs from the callout to the confirm sheet, then to the
 * back end, the local preference and a fresh read of it, and ends at the success sheet. The view
 * draws the list item, the callout and both sheets from IsOn, isReady and Popup.
 */
import { ActivateElectronicInvoice } from '../../../contracts/endpoints/league'
import { InformationType } from '../../../contracts/records/tables'
import { UserPreferences } from '../../../localdb/documents'
import { Block, block, say, Source } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { GetLocalAccountInfo } from '../../../services/queries'
import { keepSaved } from '../../../sync/run'
import { Button } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { Group } from '../../../ui/Group'
import { ListItem } from '../../../ui/ListItem'
import { ReceiptIcon } from '../../../ui/moreIcons'
import { Log } from '../flow'
import { Breakable } from '../../../ui/Words'

/**
 * The flag and the address travel together in each report. On the payment page they go to
 * PayingScreen, which overwrites both and lets nobody pay while the flag is false.
 */
interface InvoiceProps {
  HasEletronicInvoice(invoice: { HasEletronicInvoice: boolean; Email: string }): unknown
}

class Invoice extends Block<InvoiceProps> {
  /**
   * Until this is read, its answer is undefined and IsOn counts that as off.
   */
  GetLocalData_UserPreferences = new Source(this, undefined, UserPreferences.find, { then: () => this.Tell() })
  /**
   * Inside the arrow, the bare name is the imported query and not this field, which would need
   * "this". The address starts as an empty string, so a report made before it is read still
   * carries a string.
   */
  GetLocalAccountInfo = new Source(this, '', async () => (await GetLocalAccountInfo.first()).LocalAccountInfo.Email, {
    then: () => this.Tell(),
  })
  /**
   * One field serves both sheets, so they can't be open together: setting 'success' closes
   * 'confirm'.
   */
  Popup: 'confirm' | 'success' | undefined = undefined

  /**
   * False also covers a preference that hasn't been read yet. The view therefore asks for isReady
   * before it shows the callout, or somebody who already agreed could be asked again for a moment.
   */
  get IsOn() {
    return this.GetLocalData_UserPreferences.answer?.IsElectronicInvoiceOn ?? false
  }

  /**
   * Either source may get here first, so a report can hold the other's starting value. The parent
   * should go by the latest one.
   */
  Tell(): unknown {
    return this.inputs.HasEletronicInvoice({ HasEletronicInvoice: this.IsOn, Email: this.GetLocalAccountInfo.answer })
  }

  TogglePopUp(popup: 'confirm' | 'success' | undefined) {
    // This has to run before Popup is assigned. On closing, popup is undefined and the entry takes
    // its name from the sheet still held in this.Popup: closing 'success' gives
    // PopUpSuccessElectronicInvoice.
    Log({
      Functionality: (popup ?? this.Popup) === 'success' ? 'PopUpSuccessElectronicInvoice' : 'PopUpElectronicInvoiceConfirm',
      Action: 'open',
    })
    this.Popup = popup
  }

  /**
   * The back end comes first, so a refusal leaves the local preference as it was. Popup then stays
   * at 'confirm', and the cardholder can try again from the same sheet.
   */
  Activate() {
    return this.busy(async () => {
      const { Success } = await ActivateElectronicInvoice()
      if (!Success) return SnackBar(say('Não foi possível ativar. Tente novamente.', 'It couldn’t be turned on. Please try again.'))
      await keepSaved(() =>
        UserPreferences.change(preferences => {
          preferences.IsElectronicInvoiceOn = true
        }),
      )
      // IsOn looks at this source's answer and not at the stored document, so the change has to be
      // read back before the success sheet says that it is on.
      await this.GetLocalData_UserPreferences.refresh()
      this.TogglePopUp('success')
    })
  }

  async OnClickTermsAndConditions() {
    // The sheet is closed before leaving for the terms. Popup is set directly, so this makes no
    // log entry, unlike TogglePopUp.
    this.Popup = undefined
    await this.go('InformationDetail', {
      InformationTypeId: InformationType.termsAndConditions,
      Title: say('Termos e Condições', 'Terms and conditions'),
    })
  }
}

/** The league sends its invoices by e-mail: here the cardholder agrees to that, or sees where they go. */
export const FootballLeague_EletronicInvoice = block(
  Invoice,
  ({ IsOn, Popup, GetLocalData_UserPreferences, GetLocalAccountInfo, TogglePopUp, Activate, OnClickTermsAndConditions }) => (
    <>
      {IsOn && (
        <Group>
          <ListItem
            start={<ReceiptIcon />}
            title={say('Fatura eletrónica', 'Electronic invoice')}
            detail={<Breakable>{GetLocalAccountInfo.answer}</Breakable>}
          />
        </Group>
      )}
      {GetLocalData_UserPreferences.isReady && !IsOn && (
        <Callout isWarning start={<ReceiptIcon />}>
          {say('A', 'You need to')}
          <b>{say(' ativação da fatura eletrónica é necessária', ' turn on the electronic invoice')}</b>
          {say(' para avançar com a compra e receber a fatura no seu email', ' to continue and get your invoice by e-mail')}
          <br />
          <Button look="plain" onClick={() => TogglePopUp('confirm')}>
            {say('Ativar fatura eletrónica', 'Turn on the electronic invoice')}
          </Button>
        </Callout>
      )}
      <ConfirmSheet
        isOpen={Popup === 'confirm'}
        OnClose={() => TogglePopUp(undefined)}
        picture="/art/account/invoice.svg"
        title={say('Ativar a fatura eletrónica?', 'Turn on electronic invoices?')}
        text={say(
          'A fatura dos lugares chega por e-\u2060mail. As das suas compras ficam na app, e deixa de as receber em papel.',
          'The invoice for your seats comes by e-\u2060mail. Those of your purchases are kept in the app, and no longer printed.',
        )}
        footer={
          <>
            <Button onClick={Activate}>{say('Ativar', 'Turn on')}</Button>
            <Button look="plain" onClick={OnClickTermsAndConditions}>
              {say('Ler os termos e condições', 'Read the terms and conditions')}
            </Button>
          </>
        }
      />
      <ConfirmSheet
        isOpen={Popup === 'success'}
        OnClose={() => TogglePopUp(undefined)}
        picture="/art/account/invoice.svg"
        title={say('Está ativada', 'It’s on')}
        text={say('Já pode pagar.', 'You can pay now.')}
        footer={<Button onClick={() => TogglePopUp(undefined)}>{say('Continuar', 'Continue')}</Button>}
      />
    </>
  ),
)
