/*
 * Reads the barcodes in a picture and gives their texts joined by commas, with the decoder's wasm
 * file taken from the disk beforehand.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'

const wasmBinary = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')).buffer as ArrayBuffer
prepareZXingModule({ overrides: { wasmBinary } })

/** What a scanner reads off a picture. */
export const scan = async (picture: Uint8Array) => (await readBarcodes(picture)).map(({ text }) => text).join()
