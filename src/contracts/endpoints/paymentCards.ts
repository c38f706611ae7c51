import { aggregate, dataAction, serverAction, untilAnswered, withFreshPin } from '../../runtime/endpoint'
import { boolean, decimal, list, text } from '../../runtime/record'
import { BrevantaPay_FiltersRec } from '../records/CreditCardPlugin_CS'
import { CustomerPreferencesAndCardsRec, CustomerPreferencesRec, PaymentMethodDTS_ResponseRec } from '../records/CreditCardPlugin_IS'
import { patchCardsAt, setPreferencesAt } from './payments'

const flow = 'Velmora/UI_DigitalPayments'

export const PaymentCardList = {
  GetBrevantaPayFilters: aggregate(`${flow}/PaymentCardList`, 'GetBrevantaPayFilters', {}, { List: list(BrevantaPay_FiltersRec) }),
  GetPaymentMethods: dataAction(`${flow}/PaymentCardList`, 'GetPaymentMethods', {}, {
    PaymentMethodsList: list(PaymentMethodDTS_ResponseRec),
    /** The meal card, which a new one takes the place of. */
    CardKUPaymentId: text(),
    CardKUToken: text(),
    CustomerPreferences: CustomerPreferencesRec,
    HasFoodCard: boolean(),
  }),
  GetCartaoKUBalance: dataAction(`${flow}/PaymentCardList`, 'GetCartaoKUBalance', {}, { Balance: decimal(), Success: boolean(true) }),
  Card_PatchList: patchCardsAt(`${flow}/PaymentCardList`),
  Delete_ClientPaymentCard: untilAnswered(serverAction(`${flow}/PaymentCardList`, 'Delete_ClientPaymentCard',
    { PaymentMethodId: text() }, { Success: boolean() })),
}

export const PaymentSettings = {
  GetCustomerPreferences: dataAction(`${flow}/PaymentSettings`, 'GetCustomerPreferences', {},
    { CustomerPreferences: CustomerPreferencesAndCardsRec, IsSuccess: boolean(), HasCardKU: boolean() }),
  SetCustomerPreferences: setPreferencesAt(`${flow}/PaymentSettings`),
}

/** Where the cardholder types a bank card: a page of the payment provider, good for one card. */
const formAt = (place: string) => withFreshPin('paymentMethods', dataAction(`${flow}/${place}`, 'GetAdyenForm', {
  /** The card is added in order to pay with it now, so it becomes the active one. */
  IsToPayWith: boolean(),
}, { URLForm: text(), IsSuccess: boolean() }))
export const NewPaymentMethod_Adyen = { GetAdyenForm: formAt('NewPaymentMethod_Adyen') }
export const NewPaymentMethod_Adyen_TopUp = { GetAdyenForm: formAt('NewPaymentMethod_Adyen_TopUp') }

const typedCard = { Card_Number: text(), Card_Pin: text() }
export const NewPaymentMethod_Ku = {
  AddCard_CartaoKu: withFreshPin('paymentMethods', untilAnswered(serverAction(`${flow}/NewPaymentMethod_Ku`, 'AddCard_CartaoKu', typedCard,
    { Success: boolean(), ErrorMessage: text() }))),
  /** The new card stands before the old one goes. */
  Delete_Add_CardKu: withFreshPin('paymentMethods', untilAnswered(serverAction(`${flow}/NewPaymentMethod_Ku`, 'Delete_Add_CardKu',
    { ...typedCard, PaymentMethodId: text() }, { Success: boolean() }))),
}
