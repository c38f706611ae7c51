// @vitest-environment happy-dom
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { root, find } from '../../../tests/page'
import { Context, RelationshipType } from '../../contracts/records/tables'
import { AppFeatures, DataStructure_AppFeaturesRec } from '../../localdb/documents'
import {
  LocalCarouselQuickActions,
  LocalExternalApp,
  LocalInformation,
  LocalInsignia,
  LocalRelationship,
  LocalStore,
  LocalStoreDistance,
} from '../../localdb/entities'
import { Settings_Change } from '../../localdb/settings'
import { withdrawn } from '../../platform/permissions'
import { addDays, antiForgery, backStep, today, transport, Velmora } from '../../runtime'
import { notice } from '../../services/messages'
import { ForgetCardholder } from '../../sync/run'
import { InternalBrowser_FaleConnoscoURL } from './InternalBrowser_FaleConnoscoURL'
import InformationDetail from './InformationDetail'
import More from './More'
import PublicIframe from './PublicIframe'
import RelationshipsDetail from './RelationshipsDetail'
import { Qen, shopPage } from './shop'

/**
 * Vitest lifts `vi.mock` above the imports, so the spies that its factories use must come from
 * `vi.hoisted`. `shown` holds the inputs with which the mocked frame was last drawn.
 */
const { go, backTo, scanCode, shown } = vi.hoisted(() => ({ go: vi.fn(), backTo: vi.fn(), scanCode: vi.fn(), shown: {} as any }))
vi.mock(import('../../runtime/router'), async original => ({ ...(await original()), go, backTo }))
// The frame loads nothing here. It copies its inputs to `shown`, through which a test can call
// `OnLoaded` or `OnFailed` itself, and draws a link whose `href` tells the address; with an empty
// `src` there is no link.
vi.mock('../../blocks/InternalBrowser', () => ({
  InternalBrowser: (frame: { src: string }) => {
    Object.assign(shown, frame)
    return frame.src && <a href={frame.src} />
  },
}))
vi.mock(import('../../platform/codeScanner'), async original => ({ ...(await original()), scanCode }))

// Each test begins offline, with the kind of error that `fetch` gives when the network fails. One
// that needs an answer sets `transport.send` itself, and the next starts offline again.
beforeEach(() => {
  transport.send = () => Promise.reject(new TypeError('offline'))
})
afterEach(() => {
  vi.clearAllMocks()
})

const draw = ({ View, inputs }: { View: any; inputs: any }, given = {}) => void act(() => render(<View inputs={inputs(given)} />, root))
const button = (name: string) => [...root.querySelectorAll('button')].find(({ textContent }) => textContent === name)

test('without a network the menu offers what runs, and no more', async () => {
  const campaign = (EndDate: string) =>
    LocalCarouselQuickActions.replaceAll([
      LocalCarouselQuickActions({ QuickActionId: 1, ContextId: Context.charityMission, StartDate: '2026-01-01', EndDate }),
    ])
  // `filter` keeps the order of the list, so `names` must be given in that order. The menu is
  // taken down after each look, and the next `draw` starts from nothing.
  const offers = async (...names: string[]) => {
    draw(More)
    await vi.waitFor(() =>
      expect(['Missão de Natal', 'Estacionar', 'Desafios', 'Outras apps', 'Programa beta'].filter(name => button(name))).toEqual(names),
    )
    render(null, root)
  }
  await offers()
  await campaign(addDays(today(), -1))
  await offers()
  // The last day still counts: a campaign that ended yesterday offers nothing, one that ends today
  // does.
  await campaign(today())
  await AppFeatures.write(DataStructure_AppFeaturesRec({ ParkingLotIsAvailable: true, ShowUserChallenges: true }))
  await LocalExternalApp.replaceAll([LocalExternalApp({ ExternalAppId: 1, IsActive: true })])
  await Settings_Change(row => {
    row.IsBetaTester = true
  })
  await offers('Missão de Natal', 'Estacionar', 'Desafios', 'Outras apps', 'Programa beta')
})

test.each([
  ['a merchant’s code', 'venda-1', [['Payment', { QRCodeContent: 'venda-1' }, 'SlideFromBottom']]],
  ['a change of mind', '', []],
])('a scan that ends with %s', async (_, text, opened) => {
  scanCode.mockResolvedValue({ text })
  draw(More)
  button('Pagar com QR')!.click()
  await vi.waitFor(() => expect(scanCode).toHaveBeenCalled())
  // Once the progress bar is gone, the tap's work is over. Without this wait, the empty scan could
  // pass before a wrong `go` had been called.
  await vi.waitFor(() => expect(document.querySelector('[role=progressbar]')).toBeNull())
  expect(go.mock.calls).toEqual(opened)
})

test.each([
  ['has taken the position back', true],
  ['hasn’t given a position yet', false],
])('whoever %s can choose a store by its name, and isn’t located for it', async (_, isTakenBack) => {
  const locate = vi.fn()
  // In the first case the phone grants the position while the app's own `withdrawn` flag says no;
  // in the second the phone would still have to ask.
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: isTakenBack ? 'granted' : 'prompt' } as PermissionStatus)
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition: locate } as unknown as Geolocation)
  withdrawn.Position = isTakenBack
  await LocalInsignia.replaceAll([LocalInsignia({ Id: 1 })])
  await LocalStore.replaceAll([LocalStore({ Id: 1, RentalStoreID: 'far', InsigniaId: 1, IsActive: true })])
  await LocalStoreDistance.replaceAll([LocalStoreDistance({ RentalStoreID: 'far', Distance: 300 })])
  draw(More)
  button('Tirar senha')!.click()
  await vi.waitFor(() => expect(root.querySelector('dialog[open]')?.textContent).toContain('Qual é a loja mais próxima?'))
  button('Escolher a loja')!.click()
  await vi.waitFor(() => expect(root.querySelector('dialog[open]')?.textContent).toContain('Onde quer tirar senha?'))
  // An immediate check would miss a locating that starts late, so it gets 50 ms to show itself.
  await new Promise(done => setTimeout(done, 50))
  expect([locate.mock.calls.length, withdrawn.Position]).toEqual([0, isTakenBack])
  // `withdrawn` is shared with the tests that follow, so the flag is put back.
  withdrawn.Position = false
})

test('a tap on “Your year” opens its page, or says that there is none', async () => {
  const page = { document: { write: vi.fn() }, location: { replace: vi.fn() }, close: vi.fn() }
  vi.spyOn(window, 'open').mockReturnValue(page as never)
  draw(More)
  // An empty address counts as no page, and the notice says so. The second tap gets an address and
  // goes on to it.
  transport.send = async () => Response.json({ Out_Url: '' })
  button('O seu ano')!.click()
  await vi.waitFor(() => expect(notice.Message).toBe('Não foi possível abrir a página.'))
  transport.send = async () => Response.json({ Out_Url: 'https://ano.example/' })
  button('O seu ano')!.click()
  await vi.waitFor(() => expect(page.location.replace).toHaveBeenCalledWith('https://ano.example/'))
})

test('a help page speaks the app’s language, once the programme has sent it', async () => {
  await LocalInformation.replaceAll([
    LocalInformation({ Id: 1, InformationTypeId: 1, Details: 'Como ganho saldo?', DetailsEN: 'How do I earn balance?' }),
  ])
  Velmora.Locale = 'en-GB'
  draw(InformationDetail, { InformationTypeId: 1 })
  expect((await find('article')).textContent).toBe('How do I earn balance?')
  Velmora.Locale = ''
})

test('the way back from a brand leads to the tab of the brands', async () => {
  await LocalRelationship.replaceAll([LocalRelationship({ Id: 12, RelationshipTypeId: RelationshipType.partnerships, Title: 'Zovo' })])
  draw(RelationshipsDetail, { RelationshipId: 12 })
  await find('h1')
  await backStep()!()
  // Only the first two arguments matter here. The input named just relationship 12; the tab's type
  // is the one in its stored row.
  expect(backTo.mock.calls[0]!.slice(0, 2)).toEqual([
    'Relationships',
    { IsFromHome: false, RelationshipTypeId: RelationshipType.partnerships },
  ])
})

test.each([
  ['/publico/acessibilidade', 1],
  ['https://parceiro.example/pagina', 0],
])('%s is asked for with the session’s token %i times', async (Source, times) => {
  // The token is looked for in the options of each `fetch`. The path resolves to the app's own
  // origin and is asked for with it once; for the other origin no request may carry it.
  const ask = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  antiForgery.token = 'secret'
  draw(PublicIframe, { Source, Title: 'Página' })
  expect((await find<HTMLAnchorElement>('a')).href).toBe(new URL(Source, location.href).href)
  expect(ask.mock.calls.filter(([, request]) => JSON.stringify(request).includes('secret'))).toHaveLength(times)
})

test('another cardholder begins at the shop’s entrance, also where this run hasn’t opened the shop', async () => {
  Qen.Qen_CurrentUrl = 'https://loja.example/cesto/81'
  // Written straight to storage, as if by an earlier run: nothing here has loaded `own.Other`, so
  // forgetting has to clear stored entries too, and not only the variables in memory.
  localStorage.setItem('own.Other', '{"Plate":"AB-12-CD"}')
  await ForgetCardholder()
  expect([Qen.Qen_CurrentUrl, JSON.stringify(localStorage)]).toEqual(['', expect.not.stringMatching(/cesto|AB-12/)])
})

test('only pages of the shop are shown under its name', () => {
  const base = 'https://loja.example/loja/'
  // Only the first address passes. The other six give `base`: a foreign origin, a host that merely
  // begins like the shop's, a scheme without that origin, two that don't parse on their own, and
  // one of the right origin that is too long.
  expect(
    [
      'https://loja.example/cesto?a=1',
      'https://evil.example/loja',
      'https://loja.example.evil.example/',
      'javascript:alert(1)',
      'cesto',
      '',
      `${base}${'x'.repeat(70_000)}`,
    ].map(address => shopPage(address, base)),
  ).toEqual(['https://loja.example/cesto?a=1', ...Array(6).fill(base)])
  // The app speaks English by now.
  expect(shopPage('https://loja.example/cesto?a=1&lang=pt', `${base}?lang=en`)).toBe('https://loja.example/cesto?a=1&lang=en')
})

test('a contact form that came only on the second try hears who writes, once', () => {
  vi.useFakeTimers()
  const Post = vi.fn(),
    writer = { Encrypted_Name: 'n', Encrypted_Email: 'e', Encrypted_Telemovel: 't', Encrypted_N_Cartao: 'c' }
  void act(() => render(<InternalBrowser_FaleConnoscoURL {...writer} src="https://contact.example/" />, root))
  // The failure follows the load, and in the next 5 seconds nothing is posted: a failed load takes
  // its pending message with it. Later, two loads in a row still give one message.
  shown.OnLoaded({ Post })
  shown.OnFailed()
  vi.advanceTimersByTime(5000)
  expect(Post).not.toHaveBeenCalled()
  shown.OnLoaded({ Post })
  shown.OnLoaded({ Post })
  vi.advanceTimersByTime(5000)
  // The message is base64 of a JSON text, in which `Encrypted_N_Cartao` goes under `infoDiag`.
  expect(Post.mock.calls.map(([message]) => atob(message))).toEqual(['{"nome":"n","email":"e","telemovel":"t","infoDiag":"c"}'])
  render(null, root)
  vi.useRealTimers()
})
