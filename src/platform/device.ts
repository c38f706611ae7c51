import { toHex } from './hex'
import { shell } from './shell'

export interface Device {
  Manufacturer: string
  Model: string
  /** "iOS", "Android" ... */
  Platform: string
  /** The version of the system. */
  Version: string
  /** Stays the same from start to start: the back end finds what this phone has reserved by it. */
  DeviceId: string
}

const systems: [string, RegExp][] = [
  ['iOS', /(?:iPhone|iPad).* OS ([\d_]+)/],
  ['Android', /Android ([\d.]+)/],
  ['Windows', /Windows NT ([\d.]+)/],
  ['macOS', /Mac OS X ([\d_]+)/],
  ['Linux', /Linux/],
]

/** Browsers name each other too, so the order counts. */
const browsers: [string, RegExp][] = [
  ['Opera', / OPR\//],
  ['Firefox', /Firefox|FxiOS/],
  ['Edge Chromium', /Edg/],
  ['Chrome', /Chrome|CriOS/],
  ['Safari', /Safari/],
]

function deviceId(): string {
  const kept = localStorage.getItem('DeviceId')
  if (kept) return kept
  const made = toHex(crypto.getRandomValues(new Uint8Array(16)))
  localStorage.setItem('DeviceId', made)
  return made
}

/** A browser doesn't tell the phone's maker and model: its own name stands for the model. */
export function readUserAgent(userAgent: string, isTouch: boolean): Omit<Device, 'DeviceId'> {
  const [system = '', version] = systems.find(([, sign]) => sign.test(userAgent)) ?? []
  return {
    Manufacturer: '',
    Model: browsers.find(([, sign]) => sign.test(userAgent))?.[0] ?? 'Unknown',
    // An iPad says that it is a Mac.
    Platform: system === 'macOS' && isTouch ? 'iOS' : system,
    Version: version?.exec(userAgent)?.[1]?.replaceAll('_', '.') ?? '',
  }
}

export const device = (): Device =>
  shell.device ?? { ...readUserAgent(navigator.userAgent, navigator.maxTouchPoints > 1), DeviceId: deviceId() }
