import { shell } from './shell'

/** A card that the phone keeps in place of the plastic one. */
export interface WalletCard {
  id: string
  /** "ACTIVE" once it can pay. */
  state: string
  /** What its issuer calls it. */
  productName?: string
  tokenInfo: { accountPanSuffix: string; tokenExpiry: string }
}

interface Eligibility {
  eligibilityReceipt: { value: string; validForMinutes: number }
  isSecurityCodeApplicable: boolean
  termsAndConditionsAssetId: string
}

/** How the issuer makes sure that the card is the cardholder's. */
interface AuthenticationMethod { id: string; type: string; value: string }

/** The wallet for contactless payment, as the native shell has it. What it can't do it rejects, with a message. */
export interface Wallet {
  initialize(): Promise<unknown>
  register(pushToken: string, locale: string): Promise<unknown>

  initializeDigitizationWithPan(pan: string, month: string, year: string, holder: string): Promise<{ data: Eligibility }>
  /** The issuer's terms are one; their data are base64. */
  getAsset(id: string): Promise<{ data: { data: string }[] }>
  completeDigitization(receipt: string, termsId: string, acceptedAt: string, securityCode: string): Promise<{ data: { id?: string; digitizationAuthenticationMethods?: AuthenticationMethod[] } }>
  initializeAdditionalAuthenticationForDigitization(cardId: string, methodId: string): Promise<unknown>
  completeAdditionalAuthenticationForDigitization(cardId: string, code: string): Promise<unknown>

  getCards(): Promise<{ data: WalletCard[] }>
  getDefaultCardForContactlessPayments(): Promise<{ data?: WalletCard }>
  setAsDefaultForContactlessPayments(cardId: string): Promise<unknown>
  deleteCard(cardId: string): Promise<unknown>

  replenishPaymentTokens(cardId: string): Promise<unknown>
  selectForContactlessPayment(cardId: string): Promise<unknown>
  requestCardholderAuthentication(): Promise<unknown>
  authenticateWithDeviceUnlock(): Promise<unknown>

  /** Pushes that the wallet's service sends through the app. */
  onMessageReceived(push: object): Promise<unknown>
  parseTransactionMessage(push: object): Promise<unknown>

  /** The step gets every such event, until the returned function is called. */
  on<E extends keyof WalletEvents>(event: E, step: (data: WalletEvents[E]) => void): () => void
}

export interface WalletEvents {
  /** A card has new keys to pay with, or has changed its state. */
  replenished: object
  cardStateChanged: { decision: string; cardId: string; authenticationMethodId: string }
  /** The terminal has taken the payment, or refused it. */
  transaction: { cardId: string; isApproved: boolean }
}

export const hasWallet = () => shell.wallet !== undefined

type Operation = Exclude<keyof Wallet, 'on'>
type Data<O extends Operation> = Awaited<ReturnType<Wallet[O]>>

/** The message alone: what comes with it may name the cardholder. */
const messageOf = (failure: any): string =>
  [failure, failure?.message, failure?.errorMessage].find(message => typeof message === 'string' && message) ?? 'The wallet gave no reason'

/** Asks the wallet. A refusal is an answer too, and so is a phone without one. It may take as long as the cardholder does. */
export async function askWallet<O extends Operation>(operation: O, ...given: Parameters<Wallet[O]>): Promise<{ Success: boolean; Data?: Data<O>; ErrorMessage: string }> {
  if (!shell.wallet) return { Success: false, ErrorMessage: 'This phone has no wallet' }
  try {
    return { Success: true, Data: await (shell.wallet[operation] as (...given: unknown[]) => Promise<Data<O>>)(...given), ErrorMessage: '' }
  } catch (failure) {
    return { Success: false, Data: failure as Data<O>, ErrorMessage: messageOf(failure) }
  }
}

/** Follows the wallet's events, until the returned function is called. */
export const onWallet = <E extends keyof WalletEvents>(event: E, step: (data: WalletEvents[E]) => void) => shell.wallet?.on(event, step) ?? (() => {})
