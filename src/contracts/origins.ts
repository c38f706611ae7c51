const { VITE_SHOP_ADDRESS, VITE_CONTACT_ADDRESS } = import.meta.env

/** The pages of other services that a deployment has. Where it names none, the back end serves one of its own. */
export const shopAddress: string = VITE_SHOP_ADDRESS ?? ''
export const contactAddress: string = VITE_CONTACT_ADDRESS ?? ''

const { VITE_HEALTH_PLAN_HOST } = import.meta.env
/** The health plan's own page, which opens in a browser. */
export const healthPlanPage =
  `${VITE_HEALTH_PLAN_HOST ? `https://${VITE_HEALTH_PLAN_HOST}` : ''}/plano-de-saude-gratis-velmora/?utm_source=velmora&utm_medium=app_velmora&utm_campaign=planosaudeapp`
/**
 * The partner’s page that frames the health plan’s price search, where that is served
 * by itself: it hears what was searched there. The app itself is framed by nobody.
 */
export const HostPageOrigin: string = import.meta.env.VITE_HOST_PAGE_ORIGIN ?? ''

/** Where the maps get their streets, like 'https://tiles.example/{z}/{x}/{y}.png'. Without it they draw the coasts that the app brings. */
export const mapTiles: string = import.meta.env.VITE_MAP_TILES ?? ''
/** Whose streets they are, as their owner wants it said. */
export const mapCredit: string = import.meta.env.VITE_MAP_CREDIT ?? '© OpenStreetMap'

/** Where phones ask for an ad. Its pictures and films come from there too. */
export const adsAddress: string = import.meta.env.VITE_ADS_ADDRESS ?? ''
/** Under which numbers the service knows the programme, the app, and the kind of ad that is shown where content names none. */
export const adsNetwork = Number(import.meta.env.VITE_ADS_NETWORK ?? 1)
export const adsSite = Number(import.meta.env.VITE_ADS_SITE ?? 1)
export const adsType = Number(import.meta.env.VITE_ADS_TYPE ?? 1)

type Use = 'frame' | 'picture' | 'video' | 'call'

/**
 * The other origins that the app's pages may reach, and for what. The content policy lets nothing else through.
 * An area that needs one more adds a line. (Those of the pages that the back end serves itself stand there.)
 */
const origins: Record<string, Use[]> = {
  ...shopAddress && { [new URL(shopAddress).origin]: ['frame', 'picture'] },
  ...contactAddress && { [new URL(contactAddress).origin]: ['frame'] },
  ...adsAddress && { [new URL(adsAddress).origin]: ['call', 'picture', 'video'] },
  ...mapTiles && { [new URL(mapTiles).origin]: ['picture'] },
}

export const originsFor = (use: Use) => Object.keys(origins).filter(origin => origins[origin]!.includes(use))
