import { toHex } from '../platform/hex'

/** A random text in the form of a GUID. */
export const RandomGUID = () => toHex(crypto.getRandomValues(new Uint8Array(16))).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')

/** A random whole number from `Min` to `Max`. */
export const RandomInt = (Min: number, Max: number) => Math.floor(Math.random() * (Max - Min + 1) + Min)

export const RoundUp = (Decimal: number) => Math.ceil(Decimal)
