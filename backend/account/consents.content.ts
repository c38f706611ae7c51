/*
 * Builds the list of partners for contact consents when the module loads. Each record carries its
 * sign as Base64 text, made from the raw SVG source that the glob gathers.
 */
import { ContactPreferencesGet_PartnerItemRec } from '../../src/contracts/records/Velmora_Loyalty_IS'

/**
 * `eager` makes this a plain map from path to SVG text, so the lookup below needs no await.
 */
const signs = import.meta.glob<string>('../../public/art/{velmora,brands/*}.svg', { query: '?raw', import: 'default', eager: true })

/**
 * The order counts: an entry's place becomes its Order and, added to 701, its Id. The third has
 * Order 2 and Id 703, so a new one belongs at the end.
 */
const partners = [
  ['Velmora', 'velmora'],
  ['Tovelar', 'brands/tovelar'],
  ['Zefi', 'brands/zefi'],
  ['Zovo', 'brands/zovo'],
  ['Orbelle Cartões e Serviços Financeiros', 'brands/orbelle'],
  ['Halvesta', 'brands/halvesta'],
] as const

/** Who may ask to write to a cardholder, the programme itself first. */
export const consentPartners = partners.map(([Name, sign], Order) => ContactPreferencesGet_PartnerItemRec({
  Id: 701 + Order, Name, Order, Logo: Buffer.from(signs[`../../public/art/${sign}.svg`]!).toString('base64'),
}))
