/*
 * Builds an OpenAPI document from the declared calls and records themselves, and takes the
 * descriptions from the comments in their source text. While the module loads, the records are
 * gathered by what they hold. `openApi` then walks the calls, and `schemaOf` turns each kind it
 * meets into a schema, or into a reference where a gathered record holds the same. The referenced
 * schemas collect in one object that outlives a single run.
 */
import { versionOf, type Declaration } from '../../src/runtime/endpoint'
import type { RecordType } from '../../src/runtime/record'
import { insist } from '../../src/runtime/turns'

type Modules = Record<string, Record<string, unknown>>
const endpoints: Modules = import.meta.glob('../../src/contracts/endpoints/*.ts', { eager: true })
const records: Modules = import.meta.glob('../../src/contracts/records/**/*.ts', { eager: true })
/**
 * The same files as text, because comments are gone from the loaded modules. The paths are written
 * alike in all three globs, so that a module's key also finds its source.
 */
const sources: Record<string, string> = import.meta.glob('../../src/contracts/{endpoints,records}/**/*.ts', {
  eager: true,
  query: '?raw',
  import: 'default',
})

/** The comments above a declaration and above what is in it. */
interface Comments {
  itself?: string
  inside: Record<string, string>
}

/**
 * Joins a comment of several lines into one: each line break goes with the star after it, and the
 * space behind the star stays between the words.
 */
const plain = (comment?: string) => comment?.replace(/\s*\n\s*\*/g, '').trim()

/** A declaration begins a line, or stands in a group of calls. */
const beginning =
  /^(?: *\/\*\*((?:(?!\*\/)[^])*)\*\/\n)?(?:(?:export )?const (\w+)| {2}(\w+): (?:\w+\((?:'\w+', )?)*(?:\w+Action|aggregate|serviceCall)\()/gm

function commentsIn(source: string) {
  const found: Record<string, Comments> = {}
  const starts = [...source.matchAll(beginning)]
  starts.forEach(({ index, 0: { length }, 1: comment, 2: alone, 3: inGroup }, at) => {
    // What follows a declaration belongs to it until the next one begins, or until the end of the
    // file for the last. A declaration that `beginning` doesn't match would leave its attributes'
    // comments to the one above it.
    const body = source.slice(index + length, starts[at + 1]?.index)
    const inside = [...body.matchAll(/\/\*\*((?:(?!\*\/)[^])*)\*\/\s*(\w+):/g)].map(([, comment, name]) => [name, plain(comment)])
    // Names stand here without their group. Where one comes twice in a file, the first keeps its
    // comments.
    found[(alone ?? inGroup)!] ??= { itself: plain(comment), inside: Object.fromEntries(inside) }
  })
  return found
}

/** What a declaration's `kind` says: the name of a scalar, a list of something, or attributes. */
type Kind = string | [Kind] | { [name: string]: Kind }
/**
 * Puts quotes round whatever isn't punctuation, which makes JSON of it:
 * `{Id:integer,Names:[text]}` becomes `{"Id":"integer","Names":["text"]}`.
 */
const read = (kind: string): Kind => JSON.parse(kind.replace(/[^:,[\]{}]+/g, '"$&"'))

/**
 * How each scalar looks in JSON. An attribute whose scalar has no entry here would be described
 * without a type, and so accept anything.
 */
const scalars: Record<string, object> = {
  any: {},
  text: { type: 'string' },
  boolean: { type: 'boolean' },
  integer: { type: 'integer' },
  // Larger ones than JavaScript's numbers hold travel as text.
  long: { type: ['integer', 'string'], format: 'int64' },
  decimal: { type: 'number' },
  date: { type: 'string', format: 'date' },
  dateTime: { type: 'string', format: 'date-time' },
  binary: { type: 'string', contentEncoding: 'base64' },
}

const isRecord = (value: unknown): value is RecordType<unknown> => typeof value === 'function' && 'shape' in value
const isCall = (value: unknown): value is Declaration => typeof value === 'function' && 'address' in value

/** The records that calls carry, by what they hold, and those of them that were met so far. */
const shared = new Map<string, { name: string; type: RecordType<unknown>; comments?: Comments }>()
const schemas: Record<string, object> = {}

for (const [file, module] of Object.entries(records)) {
  const comments = commentsIn(sources[file]!)
  for (const [name, type] of Object.entries(module)) {
    // Read and written again, a kind gives the same text as the lookup in `schemaOf`. Records with
    // the same attributes in the same order therefore share one entry, under the name that was met
    // first.
    const kind = isRecord(type) && JSON.stringify(read(type.kind))
    // Others only pass them on, under another name perhaps.
    if (kind && sources[file]!.includes(`const ${name} = record(`) && !shared.has(kind))
      shared.set(kind, { name, type, comments: comments[name] })
  }
}

/**
 * `inside` describes attributes that are written out in place. A shared record brings the comments
 * from its own file instead.
 */
function schemaOf(kind: Kind, inside: Comments['inside'] = {}): object {
  if (typeof kind === 'string') return scalars[kind]!
  if (Array.isArray(kind)) return { type: 'array', items: schemaOf(kind[0], inside) }
  const found = shared.get(JSON.stringify(kind))
  if (!found) return objectOf(kind, inside)
  const { name, type, comments } = found
  if (!(name in schemas)) {
    // The entry is put in place before its attributes are walked, so a record stands ahead of
    // those it holds. `recordOf` has to write the attributes out: `schemaOf` would answer the same
    // kind with a mere reference to this entry.
    schemas[name] = {}
    Object.assign(schemas[name], { description: comments?.itself, ...recordOf(type, comments?.inside) })
  }
  return { $ref: `#/components/schemas/${name}` }
}

/**
 * A default is named for scalars only, and only if it isn't empty: 5 is named, while 0, false and
 * an empty text become undefined and vanish when the document is written as JSON.
 */
const objectOf = (kind: Kind, inside: Comments['inside'] = {}, defaults: Record<string, unknown> = {}) => ({
  type: 'object',
  properties: Object.fromEntries(
    Object.entries(kind).map(([name, each]) => [
      name,
      { ...schemaOf(each, inside), description: inside[name], default: (typeof each === 'string' && defaults[name]) || undefined },
    ]),
  ),
})

/** What is left out reads as its default: those that aren't simply empty are named. Comments stand at the app's names of what travels. */
const recordOf = ({ kind, shape }: RecordType<unknown>, inside: Comments['inside'] = {}) => {
  // An attribute that travels under another name brings its own `json`, which replaces the one set
  // just before it.
  const travelling = Object.entries(shape).map(([name, attribute]) => ({ name, json: name, ...attribute }))
  // `kind` has the names that travel, so comments and defaults are moved to those. A default comes
  // from `missing` where the attribute has one, otherwise from `fresh`.
  return objectOf(
    read(kind),
    { ...inside, ...Object.fromEntries(travelling.map(({ name, json }) => [json, inside[name]!])) },
    Object.fromEntries(travelling.map(({ json, missing, fresh }) => [json, (missing ?? fresh)()])),
  )
}

const json = (schema: object) => ({ content: { 'application/json': { schema } } })

/**
 * An empty `security` lets anyone call. Two schemes in one entry are both required: a call without
 * `isFor` needs the session and the PIN, one with another `isFor` only the session. Marks that are
 * undefined vanish from the written document.
 */
const callOf = (call: Declaration, area: string, { itself, inside }: Comments) => ({
  tags: [area],
  operationId: call.address.split('/').slice(2).join('_'),
  description: itself,
  security: call.isFor === 'anyone' ? [] : [call.isFor ? { session: [] } : { session: [], pin: [] }],
  'x-fresh-pin': call.needsFreshPin,
  'x-done-once': call.isOnce,
  'x-may-come-twice': call.turn === insist || undefined,
  requestBody: json({
    type: 'object',
    required: ['version', 'inputs', ...(call.isOnce ? ['reference'] : [])],
    properties: {
      version: { const: versionOf(call) },
      inputs: recordOf(call.inputs, inside),
      clientVariables: call.sendsVariables ? { type: 'object' } : undefined,
      ...(call.isOnce && { reference: { type: 'string', format: 'uuid' }, asks: { type: 'boolean' } }),
    },
  }),
  responses: {
    200: { description: 'The outputs', ...json(recordOf(call.outputs, inside)) },
    default: { $ref: '#/components/responses/Refused' },
  },
})

/** Some stand in groups. */
const callsIn = (group: object): [name: string, call: Declaration][] =>
  Object.entries(group).flatMap(([name, value]) => (isCall(value) ? [[name, value]] : value?.constructor === Object ? callsIn(value) : []))

/** All that the app asks of a back end, as an OpenAPI document. */
export function openApi() {
  const paths: Record<string, { post: ReturnType<typeof callOf> }> = {}
  for (const [file, module] of Object.entries(endpoints)) {
    const comments = commentsIn(sources[file]!)
    for (const [name, call] of callsIn(module))
      paths[call.address] = { post: callOf(call, file.replace(/.*\/|\.ts$/g, ''), comments[name] ?? { inside: {} }) }
  }
  // By now `schemas` holds the records that the loop above has met. It is the module's own object,
  // so a further run finds its entries there and doesn't build them again.
  return {
    openapi: '3.1.0',
    info: {
      title: 'Velmora',
      version: '1',
      description: 'What the app asks of its back end. docs/going-live.md says what holds for all calls.',
    },
    servers: [{ url: '/' }],
    paths,
    components: {
      schemas,
      securitySchemes: {
        session: { type: 'apiKey', in: 'cookie', name: '__Host-session', description: 'Somebody has signed in on this phone.' },
        pin: { type: 'apiKey', in: 'header', name: 'x-run', description: 'The PIN was given in this run of the app.' },
      },
      responses: {
        Refused: {
          description: 'An error',
          ...json({ type: 'object', properties: { kind: { type: 'string' }, message: { type: 'string' } } }),
        },
      },
    },
  }
}
