/*
 * Holds the ticket queues as plain data, by brand code. A store gets those of its brand, and a
 * brand left out counts as having none. The list of a store's services and the issuing of tickets
 * both read them from here.
 */
import type { BrandCode } from '../programme/brands'
import type { Words } from '../runtime/sessions'

interface Queue {
  /**
   * Must be unique within a brand, since a ticket goes to the first queue that matches. Brands may
   * share one, as with 'talho': numbers are counted by store as well.
   */
  code: string
  /** Stands before its numbers. */
  series: string
  /**
   * Portuguese first, then English, the order in which `say` takes them.
   */
  name: Words
  /**
   * Stays in the list, marked 'closed', but gives no tickets.
   */
  isClosed?: boolean
  /** It has given all its tickets. */
  isFull?: boolean
}

/** Where people queue, by brand. Stores of the others have no tickets. */
export const queues: Partial<Record<BrandCode, Queue[]>> = {
  BREVANTA: [
    { code: 'talho', series: 'A', name: ['Talho', 'Butcher’s'] },
    { code: 'peixaria', series: 'B', name: ['Peixaria', 'Fish counter'] },
    { code: 'charcutaria', series: 'C', name: ['Charcutaria e queijos', 'Deli and cheese'] },
    { code: 'padaria', series: 'D', name: ['Padaria e pastelaria', 'Bakery and pastries'] },
    { code: 'takeaway', series: 'T', name: ['Take-away', 'Takeaway'] },
    { code: 'leitao', series: 'L', name: ['Leitão assado', 'Roast suckling pig'] },
    { code: 'venda_bilhetes', series: 'V', name: ['Venda de bilhetes', 'Ticket sales'], isFull: true },
    { code: 'reservas', series: 'R', name: ['Encomendas', 'Orders'], isClosed: true },
  ],
  BAIRRO: [
    { code: 'talho', series: 'A', name: ['Talho', 'Butcher’s'] },
    { code: 'padaria', series: 'D', name: ['Padaria e pastelaria', 'Bakery and pastries'] },
  ],
  ZEFI: [{ code: 'apoio', series: 'Z', name: ['Trocas e devoluções', 'Exchanges and returns'] }],
  TOVELAR: [
    { code: 'apoio', series: 'E', name: ['Apoio ao cliente', 'Customer service'] },
    { code: 'cozinhas', series: 'K', name: ['Projetos de cozinha', 'Kitchen design'] },
  ],
}
