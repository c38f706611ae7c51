import { onceLeft, prefersCalm } from '../runtime'

/**
 * Confetti over the whole screen, also over an open sheet, until another screen comes. Resolves when the last piece has fallen; at once
 * for those who wish for less movement, and where a lost network kept it away.
 */
export async function celebrate() {
  if (prefersCalm()) return
  const canvas = document.createElement('canvas')
  const forgetIt = onceLeft(() => canvas.remove())
  canvas.popover = 'manual'
  canvas.ariaHidden = 'true'
  canvas.style.cssText = 'position:fixed;inset:0;width:100%;height:100%;padding:0;border:0;background:none;pointer-events:none'
  document.body.append(canvas)
  const throwConfetti = await import('canvas-confetti').then(
    ({ default: confetti }) => confetti,
    () => undefined,
  )
  if (throwConfetti && canvas.isConnected) {
    canvas.showPopover()
    await throwConfetti.create(canvas, { resize: true })({
      particleCount: 90,
      spread: 75,
      startVelocity: 42,
      origin: { y: 0.55 },
      colors: ['#EB0203', '#F6C445', '#74B442', '#0099B4', '#7D5FB2'],
    })
  }
  canvas.remove()
  forgetIt()
}
