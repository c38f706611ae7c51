import type { PDFPageProxy } from 'pdfjs-dist'
import type { TextItem } from 'pdfjs-dist/types/src/display/api'
import { fetchAgain } from '../runtime/parts'

/** What opens PDFs, so that their pages can be drawn. It is half as large as the rest of the app, and its thread runs until `close`. */
export async function openPdfReader() {
  const [{ getDocument, GlobalWorkerOptions, PDFWorker }, { default: address }] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs').catch(fetchAgain<typeof import('pdfjs-dist/legacy/build/pdf.mjs')>),
    import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?url').catch(fetchAgain<{ default: string }>),
  ])
  GlobalWorkerOptions.workerSrc = address
  const worker = new PDFWorker()
  // It may be closed before it has started. Who reads with it hears of that all the same.
  worker.promise.catch(() => {})
  return {
    read: async (file: Blob) => getDocument({ data: new Uint8Array(await file.arrayBuffer()), worker }).promise,
    close: () => worker.destroy(),
  }
}

const heightOf = ({ transform }: TextItem) => Math.round(transform[5])

/**
 * What a page says, line by line, each from left to right: a till may print the price before what it is for. The library's own way asks
 * of a stream what iPhones don't have.
 */
export async function linesOf(page: PDFPageProxy) {
  const lines: TextItem[][] = []
  const reader = page.streamTextContent().getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read())
    for (const item of part.value.items as TextItem[]) {
      if (!item.str.trim()) continue
      const line = lines.at(-1)
      if (line && heightOf(line[0]!) === heightOf(item)) line.push(item)
      else lines.push([item])
    }
  return lines.map(line =>
    line
      .sort((one, other) => one.transform[4] - other.transform[4])
      .map(({ str }) => str)
      .join(' '),
  )
}
