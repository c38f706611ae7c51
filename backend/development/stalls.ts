/*
 * Serves a development page with a QR code for each festival challenge and the coordinates of one
 * store near which the hunt opens. It is drawn anew at each request from the festival's and the
 * stores' data, and isn't registered in production.
 */
import type { FastifyInstance } from 'fastify'
import { qrCode } from '../runtime/barcode'
import { challenges } from '../festival/festival.content'
import { stores } from '../programme/stores'

/** The stalls of the treasure hunt for whoever tries the app: their codes, and where the phone has to be. */
export async function festivalStalls(server: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return

  server.get('/development/stalls', async (_, reply) => {
    // The list must hold a store whose ID starts with B; without one, this throws.
    const { Name, Latitude, Longitude } = stores.find(({ RentalStoreID }) => RentalStoreID.startsWith('B'))!
    // Promise.all keeps the order of the challenges, whichever code is ready first.
    const stalls = await Promise.all(
      challenges.map(async ({ Label, Code }) => `<figure>${await qrCode(Code)}<figcaption>${Label}</figcaption></figure>`),
    )
    return reply.type('text/html')
      .send(`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>The festival’s stalls</title>
      <link rel="icon" href="/art/velmora.svg"><style>figure { display: inline-block; width: 200px; margin: 24px } svg { width: 100%; height: auto }</style><body style="font:18px system-ui;text-align:center;padding:24px">
      <h1>The festival’s stalls</h1><p>The hunt opens within 500 m of any Brevanta store, such as ${Name}: ${Latitude}, ${Longitude}. The browser’s developer tools can put the phone there.</p>${stalls.join('')}</body></html>`)
  })
}
