import { shell } from './shell'

/** What the wallet for contactless payment can do, and what it is given for it, in this order. */
interface Operations {
  initialize: []
  register: [FirebaseToken: string, UserLocale: string]
  /** For a phone that is registered already. */
  updateDeviceInfo: [FirebaseToken: string, UserLocale: string]

  initializeDigitizationWithPan: [Pan: string, Month: string, Year: string, CardHolderName: string]
  getAsset: [AssetId: string]
  completeDigitization: [
    EligibilityReceiptValue: string,
    TermsAndConditionsAssetId: string,
    TermsAndConditionsAcceptTimestamp: string,
    cvc2: string,
  ]
  initializeAdditionalAuthenticationForDigitization: [CardId: string, AuthenticationMethodId: string]
  completeAdditionalAuthenticationForDigitization: [CardId: string, AuthenticationCode: string]

  getCards: []
  getCardById: [CardId: string]
  getDefaultCardForContactlessPayments: []
  getDefaultCardForRemotePayments: []
  setAsDefaultForContactlessPayments: [CardId: string]
  getTransactionHistory: [CardId: string, UserLanguage: string]
  getTransactionLog: [CardId: string, UserLanguage: string]
  markForDeletion: [CardId: string]
  deleteMeaCard: [CardId: string]
  /** Whatever it keeps on this phone. */
  deleteAllData: []

  replenishPaymentTokens: [CardId: string]
  selectForContactlessPayment: [CardId: string]
  requestCardholderAuthentication: []
  authenticateWithDeviceUnlock: []
  setWalletPin: [Pin: string]
  isDefaultPaymentApplication: []
  setDefaultPaymentApplication: [RequestCode: string]

  // These answer when something has happened, once. Who wants to hear of the next time asks again, and takes the place of who asked before.
  setCardReplenishListener: []
  setCardProvisionListener: []
  setDigitizedCardStateChangeListener: []
  setAuthenticationListener: []
  setContactlessTransactionListener: [CardId: string]
  registerTransactionReceiver: [PackageName: string, UrlDeepLink: string]
  registerDeviceUnlockReceiver: []

  // Pushes that the wallet's service sends through the app.
  RnsOnMessageReceived: [push: object]
  RnsParseTransactionMessage: [push: object]
}

export type WalletOperation = keyof Operations
export type GivenTo<O extends WalletOperation> = Operations[O]

/** The wallet as the native shell has it: each operation calls one of its two steps when it has an answer. */
export type Wallet = {
  [O in WalletOperation]: (success: (answer?: unknown) => void, failure: (reason?: unknown) => void, ...given: GivenTo<O>) => void
}

export const hasWallet = () => shell.wallet !== undefined

/** The message alone: what comes with it may name the cardholder. */
const messageOf = (failure: any): string =>
  [failure, failure?.message, failure?.errorMessage].find(message => typeof message === 'string' && message) ?? 'The wallet gave no reason'

export interface WalletAnswer {
  Success: boolean
  /** 0 when the wallet said yes, else 1. */
  ErrorCode: number
  ErrorMessage: string
  /** What came with the yes or the no. */
  Data?: unknown
}

/**
 * Asks the wallet. A refusal is an answer too, and so is a phone without
 * one; the first answer counts. It may take as long as the cardholder does.
 */
export const askWallet = <O extends WalletOperation>(operation: O, ...given: GivenTo<O>) =>
  new Promise<WalletAnswer>(answer => {
    const fail = (Data?: unknown) => answer({ Success: false, ErrorCode: 1, ErrorMessage: messageOf(Data), Data })
    if (!shell.wallet) return fail('This phone has no wallet')
    try {
      shell.wallet[operation](Data => answer({ Success: true, ErrorCode: 0, ErrorMessage: '', Data }), fail, ...given)
    } catch (error) {
      fail(error)
    }
  })
