import { hasCodeScanner, scanCode } from '../platform/codeScanner'
import { say } from '../runtime'

export const readPurchase = () => say('Ler o QR Code da compra', 'Scan the QR code of your purchase')

/** A cancel is an answer: `IsSuccess` false and an empty text. */
export async function ReadQrCode(ScanInstructions = readPurchase()) {
  const { text } = await scanCode(ScanInstructions)
  return { IsSuccess: text !== '', ScanResult: text }
}

export const IsBarcodeScannerAvailable = hasCodeScanner
