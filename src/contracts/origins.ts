export const shopAddress: string = import.meta.env.VITE_SHOP_ADDRESS ?? 'https://loja.velmora.example/'

type Use = 'frame' | 'picture' | 'video' | 'call'

/**
 * The other origins that the app's pages may reach, and for what. The content policy lets nothing else through.
 * An area that needs one more adds a line. (The card form's stands in the back end, which runs it.)
 */
const origins: Record<string, Use[]> = {
  [new URL(shopAddress).origin]: ['frame', 'picture'],
  'https://tile.openstreetmap.org': ['picture'],
}

export const originsFor = (use: Use) => Object.keys(origins).filter(origin => origins[origin]!.includes(use))
