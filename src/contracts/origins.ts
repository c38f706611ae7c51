export const shopAddress: string = import.meta.env.VITE_SHOP_ADDRESS ?? 'https://loja.velmora.example/'

/** Where the maps get their streets, like 'https://tiles.example/{z}/{x}/{y}.png'. Without it they draw the coasts that the app brings. */
export const mapTiles: string = import.meta.env.VITE_MAP_TILES ?? ''
/** Whose streets they are, as their owner wants it said. */
export const mapCredit: string = import.meta.env.VITE_MAP_CREDIT ?? '© OpenStreetMap'

type Use = 'frame' | 'picture' | 'video' | 'call'

/**
 * The other origins that the app's pages may reach, and for what. The content policy lets nothing else through.
 * An area that needs one more adds a line. (The card form's stands in the back end, which runs it.)
 */
const origins: Record<string, Use[]> = {
  [new URL(shopAddress).origin]: ['frame', 'picture'],
  ...mapTiles && { [new URL(mapTiles).origin]: ['picture'] },
}

export const originsFor = (use: Use) => Object.keys(origins).filter(origin => origins[origin]!.includes(use))
