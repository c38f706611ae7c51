import { expect, test } from 'vitest'
import { openState } from './finder/hours'
import { pinOf } from './finder/pin'

const usual = 'Segunda a Quinta: 8:30h às 21h<br>Sextas e Sábados: 8:30h às 22h<br>Domingos e Feriados: 9h às 21h'

test.each([
  ['a weekday', '2026-12-22T20:59', usual, 'Aberta até às 21:00'],
  ['the minute of closing', '2026-12-22T21:00', usual, 'Fechada, abre amanhã às 08:30'],
  ['a day that is named alone', '2026-12-18T21:30', usual, 'Aberta até às 22:00'],
  ['before opening on a Sunday', '2026-12-20T08:45', usual, 'Fechada, abre às 09:00'],
  ['the evening before a holiday', '2026-12-24T23:00', usual, 'Fechada agora'],
  ['a holiday', '2026-12-25T12:00', usual, 'Hoje é feriado: confirme o horário antes de ir'],
  ['a holiday that moves with Easter', '2026-04-03T12:00', usual, 'Hoje é feriado: confirme o horário antes de ir'],
  ['another way to write it', '2026-12-22T08:40', '<p><b>Segunda a domingo</b>: 8h30 às 21h</p>', 'Aberta até às 21:00'],
  ['past midnight', '2026-12-22T23:30', 'Todos os dias: 8h às 00h', 'Aberta até às 00:00'],
  ['words that say no hours', '2026-12-22T12:00', 'Horário do centro comercial', undefined],
])('a store’s hours: %s', (_, time, hours, expected) => {
  expect(openState(hours, new Date(time).toISOString())?.text).toBe(expected)
})

test('a marker whose options can’t be read still marks its store', () => {
  expect(["{'icon':'/art/pins/zefi.svg'}", "{'icon':'/art/pins/zefi.svg','title':'Sant'Ana'}", ''].map(pinOf)).toEqual(['/art/pins/zefi.svg', '/art/pins/store.svg', '/art/pins/store.svg'])
})
