// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { serverAction, transport } from '../runtime/endpoint'
import { call, mayOpen, openAddress, openComing } from './browser'
import { calendarFile } from './calendar'
import { readUserAgent } from './device'
import { shareFile } from './files'
import { loadScript } from './loadScript'
import { askPermission, permissionState } from './permissions'
import { onAppLink } from './shell'

// Content may leave out the scheme, give a bare mail address or have spaces around it, and still
// counts. The line break inside "java\nscript:" matters: browsers drop it when they read an
// address, so a check of the raw text alone would miss the script.
test.each([
  ['https://www.example.pt/a?b=c#d', true],
  ['example.pt/natal', true],
  ['market://details?id=velmora', true],
  ['tel:+351210000000', true],
  ['mailto:ola@example.pt', true],
  ['ola@example.pt', true],
  ['\u00A0https://www.example.pt/natal 2026 ', true],
  [' java\nscript:alert(1)', false],
  ['JavaScript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['blob:https://www.example.pt/1', false],
  ['file:///data/app', false],
  ['content://contacts/people', false],
  ['intent://scan#Intent;end', false],
  ['', false],
  ['/Velmora/HomePage', false],
])('the address %j may be opened: %s', (address, expected) => expect(mayOpen(address)).toBe(expected))

test('of all that stands beside a telephone number, only the number is called', () => {
  // Keeps the test page where it is and records what would be dialled.
  const dial = vi.spyOn(location, 'assign').mockReturnValue()
  const numbers = [
    '210 000 000 (chamada para a rede fixa nacional)',
    '(+351) 210\u00A0000\u00A0001 / 02',
    'Tel.: 210-000-002 (9h às 18h)',
    '+351 (210) 000 003',
  ]
  // forEach hands over the index as well: a second parameter of `call` would get it here.
  numbers.forEach(call)
  // Brackets are dropped where they stand within a number, as in "(+351) 210" and "+351 (210)",
  // but one that opens a remark ends it. So does the slash: "/ 02" names a second line and must
  // not add digits to the first.
  expect(dial.mock.calls.flat()).toEqual(['tel:210000000', 'tel:+351210000001', 'tel:210000002', 'tel:+351210000003'])
  dial.mockRestore()
})

test('a double tap opens a page outside the app once', () => {
  // Any window as the answer means that the page did open; null would mean that the browser held
  // it back.
  const open = vi.spyOn(window, 'open').mockReturnValue(window)
  for (const address of ['https://a.example', 'a.example', 'https://b.example']) expect(openAddress(address)).toBe(true)
  // 'a.example' gets its scheme before it is compared, so it counts as a second tap on the first
  // address. Another address opens at once, however soon it follows.
  expect(open.mock.calls).toEqual([['https://a.example'], ['https://b.example']])
})

test('a page of the app opens in it, though content names it by its address', () => {
  // The spy of the test before may still be in place: its calls must not count here.
  const open = vi.spyOn(window, 'open').mockReset()
  const follow = vi.fn()
  onAppLink(follow)
  openAddress(`${location.origin}/Velmora/StampBookList`)
  expect(follow).toHaveBeenLastCalledWith(`${location.origin}/Velmora/StampBookList`)
  expect(open).not.toHaveBeenCalled()
})

test('where a page opens only in a tap, the app asks for one and stays', () => {
  // The first try is held back, the one in the tap succeeds.
  const open = vi.spyOn(window, 'open').mockReset().mockReturnValueOnce(null).mockReturnValue(window)
  const leave = vi.spyOn(location, 'assign')
  openAddress('https://c.example')
  // Nothing is awaited before the click: the question has to be on the page as soon as openAddress
  // returns.
  document.querySelector<HTMLElement>('[value=confirm]')!.click()
  // The same address twice is the try that was held back and the one in the tap. No call of
  // `assign` means that the app was not left for the page.
  expect([open.mock.calls, leave.mock.calls]).toEqual([[['https://c.example'], ['https://c.example']], []])
})

test('a double tap saves a file once', async () => {
  // The link that saves is never put into the page, so its click can only be watched on the
  // prototype.
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  for (const name of ['a.pdf', 'a.pdf', 'b.pdf']) await shareFile(new File([], name))
  // The second 'a.pdf' comes within the 1000 ms in which saveFile skips the same name; 'b.pdf' has
  // another name and is saved.
  expect(save).toHaveBeenCalledTimes(2)
})

// Each row has what the promise brings, the calls of `replace` and how often the page is closed.
// An address that may not be opened ends like a request that failed: the empty page goes away.
test.each([
  ['javascript:alert(1)', [], 1],
  [new Error('No network'), [], 1],
  ['https://a.example', [['https://a.example']], 0],
])('the page that opens in the tap goes on to %s once that has come, and stays open only for an address', async (answer, gone, closed) => {
  const page = { document: { write: vi.fn() }, location: { replace: vi.fn() }, close: vi.fn() }
  vi.spyOn(window, 'open')
    .mockReset()
    .mockReturnValue(page as never)
  const coming = typeof answer === 'string' ? Promise.resolve(answer) : Promise.reject(answer)
  // Whether the failure is passed on is left open here: only what becomes of the page counts.
  await openComing(coming, 'inApp').catch(() => {})
  expect([page.location.replace.mock.calls, page.close.mock.calls.length]).toEqual([gone, closed])
})

// The second and third rows have the same text and differ in touch alone, which makes the Mac an
// iPad; its version stays the 10.15.7 that the text gives. The iPhone's text names Mac OS X too,
// and Edge's names Chrome and Safari, so these rows fail when the lists in device.ts change their
// order.
test.each([
  [
    'iOS 17.4 Safari',
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 Version/17.4 Mobile/15E148 Safari/604.1',
    true,
  ],
  ['iOS 10.15.7 Safari', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15', true],
  ['macOS 10.15.7 Safari', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15', false],
  ['Android 14 Chrome', 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/124.0.0.0 Mobile Safari/537.36', true],
  [
    'Windows 10.0 Edge Chromium',
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/124.0.0.0 Safari/537.36 Edg/124.0.0.0',
    false,
  ],
])('%s is known by what the browser says', (expected, userAgent, isTouch) => {
  const { Platform, Version, Model } = readUserAgent(userAgent, isTouch)
  expect(`${Platform} ${Version} ${Model}`).toBe(expected)
})

test('a phone that always says it is offline is believed only when the back end does not answer', async () => {
  vi.useFakeTimers()
  let answers = true
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  vi.spyOn(transport, 'send').mockImplementation(async () => {
    if (!answers) throw new TypeError('Failed to fetch')
    // A 404 is an answer too, and any answer shows that the line carries.
    return new Response(null, { status: 404 })
  })
  const { isOnline, onNetworkChange } = await import('./network')
  const changes: boolean[] = []
  onNetworkChange(change => changes.push(change))
  await vi.advanceTimersByTimeAsync(1)
  expect(isOnline()).toBe(true)
  // The request that decides may be the last one that gets through.
  dispatchEvent(new Event('offline'))
  // Lets the check after the event end while the back end still answers. It finds the phone online
  // and plans another in 3000 ms.
  await vi.advanceTimersByTimeAsync(1)
  answers = false
  // That second check gets no answer, so only now the app counts as offline.
  await vi.advanceTimersByTimeAsync(3000)
  expect(isOnline()).toBe(false)
  answers = true
  // While offline it asks every 5000 ms, so one check falls within these 6000.
  await vi.advanceTimersByTimeAsync(6000)
  expect(changes).toEqual([false, true])
  vi.useRealTimers()
})

test('a phone that calls itself online in a tunnel hears when its network carries something again', async () => {
  vi.useFakeTimers()
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  let answers = false
  vi.spyOn(transport, 'send').mockImplementation(async () => {
    if (!answers) throw new TypeError('Failed to fetch')
    return new Response(null, { status: 404 })
  })
  const { isOnline } = await import('./network')
  expect(isOnline()).toBe(true)
  const isBack = vi.fn()
  addEventListener('online', isBack)
  const ask = serverAction('Velmora', 'Ask', {}, {})
  // Both calls fail, but one search for the line serves them both: hence the single event below.
  await Promise.allSettled([ask(), ask()])
  await vi.advanceTimersByTimeAsync(30_000)
  expect(isBack).not.toHaveBeenCalled()
  answers = true
  // The search asks every 3000 ms, so an answer is noticed within one such pause.
  await vi.advanceTimersByTimeAsync(3000)
  expect(isBack).toHaveBeenCalledOnce()
  // The next tunnel begins at once.
  answers = false
  await Promise.allSettled([ask()])
  await vi.advanceTimersByTimeAsync(10_000)
  answers = true
  await vi.advanceTimersByTimeAsync(3000)
  expect(isBack).toHaveBeenCalledTimes(2)
  // What fails on a line that carries is tried again soon, and then less and less often.
  const tryAgain = vi.fn(ask)
  // Stands for a view that reads again when the network is back, and fails again, as the 404 is no
  // use to it.
  addEventListener('online', () => void tryAgain().catch(() => {}))
  await Promise.allSettled([ask()])
  await vi.advanceTimersByTimeAsync(5000)
  expect(tryAgain).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(170_000)
  // The pauses grow from 3 to 6, 12 and 24 seconds and then stay at 30. Events come after 3, 9,
  // 21, 45, 75, 105, 135 and 165 seconds: eight within the 175. A steady pause of 3 seconds would
  // bring more than fifty.
  expect(tryAgain.mock.calls.length).toBeLessThan(9)
  vi.useRealTimers()
})

test('a calendar file holds any text as a text, in lines that calendars read', () => {
  const Notes = `Até 3 €; em pão, bolos\r\nEND:VEVENT\n${'é'.repeat(90)}`
  const file = calendarFile({ Id: 'a', Title: '25%', Notes, Day: '2026-12-31' })
  // The limit counts bytes, not letters: the 90 "é" alone take 180, so they have to be spread over
  // several lines.
  expect(Math.max(...file.split('\r\n').map(line => new TextEncoder().encode(line).length))).toBeLessThanOrEqual(75)
  // A line break with a space after it only continues a line. Taking these out gives back the
  // whole lines.
  const lines = file.replaceAll('\r\n ', '').split('\r\n')
  // The notes hold this line as well. Were their line breaks written as they are, the event would
  // end in the middle of its text.
  expect(lines.filter(line => line === 'END:VEVENT')).toHaveLength(1)
  expect(lines).toContain(`DESCRIPTION:Até 3 €\\; em pão\\, bolos\\nEND:VEVENT\\n${'é'.repeat(90)}`)
  // The end is the first day that no longer belongs to the event, here across the turn of the
  // year.
  expect(lines).toContain('DTEND;VALUE=DATE:20270101')
})

// The trigger counts from midnight at the start of the day: six hours before is 18:00 on the 30th.
// A minute after that it would be past, so the reminder moves to 9:00 on the day itself.
test.each([
  ['2026-12-30T17:59', '-PT6H'],
  ['2026-12-30T18:01', 'PT9H'],
])('at %s a reminder of the next day is still to come', (now, trigger) =>
  expect(calendarFile({ Id: 'a', Title: '25%', Notes: '', Day: '2026-12-31' }, new Date(now))).toContain(`TRIGGER:${trigger}\r\n`),
)

test('a script in whose place a page came is fetched again, and then once', async () => {
  const scripts: HTMLScriptElement[] = []
  // Nothing is fetched: the test keeps each script and fires its `onload` by hand.
  vi.spyOn(document.head, 'append').mockImplementation(script => void scripts.push(script as HTMLScriptElement))
  let isThere = false
  const load = () => {
    const loaded = loadScript('/kit.js', () => isThere)
    scripts.at(-1)!.onload!(new Event('load'))
    return loaded
  }
  await expect(load()).rejects.toThrow('/kit.js')
  isThere = true
  await Promise.all([load(), load()])
  // The failed script was forgotten, so the second call makes a new one. The third gets the
  // promise of the second and adds none.
  expect(scripts).toHaveLength(2)
})

test('a question for the position that is put aside without an answer keeps nobody waiting', async () => {
  vi.useFakeTimers()
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'prompt' } as PermissionStatus)
  // Calls neither of its two functions, so only the limit of 15 seconds in permissions.ts can
  // answer.
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition: () => {} } as unknown as Geolocation)
  const answered = vi.fn()
  void askPermission('geolocation').then(answered)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(answered).toHaveBeenCalledWith(false)
  vi.useRealTimers()
})

test('a position that was allowed once needs no second question in a browser that never says what was decided', async () => {
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'prompt' } as PermissionStatus)
  const getCurrentPosition = (found: PositionCallback) => found({} as GeolocationPosition)
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition } as Geolocation)
  // The order counts: the first state is asked before anything was allowed, and the last comes
  // from what askPermission has remembered, as the browser still says 'prompt'. What is remembered
  // stays for the tests below.
  expect([await permissionState('geolocation'), await askPermission('geolocation'), await permissionState('geolocation')]).toEqual([
    'prompt',
    true,
    'granted',
  ])
})

test('where no push ever comes, nobody is asked to allow notifications', async () => {
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'prompt' } as PermissionStatus)
  // The browser would say 'prompt', but without a `pushToken` in the shell it isn't even asked.
  expect(await permissionState('notifications')).toBe('denied')
})
