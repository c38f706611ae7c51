/** A Portuguese number has nine digits, with or without the country's code. One from abroad has its own code, and more than ten. */
export const isTelephone = (number: string) => /^(((00)?351)?\d{9}|(?!(00)?351)\d{11,15})$/.test(number)
