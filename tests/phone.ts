import { setTimeout as pause } from 'node:timers/promises'

/** What a walk does on a phone, whatever its browser. */
export interface Phone {
  /** What the page reported as an error. */
  readonly faults: string[]
  /** Opens the app, as the next day would when it was open before. */
  open(): Promise<unknown>
  tap(name: string | RegExp): Promise<unknown>
  fill(name: string, text: string): Promise<unknown>
  sees(text: string | RegExp): Promise<unknown>
  /** Opens a screen by its name, wherever the phone is. */
  go(name: string, inputs?: object): Promise<unknown>
  /** Runs in the page. */
  run<I, O>(work: (inputs: I) => O | Promise<O>, inputs: I): Promise<O>
  picture(file: string): Promise<unknown>
  close(): Promise<unknown>
}

/** Taps as fast as a person can: the app takes anything faster for a double tap. Digits of a PIN come as they like. */
export function hand() {
  let tappedAt = 0
  return async (target: unknown, tap: () => Promise<unknown>) => {
    if (!/^\d$/.test(String(target))) await pause(tappedAt + 410 - Date.now())
    await tap()
    tappedAt = Date.now()
  }
}

/** What lies behind an open sheet can't be tapped, nor a card that lies under another one. */
export const inReach = ':is(dialog[open] *, body:not(:has(dialog[open])) *):not([inert])'

export async function typePin(phone: Phone, pin = '2580') {
  await phone.sees('0 de 4 algarismos')
  for (const digit of pin) await phone.tap(digit)
}

export async function choosePin(phone: Phone, pin = '2580') {
  await typePin(phone, pin)
  await phone.sees('Repita o PIN')
  await typePin(phone, pin)
}

/** From the first start to the app's own questions. */
export async function signIn(phone: Phone) {
  await phone.open()
  await phone.tap('Aceitar e continuar')
  await phone.tap('Entrar')
  await phone.sees('Escreva o número do seu telemóvel.')
  await phone.fill('Telemóvel', '912345678')
  await phone.fill('Palavra-passe', 'saldo-em-dia')
  await phone.tap('Entrar')
}

/** From the first start to home. */
export async function begin(phone: Phone) {
  await signIn(phone)
  await phone.fill('Nome', 'Marta')
  await phone.tap('Continuar')
  await choosePin(phone)
  await phone.tap('Agora não')
  await phone.sees('Escolhidos para si')
}

/** From home to the code at the till, with two coupons. */
export async function showCode(phone: Phone) {
  await phone.tap(/^Usar cartão/)
  await phone.tap(/em toda a fruta fresca/)
  await phone.tap(/3.€.*em compras de padaria/)
  await phone.tap('Usar cartão')
  await phone.sees('Mostre este código na caixa')
}
