type Step = (data: any) => unknown

const steps = new Map<string, Step>()

function stepOf(EventName: string) {
  const step = steps.get(EventName)
  if (!step) throw new Error(`Event listener "${EventName}" doesn't exist.`)
  return step
}

/**
 * The step gets whatever is dispatched under the name, also after its screen
 * was left: whoever listens has to stop. The first one under a name stays.
 */
export function CreateEventListener(EventName: string, OnEventTriggered: Step) {
  if (!steps.has(EventName)) steps.set(EventName, OnEventTriggered)
}

export function DispatchEvent(EventName: string, Data: unknown) {
  stepOf(EventName)(Data)
}

export function RemoveListener(EventName: string, EventObject: Step) {
  if (stepOf(EventName) === EventObject) steps.delete(EventName)
}
