import { toBase64 } from '../platform/files'

/** A picture of the app, for a document that has to hold its pictures itself. */
export const LocalImageToBase64 = async (address: string) => toBase64(await (await fetch(address)).blob())
