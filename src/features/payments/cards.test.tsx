// @vitest-environment happy-dom
import { render } from 'preact'
import { expect, test, vi } from 'vitest'
import { beginTopUp } from '../../../backend/card/topUp'
import { addMethod, paymentsOf } from '../../../backend/payments/payments'
import { letIn } from '../../../tests/area'
import { root } from '../../../tests/page'
import { ChooseCard } from '../../blocks/PayWithCard'
import { TopUpPayment } from '../../contracts/endpoints/payments'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { Settings_Change } from '../../localdb/settings'
import { transport } from '../../runtime/endpoint'
import PaymentCardList from './PaymentCardList'
import { EditCards } from './PaymentList'
import PaymentSettings from './PaymentSettings'

/**
 * The mock's factory is moved above the imports, so the function it hands out has to be hoisted
 * too; a plain constant wouldn't exist yet.
 */
const { askToConfirm } = vi.hoisted(() => ({ askToConfirm: vi.fn() }))
vi.mock('../../platform/confirm', () => ({ askToConfirm }))

/**
 * Taps the first button whose aria-label, or text where it has none, fits the words. A missing
 * button throws, which makes waitFor try again; the click comes last, so it happens once, when the
 * button is found.
 */
const tap = (words: RegExp) =>
  vi.waitFor(() => {
    const button = [...root.querySelectorAll('button')].find(button => words.test(button.getAttribute('aria-label') ?? button.textContent!))
    if (!button) throw new Error(`${words} is missing in ${root.textContent}`)
    button.click()
  })

/**
 * An account with a further bank card, 4412, beside those it comes with. `active` looks the card
 * up at each call, so it tells the state after a change and not the one at the start.
 */
function withSecondBankCard() {
  const [account] = letIn()
  addMethod(account, { Type: 'BANK', CardNumber: '4412', CardValidity: '04-2031' })
  const payments = paymentsOf(account)
  return { account, payments, active: () => payments.Methods.find(({ IsActive }) => IsActive)!.CardNumber }
}

test('the card that is tapped pays from then on, the one that is confirmed goes, and a switch is kept', async () => {
  const { account, payments, active } = withSecondBankCard()
  // With the tutorial still due, the list of cards wouldn't be what opens.
  await Settings_Change(row => {
    row.IsShowPaymentTutorial = false
  })
  render(<PaymentCardList.View inputs={PaymentCardList.inputs()} />, root)
  await tap(/Tocar para pagar/)
  await vi.waitFor(() => expect(active()).toBe('4412'))
  // The line breaks once the card is gone: the others can't be read again.
  const { send } = transport
  // Reading the cards fails from here on while other calls go through, so the deleted card can't
  // leave the screen by way of a new read.
  transport.send = (address, request) => (address.endsWith('GetPaymentMethods') ? Promise.reject(new Error()) : send(address, request))
  // First the question is answered with no, then with yes. The mock counts on, so one call is
  // expected after the first round and two after the second.
  for (const isSure of [false, true]) {
    askToConfirm.mockResolvedValueOnce(isSure)
    await tap(/^Apagar Antigo/)
    await vi.waitFor(() => expect(askToConfirm).toHaveBeenCalledTimes(isSure ? 2 : 1))
    // In the round with no, the list is right from the start and the check would pass at once. The
    // pause gives a wrong deletion time to show.
    await new Promise(done => setTimeout(done, 50))
    const left = isSure ? ['4417', '8820', '4412'] : ['4417', '8820', '8052', '4412']
    await vi.waitFor(() => expect(payments.Methods.map(({ CardNumber }) => CardNumber)).toEqual(left))
  }
  // The backend has dropped the card already; this looks at the screen, which had to follow
  // without reading again.
  await vi.waitFor(() => expect(root.textContent).not.toContain('8052'))
  transport.send = send
  render(null, root)
  render(<PaymentSettings.View inputs={PaymentSettings.inputs()} />, root)
  // The fieldset is enabled only once the preferences have been fetched; a tap before that would
  // change nothing.
  await vi.waitFor(() => expect(root.querySelector('fieldset:not(:disabled) [role=switch]')).toBeTruthy())
  // It would end a top-up that renews.
  beginTopUp(account, 50, true, undefined)
  // The two earlier questions still count, hence three and four. After no, payment stays active;
  // after yes, it is off.
  for (const isSure of [false, true]) {
    askToConfirm.mockResolvedValueOnce(isSure)
    await tap(/Pagar com a app/)
    await vi.waitFor(() => expect(askToConfirm).toHaveBeenCalledTimes(isSure ? 4 : 3))
    await new Promise(done => setTimeout(done, 50))
    await vi.waitFor(() => expect(payments.Preferences.IsActive).toBe(!isSure))
  }
})

// Without inputs the tutorial opens, told by its button to skip. Either of the two inputs leads to
// the cards instead, though the tutorial is still due.
test.each([
  [{}, 'Saltar'],
  [{ BackToPrevious: true }, '4412'],
  [{ ComesFromGazetor: true }, '4412'],
])('a new phone is introduced to payments, and shows the cards to whoever comes to choose one: %o', async (inputs, shown) => {
  withSecondBankCard()
  await Settings_Change(row => {
    row.IsShowPaymentTutorial = true
  })
  render(<PaymentCardList.View inputs={PaymentCardList.inputs(inputs)} />, root)
  await vi.waitFor(() => expect(root.textContent).toContain(shown))
})

// The first two typed names both have 17 characters. The one that lengthens a name of 9 is turned
// back, while the one that shortens a name of 18 passes. The third would make 18 into 19 and is
// turned back too.
test.each([
  ['Dia a dia', 'Dia a dia em casa', 'Dia a dia'],
  ['Cartão das compras', 'Cartão das compra', 'Cartão das compra'],
  ['Cartão das compras', 'Cartão das compras!', 'Cartão das compras'],
])('the card %s, typed as %s, is called %s', (Alias, typed, name) => {
  const card = PaymentMethodDTS_ResponseRec({ PaymentMethodId: '1', Alias })
  const rename = vi.fn()
  render(<EditCards cards={[card]} fixed={[]} names={{ 1: Alias }} OnRename={rename} OnDelete={() => {}} />, root)
  const field = root.querySelector('input')!
  field.value = typed
  // Setting the value from code raises no event, so the typing is told by hand.
  field.dispatchEvent(new Event('input'))
  expect(rename).toHaveBeenCalledWith('1', name)
})

test('a refused change takes no card out of sight', async () => {
  withSecondBankCard()
  await Settings_Change(row => {
    row.IsShowPaymentTutorial = false
  })
  const { send } = transport
  // An empty object comes back in place of a success, without the connection failing.
  const refuse = vi.fn(async () => new Response('{}'))
  transport.send = (address, request) => (address.endsWith('Card_PatchList') ? refuse() : send(address, request))
  render(<PaymentCardList.View inputs={PaymentCardList.inputs()} />, root)
  await tap(/Tocar para pagar/)
  await vi.waitFor(() => expect(refuse).toHaveBeenCalled())
  // Leaves time for the answer to be dealt with before the screen is looked at.
  await new Promise(done => setTimeout(done, 50))
  transport.send = send
  expect(root.textContent).toContain('4412')
})

test('who changes how meals are paid leaves off what another phone has switched off', async () => {
  const { Preferences } = withSecondBankCard().payments
  render(<PaymentSettings.View inputs={PaymentSettings.inputs()} />, root)
  await vi.waitFor(() => expect(root.querySelector('fieldset:not(:disabled) [role=switch]')).toBeTruthy())
  // Changed after the page has read it, as another phone would. The page still shows payment as
  // on, so the tap must not send that old value back.
  Preferences.IsActive = false
  await tap(/Refeição primeiro/)
  await vi.waitFor(() => expect(Preferences).toMatchObject({ IsActive: false, Preferences: { IfPossibleUseFoodCard: true } }))
})

test('the card that is chosen while paying is the one that will be charged', async () => {
  const { active } = withSecondBankCard()
  const { PaymentMethodsList } = await TopUpPayment.GetPaymentMethods()
  const isRead = vi.fn()
  const nothing = () => {}
  render(
    <ChooseCard isOpen cards={PaymentMethodsList} calls={TopUpPayment} OnClose={nothing} OnAddCard={nothing} OnCardChanged={isRead} />,
    root,
  )
  await tap(/4412/)
  await vi.waitFor(() => expect(isRead).toHaveBeenCalled())
  // Both the stored state and what the endpoint tells must name the tapped card, not just the list
  // on the screen.
  expect([active(), (await TopUpPayment.GetPaymentMethods()).ActiveCard.CardNumber]).toEqual(['4412', '4412'])
})
