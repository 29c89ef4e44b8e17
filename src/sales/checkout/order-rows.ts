import { lineDiscountOf, lineUnitPrice } from '../../cashier/cart/cart-figures'
import type { Cart, CartLine } from '../../cashier/cart/cart-types'
import { lineTotal } from '../../cashier/pricing/pricing'
import { lineName } from '../../catalog/products/line-name'
import { insertRows } from '../../core/database/bulk-rows'
import { type Columns, insertColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { type FnbOrderFields, fnbOrderFields } from '../../editions/fnb/sale/table-labels'
import { followIntoRow } from '../../editions/fnb/sale/ticket-portions'

/** Writes an order's row from its values by column. */
export async function insertOrder(tx: Statements, order: Columns): Promise<void> {
  await insertColumns(tx, 'orders', order)
}

/** What the cart's table and order type come to in this edition. */
export function restaurantFields(cart: Cart): FnbOrderFields {
  return fnbOrderFields(cart, {
    tables: hasFeature('tables'),
    orderType: hasFeature('orderType'),
    queue: hasFeature('queue'),
  })
}

/** Writes the lines of an order with their addons and gives the new ids, in the order of the lines. */
export async function insertItems(
  tx: Statements,
  orderId: string,
  lines: readonly CartLine[],
): Promise<string[]> {
  const items = lines.map((line) => ({ id: newId(), line }))
  await insertRows(
    tx,
    'order_items',
    items.map(({ id, line }) => itemColumns(id, orderId, line)),
  )
  const addons = items.flatMap(({ id, line }) =>
    line.addons.map((addon) => ({
      id: newId(),
      order_item_id: id,
      option_id: addon.id,
      name_snapshot: addon.name,
      price_snapshot: addon.price,
      qty: addon.qty ?? 1,
    })),
  )
  await insertRows(tx, 'order_item_addons', addons)
  return items.map(({ id }) => id)
}

/** Removes an order that is still held, whole, and says whether there was one. Any other stays as it is. */
export async function deleteHeldWithin(tx: Statements, orderId: string): Promise<boolean> {
  const results = []
  for (const sql of DELETE_HELD_SQL) results.push(await tx.run(sql, [orderId]))
  return results.at(-1)?.changes === 1
}

/** The kitchen goes on cooking for the order that took the place of another. */
export async function moveTicketsWithin(tx: Statements, fromId: string, toId: string): Promise<void> {
  await tx.run('UPDATE kitchen_tickets SET order_id = ? WHERE order_id = ?', [toId, fromId])
}

const HELD_ORDER = "SELECT id FROM orders WHERE id = ? AND status = 'HELD'"

const DELETE_HELD_SQL = [
  `DELETE FROM order_item_addons
   WHERE order_item_id IN (SELECT id FROM order_items WHERE order_id IN (${HELD_ORDER}))`,
  `DELETE FROM order_items WHERE order_id IN (${HELD_ORDER})`,
  "DELETE FROM orders WHERE id = ? AND status = 'HELD'",
]

function itemColumns(id: string, orderId: string, line: CartLine): Columns {
  const unitPrice = lineUnitPrice(line)
  const lineDiscount = lineDiscountOf(line)
  return {
    id,
    order_id: orderId,
    product_id: line.productId,
    variant_id: line.variantId,
    name_snapshot: lineName(line),
    unit_snapshot: line.unit,
    price_snapshot: unitPrice,
    cost_snapshot: line.costPrice,
    qty: line.qty,
    line_discount: lineDiscount,
    total: lineTotal({ unitPrice, qty: line.qty, lineDiscount }),
    notes: line.note.trim() || null,
    sent_qty: followIntoRow(id, line),
    shared_qty: line.sharedQty ?? 0,
    container_mode: line.container?.mode ?? null,
    unit_id: line.unitId ?? null,
    unit_factor: line.unitFactor ?? 1,
  }
}
