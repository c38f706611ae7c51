/** The shelf of a few products by their barcodes; the coupons of a shelf carry its picture. */
const shelves: Record<string, string> = {
  5601009000012: 'milk', 5601009000029: 'coffee', 5601009000036: 'fruit', 5601009000043: 'detergent', 5601009000050: 'chocolate',
  5601009000067: 'yogurt', 5601009000074: 'water', 5601009000081: 'pasta', 5601009000098: 'wine', 5601009000104: 'shampoo',
}

export const shelfOfBarcode = (barcode: string): string | undefined => (Object.hasOwn(shelves, barcode) ? shelves[barcode] : undefined)
