/** What a deployment decides. */
const { VITE_SUPPORT_NUMBER } = import.meta.env
export const supportNumber: string = VITE_SUPPORT_NUMBER ?? '+351210000000'

/** Where the airline tells about its programme, and takes new members. */
export const milesProgrammeAddress = 'https://www.avelin.example/en-pt/miles-and-rota'
