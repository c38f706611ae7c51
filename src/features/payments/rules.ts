import type { PaymentCard } from '../../blocks/PaymentCard'

type FormStep = 'fails' | 'works' | 'rests' | 'adds'

/** What a message of the card form means; one can mean several things, in this order. */
export function formSteps(message: unknown): FormStep[] {
  const { status, operation } = (message ?? {}) as { status?: unknown; operation?: unknown }
  const steps: (FormStep | false)[] = [
    typeof status === 'number' && status > 299 && 'fails',
    (operation === 'preAssociate' || operation === 'preConfirm') && 'works',
    (operation === 'token' || operation === 'associate' || operation === 'confirm') && 'rests',
    status === 201 && operation === 'confirm' && 'adds',
  ]
  return steps.filter(step => step !== false)
}

/** Groups of four, at most four of them. Fewer than four digits stay as they were typed. */
export function FormatCreditCard(typed: string) {
  const digits = typed.replace(/\D/g, '')
  return digits.length < 4
    ? typed
    : digits
        .slice(0, 16)
        .match(/.{1,4}/g)!
        .join(' ')
}

/** "12 / 25"; a month that can only have one digit gets its zero. */
export function MaskDate(typed: string) {
  const kept = typed.replace(/[\s/]/g, '').replace(/^[2-9]$/, '0$&')
  return kept.length > 2 ? `${kept.slice(0, 2)} / ${kept.slice(2)}` : kept
}

/** As it is printed on cards. */
export const withoutAccents = (name: string) => name.normalize('NFD').replace(/\p{Diacritic}/gu, '')

/** The names that were changed. An empty one counts as no change. */
export const newNames = (cards: PaymentCard[], names: Record<string, string>) =>
  cards.flatMap(({ PaymentMethodId, IsActive, Alias }) => {
    const name = names[PaymentMethodId]?.trim()
    return name && name !== Alias ? [{ PaymentMethodId, IsActive, Alias: name }] : []
  })

/** The issuer's terms: UTF-8, or the older encoding in which each byte is a letter. */
export function decodeTerms(base64: string) {
  const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('latin1').decode(bytes)
  }
}

const textsIn = (value: unknown): string[] =>
  typeof value === 'string' ? [value] : value instanceof Object ? Object.values(value).flatMap(textsIn) : []

/** Whether the wallet tells of this card that it can pay now. "INACTIVE" isn't active, and what a value is called says nothing. */
export const isActivated = (card: object, cardId: string) => {
  const texts = textsIn(card)
  return texts.some(text => /\bactive\b/i.test(text)) && (!cardId || !('id' in card) || card.id === cardId)
}

/** Whom a push is for. One that can't be read is for nobody. */
export function pushKind({ mea_data, mea_token_status }: Record<string, string>): 'wallet' | 'transaction' | 'unreadable' {
  try {
    const data = mea_data ? (JSON.parse(mea_data) as unknown) : {}
    if (data === null) return 'unreadable'
    if (mea_token_status || (typeof data === 'object' && Object.hasOwn(data, 'encryptedData'))) return 'wallet'
    return 'transaction'
  } catch {
    return 'unreadable'
  }
}

/** Merchants write "23.40", "23,40 €", or "1.234,50". What could be read in two ways, such as "1.234", is no price. */
export function priceOf(SaleAmount: string) {
  const amount = SaleAmount.replace(/[€\s]|[.,](?=.*[.,])/g, '')
  return /^\d+([.,]\d\d?)?$/.test(amount) ? Number(amount.replace(',', '.')) : 0
}
