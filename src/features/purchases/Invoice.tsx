/*
 * Shows a purchase's invoice as PDF pages in a sheet and lets the user share it. The parent says
 * which purchase it is and whether the sheet is open. Opening it starts the fetch, and the decoded
 * file then serves both the pages and the share button.
 */
import { GetRequest_Submit } from '../../contracts/endpoints/purchases'
import type { LocalTransactionDetail } from '../../localdb/entities'
import { fromBase64, shareFile } from '../../platform/files'
import { Block, block, type Of, say, Source } from '../../runtime'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { ShareIcon } from '../../ui/moreIcons'
import { PdfPages } from '../../ui/PdfPages'
import { Sheet } from '../../ui/Sheet'
import { whenRead } from '../../ui/states'
import css from './Invoice.module.css'

interface InvoiceProps {
  isOpen: boolean
  purchase: Of<typeof LocalTransactionDetail>
  OnClose(): unknown
}

class InvoiceLogic extends Block<InvoiceProps> {
  GetRequest_Submit = new Source<File | undefined>(
    this,
    undefined,
    async () => {
      const { TransactionUrlPdf: URL, DocumentId } = this.inputs.purchase
      const { BinaryContent, BinaryContentType: type } = await GetRequest_Submit({ URL, Timeout: 20 })
      // An answer without content becomes a failure here, so this reader gives no undefined file;
      // `file!` and `answer!` below count on that.
      if (!BinaryContent) throw new Error('There is no invoice')
      // Each run of characters that a file name may not bear well becomes one hyphen: `FS 12/345`
      // gives `FS-12-345.pdf`.
      return new File([fromBase64(BinaryContent)], `${DocumentId.replace(/\W+/g, '-')}.pdf`, { type })
    },
    { onDemand: true, evenIfFailed: true },
  )

  /** Fetched when somebody wants to see it, and then once. */
  OnParametersChanged() {
    // A closed sheet asks for nothing, and a file that is ready is used again on reopening.
    if (this.inputs.isOpen && !this.GetRequest_Submit.isReady) return this.GetRequest_Submit.refresh()
  }

  Share() {
    // The button stays disabled until the source is ready, so there is an answer by now.
    return this.busy(() => shareFile(this.GetRequest_Submit.answer!))
  }
}

/** The invoice as the till issued it. */
export const Invoice = block(InvoiceLogic, ({ inputs, GetRequest_Submit, Share }) => (
  <Sheet
    isOpen={inputs.isOpen}
    title={say('Fatura', 'Invoice')}
    OnClose={inputs.OnClose}
    footer={
      <Button disabled={!GetRequest_Submit.isReady} onClick={Share}>
        <ShareIcon />
        {say('Partilhar fatura', 'Share the invoice')}
      </Button>
    }>
    <div class={css.pages}>
      {(inputs.isOpen || GetRequest_Submit.isReady) &&
        whenRead(
          GetRequest_Submit,
          <EasyPlaceholder>
            <p class={css.coming}>FS</p>
          </EasyPlaceholder>,
          file => <PdfPages file={file!} />,
        )}
    </div>
  </Sheet>
))
