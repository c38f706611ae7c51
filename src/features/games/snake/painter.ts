import { stepX, stepY, type Engine } from './engine'

export const cell = 24

/** A picture as the canvas takes it at once: a drawing would be made anew each time. Nothing when it doesn't come. */
export async function sprite(address: string): Promise<HTMLCanvasElement | undefined> {
  const picture = new Image()
  picture.src = address
  const canvas = document.createElement('canvas')
  try {
    await picture.decode()
    canvas.width = canvas.height = cell * 4
    canvas.getContext('2d')!.drawImage(picture, 0, 0, cell * 4, cell * 4)
    return canvas
  } catch {
    return undefined
  }
}

/** The board itself is the canvas's ground. Only fruit and snake are drawn, at whatever part of a step it is. */
export class Painter {
  readonly #paint: CanvasRenderingContext2D
  fruits: (HTMLCanvasElement | undefined)[] = []
  head: HTMLCanvasElement | undefined

  constructor(
    canvas: HTMLCanvasElement,
    private readonly width: number,
    private readonly height: number,
  ) {
    canvas.width = width * 2
    canvas.height = height * 2
    this.#paint = canvas.getContext('2d')!
    this.#paint.scale(2, 2)
    this.#paint.lineCap = this.#paint.lineJoin = 'round'
  }

  loading(loadcount: number, loadtotal: number, words: string) {
    const paint = this.#paint,
      { width, height } = this
    paint.clearRect(0, 0, width, height)
    paint.lineWidth = 3
    paint.strokeStyle = paint.fillStyle = '#74B442'
    paint.strokeRect(18.5, height - 50.5, width - 37, 32)
    paint.fillRect(18.5, height - 50.5, loadtotal ? (loadcount / loadtotal) * (width - 37) : 0, 32)
    paint.fillStyle = '#000000'
    paint.font = '16px Verdana'
    paint.fillText(words, 18, height - 79.5)
  }

  /** `part` of the way from the last step to the next. */
  render(game: Engine, part: number) {
    const paint = this.#paint
    paint.clearRect(0, 0, this.width, this.height)
    const fruit = this.fruits[game.RandomFruit]
    // A little larger than its cell, and whole at the edges too.
    const within = (place: number, room: number) => Math.min(Math.max(place * cell - 3, 0), room - cell - 6)
    if (fruit) paint.drawImage(fruit, within(game.fruitX, this.width), within(game.fruitY, this.height), cell + 6, cell + 6)
    else {
      paint.fillStyle = '#E5484D'
      paint.beginPath()
      paint.arc((game.fruitX + 0.5) * cell, (game.fruitY + 0.5) * cell, 8, 0, 7)
      paint.fill()
    }
    if (!game.length) return
    this.#body(game, part)
    paint.strokeStyle = '#4E8A2E'
    paint.lineWidth = 19
    paint.stroke()
    paint.strokeStyle = '#74B442'
    paint.lineWidth = 14
    paint.stroke()
    this.#dots(game, part)
    this.#head(game, part)
  }

  /** From the neck to the tail. Where the snake leaves the board, its line does too, and comes in on the other side. */
  #body(game: Engine, part: number) {
    const { x, y, length } = game,
      paint = this.#paint
    paint.beginPath()
    const neckX = x[0]! - stepX[game.heading]!,
      neckY = y[0]! - stepY[game.heading]!
    const isHome = neckX === x[1] && neckY === y[1]
    paint.moveTo(this.#at(x[0]! - (x[0]! - neckX) * (1 - part)), this.#at(y[0]! - (y[0]! - neckY) * (1 - part)))
    if (isHome) paint.lineTo(this.#at(neckX), this.#at(neckY))
    else {
      paint.lineTo(this.#at(neckX), this.#at(neckY))
      paint.moveTo(this.#at(x[1]! + stepX[game.heading]! * part), this.#at(y[1]! + stepY[game.heading]! * part))
      paint.lineTo(this.#at(x[1]!), this.#at(y[1]!))
    }
    for (let at = 2; at < length; at++) this.#link(x[at - 1]!, y[at - 1]!, x[at]!, y[at]!, 1)
    this.#link(x[length - 1]!, y[length - 1]!, game.leftX, game.leftY, 1 - part)
  }

  /** One on each part, which moves along with it. */
  #dots({ x, y, length, leftX, leftY }: Engine, part: number) {
    const paint = this.#paint,
      left = 1 - part
    // Over an edge the way is one step too, in the other direction.
    const way = (to: number, from: number) => (Math.abs(to - from) > 1 ? Math.sign(from - to) : to - from)
    paint.beginPath()
    for (let at = 1; at < length; at++) {
      const isTail = at === length - 1
      const dotX = this.#at(x[at]! - way(x[at]!, isTail ? leftX : x[at + 1]!) * left),
        dotY = this.#at(y[at]! - way(y[at]!, isTail ? leftY : y[at + 1]!) * left)
      paint.moveTo(dotX, dotY)
      paint.arc(dotX, dotY, 2.5, 0, 7)
    }
    paint.fillStyle = '#4E8A2E'
    paint.fill()
  }

  #at(place: number) {
    return (place + 0.5) * cell
  }

  #link(fromX: number, fromY: number, toX: number, toY: number, part: number) {
    const paint = this.#paint,
      wayX = toX - fromX,
      wayY = toY - fromY
    if (Math.abs(wayX) + Math.abs(wayY) < 2) return paint.lineTo(this.#at(fromX + wayX * part), this.#at(fromY + wayY * part))
    const outX = -Math.sign(wayX),
      outY = -Math.sign(wayY)
    paint.lineTo(this.#at(fromX + outX * part), this.#at(fromY + outY * part))
    paint.moveTo(this.#at(toX - outX), this.#at(toY - outY))
    paint.lineTo(this.#at(toX - outX * (1 - part)), this.#at(toY - outY * (1 - part)))
  }

  /** It looks where it is told to at once. */
  #head({ x, y, direction, heading }: Engine, part: number) {
    const paint = this.#paint
    paint.save()
    paint.translate(this.#at(x[0]! - stepX[heading]! * (1 - part)), this.#at(y[0]! - stepY[heading]! * (1 - part)))
    paint.rotate(((direction - 1) * Math.PI) / 2)
    if (this.head) paint.drawImage(this.head, -cell, -cell, 2 * cell, 2 * cell)
    else {
      paint.fillStyle = '#8FC95F'
      paint.fillRect(-8, -13, 20, 26)
    }
    paint.restore()
  }
}
