import { isEmail } from '../contracts/email'
import { isTaxNumber } from '../contracts/taxNumber'
import { isTelephone } from '../contracts/telephone'
import { say } from '../runtime'

/** Only digits, as many as there is room for: also of a number that was pasted with its blanks. */
export const digits = (most: number) => (text: string) => text.replace(/\D/g, '').slice(0, most)

/** Gives what was typed its form. The cursor stays behind what it stood behind. */
export function applyMask(input: HTMLInputElement, mask: (text: string) => string): string {
  const masked = mask(input.value)
  if (masked !== input.value) {
    const place = mask(input.value.slice(0, input.selectionStart ?? undefined)).length
    input.value = masked
    input.setSelectionRange(place, place)
  }
  return masked
}

/** The field takes only digits, as many as these. It has no `maxLength`, which would cut the end off a number pasted with blanks. */
export const digitsOf = (input: HTMLInputElement, most: number) => applyMask(input, digits(most))

/** "4450212" becomes "4450-212". */
export const postalCode = (text: string) => digits(7)(text).replace(/^(\d{4})(?=\d)/, '$1-')

/** A number from the contacts brings its country's code along, in brackets perhaps, or behind signs that nobody sees. */
export const withoutCode = (code: string, text: string) => text.replace(new RegExp(`^\\D*(\\+|00)${code}`), '')

/** Typed by hand, "+" goes before the "351" behind it is complete: that goes once nine digits follow, which are a whole number. */
export const nationalNumber = (text: string) => digits(15)(text).replace(/^(00)?351(?=\d{9}$)/, '')

/** "912345678" becomes "912 345 678", also with the country's code before it. */
export const telephone = (text: string) => nationalNumber(text).replace(/\d{3}(?=\d)/g, '$& ')

/** A card's number has 13 digits, the first of them no 0. */
export const isCardNumber = (text: string) => /^[1-9]\d{12}$/.test(text)

/** What is wrong with an e-mail address; empty when nothing is. */
export function emailFault(text: string): string {
  if (isEmail(text)) return ''
  if (!text) return say('Escreva o seu e-mail.', 'Please type your e-mail address.')
  if (/\s/.test(text)) return say('Um e-mail não tem espaços.', 'An e-mail address has no spaces.')
  if (!text.includes('@')) return say('Falta o «@».', 'The “@” is missing.')
  if (/@[^.]*\.?$/.test(text)) return say('Falta o fim do endereço, por exemplo «.pt».', 'The end is missing, such as “.pt”.')
  return say('Este e-mail não está certo.', 'This e-mail address isn’t right.')
}

/** What is wrong with a telephone number; empty when nothing is. */
export function telephoneFault(text: string): string {
  if (isTelephone(text)) return ''
  return text.length < 9
    ? say('Faltam algarismos.', 'Some digits are missing.')
    : say('São 9 algarismos, ou 00 e o indicativo de outro país.', 'It has 9 digits, or begins with 00 and another country’s code.')
}

/** What is wrong with a tax number; empty when nothing is. */
export function taxNumberFault(text: string): string {
  if (isTaxNumber(text)) return ''
  return text.length < 9
    ? say('Um NIF tem 9 algarismos.', 'A tax number has 9 digits.')
    : say('Há um algarismo trocado neste NIF.', 'One of the digits is wrong.')
}

const mailDomains = ['gmail.com', 'hotmail.com', 'outlook.com', 'outlook.pt', 'sapo.pt', 'icloud.com', 'live.com.pt', 'yahoo.com']

/**
 * The address with each usual domain, once somebody gets to it: of these the browser offers what fits. There is always one, also where none
 * fits. If the first came or the last one went while a phone's keyboard composes a word, Chromium would write that word twice.
 */
export function wholeAddresses(text: string): string[] {
  const [person, domain] = text.split('@')
  return domain === undefined ? ['@'] : mailDomains.map(known => `${person}@${known}`).filter(address => address !== text)
}
