/*
 * Draws the inner HTML of two pages about one cardholder: this month's challenges, and a look back
 * at a year's savings. Both functions take the account and a say function that picks Portuguese or
 * English, and return markup that the page server puts into a common frame. They only read what
 * the purchase modules give them and keep nothing between calls.
 */
import { addDays, formatDate, today } from '../../../src/runtime/dates'
import { sum } from '../../../src/runtime/numbers'
import type { Account } from '../../runtime/cardholder'
import { brandOf, brands, type BrandCode } from '../../programme/brands'
import { savingsByMonth } from '../../purchases/purchases.content'
import { challengesOf } from '../../purchases/challenges'
import { isBought, ownMovementsOf } from '../../purchases/purchases'
import type { Say } from '../../runtime/sessions'

const euros = (amount: number, say: Say) => amount.toLocaleString(say('pt-PT', 'en-GB'), { style: 'currency', currency: 'EUR' })

interface Shown {
  picture: string
  title: string
  prize: string
  goal: number
  count: number
}

const bar = ({ goal, count, title }: Shown) => `<progress max="${goal}" value="${count}" aria-label="${title}"></progress>`

export function challenges(account: Account, say: Say) {
  // A title is a pair of texts, spread into say. The points become the worded prize, which gives
  // the shape that row and bar expect.
  const all = challengesOf(account).map(({ title, points, ...challenge }) => ({
      ...challenge,
      title: say(...title),
      prize: say(`${points} pontos`, `${points} points`),
    })),
    [year, month] = today().split('-').map(Number)
  // The month from today() counts from 1 and Date.UTC counts from 0, so this names the following
  // month, and day 0 steps back to the last day of the current one. In February, month 2 with day
  // 0 gives the 28th or 29th. Staying in UTC keeps a time zone from moving the day.
  const end = formatDate(new Date(Date.UTC(year!, month!, 0)).toISOString().slice(0, 10))
  // The challenge nearest its goal by share comes first: 3 of 4 goes before 5 of 10. Being
  // completed depends on done and not on count, so one challenge can stand in both lists.
  const open = all.filter(({ count, goal }) => count < goal).sort((a, b) => b.count / b.goal - a.count / a.goal),
    completed = all.filter(({ done }) => done > 0)
  const [next, ...others] = open
  const list = (title: string, rows: string[]) => (rows.length ? `<h2>${title}</h2><ul>${rows.join('')}</ul>` : '')
  const row = ({ picture, title, prize }: Shown, rest: string, end: string) =>
    `<li class="item"><img src="/art/${picture}.svg" alt="" width="52" height="52"><span><b>${title}</b><small>${prize}</small>${rest}</span>${end}</li>`
  // Goals below 6 are drawn as single steps, so 3 of 5 shows three ticks and two blanks; from 6 on
  // it is a bar. With nothing open, the top section is left out.
  return `
    ${
      next
        ? `<section class="now"><img src="/art/${next.picture}.svg" alt=""><div>
      <h2>${say(`${next.goal - next.count === 1 ? 'Falta' : 'Faltam'} ${next.goal - next.count}`, `${next.goal - next.count} to go`)}</h2>
      <p>${next.title} ${say('até', 'by')} <span style="white-space:nowrap">${end}</span>: ${say('ganhe', 'win')} ${next.prize}.</p>
      ${next.goal < 6 ? `<div class="steps" role="img" aria-label="${next.count} / ${next.goal}">${Array.from({ length: next.goal }, (_, at) => `<i${at < next.count ? ' class="on">✓' : '>'}</i>`).join('')}</div>` : bar(next)}
    </div></section>`
        : ''
    }
    ${list(
      say('Também este mês', 'Also this month'),
      others.map(one => row(one, bar(one), `<b>${one.count}/${one.goal}</b>`)),
    )}
    ${list(
      say('Cumpridos', 'Done'),
      completed.map(one => row(one, '', '<i class="done">✓</i>')),
    )}`
}

/**
 * The year is that of 31 days ago: 31 January still gives the year before, and 1 February gives
 * the new one.
 */
export function year(account: Account, say: Say) {
  // In January people look back.
  const now = addDays(today(), -31).slice(0, 4),
    movements = ownMovementsOf(account).filter(({ row }) => row.Date.startsWith(now))
  const purchases = movements.filter(isBought),
    savings = savingsByMonth(movements)
  const visits = purchases.map(({ store }) => brandOf(store))
  const visitsOf = (brand: BrandCode) => visits.filter(other => other === brand).length
  // The sort is stable, so of brands with equally many purchases the one met first wins. Without
  // purchases there is no favourite, and its line is left out below.
  const [favourite] = [...new Set(visits)].sort((a, b) => visitsOf(b) - visitsOf(a))
  const fact = (name: string, value: string | number) => `<li><span>${name}</span><b>${value}</b></li>`
  return `<div class="year">
    <img src="/art/menu/savings.svg" alt="">
    <h1>${say(`Em ${now} poupou`, `In ${now} you saved`)}</h1>
    <strong>${euros(sum(savings.map(({ Amount }) => Amount)), say)}</strong>
    <ul>${fact(say('Compras com o cartão', 'Purchases with the card'), purchases.length)}${favourite ? fact(say('A sua marca', 'Your brand'), brands[favourite].name) : ''}</ul>
  </div>`
}
