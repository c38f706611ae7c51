// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { switches } from '../../../../backend/development/switches'
import { paymentsOf } from '../../../../backend/payments/payments'
import type { Account } from '../../../../backend/runtime/cardholder'
import { state } from '../../../../backend/runtime/state'
import { letIn } from '../../../../tests/area'
import { find, root } from '../../../../tests/page'
import { GetSubscriptions } from '../../../contracts/endpoints/subscriptions'
import { SubscriptionDynamicRec } from '../../../contracts/records/subscriptions'
import { addMinutes, now, toJSON } from '../../../runtime'
import { notice } from '../../../services/messages'
import SubscriptionsDynamic from './SubscriptionsDynamic'

/**
 * Hoisted, because Vitest moves vi.mock above the other statements and its factory needs this spy
 * already.
 */
const { openAddress } = vi.hoisted(() => ({ openAddress: vi.fn<(address: string) => boolean>(() => true) }))
vi.mock(import('../../../platform/browser'), async original => ({
  ...(await original()),
  openAddress,
  // Stands in for the page opened by the tap: it waits for the address, treats an empty one as not
  // opened and reports the rest to the same spy.
  openComing: async coming => {
    const address = await coming
    return address !== '' && openAddress(address)
  },
}))

let account: Account

beforeEach(() => {
  ;[account] = letIn()
  Object.assign(switches, { IsPaymentRefused: false })
  openAddress.mockClear()
})

const open = (JSONSubscription: string) =>
  render(
    <SubscriptionsDynamic.View inputs={{ JSONSubscription, SubscriptionId: 1, ShowBottomSheetOpen: false, IsFromHomepage: false }} />,
    root,
  )
/**
 * The sheets have footers with buttons too, so those inside a dialog are passed over.
 */
const join = async () => {
  await find('footer')
  ;[...root.querySelectorAll<HTMLElement>('footer button')].find(button => !button.closest('dialog'))!.click()
}
const goOn = async () => (await find('dialog[open] footer button')).click()
const opened = () => openAddress.mock.calls.map(([address]) => address)

test('a partner’s button opens a secure page and nothing else, and a page that can’t be read is empty', async () => {
  for (const PageButtonUrl of [
    'javascript:steal()',
    'http://partner.example',
    'intent://x',
    'partner.example/oferta',
    'https://partner.example/',
  ]) {
    open(toJSON(SubscriptionDynamicRec, SubscriptionDynamicRec({ PageButton: 'Aderir', PageButtonUrl })))
    await join()
    render(null, root)
  }
  // The address without a scheme passes, because isPage judges it as completed by whole, yet it is
  // handed on as written.
  expect(opened()).toEqual(['partner.example/oferta', 'https://partner.example/'])
  open('{"PageTitle":')
  expect((await find('h1')).textContent).toBe('')
})

test('each kind of offer leads to its partner; the newspaper only when it may charge the card', async () => {
  const { Subscriptions } = await GetSubscriptions()
  const [newspaper, energy] = Subscriptions.map(({ JSONSubscription }) => JSONSubscription) as [string, string]
  switches.IsPaymentRefused = true
  const { Preferences } = paymentsOf(account)
  // Payment starts switched off and the meal card preference on, so the test can see that
  // switching on leaves the other setting alone.
  Object.assign(Preferences, { IsActive: false, Preferences: { IfPossibleUseFoodCard: true } })
  for (const session of Object.values(state.sessions)) session.Run!.ProvenUntil = addMinutes(now(), 5)
  open(newspaper)
  await join()
  const { textContent } = await find('dialog[open]')
  // Opening the sheet tells about switching payment on but doesn't do it yet.
  expect([textContent!.includes('4,99\u00A0€'), textContent!.includes('pagar também na caixa'), Preferences.IsActive]).toEqual([
    true,
    true,
    false,
  ])
  await goOn()
  await vi.waitFor(() => expect(notice.Message).toContain('não foi aceite'))
  // The refusal comes after payment was switched on: that change stays, while no page has opened.
  expect([opened(), Preferences]).toMatchObject([[], { IsActive: true, Preferences: { IfPossibleUseFoodCard: true } }])
  switches.IsPaymentRefused = false
  // The sheet is still open after the refusal, and with payment now on a second tap needs no more
  // than the leave to charge.
  await goOn()
  await vi.waitFor(() => expect(opened()).toEqual([expect.stringContaining('https://gazetor.example/')]))
  render(null, root)
  openAddress.mockClear()

  open(energy)
  await join()
  await goOn()
  // The client's name is 36 characters of letters, digits, underscores or hyphens, which
  // encodeURIComponent leaves as they are.
  await vi.waitFor(() => expect(opened()).toEqual([expect.stringMatching(/^https:\/\/energia\.zovo\.example\/aderir\?cliente=[-\w]{36}$/)]))
})
