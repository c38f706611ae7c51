// @vitest-environment happy-dom
import { render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { acts, councils, districts, specialities } from '../../../backend/health/health.content'
import { newAccount } from '../../../backend/runtime/cardholder'
import { state } from '../../../backend/runtime/state'
import { phoneOf } from '../../../backend/server'
import { letIn } from '../../../tests/area'
import { find, root } from '../../../tests/page'
import * as server from '../../contracts/endpoints/health'
import { PriceSearchRec } from '../../contracts/records/VelmoraSalvenor'
import { backStep, transport } from '../../runtime'
import { accountNumber, withChoice, wordsFor, type Criterion } from './choice'
import { WB_PriceSearchResult_JustMobile } from './WB_PriceSearchResult_JustMobile'

// Each test begins with the same letIn step, so none relies on a session that an earlier one left
// behind.
beforeEach(() => {
  letIn()
})

// A row gives the criterion that changes and the names of those still filled in afterwards. A new
// District empties only Council. A new speciality empties Service, MedicalAct and Search, while
// free words in Search empty the three choices of act but keep the place.
test.each<[Criterion, string]>([
  ['District', 'District Specialities Service MedicalAct Search'],
  ['Council', 'District Council Specialities Service MedicalAct Search'],
  ['Specialities', 'District Council Specialities'],
  ['Service', 'District Council Specialities Service'],
  ['MedicalAct', 'District Council Specialities Service MedicalAct'],
  ['Search', 'District Council Search'],
])('another %s takes along what hung on it', (criterion, left) => {
  // All six are filled with 'a', so a blank in the result can only come from withChoice, and 'b'
  // can be told from what stood there.
  const whole = PriceSearchRec({ District: 'a', Council: 'a', Specialities: 'a', Service: 'a', MedicalAct: 'a', Search: 'a' })
  const search = withChoice(whole, criterion, 'b')
  expect(search[criterion]).toBe('b')
  // Only names with a filled value are kept, and both sides are sorted, so the order of the
  // record's fields doesn't matter.
  expect(
    Object.keys(search)
      .filter(name => search[name as Criterion])
      .toSorted(),
  ).toEqual(left.split(' ').toSorted())
})

test('words of an earlier search aren’t told as those of this one', () => {
  const words = PriceSearchRec({ District: 'Faro', MedicalAct: 'Vacinação' })
  // The earlier words hold a district and an act, but this search has only a district code, so
  // 'Faro' is kept and 'Vacinação' is dropped.
  expect(wordsFor(PriceSearchRec({ District: '08' }), words)).toEqual(PriceSearchRec({ District: 'Faro' }))
})

test('a card that begins with 225 is its own account; any other card, or none, has the account’s number', () => {
  // 2250001 begins with 225 and stays. 1225 has the same digits but not at its start, and 0 is no
  // card, so both give way to account 7.
  expect([2250001, 1225, 0].map(card => accountNumber(card, 7))).toEqual([2250001, 7, 7])
})

test('a catalogue as large as a real one narrows with each choice', async () => {
  expect([districts.length, councils.length, specialities.length, acts.length > 300]).toEqual([18, 278, 40, true])
  // A set drops duplicates, so equal sizes prove that no code and no name occurs twice. The tests
  // below look acts up by name and count on that.
  expect([new Set(acts.map(({ code }) => code)).size, new Set(acts.map(({ name }) => name)).size]).toEqual([acts.length, acts.length])

  const dentist = specialities.find(({ name }) => name === 'Medicina dentária')!.code
  // Asked without a search, the endpoint gives the unnarrowed lists, which serve as the measure
  // for the narrowed ones.
  const all = await server.GetSearchFilters()
  const some = await server.GetSearchFilters({ PriceSearch: PriceSearchRec({ Specialities: dentist, Service: '3' }) })
  expect(some.MedicalActs.every(act => act.ParentId === dentist)).toBe(true)
  expect(some.MedicalActs.length).toBeLessThan(all.MedicalActs.length / 20)
})

test('prices begin with the lowest, and clinics are found by their names', async () => {
  // Codes are looked up by name, so the test holds when the catalogue is renumbered. A name that
  // is gone fails here and not further down.
  const lisbon = districts.find(({ name }) => name === 'Lisboa')!.code,
    cleaning = acts.find(({ name }) => name === 'Limpeza dentária')!.code
  const { PriceCardList, Count } = await server.GetPrices({
    PriceSearch: PriceSearchRec({ District: lisbon, Service: '1', MedicalAct: cleaning }),
  })
  // Prices come as text with a decimal comma, at which parseFloat would stop: '12,50' must become
  // '12.50' to give 12.5 and not 12.
  const prices = PriceCardList.map(({ Price }) => Number.parseFloat(Price.replace(',', '.')))
  // The comparator makes the order numeric, as the default one compares text and puts 10 before 9.
  // toSorted works on a copy, so the received order stays as it came.
  expect([prices.length, prices]).toEqual([Count, prices.toSorted((a, b) => a - b)])

  const {
    PriceCardList: [clinic],
  } = await server.GetPrices({ PriceSearch: PriceSearchRec({ Search: 'clinica cascais' }) })
  // The search was typed without accents or capitals and must still find a name that has both.
  expect(clinic!.HospitalName).toMatch(/Clínica.*Cascais/)
  // One phone that asks for thousands of words doesn't keep everybody else waiting.
  expect((await server.GetPrices({ PriceSearch: PriceSearchRec({ Search: 'a '.repeat(9000) }) })).Count).toBeGreaterThan(0)
})

test('what a missing network kept away comes once it is back; typed letters stay on the phone, and lead to prices and back', async () => {
  // The working send is kept, so that the replacement can pass requests on once the network is
  // back.
  const { send } = transport,
    sent: string[] = []
  let isOnline = false
  // While offline it fails with a TypeError, as fetch does without a network. Only requests that
  // get through are noted in sent.
  transport.send = async (address, request) => {
    if (!isOnline) throw new TypeError('Failed to fetch')
    sent.push(address)
    return send(address, request)
  }
  render(<WB_PriceSearchResult_JustMobile isInView />, root)
  // The failure has to be on the page before the network returns, or the first load might simply
  // succeed and prove nothing.
  await vi.waitFor(() => expect(root.textContent).toContain('Tentar novamente'))
  // The flag turns before the event goes out, because a retry that the event sets off passes
  // through send again.
  isOnline = true
  dispatchEvent(new Event('online'))
  const field = await find<HTMLInputElement>('section > :not([inert]) form input')

  // The addresses of the first load are cleared, so the empty list expected below means that
  // typing sent nothing. The array is emptied in place because send writes to this same one.
  sent.length = 0
  field.value = 'raio x dentes'
  // Setting value from code fires no event, so the input event is sent by hand.
  field.dispatchEvent(new Event('input', { bubbles: true }))
  const act = await find('ul li button')
  // None of the typed words is in the act's name: everyday words have to lead to the technical
  // term.
  expect([act.textContent, sent]).toEqual(['Ortopantomografia', []])
  act.click()
  // Until it comes, an example stands in its place.
  await vi.waitFor(() => expect(root.querySelector('li address + b')?.textContent).toMatch(/\d,\d\d\u00A0€/))
  backStep()!()
  await vi.waitFor(() => expect(root.textContent).toContain('Quanto vai pagar?'))
})

test('what many search for is listed, whoever searches often counts once, and an invented act for nothing', async () => {
  const {
    List: [first, second],
  } = await server.GetMedicalActsMostSearched({ MaxRecords: 5 })
  const { MedicalActCode, SpecialityCode, SearchNumber } = second!.Statistic
  const rare = acts.find(({ name }) => name === 'Ecografia 3D')!
  // Every call searches as a new account with its own card number, since repeated searches by one
  // account count once. The account is added to the state before its phone sends anything.
  const search = async (CardNumber: number) => {
    const somebody = { ...newAccount(), CardNumber }
    state.accounts.push(somebody)
    transport.send = phoneOf(somebody)
    await server.IncrementStatistic({ MedicalActCode, SpecialityCode })
  }
  // The runner-up needs the gap plus one to take the lead: with 50 against 47, four searches bring
  // it to 51.
  for (let left = first!.Statistic.SearchNumber - SearchNumber + 1; left; left--) await search(left)
  // The phone of the last account is still in place, so these twenty searches all come from one
  // person.
  for (let again = 0; again < 20; again++) await server.IncrementStatistic({ MedicalActCode: rare.code, SpecialityCode: rare.speciality })
  await server.IncrementStatistic({ MedicalActCode: 'none', SpecialityCode })
  const { List } = await server.GetMedicalActsMostSearched()
  expect([List[0]!.MedicalAct, List.length]).toEqual([second!.MedicalAct, 5])
})

// With an origin both messages go out, hence 2. With an empty one postLater returns before it sets
// a timer, hence 0.
test.each([
  ['https://plano.example', 2],
  ['', 0],
])('the page around the search hears of it only where its origin is set: “%s”', async (origin, times) => {
  vi.stubEnv('VITE_HOST_PAGE_ORIGIN', origin)
  // The module has to be loaded afresh after the variable is stubbed, which is also why hostPage
  // is imported inside the test.
  vi.resetModules()
  vi.useFakeTimers()
  // The size message is sent only if an element of class main is found.
  render(<section class="main" />, root)
  const postMessage = vi.fn()
  vi.stubGlobal('window', { top: { postMessage } })
  const { SendPriceMessageToTop, SendSizeToTop } = await import('./hostPage')
  SendPriceMessageToTop('Faro', '', '', 'Corte "pequeno"', '')
  SendSizeToTop('')
  vi.runAllTimers()
  // Everything is put back before the expectations, so that a failing one doesn't leave fake
  // timers or a stubbed window to later tests.
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
  expect(postMessage).toHaveBeenCalledTimes(times)
  // Without a call there is nothing to parse. The price message waits 100 ms and the size 500 ms,
  // so the first call is the price, and the quotes in the act must survive the JSON.
  if (times)
    expect([JSON.parse(postMessage.mock.calls[0]![0]).consultar_preco_halv_zero_ato_medico, postMessage.mock.calls[0]![1]]).toEqual([
      'Corte "pequeno"',
      origin,
    ])
})
