/*
 * Makes a function that reads one code from the picture a video shows at that moment, and gives
 * undefined where it finds none. Detector or library is chosen once, before that function is
 * handed out, so each call reuses the same detector or canvas.
 */
import type { CodeKind } from './codeScanner'

type Read = (video: HTMLVideoElement) => Promise<string | undefined>

interface Detector {
  new (options: { formats: string[] }): { detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]> }
  getSupportedFormats(): Promise<string[]>
}

/** Reads codes with the browser's own detector; where it has none, with a library that is loaded only then. */
export async function codeReader(kind: CodeKind): Promise<Read> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: Detector }
  const known = (await BarcodeDetector?.getSupportedFormats()) ?? []
  const formats = kind === 'qr' ? ['qr_code'] : ['ean_13', 'code_128']
  // A detector may lack a format: one that lists 'ean_13' without 'code_128' still leaves
  // 'barcode' to the library.
  if (BarcodeDetector && formats.every(format => known.includes(format))) {
    const detector = new BarcodeDetector({ formats })
    return async video => (await detector.detect(video))[0]?.rawValue
  }

  const [{ prepareZXingModule, readBarcodes }, { default: address }] = await Promise.all([
    import('zxing-wasm/reader'),
    import('zxing-wasm/reader/zxing_reader.wasm?url'),
  ])
  await prepareZXingModule({ overrides: { locateFile: () => address }, fireImmediately: true })
  const picture = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!
  return async video => {
    const { videoWidth: width, videoHeight: height } = video
    // Follows a video whose size changes. It needs a size by now: getImageData throws at width 0.
    Object.assign(picture.canvas, { width, height })
    picture.drawImage(video, 0, 0)
    const codes = await readBarcodes(picture.getImageData(0, 0, width, height), {
      formats: kind === 'qr' ? ['QRCode'] : ['EAN13', 'Code128'],
      maxNumberOfSymbols: 1,
    })
    return codes[0]?.text
  }
}
