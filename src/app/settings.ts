/** What a deployment decides. */
const { VITE_SUPPORT_NUMBER } = import.meta.env
export const supportNumber: string = VITE_SUPPORT_NUMBER ?? '+351210000000'

/** Where the airline tells about its programme, and takes new members. */
export const milesProgrammeAddress = 'https://www.avelin.example/en-pt/miles-and-rota'

/** The app's own page in each store. */
export const storePages = {
  android: 'https://play.google.com/store/apps/details?id=pt.velmora.app',
  ios: 'https://apps.apple.com/pt/app/velmora/id0000000000',
}
