/*
 * Checks the sums behind the savings chart: stored rows are read back with their brands, split by
 * period and added up by brand, and the step of the scale is worked out for several highest
 * values.
 */
import { expect, test } from 'vitest'
import { LocalInsignia, LocalSavings } from '../../../localdb/entities'
import { sum } from '../../../runtime'
import { GetLocalSavings, periods, savingsIn, stepFor } from './savings'

test('a period’s savings add up to the cent, returns and unknown brands among them', async () => {
  await LocalInsignia.createOrUpdateAll([
    LocalInsignia({ Id: 1, Code_Upper: 'BREVANTA', Name: 'Brevanta' }),
    LocalInsignia({ Id: 2, Code_Upper: 'ZEFI', Name: 'Zefi' }),
  ])
  // NOVA isn't among the brands stored above, so its column is named by its bare code.
  const lines: [string, string, number][] = [
    ['BREVANTA', '2027-01', 0.1],
    ['BREVANTA', '2026-12', 0.2],
    ['ZEFI', '2027-01', -1.05],
    ['NOVA', '2027-01', 2],
    ['ZEFI', '2026-11', 3],
    ['ZEFI', '2026-02', 4],
    ['ZEFI', '2026-01', 5],
  ]
  await LocalSavings.replaceAll(lines.map(([InsigniaCode, When, Amount]) => ({ InsigniaCode, When, Amount })))
  const rows = await GetLocalSavings()
  const found = periods('2027-01-15').map(period => [
    period.Filter,
    ...savingsIn(period, rows).map(({ Name, Value }) => `${Name} ${Value}`),
    sum(savingsIn(period, rows).map(({ Value }) => Value)),
  ])
  // Three months back from January 2027 begin with 2026-11, so Zefi has 3 - 1.05 = 1.95 there;
  // twelve begin with 2026-02, which adds 4 and leaves out the 5 of 2026-01.
  expect(found).toEqual([
    ['month', 'NOVA 2', 'Brevanta 0.1', 'Zefi -1.05', 1.05],
    ['lastMonth', 'Brevanta 0.2', 0.2],
    ['threeMonths', 'NOVA 2', 'Zefi 1.95', 'Brevanta 0.3', 4.25],
    ['year', 'NOVA 2', 'Brevanta 0.1', 'Zefi -1.05', 1.05],
    ['twelveMonths', 'Zefi 5.95', 'NOVA 2', 'Brevanta 0.3', 8.25],
  ])
})

// A step fits once four of it reach the value: 4 × 20 = 80 falls short of 81, so the next one, 50,
// is taken.
test.each([
  [0, 1],
  [4, 1],
  [4.01, 2],
  [38.4, 10],
  [81, 50],
  [1200, 500],
])('a scale up to %d euros has steps of %i', (most, step) => expect(stepFor(most)).toBe(step))
