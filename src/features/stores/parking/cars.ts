import type { Moment } from '../../../runtime'
import { ContainsCharXTimes } from '../../../services/plainText'

const colours = ['#F6A313', '#5B9BD0', '#74B442', '#E5484D']

/** Each of a cardholder's cars has its colour, by its place among them. */
export const carColour = (place: number) => colours[place % colours.length]!

/** "01:24:36"; a second day goes on at 24. */
export function timeSince(entry: Moment, now: number) {
  const seconds = Math.max(0, Math.floor((now - Date.parse(entry)) / 1000))
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':')
}

/**
 * A plate has six signs, and eight with its two hyphens: what is typed beyond is left out, and so are the spaces of newer plates. Long
 * dashes, as texts have them, dots and slashes are hyphens too. Where only one was typed, the other comes by itself.
 */
export function InputControl(typed: string) {
  const hyphens = typed.replace(/\s/g, '').replace(/[\p{Dash}./]/gu, '-')
  const LicensePlate = hyphens.replace(/^(?=.*-)(\w\w)-?(\w\w)-?(\w\w)/, '$1-$2-$3')
  return LicensePlate.slice(0, ContainsCharXTimes(LicensePlate, '-', 2).Contains ? 8 : 6)
}
