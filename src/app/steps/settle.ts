import { database } from '../../localdb/connection'
import { trace } from '../../logging/messageLog'
import { cardholder } from '../../logging/sender'
import { isOnline, onNetworkChange } from '../../platform/network'
import { secureStore } from '../../platform/secureStore'
import { onResume } from '../../platform/shell'
import { arriving, fromJSON, onceLeft, screenInView } from '../../runtime'
import { hasEntered } from '../gate'
import { OpenStep, knownSteps, settler } from './openStep'
import { forgetStep, GetOpenSteps } from './kept'
import { declared, type Step } from './step'
import { showUnknown } from './Unknown'

/** The cardholder's open steps, those of earlier runs too. Of one kind, they wait for no other area of the app. */
export async function openSteps(kind?: Step): Promise<OpenStep[]> {
  const steps = GetOpenSteps().filter(({ Address }) => !kind || Address === kind.endpoint.address)
  if (steps.some(({ Address }) => !declared.has(Address))) await declareAll()
  for (const { Reference, Address, Screen, Day } of steps) {
    if (knownSteps.has(Reference)) continue
    try {
      const step = declared.get(Address),
        sent = await secureStore.get(Reference)
      // Somebody else may have asked for them at the same time.
      if (knownSteps.has(Reference)) continue
      if (step && sent) new OpenStep(step, fromJSON(step.keeps, sent), { Reference, Screen, Day })
      else await forgetStep(Reference)
    } catch (error) {
      trace('steps', error)
    }
  }
  return [...knownSteps.values()].filter(
    ({ Owner, isHeld, end, step }) => Owner === cardholder.LogId && !end && !isHeld && (!kind || step === kind),
  )
}

/** Loads the steps of every area: a step that an earlier run has left open may be any of them. */
const declareAll = () => arriving(Promise.all(Object.values(import.meta.glob('../../features/**/steps.ts')).map(load => load())))

/** Asks about all that is open, and again until nothing is. */
export async function settle() {
  if (database.isElsewhere || !isOnline() || document.hidden) return keepAsking()
  try {
    const open = await openSteps()
    await Promise.all(open.map(one => one.ask()))
    if (open.some(({ end }) => !end)) keepAsking()
  } catch (error) {
    trace('steps', error)
    keepAsking()
  }
}

/** While somebody signs in, nobody knows whose phone it is. */
const askAgain = () => (hasEntered() ? settle() : keepAsking())

let next: ReturnType<typeof setTimeout> | undefined
let isFollowing = false,
  isMeeting = false

/** After some seconds, with the network, and when the app comes back to the front. */
function keepAsking() {
  clearTimeout(next)
  next = setTimeout(askAgain, 5000)
  if (!isMeeting) onceLeft(meet)
  isMeeting = true
  if (isFollowing) return
  isFollowing = true
  onNetworkChange(askAgain)
  onResume(askAgain)
}

settler.start = keepAsking

/** Whoever comes back to the screen where they began it finds the question again, and no button that knows of nothing. */
const meet = () =>
  setTimeout(async () => {
    const open = await openSteps()
    isMeeting = open.length > 0
    if (isMeeting) onceLeft(meet)
    const here = open.find(({ Screen, step }) => Screen === screenInView() && !step.isClaim && !step.about)
    await here?.ask()
    if (here && !here.end && here.Screen === screenInView()) await showUnknown(here)
  })
