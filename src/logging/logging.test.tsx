// @vitest-environment happy-dom
import fastify from 'fastify'
import { render } from 'preact'
import { beforeEach, expect, test } from 'vitest'
import { hub, messageHub } from '../../backend/development/hub'
import { GetFeatureToggles } from '../contracts/endpoints/featureToggles'
import { GetMessageHub } from '../contracts/endpoints/logs'
import { transport } from '../runtime'
import { FeatureToggle_IsActive, GetFeatureToggleById, refreshFeatureToggles } from './featureToggles'
import { NavigationLog } from './NavigationLog'
import { RegisterClientData, sendWaitingLogs } from './sender'
import { SendAppRatingLog, SendNavigationLog, SendPushLog } from './usageLog'

/**
 * With 'loses replies' a message reaches the hub, but the sender sees a failed call.
 */
let network: 'up' | 'down' | 'loses replies'
let server: ReturnType<typeof fastify>

beforeEach(async () => {
  network = 'up'
  localStorage.clear()
  server = fastify()
  await server.register(hub)
  // The rating kind goes out under a type named 'refused', which gives the second test a record
  // that the hub turns down.
  server.post(GetMessageHub.address, async () => ({
    ...messageHub,
    MessageTypes: messageHub.MessageTypes.map(type => (type.Kind === 'AppRating' ? { ...type, MessageType: 'refused' } : type)),
  }))
  server.post(GetFeatureToggles.address, async () => ({ FeatureToggles: [{ Key: 'VL_APP_QEN', ModuleName: 'Velmora', IsOn: true }] }))
  // Calls go straight into the fastify instance, with no port opened.
  transport.send = async (url, { method, headers, body }) => {
    if (network === 'down') throw new TypeError('Failed to fetch')
    const { payload, statusCode } = await server.inject({
      method: method as 'POST',
      url,
      headers: headers as Record<string, string>,
      payload: body as string,
    })
    // Thrown after `inject`, so the hub has the message already. Only its own address is hit: the
    // question for address and token still gets its answer.
    if (network === 'loses replies' && url === messageHub.Address) throw new TypeError('Failed to fetch')
    // A `Response` with a status such as 204 throws when given a body, even an empty text; hence
    // null.
    return new Response(payload || null, { status: statusCode })
  }
})

const arrived = async () => (await server.inject('/hub/messages?after=0')).json().map(({ Message }: any) => Message)
const pages = async () => (await arrived()).map(({ Page }: any) => Page)

test('without a network the newest 100 records wait; they arrive in order and once, also when an answer got lost', async () => {
  network = 'down'
  // Two more than the store holds: pages 1 and 2 fall out, and 3 becomes the oldest.
  for (let page = 1; page <= 102; page++) SendNavigationLog({ Page: `${page}` })
  await sendWaitingLogs()
  network = 'loses replies'
  // Page 3 arrives, its answer is lost, and the sender stops there with 3 still waiting.
  await sendWaitingLogs()
  expect(await pages()).toEqual(['3'])
  network = 'up'
  // The second call finds a sending under way and returns at once. The first sends 3 again, which
  // the hub drops by its `Id`, and then 4 to 102.
  await Promise.all([sendWaitingLogs(), sendWaitingLogs()])
  expect(await pages()).toEqual(Array.from({ length: 100 }, (_, at) => `${at + 3}`))
})

test('a record that the hub refuses for good holds up no other, and a changed token loses none', async () => {
  SendNavigationLog({ Page: 'old token' })
  await sendWaitingLogs()
  // The sender still holds the old token from its first sending. The next one fails with it and
  // forgets it, and the one after asks anew; until then the page waits.
  messageHub.Token = 'new'
  SendAppRatingLog({ RatingScore: '5' })
  SendNavigationLog({ Page: 'new token' })
  await sendWaitingLogs()
  expect(await pages()).toEqual(['old token'])
  await sendWaitingLogs()
  expect(await pages()).toEqual(['old token', 'new token'])
})

test('records name whoever was there, in the way of their kind, and of a push only the names of its values', async () => {
  RegisterClientData('abc', '2501234567890')
  SendNavigationLog({ Page: 'HomePage' })
  SendPushLog('received', { mea_data: 'the wallet opens with this' })
  // Somebody else signs in between logging and sending. The records must still carry 'abc' and the
  // first card number, since names are written in when a record is kept.
  RegisterClientData('next', '1')
  await sendWaitingLogs()
  expect(await arrived()).toEqual([
    { IsLoggedInArea: true, Page: 'HomePage', Functionality: '', ActionType: 'click', Action: '', Value: '', MailingToken: 'abc' },
    { action: 'received', success: true, data: 'mea_data', user: '2501234567890' },
  ])
})

test('a feature is off before the first answer, then views follow the set, and a failed answer changes nothing', async () => {
  const root = document.createElement('div')
  render(<FeatureToggle_IsActive FeatureToggleId="VL_APP_QEN">Loja</FeatureToggle_IsActive>, root)
  // The view is rendered this once, while the feature is off, so 'Loja' at the end shows that it
  // followed the new set by itself.
  expect([GetFeatureToggleById('VL_APP_QEN'), root.textContent]).toEqual([false, ''])
  await refreshFeatureToggles()
  network = 'down'
  await refreshFeatureToggles().catch(() => {})
  // Both spellings of the home module match the toggle; another module's name doesn't.
  expect(['Velmora', 'Vel Mora', 'Other'].map(name => GetFeatureToggleById('VL_APP_QEN', name))).toEqual([true, true, false])
  expect(root.textContent).toBe('Loja')
})

test('a screen logs its view once', async () => {
  const root = document.createElement('div')
  // The second render updates the block already in `root` instead of making a new one, so 'b' is
  // never logged.
  for (const Value of ['a', 'b']) render(<NavigationLog Page="HomePage" Value={Value} />, root)
  await sendWaitingLogs()
  // Arrays must agree in length here too: a second record would fail the test.
  expect(await arrived()).toMatchObject([{ Page: 'HomePage', Value: 'a', ActionType: 'screenView' }])
})
