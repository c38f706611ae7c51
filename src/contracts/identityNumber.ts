/** The same number however it was typed. */
export const plainNumber = (number: string) => number.replace(/[\s\p{Dash}./]/gu, '').toUpperCase()

/** Whether the number of a citizen's card holds together: nine digits, two signs of its edition, and a last digit that checks them all. */
export function isCitizenNumber(number: string): boolean {
  const plain = plainNumber(number)
  const sum = plain.split('').reduce((sum, sign, at) => {
    const value = parseInt(sign, 36) * (at % 2 ? 1 : 2)
    return sum + (at % 2 || value < 10 ? value : value - 9)
  }, 0)
  return /^\d{9}[\dA-Z]{2}\d$/.test(plain) && sum % 10 === 0
}

/** Passports and other documents have no common form. */
export const isDocumentNumber = (number: string, isCitizenCard: boolean) =>
  (isCitizenCard ? isCitizenNumber(number) : /^[\dA-Z]{5,15}$/.test(plainNumber(number)))

/** What a holder is called on a ticket. */
export const isHolderName = (name: string) => name.trim().length >= 5
