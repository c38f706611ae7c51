import type { Examples } from '../../runtime'

/** The card form stands only after the PIN: the walk through the cards looks at it. */
export default {
  NewPaymentMethod_Adyen: null,
  NewPaymentMethod_Adyen_TopUp: null,
  Payment: { QRCodeContent: 'example' },
  NewPaymentMethod_Ku: { CardKUPaymentId: 'card-2' },
} satisfies Examples
