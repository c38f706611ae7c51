import { PaymentMethodDTS_ResponseRec } from '../../contracts/records/CreditCardPlugin_IS'
import { LogMessage } from '../../logging/messageLog'
import { pushToken } from '../../platform/push'
import { askWallet, type WalletCard } from '../../platform/wallet'
import { clientVariables } from '../../runtime/clientVariables'
import { boolean, record } from '../../runtime/record'
import { locale } from '../../runtime/texts'

/** Stays on the phone: whether it pays without contact. */
export const walletSettings = clientVariables('Wallet', record({ NFC_UseNfcCards: boolean() }))

/** A failed step for support: its name and the wallet's own words, never what was typed. */
export const LogMeaError = (step: string, ErrorMessage: string) => void LogMessage(`${step} error: ${ErrorMessage}`, 'Wallet')

/** Makes the phone known to the wallet's service: only then can cards be added to it. */
export async function RegisterMeaWallet(): Promise<boolean> {
  const started = await askWallet('initialize')
  return started.Success && (await askWallet('register', await pushToken(), locale())).Success
}

/** As the other cards are shown. */
const asPaymentCard = ({ id, productName = '', tokenInfo: { accountPanSuffix, tokenExpiry } }: WalletCard) =>
  PaymentMethodDTS_ResponseRec({ PaymentMethodId: id, Alias: productName, CardNumber: accountPanSuffix, CardValidity: tokenExpiry })

export async function GetNFCCards() {
  const { Success, Data } = await askWallet('getCards')
  return Success ? Data!.data.filter(({ state }) => state === 'ACTIVE').map(asPaymentCard) : []
}

export async function GetPreferredCard() {
  const { Success, Data } = await askWallet('getDefaultCardForContactlessPayments')
  return Success && Data?.data ? asPaymentCard(Data.data) : undefined
}
