import { BrandSign } from '../../../blocks/BrandSign'
import { shortMoney } from '../../../runtime'
import css from './Dashboard.module.css'
import { Pig } from './Pig'
import { stepFor, type SavingsData } from './savings'

interface ChartProps {
  Title: string
  /** As it is to stand there. */
  TotalAmount: string
  Subtitle: string
  LastUpdate: string
  /** One column each. */
  savings: SavingsData[]
}

/** What was saved, a column for each brand over its sign. It is for the eye: the table below it says the same to everybody. */
export function DashboardSaving_Chart({ Title, TotalAmount, Subtitle, LastUpdate, savings }: ChartProps) {
  const step = stepFor(savings[0]?.Value ?? 0)
  return (
    <section class={css.chart}>
      <h2>{Title}</h2>
      <strong role="status" style={{ '--length': TotalAmount.length }}>
        {TotalAmount}
      </strong>
      <small>
        {Subtitle}
        {LastUpdate}
      </small>
      <div class={css.plot} aria-hidden="true">
        <div class={css.scale}>
          {[4, 3, 2, 1, 0].map(line => (
            <span key={line}>{shortMoney(line * step)}</span>
          ))}
        </div>
        <div class={css.grid} />
        <ol class={css.columns}>
          {savings.map(({ Name, Value, Color, Image }, place) => (
            <li key={Name}>
              <i style={{ '--part': `${Math.max(0, (25 * Value) / step)}%`, '--colour': Color }}>
                {place === 0 && Value > 0 && <Pig class={css.pig} />}
              </i>
              <BrandSign brand={{ ThumbnailPath: Image }} size={34} />
            </li>
          ))}
        </ol>
      </div>
    </section>
  )
}
