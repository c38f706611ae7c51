/**
 * Runs the step once as much of a part is in view, from 0 to 1. The returned function stops watching. The first report comes however
 * little is in view, and who scrolls fast gets several at once.
 */
export function onceSeen(part: Element, share: number, step: () => unknown): () => void {
  const view = new IntersectionObserver(
    reports => {
      if (!reports.some(({ isIntersecting, intersectionRatio }) => isIntersecting && intersectionRatio >= share)) return
      view.disconnect()
      step()
    },
    { threshold: share },
  )
  view.observe(part)
  return () => view.disconnect()
}
