/** Opens a PDF, so that its pages can be drawn. The reader comes with the first one. */
export async function readPdf(file: Blob) {
  const [{ getDocument, GlobalWorkerOptions }, worker] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?url'),
  ])
  GlobalWorkerOptions.workerSrc = worker.default
  return getDocument({ data: new Uint8Array(await file.arrayBuffer()) }).promise
}
