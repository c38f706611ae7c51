// @vitest-environment happy-dom
import { createCanvas, Image } from '@napi-rs/canvas'
import { jsPDF } from 'jspdf'
import { expect, test } from 'vitest'
import { barcode, qrCode } from '../../backend/runtime/barcode'
import { scan } from '../../tests/scanner'
import { linesOf } from '../platform/pdfReader'
import { makePdf } from './documents'

// A page is drawn on a canvas that can. The reader brings its own, and doesn't stand any other.
Object.assign(globalThis, { Image })
/**
 * Bound, because the method needs its document, and kept, because the replacement below passes on
 * to it whatever isn't a canvas.
 */
const createElement = document.createElement.bind(document)
document.createElement = ((name: string) => (name === 'canvas' ? createCanvas(1, 1) : createElement(name))) as typeof createElement
/**
 * Loaded here and not at the top, since a static import would run before the globals above are
 * set.
 */
const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs')

/** The same dots, drawn by somebody else: each a shape of its own, and no word of how they may be stretched. */
const foreign = async (text: string) =>
  (await qrCode(text))
    .replace(/viewBox="0 0 (\d+) (\d+)"/, 'width="$1px" height="$2px"')
    .replace(/<path d="([^"]*)"[^>]*>/, (_, path: string) =>
      path.replace(/M(\d+) (\d+)h(\d+)v(\d+)[^M]*/g, '<rect x="$1" y="$2" width="$3" height="$4"/>'),
    )

/**
 * Draws the first page at double size, which gives the scanner more pixels for each bar or dot.
 * The page goes back too, for its text.
 */
async function render(file: File) {
  const read = await getDocument({ data: new Uint8Array(await file.arrayBuffer()), verbosity: 0 }).promise
  const page = await read.getPage(1),
    viewport = page.getViewport({ scale: 2 })
  const { canvas } = (read.canvasFactory as any).create(viewport.width, viewport.height)
  await page.render({ canvas, viewport }).promise
  return { page, picture: canvas.toBuffer('image/png') as Buffer }
}

// The third row feeds in rects and a size in pixels where the second has a path and a viewBox: `M2
// 3h4v1` arrives as a rect at 2, 3 that is 4 wide and 1 high.
test.each([
  ['bars', barcode],
  ['dots', qrCode],
  ['somebody else’s dots', foreign],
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
    const { page, picture } = await render(file)
    // Items without `str` are marks and not text. Hard blanks become plain ones, so the amount can
    // be compared as typed below.
    const words = (await page.getTextContent()).items.map(item => ('str' in item ? item.str.replaceAll('\u00a0', ' ') : ''))
    // Each phrase must be an item of its own, whole; their order is left open.
    expect(words).toEqual(expect.arrayContaining(['Troca e devolução', '27 dias', '1284,90 €', 'São João da Madeira']))
    expect(await scan(picture)).toBe(number)
  },
  20_000,
)

// The two pages differ in their text alone, a letter against a blank. Were the letter dropped,
// both pictures would be the same.
test('a name keeps the letters that a reader’s own fonts lack', async () => {
  const picture = Buffer.from(await qrCode('1')).toString('base64')
  const [named, nameless] = await Promise.all(
    ['Ș', ' '].map(async text => render(await makePdf([{ title: 'Bilhete', text, facts: [], code: { picture, text: '1' } }]))),
  )
  expect(named!.picture.equals(nameless!.picture)).toBe(false)
})

// The second picture is a well-formed SVG of 9 by 9 without a shape in it, so that it can be read
// doesn't prove that there is a code.
test.each([
  ['none', ''],
  ['one that isn’t drawn', btoa('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"/>')],
])('no page is shared without its code: %s', async (_, picture) => {
  await expect(makePdf([{ title: 'Bilhete', facts: [], code: { picture, text: '1' } }])).rejects.toThrow()
})

test('an invoice is read out from left to right, also where the till printed the price first', async () => {
  const file = new jsPDF()
  // The price enters the file first but stands at 90, right of Ovos at 10 on the same height.
  // `linesOf` has to go by position, not by the order in the file.
  file.text('3,10', 90, 20).text('Ovos', 10, 20).text('Total', 10, 30)
  const page = await (await getDocument({ data: new Uint8Array(file.output('arraybuffer')), verbosity: 0 }).promise).getPage(1)
  expect(await linesOf(page)).toEqual(['Ovos 3,10', 'Total'])
})
