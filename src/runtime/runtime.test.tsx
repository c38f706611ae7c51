// @vitest-environment happy-dom
import { render, type VNode } from 'preact'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { Velmora } from './clientVariables'
import { addDays, dayOf, now, today } from './dates'
import { keepStrayTaps } from './taps'
import { givesWay, proof, serverAction, transport, untilAnswered } from './endpoint'
import { CommunicationError, InvalidSession, onUnhandled, PartLost } from './errors'
import { arriving } from './parts'
import { dateTime, decimal, list, long, named, orElse, record, text, toJSON, fromJSON, boolean } from './record'
import { roundTo, sum } from './numbers'
import { back, backTo, forgetVisits, go, startRouter, type Transition } from './router'
import { Block, block, Screen, screen } from './screen'
import { Source } from './source'
import { say } from './texts'

/**
 * Looks `setTimeout` up at each call, so a test that has faked the timers must move them on itself
 * before this settles.
 */
const wait = (milliseconds: number) => new Promise(done => setTimeout(done, milliseconds))
/**
 * The one place where the tests draw. It begins outside the document: a test that needs the focus,
 * or events that bubble up to the document, attaches it and takes it off again at its end.
 */
const root = document.createElement('div')
// Unmounts what a test has drawn straight into the root, so that its screens and blocks end there.
// The router's own state, such as its list of visits, is kept in its module and passes from one
// test to the next.
afterEach(() => render(null, root))
// Screens change at once, unless a test lets them move.
delete (Element.prototype as Partial<Element>).animate

// The steps take the path of a record through JSON in turn: reading, writing and reading again, a
// fresh one, and one that doesn't fit.
test('a record travels under its JSON names, shares nothing and keeps every digit', () => {
  // `Success` begins as true here, so that below a `Balance` that was missing (false) can be told
  // from a fresh one (true).
  const Sale = record({ Code: text(), Success: boolean(true) })
  const Merchant = record({
    MerchantName: named('merchantName', text('-')),
    Card: long(),
    At: dateTime(),
    Amount: decimal(),
    Sales: list(Sale),
    Balance: orElse(Sale, () => Sale({ Success: false })),
  })
  // `Card` is quoted because it lies far above 2^53, where a JSON number would lose its last
  // digits; its 19 digits are the most that `long` takes. `Amount` and `Balance` are left out: the
  // first falls back to its fresh 0, the second to what `orElse` gives.
  const json = '{"merchantName":"Loja","Card":"9250000000000004821","At":"2026-12-22T10:00:00+01:00","Sales":[{"Code":"a"}]}'
  const read = fromJSON(Merchant, json)
  // The moment is turned to UTC in reading: 10:00 at +01:00 is 09:00Z. `Card` comes out as a
  // bigint, and the sale without `Success` gets the fresh value true.
  expect(read).toMatchObject({
    MerchantName: 'Loja',
    Card: 9250000000000004821n,
    At: '2026-12-22T09:00:00.000Z',
    Sales: [{ Code: 'a', Success: true }],
    Balance: { Success: false },
  })
  // A bigint can't go through `JSON.stringify`, so `long` writes it as a string, and reading makes
  // a bigint of that again. `Balance` is written out this time, so its `missing` isn't asked on
  // the second reading.
  expect(fromJSON(Merchant, toJSON(Merchant, read))).toEqual(read)
  // A record that is made goes by `fresh`, never by `missing`: hence true for `Balance` here,
  // though reading a text without it gave false.
  expect(Merchant()).toMatchObject({ MerchantName: '-', At: '1900-01-01T00:00:00.000Z', Balance: { Success: true } })
  // `list` makes a new array for each fresh value. With one that is shared, a row pushed into one
  // record would turn up in the other.
  expect(Merchant().Sales).not.toBe(Merchant().Sales)
  // The place is put together on the way out: `text` throws without one, the sale puts `Code`
  // before it, the list `1`, since one item had been read by then, and the outer record `Sales`.
  // The empty first sale fits, as what it lacks is filled in.
  expect(() => Merchant.read({ Sales: [{}, { Code: 7 }] })).toThrow('Sales.1.Code is no text')
  // In binary 0.1 + 0.2 alone is 0.30000000000000004, and `toBe` allows for no such trace.
  expect(sum([0.1, 0.2, 1.005])).toBe(1.305)
})

// Halves go away from zero on both sides: 0.165 gives 0.17, and -0.165 gives -0.17. Binary holds
// 1.005 as slightly less than that, yet it must give 1.01. `toBe` tells 0 from -0, so the tiny
// negative amount has to lose its sign as well.
test.each([
  [2.75 * 0.06, 0.17],
  [-2.75 * 0.06, -0.17],
  [1.005, 1.01],
  [-1.004, -1],
  [-1e-7, 0],
  [0.1 + 0.2, 0.3],
])('%d € is %d € to the cent', (amount, rounded) => expect(roundTo(2, amount)).toBe(rounded))

// `Checkout` waits for `Preferences`, which answers after 5 milliseconds. It then asks for `a`,
// which takes 30, so that answer is still on its way when `b` is asked for at about 15.
test('followers wait, the newest answer wins, nothing arrives after leaving', async () => {
  const log: string[] = []
  let till!: Till
  class Till extends Screen {
    Chosen = 'a'
    Preferences = new Source(
      this,
      '',
      async () => {
        await wait(5)
        return 'card'
      },
      { then: answer => log.push(answer) },
    )
    Checkout = new Source(
      this,
      '',
      async () => {
        // Read before the wait, so the answer belongs to what was chosen when the question was
        // put, even if `Chosen` changes meanwhile.
        const code = this.Chosen
        // The first question has to be the slow one: its answer comes after that of the later
        // question, and must then be dropped.
        await wait(code === 'a' ? 30 : 1)
        return code
      },
      { after: this.Preferences, then: answer => log.push(answer) },
    )
    OnInitialize() {
      till = this
    }
  }
  const { View } = screen(record({}), Till, till => <b>{till.Checkout.answer}</b>)
  render(<View inputs={{}} />, root)
  await wait(15)
  till.Chosen = 'b'
  await till.Checkout.refresh()
  // Long enough for the answer to `a` to come, at about 35 milliseconds. It may neither be drawn
  // nor reach `then`.
  await wait(40)
  expect([root.textContent, ...log]).toEqual(['b', 'card', 'b'])
  till.Chosen = 'c'
  // Two refreshes in a row. Awaiting the first, which is overtaken, must last until the newest
  // answer and the follower's have come: the log then has one `card` and one `c`, not two of
  // either.
  const overtaken = till.Preferences.refresh()
  void till.Preferences.refresh()
  await overtaken
  expect(log.slice(2)).toEqual(['card', 'c'])
  // One spy for three things that would go on after the screen: the answer to a refresh, a step
  // set for later, and a listener on an element that outlives the screen. All are begun before the
  // unmount, and none may call it.
  const late = vi.fn()
  void till.Checkout.refresh().then(late)
  till.after(1, late)
  till.on(root, 'sale', late)
  render(null, root)
  root.dispatchEvent(new Event('sale'))
  await wait(10)
  // The log stays at its four entries `card`, `b`, `card`, `c`: an answer that comes after leaving
  // doesn't run `then` either.
  expect([log.length, late.mock.calls.length]).toEqual([4, 0])
})

test('what couldn’t be read comes when the network is back, and failing again says nothing anew', async () => {
  let isOnline = false
  // Both `Rows` and `Asked` read through this one spy, so its count covers the two of them.
  const read = vi.fn(async () => {
    if (isOnline) return 'purchases'
    throw new Error('offline')
  })
  const OnError = vi.fn()
  class List extends Screen {
    OnError = OnError
    Rows = new Source(this, '', read)
    Details = new Source(this, '', async () => `${this.Rows.answer} in detail`, { after: this.Rows })
    /**
     * With `onDemand` it isn't read until `OnReady` asks for it. With `failsQuietly` its failure
     * doesn't count among the calls of `OnError`.
     */
    Asked = new Source(this, '', async () => `, rated ${await read()}`, { onDemand: true, failsQuietly: true })
    OnReady() {
      return this.Asked.refresh()
    }
  }
  const { View } = screen(record({}), List, list => (
    <>
      {list.Details.answer}
      {list.Asked.answer}
    </>
  ))
  render(<View inputs={{}} />, root)
  await wait(5)
  // The start reads twice and fails twice, and `OnError` hears of `Rows`. The first event finds
  // the network still gone: reads 3 and 4 fail, and nobody is told again. The second brings reads
  // 5 and 6, and `Details` follows `Rows`. The third finds nothing left to fetch, so the count
  // stays at 6.
  for (const carries of [false, true, true]) {
    isOnline = carries
    window.dispatchEvent(new Event('online'))
    await wait(5)
  }
  expect([root.textContent, read.mock.calls.length, OnError.mock.calls.length]).toEqual(['purchases in detail, rated purchases', 6, 1])
})

test('a part of the app that the browser no longer asks for is told from a network that is gone', async () => {
  let isOnline = true
  // Stands for the network itself: while it answers, a script that fails to load can't be put down
  // to a lost connection.
  vi.stubGlobal('fetch', async () => {
    if (!isOnline) throw new TypeError('Failed to fetch')
    return new Response()
  })
  // The same rejection each time, so the name that comes out depends on the earlier failures and
  // on whether `fetch` answers.
  const fails = () => arriving(Promise.reject(new TypeError('Importing a module script failed.'))).catch(({ name }) => name)
  // One after the other, since the order counts: with a network that answers, the first failure
  // still passes for a lost connection, and the second is a `PartLost`. Once `fetch` fails as
  // well, it is a `CommunicationError` again.
  const names = [await fails(), await fails()]
  isOnline = false
  expect([...names, await fails()]).toEqual(['CommunicationError', 'PartLost', 'CommunicationError'])
  vi.unstubAllGlobals()
})

test('a phone whose clock is a day ahead goes by the back end’s', async () => {
  const ask = serverAction('Velmora', 'Ask', {}, {})
  // Has the back end answer with this time in its `date` header, and makes a call so that the
  // header is read.
  const answerAt = (time: number) => {
    transport.send = async () => Response.json({}, { headers: { date: new Date(time).toUTCString() } })
    return ask()
  }
  const day = today()
  // An answer dated 86,400,000 milliseconds, one day, before the phone's clock is the same as a
  // phone that runs a day ahead. `today` and `now` must then both give the day before `day`.
  await answerAt(Date.now() - 86_400_000)
  expect([today(), dayOf(now())]).toEqual(Array(2).fill(addDays(day, -1)))
  // The difference between the clocks outlives the call. An answer with the phone's own time takes
  // it back to about nothing, or the tests that follow would live in yesterday.
  await answerAt(Date.now())
})

/** What becomes of a request to a service in this state. It ends with the call, as `fetch` does. */
const states = {
  answers: async () => Response.json({}),
  'answers 500': async () => Response.json({}, { status: 500 }),
  // Settles in no other way than by the signal, with the reason it was aborted for. How long such
  // a request lasts is thus wholly up to the code that sent it.
  hangs: (request: RequestInit) =>
    new Promise<never>((_, fail) => request.signal!.addEventListener('abort', () => fail(request.signal!.reason))),
}

// The proof is given each time, and the service still asks for another. After the second the call
// must give up with a `CommunicationError`; without a limit it would go round for ever.
test('nobody gives a right PIN for the same call without end', async () => {
  const ask = vi.spyOn(proof, 'ask').mockResolvedValue(true)
  transport.send = async () => Response.json({ kind: 'ProofNeeded' }, { status: 428 })
  await expect(serverAction('Velmora', 'Refuses', {}, {})()).rejects.toThrow(CommunicationError)
  expect(ask).toHaveBeenCalledTimes(2)
})

// A `step` is sent plain, a `setting` through `untilAnswered`. An error 500 ends a step at once,
// while a setting is sent again after 1 second, and a second 500 is final. Where the first request
// hangs and the next is answered, the setting is done at second 5; where all of them hang, both
// kinds fail at second 9.
test.each<[(keyof typeof states)[], 'step' | 'setting', string, number]>([
  [['hangs'], 'step', 'failed', 9],
  [['answers 500'], 'step', 'failed', 0],
  [['hangs'], 'setting', 'failed', 9],
  [['answers 500'], 'setting', 'failed', 1],
  [['answers 500', 'answers'], 'setting', 'done', 1],
  [['hangs', 'answers'], 'setting', 'done', 5],
])('a service that %j, asked for a %s: it is %s after %d seconds', async (found, kind, end, seconds) => {
  // This fakes `Date` along with the timers, so the seconds below can be compared exactly and take
  // no real time.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const begun = Date.now()
  let request = 0
  // Takes the states in their order, and stays with the last one for any further request:
  // `['hangs']` hangs every time.
  transport.send = (_, given) => states[found[request++] ?? found.at(-1)!](given)
  const call = serverAction('Velmora', 'Change', {}, {})
  // Notes the time at the moment it settles, not when the test gets to look. Both outcomes are
  // handled before the clock moves, so a failure is never a rejection without a handler.
  const change = (kind === 'setting' ? untilAnswered(call) : call)().then(
    () => ['done', Date.now()],
    () => ['failed', Date.now()],
  )
  // Well past the longest case, 9 seconds. The async form lets promises settle between the timers,
  // which a new request after a failed one needs.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await change).toEqual([end, begun + seconds * 1000])
})

test('what nobody waits for leaves the line to what somebody waits for, and begins anew afterwards', async () => {
  const log: string[] = []
  const sync = givesWay(serverAction('Velmora', 'Sync', {}, {})),
    code = untilAnswered(serverAction('Velmora', 'Code', {}, {}))
  transport.send = async (address, request) => {
    // The action's name is what follows `Action` in the address.
    log.push(address.split('Action')[1]!)
    // The entry has been pushed already, so a length of 1 means the first request, the `Sync` that
    // nobody waits for. It hangs until it is aborted, so `late` can settle only if `code` drives
    // it off the line and it is sent anew.
    if (log.length === 1) return states.hangs(request)
    await wait(5)
    return Response.json({})
  }
  const late = sync()
  // Lets `Sync` get onto the line first; otherwise there would be nothing to drive away.
  await wait(1)
  await code()
  await late
  expect(log).toEqual(['Sync', 'Code', 'Sync'])
})

// Both sources fail quietly. The lost part goes to the last handler without a call of `OnError`,
// and arrives there as an `AppError`. The session that is over is told to the screen all the same,
// and reaches the last handler because `OnError` throws it on.
test('nobody is stopped by what may fail, unless the session is over', async () => {
  const seen: unknown[] = []
  onUnhandled(error => seen.push(String(error)))
  class Offers extends Screen {
    Banner = new Source(this, '', () => Promise.reject(new PartLost('blocked')), { failsQuietly: true })
    Coupons = new Source(this, '', () => Promise.reject(new InvalidSession('over')), { failsQuietly: true })
    override OnError(error: unknown) {
      seen.push('told')
      throw error
    }
  }
  const { View } = screen(record({}), Offers, () => null)
  render(<View inputs={{}} />, root)
  await wait(5)
  expect(seen).toEqual(['AppError: PartLost: blocked', 'told', 'InvalidSession: over'])
})

// The first tap makes `Amount` 2 and fails with `no 2` while the block is still there. The second
// makes it 3, which takes the block off the page before its call has failed, and `no 3` must still
// find its way.
test('a failure climbs from a tap through the block, also one that the tap took away, to its screen, then to the last handler', async () => {
  const seen: unknown[] = []
  onUnhandled((error, flow) => seen.push([flow, (error as Error).message]))
  class Pay extends Block<{ Amount: number; OnPay(): Promise<unknown> }> {
    async Tap() {
      await this.inputs.OnPay()
    }
  }
  const PayButton = block(Pay, pay => <button onClick={pay.Tap}>{pay.inputs.Amount}</button>)
  class Shop extends Screen {
    /**
     * The last handler gets this along with the error, so that it is known from which screen a
     * failure came.
     */
    override get flow() {
      return 'UI_Shop'
    }
    Amount = 1
    async Pay() {
      this.Amount++
      // The pause lets the new `Amount` be drawn before the failure comes, so the second tap's
      // block is really gone by then.
      await wait(1)
      throw new Error(`no ${this.Amount}`)
    }
    override OnError(error: Error) {
      seen.push(error.message)
      // Throwing on is what brings the failure to the last handler: an `OnError` that returns ends
      // its road there.
      throw error
    }
  }
  // From 3 on this draws `false`, that is nothing, and so takes away the button that was just
  // tapped.
  const { View } = screen(record({}), Shop, shop => shop.Amount < 3 && <PayButton Amount={shop.Amount} OnPay={shop.Pay} />)
  render(<View inputs={{}} />, root)
  root.querySelector('button')!.click()
  await wait(5)
  expect(seen).toEqual(['no 2', ['UI_Shop', 'no 2']])
  expect(root.textContent).toBe('2')
  root.querySelector('button')!.click()
  await wait(5)
  expect([root.textContent, ...seen.slice(2)]).toEqual(['', 'no 3', ['UI_Shop', 'no 3']])
})

/**
 * Drops what `OnSave` returns, so no one here would see a promise that is rejected. The failure
 * has to be caught where the method was handed out.
 */
const Plain = ({ OnSave }: { OnSave(): unknown }) => <button onClick={() => OnSave()} />
/**
 * `Save` is taken off the block and passed on by itself, so it has to keep its `this`. `IsSaved`
 * is set after the wait alone: when the given step fails, `saved` must not appear.
 */
const Saver = block(
  class extends Block<{ onSave(): unknown }> {
    IsSaved = false
    async Save() {
      await this.inputs.onSave()
      this.IsSaved = true
    }
  },
  ({ IsSaved, Save }) => (IsSaved ? <>saved</> : <Plain OnSave={Save} />),
)

test.each<[string, (save: () => unknown) => VNode]>([
  ['an element', save => <button onClick={save} />],
  ['a plain component', save => <Plain OnSave={save} />],
  ['a block, which waits for it,', save => <Saver onSave={save} />],
])('what %s was given to do fails on its screen’s road, once', async (_, draw) => {
  // A spy in the place of the method counts the calls: the block awaits the same promise that
  // fails on the screen, and that must not report it a second time.
  const OnError = vi.fn()
  class Form extends Screen {
    OnError = OnError
    async Save() {
      await wait(1)
      throw new Error('no room')
    }
  }
  const { View } = screen(record({}), Form, ({ Save }) => draw(Save))
  render(<View inputs={{}} />, root)
  root.querySelector('button')!.click()
  await wait(5)
  // The list would be longer if the failure were told twice, and the empty text shows that the
  // block didn't go on to `saved`.
  expect([root.textContent, ...OnError.mock.calls.map(([error]) => error.message)]).toEqual(['', 'no room'])
})

// `Pay` calls `Reserve` while it is busy itself. If the inner call were held off like a tap, the
// payment would never go on; if its end counted as the end of all, the taps one millisecond later
// would get through.
test('work within work runs, and until all of it is over no tap on its screen begins anything', async () => {
  const log: string[] = []
  class Till extends Screen {
    Pay() {
      return this.busy(async () => {
        await this.Reserve()
        await wait(5)
        log.push('paid')
      })
    }
    Reserve() {
      return this.busy(async () => log.push('reserved'))
    }
  }
  // The screen's methods are reached in three ways, through a plain component, a block and a form,
  // and being busy has to hold for them all.
  const { View } = screen(record({}), Till, ({ Pay, Reserve }) => (
    <>
      <Plain OnSave={Pay} />
      <Saver onSave={Reserve} />
      <form onSubmit={Pay} />
    </>
  ))
  render(<View inputs={{}} />, root)
  const [pay, reserve] = root.querySelectorAll('button')
  /** Enter in a field. The browser would send the form, and load another page. */
  const enter = () => root.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }))
  // Gives what `enter` returns: `dispatchEvent` says false when the event's default was prevented,
  // which keeps the browser from sending the form. That must hold even for an Enter that is
  // otherwise ignored.
  const tapAll = () => [pay!.click(), reserve!.click(), enter()].at(-1)
  // The second round falls into the 5 milliseconds of `Pay`. Of the six taps and submits the first
  // alone may begin something, hence one `reserved` and one `paid`.
  expect([tapAll(), await wait(1), tapAll()]).toEqual([false, undefined, false])
  await wait(10)
  expect(log).toEqual(['reserved', 'paid'])
  // Once all is over a tap counts again, and begins its work within the click itself: the log is
  // read without a wait.
  reserve!.click()
  expect(log.at(-1)).toBe('reserved')
})

/** The text of the newest screen; the one before may still be leaving. */
const inView = () => root.lastElementChild!.textContent

// `Word` asks for its text while it is drawn, and `Pay` gets no inputs that could change. A new
// language must therefore make even such a block draw anew.
test('a change of language reaches every word, also in a block that nobody gives anything new', async () => {
  const Word = () => <b>{say('Cartão', 'Card')}</b>
  const Pay = block(class extends Block {}, () => <Word />)
  const { View } = screen(record({}), class extends Screen {}, () => <Pay />)
  // The language is shared by the whole module, so it is put back even when the expectation fails.
  onTestFinished(() => void (Velmora.Locale = 'pt-PT'))
  Velmora.Locale = 'pt-PT'
  render(<View inputs={{}} />, root)
  Velmora.Locale = 'en-GB'
  await vi.waitFor(() => expect(root.textContent).toBe('Card'))
})

test('a double tap opens one screen, and back opens the one before with its inputs', async () => {
  const Inputs = record({ Name: text() })
  // `trim` makes the view throw for a `Name` that isn't text, which the last step uses to bring
  // about a crash in drawing.
  const page = { default: screen(Inputs, class extends Screen<{ Name: string }> {}, page => <i>{page.inputs.Name.trim()}</i>) }
  const onExit = vi.fn(),
    onCrash = vi.fn()
  startRouter({ screens: { Page: async () => page }, root, onExit, onCrash, whenAnswered: async () => {} })
  // The test's screens aren't in the app's table of names, so the type has to be widened.
  const open = go as (name: string, inputs?: object) => Promise<void>
  await open('Page', { Name: 'a' })
  // Both calls take a number before either has its screen. The first then finds that it is no
  // longer the newest and returns without touching the visits, so they end as `a`, `b` and not
  // `a`, `b`, `b`.
  await Promise.all([open('Page', { Name: 'b' }), open('Page', { Name: 'b' })])
  expect(inView()).toBe('b')
  await back()
  expect(inView()).toBe('a')
  // After `back` one visit is left, which is no more than the one step asked for: the router calls
  // `onExit` instead of showing something.
  document.dispatchEvent(new Event('backbutton'))
  expect(onExit.mock.calls.length).toBe(1)
  // The error arises while the view is drawn. `Boundary` catches it, draws nothing in its place
  // and hands it to `onCrash`.
  await open('Page', { Name: 7 })
  expect([inView(), String(onCrash.mock.lastCall)]).toEqual(['', 'TypeError: page.inputs.Name.trim is not a function'])
})

test('taps and the back key lead on while the browser refuses more entries of its history', async () => {
  const page = { default: screen(record({ Name: text() }), class extends Screen<{ Name: string }> {}, page => page.inputs.Name) }
  startRouter({ screens: { Page: async () => page }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  // Stands for a browser that limits how often a page may write its history. Opening a screen
  // names its address there, and what that throws must not stop `go`.
  for (const way of ['pushState', 'replaceState'] as const) {
    const refused = vi.spyOn(history, way).mockImplementation(() => {
      throw new DOMException('more than 100 times per 10 seconds', 'SecurityError')
    })
    onTestFinished(() => refused.mockRestore())
  }
  const open = go as (name: string, inputs?: object) => Promise<void>
  for (const Name of ['a', 'b']) await open('Page', { Name })
  expect(root.textContent).toBe('b')
  // The back key as the browser tells of it: an event with the state of an earlier entry. Going
  // back is asynchronous, so the test waits before it looks.
  dispatchEvent(new PopStateEvent('popstate', { state: -1 }))
  await wait(0)
  expect(root.textContent).toBe('a')
})

test('the app passes over the pages of a frame that is closed, and goes no further where the back key has left it', async () => {
  const traverseTo = vi.fn(() => ({ committed: Promise.resolve() }))
  // A history with one earlier entry, `before`, from this same document, while the current one
  // stands at index 1. `traverseTo` is where the app would be seen to move in it.
  vi.stubGlobal('navigation', { currentEntry: { index: 1 }, entries: () => [{ key: 'before', sameDocument: true }], traverseTo })
  onTestFinished(() => void vi.unstubAllGlobals())
  const shop = { default: screen(record({}), class extends Screen {}, () => <iframe title="Loja" />) }
  startRouter({ screens: { Shop: async () => shop }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  // The browser's own back key: the history has already moved by one when the app hears of it.
  const comeBack = () => dispatchEvent(new PopStateEvent('popstate', { state: history.state - 1 }))
  // The browser's key comes first, then the app's own `back`. The check within the second round,
  // before leaving, also shows that the first made no call, so the single one at the end is due to
  // `back`.
  for (const leave of [comeBack, back]) {
    for (let visit = 0; visit < 2; visit++) await go('Shop' as never)
    document.body.click()
    expect(traverseTo).not.toHaveBeenCalled()
    await leave()
    await wait(5)
  }
  expect(traverseTo).toHaveBeenCalledExactlyOnceWith('before')
  comeBack()
})

// `OnError` of this screen returns without a word, which would swallow any failure of its own. A
// screen that can't be fetched must still get to the last handler. Since the fetch fails before
// `show` leaves the current screen, `home` stays in view.
test('a screen that doesn’t come is told, also where the one in view passes over its own lost calls', async () => {
  const seen: string[] = []
  onUnhandled(error => seen.push((error as Error).message))
  class Home extends Screen {
    override OnError() {}
    Open() {
      return this.go('Far' as never)
    }
  }
  const home = { default: screen(record({}), Home, page => <button onClick={page.Open}>home</button>) }
  const Far = () => Promise.reject(new CommunicationError('no network'))
  startRouter({ screens: { Home: async () => home, Far }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  await go('Home' as never)
  root.querySelector('button')!.click()
  await wait(5)
  expect([inView(), ...seen]).toEqual(['home', 'no network'])
})

test('who taps on the way to a screen that takes long hears that until a screen comes', async () => {
  const page = { default: screen(record({}), class extends Screen {}, () => 'page') }
  const heard: string[] = []
  const onSlow = () => {
    heard.push('slow')
    return () => void heard.push('over')
  }
  // `Far` never settles, so its notice can't be ended by its own arrival but by that of another
  // screen.
  const screens = { Home: async () => page, Far: () => new Promise<typeof page>(() => {}) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), onSlow, whenAnswered: async () => {} })
  // Fakes these two alone. What else the router asks of the browser, such as `performance.now`,
  // goes on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  await go('Home' as never)
  void go('Far' as never)
  // The router speaks up after 2500 milliseconds. `Home` came before that, and its timer was
  // cleared, so one `slow` is heard and not two.
  await vi.advanceTimersByTimeAsync(3000)
  expect(heard).toEqual(['slow'])
  // Another visit comes into view, which runs what was given to `onceLeft`: the notice ends with
  // `over`.
  await go('Home' as never)
  expect(heard).toEqual(['slow', 'over'])
})

// A row holds the end of the test's name, the words that must have the focus at last, and a
// function that draws the page for its three states: before the press, while something is coming,
// and done. Rows that take no third argument look the same while they wait.
test.each([
  [
    'at the title that stands now, after a tutorial or with a late answer',
    'Pagar',
    (isDone: boolean, press: () => void) =>
      isDone ? (
        <main>
          <h1>Pagar</h1>
        </main>
      ) : (
        <section>
          <h1>Lojas</h1>
          <button onClick={press} />
        </section>
      ),
  ],
  [
    'at the same title once it has other words',
    'Pagar',
    (isDone: boolean, press: () => void) => (
      <main>
        <h1>{isDone ? 'Pagar' : 'Lojas'}</h1>
        <button onClick={press} />
      </main>
    ),
  ],
  [
    'at what has come in the place of a button, once its skeleton has gone',
    '43 lojas',
    (isDone: boolean, press: () => void, isComing: boolean) => (
      <main>
        <h1>Lojas</h1>
        <p>Perto de si</p>
        {isDone ? (
          <p>43 lojas</p>
        ) : isComing ? (
          <div inert>
            <p>00 lojas</p>
          </div>
        ) : (
          <section>
            <button onClick={press}>Tentar novamente</button>
          </section>
        )}
      </main>
    ),
  ],
  [
    'under the heading over a button that only filled in a form',
    'Bilhete 1',
    (isDone: boolean, press: () => void) => (
      <main>
        <h1>Lojas</h1>
        <section>
          <h3>Bilhete 1</h3>
          <div>
            {!isDone && <button onClick={press}>Preencher</button>}
            <input />
          </div>
        </section>
        <dialog>
          <h2>Retirar?</h2>
        </dialog>
      </main>
    ),
  ],
  [
    'at the next row when the one with the button has gone',
    'Solum',
    (isDone: boolean, press: () => void) => (
      <main>
        <h1>Lojas</h1>
        <ul>
          {!isDone && (
            <li key="Baixa">
              <button onClick={press}>Baixa</button>
            </li>
          )}
          <li key="Solum">
            <button>Solum</button>
          </li>
        </ul>
      </main>
    ),
  ],
  [
    'at the row before when the last one has gone',
    'Baixa',
    (isDone: boolean, press: () => void) => (
      <main>
        <h1>Lojas</h1>
        <ul>
          <li key="Baixa">
            <a href="#baixa">Baixa</a>
          </li>
          {!isDone && (
            <li key="Solum">
              <button onClick={press}>Solum</button>
            </li>
          )}
        </ul>
      </main>
    ),
  ],
])('a screen reader goes on %s', async (_, end, draw) => {
  class Page extends Screen {
    IsComing = false
    IsDone = false
    Press() {
      this.IsComing = true
      // Half a second between the press and the result, in which the skeleton of one row stands on
      // the page. It is `inert`, so the focus must not settle on its `00 lojas` but wait for `43
      // lojas`.
      this.after(500, () => {
        this.IsDone = true
      })
    }
  }
  const page = screen(record({}), Page, ({ IsDone, Press, IsComing }) => draw(IsDone, Press, IsComing))
  startRouter({ screens: { Page: async () => ({ default: page }) }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  // An element can take the focus only within the document.
  document.body.append(root)
  onTestFinished(() => root.remove())
  await go('Page' as never)
  const read = () => root.querySelector(':focus')?.textContent
  // The router looks for the title 300 milliseconds after the screen has come, and loads the code
  // for it then, so this has to be polled. It must be over before the press, or it would take the
  // focus from the button.
  await vi.waitFor(() => expect(read()).toBe('Lojas'))
  const button = root.querySelector('button')!
  // `click()` doesn't move the focus as a real press may, so the test does that first.
  button.focus()
  button.click()
  await vi.waitFor(() => expect(read()).toBe(end))
})

test('a screen reader and a keyboard go on where they left a screen when they come back to it, also after a sheet', async () => {
  // Two of the buttons bear the same words, so text alone doesn't tell which one was pressed. The
  // array is drawn as it stands, and reversing it later changes the order of the rows at the next
  // drawing.
  const stores = ['Baixa', 'Solum', 'Solum'].map((name, at) => <button id={`store${at}`}>{name}</button>)
  const list = screen(record({}), class extends Screen {}, () => (
    <main>
      <h1>Lojas</h1>
      {stores}
      <dialog tabIndex={-1}>
        <button id="sheet">Ver</button>
      </dialog>
      <nav>
        <button id="more">Mais</button>
      </nav>
    </main>
  ))
  const detail = screen(record({}), class extends Screen {}, () => <h1>Loja</h1>)
  const screens = { List: async () => ({ default: list }), Detail: async () => ({ default: detail }) }
  startRouter({ screens, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  document.body.append(root)
  onTestFinished(() => root.remove())
  const reads = (part: string) => vi.waitFor(() => expect(document.activeElement!.matches(part)).toBe(true))
  await go('List' as never)
  await reads('h1')
  // The ids that are pressed before leaving. The way back ends at the first of them, even where a
  // button in the sheet was pressed last. `more`, in the `nav`, is the exception: from there it
  // begins at the title again.
  for (const presses of [['store2'], ['more'], ['store0'], ['store1', 'sheet']]) {
    for (const id of presses) document.getElementById(id)!.click()
    await go('Detail' as never)
    // Waits for the detail's own title to have the focus: going back sooner would overtake that
    // step, and the test would not show that the focus returns.
    await vi.waitFor(() => expect(document.activeElement!.textContent).toBe('Loja'))
    // Meanwhile the list may have got another order.
    if (presses[0] === 'store0') stores.reverse()
    await back()
    await reads(presses[0] === 'more' ? 'h1' : `#${presses[0]}`)
  }
  // An iPhone would draw a ring around what gets the focus back from a sheet that came by itself.
  const sheet = document.querySelector('dialog')!
  // After the last round this is `store1`. The focus goes to the sheet and back without any press,
  // and the button it returns to must be marked with `data-quiet`.
  const left = document.activeElement as HTMLElement
  for (const part of [sheet, left]) part.focus()
  await reads('#store1[data-quiet]')
  // No pressed button there has the focus that a closed sheet gives back.
  const close = () => {
    // Taking the `open` attribute away sends no event and leaves the focus where it is, so `blur`
    // and `close` follow by hand, as a browser's closing would bring them.
    sheet.open = false
    ;(document.activeElement as HTMLElement).blur()
    sheet.dispatchEvent(new Event('close'))
  }
  // The button in the sheet is the last one pressed, but the focus belongs to `store0`, which was
  // pressed before it.
  for (const id of ['store0', 'sheet']) document.getElementById(id)!.click()
  close()
  await reads('#store0')
  // The button may have gone while the sheet was read.
  const [store, inSheet] = ['store0', 'sheet'].map(id => document.getElementById(id)!)
  store!.click()
  sheet.open = true
  inSheet!.focus()
  // With the pressed button off the page there is nothing to return to, and the title takes its
  // place.
  store!.remove()
  await wait(150)
  inSheet!.click()
  close()
  await reads('h1')
})

/** Screens move, as they do in a browser. */
function letMove(animate: (this: Element) => unknown) {
  Element.prototype.animate = animate as Element['animate']
  onTestFinished(() => {
    delete (Element.prototype as Partial<Element>).animate
  })
}

test('the way back passes over a screen that only leads on, and ends where it was cut off', async () => {
  letMove(() => ({ finished: Promise.resolve(), finish() {}, cancel() {} }))
  class Page extends Screen<{ Name: string }> {
    OnInitialize() {
      // Runs while the screen is first drawn. The router has set its visits by then, so the one
      // that is kept is this very screen.
      if (this.inputs.Name === 'session over') forgetVisits(1)
    }
  }
  class Redirection extends Page {
    /**
     * `go` reads this on the screen in view, and leaves that screen's visit out of the way back.
     */
    override readonly IsPassedOver = true
  }
  const load = (Type: typeof Page) => async () => ({ default: screen(record({ Name: text() }), Type, page => <i>{page.inputs.Name}</i>) })
  const onExit = vi.fn()
  startRouter({
    screens: { Page: load(Page), Stores: load(Page), Redirection: load(Redirection) },
    root,
    onExit,
    onCrash: vi.fn(),
    whenAnswered: async () => {},
  })
  const open = go as (name: string, inputs?: object) => Promise<void>
  // Drops the visits of the earlier tests, so that the way back has a known beginning.
  forgetVisits()
  await open('Page', { Name: 'home' })
  // A second link to the same place is no other one on the way back.
  for (const Name of ['stores', 'stores again']) {
    // With `home` behind, the first round leaves `home`, `stores`. In the second the redirection
    // is passed over, and the visit before it has the same name, so it goes too: `home`, `stores
    // again`. One step back is therefore `home`.
    await open('Redirection')
    await open('Stores', { Name })
  }
  await back()
  expect([inView(), onExit.mock.calls.length]).toEqual(['home', 0])
  await open('Page', { Name: 'session over' })
  await open('Page', { Name: 'sign in' })
  // The visits are `session over` and `sign in`, as everything earlier was forgotten. The first
  // step back shows the former, the second finds nothing before it and calls `onExit`.
  await back()
  await back()
  expect([inView(), onExit.mock.calls.length]).toEqual(['session over', 1])
})

test('a screen rises from below, and takes the place of an open sheet at once', async () => {
  const move = vi.fn(() => ({ finished: Promise.resolve(), finish() {}, cancel() {} }))
  letMove(move)
  const page = { default: screen(record({}), class extends Screen<object> {}, () => <dialog />) }
  startRouter({ screens: { Page: async () => page }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  const rises = async () => {
    // The count is for this one opening, without the moves before it.
    move.mockClear()
    await (go as (name: string, inputs: object, transition: string) => Promise<void>)('Page', {}, 'SlideFromBottom')
    return move.mock.calls.length > 0
  }
  // Makes sure that a page lies beneath: where no screen is left behind, nothing moves at all.
  await rises()
  expect(await rises()).toBe(true)
  // The router looks for `dialog[open]` in the screen that is covered, so the attribute is enough.
  // With it the new screen takes its place without a call of `animate`.
  root.querySelectorAll('dialog').forEach(sheet => sheet.setAttribute('open', ''))
  expect(await rises()).toBe(false)
})

test('whoever comes back finds the screen with what was chosen on it', async () => {
  class Choice extends Screen<{ Name: string }> {
    OnReady() {
      // Holds for `league` alone. On the way back the inputs say `cup` already, and nothing is
      // changed again.
      if (this.inputs.Name === 'league') this.keepInputs({ Name: 'cup' })
    }
  }
  const page = { default: screen(record({ Name: text() }), Choice, page => <i>{page.inputs.Name}</i>) }
  startRouter({ screens: { Page: async () => page }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  const open = go as (name: string, inputs?: object) => Promise<void>
  await open('Page', { Name: 'league' })
  // Any further screen will do: it makes `back` draw the first one anew from the inputs of its
  // visit, rather than from what was still on the page.
  await open('Page', { Name: 'terms' })
  await back()
  expect(inView()).toBe('cup')
})

test('back to a named screen returns to it, or puts it in the place of the one that is left', async () => {
  const page = {
    default: screen(record({ Name: text(), At: text() }), class extends Screen<{ Name: string; At: string }> {}, page => (
      <i>{page.inputs.Name + page.inputs.At}</i>
    )),
  }
  const load = async () => page
  startRouter({
    screens: { HomePage: load, List: load, Detail: load, Form: load },
    root,
    onExit: vi.fn(),
    onCrash: vi.fn(),
    whenAnswered: async () => {},
  })
  const [open, returnTo] = [go, backTo] as ((name: string, inputs?: object) => Promise<void>)[]
  await open!('HomePage', { Name: 'home' })
  await open!('List', { Name: 'list', At: ' 3' })
  await open!('Detail', { Name: 'detail' })
  await open!('Form')
  // `List` is among the visits, so `Detail` and `Form` are dropped. Its old inputs stay except for
  // those given now: `Name` is still `list`, and ` 3` becomes ` 7`.
  await returnTo!('List', { At: ' 7' })
  const seen = [inView()]
  await back()
  await open!('Detail')
  // By now the visits end in `home`, `Detail`, without a `List`. It takes the place of `Detail`,
  // so the next step back leads to `home`.
  await returnTo!('List', { Name: 'from a link' })
  seen.push(inView())
  await back()
  expect([...seen, inView()]).toEqual(['list 7', 'from a link', 'home'])
})

test('a screen moves in with what it reads from the phone', async () => {
  let asked = 0
  const ask = async (answer: string) => {
    // Counts the questions that are open. `whenAnswered` below waits for zero, as the app's own
    // does for the phone.
    asked++
    // The length of the answer serves as its time, so `42 ` comes after 3 milliseconds and `Marta
    // ` after 6: they arrive apart, and still have to be drawn in one go.
    await wait(answer.length)
    asked--
    return answer
  }
  class Banner extends Block {
    /**
     * This is asked only after `Balance` has been drawn, since the block doesn't exist before. It
     * takes the router's second wait for answers to have it in the first picture.
     */
    Words = new Source(this, '', () => ask('banner'))
  }
  const BannerBlock = block(Banner, banner => <i>{banner.Words.answer}</i>)
  let found: Element | null = null
  class Home extends Screen {
    Name = new Source(this, '', () => ask('Marta '), { then: () => this.Find() })
    async Find() {
      // Runs from `then`, and must find the element that is really on the page, not one that a
      // later drawing replaces.
      found = root.querySelector('b')
    }
    Balance = new Source(this, '', () => ask('42 '))
  }
  const page = {
    default: screen(record({}), Home, home => (
      <>
        <b>{home.Name.answer}</b>
        {home.Balance.answer}
        {home.Balance.isReady && <BannerBlock />}
      </>
    )),
  }
  const moved: (string | null)[] = []
  let end!: () => void
  // Stays open until `end` is called, so the test can look at the page in the middle of the move.
  const finished = new Promise<void>(done => {
    end = done
  })
  letMove(function () {
    moved.push(this.textContent)
    return { finished, finish() {}, cancel() {} }
  })
  const whenAnswered = async () => {
    while (asked) await wait(0)
  }
  const before = { default: screen(record({}), class extends Screen {}, () => <i>before</i>) }
  startRouter({ screens: { Before: async () => before, Page: async () => page }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered })
  const open = go as (name: string, inputs?: object, transition?: Transition) => Promise<void>
  await open('Before', {}, 'None')
  await open('Page')
  // The new screen is complete when it begins to move, the banner's words included, and the old
  // one moves with it. Both are still on the page.
  expect([moved, root.children.length]).toEqual([['Marta 42 banner', 'before'], 2])
  end()
  // The old screen is taken off in a `then` of the move, so it needs a turn of the event loop.
  await wait(0)
  expect([root.textContent, found]).toEqual(['Marta 42 banner', root.querySelector('b')])
})

test('a lasting screen stands as it was left, and its steps begin anew; the next cardholder finds a fresh one', async () => {
  const steps: string[] = []
  let late: () => unknown = () => {}
  class Row extends Block {
    OnReady() {
      steps.push('row')
      // Pairs with the step before it: `row left` must come when the screen is left, though the
      // block itself stays alive.
      this.untilLeft(() => steps.push('row left'))
    }
  }
  const RowBlock = block(Row, () => <i>row</i>)
  class List extends Screen {
    Typed = ''
    /**
     * Logs `read`, which has to come after `row`.
     */
    Purchases = new Source(this, 0, async () => steps.push('read'))
    OnReady() {
      late = () => this.go('Other' as 'More')
    }
  }
  const list = {
    default: screen(record({}), List, page => (
      <b onClick={() => (page.Typed = 'pizza')}>
        {page.Typed}
        <RowBlock />
      </b>
    )),
  }
  const other = { default: screen(record({}), class extends Screen {}, () => <u>other</u>) }
  startRouter({
    screens: { List: async () => list, Other: async () => other },
    lasting: ['List' as 'More'],
    root,
    onExit: vi.fn(),
    onCrash: vi.fn(),
    whenAnswered: async () => {},
  })
  const open = go as (name: string, inputs?: object, transition?: Transition) => Promise<void>
  await open('List', {}, 'None')
  // Kept to compare by identity later: a lasting screen comes back with the same elements, not
  // with equal ones.
  const drawn = root.querySelector('b')!
  drawn.click()
  await open('Other', {}, 'None')
  await late()
  expect([inView(), drawn.isConnected, steps]).toEqual(['other', false, ['row', 'read', 'row left']])
  await open('List', {}, 'None')
  // `Typed` has outlived the visit to the other screen, hence `pizza` before the block's `row`.
  expect([root.querySelector('b') === drawn, inView()]).toEqual([true, 'pizzarow'])
  await open('Other', {}, 'None')
  // Forgetting the visits also ends the lasting screens. `List` is off the page here, so it is
  // unmounted at once and the next opening draws a fresh one.
  forgetVisits()
  await open('List', {}, 'None')
  // The typed word is gone. `row` has come three times: at the first opening, when the screen was
  // put back, and in the fresh one.
  expect([inView(), steps.filter(step => step === 'row').length]).toEqual(['row', 3])
})

test('a tap reaches nothing that came up under the finger, or after the first tap of two', async () => {
  keepStrayTaps()
  document.body.append(root)
  const taps: string[] = []
  render(
    <>
      <button onClick={() => taps.push('next')}>Seguinte</button>
      <button aria-pressed={false} onClick={({ currentTarget }) => taps.push((currentTarget.ariaPressed = 'true'))}>
        Cupão
      </button>
      <dialog>
        <button onClick={() => taps.push('pay')}>Pagar</button>
      </dialog>
    </>,
    root,
  )
  const [next, coupon, pay] = root.querySelectorAll('button') as unknown as [Element, Element, Element]
  // An event's `timeStamp` can't be set, so a property of its own covers it. The times below are
  // thus made up, and nothing has to be waited for.
  const send = (place: Element, event: Event, timeStamp: number) =>
    place.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }))
  const press = (at: number, on: Element) => send(on, new Event('pointerdown', { bubbles: true }), at)
  const lift = (at: number, from: Element) => {
    // A `detail` of 1 marks a click by a finger or mouse; one from the keyboard or from `click()`
    // has 0. All fall on the same point, as when the page changes under a finger that stays where
    // it is.
    send(from, new MouseEvent('click', { detail: 1, clientX: 50, clientY: 50, bubbles: true }), at)
    // Returns what the tap has reached and empties the list, so that each result stands by itself.
    return taps.splice(0)
  }
  /** What follows from a finger that comes down on one thing, and lifts 60 milliseconds later from what stands there then. */
  const tap = (at: number, on: Element, lifted = on) => {
    press(at, on)
    return lift(at + 60, lifted)
  }
  // The finger comes down before the screen changes and is lifted after it. This press therefore
  // has to stand before `go`, apart from the other taps.
  press(0, next)
  const page = { default: screen(record({}), class extends Screen {}, () => 'page') }
  startRouter({ screens: { Page: async () => page }, root, onExit: vi.fn(), onCrash: vi.fn(), whenAnswered: async () => {} })
  await go('Page' as never)
  // The entries run in the order they are written, and their times build on one another.
  // `Seguinte` takes two taps 200 milliseconds apart, but the coupon, whose `aria-pressed` the
  // first one changed, doesn't take its second. `Pagar` refuses a tap 140 milliseconds after the
  // last click elsewhere, and takes one at 2000. `held` is lifted from another button than it came
  // down on, and reaches neither.
  expect({
    onAScreenThatCameIn: lift(60, next),
    once: tap(1000, next),
    again: tap(1200, next),
    // The first has brought up a question.
    onTheQuestion: tap(1400, pay),
    read: tap(2000, pay),
    held: tap(3000, pay, next),
    chosen: tap(4000, coupon),
    twice: tap(4200, coupon),
  }).toEqual({
    onAScreenThatCameIn: [],
    once: ['next'],
    again: ['next'],
    onTheQuestion: [],
    read: ['pay'],
    held: [],
    chosen: ['true'],
    twice: [],
  })
  root.remove()
})
