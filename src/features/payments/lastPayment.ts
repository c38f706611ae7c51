import { Payments } from '../../contracts/endpoints/merchants'
import { NotConfirmed, say } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { lastOutcome } from '../../services/once'

/** The app was closed, or lost its connection, while a merchant was paid: the cardholder hears how that ended. */
export async function TellLastPayment() {
  try {
    const outcome = await lastOutcome(Payments)
    if (outcome)
      SnackBar(
        outcome.Success
          ? say('O seu último pagamento a um comerciante ficou feito.', 'Your last payment to a merchant went through.')
          : say(
              'O seu último pagamento a um comerciante não ficou feito. Não foi cobrado nada.',
              'Your last payment to a merchant didn’t go through. Nothing was charged.',
            ),
        6000,
      )
  } catch (error) {
    // It will be asked again.
    if (!(error instanceof NotConfirmed)) throw error
  }
}
