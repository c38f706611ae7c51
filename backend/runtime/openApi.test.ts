/*
 * Sends the answered calls from two phones through a replaced `transport.send`, and holds the
 * requests and the successful replies against the schemas of `openApi`. Faults are gathered
 * instead of thrown, so that one run names them all.
 */
import Ajv from 'ajv/dist/2020'
import { expect, test, vi } from 'vitest'
import { transport, type OnceEndpoint } from '../../src/runtime/endpoint'
import { letIn } from '../../tests/area'
import { backEnd, phone, phoneOf } from '../server'
import { answers } from './answer'
import { openApi } from './openApi'

// Some 500 calls: four seconds, and many more while the app is built beside them.
test('every call that the app makes, and what the back end says to it, is as the description has it', async () => {
  const { paths, ...others } = openApi()
  expect(Object.keys(paths).sort()).toEqual([...answers.keys()].sort())

  // What it doesn't name is a fault here.
  const strict = (_: string, value: any) => (value?.properties ? { ...value, additionalProperties: false } : value)
  const ajv = new Ajv({ strict: false, validateFormats: false }).addSchema(JSON.parse(JSON.stringify({ paths, ...others }), strict), 'api')
  const faults: string[] = []
  const check = (address: string, part: string, value: unknown) => {
    // A slash within a key is written `~1` in a JSON pointer, so `a/b` is looked up as `a~1b`.
    const isRight = ajv.getSchema(`api#/paths/${address.replaceAll('/', '~1')}/post/${part}/content/application~1json/schema`)!
    if (!isRight(value)) faults.push(`${address}: ${part} ${ajv.errorsText(isRight.errors)}`)
  }

  const [account] = letIn(),
    server = backEnd(),
    letters = vi.spyOn(console, 'log').mockImplementation(() => {})
  let answered = 0
  for (const { endpoint } of answers.values()) {
    transport.send = async (address, request) => {
      check(address, 'requestBody', JSON.parse(request.body as string))
      // The first phone has nobody signed in: a refusal for want of a session shows that the call
      // isn't for anyone, and its `security` must then not be empty.
      const { kind } = await (await phone(server)(address, request)).json()
      const isForAnyone = !/InvalidSession|NotAuthenticated/.test(kind)
      if (isForAnyone !== (paths[address]!.post.security.length === 0)) faults.push(`${address}: who may call`)
      const reply = await phoneOf(account, server)(address, request)
      if (reply.ok) check(address, 'responses/200', await reply.clone().json())
      answered += Number(reply.ok)
      return reply
    }
    // The inputs are empty and stand at their defaults. A refusal is swallowed here, since only
    // replies that are ok are checked and counted.
    await (endpoint as OnceEndpoint)({}, { reference: endpoint.isOnce && crypto.randomUUID() } as never).catch(() => {})
  }
  letters.mockRestore()
  expect(faults).toEqual([])
  // The others want more than defaults, or the PIN again.
  expect(answered).toBeGreaterThan(200)
}, 90_000)
