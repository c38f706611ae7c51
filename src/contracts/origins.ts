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

export const adsAddress: string = import.meta.env.VITE_ADS_ADDRESS
const otherOrigins: string = import.meta.env.VITE_OTHER_ORIGINS

/** What the app's pages may reach beside their own server: the content policy lets nothing else through. A frame may come from anywhere. */
export function reachedOrigins() {
  const addresses = [shopAddress, mapTiles, adsAddress, ...otherOrigins.split(' ')].filter(Boolean)
  // Maps may come from several hosts of one service: https://{s}.tiles.example.
  return [...new Set(addresses.map(address => new URL(address.replace('{s}', '*')).origin))]
}
