import type { PDFPageProxy } from 'pdfjs-dist'
import type { TextItem } from 'pdfjs-dist/types/src/display/api'

/** Opens a PDF, so that its pages can be drawn. The reader comes with the first one. */
export async function readPdf(file: Blob) {
  const [{ getDocument, GlobalWorkerOptions }, worker] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?url'),
  ])
  GlobalWorkerOptions.workerSrc = worker.default
  return getDocument({ data: new Uint8Array(await file.arrayBuffer()) }).promise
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
