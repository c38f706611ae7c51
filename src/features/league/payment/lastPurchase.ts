/*
 * Looks up the outcome of an earlier payment and tells the cardholder in a message whether it went
 * through.
 */
import { PayTickets } from '../../../contracts/endpoints/cup'
import { PayVouchers } from '../../../contracts/endpoints/league'
import { say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { lastOutcome } from '../../../services/once'
import { League } from '../flow'

/** What became of a payment during which the app was closed. */
export async function TellLastPurchase() {
  // Tickets are looked up just when there is no outcome for vouchers, so one call tells of one
  // purchase at most.
  const outcome = (await lastOutcome(PayVouchers)) ?? (await lastOutcome(PayTickets))
  if (!outcome) return
  // A failed payment brought nothing new, so it leaves the flag alone.
  if (outcome.Success) League.Show_NewTicketsWarning = true
  SnackBar(
    outcome.Success
      ? say(
          'A sua última compra ficou feita. Está em vouchers e bilhetes.',
          'Your last purchase went through. It’s in vouchers and tickets.',
        )
      : say('A sua última compra não ficou feita. Não foi cobrado nada.', 'Your last purchase didn’t go through. Nothing was charged.'),
    6000,
  )
}
