// What a deployment decides: `.env` says what each is for.

export const shopAddress: string = import.meta.env.VITE_SHOP_ADDRESS
export const contactAddress: string = import.meta.env.VITE_CONTACT_ADDRESS
export const challengesAddress: string = import.meta.env.VITE_CHALLENGES_ADDRESS

const healthPlanHost: string = import.meta.env.VITE_HEALTH_PLAN_HOST
/** The health plan's own page, which opens in a browser. */
export const healthPlanPage =
  `${healthPlanHost && `https://${healthPlanHost}`}/plano-de-saude-gratis-velmora/?utm_source=velmora&utm_medium=app_velmora&utm_campaign=planosaudeapp`
/** The app itself is framed by nobody. */
export const HostPageOrigin: string = import.meta.env.VITE_HOST_PAGE_ORIGIN

export const mapTiles: string = import.meta.env.VITE_MAP_TILES
export const mapCredit: string = import.meta.env.VITE_MAP_CREDIT

const otherOrigins: string = import.meta.env.VITE_OTHER_ORIGINS

export const adsAddress: string = import.meta.env.VITE_ADS_ADDRESS
const adsOrigins: string = import.meta.env.VITE_ADS_ORIGINS

type Use = 'picture' | 'video' | 'call'

/**
 * The other origins that the app's pages may reach, and for what. The content policy lets nothing else through.
 * An area that needs one more adds a line. What stands in a frame may come from anywhere.
 */
const reached = (): [address: string, ...Use[]][] => [
  [shopAddress, 'picture'],
  ...otherOrigins.split(' ').map((address): [string, ...Use[]] => [address, 'call', 'picture']),
  ...[adsAddress, ...adsOrigins.split(' ')].map((address): [string, ...Use[]] => [address, 'call', 'picture', 'video']),
  [mapTiles, 'picture'],
]

export function originsFor(use: Use) {
  const addresses = reached().flatMap(([address, ...uses]) => (address && uses.includes(use) ? address : []))
  // Maps may come from several hosts of one service: https://{s}.tiles.example.
  return [...new Set(addresses.map(address => new URL(address.replace('{s}', '*')).origin))]
}
