/*
 * Keeps the snacks of a play session as a held order that the session points to by `billId`.
 * Saving makes and links that order when the session has none yet, then rewrites its content from
 * the cart and labels it with the station, all in one transaction.
 */
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { TaxConfig } from '../../../core/shop/settings-store'
import { insertOrder } from '../../../sales/checkout/order-rows'
import { rewriteHeldWithin } from '../../../sales/held/held-order-store'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import { type PlaySession, UNPAID_STATUSES } from '../arena-types'
import { billLabel } from '../billing/play-texts'
import { requireSession } from '../sessions/session-store'

/** Its lines have new keys at each reading: know them by `identities`. */
export async function loadBill(db: Statements, { billId }: Pick<PlaySession, 'billId'>): Promise<Cart> {
  // A session without a bill and a bill that no longer loads as a held order both read as an empty
  // cart.
  return (billId ? await loadHeldOrder(db, billId) : null) ?? EMPTY_CART
}

/** The bill is a held order, so no stock moves until it is sold. */
export function saveBill(
  db: ShopDatabase,
  sessionId: string,
  cart: Cart,
  tax: TaxConfig,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const session = await requireSession(tx, sessionId, UNPAID_STATUSES)
    const billId = session.billId ?? newId()
    // Later saves reuse the linked id, so a session keeps one bill.
    if (!session.billId) {
      await insertOrder(tx, { id: billId, status: 'HELD', created_at: now, updated_at: now })
      await tx.run('UPDATE play_sessions SET bill_id = ?, updated_at = ? WHERE id = ?', [
        billId,
        now,
        sessionId,
      ])
    }
    // The customer is the session's, whatever the cart holds. The label goes in as null here, so
    // the labelling must come after this.
    await rewriteHeldWithin(tx, billId, { ...cart, tableLabel: null, customerId: session.customerId }, tax)
    await labelBillWithin(tx, billId, session.stationName)
  })
}

/**
 * An order that is no longer held keeps its label: no row matches, and nothing is thrown.
 */
export async function labelBillWithin(tx: Statements, billId: string, stationName: string): Promise<void> {
  await tx.run("UPDATE orders SET table_label = ? WHERE id = ? AND status = 'HELD'", [
    billLabel(stationName),
    billId,
  ])
}
