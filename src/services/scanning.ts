import { hasCodeScanner, scanCode } from '../platform/codeScanner'
import { shell } from '../platform/shell'
import { say } from '../runtime'

const readPurchase = () => say('Ler o QR Code da compra', 'Scan the QR code of your purchase')

/** A cancel is an answer: `IsSuccess` false and an empty text. */
export async function ReadQrCode(ScanInstructions = readPurchase()) {
  const { text } = await scanCode(ScanInstructions)
  return { IsSuccess: text !== '', ScanResult: text }
}

export const IsBarcodeScannerAvailable = hasCodeScanner

export async function CheckAndRead_Barcode(ScanInstructions = readPurchase()) {
  const IsAvailable = await hasCodeScanner()
  const { text, failure } = IsAvailable ? await scanCode(ScanInstructions) : { text: '', failure: 'No scanner' }
  return { IsAvailable, IsSuccess: text !== '', ScanResult: text, Error: { ErrorCode: text ? 0 : 1, ErrorMessage: failure } }
}

/** Whether the shell has the scanner's older door. */
export const CheckBarcodePlugin_Old_Version = () => shell.scanBarcode !== undefined

/** Reads any kind of code through the older door. A direction or orientation of 0 leaves the choice to the scanner. */
export async function ScanBarcode_Old_Version({
  ScanInstructions = 'Center your code on the frame',
  CameraDirection = 0,
  ScanOrientation = 0,
  ScanLine = true,
  ScanButton = false,
  ScanButtonText = 'Scan',
} = {}) {
  const failed = (ErrorCode: number, ErrorMessage: string) => ({ Success: false, ScanResult: '', Error: { ErrorCode, ErrorMessage } })
  if (!shell.scanBarcode) return failed(1, 'No scanner')
  try {
    const ScanResult = await shell.scanBarcode({
      scan_instructions: ScanInstructions,
      camera_direction: CameraDirection,
      scan_orientation: ScanOrientation,
      scan_line: ScanLine,
      scan_button: ScanButton,
      scan_button_text: ScanButtonText,
    })
    return { Success: true, ScanResult, Error: { ErrorCode: 0, ErrorMessage: '' } }
  } catch (failure) {
    const { code, message } = failure as { code: number; message: string }
    return failed(code, message)
  }
}
