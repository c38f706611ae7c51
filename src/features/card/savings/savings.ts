import { signOf } from '../../../blocks/BrandSign'
import { LocalInsignia, LocalSavings } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import { type Day, decimal, named, type Of, record, say, sum, text } from '../../../runtime'

/** Each brand's savings, month by month. Those of a brand that the phone doesn't know count too. */
export const GetLocalSavings = query(
  { LocalSavings, LocalInsignia },
  () => sql`
  from LocalSavings left join LocalInsignia on LocalInsignia.Code_Upper = InsigniaCode order by Priority, LocalSavings.Id`,
  9999,
)

/** One column of the chart. */
export const SavingsDataRec = record({
  Value: named('y', decimal()),
  Name: named('name', text()),
  Image: named('image', text()),
  Color: named('color', text()),
  When: text(),
})
export type SavingsData = Of<typeof SavingsDataRec>

type SavingsRow = Awaited<ReturnType<typeof GetLocalSavings>>[number]

/** The month so many months before, as the savings name it: "2026-12". */
function monthBefore(day: Day, months: number) {
  const [year, month] = day.split('-').map(Number) as [number, number]
  const count = year * 12 + month - 1 - months
  return `${Math.floor(count / 12)}-${String((count % 12) + 1).padStart(2, '0')}`
}

/** The periods to look at, each from its first month to its last. */
export const periods = (day: Day) => {
  const now = monthBefore(day, 0)
  return [
    { Filter: 'month', Label: say('Mês atual', 'This month'), from: now, to: now },
    { Filter: 'lastMonth', Label: say('Mês anterior', 'Last month'), from: monthBefore(day, 1), to: monthBefore(day, 1) },
    { Filter: 'threeMonths', Label: say('Últimos 3\u00A0meses', 'Last 3\u00A0months'), from: monthBefore(day, 2), to: now },
    { Filter: 'year', Label: say('Este ano', 'This year'), from: `${day.slice(0, 4)}-01`, to: now },
    { Filter: 'twelveMonths', Label: say('Últimos 12\u00A0meses', 'Last 12\u00A0months'), from: monthBefore(day, 11), to: now },
  ]
}
export type Period = ReturnType<typeof periods>[number]

/** What a period saved, by brand, the most first. What went back to the shop is taken off. */
export function savingsIn({ from, to, Label }: Period, rows: SavingsRow[]): SavingsData[] {
  const lines = rows.filter(({ LocalSavings: { When } }) => When >= from && When <= to)
  return [...new Set(lines.map(({ LocalSavings }) => LocalSavings.InsigniaCode))]
    .map(code => {
      const own = lines.filter(({ LocalSavings }) => LocalSavings.InsigniaCode === code)
      const brand = own[0]!.LocalInsignia
      return SavingsDataRec({
        Value: sum(own.map(({ LocalSavings }) => LocalSavings.Amount)),
        Name: brand.Name || code,
        Image: signOf(brand),
        Color: brand.Color,
        When: Label,
      })
    })
    .filter(({ Value }) => Value !== 0)
    .sort((a, b) => b.Value - a.Value)
}

/** A round step for a scale of four, in whole euros. */
export function stepFor(most: number) {
  for (let unit = 1; ; unit *= 10) for (const step of [unit, 2 * unit, 5 * unit]) if (step * 4 >= most) return step
}
