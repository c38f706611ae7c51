import { randomUUID } from 'node:crypto'
import type { FastifyInstance } from 'fastify'
import { QRCodeComercianteRec } from '../../src/contracts/records/Velmora_CS'
import { now } from '../../src/runtime/dates'
import type { Of } from '../../src/runtime/record'
import type { Account } from '../runtime/cardholder'
import { qrCode } from '../runtime/barcode'
import type { Caller } from '../runtime/sessions'
import { authorization, payOthers, type PaymentMethod } from './payments'

type Sale = Of<typeof QRCodeComercianteRec>

/** The sales that merchants have open, who paid them and with which card. They end with the run, as a till's do at night. */
const sales = new Map<string, { sale: Sale; payer?: number; paidWith?: PaymentMethod }>()

export function openSale(amount: string, QRCodeIdentifier: string = randomUUID()): Sale {
  const sale = QRCodeComercianteRec({
    QRCodeIdentifier,
    Merchant: {
      MerchantName: 'Mercearia e Garrafeira da Ponte Nova',
      MerchantTaxId: '500123456',
      MerchantPosId: '1',
      MerchantStoreId: 'M1',
      MerchandBrand: '',
    },
    Sale: { SaleId: QRCodeIdentifier.slice(0, 8), SaleAmount: amount, SaleDate: now() },
  })
  sales.set(QRCodeIdentifier, { sale })
  return sale
}

/** One that waits from the start on, to look at the app with. */
openSale('23.40', 'example')

/** The sale, for whoever may still pay it or has paid it. */
export function saleFor({ CardNumber }: Account, id: string) {
  const found = sales.get(id)
  return found && (found.payer ?? CardNumber) === CardNumber ? found : undefined
}

/** Charges what the merchant asked for, once, whatever the app says about it. Gives the card that has paid. */
export function paySale(caller: Caller, id: string) {
  const { account, session } = caller,
    found = saleFor(account, id)!
  if (!found.paidWith && payOthers(caller, Number(found.sale.Sale.SaleAmount)))
    Object.assign(found, { payer: account.CardNumber, paidWith: authorization(account, session.ShownCard).ActiveCard })
  return found.paidWith
}

/** A merchant's till for whoever tries the app: each visit asks for a new payment. */
export async function merchantTill(server: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return

  server.get<{ Querystring: { amount?: string } }>('/development/sale', async ({ query }, reply) => {
    const { QRCodeIdentifier, Sale } = openSale(/^\d{1,4}(\.\d\d)?$/.test(query.amount ?? '') ? query.amount! : '23.40')
    return reply.type('text/html')
      .send(`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Pay ${Sale.SaleAmount} €</title>
      <link rel="icon" href="/art/velmora.svg"><body style="font:18px system-ui;text-align:center;padding:24px">
      <h1>${Sale.SaleAmount} €</h1><div style="width:min(80vw,320px);margin:auto">${(await qrCode(QRCodeIdentifier)).replace('<svg', '<svg style="width:100%;height:auto"')}</div>
      <p>Scan it with the app: Pagar, “Ler o QR Code da compra”.</p></body></html>`)
  })

  server.post<{ Body: { amount: string } }>('/development/sale', async ({ body }) => openSale(body.amount))
  server.delete<{ Body: { id: string } }>('/development/sale', async ({ body }) => ({ isGone: sales.delete(body.id) }))
}
