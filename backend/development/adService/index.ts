/*
 * Plays an ad server: it decides which ad fills a zone, serves pictures and film, and counts what
 * apps report. The addresses handed out by shown, decisionFor and videoDocument lead back to the
 * routes below, where the event in the path becomes the key of a count. Counts are kept by brand
 * in memory, for as long as the server runs, and the development page reads them together with the
 * last decision request.
 */
import type { FastifyInstance } from 'fastify'
import { Service_DecisionRequestRec, Service_DecisionResponseRec } from '../../../src/contracts/records/Velmora_RetailMedia_BL'
import { toJSON } from '../../../src/runtime/record'
import { fails } from '../switches'
import { advertised, filmed } from '../../ads/ads.content'
import clip from './clip.webm?inline'
import page from './counts.html?raw'
import landing from './landing.html?raw'

const pictures = import.meta.glob<string>('./pictures/*.svg', { query: '?raw', import: 'default', eager: true })
/**
 * The inlined clip is a data URL; what follows its first comma is the base64 of the film. It is
 * decoded once, as ranges are cut from bytes.
 */
const film = Buffer.from(clip.slice(clip.indexOf(',') + 1), 'base64')

type Ad = (typeof advertised)[number]

/** Of an ad that has been in view. */
export const viewEvent = 30

const told = (event: string, { id }: Ad) => `/ads/told/${event}/${id}`

/** The ad as an app shows it. */
export const shown = (ad: Ad) => ({
  AdId: ad.id,
  Title: ad.title,
  ImageUrl: `/ads/pictures/${ad.picture}.svg`,
  ClickUrl: `/ads/click/${ad.id}`,
  ImpressionUrl: told('impression', ad),
  ImpressionScreenViewUrl: told('view', ad),
})

/**
 * The first ad of a zone wins. A missing zone becomes NaN, which equals nothing, and so finds no
 * ad.
 */
export const adIn = (zone: number) => advertised.find(ad => ad.zone === zone)

/** The same ad, as the service answers a phone. */
function decisionFor(ad: Ad) {
  const { AdId, Title, ImageUrl, ClickUrl, ImpressionUrl, ImpressionScreenViewUrl } = shown(ad)
  const Data = { Title, ImageUrl, ImpressionPixels: `<img src="${told('pixel', ad)}" alt="">`, ClickTrackers: told('click tracker', ad) }
  return {
    AdId,
    ClickUrl,
    ImpressionUrl,
    Contents: [{ Type: 'html', Template: 'image', Body: '', Data }],
    Events: [{ Id: viewEvent, Url: ImpressionScreenViewUrl }],
  }
}

/** The document of the video ad. */
export function videoDocument() {
  // The prefix keeps the film's events apart from those of a picture ad in the same brand's
  // counts. CDATA spares the address any XML escaping.
  const track = (event: string) => `<![CDATA[${told(`video ${event}`, filmed)}]]>`
  const tracked = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete', 'skip'].map(
    event => `<Tracking event="${event}">${track(event)}</Tracking>`,
  )
  // The XML declaration must be the very first thing in the document, so nothing may come before
  // it, not even a line break.
  return `<?xml version="1.0" encoding="UTF-8"?>
<VAST version="4.0"><Ad id="${filmed.id}"><InLine><AdSystem>Velmora</AdSystem><AdTitle>${filmed.brand}</AdTitle>
<Error>${track('error')}</Error><Impression>${track('impression')}</Impression>
<Creatives><Creative><Linear><Duration>00:00:12</Duration><TrackingEvents>${tracked.join('')}</TrackingEvents>
<VideoClicks><ClickThrough><![CDATA[${shown(filmed).ClickUrl}]]></ClickThrough><ClickTracking>${track('click')}</ClickTracking></VideoClicks>
<MediaFiles><MediaFile delivery="progressive" type="video/webm" width="684" height="1296"><![CDATA[/ads/clip.webm]]></MediaFile></MediaFiles></Linear></Creative></Creatives></InLine></Ad></VAST>`
}

/** Plays the service that decides on ads, and counts what it is told. In development /development/ads shows it. */
export async function adService(server: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return
  const counts: Record<string, Record<string, number>> = {}
  let last: unknown

  const count = (id: string, event: string) => {
    const ad = advertised.find(ad => ad.id === Number(id))
    // Ads of one brand add up together. An id that isn't advertised is dropped, though the caller
    // still gets its 204.
    if (ad) (counts[ad.brand] ??= {})[event] = (counts[ad.brand]![event] ?? 0) + 1
  }

  server.post('/ads/decision', async (request, reply) => {
    if (await fails('Decision')) return reply.code(500).send()
    // Kept before the body is read and checked, so that a request answered with 400 shows up on
    // the development page too.
    last = request.body
    const {
      User,
      Placements: [placement],
    } = Service_DecisionRequestRec.read(request.body)
    // Without these it can't tell whose place it is.
    if (!placement?.NetworkId || !placement.SiteId || !placement.AdTypes.some(Number)) return reply.code(400).send()
    const ad = adIn(Number(placement.ZoneIds[0]))
    // With no ad for the zone the answer is still a 200, with the user but without a decision.
    const Decisions = ad && { Displayappvl: decisionFor(ad) }
    return reply
      .type('application/json')
      .send(toJSON(Service_DecisionResponseRec, Service_DecisionResponseRec({ User, Decisions } as object)))
  })

  server.get<{ Params: { event: string; id: string } }>('/ads/told/:event/:id', async ({ params }, reply) => {
    count(params.id, params.event)
    return reply.code(204).send()
  })

  /** Is told of a tap, and leads to the brand. */
  server.get<{ Params: { id: string } }>('/ads/click/:id', async ({ params, headers }, reply) => {
    const ad = advertised.find(ad => ad.id === Number(params.id))
    if (!ad) return reply.code(404).send()
    // One address serves two callers: a browser opening it gets the landing page and isn't
    // counted, while a request that doesn't ask for HTML is counted and gets no content.
    if (headers.accept?.includes('text/html'))
      return reply
        .type('text/html')
        .send(landing.replaceAll('{brand}', ad.brand).replace('{title}', ad.title).replace('{picture}', ad.picture))
    count(params.id, 'click')
    return reply.code(204).send()
  })

  server.get<{ Params: { name: string } }>('/ads/pictures/:name', async ({ params }, reply) => {
    // The name arrives with its .svg, which completes the key that the glob gave the picture.
    const picture = pictures[`./pictures/${params.name}`]
    return picture ? reply.type('image/svg+xml').header('cache-control', 'max-age=3600').send(picture) : reply.code(404).send()
  })

  /** Phones ask for films in parts. */
  server.get('/ads/clip.webm', async ({ headers: { range } }, reply) => {
    // Only a single range with a start matches. Without one, or with a start past the end, the
    // whole film goes out.
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? []
    reply.type('video/webm').header('accept-ranges', 'bytes')
    if (from === undefined || Number(from) >= film.length) return reply.send(film)
    const end = Math.min(Number(to || Infinity), film.length - 1)
    // The end in the header is inclusive, that of subarray isn't: bytes=0-99 sends 100 bytes. An
    // open end, as in bytes=100-, runs to the last byte.
    return reply
      .code(206)
      .header('content-range', `bytes ${from}-${end}/${film.length}`)
      .send(film.subarray(Number(from), end + 1))
  })

  server.get('/development/ads', (_, reply) => reply.type('text/html').send(page))
  server.get('/development/ads/counts', async () => ({ counts, last }))
}
