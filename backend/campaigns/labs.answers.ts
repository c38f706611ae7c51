/*
 * Decides whether a cardholder may enter the labs store and issues the code for its door. Both
 * replies draw on the same eligibility facts: CanUseBRVLabs shows them to the app, and GetQRCode
 * checks them again before it makes a code. The code and its end are kept in the account's labs
 * part, next to the block for an unpaid purchase.
 */
import { randomBytes } from 'node:crypto'
import { CanUseBRVLabs, GetQRCode } from '../../src/contracts/endpoints/labs'
import { CanUseBRVLabsRec } from '../../src/contracts/records/Kairo_BL'
import { now, nullMoment } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { authorization } from '../payments/payments'
import { preferencesOf } from '../account/preferences'

export const labsOf = accountPart('labs', () => ({
  /** An unpaid purchase bars its cardholder. */
  IsBlocked: false,
  /** The one code that the door takes. */
  Entry: { Code: '', Until: nullMoment },
}))

/**
 * In milliseconds. With the grace below, a code made at 12:00:00 is shown until 12:00:30 and kept
 * as good until 12:00:45.
 */
const shown = 30_000
/** The door takes a code a little longer than the app shows it: the answer was on its way, and so is the cardholder. */
const grace = 15_000

function eligibility(account: Account) {
  // Read afresh at each call, so a card that has expired or an invoice setting turned off since
  // the last look counts at once.
  const { CanBrevantaPay, ActiveCard, ActiveCardExpired, ServiceUnavailable } = authorization(account)
  return CanUseBRVLabsRec({
    HasValidCard: ActiveCard !== undefined && !ActiveCardExpired,
    IsBRVPayActive: CanBrevantaPay,
    IsEletronicInvoiceOn: preferencesOf(account).IsElectronicInvoiceOn,
    IsExceptionError: ServiceUnavailable,
  })
}

answer(CanUseBRVLabs, (_, { account, say }) => {
  const facts = eligibility(account)
  return {
    CanUseBRVLabs: {
      ...facts,
      ErrorMessage: facts.IsExceptionError
        ? say(
            'O serviço de pagamento não responde. Tente novamente daqui a pouco.',
            'The payment service isn’t responding. Try again in a moment.',
          )
        : '',
    },
  }
})

answer(GetQRCode, (_, { account, say }) => {
  const labs = labsOf(account),
    { IsBRVPayActive, IsEletronicInvoiceOn } = eligibility(account)
  // The block comes before the other conditions, so a barred cardholder learns the reason even
  // when something else is missing too.
  if (labs.IsBlocked)
    return {
      IsBlocked: true,
      StoreMessage: say(
        'Tem uma compra por pagar. Ligue-nos para a pagar, e a porta volta a abrir.',
        'You have an unpaid purchase. Call us to pay for it, and the door will open again.',
      ),
    }
  // No message is needed here: CanUseBRVLabs reports the same two facts by name.
  if (!IsBRVPayActive || !IsEletronicInvoiceOn) return {}
  // A new code replaces the one before, so an account has one at a time. Sixteen random bytes make
  // 32 hexadecimal digits, too many to guess.
  labs.Entry = {
    Code: `BVTLABS${randomBytes(16).toString('hex').toUpperCase()}`,
    Until: new Date(Date.parse(now()) + shown + grace).toISOString(),
  }
  // The app is told the 30 seconds without the grace, so it fetches a new code before the old one
  // ends.
  return {
    Success: true,
    QRCode: labs.Entry.Code,
    QRCodeExpiresIn_Ms: shown,
    StoreMessage: say('Hoje a loja fecha às 20:00.', 'The store closes at 20:00 today.'),
  }
})
