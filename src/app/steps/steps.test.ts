// @vitest-environment happy-dom
import { autorun, when } from 'mobx'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { setPreference } from '../../../backend/account/preferences'
import { beginTopUp } from '../../../backend/card/topUp'
import { prizesOn } from '../../../backend/coupons/prizes.content'
import { switches } from '../../../backend/development/switches'
import { gamesOf } from '../../../backend/games/games'
import { openSale } from '../../../backend/payments/sales'
import { loosePurchasesOn } from '../../../backend/purchases/purchases.content'
import { answers } from '../../../backend/runtime/answer'
import type { Account } from '../../../backend/runtime/cardholder'
import { phone, phoneOf } from '../../../backend/server'
import { letIn } from '../../../tests/area'
import * as cup from '../../contracts/endpoints/cup'
import * as league from '../../contracts/endpoints/league'
import * as memory from '../../contracts/endpoints/memory'
import { CreatePayVouchers } from '../../contracts/endpoints/charity'
import { Payments } from '../../contracts/endpoints/merchants'
import { FindTransaction, GetRecoveryVouchers } from '../../contracts/endpoints/purchases'
import { Snake_Arena } from '../../contracts/endpoints/snake'
import { RedeemStampBook } from '../../contracts/endpoints/stamps'
import { badgeFor, Create_Subscriptions, GetTopUp } from '../../contracts/endpoints/topUp'
import { GamingCampaignType } from '../../contracts/records/tables'
import { BL_CupGameTicketRec } from '../../contracts/records/SoccerLeague_CS'
import { cardholder } from '../../logging/sender'
import {
  addDays,
  forgetOwnVariables,
  formatDate,
  go,
  InvalidSession,
  onUnhandled,
  record,
  Screen,
  screen,
  startRouter,
  thisRun,
  today,
  transport,
  wayOut,
} from '../../runtime'
import { notice, SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { GetOpenSteps } from './kept'
import { claim, follow, once } from './once'
import { settler } from './openStep'
import { settle } from './settle'
import { declared, type Step } from './step'

// What a step brings to the phone would still be on its way when the next run begins.
vi.mock('../../sync/run', async original => ({ ...(await original<object>()), TriggerOfflineDataSync: vi.fn() }))
vi.mock('../../features/league/tickets/tickets', async original => ({ ...(await original<object>()), bringTickets: vi.fn() }))
vi.mock('../../features/festival/flow', async original => ({ ...(await original<object>()), readTickets: vi.fn(async () => {}) }))
/** Outlives the run, as a phone's does. */
vi.hoisted(() => {
  // `vi.hoisted` runs before the imports, so the shell is in place whenever a module first reaches
  // for it. The map hangs on `globalThis` and not on a module, which is why it is still there
  // after `vi.resetModules()` in the last test.
  const kept = new Map<string, string>()
  const secureStore = {
    // An unknown name gives an empty string, not undefined. `openSteps` takes that as nothing kept
    // and forgets the step instead of rebuilding it.
    get: async (name: string) => kept.get(name) ?? '',
    set: async (name: string, value: string) => void kept.set(name, value),
    delete: async (name: string) => void kept.delete(name),
  }
  globalThis.velmoraShell = { secureStore }
})
// Loaded eagerly, so that each `steps.ts` has filled `declared` before a test looks up its address
// there. The new run in the last test starts with an empty map and has to load them by itself.
import.meta.glob('../../features/**/steps.ts', { eager: true })

/**
 * Set anew by `letIn` before each test. Whatever reads them has to do so when it is called, not
 * while this module loads.
 */
let account: Account, other: Account
const DeviceId = 'phone'
const yesterday = addDays(today(), -1),
  [loose] = loosePurchasesOn(yesterday)
/**
 * Taken from a purchase that the back end itself lists for yesterday, so that `FindTransaction`
 * has something to find. All four fields have to describe the same purchase.
 */
const receipt = {
  TransactionDate: yesterday,
  InsigniaId: 1,
  AuditTrailNumber: loose!.row.TransactionApiId,
  TransactionValue: loose!.row.Amount,
}
/**
 * For calls made straight to an endpoint, past `once` and `claim`. A new reference each time keeps
 * them from being taken for the step under test.
 */
const apart = () => ({ reference: crypto.randomUUID() })

/**
 * Called twice: `play(1)` runs while the table below is built, the function it returns only within
 * `begin`. By then `account` is set, and the draw is fixed beforehand so that there is an award to
 * receive.
 */
const play = (GamingCampaignId: number) => () => {
  gamesOf(account).Drawn[GamingCampaignId] = 'gelado'
  return { GamingCampaignId, IsOver18: true, GamingCampaignTypeId: GamingCampaignType.slotMachine, Title: 'Um gelado' }
}
/**
 * The campaign is fetched for what that does on the back end; its answer goes unused.
 */
const addPoints = async () => {
  await Snake_Arena.GetCurrentSnakeCampaign()
  return { Points: 24, Campaign: 'Cobra das Frutas' }
}

/** What each is begun with, once everything stands as it needs it. */
const beginnings: Record<string, () => object | Promise<object>> = {
  // The sale is opened at 12.00 and the step is told 12. Both have to agree, and several tests
  // below look for "Pagamento de 12,00" in what is said.
  Payments() {
    const sale = openSale('12.00')
    return { QRCodeComerciante: sale, Sale: sale.QRCodeIdentifier, Merchant: 'Mercearia', Amount: 12 }
  },
  // The amount stands here twice: inside the request, and beside it for the words. A test below
  // changes only the inner one.
  async Create_Subscriptions() {
    const { Offer } = await GetTopUp()
    const Level_code = badgeFor(Offer, 50)?.Winnings ?? ''
    return { TopUP_CreateSubscriptions: { Level: Offer.Level, Level_code, Amount: 50, Recurring: true }, Amount: 50 }
  },
  // There has to be a recurring top-up before it can be changed: it begins with 50 and the step
  // asks for 60.
  Edit_Subscriptions() {
    beginTopUp(account, 50, true, undefined)
    return { ValueSelected: 60, IsRecurrent: true }
  },
  Cancel_Subscriptions() {
    beginTopUp(account, 50, true, undefined)
    return {}
  },
  CreditMiles: () => ({ NIF: '234567899', MilesIdOption: 2, Name: 'Marta', Email: 'marta@velmora.example', Miles: 2000, Prices: 20 }),
  PerformExchange() {
    account.Points = 10_000
    return { CouponStorePrizeId_List: [{ CouponStore_PrizeIdentifierList: prizesOn(today())[0]!.id }], Points: 100, Coupons: 1 }
  },
  // The switch is shared by the whole back end and not by one account, so it has to be on before
  // the step is sent. The amount matches the history: one voucher of 5.
  CreatePayVouchers() {
    switches.IsChristmas = true
    const ChristmasMissonHistory = [{ VoucherValue: 5, NoVouchersBought: 1 }]
    return { ChristmasMissonHistory, IsToUseAccountBalance: true, OrganizationId: 1, Organization: 'Casa do Sol', Amount: 5 }
  },
  ReserveVouchers: () => ({ GameId: 153, DeviceId, Vouchers: 2, Match: 'A – B' }),
  // Paying needs a reservation for the same game and the same `DeviceId`. The amount is read from
  // that reservation, so it stays right when prices change.
  async PayVouchers() {
    setPreference(account, 'IsElectronicInvoiceOn', true)
    const { Reservation } = await league.ReserveVouchers({ GameId: 153, DeviceId, Vouchers: 2 }, apart())
    return { GameId: 153, DeviceId, Amount: Reservation.Amount, Match: 'A – B' }
  },
  PutInCart: () => ({ GameId: 3011, DeviceId, TeamId: 1, Sector: 1, Tickets: 1, Match: 'A – B' }),
  // The order matters: the cart is filled, then checkout gives the tickets and the amount, then
  // the holder is written on the ticket, and only then can it be paid. One ticket is put in, so
  // the first of the list is the only one that needs a holder.
  async PayTickets() {
    setPreference(account, 'IsElectronicInvoiceOn', true)
    const game = { GameId: 3011, DeviceId }
    await cup.PutInCart({ ...game, TeamId: 1, Sector: 1, Tickets: 1 }, apart())
    const { CupGameTicketList, Amount } = await cup.Checkout.GetFixtures(game)
    const holder = { Name: 'Rui Tavares', CC: '13287456 4 ZX7', IsCitizenCard: true, IsNameValid: true, IsCCValid: true }
    await cup.Checkout.UpdateTicketCart({ ...game, BL_CupGameTicket: [BL_CupGameTicketRec({ ...CupGameTicketList[0]!, ...holder })] })
    return { ...game, Amount, Match: 'A – B' }
  },
  IssueTicket: () => ({ RetailStoreId: 'B3030', ServiceCode: 'peixaria', DeviceId, InsigniaCode: 'BREVANTA', Service: 'Peixaria' }),
  async AddTransaction() {
    await FindTransaction(receipt)
    return { ...receipt, Date: yesterday, Store: 'Brevanta Solum' }
  },
  // The receipt has to be found before its vouchers are asked for, and the step then names the
  // first voucher that the back end offered for it.
  async AssociateAudit() {
    await FindTransaction(receipt)
    const { ListVouchers } = await GetRecoveryVouchers({ ...receipt, Brand: 'BREVANTA' })
    return { ...receipt, Date: yesterday, Store: 'Brevanta Solum', Vouchers: [ListVouchers[0]!.VoucherId] }
  },
  RedeemStampBook: () => ({ StampsBookCampaignId: 1, Award: 'Frigideira' }),
  OfferStamps: () => ({ StampsBookCampaignId: 2, Stamps: 5, BrevantaCard: '2610007315206' }),
  ProductExperimentation_PlayChallenge: () => ({
    QRCode_Result: 'https://velmora.example/prova/iogurte-5KX2',
    ProductExperimentationID: 1,
    Prize: '1 €',
  }),
  FoodFest_ReserveTickets: () => ({ Tickets: [], Count: 2 }),
  'Roulette/ReceiveAward': play(1),
  'Roulette_QRCode/ReceiveAward': play(8),
  'SpinDaBottle/ReceiveAward': play(3),
  'ScratchCard_GamePlay/ReceiveAward': play(4),
  'LuckyCard/ReceiveAward': play(10),
  'HatTrick/ReceiveAward': play(11),
  RedeemAwardWithVoucher: play(5),
  // Takes the first award of the list, while the one below takes the last. Both depend on the
  // order in which the back end lists them.
  async MG_RedeemAward() {
    const [best] = (await memory.GetAwards()).GamingAward
    return { GamingCampaignId: 2, AwardGuid: best!.Guid, Title: best!.Title }
  },
  async MG_RedeemAward_TryAgain() {
    const none = (await memory.GetAwards()).GamingAward.at(-1)!
    return { GamingCampaignId: 2, NoAwardGuid: none.Guid }
  },
  'Snake_Arena/AddPointAndLog': addPoints,
  'Snake_Arena_Swipe/AddPointAndLog': addPoints,
}
/**
 * Calls its function again until it no longer throws, and fails when its time is up. What is
 * passed in therefore has to be an expectation, not a condition that returns false.
 */
const shows = vi.waitFor

/** All that the back end does once. */
const steps = [...answers.values()].flatMap(({ endpoint: { isOnce, address } }) => {
  // The name is the last part of the address without its prefix, or the last two parts where
  // `beginnings` doesn't know the short one. An address that ends in `Roulette/ActionReceiveAward`
  // would become `Roulette/ReceiveAward`, since several games share `ReceiveAward`.
  const [place, name] = address.split('/').slice(-2) as [string, string]
  const short = name.replace(/^(DataAction|Action)/, '')
  return isOnce ? [[short in beginnings ? short : `${place}/${short}`, address] as const] : []
})

/** Whoever closes the app ends what it waits for. */
let run = 0
/**
 * `done` counts how often the back end carried the step out, whether or not the answer arrived.
 * `words` reads the first of those results, so it may only be called once `done` is at least 1.
 */
let begin: (address: string) => Promise<{ step: Step; given: object; done: () => number; words: () => string }>
let wayBack: typeof transport.send

/** The network drops the first calls to this address, or their answers, until it is back. */
function lose(address: string, what: 'request' | 'answer', calls = 1) {
  // Only calls to this address use up the count: with 1, the first is lost and the second gets
  // through. A lost answer still reaches the back end before the error is thrown, a lost request
  // never does. The error is the `TypeError` that `fetch` itself throws without a network.
  transport.send = async (to, request) => {
    const isLost = to === address && calls-- > 0
    const reply = isLost && what === 'request' ? undefined : await wayBack(to, request)
    if (isLost || !reply) throw new TypeError('Failed to fetch')
    return reply
  }
}
/** All that the notices have said: at this pace they are gone within moments. */
let said: string[]
let stopListening = () => {}
/**
 * `autorun` also runs at once, so the list begins with whatever the notice says at that moment.
 * The earlier listener is stopped first, or both would write into the new list.
 */
function listen(to: typeof notice) {
  stopListening()
  said = []
  stopListening = autorun(() => said.push(to.Message))
}

const getBack = () => {
  transport.send = wayBack
}
/** A question that was on its way before is still lost. */
const getBackAndSettle = () => {
  getBack()
  // The whole function is repeated, question and all. `settle` catches its own errors, so only the
  // expectation decides whether to go on.
  return shows(async () => {
    await settle()
    expect(GetOpenSteps()).toEqual([])
  })
}

beforeEach(() => {
  listen(notice)
  // Nobody waits here for the pauses between two questions.
  const wait = setTimeout,
    from = run
  // A hundred times faster: the 5000 ms between two questions become 50. A timer remembers the run
  // it was set in and does nothing once `run` has moved on, as if its app had been closed.
  vi.stubGlobal('setTimeout', (step: () => void, time = 0) => wait(() => from === run && step(), time / 100))
  // Where the DOM of the tests has no `showModal`, this does just enough for `dialog[open]` to
  // find the dialog.
  HTMLDialogElement.prototype.showModal ??= function () {
    this.open = true
  }
  const Empty = screen(record({}), class extends Screen {}, () => null)
  startRouter({
    screens: { HomePage: async () => ({ default: Empty }) },
    root: document.body.appendChild(document.createElement('div')),
    onExit() {},
    onCrash() {},
    whenAnswered: async () => {},
  })
  ;[account, other] = letIn()
  // A new cardholder for each test. `knownSteps` and the secure store outlive a test, and
  // `openSteps` passes over steps of another owner.
  cardholder.LogId = crypto.randomUUID()
  wayBack = transport.send
  begin = async address => {
    const [name] = steps.find(([, of]) => of === address)!
    // Every endpoint that the back end does once is tested, so a new one fails here until
    // `beginnings` has an entry for it.
    if (!beginnings[name]) throw new Error(`Say in \`beginnings\` what ${name} is begun with`)
    const given = await beginnings[name]()
    // Watched only after the preparations, so that `done` starts at zero. The spy still calls the
    // real reply.
    const reply = vi.spyOn(answers.get(address)!, 'reply')
    const step = declared.get(address)!
    return {
      step,
      given,
      done: () => reply.mock.calls.length,
      // The given values go through `keeps` first, because a step that was picked up again has
      // nothing more than that to make its words from. It is empty where a step has nothing to
      // tell, and the tests then skip that check.
      words: () => step.done(step.keeps(given), step.endpoint.outputs(reply.mock.results[0]!.value)) ?? '',
    }
  }
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test.each(steps)(
  '%s whose request is lost: what was won arrives, anything else says that it wasn’t done, and is done when it is tapped again',
  async (_, address) => {
    const { step, given, done } = await begin(address)
    lose(address, 'request')
    if (step.isClaim) expect((await claim(step, given).seen()).outcome).toMatchObject({})
    else {
      expect(await once(step, given)).toBeUndefined()
      await shows(() => expect(said.join()).toContain('Não ficou feito'))
      expect(done()).toBe(0)
      // The one lost call is used up by now, so the second tap gets through without the network
      // being repaired.
      expect(await once(step, given)).toBeDefined()
    }
    expect([done(), GetOpenSteps()]).toEqual([1, []])
  },
)

test.each(steps)('%s whose answer is lost is done once, and its screen shows it', async (_, address) => {
  const { step, given, done } = await begin(address)
  lose(address, 'answer')
  expect(step.isClaim ? (await claim(step, given).seen()).outcome : await once(step, given)).toBeDefined()
  expect([done(), GetOpenSteps()]).toEqual([1, []])
})

test.each(steps)('%s left while nobody knows: it is done once, and told where the cardholder is by then', async (_, address) => {
  const { step, given, done, words } = await begin(address)
  lose(address, 'answer', Infinity)
  if (step.isClaim) claim(step, given)
  else void once(step, given)
  // Leaving any earlier could mean that the back end hasn't done it yet, and then there would be
  // no words to compare with.
  await shows(() => expect(done()).toBe(1))
  await go('HomePage', {}, 'None')
  await getBackAndSettle()
  if (words()) await shows(() => expect(said).toContain(words()))
  expect([done(), GetOpenSteps()]).toEqual([1, []])
})

test('on a line that hangs a payment locks the app for ten seconds at most: then it stands there that nobody knows yet', async () => {
  const { step, given } = await begin(Payments.address)
  // The faster `setTimeout` has to go before the fake clock comes, or the ten seconds would be
  // over after 100 ms.
  vi.unstubAllGlobals()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // A line that hangs: no answer and no error, until the caller itself gives up through its
  // signal.
  transport.send = (_, { signal }) => new Promise((_, fail) => signal!.addEventListener('abort', fail))
  void once(step, given)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(document.querySelector('dialog[open]')?.textContent).toMatch(/Ainda não sabemos.*Pagamento de 12,00/)
})

test('on one bar others ask too while an answer is on its way, and it counts however late it comes', async () => {
  const { step, given } = await begin(Payments.address)
  let calls = 0,
    arrive = () => {}
  transport.send = async (address, request) => {
    const reply = await wayBack(address, request)
    if (address !== Payments.address) return reply
    // The first call fails, the second is held back until `arrive`, and all later ones fail. Only
    // the second can therefore bring the answer, and more than two calls prove that others asked
    // while it was on its way.
    if (++calls !== 2) throw new TypeError('Failed to fetch')
    return new Promise(done => {
      arrive = () => done(reply)
    })
  }
  const paid = once(step, given)
  await shows(() => expect(calls).toBeGreaterThan(2))
  arrive()
  expect(await paid).toBeDefined()
})

test('a lost network that is told at the same moment takes away no word of how a step ended', async () => {
  const { step, given, done, words } = await begin(Payments.address)
  lose(Payments.address, 'answer', Infinity)
  void once(step, given)
  await shows(() => expect(done()).toBe(1))
  await go('HomePage', {}, 'None')
  // Set up before the network is back, so that the moment isn't missed. The second message comes
  // as soon as the first one stands, and must not replace it.
  const stands = when(() => notice.Message === words()).then(() => {
    SnackBar('Sem ligação')
    return notice.Message
  })
  await getBackAndSettle()
  expect(await stands).toBe(words())
})

test('what is told only months later says when it was', async () => {
  const { step, given, done, words } = await begin(Payments.address)
  lose(Payments.address, 'answer', Infinity)
  void once(step, given)
  await shows(() => expect(done()).toBe(1))
  await go('HomePage', {}, 'None')
  // Written down before the clock moves, since `today()` gives a day 120 days later afterwards.
  // Only `Date` is faked: the timers that `settle` and `shows` need go on running.
  const day = formatDate(today())
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 120 * 24 * 60 * 60 * 1000 })
  await getBackAndSettle()
  await shows(() => expect(said).toContain(`${words()} Foi a ${day}.`))
  vi.useRealTimers()
})

test('whoever chooses something else while nobody knows hears of what was sent, and pays nothing more', async () => {
  const { step, given, done, words } = await begin(Create_Subscriptions.address)
  lose(Create_Subscriptions.address, 'answer', Infinity)
  const askLater = vi.spyOn(settler, 'start')
  const first = once(step, given)
  await shows(() => expect(document.querySelector('dialog[open]')?.textContent).toContain('Carregamento de 50'))
  document.querySelector<HTMLDialogElement>('dialog[open]')!.close()
  expect(await first).toBeUndefined()
  // Until then a question is on its way, and still lost.
  await shows(() => expect(askLater).toHaveBeenCalled())
  getBack()
  // The request now says 100, while the `Amount` beside it is still 50. The back end must not see
  // the new request as something to do: `done` stays at 1, and the words are those of the first.
  expect(await once(step, { ...given, TopUP_CreateSubscriptions: { Amount: 100 } })).toBeUndefined()
  await shows(() => expect(said).toContain(`${words()} Agora não foi feito mais nada.`))
  expect(done()).toBe(1)
})

test('whoever waits to hear of a step when the session ends is asked to sign in', async () => {
  const { step, given, done } = await begin(Payments.address)
  lose(Payments.address, 'answer', Infinity)
  void once(step, given)
  await shows(() => expect(document.querySelector('dialog[open]')?.textContent).toContain('Pagamento de 12,00'))
  const failures = vi.fn()
  onUnhandled(failures)
  transport.send = phone()
  // Asking stops with the first failure. Another question could report a second one, and the
  // expectation allows exactly one.
  await shows(async () => {
    // A question that was on its way before is still lost.
    if (!failures.mock.calls.length) await settle()
    expect(failures.mock.calls).toEqual([[expect.any(InvalidSession), 'steps']])
  })
  await shows(() => expect(said).toContainEqual(expect.stringMatching(/^Pagamento de 12,00.*Ainda não sabemos se ficou feito/)))
  expect(done()).toBe(1)
  // The handler belongs to the runtime and not to this test, so it is replaced before the next one
  // begins.
  onUnhandled(() => {})
})

test('whoever pays when the session is over already reads that nothing was charged', async () => {
  const { step, given, done } = await begin(Payments.address)
  transport.send = phone()
  // Also where no PIN helps against it: that isn't a lost answer.
  vi.spyOn(wayOut, 'isInVain').mockResolvedValue(true)
  await expect(once(step, given)).rejects.toThrow(InvalidSession)
  await shows(() => expect(said).toContainEqual(expect.stringMatching(/^Pagamento de 12,00.*Não foi cobrado nada/)))
  expect(done()).toBe(0)
})

test('what another phone has taken meanwhile is refused, and this one fetches how it stands', async () => {
  const { step, given } = await begin(RedeemStampBook.address)
  // The same award goes straight to the endpoint first, under a reference of its own. The step
  // that follows thus comes second and is refused.
  await RedeemStampBook(given, apart())
  vi.mocked(TriggerOfflineDataSync).mockClear()
  const refused = vi.fn()
  expect(await once(step, given, refused)).toBeUndefined()
  expect(refused).toHaveBeenCalledWith(expect.objectContaining({ Success: false }))
  expect(TriggerOfflineDataSync).toHaveBeenCalledWith('StampsBook', 'Vouchers')
})

test('a screen about something else hears nothing of a step that settles late', async () => {
  const { step, given, done } = await begin(CreatePayVouchers.address)
  const heard: number[] = []
  const page = new (class extends Screen {})({})
  // Two listeners on one page that differ only in the organization. The step is begun with 1, so
  // the listener for 2 has to stay silent.
  for (const OrganizationId of [1, 2]) follow(page, [step], () => heard.push(OrganizationId), { OrganizationId })
  lose(CreatePayVouchers.address, 'answer', Infinity)
  void once(step, given)
  await shows(() => expect(done()).toBe(1))
  await go('HomePage', {}, 'None')
  await getBackAndSettle()
  await shows(() => expect(heard).toEqual([1]))
  page.leave()
})

test('what is open when another cardholder signs in waits for its own', async () => {
  const { step, given, done, words } = await begin(Payments.address)
  lose(Payments.address, 'answer', Infinity)
  void once(step, given)
  await shows(() => expect(done()).toBe(1))
  await go('HomePage', {}, 'None')
  const { LogId } = cardholder
  cardholder.LogId = 'another'
  forgetOwnVariables()
  transport.send = phoneOf(other)
  // Asked on behalf of the other cardholder, this must neither settle nor forget the open step. It
  // is told further down, once its owner's `LogId` is back.
  await settle()
  expect(GetOpenSteps()).toEqual([])
  cardholder.LogId = LogId
  await getBackAndSettle()
  await shows(() => expect(said).toContain(words()))
  expect(done()).toBe(1)
})

test.each(steps)('%s with the app closed in the middle: the next start tells it', async (_, address) => {
  const { step, given, done, words } = await begin(address)
  lose(address, 'answer', Infinity)
  if (step.isClaim) claim(step, given)
  else void once(step, given)
  await shows(() => expect(done()).toBe(1))
  // From now on this cardholder has to give it for some steps, but not to hear of one.
  account.PinHash = 'set'
  // The old run's calls neither answer nor fail from here on. Together with the next line, which
  // silences its timers, this leaves nothing of it that could settle the step in place of the new
  // run.
  transport.send = () => new Promise(() => {})
  run++
  vi.unstubAllGlobals()
  const databaseBefore = velmoraDatabase
  // The imports that follow give new modules with empty maps, so the step has to be rebuilt from
  // what was kept. The names imported at the top still belong to the old run.
  vi.resetModules()
  // A private window begins with an empty one.
  await import('../../localdb/inMemory')
  const [{ settleOpenSteps, GetOpenSteps }, runtime, messages] = await Promise.all([
    import('./kept'),
    import('../../runtime'),
    import('../../services/messages'),
  ])
  // The new runtime has a transport of its own, which knows nothing of the one that was just cut
  // off.
  runtime.transport.send = wayBack
  // The PIN lets the new page in.
  runtime.thisRun.secret = thisRun.secret
  listen(messages.notice)
  await settleOpenSteps()
  if (words()) await shows(() => expect(said).toContain(words()))
  expect([done(), GetOpenSteps()]).toEqual([1, []])
  // The database is a global as well, and the tests that come after use the modules of the first
  // run.
  globalThis.velmoraDatabase = databaseBefore
})
