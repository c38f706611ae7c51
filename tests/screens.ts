import { screens } from '../src/app/screens'
import type { Examples } from '../src/runtime'
import type { Phone } from './phone'

type Name = keyof Examples

/** Inputs to look at a screen with, where the defaults don't do. */
export const examples: Examples = Object.assign(
  {},
  ...Object.values(import.meta.glob('../src/{app,features/*}/examples.ts', { eager: true, import: 'default' })),
)

/** Every screen that stands by itself; `npm run look` can ask for a few by name. */
export const names = (process.env.SCREENS?.split(' ') ?? Object.keys(screens).filter(name => examples[name as Name] !== null)) as Name[]

/** Runs in the page. Gives what the screen still waits for when time is up. */
async function settle() {
  for (let patience = 1000; ; patience--) {
    const coming = document.querySelector('[role=progressbar], [inert][aria-hidden=true]')
    if (!coming || !patience) return coming?.innerHTML
    await new Promise(done => setTimeout(done, 20))
  }
}

/** Opens a screen, and waits until it has what it reads. */
export async function openScreen(phone: Phone, name: Name) {
  if (!screens[name]) throw new Error('no name in src/app/screens.ts')
  phone.faults.length = 0
  await phone.go(name, examples[name] ?? {})
  await settled(phone)
}

/** Waits until the screen in view has what it reads. */
export async function settled(phone: Phone) {
  const coming = await phone.run(settle, undefined)
  if (coming) throw new Error(`still waits: ${coming}`)
}

/** Runs in the page: what went wrong on this screen. */
function troubles(name: string) {
  const failure = /Não foi possível mostrar isto|Algo correu mal|Parece que está sem Internet/.exec(document.body.innerText)
  const header = document.querySelector('dialog[open]') ? null : document.querySelector('header')
  const covered = [...(header?.querySelectorAll('button') ?? [])].filter(button => {
    const { left, top, width, height } = button.getBoundingClientRect()
    return width && !button.contains(document.elementFromPoint(left + width / 2, top + height / 2))
  })
  const flat = [...document.images].filter(image => image.checkVisibility() && image.naturalWidth && !image.clientHeight)
  return [
    ...(failure ?? []),
    ...(location.pathname.endsWith(`/Velmora/${name}`) ? [] : [`gave way to ${location.pathname}`]),
    ...covered.map(button => `"${button.ariaLabel || button.innerText}" takes no tap in its middle`),
    ...flat.map(({ src }) => `${src} has no height`),
  ]
}

/** It must be the one that was asked for, and nothing may have failed. */
export async function checkScreen(phone: Phone, name: Name) {
  phone.faults.push(...(await phone.run(troubles, name)))
  if (phone.faults.length) throw new Error(phone.faults.splice(0).join('\n'))
}
