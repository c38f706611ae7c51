import { expect, test } from 'vitest'
import { serverAction, transport } from '../src/runtime/endpoint'
import { InvalidSession } from '../src/runtime/errors'
import { text } from '../src/runtime/record'
import { answer } from './answer'
import { phone } from './server'

test('quick', async () => {
  const Hello = serverAction('Velmora', 'Hello', { Name: text() }, { Greeting: text(), Other: text('x') })
  const Bye = serverAction('Velmora', 'Bye', { Name: text() }, { Greeting: text() })
  answer(Hello, ({ Name }) => ({ Greeting: `Hello ${Name}` }), 'anyone')
  answer(Bye, ({ Name }, { account }) => ({ Greeting: `Hello ${account.Name}` }))
  transport.send = phone()
  expect(await Hello({ Name: 'A' })).toEqual({ Greeting: 'Hello A', Other: 'x' })
  await expect(Bye()).rejects.toThrow(InvalidSession)
})
