import type { Statements } from '../../core/database/database'
import { getSoldOrder, type SoldOrder } from '../orders/order-detail'

let newest: SoldOrder | null = null

/** Reads a sale ahead, so that its page shows the change in its very first frame. Never fails: the sale stands. */
export async function readSaleAhead(db: Statements, orderId: string): Promise<void> {
  newest = await getSoldOrder(db, orderId).catch(() => null)
}

export const justSold = (orderId: string): SoldOrder | null => (newest?.id === orderId ? newest : null)
