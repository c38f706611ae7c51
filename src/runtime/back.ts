/** What the back key does now: the newest step answers, a sheet before its screen. */
const steps: (() => unknown)[] = []

export function onBack(step: () => unknown): () => void {
  steps.push(step)
  return () => {
    const place = steps.indexOf(step)
    if (place >= 0) steps.splice(place, 1)
  }
}

export const backStep = () => steps.at(-1)
