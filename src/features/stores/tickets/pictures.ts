/**
 * Picks the drawing for a service counter by brand and then by service code, with the plain ticket
 * for whatever the table lacks.
 */
const usual = '/art/queues/ticket.svg'

/** The counters that have a picture of their own, by brand. Another brand's code means nothing here. */
const pictures: Record<string, Record<string, string>> = {
  BREVANTA: {
    leitao: '/art/queues/roast.svg',
    reservas: '/art/coupons/natal.svg',
    venda_bilhetes: '/art/queues/tickets.svg',
    talho: '/art/coupons/meat.svg',
    peixaria: '/art/coupons/fish.svg',
    padaria: '/art/coupons/bread.svg',
    charcutaria: '/art/coupons/cheese.svg',
    takeaway: '/art/coupons/pizza.svg',
  },
  BAIRRO: { talho: '/art/coupons/meat.svg', padaria: '/art/coupons/bread.svg' },
  SCRIVO: {
    scrivo_levant_ind: '/art/queues/parcel.svg',
    scrivo_acinorte: '/art/coupons/books.svg',
    scrivo_pagamentos: '/art/payments/terminal.svg',
  },
  NOLVA: {
    audiologia: '/art/queues/hearing.svg',
    perfumaria: '/art/queues/perfume.svg',
    dermocosmetica: '/art/coupons/shampoo.svg',
  },
}

/**
 * Either lookup may miss and both misses end at the usual ticket: BAIRRO has no peixaria, so it
 * gets ticket.svg and not BREVANTA's fish.
 */
export const pictureOf = (brand: string, service: string) => pictures[brand]?.[service] ?? usual
