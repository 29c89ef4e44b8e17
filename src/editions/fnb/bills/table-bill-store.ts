import type { Cart } from '../../../cashier/cart/cart-types'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { TaxConfig } from '../../../core/shop/settings-store'
import { deleteHeldWithin, moveTicketsWithin } from '../../../sales/checkout/order-rows'
import type { MembershipTerms } from '../../../sales/checkout/sale-input'
import { isHeld, rewriteHeldWithin } from '../../../sales/held/held-order-store'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import { TableBillError } from '../sale/table-bill-error'
import { normalizeTableLabel, sortTables } from '../sale/table-labels'
import { mergeCarts } from './merge-bills'
import { type OpenTableBill, tableLabelError } from './table-strip'

/** The held orders that sit on a table, each with the total that it was last saved with. */
export async function listOpenTables(db: Statements): Promise<OpenTableBill[]> {
  return sortTables(await db.getAll<OpenTableBill>(OPEN_TABLES_SQL))
}

export async function otherOpenBills(db: Statements, orderId: string): Promise<OpenTableBill[]> {
  return (await listOpenTables(db)).filter((bill) => bill.orderId !== orderId)
}

/** Moves a bill and gives its new label. Its kitchen tickets keep the label that they were sent with. */
export async function transferTable(db: ShopDatabase, orderId: string, text: string): Promise<string> {
  const label = normalizeTableLabel(text)
  if (!label) throw new TableBillError('table-taken')
  return inTransaction(db, async (tx) => {
    if (!(await isHeld(tx, orderId))) throw new TableBillError('not-found')
    if (tableLabelError(label, await listOpenTables(tx), orderId)) throw new TableBillError('table-taken')
    // Only an order that is eaten in has a table: any other would lose it again at its next save.
    await tx.run(
      `UPDATE orders SET table_label = ?, order_type = IIF(order_type IS NULL, NULL, 'DINE_IN'), updated_at = ?
       WHERE id = ?`,
      [label, Date.now(), orderId],
    )
    return label
  })
}

/** Folds the source into the target, with its tables and kitchen tickets. */
export async function mergeBills(
  db: ShopDatabase,
  targetId: string,
  sourceId: string,
  tax: TaxConfig,
  membership?: MembershipTerms,
): Promise<Cart> {
  if (targetId === sourceId) throw new TableBillError('not-found')
  // Read inside the transaction: a source that is paid at the same moment must not be charged again.
  return inTransaction(db, async (tx) => {
    const target = await loadHeldOrder(tx, targetId, membership)
    const source = await loadHeldOrder(tx, sourceId, membership)
    if (!target || !source) throw new TableBillError('not-found')
    const merged = mergeCarts(target, source, newId)
    if (!merged) throw new TableBillError('too-many-tables')
    await rewriteHeldWithin(tx, targetId, merged, tax)
    await moveTicketsWithin(tx, sourceId, targetId)
    await deleteHeldWithin(tx, sourceId)
    return merged
  })
}

const OPEN_TABLES_SQL = `
  SELECT o.id AS orderId, o.table_label AS label, o.grand_total AS total,
    (SELECT ROUND(TOTAL(i.qty), 3) FROM order_items i WHERE i.order_id = o.id) AS itemCount
  FROM orders o WHERE o.status = 'HELD' AND o.table_label IS NOT NULL AND o.deleted_at IS NULL`
