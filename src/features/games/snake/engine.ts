/** The unit steps of the headings: up, right, down, left. Rows grow downwards. */
export const stepX = [0, 1, 0, -1],
  stepY = [-1, 0, 1, 0]

export interface Fruit {
  probability: number
  tokens: number
}

/** The first fruit whose running total of weights reaches the draw; evenly, where none has a weight. */
export function chooseRandomFruit(fruits: Fruit[], random = Math.random): number {
  const total = fruits.reduce((sum, { probability }) => sum + probability, 0)
  if (!total) return Math.floor(random() * fruits.length)
  let left = Math.floor(random() * total) + 1
  return fruits.findIndex(({ probability }) => (left -= probability) <= 0)
}

/**
 * The board and the snake on it. It wraps at the edges, grows by each fruit, and dies when it bites itself.
 * A step makes nothing new: the cells stand in arrays as long as the board.
 */
export class Engine {
  readonly x: Int16Array
  readonly y: Int16Array
  length = 0
  direction = 1
  /** Which way the last step went. A turn counts from the next one on. */
  heading = 1
  /** Where the tail was before the last step. */
  leftX = 0
  leftY = 0
  fruitX = -1
  fruitY = -1
  RandomFruit = 0
  isdead = true
  growsegments = 0
  /** Fruit caught, and what it was worth. */
  SnakeSize = 0
  tokens = 0
  /** One turn a step: two quick ones would lead into the snake's own neck. */
  keyCooldown = false
  /** The second one waits for the next step. */
  #next: number | undefined

  constructor(
    readonly columns: number,
    readonly rows: number,
    readonly fruits: Fruit[],
    private readonly random = Math.random,
  ) {
    this.x = new Int16Array(columns * rows + 1)
    this.y = new Int16Array(columns * rows + 1)
  }

  newGame() {
    const headX = Math.min(10, this.columns - 1),
      headY = Math.min(10, this.rows - 1)
    this.length = 4
    for (let at = 0; at < 4; at++) {
      this.x[at] = headX - at
      this.y[at] = headY
    }
    this.leftX = headX - 4
    this.leftY = headY
    this.direction = this.heading = 1
    this.growsegments = this.SnakeSize = this.tokens = 0
    this.isdead = this.keyCooldown = false
    this.#next = undefined
    this.addFruit()
  }

  isSnake(x: number, y: number, until = this.length) {
    for (let at = 0; at < until; at++) if (this.x[at] === x && this.y[at] === y) return true
    return false
  }

  /** On a free cell. A full board has none: that is the end. */
  addFruit() {
    const cells = this.columns * this.rows
    this.RandomFruit = chooseRandomFruit(this.fruits, this.random)
    const from = Math.floor(this.random() * cells)
    for (let at = 0; at < cells; at++) {
      const cell = (from + at) % cells,
        x = cell % this.columns,
        y = Math.floor(cell / this.columns)
      if (this.isSnake(x, y)) continue
      this.fruitX = x
      this.fruitY = y
      return
    }
    this.isdead = true
  }

  /** Never straight back. */
  turn(direction: number) {
    if (this.keyCooldown) {
      this.#next = direction
      return
    }
    if (direction === this.direction || (direction + 2) % 4 === this.direction) return
    this.direction = direction
    this.keyCooldown = true
  }

  move() {
    const { x, y, columns, rows, length } = this
    const headX = (x[0]! + stepX[this.direction]! + columns) % columns,
      headY = (y[0]! + stepY[this.direction]! + rows) % rows
    this.keyCooldown = false
    this.leftX = x[length - 1]!
    this.leftY = y[length - 1]!
    // Where the tail makes room in this step, the head may go.
    if (this.isSnake(headX, headY, this.growsegments ? length : length - 1)) {
      this.isdead = true
      return
    }
    this.heading = this.direction
    if (this.growsegments) {
      this.growsegments--
      this.length++
    }
    x.copyWithin(1, 0, this.length - 1)
    y.copyWithin(1, 0, this.length - 1)
    x[0] = headX
    y[0] = headY
    const next = this.#next
    this.#next = undefined
    if (next !== undefined) this.turn(next)
    if (headX !== this.fruitX || headY !== this.fruitY) return
    this.growsegments++
    this.SnakeSize++
    this.tokens += this.fruits[this.RandomFruit]?.tokens ?? 0
    this.addFruit()
  }
}

/** Which way a finger went; nothing for a touch, or for one that went neither way. */
export function swipeOf(dx: number, dy: number): number | undefined {
  const acrossBy = Math.abs(dx),
    upBy = Math.abs(dy)
  if (acrossBy > upBy && acrossBy > 5) return dx > 0 ? 1 : 3
  if (upBy > acrossBy && upBy > 5) return dy > 0 ? 2 : 0
}

/** By the window: the smallest, small, medium and large phones. */
export function phoneSize(width: number, height: number): number {
  if (width <= 290 && height <= 666) return 1
  if (width >= 291 && height <= 667) return 2
  if (height >= 668) return height <= 800 ? 3 : 4
  return 0
}

/** Width and height, in whole cells of 24. */
export function arenaSize(PhoneSize: number, isSwipe: boolean): [number, number] {
  if (isSwipe) return PhoneSize === 1 ? [240, 360] : [312, 432]
  return [312, PhoneSize === 1 ? 240 : PhoneSize === 2 ? 288 : 336]
}
