import type { PDFPageProxy } from 'pdfjs-dist'

/** Opens a PDF, so that its pages can be drawn. The reader comes with the first one. */
export async function readPdf(file: Blob) {
  const [{ getDocument, GlobalWorkerOptions }, worker] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?url'),
  ])
  GlobalWorkerOptions.workerSrc = worker.default
  return getDocument({ data: new Uint8Array(await file.arrayBuffer()) }).promise
}

/** What a page says, line by line. The library's own way asks of a stream what iPhones don't have. */
export async function linesOf(page: PDFPageProxy) {
  const lines: string[] = []
  const reader = page.streamTextContent().getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read())
    for (const item of part.value.items) if (item.str) lines.push(item.str)
  return lines
}
