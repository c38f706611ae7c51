import type { jsPDF } from 'jspdf'

/** The pictures that make a page a ticket, by their addresses. */
export interface Look {
  header: string
  footer: string
  seal: string
}

export interface Paper {
  /** The file's name, without its ending, where that isn't the title. */
  name?: string
  title: string
  /** The one thing that matters most. */
  figure?: string
  /** A sentence about the figure. */
  text?: string
  facts: [name: string, value: string][]
  code: {
    /** The bars or dots, drawn by whoever gives the code: an SVG picture, as base64 text. */
    picture: string
    /** What it says, for whoever has to type it. */
    text: string
  }
}

/** The fonts that every reader has know no narrow blank and no word joiner. */
const plain = (text: string) =>
  text
    .normalize('NFC')
    .replace(/[\u202f\u2009]/g, ' ')
    .replace(/\u2060/g, '')
    .replace(/\u2212/g, '-')

/** Nor any letter but these: "Ștefan" would be "tefan". */
const isCommon = (text: string) => /^[ -~\xa0-ÿŒœŠšŽžŸƒˆ˜–—‘’‚“”„†‡•…‰‹›€™]*$/.test(text)

/**
 * Prints receipts, tickets and passes that can be shared, each on a page
 * of its own: the words can be selected, and a scanner reads the code.
 */
export async function makePdf(papers: [Paper, ...Paper[]], look?: Look): Promise<File> {
  const { jsPDF } = await import('jspdf')
  const file = new jsPDF({ unit: 'pt', format: 'a5', compress: true })
  const [{ title, name = title }] = papers
  const frame = look && (await frameOf(look))
  file.setProperties({ title })
  for (const [place, paper] of papers.entries()) await print(place ? file.addPage() : file, paper, frame)
  return new File([file.output('blob')], `${name}.pdf`, { type: 'application/pdf' })
}

/** A drawing as a page takes it: in points, and sharp enough for print. */
async function printable(address: string): Promise<Printable> {
  const picture = new Image()
  picture.src = address
  await picture.decode()
  const { width, height } = picture
  const canvas = Object.assign(document.createElement('canvas'), { width: 4 * width, height: 4 * height })
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return { canvas, width, height }
}

/** A line in the phone's own letters, as a picture. */
function printableLine(words: string, size: number, colour: string): Printable {
  const canvas = document.createElement('canvas'),
    context = canvas.getContext('2d')!,
    font = `${4 * size}px Helvetica, Arial, sans-serif`
  context.font = font
  canvas.width = Math.ceil(context.measureText(words).width) || 1
  canvas.height = 6 * size
  // Another size has made it a fresh one.
  Object.assign(context, { font, fillStyle: colour }).fillText(words, 0, 4 * size)
  return { canvas, width: canvas.width / 4, height: canvas.height / 4 }
}

/**
 * Dots stand in a square, bars have the page's width, both no taller than the room that is left. Within that the picture says itself
 * whether it can be stretched.
 */
async function printableCode(picture: string, width: number, height: number) {
  const drawing = new DOMParser().parseFromString(atob(picture), 'image/svg+xml').documentElement
  const sizeOf = (name: string) => parseFloat(drawing.getAttribute(name) ?? '')
  if (!drawing.hasAttribute('viewBox')) drawing.setAttribute('viewBox', `0 0 ${sizeOf('width')} ${sizeOf('height')}`)
  const [, , wide, high] = drawing.getAttribute('viewBox')!.split(/[\s,]+/)
  const side = Math.min(170, height)
  const room = wide === high ? { width: side, height: side } : { width, height: Math.min(80, height) }
  for (const [name, size] of Object.entries(room)) drawing.setAttribute(name, String(size))
  const code = await printable(`data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(drawing))}`)
  const { data } = code.canvas.getContext('2d')!.getImageData(0, 0, code.canvas.width, code.canvas.height)
  const isDark = (_: number, at: number) => at % 4 === 3 && data[at]! > 128 && data[at - 1]! < 128
  if (!data.some(isDark)) throw new Error('The picture of the code is empty')
  return code
}

interface Printable {
  canvas: HTMLCanvasElement
  width: number
  height: number
}

async function frameOf({ header, footer, seal }: Look) {
  const pictures = [printable(header), printable(footer), printable(seal)] as const
  return Promise.all(pictures)
}

async function print(page: jsPDF, { title, figure, text, facts, code }: Paper, frame?: Awaited<ReturnType<typeof frameOf>>) {
  const width = page.internal.pageSize.getWidth(),
    edge = 36
  const draw = ({ canvas, width, height }: Printable, x: number, top: number) =>
    page.addImage(canvas.toDataURL(), 'PNG', x, top, width, height)
  let y = 56,
    bottom = page.internal.pageSize.getHeight()
  if (frame) {
    const [header, footer, seal] = frame
    draw(header, 0, 0)
    draw(footer, 0, bottom - footer.height)
    bottom -= seal.height + 8
    draw(seal, (width - seal.width) / 2, bottom)
    y += header.height - 16
  }
  /** Writes at `y`, and gives the number of lines. */
  const put = (words: string, size: number, colour: string, align: 'left' | 'center' | 'right', most: number) => {
    page.setFontSize(size).setTextColor(colour)
    const lines = page.splitTextToSize(plain(words), most) as string[]
    const x = { left: edge, center: width / 2, right: width - edge }[align]
    lines.forEach((line, at) => {
      const foot = y + at * size * 1.15
      if (isCommon(line)) return page.text(line, x, foot, { align })
      const picture = printableLine(line, size, colour)
      draw(picture, x - { left: 0, center: 0.5, right: 1 }[align] * picture.width, foot - size)
    })
    return lines.length
  }
  const write = (words: string, size: number, colour = '#21354E') => {
    y += size * 1.35 * put(words, size, colour, 'center', width - 2 * edge)
  }
  write('Velmora', 12, '#B5040A')
  y += 10
  write(title, 18)
  if (figure) {
    y += 24
    write(figure, 34)
  }
  if (text) write(text, 12)
  y += 8
  page
    .setDrawColor('#C9D3DE')
    .setLineDashPattern([4, 4], 0)
    .line(edge, y, width - edge, y)
  y += 24
  for (const [label, value] of facts) {
    put(label, 11, '#5A6878', 'left', width / 2)
    y += 8 + 14 * put(value, 11, '#21354E', 'right', width / 2)
  }
  // What it says stands below it.
  const drawn = await printableCode(code.picture, width - 2 * edge, bottom - y - 32)
  draw(drawn, (width - drawn.width) / 2, y)
  y += drawn.height + 16
  write(code.text, 12)
}
