import { DemandProof } from '../../contracts/endpoints/app'
import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { Card_StructRec, CardList_StructRec, DigitizedCard_StructRec, type CardDataRec } from '../../contracts/records/MeaWallet'
import { LogMessage } from '../../logging/messageLog'
import { pushToken } from '../../platform/push'
import { askWallet, type GivenTo, type WalletOperation } from '../../platform/wallet'
import { boolean, clientVariables, fromJSON, locale, type Of, record, type RecordType } from '../../runtime'
import { CreateEventListener, DispatchEvent, RemoveListener } from './namedEvents'

/** Stays on the phone: whether it pays without contact. While it is off, nothing is paid that way. */
export const walletSettings = clientVariables('Wallet', record({ NFC_UseNfcCards: boolean() }))

/** A failed step for support: its name and the wallet's own words, never what was typed. */
export const LogMeaError = (step: string, ErrorMessage: string) => LogMessage(`${step} error: ${ErrorMessage}`, 'Wallet')

/** What the wallet leaves out has the record's own values, and so has a refusal. */
const read = <T>(type: RecordType<T>, answer: unknown) => fromJSON(type, JSON.stringify(answer ?? {}))

/** Asks the wallet for something that has a record. */
export async function readWallet<T, O extends WalletOperation>(type: RecordType<T>, operation: O, ...given: GivenTo<O>) {
  const answer = await askWallet(operation, ...given)
  return { ...answer, Data: read(type, answer.Success ? answer.Data : undefined) }
}

/**
 * Takes the card in, for which its issuer mostly wants a code first: `Value_id` is the way that it sends one to the cardholder's phone.
 * The wallet may hand over the card with a refusal too.
 */
export async function CompleteDigitization(...given: GivenTo<'completeDigitization'>) {
  const answer = await askWallet('completeDigitization', ...given)
  const Data = read(DigitizedCard_StructRec, answer.Data)
  if (answer.Success && !(answer.Data as any)?.data?.digitizationAuthenticationMethods)
    LogMeaError(
      'CompleteDigitization',
      answer.Data instanceof Object ? 'Propriedade digitizationAuthenticationMethods não encontrada.' : 'JSON inválido.',
    )
  const Value_id = Data.Data.DigitizationAuthenticationMethods.find(({ Type }) => Type === 'TEXT_TO_CARDHOLDER_NUMBER')?.Id ?? ''
  return { ...answer, Success: answer.Success && Value_id !== '', Data, Value_id }
}

const cardReplenished = 'CardReplenished'

/** The step gets each card that has new keys to pay with, or has changed its state, until the returned function is called. */
export function onCardReplenished(step: (card: object) => unknown) {
  CreateEventListener(cardReplenished, step)
  return () => RemoveListener(cardReplenished, step)
}

/** Hears of each card, one after the other, and hands it to the screen that adds one. */
export async function CardReplenishListener(): Promise<void> {
  const { Success, ErrorMessage, Data } = await askWallet('setCardReplenishListener')
  if (!Success) return LogMeaError('SetCardReplenishListener', ErrorMessage)
  void CardReplenishListener()
  try {
    DispatchEvent(cardReplenished, Data)
  } catch {
    // No card is being added.
  }
}

async function CardProvisionListener() {
  const { Success, ErrorCode, ErrorMessage } = await askWallet('setCardProvisionListener')
  if (!Success) LogMessage(`SetCardProvisionListener Error: ${ErrorCode} - ${ErrorMessage}`, 'Wallet')
}

function InitializeMeaWallet() {
  void CardReplenishListener()
  void CardProvisionListener()
}

/** Makes the phone known to the wallet's service: only then can cards be added to it. */
export async function RegisterMeaWallet(): Promise<boolean> {
  if (!(await askWallet('initialize')).Success) return false
  const known = [await pushToken(), locale()] as const
  // Only a phone that is registered can renew what the service knows of it.
  if (!(await askWallet('updateDeviceInfo', ...known)).Success && !(await askWallet('register', ...known)).Success) return false
  InitializeMeaWallet()
  return true
}

/** Only a phone that the wallet's service knows can pay without contact, and only its owner turns that on: whoever finds it open doesn't. */
export async function turnOnContactless() {
  await DemandProof()
  walletSettings.NFC_UseNfcCards = await RegisterMeaWallet()
  return walletSettings.NFC_UseNfcCards
}

/** As the other cards are shown. */
const asPaymentCard = ({ Id, TokenInfo, ProductConfig }: Of<typeof CardDataRec>) =>
  PaymentMethodDTS_ResponseRec({
    PaymentMethodId: Id,
    Alias: ProductConfig.ProductName,
    CardNumber: TokenInfo.AccountPanSuffix,
    CardValidity: TokenInfo.TokenExpiry,
  })

export async function GetNFCCards() {
  const { Data: cards } = await readWallet(CardList_StructRec, 'getCards')
  return cards.Data.filter(({ State }) => State === 'ACTIVE').map(asPaymentCard)
}

export async function GetPreferredCard() {
  const { Data: card } = await readWallet(Card_StructRec, 'getDefaultCardForContactlessPayments')
  return card.Data.Id ? asPaymentCard(card.Data) : undefined
}
