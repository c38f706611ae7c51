// @vitest-environment happy-dom
import { autorun } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'
import { shell } from '../platform/shell'
import { endDate, markup, markupOf, SanitizeHtml, words } from '../runtime'
import { findNetwork } from './connection'
import { notice, showNotice, SnackBar } from './messages'
import { RemoveEmojis } from './plainText'
import { ReadQrCode } from './scanning'
import {
  CheckAndRead_Barcode,
  CheckEnvironment,
  CompareAppVersions,
  EndingHourByDescr,
  ReplaceAccentMarks,
  ScanBarcode_Old_Version,
} from './sharedNames'

/**
 * Vitest lifts `vi.mock` above the imports, so the functions its factories use have to be lifted
 * with it.
 */
const { isOnline, askToConfirm } = vi.hoisted(() => ({ isOnline: vi.fn(), askToConfirm: vi.fn() }))
// Only `isOnline` is replaced; the rest of the module stays real.
vi.mock(import('../platform/network'), async original => ({ ...(await original()), isOnline }))
vi.mock('../platform/confirm', () => ({ askToConfirm }))

// The tests share one `shell`: a scanner left on it would be found by the test of a phone that has
// none.
afterEach(() => {
  vi.useRealTimers()
  delete shell.scanCode
  delete shell.scanBarcode
})

// Parts compare as numbers: 10 is above 9, though as text "1.10" sorts before "1.9". "beta" and an
// empty part count as 0, so neither makes an update.
test.each([
  ['1.2', '1.2.1', true],
  ['1.2.1', '1.2', false],
  ['1.2', '1.2.0', false],
  ['1.9', '1.10', true],
  ['2', '1.9.9', false],
  ['1.2', '1.2.beta', false],
  ['', '0', false],
])('from version %j to %j is an update: %s', (old, next, expected) => expect(CompareAppVersions(old, next)).toBe(expected))

// Only the first part of the host counts, in lower case. For the address that is "192", which
// isn't known: no name, yet production.
test.each([
  ['VELMORA.example.pt', 'PRD', true],
  ['pp.example.pt', 'PP', true],
  ['brevanta-tst.example.pt', 'TST', false],
  ['192.168.1.4', '', true],
])('%s is the environment %j, production: %s', (host, Environment, isProduction) =>
  expect(CheckEnvironment(host)).toEqual({ Environment, isProduction }),
)

test('a notice makes way for the next one, but what nobody may miss has its full time first', () => {
  vi.useFakeTimers()
  // Read after the clock is faked, so that the times below are exact distances from 0.
  const begin = Date.now(),
    said: string[] = []
  // Runs again whenever the notice changes, and notes when each message appeared.
  const stop = autorun(() => notice.IsVisible && said.push(`${Date.now() - begin} ${notice.Message}`))
  SnackBar('Cartão copiado', 3000)
  vi.advanceTimersByTime(1000)
  const slow = showNotice({ Message: 'Ainda a ligar', TimeElapsed: 20_000 })
  vi.advanceTimersByTime(1000)
  // The first takes the place of the slow one at 2000 and stays its 8000, until 10000; the second
  // waits, then stays until 18000.
  for (const Message of ['Carregamento feito', 'Doação feita']) showNotice({ Message, TimeElapsed: 8000, isKept: true })
  SnackBar('Guardado', 3000)
  // An empty message becomes the general error text. It also displaces "Guardado", which was still
  // waiting and so is missing from the list below.
  SnackBar('', 3000)
  // Closing a notice that has already made way must not close the one shown now.
  slow()
  vi.advanceTimersByTime(30_000)
  stop()
  expect(said).toEqual([
    '0 Cartão copiado',
    '1000 Ainda a ligar',
    '2000 Carregamento feito',
    '10000 Doação feita',
    '18000 Algo correu mal. Tente novamente.',
  ])
  expect(notice.IsVisible).toBe(false)
})

test.each([
  ['a code', async () => ({ text: 'sale=1', failure: '' }), { IsSuccess: true, ScanResult: 'sale=1' }],
  ['a cancel', async () => ({ text: '', failure: 'closed' }), { IsSuccess: false, ScanResult: '' }],
  ['a broken scanner', () => Promise.reject(new Error('No camera')), { IsSuccess: false, ScanResult: '' }],
])('%s is an answer of the scanner', async (_, scanCode, expected) => {
  // `ReadQrCode` reaches this through the platform's `scanCode`, so the rejection in the last case
  // has to become an empty text on the way.
  shell.scanCode = scanCode
  expect(await ReadQrCode()).toEqual(expected)
})

test('a phone without a scanner says so', async () => {
  expect(await CheckAndRead_Barcode()).toMatchObject({ IsAvailable: false, IsSuccess: false, Error: { ErrorCode: 1 } })
  expect(await ScanBarcode_Old_Version()).toMatchObject({ Success: false, Error: { ErrorCode: 1 } })
  // The older door's own code and message come through unchanged, whereas 1 stands for a missing
  // scanner.
  shell.scanBarcode = () => Promise.reject({ code: 7, message: 'Closed' })
  expect(await ScanBarcode_Old_Version()).toEqual({ Success: false, ScanResult: '', Error: { ErrorCode: 7, ErrorMessage: 'Closed' } })
})

test('texts are cleaned exactly as stored names and opening hours need it', () => {
  // The euro sign and the dash go as well, which leaves two spaces; the curly apostrophe and the
  // last emoji stay.
  expect(RemoveEmojis('Inês D’Almeida❤️ 5€ – 👋\u{1FAF6}')).toBe('Inês D’Almeida 5  \u{1FAF6}')
  expect(ReplaceAccentMarks('Coração Ægir, Øßý')).toBe('Coracao Agir, Øßý')
  // Tags go before entities are decoded, so an escaped `<b>` survives as text.
  expect(SanitizeHtml('<p>a</p><img src=x onerror=alert(1)><p>&lt;b&gt;</p>')).toBe('a<b>')
  expect(words().read('Café &amp; bolos<br>R&D')).toBe('Café & bolos\nR&D')
  expect(words().read('<h2>Ofertas</h2><ul><li>50 euros</li><li>10%</li></ul>')).toBe('Ofertas\n50 euros\n10%')
  expect([endDate().read('2099-12-31'), endDate().read('2026-12-31')]).toEqual(['1900-01-01', '2026-12-31'])
  expect(['<p><br>&nbsp;</p>', '&lt;p&gt;&lt;/p&gt; ', '<p>a</p>'].map(text => markup().read(text))).toEqual(['', '', '<p>a</p>'])
  // Escaped markup is decoded, and a line break becomes a tag only where the text has no markup.
  expect(['&lt;p&gt;a&lt;/p&gt;', '<p>a\nb</p>', 'Um\nDois'].map(markupOf)).toEqual(['<p>a</p>', '<p>a\nb</p>', 'Um<br>Dois'])
  const hours = 'Segunda a quinta: 8h às 21h\nSextas e sábados: 8h30 às 22:30h\nDomingos: 9h às 20h'
  // "8h" and "9h" have one digit and are skipped, so each line yields one match and its index
  // equals the line's. Past either end the answer is empty.
  expect([0, 1, 2, 3, -1].map(line => EndingHourByDescr(hours, line))).toEqual([' 21h', ' 22:30h', ' 20h', '', ''])
})

test('a step that needs a network goes on once another try finds one, and ends with the last try', async () => {
  // The first call uses up two agreements and the answers false, false, true; the second gets
  // false and a refusal.
  askToConfirm.mockResolvedValueOnce(true).mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  isOnline.mockReturnValueOnce(false).mockReturnValueOnce(false).mockReturnValueOnce(true).mockReturnValueOnce(false)
  expect([await findNetwork(), await findNetwork()]).toEqual([true, false])
})
