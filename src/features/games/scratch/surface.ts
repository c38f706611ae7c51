import { prefersCalm } from '../../../runtime'
import { settled } from '../../../ui/Later'
import { CountScratches, type Rub } from './count'

/** Two ways to rub, for a tap or a key: places between 0 and 1. */
const ways: [x: number, y: number][][] = [
  [
    [0.15, 0.33],
    [0.8, 0.22],
    [0.13, 0.45],
    [0.88, 0.32],
  ],
  [
    [0.11, 0.57],
    [0.89, 0.44],
    [0.16, 0.69],
    [0.86, 0.56],
  ],
]

/**
 * The cover of a card on its canvas: what is rubbed lets through what lies below. It is covered at once, so that
 * nothing is seen before its time. `coin` follows the finger.
 */
export function coverWith(canvas: HTMLCanvasElement, picture: string, coin: HTMLElement, isLocked: () => boolean, OnScratch: () => void) {
  const width = (canvas.width = canvas.clientWidth * 2 || 612)
  const height = (canvas.height = canvas.clientHeight * 2 || 760)
  const paint = canvas.getContext('2d')
  if (!paint) return () => {}
  const image = new Image()
  image.src = picture
  // The first stroke on a canvas takes long: until the screen stands, the same cover is its background.
  canvas.style.background = `#AEBBC8 url(${JSON.stringify(picture)}) center / cover`
  const cover = () => {
    if (!canvas.style.background) return
    paint.fillStyle = '#AEBBC8'
    paint.fillRect(0, 0, width, height)
    if (image.width) {
      const scale = Math.max(width / image.width, height / image.height)
      paint.drawImage(
        image,
        (width - image.width * scale) / 2,
        (height - image.height * scale) / 2,
        image.width * scale,
        image.height * scale,
      )
    }
    canvas.style.background = ''
  }
  setTimeout(() => void image.decode().then(cover, cover), settled)

  let x = 0,
    y = 0,
    /** The finger that rubs. Another one beside it does nothing. */
    finger: number | undefined
  const rub: Rub = { length: 0, moved: 0 }

  /** Puts the coin down without rubbing. */
  const start = (toX: number, toY: number) => {
    cover()
    paint.globalCompositeOperation = 'destination-out'
    paint.lineWidth = width / 8
    paint.lineCap = paint.lineJoin = 'round'
    x = toX
    y = toY
  }
  const rubTo = (toX: number, toY: number) => {
    paint.beginPath()
    paint.moveTo(x, y)
    paint.lineTo(toX, toY)
    paint.stroke()
    x = toX
    y = toY
    coin.style.translate = `${x / 2}px ${y / 2}px`
  }
  const at = (event: PointerEvent, step: (x: number, y: number) => void) => {
    const box = canvas.getBoundingClientRect()
    step(((event.clientX - box.left) * width) / box.width, ((event.clientY - box.top) * height) / box.height)
  }

  canvas.onpointerdown = event => {
    if (finger !== undefined) return
    rub.moved = 0
    if (isLocked()) return
    finger = event.pointerId
    rub.length = 0
    canvas.setPointerCapture(event.pointerId)
    at(event, start)
  }
  canvas.onpointermove = event => {
    if (event.pointerId !== finger || isLocked()) return
    const fromX = x,
      fromY = y
    at(event, rubTo)
    if (CountScratches(rub, Math.hypot(x - fromX, y - fromY) / width)) OnScratch()
  }
  canvas.onpointerup = canvas.onpointercancel = event => {
    if (event.pointerId !== finger) return
    finger = undefined
    if (!isLocked() && CountScratches(rub, 0, true)) OnScratch()
  }

  /** Rubs by itself, for whoever taps or presses a key. Not after a finger has just rubbed. */
  return (count: number) => {
    if (isLocked() || rub.moved > 0.03) return
    const way = ways[count % 2]!.map(([x, y]) => [x * width, y * height] as const)
    start(...way[0]!)
    const isCalm = prefersCalm()
    const began = performance.now(),
      last = way.length - 1
    let leg = 1
    const draw = (now: number) => {
      const done = isCalm ? last : Math.min(last, Math.max(0, now - began) / 130)
      while (leg < done) rubTo(...way[leg++]!)
      const [fromX, fromY] = way[leg - 1]!,
        [toX, toY] = way[leg]!,
        part = done - leg + 1
      rubTo(fromX + (toX - fromX) * part, fromY + (toY - fromY) * part)
      if (done < last) requestAnimationFrame(draw)
    }
    draw(began)
    OnScratch()
  }
}
