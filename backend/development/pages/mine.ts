import { addDays, formatDate, today } from '../../../src/runtime/dates'
import { sum } from '../../../src/runtime/numbers'
import { preferencesOf } from '../../account/preferences'
import type { Account } from '../../runtime/cardholder'
import { brandOf, brands, type BrandCode } from '../../programme/brands'
import { savingsOf } from '../../purchases/purchases.content'
import { isBought, ownMovementsOf } from '../../purchases/purchases'
import type { Say } from '../../runtime/sessions'

const euros = (amount: number, say: Say) => amount.toLocaleString(say('pt-PT', 'en-GB'), { style: 'currency', currency: 'EUR' })

/** The first one begins anew whenever it is done, the others every month. */
function running(account: Account, say: Say) {
  const month = today().slice(0, 7)
  const purchases = ownMovementsOf(account)
    .filter(isBought)
    .map(({ row }) => row)
    .filter(({ Date }) => Date.startsWith(month))
  return [
    {
      picture: 'menu/challenge',
      goal: 4,
      count: purchases.filter(({ Amount }) => Amount > 30).length % 4,
      title: say('4 compras acima de 30\u00A0€', '4 purchases over €30'),
      prize: say('5\u00A0€ de saldo em cartão', '€5 on your card'),
    },
    {
      picture: 'coupons/vegetables',
      goal: 5,
      count: new Set(purchases.map(({ RetailStoreId }) => brandOf(RetailStoreId))).size,
      title: say('5 marcas diferentes', '5 different brands'),
      prize: say('um cupão de 15%', 'a 15% coupon'),
    },
    {
      picture: 'advantages/receipts',
      goal: 30,
      count: preferencesOf(account).IsElectronicInvoiceOn ? purchases.length : 0,
      title: say('30 faturas sem papel', '30 paperless invoices'),
      prize: say('100 pontos', '100 points'),
    },
  ].map(challenge => ({ ...challenge, count: Math.min(challenge.count, challenge.goal) }))
}

const bar = ({ goal, count, title }: { goal: number; count: number; title: string }) =>
  `<progress max="${goal}" value="${count}" aria-label="${title}"></progress>`

export function challenges(account: Account, say: Say) {
  const all = running(account, say),
    [year, month] = today().split('-').map(Number)
  const end = formatDate(new Date(Date.UTC(year!, month!, 0)).toISOString().slice(0, 10))
  const open = all.filter(({ count, goal }) => count < goal).sort((a, b) => b.count / b.goal - a.count / a.goal),
    done = all.filter(({ count, goal }) => count === goal)
  const [next, ...others] = open
  const list = (title: string, rows: string[]) => (rows.length ? `<h2>${title}</h2><ul>${rows.join('')}</ul>` : '')
  const row = ({ picture, title, prize }: (typeof all)[number], rest: string, end: string) =>
    `<li class="item"><img src="/art/${picture}.svg" alt="" width="52" height="52"><span><b>${title}</b><small>${prize}</small>${rest}</span>${end}</li>`
  return `
    ${
      next
        ? `<section class="now"><img src="/art/${next.picture}.svg" alt=""><div>
      <h2>${say(`${next.goal - next.count === 1 ? 'Falta' : 'Faltam'} ${next.goal - next.count}`, `${next.goal - next.count} to go`)}</h2>
      <p>${next.title} ${say('até', 'until')} <span style="white-space:nowrap">${end}</span>: ${say('ganhe', 'win')} ${next.prize}.</p>
      ${next.goal < 6 ? `<div class="steps" role="img" aria-label="${next.count} / ${next.goal}">${Array.from({ length: next.goal }, (_, at) => `<i${at < next.count ? ' class="on">✓' : '>'}</i>`).join('')}</div>` : bar(next)}
    </div></section>`
        : ''
    }
    ${list(
      say('Também a decorrer', 'Also under way'),
      others.map(one => row(one, bar(one), `<b>${one.count}/${one.goal}</b>`)),
    )}
    ${list(
      say('Cumpridos', 'Done'),
      done.map(one => row(one, '', '<i class="done">✓</i>')),
    )}`
}

export function year(account: Account, say: Say) {
  // In January people look back.
  const now = addDays(today(), -31).slice(0, 4),
    movements = ownMovementsOf(account).filter(({ row }) => row.Date.startsWith(now))
  const purchases = movements.filter(isBought),
    savings = savingsOf(movements)
  const visits = purchases.map(({ store }) => brandOf(store))
  const visitsOf = (brand: BrandCode) => visits.filter(other => other === brand).length
  const [favourite] = [...new Set(visits)].sort((a, b) => visitsOf(b) - visitsOf(a))
  const fact = (name: string, value: string | number) => `<li><span>${name}</span><b>${value}</b></li>`
  return `<div class="year">
    <img src="/art/banners/savings.svg" alt="">
    <h1>${say(`Em ${now} poupou`, `In ${now} you saved`)}</h1>
    <strong>${euros(sum(savings.map(({ Amount }) => Amount)), say)}</strong>
    <ul>${fact(say('Compras com o cartão', 'Purchases with the card'), purchases.length)}${favourite ? fact(say('A sua marca', 'Your brand'), brands[favourite].name) : ''}${fact(say('Pontos', 'Points'), account.Points)}</ul>
  </div>`
}
