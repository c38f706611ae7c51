import { createCanvas, DOMMatrix, ImageData, Path2D } from '@napi-rs/canvas'
import { jsPDF } from 'jspdf'
import { expect, test } from 'vitest'
import { barcode, qrCode } from '../../backend/runtime/barcode'
import { scan } from '../../tests/scanner'
import { linesOf } from '../platform/pdfReader'
import { makePdf } from './documents'

// The reader draws with what it finds when it comes.
Object.assign(globalThis, { DOMMatrix, ImageData, Path2D })
const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs')

test.each([
  ['bars', barcode],
  ['dots', qrCode],
])(
  'a page that is shared has words to select and %s that a scanner reads',
  async (_, draw) => {
    const number = '20261219003030'
    const file = await makePdf([
      {
        name: 'talao',
        title: 'Troca e devolução',
        figure: '27 dias',
        text: 'antes de 19-01-2027',
        facts: [
          ['Valor', '1284,90\u00a0€'],
          ['Loja', 'São João da Madeira'],
        ],
        code: { picture: Buffer.from(await draw(number)).toString('base64'), text: number },
      },
    ])
    const page = await (await getDocument({ data: new Uint8Array(await file.arrayBuffer()), verbosity: 0 }).promise).getPage(1)
    const words = (await page.getTextContent()).items.map(item => ('str' in item ? item.str.replaceAll('\u00a0', ' ') : ''))
    expect(words).toEqual(expect.arrayContaining(['Troca e devolução', '27 dias', '1284,90 €', 'São João da Madeira']))

    const viewport = page.getViewport({ scale: 2 })
    const canvas = createCanvas(viewport.width, viewport.height)
    await page.render({ canvas: canvas as unknown as HTMLCanvasElement, viewport }).promise
    expect(await scan(canvas.toBuffer('image/png'))).toBe(number)
  },
  20_000,
)

test('an invoice is read out from left to right, also where the till printed the price first', async () => {
  const file = new jsPDF()
  file.text('3,10', 90, 20).text('Ovos', 10, 20).text('Total', 10, 30)
  const page = await (await getDocument({ data: new Uint8Array(file.output('arraybuffer')), verbosity: 0 }).promise).getPage(1)
  expect(await linesOf(page)).toEqual(['Ovos 3,10', 'Total'])
})
