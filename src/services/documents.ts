import type { jsPDF } from 'jspdf'

/** The pictures that make a page a ticket, by their addresses. */
export interface Look {
  header: string
  footer: string
  seal: string
}

export interface Paper {
  /** The file's name, without its ending. */
  name: string
  title: string
  /** The one thing that matters most. */
  figure?: string
  /** A sentence about the figure. */
  text?: string
  facts: [name: string, value: string][]
  code?: {
    /** The bars or dots as the back end draws them: an SVG picture, as base64 text. */
    picture: string
    /** What it says, for whoever has to type it. */
    text: string
  }
}

/** The bars or dots of a code's picture, and how large it is. */
function shapesOf(picture: string) {
  const svg = atob(picture)
  const [width, height] = /<svg[^>]*?(?:viewBox="0 0 (\d+) (\d+)"|width="(\d+)" height="(\d+)")/
    .exec(svg)!
    .slice(1)
    .filter(Boolean)
    .map(Number) as [number, number]
  const bars = [...svg.matchAll(/M(\d+) (\d+)h(\d+)v(\d+)/g)].map(
    ([, ...numbers]) => numbers.map(Number) as [x: number, y: number, width: number, height: number],
  )
  return { width, height, bars }
}

/** The fonts that every reader has know no narrow blank and no word joiner. */
const plain = (text: string) =>
  text
    .replace(/[\u202f\u2009]/g, ' ')
    .replace(/\u2060/g, '')
    .replace(/\u2212/g, '-')

/**
 * Prints receipts, tickets and passes that can be shared, each on a page
 * of its own: the words can be selected, and a scanner reads the code.
 */
export async function makePdf(papers: [Paper, ...Paper[]], look?: Look): Promise<File> {
  const { jsPDF } = await import('jspdf')
  const file = new jsPDF({ unit: 'pt', format: 'a5', compress: true })
  const [{ name, title }] = papers
  const frame = look && (await frameOf(look))
  file.setProperties({ title })
  papers.forEach((paper, place) => print(place ? file.addPage() : file, paper, frame))
  return new File([file.output('blob')], `${name}.pdf`, { type: 'application/pdf' })
}

/** A drawing as a page takes it: in points, and sharp enough for print. */
async function printable(address: string) {
  const picture = new Image()
  picture.src = address
  await picture.decode()
  const { width, height } = picture
  const canvas = Object.assign(document.createElement('canvas'), { width: 4 * width, height: 4 * height })
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return { canvas, width, height }
}

async function frameOf({ header, footer, seal }: Look) {
  const pictures = [printable(header), printable(footer), printable(seal)] as const
  return Promise.all(pictures)
}

function print(page: jsPDF, { title, figure, text, facts, code }: Paper, frame?: Awaited<ReturnType<typeof frameOf>>) {
  const width = page.internal.pageSize.getWidth(),
    edge = 36
  let y = 56
  if (frame) {
    const [header, footer, seal] = frame
    const bottom = page.internal.pageSize.getHeight()
    const draw = ({ canvas, width, height }: typeof header, x: number, top: number) => page.addImage(canvas, 'PNG', x, top, width, height)
    draw(header, 0, 0)
    draw(footer, 0, bottom - footer.height)
    draw(seal, (width - seal.width) / 2, bottom - seal.height - 8)
    y += header.height - 16
  }
  const write = (words: string, size: number, colour = '#21354E') => {
    page.setFontSize(size).setTextColor(colour)
    const lines = page.splitTextToSize(plain(words), width - 2 * edge) as string[]
    page.text(lines, width / 2, y, { align: 'center' })
    y += size * 1.35 * lines.length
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
    page.setFontSize(11).setTextColor('#5A6878').text(plain(label), edge, y)
    const lines = page.splitTextToSize(plain(value), width / 2) as string[]
    page.setTextColor('#21354E').text(lines, width - edge, y, { align: 'right' })
    y += 8 + 14 * lines.length
  }
  if (code) {
    const { width: wide, height, bars } = shapesOf(code.picture)
    const isSquare = wide === height
    const unit = (isSquare ? 170 : width - 2 * edge) / wide,
      unitY = isSquare ? unit : 80 / height
    const left = (width - wide * unit) / 2
    page.setFillColor('#000000')
    for (const [x, top, barWidth, barHeight] of bars) page.rect(left + x * unit, y + top * unitY, barWidth * unit, barHeight * unitY, 'F')
    y += height * unitY + 16
    write(code.text, 12)
  }
}
