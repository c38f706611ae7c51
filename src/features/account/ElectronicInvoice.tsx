/*
 * Asks whether to turn electronic invoices on, stores the yes, and hands the resulting settings to
 * whoever opened the sheet. Turning the offer down calls OnClose with no settings, which is how
 * the opener tells the two apart.
 */
import type { UserPreferencesRec } from '../../contracts/records/Velmora_Users_CS'
import { Block, block, type Of, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { changeSetting } from './changeSetting'

interface InvoiceProps {
  isOpen: boolean
  /** With the account's settings as they stand now, where it was turned on. */
  OnClose(settings?: Of<typeof UserPreferencesRec>): unknown
}

class Invoice extends Block<InvoiceProps> {
  Activate() {
    return this.busy(async () => {
      // Comes back empty where the setting wasn't changed. OnClose is then not called, so the
      // opener isn't told to close the sheet and the cardholder can try again.
      const settings = await changeSetting('IsElectronicInvoiceOn', true)
      if (settings) await this.inputs.OnClose(settings)
    })
  }
}

/** Asks whether the invoices are to come without paper. */
export const ElectronicInvoice = block(Invoice, ({ inputs: { isOpen, OnClose }, Activate }) => (
  <ConfirmSheet
    isOpen={isOpen}
    OnClose={() => OnClose()}
    picture="/art/account/invoice.svg"
    title={say('Ativar a fatura eletrónica?', 'Turn on electronic invoices?')}
    text={say(
      'As faturas das suas compras ficam guardadas na app. Deixa de as receber em papel.',
      'Your invoices will be kept in the app, and no longer printed.',
    )}
    footer={
      <>
        <Button onClick={Activate}>{say('Ativar', 'Turn on')}</Button>
        <Button look="plain" onClick={() => OnClose()}>
          {say('Agora não', 'Not now')}
        </Button>
      </>
    }
  />
))
