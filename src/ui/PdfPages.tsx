import type { PDFDocumentProxy } from 'pdfjs-dist'
import { linesOf, openPdfReader } from '../platform/pdfReader'
import { arriving, Block, block, Source } from '../runtime'
import css from './PdfPages.module.css'
import { EasyPlaceholder } from './EasyPlaceholder'
import { whenRead } from './states'

interface Page {
  /** What a screen reader says, line by line: a receipt may have sixty. */
  lines: string[]
  /** Its height to its width. */
  shape: number
  draw(canvas: HTMLCanvasElement): Promise<unknown>
}

const pagesOf = (document: PDFDocumentProxy, sharpness = 1): Promise<Page[]> =>
  Promise.all(
    Array.from({ length: document.numPages }, async (_, place) => {
      const page = await document.getPage(place + 1)
      const { width, height } = page.getViewport({ scale: 1 })
      return {
        lines: await linesOf(page),
        shape: height / width,
        draw(canvas) {
          const viewport = page.getViewport({ scale: (canvas.clientWidth * devicePixelRatio * sharpness) / width })
          Object.assign(canvas, { width: viewport.width, height: viewport.height })
          return page.render({ canvas, viewport }).promise
        },
      }
    }),
  )

interface PdfPagesProps {
  file: Blob
  /** Above 1 where it can be enlarged. */
  sharpness?: number
}

class Pages extends Block<PdfPagesProps> {
  /** The reader comes for a file that is here: one that is lost without a network some browsers never ask for again. */
  Pages = new Source<Page[]>(this, [], async () => {
    const { read, close } = await arriving(openPdfReader())
    this.untilLeft(close)
    return pagesOf(await read(this.inputs.file), this.inputs.sharpness)
  })
  readonly #drawn = new WeakSet<Element>()

  Draw(canvas: HTMLCanvasElement | null, page: Page) {
    if (!canvas || this.#drawn.has(canvas)) return
    this.#drawn.add(canvas)
    this.run(() => page.draw(canvas))
  }
}

/** Also for whoever still waits for the file. */
export const pagesToCome = (
  <EasyPlaceholder>
    <div class={css.coming}>PDF</div>
  </EasyPlaceholder>
)

/** A PDF as it is, page below page, as wide as its place. */
export const PdfPages = block(Pages, ({ Pages, Draw }) =>
  whenRead(Pages, pagesToCome, pages =>
    pages.map((page, place) => (
      <div key={place} class={css.page}>
        <canvas ref={canvas => Draw(canvas, page)} aria-hidden="true" style={{ aspectRatio: 1 / page.shape }} />
        <div class="spoken">
          {page.lines.map((line, at) => (
            <p key={at}>{line}</p>
          ))}
        </div>
      </div>
    )),
  ),
)
