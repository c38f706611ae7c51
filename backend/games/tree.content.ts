/*
 * Holds the habits, the starting number of trees and the facts for the tree campaign. Each habit's
 * `setting` names the account preference that tells whether it is kept, so it has to match a key
 * there exactly.
 */
import { EnvironmentalSustainability_Behaviour_Type as Type } from '../../src/contracts/records/tables'

/** Habits that need less paper, each a choice of the account. */
export const treeHabits = [
  { type: Type.electronicInvoice, setting: 'IsElectronicInvoiceOn', words: 'Peça a fatura eletrónica', english: 'Ask for electronic invoices' },
  { type: Type.couponsByEmail, setting: 'IsVouchersByEmail', words: 'Receba os cupões por e-\u2060mail, sem gastar papel',
    english: 'Get your coupons by e-\u2060mail, without any paper' },
] as const

/**
 * Trees that cardholders bring are added on top: with three of them the answer says 12,483.
 */
export const plantedTrees = 12_480

/**
 * Each pair is Portuguese first and English second, and is taken apart by that order.
 */
export const treeFacts = [
  ['Uma árvore adulta dá sombra e fresco a uma rua inteira: à volta dela o ar pode estar vários graus mais fresco.',
    'A grown tree shades and cools a whole street: around it the air can be several degrees cooler.'],
  ['O talão que não se imprime poupa papel que não se recicla bem: é papel térmico.',
    'A receipt that isn’t printed saves paper that is hard to recycle: it’s thermal paper.'],
  ['O sobreiro dá cortiça sem ser cortado. A casca volta a crescer em nove anos.',
    'A cork oak gives cork without being felled. Its bark grows back in nine years.'],
] as const
