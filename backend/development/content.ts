/**
 * Makes variants of an answer for development by sending its values, with their property names,
 * through a chain of changes. withContent looks up the wanted kinds in the table of changes and
 * applies them in the order they were asked for, so a later one sees what an earlier one left.
 * Text changes go through inTexts, which picks texts by property name; others work on lists or
 * numbers.
 */
type Change = (value: any, name: string) => unknown

/**
 * Items of a list have their index as name, so a pattern of words passes over bare texts in lists,
 * while /./ reaches them too.
 */
const inTexts =
  (names: RegExp, change: (text: string) => string | undefined): Change =>
  (value, name) =>
    value && typeof value === 'string' && names.test(name) ? change(value) : value

/** Names of what people read, such as "LastCoupon_Title" and "DescriptionEN". */
const words =
  /(Title|Tittle|SubTilte|(?<!Module)Name|Label|Text|Description|Conditions|Details|Instructions|Message|Question|Dish|Prize|Stadium|AccountAddress|body)(_?(EN|PT))?$/i
const ids = /^(id|(Coupon|TransactionApi|PaymentMethod|RentalStore|QuickAction|Information|Relationship|GamingCampaign|ExternalApp)Id)$/i
const sums = /(Amount|Value|Prices?|Limit|Latitude|Longitude|Miles|Points|Quantity|Tickets|Vouchers)$/
const picture = /^[^<]*\.(svg|png|jpe?g)$/

const photo = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="1600"><path fill="#37658c" d="M0 0h1200v1600H0z"/><circle cx="600" cy="700" r="420" fill="#e8b04a"/><path fill="#2c4a34" d="m0 1600 500-700 400 700z"/></svg>',
)}`

/** Rows once more, each time under other ids. Those that hold lists of their own would be too many. */
function hundredsOf(rows: unknown[]) {
  const json = JSON.stringify(rows)
  // Any further "[", even inside a text, leaves the rows as they are. So does an empty list, which
  // keeps the division below from dividing by zero.
  if (!/^\[\{[^[]*$/.test(json)) return rows
  // Seven rows give 43 copies, 301 rows in all. The first copy keeps its ids; in the third, id 12
  // becomes 2000012 and "A7" becomes "A72".
  return Array.from({ length: Math.ceil(300 / rows.length) }, (_, time) =>
    JSON.parse(json, (name, value) =>
      !time || !ids.test(name) ? value : typeof value === 'number' ? value + time * 1_000_000 : `${value}${time}`,
    ),
  ).flat()
}

const changes: Record<string, Change> = {
  none: value => (Array.isArray(value) ? [] : value),
  one: value => (Array.isArray(value) ? value.slice(0, 1) : value),
  hundreds: value => (Array.isArray(value) ? hundredsOf(value) : value),
  wordless: inTexts(words, () => ''),
  long: inTexts(words, text => `${text} ${'e o que ainda falta dizer sobre isto, '.repeat(4)}otorrinolaringologicamente-incompreensível`),
  hostile: inTexts(words, text => `<img src=x onerror="document.body.remove()"><b>${text}</script> "'\\%s{0}&amp; \u202E👩‍👩‍👧`),
  pasted: inTexts(/./, text => text.replace(/<(p|li|td|h\d)>/g, '<$1 style="width:480pt;font:20pt Calibri;color:#000;background:#fff">')),
  undated: inTexts(/./, text => (/^\d{4}-\d\d-\d\d(T.*Z)?$/.test(text) ? undefined : text)),
  photos: inTexts(/./, text => (picture.test(text) ? photo : text)),
  pictureless: inTexts(/./, text => (picture.test(text) ? '' : text)),
  pale: inTexts(/./, text => (/^#[\da-f]{6}$/i.test(text) ? '#FFE45C' : text)),
  worthless: (value, name) => (typeof value === 'number' && sums.test(name) ? 0 : value),
  unknown: (value, name) => (/^(Type(Id)?|ContextId|InsigniaId)$/.test(name) ? (typeof value === 'number' ? 999 : 'New') : value),
  bare: inTexts(/url|endpoint/i, text => text.replace(/^https?:\/\//, '')),
}

export const kindsOfContent = Object.keys(changes)

/** An answer with content of these kinds, as editors and services may send it and the demo programme never does. */
export function withContent(kinds: string, answer: object): object {
  // Names that aren't in the table, and the empty one from a blank text, drop out here.
  const wished = kinds.split(/\s+/).flatMap(kind => changes[kind] ?? [])
  if (!wished.length) return answer
  // JSON.parse calls back for children before their parents, so rows are already changed when
  // their list is cut or multiplied. A change that returns undefined removes the property.
  return JSON.parse(JSON.stringify(answer), (name, value) => wished.reduce((changed, change) => change(changed, name), value))
}
