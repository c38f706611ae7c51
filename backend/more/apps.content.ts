import { ExternalAppDetailsRec } from '../../src/contracts/records/Velmora_CS'

/** The chain's other apps, in the order in which they are listed. Each has its picture in public/art/brands/. */
const apps = [
  { id: 1, name: 'Brevanta Online', about: 'As suas compras, entregues em casa', art: 'brevanta' },
  { id: 2, name: 'Zovo', about: 'Abasteça e pague sem sair do carro', art: 'zovo' },
  { id: 3, name: 'Halvesta', about: 'Marque consultas e veja os seus exames', art: 'halvesta' },
  { id: 4, name: 'Orbelle', about: 'Os movimentos do seu cartão de pagamento', art: 'orbelle' },
]

export const externalApps = apps.map(({ id, name, about, art }, at) => ExternalAppDetailsRec({
  ExternalAppId: id,
  Title: name,
  Description: about,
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
