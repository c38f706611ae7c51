/** Whether a Portuguese tax number holds together: its last digit checks the others. */
export function isTaxNumber(number: string): boolean {
  const sum = number.slice(0, 8).split('').reduce((sum, digit, at) => sum + Number(digit) * (9 - at), 0)
  return /^[1-9]\d{8}$/.test(number) && Number(number[8]) === (11 - (sum % 11)) % 11 % 10
}
