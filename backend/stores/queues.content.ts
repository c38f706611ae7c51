import type { BrandCode } from '../programme/brands'

interface Queue {
  code: string
  /** Stands before its numbers. */
  series: string
  name: string
  isClosed?: boolean
  /** It has given all its tickets. */
  isFull?: boolean
}

/** Where people queue, by brand. Stores of the others have no tickets. */
export const queues: Partial<Record<BrandCode, Queue[]>> = {
  BREVANTA: [
    { code: 'talho', series: 'A', name: 'Talho' },
    { code: 'peixaria', series: 'B', name: 'Peixaria' },
    { code: 'charcutaria', series: 'C', name: 'Charcutaria e queijos' },
    { code: 'padaria', series: 'D', name: 'Padaria e pastelaria' },
    { code: 'takeaway', series: 'T', name: 'Take-away' },
    { code: 'leitao', series: 'L', name: 'Leitão assado' },
    { code: 'venda_bilhetes', series: 'V', name: 'Venda de bilhetes', isFull: true },
    { code: 'reservas', series: 'R', name: 'Reservas de Natal', isClosed: true },
  ],
  BAIRRO: [
    { code: 'talho', series: 'A', name: 'Talho' },
    { code: 'padaria', series: 'D', name: 'Padaria e pastelaria' },
  ],
  ZEFI: [{ code: 'apoio', series: 'Z', name: 'Trocas e devoluções' }],
  TOVELAR: [
    { code: 'apoio', series: 'E', name: 'Apoio ao cliente' },
    { code: 'cozinhas', series: 'K', name: 'Projetos de cozinha' },
  ],
}
