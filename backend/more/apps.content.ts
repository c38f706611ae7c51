/*
 * Turns a short list of apps into the records that the app shows, with the texts chosen by the
 * caller's say.
 */
import { ExternalAppDetailsRec } from '../../src/contracts/records/Velmora_CS'
import type { Say, Words } from '../runtime/sessions'

/** The chain's other apps, in the order in which they are listed. Each has its picture in public/art/brands/. */
const apps: { id: number; name: string; art: string; about: Words }[] = [
  { id: 1, name: 'Brevanta Online', art: 'brevanta', about: ['As suas compras, entregues em casa', 'Your shopping, delivered to your door'] },
  { id: 2, name: 'Zovo', art: 'zovo', about: ['Abasteça e pague sem sair do carro', 'Fill up and pay without leaving your car'] },
  { id: 3, name: 'Halvesta', art: 'halvesta', about: ['Marque consultas e veja os seus exames', 'Appointments and test results'] },
  { id: 4, name: 'Orbelle', art: 'orbelle', about: ['Os movimentos do seu cartão de pagamento', 'What you paid with your card'] },
]

/**
 * The one word in art makes the schemes, the store addresses and the picture's path, so changing
 * it changes them all and the picture's file has to be renamed too. Order comes from the position
 * in the list, starting at 1: moving an entry is enough to renumber the rest.
 */
export const externalApps = (say: Say) => apps.map(({ id, name, about, art }, at) => ExternalAppDetailsRec({
  ExternalAppId: id,
  Title: name,
  Description: say(...about),
  AndroidScheme: `pt.velmora.${art}`,
  AndroidEndpoint: `${art}://open`,
  AndroidEndpointNotInstalled: `https://play.google.com/store/apps/details?id=pt.velmora.${art}`,
  iOSScheme: `${art}://`,
  iOSEndpoint: `${art}://open`,
  iOSEndpointNotInstalled: `https://apps.apple.com/pt/app/${art}/id0000000000`,
  ImagePath: `/art/brands/${art}.svg`,
  Order: at + 1,
  IsActive: true,
}))
