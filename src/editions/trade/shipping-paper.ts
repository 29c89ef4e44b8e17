import type { ReceiptBlock } from '../../print/receipt/receipt-block'

/** What the two papers that travel with goods have in common. */

export interface ShippedItem {
  name: string
  qty: number
  unit: string
}

export function leaveRoomToSign(paper: ReceiptBlock): void {
  for (let line = 0; line < 3; line++) paper.text('')
}
