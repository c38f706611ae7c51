import { arriving } from '../runtime/parts'
import { shell } from './shell'

export type CodeKind = 'qr' | 'barcode'

export interface Scan {
  /** What the code says; empty when none was read. */
  text: string
  /** Why none was read: the cardholder closed the camera, or there is none to use. */
  failure: string
}

export async function hasCodeScanner(): Promise<boolean> {
  if (shell.scanCode) return true
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? []
  return devices.some(({ kind }) => kind === 'videoinput')
}

/** Opens the camera over the app, with a line that says what to do, until a code was read or the cardholder closes it. */
export async function scanCode(instructions: string, kind: CodeKind = 'qr'): Promise<Scan> {
  const camera = !shell.scanCode && (await arriving(import('./camera')))
  try {
    return await (camera ? camera.scanWithCamera(instructions, kind) : shell.scanCode!(instructions, kind))
  } catch (failure) {
    return { text: '', failure: String(failure) }
  }
}
