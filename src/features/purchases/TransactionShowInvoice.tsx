/*
 * Shows a purchase's invoice on a page of its own, where it can be enlarged and shared. The
 * purchase is read first, because it holds the invoice's URL; the document fetched from there
 * becomes a file for both the pages and sharing. The class holds the scale, so the header's
 * buttons and PanZoom change the same value.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { GetRequest_Submit } from '../../contracts/endpoints/purchases'
import { NavigationLog } from '../../logging/NavigationLog'
import { fromBase64, shareFile } from '../../platform/files'
import { CommunicationError, type Of, record, say, screen, Source, text } from '../../runtime'
import { IconButton } from '../../ui/Button'
import { PanZoom } from '../../ui/PanZoom'
import { LargerIcon, ShareIcon, SmallerIcon } from '../../ui/moreIcons'
import { pagesToCome, PdfPages } from '../../ui/PdfPages'
import { EmptyState, whenRead } from '../../ui/states'
import { PurchaseScreen } from './flow'
import { readDetail } from './opening'
import css from './TransactionShowInvoice.module.css'

const Inputs = record({ TransactionId: text() })

/** The invoice as the till issued it. */
class TransactionShowInvoice extends PurchaseScreen<Of<typeof Inputs>> {
  /** Nothing where the purchase has none. */
  GetRequest_Submit = new Source<File | undefined>(this, undefined, async () => {
    const { TransactionApiId, TransactionUrlPdf: URL, DocumentId } = await readDetail(this.inputs.TransactionId)
    // A purchase that didn't come is a failure. One that came without a URL, or whose document has
    // no content, is a proper answer: undefined, which the page turns into `nothing`.
    if (!TransactionApiId) throw new CommunicationError('The purchase has not come')
    if (!URL) return
    const { BinaryContent, BinaryContentType: type } = await GetRequest_Submit({ URL, Timeout: 20 }, { seconds: 20 })
    // The file is named after the document, with a hyphen for each run of other signs: `FT A/27`
    // gives `FT-A-27.pdf`.
    return BinaryContent ? new File([fromBase64(BinaryContent)], `${DocumentId.replace(/\W+/g, '-')}.pdf`, { type }) : undefined
  })
  Scale = 1

  /**
   * PanZoom calls this as well as the buttons, so the scale isn't bound to their 1 and 2.
   */
  Enlarge({ Scale }: { Scale: number }) {
    this.Scale = Scale
  }

  Share() {
    // The share button is part of `tools`, which the header draws only when there is a file, so
    // the assertion holds.
    return this.busy(() => shareFile(this.GetRequest_Submit.answer!))
  }
}

/**
 * Anything above 1 counts as enlarged: at 1.3 the button already offers the whole invoice, and a
 * tap sets the scale back to 1.
 */
const tools = ({ Scale, Enlarge, Share }: TransactionShowInvoice) => (
  <>
    {Scale > 1 ? (
      <IconButton label={say('Ver a fatura inteira', 'See the whole invoice')} onClick={() => Enlarge({ Scale: 1 })}>
        <SmallerIcon />
      </IconButton>
    ) : (
      <IconButton label={say('Aumentar', 'Enlarge')} onClick={() => Enlarge({ Scale: 2 })}>
        <LargerIcon />
      </IconButton>
    )}
    <IconButton label={say('Partilhar fatura', 'Share the invoice')} onClick={Share}>
      <ShareIcon />
    </IconButton>
  </>
)

const coming = <div class={css.pages}>{pagesToCome}</div>

const nothing = () => (
  <EmptyState
    picture="/art/advantages/receipts.svg"
    title={say('Esta compra não tem fatura na app', 'This purchase has no invoice in the app')}
    text={say('Peça-a na loja, com o talão da compra.', 'Ask for it at the store, with your receipt.')}
  />
)

export default screen(Inputs, TransactionShowInvoice, page => (
  <Layout IsGroundSoft header={<HeaderMenuIcon title={say('Fatura', 'Invoice')} end={page.GetRequest_Submit.answer && tools(page)} />}>
    <NavigationLog Page="TransactionShowInvoice" />
    {whenRead(page.GetRequest_Submit, coming, file =>
      file ? (
        <PanZoom scale={page.Scale} OnScale={page.Enlarge}>
          <div class={css.pages}>
            <PdfPages file={file} sharpness={2} />
          </div>
        </PanZoom>
      ) : (
        nothing()
      ),
    )}
  </Layout>
))
