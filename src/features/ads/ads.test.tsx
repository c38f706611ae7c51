// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../../backend/runtime/cardholder'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import { Fetch_GetPreferences, Set_ContactsPreferences } from '../../contracts/endpoints/account'
import * as server from '../../contracts/endpoints/ads'
import { RetailMedia_Screen } from '../../contracts/records/tables'
import { GetAdsDisplay } from './decision'
import RetailMedia_Ads from './RetailMedia_Ads'
import { clipOf, FormatVideoXML, takeClickThrough } from './vast'
import { VastPlayer } from './VastPlayer'

/**
 * Vitest lifts `vi.mock` above the imports, so the function its factory uses must be lifted too.
 */
const openAddress = vi.hoisted(() => vi.fn())
vi.mock('../../platform/browser', () => ({ openAddress }))

let account: Account
/** The addresses that were told of something, and what the ad service answers. */
let told: string[], decision: unknown
/** Brings the ad into view, so much of it. */
let look: (share: number) => void

beforeEach(() => {
  account = letIn()[0]
  told = []
  // The mock is shared by the whole file; without this, calls from an earlier test would be
  // counted again.
  openAddress.mockClear()
  vi.stubGlobal(
    'fetch',
    vi.fn(async (address: string, { method }: RequestInit) => {
      // A POST is taken for the question to the ad service. A `decision` that is text goes out as
      // the whole body, so a test can send broken JSON; anything else is wrapped as the decision
      // for the app's place.
      if (method === 'POST')
        return new Response(typeof decision === 'string' ? decision : JSON.stringify({ decisions: { 'display-appvl': decision } }))
      told.push(new URL(address).pathname.slice(1))
      return new Response()
    }),
  )
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(report: (entries: object[]) => void) {
        // Who scrolls fast brings several reports at once.
        look = share =>
          report([
            { isIntersecting: false, intersectionRatio: 0 },
            { isIntersecting: true, intersectionRatio: share },
          ])
      }
      observe() {}
      /**
       * From here on `look` reaches nobody, as with a real observer that has been let go.
       */
      disconnect() {
        look = () => {}
      }
    },
  )
  // Only addresses ending in `broken.png` fail to decode; for others the promise resolves at once.
  HTMLImageElement.prototype.decode = async function () {
    if (this.src.endsWith('broken.png')) throw new Error()
  }
  // Gives each element a box. With none, `StartAddImpressions` would take the ad for one the
  // screen has no room for, and count nothing.
  HTMLElement.prototype.getClientRects = () => [new DOMRect()] as unknown as DOMRectList
})

/**
 * The pixel markup holds a script and two pictures on purpose: only the address of the first
 * picture may be told.
 */
const ad = {
  adId: 7,
  clickUrl: 'https://ads.example/click',
  impressionUrl: 'https://ads.example/impression',
  events: [{ id: 30, url: 'https://ads.example/view' }],
  contents: [
    {
      data: {
        title: 'Cacau',
        imageUrl: 'https://ads.example/whole.png',
        clickTrackers: 'https://ads.example/tracker',
        impressionPixels: '<script>fail()</script><img src="https://ads.example/pixel"><img src="/two">',
      },
    },
  ],
}

// Who agrees is sent under a key of 36 hexadecimal digits and hyphens, in which neither card
// number, phone number nor email appears. Once the partner's consent is withdrawn, the key is
// empty and `Gdpr` false.
test('the service hears a made-up name from who agrees, and nothing from the others', async () => {
  const ask = async () =>
    JSON.stringify((await server.RetailMedia_Ads_Client.GetAdsServiceConf({ Screen: RetailMedia_Screen.homepage })).DecisionRequest)
  const agreed = await ask()
  expect(agreed).toMatch(/"Key":"[\da-f-]{36}".*"Gdpr":true/)
  for (const secret of [account.CardNumber, account.PhoneNumber, account.Email]) expect(agreed).not.toContain(String(secret))
  const {
    Channels,
    Partners: [programme],
  } = (await Fetch_GetPreferences()).Response
  await Set_ContactsPreferences({ ContactPreferences: { Channels, Partners: [{ ...programme!, Allows_contact: false }] } })
  expect(await ask()).toMatch(/"Key":"".*"Gdpr":false/)
})

test('an answer without an ad is none, and a large number comes through whole', async () => {
  const idOf = async (answer: unknown) => {
    decision = answer
    const { RetailMediaAds, isSuccess } = await GetAdsDisplay({ ServiceUrl: 'https://ads.example/' })
    return isSuccess && RetailMediaAds.AdId
  }
  // No decision, an envelope without one, and a page of HTML must each end as no ad, without
  // throwing.
  expect([await idOf(null), await idOf('{"decisions":{}}'), await idOf('<html>'), await idOf(ad)]).toEqual([false, false, false, 7])
  // This price is written 0.30000000000000004. Its long run of digits follows a point, so
  // `withWholeNumbers` must leave it a number.
  const priced = { ...ad, pricing: { price: 0.1 + 0.2 } }
  // The id is 2 to the power of 53 plus 1, which a JavaScript number would round to
  // 9007199254740992. It is put into the text after `stringify`, and has to come back as a bigint.
  expect(await idOf(JSON.stringify({ decisions: { 'display-appvl': priced } }).replace('"adId":7', '"adId":9007199254740993'))).toBe(
    9007199254740993n,
  )
})

/**
 * The home screen gets the variant in which the phone asks the ad service itself.
 */
const drawAd = () => render(<RetailMedia_Ads Page="Homepage" Screen={RetailMedia_Screen.homepage} />, root)

test('an ad that is shown is counted, its view once, and a double tap opens it once', async () => {
  decision = ad
  drawAd()
  const button = await find('button')
  // The impressions go out half a second after the ad is drawn, and the view is watched for only
  // from then on. So `look` must not be called before this.
  await vi.waitFor(() => expect(told).toEqual(['impression', 'pixel']))
  // A fifth of the ad is too little for a view. At 0.6 it counts, and 0.9 adds nothing.
  look(0.2)
  expect(told).toHaveLength(2)
  look(0.6)
  look(0.9)
  expect(told.slice(2)).toEqual(['view'])
  // Both taps fall within the second in which `#isOpening` holds back another one, so there is one
  // opening and one report to each address.
  button.click()
  button.click()
  await vi.waitFor(() => expect(openAddress.mock.calls).toEqual([['https://ads.example/click', 'inApp']]))
  expect(told.slice(3)).toEqual(['click', 'tracker'])
})

test.each([
  ['whose picture is broken', { ...ad, contents: [{ data: { imageUrl: 'https://ads.example/broken.png' } }] }],
  ['whose picture is a script', { ...ad, contents: [{ data: { imageUrl: 'javascript:fail()' } }] }],
  ['without a picture', { ...ad, contents: [{ data: {} }] }],
])('an ad %s takes no room and counts for nothing', async (_, answer) => {
  decision = answer
  drawAd()
  // Longer than the 500 milliseconds after which a shown ad reports itself; a shorter wait would
  // pass even if the ad were counted.
  await new Promise(done => setTimeout(done, 700))
  expect([root.innerHTML, told]).toEqual(['', []])
})

/**
 * Two durations, because `FormatVideoXML` is expected to set only the first to zero and leave
 * `00:00:09` as it is.
 */
const film = (files: string, rest = '') =>
  `<VAST><Ad><Duration>00:00:20</Duration><Duration>00:00:09</Duration>${rest}<MediaFiles>\n  ${files}\n</MediaFiles></Ad></VAST>`
/**
 * An empty `height` leaves the attribute out altogether.
 */
const file = (name: string, height = '', more = 'type="video/mp4"') =>
  `<MediaFile${height && ` height="${height}"`} ${more}>https://ads.example/${name}</MediaFile>`

// Height decides, and the smallest wins: of 720, 360, 360 and 1080 it is the first 360. A file
// without a height wins only in last place. The two script files are smaller than the 480 clip, so
// they would be chosen if their type or framework weren't looked at.
test.each([
  ['the smallest, and of equal ones the first', [file('a', '720'), file('b', '360'), file('c', '360'), file('d', '1080')], 'b'],
  ['not one without a height, if another follows', [file('a'), file('b', '480')], 'b'],
  ['one without a height that comes last', [file('a', '480'), file('b')], 'b'],
  [
    'no script',
    [file('a', '90', 'type="application/javascript"'), file('b', '95', 'type="video/mp4" apiFramework="VPAID"'), file('c', '480')],
    'c',
  ],
])('of the clips in a document %s is played', (_, files, chosen) => {
  const { Result, VideoSRC, VideoType } = FormatVideoXML(film(files.join('\n')))
  expect([VideoSRC, VideoType, Result.match(/00:00:\d\d/g)]).toEqual([
    `https://ads.example/${chosen}`,
    'video/mp4',
    ['00:00:00', '00:00:09'],
  ])
})

test('nothing of a hostile document gets into the page', () => {
  const companions = `<Companion width="300" height="200"><HTMLResource>&lt;script&gt;</HTMLResource><IFrameResource>https://ads.example/frame</IFrameResource></Companion>`
  const picture = `<Companion width="500" height="250"><StaticResource creativeType="image/png">https://ads.example/b.png</StaticResource></Companion>`
  // A companion made of HTML or a frame gives no picture. With an image companion after it, that
  // image is taken.
  expect([companions, companions + picture].map(found => clipOf(film(file('a'), found))!.Companion)).toEqual([
    '',
    'https://ads.example/b.png',
  ])
  // A script address, XML that breaks off and an empty text all give no clip, which the player
  // reports as `EventError`.
  expect([clipOf(film('<MediaFile type="video/mp4">javascript:fail()</MediaFile>')), clipOf('<VAST'), clipOf('')]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
  // The address comes back without its surrounding spaces, and the document without the whole
  // element, otherwise unchanged.
  expect(takeClickThrough(film(file('a'), '<ClickThrough> https://brand.example/ </ClickThrough>'))).toEqual({
    ClickThrough: 'https://brand.example/',
    newXML: film(file('a')),
  })
  expect(takeClickThrough(film(file('a')))).toEqual({ ClickThrough: '', newXML: '' })
})

test('a clip that doesn’t move is given up, and one that moves can be closed after its seconds', async () => {
  HTMLDialogElement.prototype.showModal = () => {}
  // Before the drawing, so that the player's tick already runs on the fake clock.
  vi.useFakeTimers()
  const events = { EventSkip: vi.fn(), EventError: vi.fn(), EventClickAds: vi.fn(), EventBack: vi.fn() }
  render(<VastPlayer VideoXML={film(file('a'))} SkipIn={3} HasSkip canOpen {...events} />, root)
  const video = root.querySelector('video')!,
    out = () => root.querySelector<HTMLButtonElement>('[aria-label^=Fechar]')
  // The clip is moved on before each tick, so it never counts as standing still. Until the third
  // tick the button's label starts with `Pode fechar`, which the selector doesn't match.
  for (let second = 1; second <= 3; second++) {
    expect(out()).toBeNull()
    video.currentTime = second
    await vi.advanceTimersByTimeAsync(1000)
  }
  out()!.click()
  expect([events.EventSkip, events.EventClickAds, events.EventError].map(event => event.mock.calls.length)).toEqual([1, 0, 0])
  // The mocked `EventSkip` takes nothing off the page, so the player goes on ticking. The clip now
  // stays at 3, and the fourth tick without movement gives it up.
  await vi.advanceTimersByTimeAsync(4000)
  expect(events.EventError).toHaveBeenCalled()
  vi.useRealTimers()
})
