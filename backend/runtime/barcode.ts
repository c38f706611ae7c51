import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'

const wasmBinary = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')).buffer as ArrayBuffer
prepareZXingModule({ overrides: { wasmBinary } })

/** The digits as a picture that every till reads, white edge included. It may be drawn at any size. */
export async function barcode(digits: string): Promise<string> {
  const { svg, error } = await writeBarcode(digits, { format: 'Code128', addQuietZones: true })
  if (error) throw new Error(error)
  return svg.replace(/width="(\d+)" height="(\d+)"/, 'viewBox="0 0 $1 $2" preserveAspectRatio="none"')
}

/** Any text as a picture that phones read, at any size. */
export async function qrCode(text: string): Promise<string> {
  const { svg, error } = await writeBarcode(text, { format: 'QRCode', addQuietZones: true })
  if (error) throw new Error(error)
  return svg.replace(/width="(\d+)" height="(\d+)"/, 'viewBox="0 0 $1 $2"')
}
