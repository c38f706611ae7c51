/*
 * Describes two steps for a past purchase: one puts it on the card, the other gets its coupons.
 * Both hand their outcome to `keepRecovered`, which stores the purchase and counts the recovery at
 * its brand, and both lead on to `TransactionDetail`. They differ in the endpoint and in what they
 * say.
 */
import { step } from '../../../app/steps/step'
import { AddTransaction, AssociateAudit } from '../../../contracts/endpoints/purchases'
import { date, formatDate, formatMoney, go, long, say, text } from '../../../runtime'
import { detailInputs, keepRecovered } from './recovered'

/**
 * What the texts, `keepRecovered` and `detailInputs` read of the sent inputs. Without `InsigniaId`
 * the recovery couldn't be counted at its brand.
 */
const keeps = { Date: date(), Store: text(), InsigniaId: long(), AuditTrailNumber: text() }
const about = ({ AuditTrailNumber }: { AuditTrailNumber: string }) => AuditTrailNumber

export const AddPurchase = step(AddTransaction, {
  keeps,
  about,
  name: ({ Date, Store }) => say(`Compra de ${formatDate(Date)}, ${Store}`, `Purchase of ${formatDate(Date)}, ${Store}`),
  done: ({ Date, Store }) =>
    say(
      `A compra de ${formatDate(Date)} (${Store}) está no seu cartão.`,
      `The purchase of ${formatDate(Date)} (${Store}) is on your card.`,
    ),
  untouched: () => say('O talão continua válido.', 'The receipt stays valid.'),
  brings: ['Transactions', 'Balance', 'Vouchers'],
  store: keepRecovered,
  // The arguments change places: `detailInputs` wants the outcome first, for the new number, and
  // takes only the brand from what was sent.
  see: (sent, outcome) => go('TransactionDetail', detailInputs(outcome, sent)),
})

export const RecoverCoupons = step(AssociateAudit, {
  keeps,
  about,
  name: ({ Date, Store }) =>
    say(`Cupões da compra de ${formatDate(Date)}, ${Store}`, `Coupons for the purchase of ${formatDate(Date)}, ${Store}`),
  // Unlike in `AddPurchase`, this text needs the outcome too, for the balance that was issued.
  done: ({ Date, Store }, { IssuedBalance }) =>
    say(
      `Os cupões da compra de ${formatDate(Date)} (${Store}) deram-lhe ${formatMoney(IssuedBalance)} de saldo.`,
      `The coupons for the purchase of ${formatDate(Date)} (${Store}) added ${formatMoney(IssuedBalance)} to your balance.`,
    ),
  untouched: () => say('Os cupões continuam por usar.', 'The coupons are still unused.'),
  brings: ['Transactions', 'Balance', 'Vouchers'],
  store: keepRecovered,
  see: (sent, outcome) => go('TransactionDetail', detailInputs(outcome, sent)),
})
