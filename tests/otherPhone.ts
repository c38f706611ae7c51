import { mkdir, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import { startBackEnd } from './app'
import { patiently, type OtherBrowser } from './otherBrowser'
import { hand, inReach, type Phone } from './phone'

/** Runs in the page, before anything else does: what the page reports as an error waits there for the next question. */
const listen = () => {
  const faults: string[] = []
  const note = (fault: unknown) => faults.push(String((fault as Error)?.stack || fault))
  addEventListener('error', ({ error, message }) => note(error ?? message))
  addEventListener('unhandledrejection', ({ reason }) => note(reason))
  addEventListener('securitypolicyviolation', ({ violatedDirective, blockedURI }) => note(`${violatedDirective} refuses ${blockedURI}`))
  window.console.error = (...words) => note(words.join(' '))
  return faults
}

/** Runs in the page: whether this stands on the screen. */
const isSeen = ({ source, flags }: RegExp) => new RegExp(source, flags).test(document.body.innerText)

/** Runs in the page: the control of this name, once it can be tapped and no longer moves. */
async function find({ inReach, name: { source, flags } }: { inReach: string; name: RegExp }) {
  const name = new RegExp(source, flags)
  const nameOf = (control: HTMLInputElement) => control.ariaLabel ?? control.labels?.[0]?.textContent ?? control.textContent
  const control = [...document.querySelectorAll<HTMLInputElement>('button, a, input')].find(
    control =>
      control.matches(inReach) &&
      !control.disabled &&
      !control.closest('[aria-disabled=true]') &&
      control.checkVisibility() &&
      !control.closest('[inert]') &&
      name.test(nameOf(control)),
  )
  // The rows of a long list are drawn as they come near: one looks through the open sheet, and again from its top.
  if (!control)
    for (const part of document.querySelectorAll('dialog[open] *'))
      if (part.scrollHeight > part.clientHeight + 1 && getComputedStyle(part).overflowY === 'auto')
        part.scrollTop = part.scrollTop + part.clientHeight > part.scrollHeight - 2 ? 0 : part.scrollTop + part.clientHeight / 2
  control?.scrollIntoView({ block: 'center', behavior: 'instant' })
  const middle = () => {
    const { left = 0, top = 0, width = 0, height = 0 } = control?.getBoundingClientRect() ?? {}
    return [left + width / 2, top + height / 2] as const
  }
  const before = middle()
  await new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done)))
  // A screen that is about to move in stands still too, beside the one that is seen, and on a busy machine also halfway.
  const isMoving = control?.closest('#app > *')?.getAnimations().length
  return !isMoving && String(middle()) === String(before) && control?.contains(document.elementFromPoint(...before)) ? control : undefined
}

/** A text as a walk gives it, in the form in which it reaches the page. */
function pattern(text: string | RegExp) {
  const { source, flags } = new RegExp(typeof text === 'string' ? text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&') : text)
  return { source, flags } as RegExp
}

/** The app on a fresh phone whose browser isn't of Chromium's family. */
export class OtherPhone implements Phone {
  readonly faults: string[] = []
  readonly #hand = hand()

  private constructor(
    private readonly browser: OtherBrowser,
    private readonly backEnd: Awaited<ReturnType<typeof startBackEnd>>,
  ) {}

  static async take(build: string, browser: Promise<OtherBrowser>) {
    const phone = new OtherPhone(await browser, await startBackEnd(build))
    await phone.open()
    // These browsers can't be told their language from outside.
    await phone.run(() => localStorage.setItem('Velmora', JSON.stringify({ Locale: 'pt-PT' })), undefined)
    return phone
  }

  open() {
    return this.browser.open(this.backEnd.address)
  }

  async run<I, O>(work: (inputs: I) => O | Promise<O>, inputs: I): Promise<O> {
    const script = `
      const [inputs, done] = arguments
      window.faults ??= (${listen})()
      Promise.resolve((${work})(inputs)).then(result => done({ result, faults: window.faults.splice(0) }), error => done({ error: String(error) }))`
    const { result, error, faults } = await this.browser.run(script, [inputs])
    if (error) throw new Error(error)
    this.faults.push(...faults)
    return result
  }

  tap(name: string | RegExp) {
    return this.#hand(name, () =>
      patiently(async () => {
        const element = await this.run(find, { inReach, name: pattern(name) })
        if (!element) throw new Error(`Nothing to tap: ${name}`)
        await this.browser.tap(Object.values(element)[0] as string)
      }),
    )
  }

  async fill(name: string, text: string) {
    await this.tap(name)
    await this.run(text => document.execCommand('insertText', false, text), text)
  }

  pressBack() {
    return this.browser.pressBack()
  }

  sees(text: string | RegExp) {
    return patiently(async () => {
      if (!(await this.run(isSeen, pattern(text)))) throw new Error(`Not on the screen: ${text}`)
    })
  }

  go(name: string, inputs = {}) {
    return this.run(([name, inputs]) => (globalThis as any).go(name, inputs, 'None'), [name, inputs] as const)
  }

  async picture(file: string) {
    await mkdir(dirname(file), { recursive: true })
    await writeFile(file, await this.browser.picture(), 'base64')
  }

  async close() {
    await this.browser.close()
    await this.backEnd.stop()
  }
}
