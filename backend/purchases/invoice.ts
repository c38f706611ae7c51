/*
 * Draws an invoice as a one-page PDF strip. The height is worked out first, because the drawing
 * then only moves a shared y downwards and never starts a second page. A new row therefore needs
 * its place in the height formula too.
 */
import { plainDate } from '../../src/runtime/dates'
import type { TransactionDetailRec } from '../../src/contracts/records/Velmora_Customers_IS'
import type { Of } from '../../src/runtime/record'
import type { Line } from './trolley'

const euros = (amount: number) => `${amount.toFixed(2).replace('.', ',')} €`

/** An invoice as the chain's tills print it: a strip of paper, as base64 text. */
export async function invoiceOf(
  { Amount, RetailStoreName, TransactionDate, DocumentId, CardNumber, EarnedAmount }: Of<typeof TransactionDetailRec>,
  bought: Line[],
  { NIF, ATN }: { NIF?: string; ATN: string },
): Promise<string> {
  const { jsPDF } = await import('jspdf')
  // A return has a negative Amount, so the sign gives its prices a minus as well.
  const lines = bought.map(
    ({ name, pieces, paid }) => [pieces > 1 ? `${pieces} x ${name}` : name, euros(Math.sign(Amount) * paid)] as const,
  )
  // A row of size 9 takes 16 points. Two goods and a NIF make 261 + 16 * 3 = 309.
  const page = new jsPDF({ unit: 'pt', format: [226, 261 + 16 * (lines.length + Number(Boolean(NIF)))] })
  let y = 34
  const line = (text: string, value = '', size = 9) => {
    page.setFontSize(size)
    if (value) page.text(value, 210, y, { align: 'right' })
    page.text(text, value ? 16 : 113, y, { align: value ? 'left' : 'center' })
    y += size + 7
  }
  const rule = () => {
    page.setLineDashPattern([2, 2], 0).line(16, y - 8, 210, y - 8)
    y += 8
  }
  line(RetailStoreName, '', 14)
  line('Velmora, S.A.  NIF 500 000 000')
  line(`Fatura simplificada ${DocumentId}`)
  line(plainDate(TransactionDate))
  if (NIF) line(`NIF do cliente ${NIF}`)
  rule()
  for (const [name, price] of lines) line(name, price)
  rule()
  line('Total', euros(Amount), 14)
  // The total includes the tax: 12.30 / 1.23 = 10, which leaves 2,30 €.
  line('IVA incluído 23%', euros(Amount - Amount / 1.23))
  rule()
  line('Cartão', CardNumber)
  if (EarnedAmount) line('Ganhou em saldo', euros(EarnedAmount))
  line('Número ATN', ATN)
  line('Obrigado e volte sempre.')
  return Buffer.from(page.output('arraybuffer')).toString('base64')
}
