import type { Statements } from '../../core/database/database'
import { getOrderRow, type OrderRow } from '../orders/order-store'

let newest: OrderRow | null = null

/** Reads a sale ahead, so that its page shows the change in its very first frame. Never fails: the sale stands. */
export async function readSaleAhead(db: Statements, orderId: string): Promise<void> {
  newest = await getOrderRow(db, orderId).catch(() => null)
}

export const justSold = (orderId: string): OrderRow | null => (newest?.id === orderId ? newest : null)
