/** What the back key does now: the newest step answers, a sheet before its screen. */
const steps: (() => unknown)[] = []

export function onBack(step: () => unknown): () => void {
  steps.push(step)
  return () => void steps.splice(steps.indexOf(step), steps.includes(step) ? 1 : 0)
}

export const backStep = () => steps.at(-1)
