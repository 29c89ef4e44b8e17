import type { ShopSettings } from '../../core/shop/settings-store'
import { ReceiptBlock } from './receipt-block'

/** What the trades' own papers share. Unlike a receipt, they take nothing from the owner's layout. */

export interface Letterhead {
  name: string
  address: string
  phone: string
}

export const BOLD = { bold: true }
export const CENTERED = { align: 'center' } as const
export const HEADING = { ...CENTERED, ...BOLD }

export const CANCELED = '*** DIBATALKAN ***'
export const RETURNED = '*** DIRETUR ***'

/** A paper that was made again after its record was canceled must pass for no valid one. */
export function markCanceled(paper: ReceiptBlock): void {
  paper.text(CANCELED, HEADING)
}

export type ShopLines = Pick<ShopSettings, 'shopName' | 'shopAddress' | 'shopPhone'>

export function letterheadOf({ shopName, shopAddress, shopPhone }: ShopLines): Letterhead {
  return { name: shopName, address: shopAddress, phone: shopPhone }
}

/** A paper with the shop at its top; what the shop has not entered takes no line. */
export function headedPaper({ name, address, phone }: Letterhead, width: number): ReceiptBlock {
  const paper = new ReceiptBlock({ width, separator: 'dash' })
  paper.filled(name, HEADING)
  paper.filled(address, CENTERED)
  paper.filled(phone, CENTERED)
  return paper
}
