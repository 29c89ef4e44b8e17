import type { ShopSettings } from '../../core/shop/settings-store'
import { ReceiptBlock } from '../../print/receipt/receipt-block'

/** What the two papers that travel with goods have in common. */

export interface Letterhead {
  name: string
  address: string
  phone: string
}

export interface ShippedItem {
  name: string
  qty: number
  unit: string
}

export const BOLD = { bold: true }
export const HEADING = { align: 'center', bold: true } as const

export function letterheadOf({ shopName, shopAddress, shopPhone }: ShopSettings): Letterhead {
  return { name: shopName, address: shopAddress, phone: shopPhone }
}

/** A paper with the shop at its top. */
export function headedPaper({ name, address, phone }: Letterhead, width: number): ReceiptBlock {
  const paper = new ReceiptBlock({ width, separator: 'dash' })
  paper.filled(name, HEADING)
  paper.filled(address, { align: 'center' })
  paper.filled(phone, { align: 'center' })
  return paper
}

export function leaveRoomToSign(paper: ReceiptBlock): void {
  for (let line = 0; line < 3; line++) paper.text('')
}
